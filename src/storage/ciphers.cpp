#include "storage/ciphers.h"

#include <openssl/evp.h>

#include <filesystem>
#include <fstream>
#include <memory>
#include <vector>

#include "engine/objects/log.h"
#include "engine/values/md5.h"
#include "storage/settings.h"

namespace velden {
namespace {

std::string RunCipher(std::string_view from, std::string_view key, std::string_view iv, bool encrypts, bool isPadded,
                      std::string to = {}) {
  if (key.size() != 16 && key.size() != 32) throw std::invalid_argument("a key has 16 or 32 bytes");
  if (iv.size() != 16) throw std::invalid_argument("an IV has 16 bytes");
  auto bytes = [](std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); };
  std::size_t headSize = to.size();
  to.resize(headSize + from.size() + 16);
  auto* out = reinterpret_cast<unsigned char*>(to.data()) + headSize;
  int size = 0, rest = 0;
  std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  if (!EVP_CipherInit_ex(context.get(), key.size() == 16 ? EVP_aes_128_cbc() : EVP_aes_256_cbc(), nullptr, bytes(key),
                         bytes(iv), encrypts) ||
      !EVP_CIPHER_CTX_set_padding(context.get(), isPadded) ||
      !EVP_CipherUpdate(context.get(), out, &size, bytes(from), static_cast<int>(from.size())) ||
      !EVP_CipherFinal_ex(context.get(), out + size, &rest))
    throw std::runtime_error("this can't be decrypted");
  to.resize(headSize + static_cast<std::size_t>(size + rest));
  return to;
}

}  // namespace

std::string ToBase64(std::string_view bytes) {
  std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
  int size = EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()),
                             reinterpret_cast<const unsigned char*>(bytes.data()), static_cast<int>(bytes.size()));
  text.resize(static_cast<std::size_t>(size));
  return text;
}

std::string FromBase64(std::string_view text) {
  std::size_t end = text.find_last_not_of('=') + 1, padding = text.size() - end;
  bool isBase64 = padding < 3 && text.find_first_of("= \t\r\n") >= end;
  std::string bytes(text.size() / 4 * 3, '\0');
  if (!isBase64 || EVP_DecodeBlock(reinterpret_cast<unsigned char*>(bytes.data()),
                                   reinterpret_cast<const unsigned char*>(text.data()),
                                   static_cast<int>(text.size())) != static_cast<int>(bytes.size()))
    throw std::invalid_argument("this is no Base64");
  bytes.resize(bytes.size() - padding);
  return bytes;
}

std::string EncryptCbc(std::string_view plain, std::string_view key, std::string_view iv, std::string head) {
  return RunCipher(plain, key, iv, /*encrypts=*/true, /*isPadded=*/true, std::move(head));
}
std::string DecryptCbc(std::string_view encrypted, std::string_view key, std::string_view iv) {
  return RunCipher(encrypted, key, iv, /*encrypts=*/false, /*isPadded=*/true);
}

std::string AppCipher::Encrypt(std::string_view bytes) {
  auto& settings = SettingsOf<StorageSettings>();
  return EncryptCbc(bytes, settings.cryptKey.view(), settings.cryptIv.view());
}

std::string AppCipher::TakeDecrypted(std::string& bytes) {
  auto& settings = SettingsOf<StorageSettings>();
  std::string plain = RunCipher(std::exchange(bytes, {}), settings.cryptKey.view(), settings.cryptIv.view(),
                                /*encrypts=*/false, /*isPadded=*/false);
  std::size_t padding = plain.empty() ? 1 : static_cast<unsigned char>(plain.back());
  if (padding > plain.size()) throw std::runtime_error("this can't be decrypted");
  plain.resize(plain.size() - padding);
  return plain;
}

TextCipher::TextCipher()
    : TextCipher(SettingsOf<StorageSettings>().cryptionKey, SettingsOf<StorageSettings>().cryptionIv) {}

String TextCipher::Encrypt(const String& plainString) const {
  return ToBase64(EncryptCbc(plainString.view(), Key.view(), IV.view()));
}

String TextCipher::Decrypt(const String& encryptedString) const {
  std::string encrypted = FromBase64(encryptedString.view());
  try {
    return DecryptCbc(encrypted, Key.view(), IV.view());
  } catch (const std::exception& error) {
    Log::Debug(error.what());
    return "";
  }
}

std::string TextCipher::DecryptKeepingLength(const String& encryptedString) const {
  std::string plain = DecryptCbc(FromBase64(encryptedString.view()), Key.view(), IV.view());
  plain.resize(static_cast<std::size_t>(encryptedString.Length()));
  return plain;
}

String FileDigests::DigestOfFile(const String& filePath, int bufferSize) {
  std::error_code error;
  if (!std::filesystem::exists(filePath.str(), error)) return "";
  std::ifstream file;
  file.rdbuf()->pubsetbuf(nullptr, 0);  // no buffer: the pieces read are large enough
  file.open(filePath.str(), std::ios::binary);
  Md5 digest;
  std::vector<char> buffer(static_cast<std::size_t>(bufferSize));
  do {
    file.read(buffer.data(), bufferSize);
    digest.Add({buffer.data(), static_cast<std::size_t>(file.gcount())});
  } while (file);
  return file.eof() ? String(digest.Text()) : String();
}

}  // namespace velden
