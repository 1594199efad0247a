#pragma once
#include "engine/values/string.h"

namespace velden {

String SecretDigits(int count);  // random hexadecimal ones that nobody can guess, 32 at most

}  // namespace velden
