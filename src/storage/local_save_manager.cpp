#include "storage/local_save_manager.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

#include <cstring>
#include <filesystem>
#include <fstream>

#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "frame/velden_manager.h"

// Sixteen characters, a setting of the build: files are read only with the key that wrote them.
#ifndef VELDEN_SAVE_KEY
#define VELDEN_SAVE_KEY "qw7e2r5t8y3u6i0p"
#endif

namespace velden {

namespace {
// A developer's connection has files of its own.
String PathOfLocalFile(const String& name, const String& folder) {
  const String& host = VeldenManager::state->hostName;
  return Format("{0}/{1}{2}", folder.IsNullOrEmpty() ? Platform::Current().paths.persistent : folder,
                host.IsNullOrEmpty() ? host : host + "_", name);
}

// AES-128, CBC, padded as PKCS7 says.
std::string Crypt(std::string_view from, std::string_view iv, bool isEncrypt) {
  constexpr std::string_view Key = VELDEN_SAVE_KEY;
  static_assert(Key.size() == 16);
  if (iv.size() != Key.size()) throw std::invalid_argument("the IV has 16 characters");
  auto bytes = [](auto& text) { return reinterpret_cast<const unsigned char*>(text.data()); };
  std::string to(from.size() + 16, '\0');
  auto* out = reinterpret_cast<unsigned char*>(to.data());
  std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  int size = 0, rest = 0;
  if (!EVP_CipherInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, bytes(Key), bytes(iv), isEncrypt) ||
      !EVP_CipherUpdate(context.get(), out, &size, bytes(from), static_cast<int>(from.size())) ||
      !EVP_CipherFinal_ex(context.get(), out + size, &rest))
    throw std::runtime_error("this can't be decrypted");
  to.resize(static_cast<std::size_t>(size + rest));
  return to;
}

std::string TakePart(std::string_view& from) {  // its length, then the bytes; as many as there are
  std::int32_t size;
  if (from.size() < sizeof size) throw std::runtime_error("the file is cut short");
  std::memcpy(&size, from.data(), sizeof size);
  if (size < 0) throw std::runtime_error("no part has that length");
  std::string part(from.substr(sizeof size, static_cast<std::size_t>(size)));
  from.remove_prefix(sizeof size + part.size());
  return part;
}
}  // namespace

String LocalSaveManager::SavePath() { return Platform::Current().paths.persistent + "/" + USER_SAVE_FOLDER_NAME; }

void LocalSaveManager::Save(const String& name, std::string_view data, const String& path) {
  std::string iv = CreatePassword(16).str(), file;
  for (const std::string& part : {iv, EncryptAes(data, iv)}) {
    auto size = static_cast<std::int32_t>(part.size());
    file.append(reinterpret_cast<const char*>(&size), sizeof size).append(part);
  }
  String target = PathOfLocalFile(name, path);
  if (!ReplaceFile(target, file)) throw std::runtime_error("can't write " + target.str());
}

std::string LocalSaveManager::Load(const String& name, const String& path) {
  std::ifstream in(PathOfLocalFile(name, path).str(), std::ios::binary);
  std::string file(std::istreambuf_iterator<char>(in), {});
  try {
    std::string_view rest = file;
    std::string iv = TakePart(rest);
    return DecryptAes(TakePart(rest), iv);
  } catch (const std::exception&) {
    return {};
  }
}

void LocalSaveManager::Delete(const String& name, const String& path) {
  std::filesystem::remove(PathOfLocalFile(name, path).str());
}

String LocalSaveManager::CreatePassword(int count) {
  std::uint32_t words[4];
  RAND_bytes(reinterpret_cast<unsigned char*>(words), sizeof words);
  String digits = "";
  for (std::uint32_t word : words) digits += Format("{0:x8}", word);
  return digits.Substring(0, count);
}

std::string LocalSaveManager::EncryptAes(std::string_view src, std::string_view iv) { return Crypt(src, iv, true); }
std::string LocalSaveManager::DecryptAes(std::string_view src, std::string_view iv) { return Crypt(src, iv, false); }

}  // namespace velden
