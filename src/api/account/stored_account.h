// The account that this device knows. It is stored twice, because nothing else leads back to the player.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct OutputUserRegister;
using StoredAccount = OutputUserRegister;  // the registration's answer

Ref<StoredAccount> LoadAccount();  // null: there is none, or it can't be read
bool IsAccountUnreadable();        // there is one, but neither of its files can be read
// Replaces the stored account. An unreadable file is put aside, not overwritten. Throws SaveFailure.
void SaveAccount(const Ref<StoredAccount>& account);
void RepairAccount(const Ref<StoredAccount>& accepted);  // writes the account that the servers know to both files

}  // namespace velden
