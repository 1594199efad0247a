// The account that this device knows. It lies there twice: nothing else leads back to the player.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct OutputUserRegister;

Ref<OutputUserRegister> LoadAccount();  // null: there is none, or it can't be read
// Whom the copy names where it differs: one of the two may be damaged without a sign, and the servers know whom they
// have. Null: they don't differ.
Ref<OutputUserRegister> LoadOtherAccount();
bool IsAccountUnreadable();  // there is one, and neither of its files can be read
// In place of any other. What can't be read is put aside, not written over. Throws SaveFailure.
void SaveAccount(const Ref<OutputUserRegister>& account);
void RepairAccount(const Ref<OutputUserRegister>& accepted);  // by the servers: both files hold it again

}  // namespace velden
