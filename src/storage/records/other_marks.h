// Marks outside the quest lists: serial-code campaigns and tower blessings.
#pragma once
#include "storage/records/local_list.h"

namespace velden {

// Serial-code campaigns that the player has opened.
struct StoredCampaign {
  String Id;
};
struct StoredCampaigns {
  using Campaign = StoredCampaign;
  Reserved _key0;
  List<Ref<Campaign>> Campaigns;
};
class ViewedSerialCampaignsFile : public LocalListFile<StoredCampaigns, StoredCampaign, &StoredCampaigns::Campaigns> {
 public:
  explicit ViewedSerialCampaignsFile(const String& saveName = "", const String& savePath = "")
      : LocalListFile("viewedSerialCp.dat", saveName, savePath) {}

  bool WasSeen(const String& id) const;
  void MarkAsSeen(const String& id);
  void DeleteEntry(const String& id);
  Ref<StoredCampaign> MakeEntry(const String& id) const;
  void SaveLocalSerialCodeDatasAll(const Ref<StoredCampaigns>& saveData) const { Save(saveData); }
};

// How many of each blessing of a tower the player wants to spend against its bosses.
struct StoredBlessingChoice {
  String MasterTowerId;
  String TowerBlessId;
  std::uint32_t UseAmountForRaid{};
  std::uint32_t UseAmountForSolo{};
};
struct StoredBlessingChoices {
  using TowerBlessData = StoredBlessingChoice;
  Reserved _key0, _key1, _key2, _key3;
  List<Ref<TowerBlessData>> Choices;
};
class BlessingChoicesFile
    : public LocalListFile<StoredBlessingChoices, StoredBlessingChoice, &StoredBlessingChoices::Choices> {
 public:
  using Entry = Ref<StoredBlessingChoice>;
  static constexpr auto DefaultName = "towerBless.dat";
  explicit BlessingChoicesFile(const String& saveName = "", const String& savePath = "")
      : LocalListFile(DefaultName, saveName, savePath) {}

  Entry FindStored(const Entry& data) const;  // the stored one; null: none
  bool AddEntry(const Entry& entry);          // false: it is incomplete, or already there
  bool SetAmounts(const Entry& entry);        // false: it was never added
  Entry MakeEntry(const String& masterTowerId, const String& towerBlessId, std::uint32_t useAmountForRaid,
                  std::uint32_t useAmountForSolo) const;
  void LogEntries() const;  // to the log
};

}  // namespace velden
