#include "modes/raid/enemy/battle_detail_screen.h"

#include "api/tower/raid_groups.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "master/system/constants.h"
#include "modes/raid/dragon_rows.h"
#include "modes/raid/raid_screen_base.h"
#include "sound/se.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_stamina_clock.h"

namespace velden {

VELDEN_COMPONENT(RaidBossStatsPanel, "RaidBattleDetailEnemyController")
VELDEN_COMPONENT(RaidBattleDetailScreen, "UICanvasRaidBattleDetailController")

void RaidBossStatsPanel::Set(const CommonRaidBossInfo& boss) const {
  _thumbnail->ShowTag(nullptr, SpeciesOfDragon(boss));
  FillHpGauge(*_hpSlider, *_hpText, boss.CurrentHp, boss.MaxHp);
  auto row = DragonRowOf(boss);
  if (!row) return;
  if (QuestEnemy dragon(*row); dragon.record) ShowResistances(*_resistances, dragon);
}

void RaidBattleDetailScreen::Created() {
  _tabs->onSelected.Add(Guard(this, [this](int tab) {
    if (_page == static_cast<Page>(tab)) return;
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    ShowPage(static_cast<Page>(tab));
  }));
  OnClick(_backButton, [this] { OpenList::Leave(gameObject()); });
  OnClick(_recoverRaidStaminaButton, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    return RaidScreenBase::OpenStaminaRecovery();
  });
  OnClick(_battleStartButton, [this] {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    LoadScene(this, SceneName::RaidBattleResult);
  });
  ShowPage(Page::PARTY);
}

void RaidBattleDetailScreen::FirstFrame() {
  OpenList::EntryOf(gameObject()).stage = false;
  FillPages();
}

void RaidBattleDetailScreen::ShowPage(Page page) {
  _page = page;
  for (int i = 0; i < TabCount; ++i) {
    bool isShown = static_cast<Page>(i) == page;
    _pages[i]->alpha = isShown ? 1 : 0;
    _pages[i]->blocksRaycasts = isShown;
  }
}

void RaidBattleDetailScreen::FillPages() const {
  if (auto party = RaidParties::GetRaidParty()) _party->Set(party);
  _blessText->text = TowerFloors::BlessingText();
  auto boss = TowerFloors::GetRaidBossInfo(/*isSolo=*/false);
  if (!boss) return;
  _enemyPanel->Set(*boss);
  _rewards->SetRaidDefeatReward(DefeatRewardsOf(*boss));
}

void RaidBattleDetailScreen::Update() {
  std::int64_t now = TowerStaminaClock::RaidStaminaNow(), most = TowerCommon::state->RaidStaminaMax;
  std::int64_t cost = ConstantOf(EnumConfig::RAID_STAMINA_CONSUME_UNIT);
  _staminaBeforeText->text = TowerStaminaClock::ShownRaidStamina(now, most, /*isColored=*/false);
  _staminaAfterText->text = TowerStaminaClock::ShownRaidStamina(now - cost, most, /*isColored=*/false);
}

}  // namespace velden
