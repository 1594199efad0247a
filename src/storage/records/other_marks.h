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
class LocalSerialCodeDataManager : public LocalListManager<LocalSerialCodeData, LocalSerialCodeData_SerialCpData,
                                                           &LocalSerialCodeData::SerialCpDataList> {
 public:
  explicit LocalSerialCodeDataManager(const String& saveName = "", const String& savePath = "")
      : LocalListManager("viewedSerialCp.dat", saveName, savePath) {}

  bool WasSeen(const String& Id) const;
  void MarkAsSeen(const String& Id);
  void DeleteLocalSerialCodeData(const String& Id);
  Ref<LocalSerialCodeData_SerialCpData> CreateLocalSerialCodeData(const String& Id) const;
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
class LocalTowerBlessDataManager : public LocalListManager<LocalTowerBlessData, LocalTowerBlessData_TowerBlessData,
                                                           &LocalTowerBlessData::TowerBlessDataList> {
 public:
  using Entry = Ref<LocalTowerBlessData_TowerBlessData>;
  static constexpr auto DEFAULT_NAME = "towerBless.dat";
  explicit LocalTowerBlessDataManager(const String& saveName = "", const String& savePath = "")
      : LocalListManager(DEFAULT_NAME, saveName, savePath) {}

  // Formerly IsExistLoadlData.
  Entry FindStored(const Entry& data) const;    // the stored one; null: none
  bool AddData(const Entry& addData);           // false: it is incomplete, or already there
  bool SetAmountData(const Entry& targetData);  // false: it was never added
  Entry CreateElementData(const String& masterTowerId, const String& towerBlessId, std::uint32_t useAmountForRaid,
                          std::uint32_t useAmountForSolo) const;
  void Show() const;  // to the log
};

}  // namespace velden
