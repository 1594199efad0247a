#pragma once
#include "net/settings.h"

namespace velden {

// The keys of files on the device, each text's bytes as they stand. What one key wrote no other can read.
struct StorageSettings {
  static constexpr auto File = "settings/storage.json";
  String saveKey;                  // of LocalSaveManager: 16 characters
  String cryptKey, cryptIv;        // of CryptUtils: 16 and 16
  String cryptionKey, cryptionIv;  // of CryptionManager: 32 and 16
};

}  // namespace velden
