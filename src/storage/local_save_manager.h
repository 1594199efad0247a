// The player's files on this device, by name.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct LocalSaveManager {
  // `path` is a folder without a slash at the end; empty: the root of what persists.
  static void Delete(const String& name, const String& path = "");

  static String CreatePassword(int count);  // random hexadecimal digits, 32 at most
};

}  // namespace velden
