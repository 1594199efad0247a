#include "api/account/stored_account.h"

#include "api/account/account.h"
#include "engine/objects/log.h"
#include "engine/values/md5.h"
#include "net/codec/codec.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

constexpr auto AccountFile = "account.dat", CopyFile = "accountCopy.dat";

Ref<StoredAccount> DecodeAccount(std::string_view bytes) {
  try {
    return bytes.empty() ? nullptr : Decode<StoredAccount>(bytes);
  } catch (const BrokenData& error) {
    Log::Debug(error.what());
    return nullptr;
  }
}

Ref<StoredAccount> ReadAccount() { return DecodeAccount(LocalSaveManager::Load(AccountFile)); }

// The copy starts with a digest, which shows whether it is complete.
std::string WithDigest(const std::string& account) { return DigestText(account) + account; }
Ref<StoredAccount> ReadCopy() {
  std::string copy = LocalSaveManager::Load(CopyFile),
              account = copy.substr(std::min(copy.size(), DigestText("").size()));
  return copy == WithDigest(account) ? DecodeAccount(account) : nullptr;
}

}  // namespace

// The copy is written first, so it is never the older one.
Ref<StoredAccount> LoadAccount() {
  auto copy = ReadCopy();
  return copy ? copy : ReadAccount();
}

bool IsAccountUnreadable() {
  return !LoadAccount() && (LocalSaveManager::Exists(AccountFile) || LocalSaveManager::Exists(CopyFile));
}

void SaveAccount(const Ref<StoredAccount>& account) {
  if (LocalSaveManager::Exists(CopyFile) && !ReadCopy()) LocalSaveManager::PutAside(CopyFile);
  if (LocalSaveManager::Exists(AccountFile) && !ReadAccount()) LocalSaveManager::PutAside(AccountFile);
  std::string bytes = Encode(account);
  LocalSaveManager::SaveSecret(CopyFile, WithDigest(bytes));
  LocalSaveManager::SaveSecret(AccountFile, bytes);
}

void RepairAccount(const Ref<StoredAccount>& accepted) try {
  std::string bytes = Encode(accepted);
  if (LocalSaveManager::Load(AccountFile) != bytes || LocalSaveManager::Load(CopyFile) != WithDigest(bytes))
    SaveAccount(accepted);
} catch (const SaveFailure& failure) {
  Log::Warning(failure.what());
}

}  // namespace velden
