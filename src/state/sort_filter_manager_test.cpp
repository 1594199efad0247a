#include "state/sort_filter_manager.h"

#include <gtest/gtest.h>

#include "state/roster/roster.h"
#include "state/sort_types.h"
#include "state/testing/game.h"

namespace velden {
namespace {

constexpr auto Riders = KeptSorting::SELECT_RIDER;
using Filters = List<Ref<SortFilterSettingData::FilterSwitch>>;

class SortFilterTest : public testing::Test, protected Game {
 protected:
  static Filters MakeFilters(bool attack, bool defence) {
    return {New<SortFilterSettingData::FilterSwitch>("タイプ・攻撃", attack),
            New<SortFilterSettingData::FilterSwitch>("タイプ・防御", defence)};
  }
  static Ref<SortFilterSettingData> Setting(const Filters& filters, const Ref<TavrinInfo>& tavrin = nullptr) {
    auto setting = New<SortFilterSettingData>();
    setting->_sortType = 3;
    setting->StoreSwitches(filters);
    setting->StoreFilterTavrin(tavrin);
    return setting;
  }
  bool IsWritten(const Ref<SortFilterSettingData>& setting) {
    LocalSaveManager::Delete("sortfilter.dat", LocalSaveManager::SavePath());
    SortFilterManager::Instance()->SetSettingData(Riders, setting);
    return !LocalSaveManager::Load("sortfilter.dat", LocalSaveManager::SavePath()).empty();
  }
};

TEST_F(SortFilterTest, OnlyAChangeIsWritten) {
  auto tavrin = New<TavrinInfo>(TavrinInfo{.MasterTavrinCategoryId = "homura", .Rarity = 5, .Tavrin = "homura_5"});
  Filters turned = MakeFilters(true, false);
  std::swap(turned[0], turned[1]);
  EXPECT_TRUE(IsWritten(Setting(MakeFilters(true, false))));
  EXPECT_FALSE(IsWritten(Setting(MakeFilters(true, false))));
  EXPECT_TRUE(IsWritten(Setting(turned)));
  EXPECT_TRUE(IsWritten(Setting(turned, tavrin)));
  EXPECT_FALSE(IsWritten(Setting(turned, tavrin)));
  tavrin->Rarity = 4;
  EXPECT_TRUE(IsWritten(Setting(turned, tavrin)));
  EXPECT_TRUE(IsWritten(Setting(Filters::Empty())));
}

TEST_F(SortFilterTest, AScreenFindsItsSettingAgain) {
  auto manager = SortFilterManager::Instance();
  EXPECT_FALSE(manager->GetSettingData(Riders));
  auto tavrin = New<TavrinInfo>(TavrinInfo{.MasterTavrinCategoryId = "homura", .Rarity = 5, .Tavrin = "homura_5"});
  manager->SetSettingData(Riders, Setting(MakeFilters(false, true), tavrin));
  manager->Load();
  auto stored = manager->GetSettingData(Riders);
  EXPECT_EQ(stored->_sortType, 3);
  EXPECT_EQ(stored->FilterTavrin()->Tavrin, "homura_5");
  Filters shown = MakeFilters(true, false);
  shown.Add(New<SortFilterSettingData::FilterSwitch>("タイプ・回復", true));
  stored->SwitchAsStored(shown);
  EXPECT_TRUE(!shown[0]->Value && shown[1]->Value && shown[2]->Value) << "what is not stored stays as it is";

  stored->StoreSwitches({New<SortFilterSettingData::FilterSwitch>("タイプ・攻撃", true)});
  shown = stored->SwitchAsStored(MakeFilters(false, false));
  EXPECT_TRUE(shown[0]->Value && shown[1]->Value) << "what only another list offers stays, too";

  tavrin->MasterTavrinCategoryId = "";
  stored->StoreFilterTavrin(tavrin);
  EXPECT_FALSE(stored->FilterTavrin());
}

}  // namespace
}  // namespace velden
