// The player's files on this device, by name, each a blob that is encrypted and replaced as a whole.
#pragma once
#include <string>
#include <string_view>
#include <utility>

#include "engine/values/string.h"
#include "net/failure_with_texts.h"

namespace velden {

// Thrown if a file can't be written.
struct SaveFailure : FailureWithTexts {
  explicit SaveFailure(const std::string& what) : FailureWithTexts(what, Title, Text) {}
  static constexpr auto Title = "保存エラー", Text = "ファイルの保存に失敗しました。\n端末の空き容量をご確認ください。";
};

// Runs once the player's files are deleted. Whatever remembers their contents must be reset, or it would save them
// again:
//
//   const OnSavesDeleted passes(SpecialPassCommon::Init);
class OnSavesDeleted {
 public:
  using Reset = void (*)();
  explicit OnSavesDeleted(Reset reset) : _reset(reset), _next(std::exchange(_first, this)) {}
  OnSavesDeleted(const OnSavesDeleted&) = delete;
  static void RunAll();

 private:
  static inline constinit const OnSavesDeleted* _first = nullptr;
  Reset _reset;
  const OnSavesDeleted* _next;
};

// `path` is a folder without a slash at the end; empty: the root of what persists.
struct LocalSaveManager {
  static constexpr auto UserSaveFolderName = "UserLocalSave";
  static constexpr int IvLength = 16;
  static String SavePath();  // where most files lie

  static void Save(const String& name, std::string_view data, const String& path = "");  // throws SaveFailure
  // For what the game can do without: a failure is only logged. False: it isn't saved.
  static bool TrySave(const String& name, std::string_view data, const String& path = "");
  // For what must never be lost: synced to the disk, and only its owner can read it. Throws SaveFailure.
  static void SaveSecret(const String& name, std::string_view data);
  static std::string Load(const String& name, const String& path = "");  // empty: none, or it can't be read
  static void Delete(const String& name, const String& path = "");       // a failure is logged
  static bool Exists(const String& name);                                // readable or not
  static void PutAside(const String& name);  // renames it, so that it is kept; throws SaveFailure

  // Marks in the cache, which the system may empty. `path` is as above: the cache has the same folders.
  static void SaveCache(const String& name, std::string_view data, const String& path = "");
  static std::string LoadCache(const String& name, const String& path = "");
  static void DeleteCache(const String& name, const String& path = "");
  static String CachePathOf(const String& path);

  static void DeleteAll(bool withAccount);  // all that the player has here; true: the account, too
  // All but the account and the device's own settings: sound, speed, sort orders, notices.
  static void DeletePlayersData();
  // Of those, only the marks of what was shown and seen. What the player has begun stays: a battle, laps, tomorrow's
  // choice.
  static void DeleteMarks();
  static void DeleteCaches();
  using Names = std::initializer_list<const char*>;
  static void DeleteSavesBut(Names kept = {});
  static void ForgetDownloads();  // the next start downloads everything again

  static String RandomDigits(int count);  // random hexadecimal digits, 32 at most
  static std::string EncryptAes(std::string_view src, std::string_view iv, std::string head = {});  // after `head`
  static std::string DecryptAes(std::string_view src, std::string_view iv);  // throws if it can't be decrypted

 private:
  static void DeleteAllBut(Names kept);
};

}  // namespace velden
