#pragma once
#include "net/settings.h"

namespace velden {

// The encryption keys of local files, used as raw bytes. Changing one makes its stored files unreadable.
struct StorageSettings {
  static constexpr auto File = "settings/storage.json";
  String saveKey;                      // of LocalSaveManager: 16 characters
  String appCipherKey, appCipherIv;    // of AppCipher: 16 and 16
  String textCipherKey, textCipherIv;  // of TextCipher: 32 and 16
};

}  // namespace velden
