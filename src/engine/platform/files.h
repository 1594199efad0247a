// Whole files, read and replaced.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/values/string.h"

namespace velden {

std::optional<std::string> ReadFile(const String& path);  // nothing: it isn't there, or not to be read

// The file holds the old bytes or the new ones, never a part, even if the app is killed in the middle.
bool ReplaceFile(const String& path, std::string_view bytes);
// The same, and only its owner can read it. True once it is on the disk, where a loss of power leaves it whole.
bool ReplaceSecretFile(const String& path, std::string_view bytes);

String NameForDamaged(const String& path);  // a free one beside it: ".damaged"
bool PutFileAside(const String& path);      // under that name; false: it can't be renamed

// Another name for the same file, or a copy where the file system can't: for files that are only ever replaced.
void LinkOrCopy(const std::string& from, const std::string& to);

// Nobody else gets the lock while its holder lives, in this process or another. Null: somebody has it.
std::shared_ptr<void> LockFile(const String& path);

}  // namespace velden
