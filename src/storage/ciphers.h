// AES over bytes and texts, and the digests of files.
#pragma once
#include <string>
#include <string_view>

#include "engine/values/string.h"

namespace velden {

// CBC with PKCS7 padding: AES-128 with a key of 16 bytes, AES-256 with one of 32. An IV has 16. These throw if a size
// or the padding is wrong. The encrypted bytes are appended to `head`.
std::string EncryptCbc(std::string_view plain, std::string_view key, std::string_view iv, std::string head = {});
constexpr std::size_t CbcSizeOf(std::size_t plainSize) { return (plainSize / 16 + 1) * 16; }
std::string DecryptCbc(std::string_view encrypted, std::string_view key, std::string_view iv);

std::string ToBase64(std::string_view bytes);
std::string FromBase64(std::string_view text);  // throws if it isn't Base64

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
  String Decrypt(const String& encryptedString) const;  // if the key doesn't fit: empty, and logged
  std::string DecryptKeepingLength(
      const String& encryptedString) const;  // as long as `encryptedString`: zeros follow the decrypted bytes
};

struct FileDigests {
  // MD5, 32 capital digits; empty: there is no such file; null: it can't be read. For any thread.
  static String DigestOfFile(const String& filePath, int bufferSize = 524288);
};

}  // namespace velden
