// How the player last sorted and filtered each list. It outlasts a restart.
#pragma once
#include "basics/singleton.h"
#include "engine/values/containers.h"
#include "engine/values/enums.h"

namespace velden {

struct SortFilterSwitch;
struct SortFilterLocalData;
struct TavrinInfo;

VELDEN_ENUM(KeptSorting, SELECT_RIDER, SELECT_RIDER_TRUST, SELECT_TAVRIN, SELECT_TAVRIN_EGG, SELECT_TAVRIN_TRANSFER,
            SELECT_AWAKE_RIDER, SELECT_AWAKE_TAVRIN, SELECT_GAME_MISSION, SELECT_ACCESSORY, SELECT_EMBLEM,
            SELECT_HOME_TAG, SELECT_CHANGE_GEM_RIDER, SELECT_CHANGE_GEM_TAVRIN, SELECT_TAVRIN_PROFICIENCY,
            SELECT_RIDER_BUILDUP, SELECT_RIDER_TRUE_GEM, SELECT_TAVRIN_TRUE_GEM, SELECT_RIDER_SCALE,
            SELECT_RIDER_POTENTIAL, SELECT_ITEM_BOX_TRUST)

struct FilterData {
  String Key;
  bool Value{};
};
struct FilterTavrinData {
  String Tavrin;
  String MasterTavrinCategoryId;
  std::uint32_t Rarity{};
};

// Of one list. A screen makes a new one to store what the player chose.
struct SortFilterSettingData {
  using FilterSwitch = SortFilterSwitch;
  std::int32_t _sortType{};
  List<Ref<FilterData>> _filterList = List<Ref<FilterData>>::Empty();
  Ref<FilterTavrinData> _filterTavrin = New<FilterTavrinData>();

  List<Ref<FilterSwitch>> SwitchAsStored(
      const List<Ref<FilterSwitch>>& list) const;  // returns `list`, switched as it is stored
  void StoreSwitches(const List<Ref<FilterSwitch>>& list);
  Ref<TavrinInfo> FilterTavrin() const;  // null: any tavrin
  void StoreFilterTavrin(const Ref<TavrinInfo>& info);
};

class SortFilterManager : public SingletonSceneComponent<SortFilterManager> {
 public:
  void Init() override;
  void Load();
  Ref<SortFilterSettingData> GetSettingData(KeptSorting type) const;  // null: none yet
  void SetSettingData(KeptSorting type, Ref<SortFilterSettingData> data);

 private:
  Ref<SortFilterLocalData> _sortFilterLocalData;
};

}  // namespace velden
