#include "storage/records/other_marks.h"

#include "engine/objects/log.h"

namespace velden {

// ---- serial codes

static auto IsCampaign(const String& id) {
  return [=](auto& data) { return data->Id == id; };
}

bool LocalSerialCodeDataManager::WasSeen(const String& Id) const { return bool(Find(IsCampaign(Id))); }

void LocalSerialCodeDataManager::MarkAsSeen(const String& Id) {
  if (!WasSeen(Id)) Add(CreateLocalSerialCodeData(Id));
}

void LocalSerialCodeDataManager::DeleteLocalSerialCodeData(const String& Id) {
  if (Remove(IsCampaign(Id))) Save();
}

Ref<LocalSerialCodeData_SerialCpData> LocalSerialCodeDataManager::CreateLocalSerialCodeData(const String& Id) const {
  if (Id.IsNull()) return nullptr;
  return New<LocalSerialCodeData_SerialCpData>(LocalSerialCodeData_SerialCpData{Id});
}

// ---- blessings of towers

static bool NamesBlessing(const LocalTowerBlessDataManager::Entry& data) {
  return data && !data->TowerBlessId.IsNullOrEmpty() && !data->MasterTowerId.IsNullOrEmpty();
}

auto LocalTowerBlessDataManager::FindStored(const Entry& data) const -> Entry {
  return Find([&](auto& stored) {
    return stored->TowerBlessId == data->TowerBlessId && stored->MasterTowerId == data->MasterTowerId;
  });
}

bool LocalTowerBlessDataManager::AddData(const Entry& addData) {
  if (!NamesBlessing(addData) || FindStored(addData)) return false;
  Add(CreateElementData(addData->MasterTowerId, addData->TowerBlessId, addData->UseAmountForRaid,
                        addData->UseAmountForSolo));
  return true;
}

bool LocalTowerBlessDataManager::SetAmountData(const Entry& targetData) {
  Entry stored = NamesBlessing(targetData) ? FindStored(targetData) : nullptr;
  if (!stored) return false;
  stored->UseAmountForRaid = targetData->UseAmountForRaid;
  stored->UseAmountForSolo = targetData->UseAmountForSolo;
  Save();
  return true;
}

auto LocalTowerBlessDataManager::CreateElementData(const String& masterTowerId, const String& towerBlessId,
                                                   std::uint32_t useAmountForRaid, std::uint32_t useAmountForSolo) const
    -> Entry {
  return New<LocalTowerBlessData_TowerBlessData>(
      LocalTowerBlessData_TowerBlessData{masterTowerId, towerBlessId, useAmountForRaid, useAmountForSolo});
}

void LocalTowerBlessDataManager::Show() const {
  for (auto& data : LocalData->TowerBlessDataList) {
    Log::Error(Format("master tower id : {0}", data->MasterTowerId));
    Log::Error(Format("tower bless id : {0}", data->TowerBlessId));
    Log::Error(Format("use bless num (raid) : {0}", data->UseAmountForRaid));
    Log::Error(Format("use bless num (solo) : {0}", data->UseAmountForSolo));
  }
}

}  // namespace velden
