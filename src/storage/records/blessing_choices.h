// How many of each blessing of a tower the player wants to spend against its bosses.
#pragma once
#include "storage/records/local_list.h"

namespace velden {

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
  void LogEntries() const;
};

}  // namespace velden
