#include "storage/records/other_marks.h"

#include "engine/objects/log.h"

namespace velden {

// ---- serial codes

static auto IsCampaign(const String& id) {
  return [=](auto& data) { return data->Id == id; };
}

bool ViewedSerialCampaignsFile::WasSeen(const String& id) const { return bool(Find(IsCampaign(id))); }

void ViewedSerialCampaignsFile::MarkAsSeen(const String& id) {
  if (!WasSeen(id)) Add(MakeEntry(id));
}

void ViewedSerialCampaignsFile::DeleteEntry(const String& id) {
  if (Remove(IsCampaign(id))) Save();
}

Ref<StoredCampaign> ViewedSerialCampaignsFile::MakeEntry(const String& id) const {
  if (id.IsNull()) return nullptr;
  return New<StoredCampaign>(StoredCampaign{id});
}

// ---- blessings of towers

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
