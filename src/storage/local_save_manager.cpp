#include "storage/local_save_manager.h"

#include <algorithm>
#include <cstring>
#include <filesystem>

#include "engine/objects/log.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/values/secret_digits.h"
#include "net/connection.h"
#include "storage/ciphers.h"
#include "storage/local_records.h"
#include "storage/numbered_settings.h"
#include "storage/records/home_records.h"
#include "storage/records/quest_records.h"
#include "storage/settings.h"

namespace velden {
namespace {

constexpr auto BattleFile = "battle_interruption.dat", LapsFile = "auto_quest_restart.dat";

String PathOfLocalFile(const String& name, const String& folder) {
  return (folder.IsNullOrEmpty() ? Platform::Current().paths.persistent : folder) + "/" +
         Connection::PrefixedName(name);
}

// A file has two pieces, the IV and the encrypted data, each preceded by its length.
std::string EncodedLength(std::size_t length) {
  auto size = static_cast<std::int32_t>(length);
  return {reinterpret_cast<const char*>(&size), sizeof size};
}
std::string_view TakePiece(std::string_view& file) {  // as much of it as there is
  std::int32_t size;
  if (file.size() < sizeof size) throw std::runtime_error("the file is cut short");
  std::memcpy(&size, file.data(), sizeof size);
  if (size < 0) throw std::runtime_error("no piece has that length");
  std::string_view piece = file.substr(sizeof size, static_cast<std::size_t>(size));
  file.remove_prefix(sizeof size + piece.size());
  return piece;
}

std::string EncryptedFile(std::string_view data) {
  String iv = LocalSaveManager::RandomDigits(LocalSaveManager::IvLength);
  std::string head = EncodedLength(iv.view().size()) + iv.str() + EncodedLength(CbcSizeOf(data.size()));
  return LocalSaveManager::EncryptAes(data, iv.view(), std::move(head));
}

void DeleteLocalFilesIn(const String& folder, std::initializer_list<const char*> kept) {
  auto stays = [&](const std::filesystem::path& file) {
    return std::ranges::any_of(kept, [&](auto name) { return file == PathOfLocalFile(name, folder).str(); });
  };
  try {
    for (auto& file : std::filesystem::directory_iterator(folder.str()))
      if (file.path().extension() == ".dat" && !stays(file.path())) std::filesystem::remove(file.path());
  } catch (const std::filesystem::filesystem_error&) {
    Log::Error("ユーザーのローカルセーブのファイル取得失敗");
  }
}

}  // namespace

void OnSavesDeleted::RunAll() {
  for (const OnSavesDeleted* one = _first; one; one = one->_next) one->_reset();
}

String LocalSaveManager::SavePath() { return Platform::Current().paths.persistent + "/" + UserSaveFolderName; }

void LocalSaveManager::Save(const String& name, std::string_view data, const String& path) {
  String target = PathOfLocalFile(name, path);
  if (!ReplaceFile(target, EncryptedFile(data))) throw SaveFailure("can't write " + target.str());
}

bool LocalSaveManager::TrySave(const String& name, std::string_view data, const String& path) {
  try {
    Save(name, data, path);
    return true;
  } catch (const SaveFailure& failure) {
    Log::Warning(failure.what());
    return false;
  }
}

void LocalSaveManager::SaveSecret(const String& name, std::string_view data) {
  String target = PathOfLocalFile(name, "");
  if (!ReplaceSecretFile(target, EncryptedFile(data))) throw SaveFailure("can't write " + target.str());
}

std::string LocalSaveManager::Load(const String& name, const String& path) {
  std::optional<std::string> file = ReadFile(PathOfLocalFile(name, path));
  if (!file) return {};
  try {
    std::string_view rest = *file, iv = TakePiece(rest);
    return DecryptAes(TakePiece(rest), iv);
  } catch (const std::exception&) {
    return {};
  }
}

void LocalSaveManager::Delete(const String& name, const String& path) {
  std::error_code error;
  std::filesystem::remove(PathOfLocalFile(name, path).str(), error);
  if (error) Log::Warning(Format("can't delete {0}: {1}", name, error.message()));
}

bool LocalSaveManager::Exists(const String& name) {
  std::error_code ignored;
  return std::filesystem::exists(PathOfLocalFile(name, "").str(), ignored);
}

void LocalSaveManager::PutAside(const String& name) {
  String file = PathOfLocalFile(name, "");
  if (!PutFileAside(file)) throw SaveFailure("can't rename " + file.str());
}

void LocalSaveManager::SaveCache(const String& name, std::string_view data, const String& path) {
  TrySave(name, data, CachePathOf(path));
}
std::string LocalSaveManager::LoadCache(const String& name, const String& path) {
  return Load(name, CachePathOf(path));
}
void LocalSaveManager::DeleteCache(const String& name, const String& path) { Delete(name, CachePathOf(path)); }

String LocalSaveManager::CachePathOf(const String& path) {
  auto& paths = Platform::Current().paths;
  return path.IsNullOrEmpty() ? paths.cache : path.Replace(paths.persistent.view(), paths.cache.view());
}

void LocalSaveManager::DeleteAll(bool withAccount) {
  if (withAccount)
    for (const char* name : {"account.dat", "accountCopy.dat"}) Delete(name);
  for (const char* name : {"userLocal.dat", BattleFile}) Delete(name);
  DeleteAllBut({});
}

void LocalSaveManager::DeletePlayersData() {
  Delete(BattleFile);
  for (const char* name : {LapsFile, OrderDifficultyLocalData::SAVE_DATA_NAME}) Delete(name, SavePath());
  DeleteMarks();
}

void LocalSaveManager::DeleteMarks() {
  DeleteAllBut({OptionLocalData::SAVE_DATA_NAME, EcoSettingsFile, NotificationLocalData::SAVE_DATA_NAME,
                SortFilterLocalData::SAVE_DATA_NAME, GameServicesLocalData::SAVE_DATA_NAME, LapsFile,
                OrderDifficultyLocalData::SAVE_DATA_NAME});
}

void LocalSaveManager::DeleteAllBut(Names kept) {
  Delete("contentFirstViewTutorial.dat");
  DeleteCaches();
  DeleteSavesBut(kept);
}

void LocalSaveManager::DeleteCaches() {
  DeleteLocalFilesIn(Platform::Current().paths.cache + "/" + UserSaveFolderName, {});
}

void LocalSaveManager::DeleteSavesBut(Names kept) {
  DeleteLocalFilesIn(SavePath(), kept);
  OnSavesDeleted::RunAll();
}

void LocalSaveManager::ForgetDownloads() {
  Delete("assetBundleLocal.dat");
  Delete("masterDataLocal.dat");
}

String LocalSaveManager::RandomDigits(int count) { return SecretDigits(count); }

std::string LocalSaveManager::EncryptAes(std::string_view src, std::string_view iv, std::string head) {
  return EncryptCbc(src, SettingsOf<StorageSettings>().saveKey.view(), iv, std::move(head));
}
std::string LocalSaveManager::DecryptAes(std::string_view src, std::string_view iv) {
  return DecryptCbc(src, SettingsOf<StorageSettings>().saveKey.view(), iv);
}

}  // namespace velden
