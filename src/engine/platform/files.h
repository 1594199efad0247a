// Reads and replaces whole files.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/values/string.h"

namespace velden {

std::optional<std::string> ReadFile(const String& path);  // nothing: it doesn't exist or can't be read

// The file holds the old bytes or the new ones, never a part, even if the app is killed in the middle.
bool ReplaceFile(const String& path, std::string_view bytes);
// The same, but only the file's owner can read it. True: it is on the disk, and survives a loss of power.
bool ReplaceSecretFile(const String& path, std::string_view bytes);

String NameForDamaged(const String& path);  // an unused name beside it: PATH.damaged, PATH.damaged2 ...
bool PutFileAside(const String& path);      // gives it that name; false: that failed

// Gives the same file a second name, or copies it if the file system can't do that. Only for files that are never
// changed in place.
void LinkOrCopy(const std::string& from, const std::string& to);

// Nobody else gets the lock while its holder lives, in this process or another. Null: somebody has it.
std::shared_ptr<void> LockFile(const String& path);

}  // namespace velden
