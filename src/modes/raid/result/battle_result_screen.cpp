#include "modes/raid/result/battle_result_screen.h"

#include "api/quest/battle_rewards.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "engine/objects/templates.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/staging.h"
#include "modes/raid/dragon_rows.h"
#include "modes/raid/parts/boss_panel.h"
#include "modes/raid/result/result_calls.h"
#include "modes/tower/results/tower_result.h"
#include "modes/tower/tower_ways.h"
#include "quest/result/proficiency_pages.h"
#include "roster/cards/proficiency_result.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_end_info.h"
#include "state/modes/tower_rankings.h"
#include "state/modes/tower_schedule.h"
#include "state/quest/quest_manager.h"
#include "state/roster/growth_rules.h"

namespace velden {

VELDEN_COMPONENT(RaidBattleResultScreen, "UICanvasRaidBattleResultController")

namespace {

const OutputRaidBattleEnd& LastBattle() { return *TowerCommon::state->LastRaidBattleEnd; }
bool IsSolo() {
  return LastBattle().RaidBattleType == static_cast<std::uint32_t>(EnumRaidBattleType::SOLO_RAID_BATTLE);
}
bool IsWin() { return LastBattle().CurrentHp == 0; }

List<Ref<CommonQuestTavrinProficiencyInfo>> ProficiencyGains() {
  auto& gains = LastBattle().TavrinProficiencyInfoArray;
  return List<Ref<CommonQuestTavrinProficiencyInfo>>(
      gains.IsNull() ? Array<Ref<CommonQuestTavrinProficiencyInfo>>::Empty() : gains);
}

}  // namespace

RaidBattleResultScreen::RaidBattleResultScreen() = default;
RaidBattleResultScreen::~RaidBattleResultScreen() = default;

void RaidBattleResultScreen::Setup() {
  BindOk();
  ShowStamps();
  ShowBoss();
  ShowDamage();
  Open(Page::RESULT);
}

// ---- what it shows

void RaidBattleResultScreen::ShowStamps() const {
  for (auto& stamp : _defeatStamps) stamp->SetActive(IsWin());
  for (auto& stamp : _finishStamps) stamp->SetActive(!IsWin());
}

void RaidBattleResultScreen::ShowBoss() {
  const OutputRaidBattleEnd& battle = LastBattle();
  auto dragon = SpeciesOfDragon({.MasterRaidBossId = battle.MasterRaidBossId, .RaidBossLevel = battle.RaidBossLevel});
  ShowDragon(dragon);
  if (!dragon) return;
  _raidBossPanel->Set(battle, dragon);
}

void RaidBattleResultScreen::ShowDamage() const {
  const OutputRaidBattleEnd& battle = LastBattle();
  _groupBattleDamage->SetActive(!IsSolo());
  _soloBattleDamage->SetActive(IsSolo());
  _ownDamageText->text = _soloDamageText->text = ToText(battle.Damage);
  if (IsSolo()) return;
  _groupDamageText->text = ToText(battle.TotalDamage);
  auto own = TowerRankings::OwnEntry(/*ofLastBattle=*/true);
  _damageRankText->text = Format("{0}位", own ? ToText(own->Rank) : "");
}

// ---- its pages

void RaidBattleResultScreen::Open(Page page) {
  _page = page;
  _pageTask.Stop();
  _pageTask = StartTask(ShowCurrentPage());
  EnableOk();
}

Task RaidBattleResultScreen::ShowCurrentPage() {
  _resultPage->SetActive(_page == Page::RESULT);
  _proficiencyResult->gameObject().SetActive(_page != Page::RESULT);
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  _staging->Begin();
  ProficiencyPage page{_staging, _resultAnimator, _proficiencyResult, ProficiencyGains()};
  Ptr<QuestManager> quest = QuestManager::Current();
  if (_page == Page::RESULT)
    co_await _staging->Play(_resultAnimator);
  else if (_page == Page::TAVRIN_PROFICIENCY)
    co_await StageProficiency(page, /*closesItself=*/quest && quest->IsAutoLap);
  else
    co_await StageTrueLimitBreak(page);
  _staging->End();
}

bool RaidBattleResultScreen::HasTrueLimitBreak() const {
  auto gains = ProficiencyGains();
  return gains.Count() && GrowthRules::HasTrueBreakResult(gains, /*onlyNewOnes=*/true);
}

Task RaidBattleResultScreen::OnOkButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (_page == Page::RESULT) {
    Open(Page::TAVRIN_PROFICIENCY);
  } else {
    _okButton->interactable = false;
    StartTask(GoOn());
  }
  co_return;
}

// A page that is still coming in first shows its last state, and tells its news.
Task RaidBattleResultScreen::GoOn() {
  _staging->Tap();
  co_await _pageTask.AnyEnd();
  if (_page == Page::TAVRIN_PROFICIENCY && HasTrueLimitBreak())
    Open(Page::TAVRIN_TRUELIMITBREAK);
  else
    co_await Leave();
}

// ---- the ways out

Task RaidBattleResultScreen::Leave() {
  using enum FadeInOut::FADE_TIME;
  if (!IsSolo() && IsWin() && LastBattle().IsEnableTowerDefeatPoint) {  // the next scene tells the servers
    LoadScene(this, SceneName::RaidResult, {.raidDefeat = _defeat});
    co_return;
  }
  if (!co_await MarkRaidResultAsSeen()) co_return;
  if (IsSolo() && IsWin()) {
    Ref<TowerEndInfo> floor = TowerEndInfo::Create(LastBattle());
    floor->HasOverflowed = _defeat.overflows;
    co_await TowerResult::Show(floor, TowerResult::RESULT_MODE::FLOOR_CLEAR);
    TowerWays::ReturnToTower(this, ULTRA_SHORT);
    co_return;
  }
  bool isRaidOpen = !IsSolo() && TowerSchedule::IsTowerOpen(/*alsoForResults=*/false);
  LoadScene(this, isRaidOpen ? SceneName::Raid : SceneName::Tower, {.isReturn = true});
}

}  // namespace velden
