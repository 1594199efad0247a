#include "modes/tower/rankings/defeat_rewards.h"

#include "api/shared/item.h"
#include "engine/objects/templates.h"
#include "frame/screens/sub_screen.h"
#include "master/rows_or_none.h"
#include "master/tower/tower_rewards.h"
#include "master/tower/towers.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_pyramid_content.h"
#include "state/roster/table_lookups.h"

namespace velden {

VELDEN_COMPONENT(DefeatRankingRewardsScreen, "UICanvasTowerPtRankingController")
VELDEN_COMPONENT(TowerRankingGuideScreen, "UICanvasTowerRankingController")
VELDEN_COMPONENT(TowerRewardGuideScreen, "UICanvasTowerRankingRewardController")

namespace {

String RangeText(const MasterTowerDefeatRankingRecord& row) {
  return row.RankUpper ? TopShareText(row.RankUpper, row.RankLower) : Format("上位{0}%", row.RankLower / 100);
}

}  // namespace

void DefeatRankingRewardsScreen::Open(const String& towerId, const TowerPyramidContent& info) {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  _towerEventName->text = TowerFloors::TowerName(towerId);
  bool isRanked = TowerCommon::IsPastTop() && info.PlayerRank && info.MyScore;
  auto rows = List<RankingRewardInfo>::Empty();
  auto tower = RowOf<MasterTower>(towerId);
  for (auto& row : RowsOrNone<MasterTowerDefeatRanking>(tower ? tower->MasterTowerDefeatRankingId : "")) {
    auto items = List<Ref<CommonAllItem>>::Empty();
    for (auto* reward :
         GroupOrderedBy<MasterTowerRewardSet>(row->MasterTowerRewardSetId, &MasterTowerRewardSetRecord::Idx))
      items.Add(New<CommonAllItem>(reward->ItemType, reward->ItemId, reward->Amount));
    rows.Add({.Title = Format("{0}　{1}報酬", row->RankingClassName, RangeText(*row)),
              .IsMyRank = isRanked && row->RankUpper < info.MyTopShare && info.MyTopShare <= row->RankLower,
              .HasCrown = true,
              .RowIndex = rows.Count(),
              .ItemList = items.ToArray()});
  }
  _list->Set(rows);
}

void TowerRankingGuideScreen::Initialize() { OnClick(_rewardButton, &TowerRankingGuideScreen::OpenRewards); }

Task TowerRankingGuideScreen::OpenRewards() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<TowerRewardGuideScreen> rewards(TowerRewardGuideScreen::PREFAB, {.opener = &gameObject()});
  co_await rewards.Closed();
}

void TowerRewardGuideScreen::Initialize() {
  OnClick(_rankingButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    gameObject().Destroy();
  });
}

}  // namespace velden
