#include "state/user_local_data.h"

#include "net/codec/codec.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"

namespace velden {

static bool WriteUserLocalData(const Ref<UserLocalData>& data) {
  return LocalSaveManager::TrySave(UserLocalData::FileName, Encode(data));
}

void UserLocalData::ResetToDefaults() { *this = {.PartySetNo = 1, .SpeedType = 1}; }

Ref<UserLocalData> UserLocalData::Load() {
  try {
    if (std::string bytes = LocalSaveManager::Load(FileName); !bytes.empty())
      if (auto data = Decode<UserLocalData>(bytes)) return data;
    Log::Debug("UserLocalDataを新規作成します。");
  } catch (const std::exception& error) {
    Log::Warning(Format("UserLocalDataの読み込みに失敗しました。新規で作成しなおします。\nerr:{0}", error.what()));
  }
  auto data = New<UserLocalData>();
  data->ResetToDefaults();
  WriteUserLocalData(data);
  return data;
}

bool UserLocalData::Save(const Ref<UserLocalData>& data) {
  data->PartySetNo = VeldenManager::state->roster->selectedPartyNo;
  return WriteUserLocalData(data);
}

void UserLocalData::SaveSelectedParty() { Save(Load()); }

void UserLocalData::Delete() { LocalSaveManager::Delete(FileName); }

static const OnSavesDeleted party([] {
  if (!LocalSaveManager::Exists(UserLocalData::FileName)) VeldenManager::state->roster->selectedPartyNo = 1;
});

}  // namespace velden
