// The account that this device knows. It lies there twice: nothing else leads back to the player.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct OutputUserRegister;
using StoredAccount = OutputUserRegister;  // as the registration brings it

Ref<StoredAccount> LoadAccount();  // null: there is none, or it can't be read
bool IsAccountUnreadable();        // there is one, and neither of its files can be read
// Replaces the stored one. A file that can't be read is put aside, not written over. Throws SaveFailure.
void SaveAccount(const Ref<StoredAccount>& account);
void RepairAccount(const Ref<StoredAccount>& accepted);  // writes the account that the servers know to both files

}  // namespace velden
