#include "api/account/stored_account.h"

#include "api/account/account.h"
#include "engine/objects/log.h"
#include "net/codec/codec.h"
#include "storage/local_save_manager.h"

namespace velden {

static constexpr auto AccountFile = "account.dat";

Ref<OutputUserRegister> LoadAccount() {
  std::string bytes = LocalSaveManager::Load(AccountFile);
  try {
    return bytes.empty() ? nullptr : Decode<OutputUserRegister>(bytes);
  } catch (const BrokenData& error) {
    Log::Debug(error.what());
    return nullptr;
  }
}

void SaveAccount(const Ref<OutputUserRegister>& account) { LocalSaveManager::SaveSecret(AccountFile, Encode(account)); }

}  // namespace velden
