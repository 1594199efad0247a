#include "storage/local_save_manager.h"

#include <openssl/evp.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <memory>
#include <random>

#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "frame/velden_manager.h"

namespace velden {
namespace {

constexpr std::string_view EncryptKey = VELDEN_SAVE_KEY;
static_assert(EncryptKey.size() == 16);

// A developer's connection has files of its own.
String PathOfLocalFile(const String& name, const String& folder) {
  const String& host = VeldenManager::state->hostName;
  return Format("{0}/{1}{2}", folder.IsNullOrEmpty() ? Platform::Current().paths.persistent : folder,
                host.IsNullOrEmpty() ? host : host + "_", name);
}

std::string Aes(std::string_view src, std::string_view iv, bool encrypts) {
  std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
  auto bytes = [](std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); };
  std::string result(src.size() + 16, '\0');
  auto* out = reinterpret_cast<unsigned char*>(result.data());
  int size = 0, rest = 0;
  if (iv.size() != 16 ||
      !EVP_CipherInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, bytes(EncryptKey), bytes(iv), encrypts) ||
      !EVP_CipherUpdate(context.get(), out, &size, bytes(src), static_cast<int>(src.size())) ||
      !EVP_CipherFinal_ex(context.get(), out + size, &rest))
    throw std::runtime_error("the data can't be ciphered");
  result.resize(static_cast<std::size_t>(size + rest));
  return result;
}

// A local file: a piece with the initial vector, then one with the data, each behind its length.
void AppendPiece(std::string& file, std::string_view piece) {
  auto size = static_cast<std::uint32_t>(piece.size());
  for (int shift = 0; shift < 32; shift += 8) file += static_cast<char>(size >> shift);
  file += piece;
}
std::string_view TakePiece(std::string_view& file) {
  if (file.size() < 4) return {};
  std::uint32_t size = 0;
  for (int i = 0; i < 4; ++i) size |= std::uint32_t{static_cast<unsigned char>(file[i])} << 8 * i;
  std::string_view piece = file.substr(4, size);
  file.remove_prefix(4 + piece.size());
  return piece;
}

}  // namespace

String LocalSaveManager::SavePath() { return Platform::Current().paths.persistent + "/" + USER_SAVE_FOLDER_NAME; }

void LocalSaveManager::Save(const String& name, std::string_view data, const String& path) {
  String iv = CreatePassword(16), file = PathOfLocalFile(name, path);
  std::string bytes;
  AppendPiece(bytes, iv.view());
  AppendPiece(bytes, EncryptAes(data, iv.view()));
  if (!ReplaceFile(file, bytes)) throw std::runtime_error("can't write " + file.str());
}

std::string LocalSaveManager::Load(const String& name, const String& path) {
  std::ifstream stream(PathOfLocalFile(name, path).str(), std::ios::binary);
  std::string bytes(std::istreambuf_iterator<char>(stream), {});
  std::string_view rest = bytes, iv = TakePiece(rest), data = TakePiece(rest);
  try {
    return data.empty() ? "" : DecryptAes(data, iv);
  } catch (const std::runtime_error&) {
    return "";
  }
}

void LocalSaveManager::Delete(const String& name, const String& path) {
  std::filesystem::remove(PathOfLocalFile(name, path).str());
}

String LocalSaveManager::CreatePassword(int count) {
  std::random_device random;
  String digits = "";
  for (int i = 0; i < 4; ++i) digits += Format("{0:X8}", random());
  return digits.Substring(0, count).ToLower();
}

std::string LocalSaveManager::EncryptAes(std::string_view src, std::string_view iv) { return Aes(src, iv, true); }
std::string LocalSaveManager::DecryptAes(std::string_view src, std::string_view iv) { return Aes(src, iv, false); }

}  // namespace velden
