#include "storage/records/blessing_choices.h"

#include "engine/objects/log.h"

namespace velden {

static bool NamesBlessing(const BlessingChoicesFile::Entry& data) {
  return data && !data->TowerBlessId.IsNullOrEmpty() && !data->MasterTowerId.IsNullOrEmpty();
}

auto BlessingChoicesFile::FindStored(const Entry& data) const -> Entry {
  return Find([&](auto& stored) {
    return stored->TowerBlessId == data->TowerBlessId && stored->MasterTowerId == data->MasterTowerId;
  });
}

bool BlessingChoicesFile::AddEntry(const Entry& entry) {
  if (!NamesBlessing(entry) || FindStored(entry)) return false;
  Add(MakeEntry(entry->MasterTowerId, entry->TowerBlessId, entry->UseAmountForRaid, entry->UseAmountForSolo));
  return true;
}

bool BlessingChoicesFile::SetAmounts(const Entry& entry) {
  Entry stored = NamesBlessing(entry) ? FindStored(entry) : nullptr;
  if (!stored) return false;
  stored->UseAmountForRaid = entry->UseAmountForRaid;
  stored->UseAmountForSolo = entry->UseAmountForSolo;
  Save();
  return true;
}

auto BlessingChoicesFile::MakeEntry(const String& masterTowerId, const String& towerBlessId,
                                    std::uint32_t useAmountForRaid, std::uint32_t useAmountForSolo) const -> Entry {
  return New<StoredBlessingChoice>(
      StoredBlessingChoice{masterTowerId, towerBlessId, useAmountForRaid, useAmountForSolo});
}

void BlessingChoicesFile::LogEntries() const {
  for (auto& data : LocalData->Choices) {
    Log::Error(Format("master tower id : {0}", data->MasterTowerId));
    Log::Error(Format("tower bless id : {0}", data->TowerBlessId));
    Log::Error(Format("use bless num (raid) : {0}", data->UseAmountForRaid));
    Log::Error(Format("use bless num (solo) : {0}", data->UseAmountForSolo));
  }
}

}  // namespace velden
