// The gallery's page of small parts, and of two windows that only announce.
#include "api/ranking/combat_power.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "economy/exchange/exchange_release_modal.h"
#include "master/enums/items.h"
#include "master/items/emblems.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/tower/towers.h"
#include "players/rows/team_row.h"
#include "roster/cards/type_panel.h"
#include "roster/views/parts/small_parts.h"
#include "roster/views/parts/tag_data_panel.h"
#include "roster/views/total_power_ribbon.h"
#include "state/economy/shop_item.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_state.h"
#include "tools/gallery/gallery.h"

namespace velden {

class GallerySmallParts : public Component {
 public:
  void FirstFrame() override {
    FillFromFile<MasterRider, MasterRiderCategory, MasterRiderRarity, MasterTavrin, MasterTavrinCategory,
                 MasterTavrinRarity, MasterTavrinUiDisplayType, MasterItemEmblem, MasterTowerAbilityRate>();
    auto tag = New<CommonRaidPartyTag>();
    tag->Rider = New<CommonRaidPartyRider>("rider_aoi", 42u, 5u);
    tag->Tavrin = New<CommonRaidPartyTavrin>("★3_homura", 38u, 12u);
    _tagData->Set(tag);

    OutputRaidBattleEnd& battle = *TowerCommon::state->LastRaidBattleEnd;
    battle.MaxHp = 1000;
    battle.CurrentHp = 400;
    battle.Damage = 250;
    _bossGauge->Init();
    _rateRow->Set("★5 ミオ", "1.500%");

    _abilityRate->Set("hoshimi");
    auto member = New<CommonCombatPowerRankingInfo>(CommonCombatPowerRankingInfo{.PlayerName = "ソラ",
                                                                                 .RiderCategoryId = "aoi",
                                                                                 .TavrinId = "★3_homura",
                                                                                 .MaxTotalCombatPower = 12340,
                                                                                 .MasterEmblemId = "traveler"});
    _teamRow->Set(
        member,
        {.isLeader = true, .floor = 1, .actions = {TeamAction::REMOVE, TeamAction::ACCEPT}, .hasProfile = false});

    OnClick(_exchangeButton, [] {
      auto egg = New<ShopContent>(EnumItemType::TAVRIN_EGG, "★3_shizuku", 1u);
      return ExchangeReleaseModal::Open(New<ShopItem>(ShopItem{.DisplayName = "シズクのタマゴ", .Contents = {egg}}));
    });
    OnClick(_powerButton, [this] { TotalPowerRibbon::Open(&gameObject(), 12340, 13075, 13075); });
  }

 private:
  Part<TagDataPanel> _tagData{this, "_tagData"};
  Part<RaidBossGauge> _bossGauge{this, "_bossGauge"};
  Part<NameRateRow> _rateRow{this, "_rateRow"};
  Part<TowerBonusPanel> _abilityRate{this, "_abilityRate"};
  Part<TeamRow> _teamRow{this, "_teamRow"};
  Part<Button> _exchangeButton{this, "_exchangeButton"}, _powerButton{this, "_powerButton"};
};
VELDEN_COMPONENT(GallerySmallParts)

}  // namespace velden
