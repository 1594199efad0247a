#include "roster/cities/city_panel.h"

#include <algorithm>

#include "frame/screens/open_list.h"
#include "master/cities/cities.h"
#include "master/riders/riders.h"
#include "roster/cities/tag_blessing_panel.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "sound/se.h"
#include "state/home/city_bless_info.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/roster_texts.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(CityPanel, "CityRiderListController")

void CityPanel::Set(const String& masterCityId, const Ref<Sprite>& emblemSprite, const Ref<Sprite>& blessItemSprite) {
  if (emblemSprite) _cityEmblem->sprite = emblemSprite;
  _itemIconImage->sprite = blessItemSprite;
  SetRiders(masterCityId);
  ShowBlessing(masterCityId);
  OpenList::AddOnTop(gameObject()).back = [this] { GoBack(); };
}

void CityPanel::SetRiders(const String& masterCityId) const {
  struct Citizen {
    Ref<RiderInfo> rider;
    Ref<MasterRiderCategoryRecord> category;
  };
  std::vector<Citizen> citizens;
  for (auto& rider : VeldenManager::state->roster->riderList) {
    auto category = MasterRiderCategory::Instance().Get(rider->MasterRiderCategoryId);
    if (category && category->MasterCityId == masterCityId) citizens.push_back({rider, category});
  }
  std::ranges::stable_sort(citizens, {}, [](auto& it) { return std::pair(it.category->SortNumber, it.rider->Rarity); });
  _noRiders->SetActive(citizens.empty());
  for (auto& [rider, category] : citizens) {
    auto* thumbnail = Templates::Create<RiderThumbnail>("UI/Thumbnail/Prefab/RiderThumbnail", _content.get());
    thumbnail->SetHasNoDetails(true);
    thumbnail->Set(rider->Rider, category);
    thumbnail->ShowInfoBlock();
    thumbnail->SetSubInfo(false, "");
    thumbnail->SetMainInfo(true, Format("Lv.{0}", rider->Level));
  }
}

void CityPanel::ShowBlessing(const String& masterCityId) const {
  if (auto city = MasterCity::Instance().Get(masterCityId)) {
    _cityNameText->text = city->DisplayName;
    ResourceLoading::FetchSprite(_cityView, Format("Stage/st_1{0}_001/Res/st_1{0}_001_D_bg", city->ResourceId));
  }
  auto stats = FiveStatsOf(*UnitStats::BlessingStats(masterCityId, 0));
  for (int i = 0; i < _bonusTexts.Count(); ++i) _bonusTexts[i]->text = RosterTexts::BonusText(stats[i]);

  auto bless = Owned::CityBless(masterCityId);
  std::uint32_t levels = bless ? bless->TotalLevel : 1, items = bless ? bless->ItemAmount : 0;
  std::uint32_t rank = bless ? bless->Rank : 1, sum = levels + items, maxRank = 0, missing = 0;
  for (auto& row : MasterCityBless::Instance().GetListOrNone(masterCityId)) {
    maxRank = std::max(maxRank, row.Rank);
    if (row.Rank == rank + 1 && row.TotalParameter > sum) missing = row.TotalParameter - sum;
  }
  _cityLevelText->text = Format("{0}/{1}", rank, maxRank);
  _pointsText->text = ToText(sum);
  _riderPointsText->text = ToText(levels);
  _itemPointsText->text = ToText(items);
  _missingPointsText->text = missing ? ToText(missing) : "-----";
}

void CityPanel::GoBack() {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  for (auto& thumbnail : _content->children()) thumbnail->Destroy();
  if (OnClosed) OnClosed();
}

}  // namespace velden
