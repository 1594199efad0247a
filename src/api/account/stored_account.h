// The account that this device knows: "account.dat".
#pragma once
#include "engine/values/string.h"

namespace velden {

struct OutputUserRegister;

Ref<OutputUserRegister> LoadAccount();                     // null: there is none, or it can't be read
void SaveAccount(const Ref<OutputUserRegister>& account);  // in place of any other; throws where it can't

}  // namespace velden
