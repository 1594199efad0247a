#include "modes/arena/detail/arena_quest_detail_screen.h"

#include "basics/define.h"
#include "basics/id.h"
#include "battle/terms/quest_notes.h"
#include "frame/input/input_locks.h"
#include "frame/screens/open_list.h"
#include "master/quests/quest_families.h"
#include "modes/arena/detail/arena_opening_show.h"
#include "modes/arena/detail/mission_modal.h"
#include "modes/arena/league_style.h"
#include "modes/arena/parts/scores.h"
#include "quest/detail/cost_panel.h"
#include "quest/result/battle/quest_skip.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "storage/records/mode_records.h"

namespace velden {

VELDEN_COMPONENT(ArenaQuestDetailScreen, "UICanvasBattleArenaDetailController")

namespace {

// Null: it has been shown today.
Ptr<ArenaOpeningShow> TodaysOpeningShow() {
  if (BattleArenaLocalData().WasOpeningShownToday()) return nullptr;
  return World::Current().FindOne<ArenaOpeningShow>();
}

}  // namespace

ArenaQuestDetailScreen::ArenaQuestDetailScreen() = default;
ArenaQuestDetailScreen::~ArenaQuestDetailScreen() = default;

Task ArenaQuestDetailScreen::Show(const Ref<QuestNodeInfo>& questNodeInfo,
                                  const Ref<CommonBattleArenaScoreInfo>& scoreInfo, int questIndex) {
  _scoreInfo = scoreInfo;
  return QuestDetailScreen::Show(questNodeInfo, questIndex, /*ticketRecord=*/nullptr);
}

// ---- what it shows

void ArenaQuestDetailScreen::ShowGoals() {
  _goals->SetActive(false);
  _scoreDetail->Set(_scoreInfo, /*hidesZero=*/true);
  _leagueSprite.Load(_leagueImage, LeagueStyle::Of(static_cast<std::uint32_t>(_quest->QuestDifficulty)).icon);
  ShowRules();
  ShowMissionsOnce();
}

void ArenaQuestDetailScreen::ShowCost() { _costPanel->ShowCostInPlays(_node, Common::Define::ArenaTicketsPerBattle); }

void ArenaQuestDetailScreen::SetUpRepeats() {
  QuestDetailScreen::SetUpRepeats();
  _skipButton->gameObject().SetActive(false);
}

void ArenaQuestDetailScreen::ShowRules() const {
  _rulePage->Set(BattleRulesOf(_quest->MasterQuestRuleSetId), RulesTitleOf(_quest->Category));
  _tabs->Tab(RulesTab).gameObject().SetActive(IsId(_quest->MasterQuestRuleSetId));
}

void ArenaQuestDetailScreen::ShowMissionsOnce() const {
  auto missions = QuestManager::ArenaMissionsOf(_quest->Id);
  BattleArenaLocalData marks;
  marks.Load();
  if (!missions.Count() || marks.WasMissionSeen(_quest->Id)) return;
  Templates::Create<ArenaMissionModal>(ArenaMissionModal::PREFAB)->Open(missions);
  marks.MarkMissionSeen(_quest->Id);
  marks.Save();
}

// ---- the start

bool ArenaQuestDetailScreen::StartsWithItsOwnSound() const { return bool(TodaysOpeningShow()); }

TaskOf<bool> ArenaQuestDetailScreen::DepartWithSound() {
  BackKeyBlock backKey;
  Ptr<ArenaOpeningShow> opening = TodaysOpeningShow();
  if (!opening) co_return co_await QuestDetailScreen::DepartWithSound();
  {
    TouchBlock block;
    PlaySe(Se::SND_SYSTEM_DECIDE);
    BattleArenaLocalData marks;
    marks.Load();
    marks.openingShownAt = DateTime::Now();
    marks.Save();
    co_await opening->StartTask(opening->Play()).AnyEnd();
  }
  if (co_await Depart()) co_return true;
  opening->Hide();
  co_return false;
}

}  // namespace velden
