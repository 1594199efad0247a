#pragma once
#include "net/settings.h"

namespace velden {

// The encryption keys of local files, used as raw bytes. Changing one makes its stored files unreadable.
struct StorageSettings {
  static constexpr auto File = "settings/storage.json";
  String saveKey;                  // of LocalSaveManager: 16 characters
  String cryptKey, cryptIv;        // of AppCipher: 16 and 16
  String cryptionKey, cryptionIv;  // of TextCipher: 32 and 16
};

}  // namespace velden
