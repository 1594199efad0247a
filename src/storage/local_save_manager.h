// The player's files on this device, by name, each a blob that is encrypted and replaced as a whole.
#pragma once
#include <string>
#include <string_view>

#include "engine/values/string.h"

namespace velden {

// `path` is a folder without a slash at the end; empty: the root of what persists.
struct LocalSaveManager {
  static constexpr auto USER_SAVE_FOLDER_NAME = "UserLocalSave";
  static String SavePath();  // where most files lie

  static void Save(const String& name, std::string_view data, const String& path = "");  // throws where it can't
  static std::string Load(const String& name, const String& path = "");  // empty: none, or it can't be read
  static void Delete(const String& name, const String& path = "");

  static String CreatePassword(int count);  // random hexadecimal digits, 32 at most
  static std::string EncryptAes(std::string_view src, std::string_view iv);
  static std::string DecryptAes(std::string_view src, std::string_view iv);  // throws where it is no such text
};

}  // namespace velden
