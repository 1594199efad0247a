#include "quest/play/battle_scene.h"

#include "api/quest/quest_request.h"
#include "api/shared/refresh.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_request.h"
#include "basics/utility.h"
#include "battle/flow/battle_tables.h"
#include "battle/flow/battle_tutorial.h"
#include "battle/staging/battle_screen.h"
#include "combat/battle.h"
#include "combat/resume/battle_interruption_manager.h"
#include "combat/rules/battle_missions.h"
#include "combat/units/battle_units.h"
#include "engine/assets/shipped.h"
#include "engine/objects/completes.h"
#include "engine/objects/templates.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_history.h"
#include "frame/screens/open_list.h"
#include "frame/sprites/preload_pictures.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/loading.h"
#include "master/tavrins/tavrins.h"
#include "quest/laps/lap_overlay.h"
#include "quest/result/battle/after_play.h"
#include "quest/result/battle/failed_result.h"
#include "sound/se.h"
#include "state/economy/new_belongings.h"
#include "state/modes/raid_defeat.h"
#include "state/modes/tower_common.h"
#include "state/quest/quest_manager.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

constexpr float RetireBannerSeconds = 2;

Ref<AnyCall> EndCallOf(const QuestManager& quest, const BattleReport& report) {
  auto alive = List<String>::Empty();
  for (UnitPlayer* unit : BattleCommon::Battle->units.PlayerList)
    if (!unit->IsDead() && unit->TavrinRecord) alive.Add(unit->TavrinRecord->Id);
  if (!quest.IsRaidBattle() || IsInTutorial()) return QuestRequest::EndBattle(alive, report);
  const BattleMissions& missions = BattleCommon::Battle->missions;
  auto type = static_cast<EnumRaidBattleType>(quest.RaidBattleInfo->RaidBattleType);
  return RaidRequest::EndBattle(TowerCommon::CurrentTowerId(), type, missions.Turn, missions.GetRaidTotalDamage(),
                                alive, report);
}

Refresh RefreshAfterRetire(const QuestManager& quest) {
  Refresh lists = quest.IsRaidBattle() ? Refresh() : Refresh().Then(QuestRequest::Lists());
  return lists.Resources(
      {.Header = true, .BoxItem = true, .BoxEmblem = true, .GameMissionInfo = true, .NewPresent = true});
}

bool IsDefeat(BATTLE_PHASE phase) {
  using enum BATTLE_PHASE;
  return phase == DEFEAT || phase == DEFEAT_BY_TURNS || phase == RAID_DEFEAT || phase == RAID_DEFEAT_BY_TURNS;
}

// The pictures of the screen's templates, loaded early so that the frame that first shows them needn't decode them.
std::vector<std::string> ScreenPictures() {
  return {"UI/Battle/Image/tag_panel", "UI/Battle/Atlas", "UI/Party/Atlas", "UI/QuestCommon/Atlas"};
}

void EndAutoLap() {
  if (auto overlay = LapOverlay::Current()) overlay->EndLaps(LapOverlay::AS_ASKED);
}

}  // namespace

void BattleScene::Created() {
  OpenList::EntryOf(gameObject()).back = [] {
    PlaySe(Se::SND_SYSTEM_NG);
  };  // the panels over the battle handle the back key themselves
  if (!SceneHistory::state->previousScene.IsNullOrEmpty()) FadeInOut::Instance()->UncoverAtOnce();
}

void BattleScene::FirstFrame() {
  _quest = QuestManager::Current();
  if (BattleTutorial::IsPrologueStep()) _quest = TutorialManager::PrologueQuest();
  if (_quest) StartTask(Begin());
}

Task BattleScene::Begin() {
  if (!co_await Completes(this, Load())) GiveUp();
}

Task BattleScene::Load() {
  TipsHold tips;
  _conductor = std::make_unique<BattleConductor>(_quest, nullptr);
  _conductor->SetupTutorial();
  StartedTask pictures = StartTask(PreloadPictures(*this, hasScreen ? ScreenPictures() : std::vector<std::string>()));
  co_await MasterLoading::LoadTables(this, BattleTableLoads(*_quest));
  co_await pictures;
  if (hasScreen) BattleScreen::Open().tips.emplace();
  Shipped::ReleaseUnusedPictures();  // makes room in memory for the models
  _conductor->ChooseSettings();
  if (FooterMenu::Exists()) FooterMenu::Instance()->Hide();
  if (GameHeader::Exists()) GameHeader::Instance()->Hide();
  co_await _conductor->Init(/*keepsRecord=*/true);
  if (_quest->IsAutoLap) LapOverlay::ShowForLap();
  _state = State::FIGHTING;
}

void BattleScene::Update() {
  if (!_conductor) return;
  if (_state != State::FIGHTING) return;
  try {
    _conductor->PlayFrame(World::Current().unscaledDeltaTime);
  } catch (const std::exception&) {
    LogCaught("the battle");
    GiveUp();
    return;
  }
  if (_quest->IsAutoLap && IsDefeat(_conductor->Phase())) EndAutoLap();
  if (const auto& ending = _conductor->Ending()) {
    _state = State::OVER;
    if (BattleTutorial::IsPrologueStep())
      StartTask(PlayPrologueAgain());
    else
      StartTask(ending->retireId ? ReportRetire(*ending->retireId) : ReportEnd(ending->takesScreenshot));
  }
}

// A failed step would fail again in every frame. The title offers to resume from the last one that was saved.
void BattleScene::GiveUp() {
  _state = State::OVER;
  if (_conductor && _conductor->IsTutorial()) _conductor->Tutorial()->ReleaseTouches();
  BattleInterruptionManager::Instance()->faultyBattleId = _quest->QuestUniqueId;
  StartTask(TellOfFault());
}

Task BattleScene::TellOfFault() {
  co_await TellAndLeave("バトル中断",
                        "問題が発生したため、\nバトルを続けられなくなりました。\n\nタイトル画面から再開できます。",
                        [this] { LeaveForTheTitle(); }, {.okText = "タイトル", .isError = true});
}

// The servers don't know of the prologue's battles, so there is nothing to retire from.
Task BattleScene::PlayPrologueAgain() {
  _conductor->DeleteRecord();
  co_await Utility::CallAfter(RetireBannerSeconds, [] { ShowCue(cue::Moment{cue::Moment::LEAVING}); });
  LoadScene(this, SceneName::Battle);
}

void BattleScene::LeaveForTheTitle() {
  ShowCue(cue::Moment{cue::Moment::LEAVING});
  LoadScene(nullptr, SceneName::MaintenanceCheck);
}

// The file is kept until the servers know how the battle ended, so that the title can resume the battle.
TaskOf<bool> BattleScene::Conclude(List<Ref<AnyCall>> calls, Refresh refresh) {
  LoadingHold loading(/*blocksTouches=*/false);
  ActionOutcome outcome = co_await SendAction(calls, refresh);
  if (outcome != ActionOutcome::FAILED) _conductor->DeleteRecord();
  if (outcome.leadsToTitle) {
    ShowCue(cue::Moment{cue::Moment::LEAVING});
    co_return false;
  }
  if (outcome == ActionOutcome::FAILED)
    LeaveForTheTitle();
  else
    co_await SendMissingRefresh();  // what follows offers another try, and tells what it leaves
  co_return outcome != ActionOutcome::FAILED;
}

Task BattleScene::ReportEnd(bool takesScreenshot) {
  const char* resultScene = NextScenesOf(*_quest).result;
  List<Ref<AnyCall>> calls{EndCallOf(*_quest, _conductor->Report())};
  NewBelongings news;
  if (!co_await Conclude(calls, RefreshAfterWin(_quest->QuestCategory, _quest->QuestId))) co_return;
  if (_quest->IsRaidBattle() && !IsInTutorial())  // the servers don't tell this for a raid
    _quest->HasOverflowed = news.HaveOverflowed(RewardsIn(*TowerCommon::state->LastRaidBattleEnd));
  if (takesScreenshot) ShowCue(cue::Moment{cue::Moment::WIN_SCREENSHOT});
  ShowCue(cue::Moment{cue::Moment::LEAVING});
  co_await NextFrame();
  LoadScene(this, resultScene, {.fades = false});
}

Task BattleScene::ReportRetire(RetireReason retireId) {
  const char* selectScene = NextScenesOf(*_quest).questSelect;
  BattleReport report = _conductor->Report();
  List<Ref<AnyCall>> calls{_quest->IsRaidBattle() ? RaidRequest::RetireFromBattle(retireId, report)
                                                  : QuestRequest::RetireFromBattle(retireId, report)};
  if (!co_await Conclude(calls, RefreshAfterRetire(*_quest))) co_return;
  while (BattleCommon::IsViewBusy(Lane::BANNER)) co_await NextFrame();
  if (retireId != RetireReason::RETIRE) {
    ShowCue(cue::Moment{cue::Moment::FAILED_RESULT});
    Templates::Create<BattleFailedResult>(BattleFailedResult::PREFAB)->Open();
    co_return;
  }
  co_await Utility::CallAfter(RetireBannerSeconds, [] { ShowCue(cue::Moment{cue::Moment::LEAVING}); });
  LoadScene(this, selectScene, {.quest = _quest->ReturnPlace()});
}

void BattleScene::Paused(bool isPaused) {
  if (_conductor) _conductor->OnApplicationPause(isPaused);
}

void BattleScene::Destroyed() {
  if (!_conductor) return;
  bool anotherBattleFollows = _conductor->IsTutorial() || (_quest && _quest->IsAutoLap);
  if (!anotherBattleFollows) ReleaseArenaTables();
  _conductor.reset();
}

VELDEN_COMPONENT(BattleScene)

}  // namespace velden
