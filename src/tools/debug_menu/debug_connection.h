// The hosts that a developer's device talks to, stored on the device. A named connection has its own files and
// downloads.
#pragma once
#include <string_view>

#include "engine/values/string.h"

namespace velden {

struct DebugConnection {
  static bool MayChange();                        // only in a developers' build, before the login
  static bool IsHostName(std::string_view name);  // it becomes part of file names
  static void Save(const String& jsonName);       // the connection in use; throws SaveFailure
  static bool Load();                             // false: there is none to load, and nothing has changed
  static void Delete();
};

}  // namespace velden
