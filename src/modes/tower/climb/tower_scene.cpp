// The scene "Tower": a new tower's story and opening, the climb or the floor's boss, and the last ranking once it is
// over.
#include "api/party/party.h"
#include "api/party/party_request.h"
#include "api/quest/quest_list.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/raid_request.h"
#include "api/tower/tower.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "api/user/parts_changed_by_rewards.h"
#include "api/user/user_request.h"
#include "basics/define.h"
#include "basics/id.h"
#include "basics/kept_objects.h"
#include "basics/utility.h"
#include "engine/motion/timeline_player.h"
#include "engine/objects/completes.h"
#include "frame/menu/footer_menu.h"
#include "frame/menu/game_header.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/damaged_data.h"
#include "frame/scenes/scene_history.h"
#include "frame/screens/open_list.h"
#include "frame/screens/ui_camera.h"
#include "frame/sprites/preload_pictures.h"
#include "master/enums/quests.h"
#include "master/loading.h"
#include "master/missions/campaign_missions.h"
#include "master/quests/quest_scenarios.h"
#include "master/rows_or_none.h"
#include "master/tower/tower_lotteries.h"
#include "master/tower/tower_rewards.h"
#include "master/tower/towers.h"
#include "modes/raid/dragon_stage.h"
#include "modes/raid/top/floor_boss_screen.h"
#include "modes/tower/climb/climb_screen.h"
#include "modes/tower/menu/tower_menu.h"
#include "modes/tower/progress/progress_timeline.h"
#include "modes/tower/rankings/defeat_ranking.h"
#include "modes/tower/tower_music.h"
#include "modes/tower/tower_ways.h"
#include "net/web_request_manager.h"
#include "sound/audio_access.h"
#include "sound/se.h"
#include "state/content_release.h"
#include "state/economy/new_belongings.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_schedule.h"
#include "state/modes/tower_stamina_clock.h"
#include "state/quest/quest_manager.h"
#include "state/velden_manager.h"
#include "storage/records/mode_records.h"

namespace velden {
namespace {

using FADE_TIME = FadeInOut::FADE_TIME;

constexpr std::int32_t OpeningMusic = 100, RankingMusic = 104, BossMusic = 105;
constexpr auto Opening = "SpriteAnim/Tower/Prefab/TowerStart";

void FadeIn(FADE_TIME time) { FadeInOut::Instance()->FadeIn(0, 0, 0, time); }

}  // namespace

// Not a CoveredScene: each of its ways uncovers the screen at a moment and a pace of its own, some more than once.
class TowerScene : public ScreenController {
 public:
  void Setup() override {
    GameHeader::Instance()->Hide();
    FooterMenu::Instance()->Hide();
    FadeInOut::Instance()->CoverAtOnce(0, 0, 0);
    StartTask(EnterOrLeave());
  }
  void CleanUp() override {
    MasterGameMissionLimitedTerm::Instance().Release();
    MasterTowerTopClimber::Instance().Release();
  }

 private:
  using News = ClimbScreen::News;

  Task EnterOrLeave();
  Task Enter();
  bool BeginStory();  // false: the tower has none, or it has been read
  Task ShowTower();
  TaskOf<std::optional<News>> LoadTower();  // none: a call was not answered
  TaskOf<std::optional<LoanThanks>> FetchWithThanks(List<Ref<AnyCall>> calls);
  Task PlayOpening();
  Task ShowFloorBoss();
  Task ShowFinalRanking();
  Task SettleLastBoss();
  void GoBack();
};
VELDEN_COMPONENT(TowerScene, "TowerSceneController")

Task TowerScene::EnterOrLeave() {
  if (co_await Completes(this, Enter())) co_return;
  FadeInOut::Instance()->UncoverAtOnce();
  co_await DamagedData::LeaveForRepair();
}

Task TowerScene::Enter() {
  if (ContentRelease::IsLocked(Common::Define::TowerContentOpenKey)) {
    String condition = ContentRelease::ConditionText(Common::Define::TowerContentOpenKey);
    FadeIn(FADE_TIME::SUPER_SHORT);
    co_await TellAndWait("塔", Format("{0}\n\nホームに戻ります。", condition), Se::SND_SYSTEM_DECIDE,
                         {.isError = true});
    LoadScene(this, SceneName::Home);
  } else if (!BeginStory()) {
    using enum TowerSchedule::EventState;
    auto now = TowerSchedule::CurrentTowerEventState();
    co_await (now == FINAL_RANKING ? ShowFinalRanking() : now == COUNTING ? SettleLastBoss() : ShowTower());
  }
}

// The scene of the story marks the tower as visited, and comes back here.
bool TowerScene::BeginStory() {
  TowerLocalData marks = TowerLocalData::Load();
  if (!TowerSchedule::IsTowerOpen(/*alsoForResults=*/false) || marks.EnteredTowerId == TowerCommon::CurrentTowerId())
    return false;
  auto tower = RowOf<MasterTower>(TowerCommon::CurrentTowerId());
  if (auto story = tower ? RowOf<MasterQuestScenario>(tower->MasterQuestScenarioId) : nullptr) {
    QuestManager::CurrentOrNew()->Choose({.tab = EnumQuestListTabType::TOWER, .nodeId = NoId, .questId = NoId});
    LoadScene(this, SceneName::ScenarioQuest, {.storyPath = story->ResourcePath, .fades = false});
    return true;
  }
  marks.Init();
  marks.EnteredTowerId = TowerCommon::CurrentTowerId();
  marks.Save();
  return false;
}

void TowerScene::GoBack() { SceneHistory::LoadPreviousScene(this); }

// ---- the tower

Task TowerScene::ShowTower() {
  BackKeyBlock backKey;  // also during the opening
  TowerStaminaClock::FindOrCreate();
  StartedTask pictures =
      StartTask(PreloadPictures(*this, {"Tower/Atlas", "UI/Tower/Atlas", "UI/Thumbnail/Atlas", "UI/Party/Atlas"}));
  std::optional<News> news;
  {
    LoadingHold loading;
    news = co_await LoadTower();
  }
  if (!news) co_return GoBack();
  TowerLocalData marks = TowerLocalData::Load();
  bool isFirstVisit = marks.OpeningSeenTowerId != TowerCommon::CurrentTowerId();
  if (isFirstVisit) {
    marks.OpeningSeenTowerId = TowerCommon::CurrentTowerId();
    marks.MaxRegularTagNum = TowerCommon::state->MaxTagNum;  // what the player already has is no news
    marks.Save();
  }
  if (isFirstVisit) co_await PlayOpening();

  LoadingHold loading;
  auto& events = TowerCommon::state->TowerFloorEventList;
  auto first = static_cast<EnumTowerFloorEventType>(events.Count() ? events[0]->EventType : 0);
  bool isAtBoss = first == EnumTowerFloorEventType::FLOOR_BOSS && TowerFloors::GetRaidBossInfo(/*isSolo=*/true);
  if (!isAtBoss) TowerMusic::Play(TowerMusic::OfFloor(TowerCommon::state->Floor));
  co_await pictures;
  TowerMenuPanel::CreateOnce();
  if (isAtBoss) {
    co_await ShowFloorBoss();
    co_return;
  }
  Templates::Create("Tower/Prefab/TowerProgress")->name = "TowerProgress";
  auto* climb = Templates::Create<ClimbScreen>("UI/Tower/Prefab/ClimbHome");
  UseUICamera(climb->gameObject());
  auto progress = TowerProgressTimeline::Find();
  while (!progress->IsReady()) co_await NextFrame();
  loading.Release();
  FadeIn(FADE_TIME::ULTRA_SHORT);
  news->announcedTags = marks.MaxRegularTagNum;
  climb->StartTask(climb->Begin(*news));
}

TaskOf<std::optional<TowerScene::News>> TowerScene::LoadTower() {
  co_await MasterLoading::LoadTables(this,
                                     MasterLoading::LoadTasksOf<MasterGameMissionLimitedTerm, MasterTowerTopClimber>());
  co_await Audio::LoadTowerSoundPlayer();
  TowerMusic::LoadJingles();
  String tower = TowerCommon::CurrentTowerId();
  List<Ref<AnyCall>> calls{
      TowerRequest::TowerResources(
          {.MasterTowerId = tower, .Stamina = true, .Floor = true, .SupportParties = true, .RegularTag = true}),
      RaidRequest::AllResources(tower), PartyRequest::Parties(EnumPartyType::TOWER), TowerRequest::StartClimb(tower),
      TowerRequest::FetchUserLogs(tower)};
  auto thanks = co_await FetchWithThanks(calls);
  if (!thanks) co_return std::nullopt;
  News news{.thanks = *thanks};
  if (TowerCommon::IsPastTop() && TowerSchedule::IsClimberRankingDue()) {
    auto climbers = co_await Send(TowerRequest::TopClimbers(tower));
    if (!climbers) co_return std::nullopt;
    news.topClimbers = climbers.answer;
  }
  auto clock = TowerStaminaClock::FindOrCreate();
  clock->ReadTowerPace();
  clock->ReadRaidPace();
  co_return news;
}

// With the day's thanks for loans, and the belongings that these and the last walk have changed.
TaskOf<std::optional<LoanThanks>> TowerScene::FetchWithThanks(List<Ref<AnyCall>> calls) {
  bool areThanksDue = TowerSchedule::IsSupportRewardDue();
  auto loans = TowerRequest::LoanRewards(TowerCommon::CurrentTowerId());
  if (areThanksDue) calls.Add(loans);
  auto& belongingsAreOld = VeldenManager::state->belongingsAreOld;
  if (areThanksDue || belongingsAreOld) calls.Add(UserRequest::Resources(PartsChangedByRewards));
  std::uint64_t now = Utility::GetServerTimeNow();
  NewBelongings news;
  if (co_await WebRequestManager::RunInOrder(calls))
    co_return LoanThanks{loans.Answer(), now, loans.Answer() && news.HaveOverflowed(loans.Answer()->RewardListArray)};
  if (areThanksDue) belongingsAreOld.Mark();
  co_return std::nullopt;
}

Task TowerScene::PlayOpening() {
  TowerMusic::Play(OpeningMusic);
  Ptr<GameObject> opening = Templates::Create(Opening);
  if (GameObject* name = opening->FindDeep("_towerNameText"))
    name->Get<TextElement>()->text = TowerFloors::TowerName(TowerCommon::CurrentTowerId());
  FadeIn(FADE_TIME::SHORT);
  auto players = opening->GetInChildren<TimelinePlayer>();
  Ptr<TimelinePlayer> player = players.empty() ? nullptr : players.front();
  while (player && player->IsPlaying()) co_await NextFrame();
  FadeInOut::Instance()->CoverAtOnce(0, 0, 0);
  opening->Destroy();
}

Task TowerScene::ShowFloorBoss() {
  constexpr std::int32_t BattleSnapshot = 25;
  TowerMusic::Play(BossMusic, BattleSnapshot);
  Ptr<DragonStage> dragon = Templates::Create<DragonStage>(DragonStage::PREFAB);
  co_await dragon->Load(TowerFloors::GetRaidBossInfo(/*isSolo=*/true),
                        TowerFloors::StageOfDragon(TowerCommon::CurrentTowerId(), /*isRaid=*/false));
  FooterMenu::Instance()->Show();
  auto* top = Templates::Create<FloorBossScreen>(FloorBossScreen::PREFAB);
  UseUICamera(top->gameObject());
  bool isBackFromParty = TakeOpening().page == ScenePage::RAID_PARTY;
  top->Set(dragon, /*opensParty=*/isBackFromParty);
  dragon->Roar(/*isSilent=*/isBackFromParty);
  FadeIn(FADE_TIME::SUPER_SHORT);
}

// ---- after its end

Task TowerScene::ShowFinalRanking() {
  TowerMusic::Play(RankingMusic);
  LoadingHold loading;
  String tower = TowerCommon::CurrentTowerId();
  List<Ref<AnyCall>> calls{TowerRequest::TowerResources({.MasterTowerId = tower, .Floor = true})};
  auto thanks = co_await FetchWithThanks(calls);
  loading.Release();
  if (!thanks) co_return GoBack();
  FooterMenu::Instance()->Show();
  auto* ranking = Templates::Create<FinalDefeatRankingScreen>(FinalDefeatRankingScreen::PREFAB);
  UseUICamera(ranking->gameObject());
  if (!co_await ranking->Load(tower)) co_return GoBack();
  FadeIn(FADE_TIME::SHORT);
  co_await ThankForLoans(*thanks);
}

// The group's last dragon may have fallen without the player having seen it. If he comes from that result, he goes on,
// whether the servers know or not.
Task TowerScene::SettleLastBoss() {
  LoadingHold loading;
  Ref<AnyCall> call = RaidRequest::RaidResources(
      {.MasterTowerId = TowerCommon::CurrentTowerId(), .RaidBoss = true, .SoloRaidBoss = true});
  bool isAnswered = co_await WebRequestManager::RunInOrder({call});
  loading.Release();
  if (!isAnswered) co_return GoBack();
  if (!TowerFloors::IsDefeatUnseen() || SceneHistory::state->previousScene == SceneName::RaidResult)
    co_await ShowFinalRanking();
  else if (!co_await TowerWays::LeaveForResult(this, /*fades=*/false))
    GoBack();
}

}  // namespace velden
