// Marks outside the quest lists: serial-code campaigns and tower blessings.
#pragma once
#include "storage/records/local_list.h"

namespace velden {

// Serial-code campaigns that the player has opened.
struct LocalSerialCodeData_SerialCpData {
  String Id;
};
struct LocalSerialCodeData {
  using SerialCpData = LocalSerialCodeData_SerialCpData;
  Reserved _key0;
  List<Ref<SerialCpData>> SerialCpDataList;
};
// Formerly LocalSerialCodeDataManager.
class ViewedSerialCampaignsFile : public LocalListFile<LocalSerialCodeData, LocalSerialCodeData_SerialCpData,
                                                       &LocalSerialCodeData::SerialCpDataList> {
 public:
  explicit ViewedSerialCampaignsFile(const String& saveName = "", const String& savePath = "")
      : LocalListFile("viewedSerialCp.dat", saveName, savePath) {}

  bool WasSeen(const String& Id) const;
  void MarkAsSeen(const String& Id);
  void DeleteEntry(const String& Id);
  Ref<LocalSerialCodeData_SerialCpData> MakeEntry(const String& Id) const;
  void SaveLocalSerialCodeDatasAll(const Ref<LocalSerialCodeData>& saveData) const { Save(saveData); }
};

// How many of each blessing of a tower the player wants to spend against its bosses.
struct LocalTowerBlessData_TowerBlessData {
  String MasterTowerId;
  String TowerBlessId;
  std::uint32_t UseAmountForRaid{};
  std::uint32_t UseAmountForSolo{};
};
struct LocalTowerBlessData {
  using TowerBlessData = LocalTowerBlessData_TowerBlessData;
  Reserved _key0, _key1, _key2, _key3;
  List<Ref<TowerBlessData>> TowerBlessDataList;
};
// Formerly LocalTowerBlessDataManager.
class BlessingChoicesFile : public LocalListFile<LocalTowerBlessData, LocalTowerBlessData_TowerBlessData,
                                                 &LocalTowerBlessData::TowerBlessDataList> {
 public:
  using Entry = Ref<LocalTowerBlessData_TowerBlessData>;
  static constexpr auto DefaultName = "towerBless.dat";
  explicit BlessingChoicesFile(const String& saveName = "", const String& savePath = "")
      : LocalListFile(DefaultName, saveName, savePath) {}

  // Formerly IsExistLoadlData.
  Entry FindStored(const Entry& data) const;  // the stored one; null: none
  bool AddEntry(const Entry& entry);          // false: it is incomplete, or already there
  bool SetAmounts(const Entry& entry);        // false: it was never added
  Entry MakeEntry(const String& masterTowerId, const String& towerBlessId, std::uint32_t useAmountForRaid,
                  std::uint32_t useAmountForSolo) const;
  void LogEntries() const;  // to the log
};

}  // namespace velden
