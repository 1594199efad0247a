// The account that this device knows. It lies there twice: nothing else leads back to the player.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct OutputUserRegister;

Ref<OutputUserRegister> LoadAccount();  // null: there is none, or it can't be read
// Whom the other file names where the two differ, as after an older version of the app; the servers know which of them
// is right. Null: they don't differ.
Ref<OutputUserRegister> LoadOtherAccount();
bool IsAccountUnreadable();  // there is one, and neither of its files can be read
// In place of any other. What can't be read is put aside, not written over. Throws SaveFailure.
void SaveAccount(const Ref<OutputUserRegister>& account);
void RepairAccount(const Ref<OutputUserRegister>& accepted);  // by the servers: both files hold it again

}  // namespace velden
