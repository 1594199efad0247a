// AES over bytes and texts, and the digests of files.
#pragma once
#include <string>
#include <string_view>

#include "engine/values/string.h"

namespace velden {

// CBC with the padding of PKCS7. A key of 16 or 32 bytes makes it AES-128 or AES-256, an IV has 16. These throw where
// the sizes or the padding are wrong. The encrypted bytes are appended to `head`.
std::string EncryptCbc(std::string_view plain, std::string_view key, std::string_view iv, std::string head = {});
constexpr std::size_t CbcSizeOf(std::size_t plainSize) { return (plainSize / 16 + 1) * 16; }
std::string DecryptCbc(std::string_view encrypted, std::string_view key, std::string_view iv);

std::string ToBase64(std::string_view bytes);
std::string FromBase64(std::string_view text);  // throws where it is none

struct AppCipher {  // AES-128 with the app's own key
  static std::string Encrypt(std::string_view bytes);
  static std::string TakeDecrypted(std::string& bytes);  // empties `bytes`; trusts the last byte to tell the padding
};

class TextCipher {  // AES-256 over Base64 text
 public:
  TextCipher();
  TextCipher(const String& key, const String& iv) : Key(key), IV(iv) {}
  String Key, IV;

  String Encrypt(const String& plainString) const;
  String Decrypt(const String& encryptedString) const;  // logged and empty where the key doesn't fit
  std::string DecryptKeepingLength(
      const String& encryptedString) const;  // as long as that text; zeros follow the bytes
};

struct FileDigests {
  // MD5, 32 capital digits; empty: there is no such file; null: it can't be read. From any thread.
  static String DigestOfFile(const String& filePath, int bufferSize = 524288);
};

}  // namespace velden
