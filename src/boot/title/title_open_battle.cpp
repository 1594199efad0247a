// Resumes or closes a battle or result that the servers still hold open.
#include "api/party/party.h"
#include "api/party/party_request.h"
#include "api/quest/progress.h"
#include "api/quest/quest_request.h"
#include "api/shared/refresh.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_request.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "basics/kept_objects.h"
#include "boot/title/title_scene.h"
#include "combat/resume/battle_interruption_manager.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/resources/message.h"
#include "master/enums/quests.h"
#include "master/loading.h"
#include "master/quests/quest_families.h"
#include "master/ranking/combat_power.h"
#include "master/riders/riders.h"
#include "master/tower/towers.h"
#include "net/web_request_manager.h"
#include "players/friends/friend_manager.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"
#include "state/quest/quest_manager.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

using ResumeCheck = BattleInterruptionManager::CHECK_RESULT;

String TextOf(BattleSystemText key) { return Message::Get(MessageSheet::BATTLE_SYS, key); }

RetireReason RetireReasonOf(ResumeCheck result) {
  switch (result) {
    case ResumeCheck::NONE:
      return RetireReason::MISSING_DATA;
    case ResumeCheck::OTHER_VERSION:
      return RetireReason::OTHER_VERSION;
    case ResumeCheck::OTHER_BATTLE:
      return RetireReason::OTHER_BATTLE;
    case ResumeCheck::INVALID_DATA:
      return RetireReason::INVALID_DATA;
    default:
      return RetireReason::TITLE;
  }
}

// A quest and a raid may both be open, each with a manager. One of them then waits for the next login.
Ptr<QuestManager> KeepOnlyManagerOf(bool isRaid) {
  Ptr<QuestManager> kept;
  for (QuestManager* quest : KeptObjects::Instance()->GetAll<QuestManager>()) {
    if ((quest->RaidProgressState != EnumRaidProgressState::NONE) == isRaid)
      kept = quest;
    else
      quest->gameObject().Destroy();
  }
  return kept;
}

// Without an answer none is open: the servers have rejected the call, and the player has seen why.
template <class State>
State StateOf(const auto& progress) {
  return progress.Answer() ? static_cast<State>(progress.Answer()->QuestState) : State::NONE;
}

// The tables aren't in memory yet, so this loads what it needs.
TaskOf<String> NameOf(Ptr<Component> owner, Ptr<QuestManager> quest, bool isRaid) {
  if (isRaid) co_return "守護竜戦";
  const QuestFamily& family = QuestFamily::Of(quest->QuestCategory);
  co_await MasterLoading::LoadTables(owner, family.QuestLoadTasks());
  auto row = family.HasQuest(quest->QuestId) ? family.GetQuest(quest->QuestId) : nullptr;
  co_return row ? Format("「{0}」", row->DisplayName) : "バトル";
}

}  // namespace

void TitleScene::DestroyQuestManagers() {
  for (QuestManager* quest : KeptObjects::Instance()->GetAll<QuestManager>()) quest->gameObject().Destroy();
}

struct TitleScene::OpenBattles {
  Call<OutputQuestProgress> quest = QuestRequest::PendingBattle();
  Call<OutputRaidProgress> raid = RaidRequest::PendingBattle();
  RunOutcome outcome;
};
Ref<TitleScene::OpenBattles> TitleScene::NewOpenBattles() { return New<OpenBattles>(); }

Task TitleScene::FetchOpenBattles(Ref<OpenBattles> openBattles) {
  DestroyQuestManagers();  // left by a login that got only half of its answers
  openBattles->outcome = co_await WebRequestManager::RunInOrder({openBattles->quest, openBattles->raid});
}

TaskOf<bool> TitleScene::GoOnWithAnswer(Ref<OpenBattles> openBattles) {
  if (openBattles->outcome) co_return true;
  PlayMusic();
  if (openBattles->outcome.after == AfterError::TUTORIAL_BATTLE) co_await RestartTutorialQuest();
  co_return false;
}

Task TitleScene::TakeUpOpenBattle(Ref<OpenBattles> openBattles, bool isNewAccount) {
  auto raidState = StateOf<EnumRaidProgressState>(openBattles->raid);
  bool isRaidInProgress = raidState == EnumRaidProgressState::IN_PROGRESS;
  bool isRaidAtResult = raidState == EnumRaidProgressState::IN_RESULT;
  if (isRaidInProgress || isRaidAtResult) {
    if (!co_await FetchRaid()) co_return;
  }

  auto questState = StateOf<EnumQuestProgressState>(openBattles->quest);
  bool isPastTutorial = !IsInTutorial();
  bool isFighting = isRaidInProgress || questState == EnumQuestProgressState::IN_PROGRESS;
  if (isFighting) {
    if (isPastTutorial)
      co_await OfferResume(isRaidInProgress);
    else
      GoToLoading();
    co_return;
  }

  // Otherwise remains of a finished battle would look like a damaged record of the next one.
  BattleInterruptionManager::Instance()->Delete();
  if (isRaidAtResult || questState == EnumQuestProgressState::IN_RESULT) {
    if (isPastTutorial) {
      co_await OfferResult(isRaidAtResult);
    } else {
      PlaySe(Se::SND_SYSTEM_CANCEL);
      co_await ReportResultSeen(isRaidAtResult);
    }
  } else {
    if (isPastTutorial && !isNewAccount) co_await ShowNotice();
    GoToLoading();
  }
}

// The pipeline's popups handle failures.
TaskOf<bool> TitleScene::FetchRaid() {
  co_await MasterLoading::LoadTables(
      this, MasterLoading::LoadTasksOf<MasterRider, MasterTower, MasterTowerFloor, MasterCombatPower>());
  if ((co_await FriendManager::Instance()->FetchFollowed()).leadsToTitle) co_return false;
  List<Ref<AnyCall>> lists{PartyRequest::Parties(EnumPartyType::TOWER), TowerRequest::Towers()};
  if ((co_await WebRequestManager::RunInOrder(lists)).leadsToTitle) co_return false;
  if (!TowerCommon::state->TowerIds.Count()) co_return true;

  String tower = TowerCommon::state->TowerIds[0];
  List<Ref<AnyCall>> resources{
      TowerRequest::TowerResources({.MasterTowerId = tower, .Floor = true, .RegularTag = true}),
      RaidRequest::RaidResources({.MasterTowerId = tower, .RaidBoss = true, .SoloRaidBoss = true, .Group = true})};
  co_return !(co_await WebRequestManager::RunInOrder(resources)).leadsToTitle;
}

// ---- the offers

// A "no" can't be taken back. The phone's back key asks whether to quit the app, as everywhere at the title; the offer
// comes again at the next login.
TaskOf<PopupAnswer> TitleScene::Offer(String title, String offer) {
  LoadingPause question;
  auto toQuit = Guard(this, [this] { StartTask(AskToQuit()); });
  co_return co_await AnswerTo(Popup::YesNo(title, offer, {.onBackKey = toQuit}));
}

Task TitleScene::OfferResume(bool isRaid) {
  Ptr<QuestManager> quest = KeepOnlyManagerOf(isRaid);
  ResumeCheck result = ResumeCheck::NONE;
  String name = "", price = "";
  if (quest) {
    result = BattleInterruptionManager::Instance()->LoadStoredBattle(quest->QuestId, quest->QuestUniqueId);
    name = co_await NameOf(this, quest, isRaid);
    price = quest->NameOfPrice();
  }
  bool resumes = false;
  if (result == ResumeCheck::SUCCESS) {
    auto store = BattleInterruptionManager::Instance();
    bool isFaulty = store->faultyBattleId == quest->QuestUniqueId;
    String offer = Format("{0}の途中です。\n再開しますか？\n\n「いいえ」を選ぶとリタイアになります。", name);
    if (!price.IsNullOrEmpty())
      offer = isFaulty
                  ? Format("{0}\n消費した{1}は戻ります。", offer, price)
                  : Message::Get(MessageSheet::BATTLE_SYS, BattleSystemText::INTERRUPTION_SUCCSES_INFO, name, price);
    PopupAnswer answer = co_await Offer(TextOf(BattleSystemText::INTERRUPTION_SUCCSES_TITLE), offer);
    if (answer == PopupAnswer::NONE) co_return;
    resumes = answer == PopupAnswer::YES;
    if (!resumes && isFaulty) {
      store->ForgetRecord();  // its record is useless
      result = ResumeCheck::INVALID_DATA;
    }
  } else {
    LoadingPause notice;
    bool isMissing = result == ResumeCheck::NONE;
    String text =
        TextOf(isMissing ? BattleSystemText::INTERRUPTION_ERR_INFO_NODATA : BattleSystemText::INTERRUPTION_ERR_INFO);
    if (!price.IsNullOrEmpty()) text = Format("{0}\n\n消費した{1}は戻ります。", text, price);
    co_await TellAndWait(
        TextOf(isMissing ? BattleSystemText::INTERRUPTION_ERR_TITLE_NODATA : BattleSystemText::INTERRUPTION_ERR_TITLE),
        text, Se::SND_SYSTEM_DECIDE, {});
  }
  if (!resumes) co_return co_await RetireFromBattle(RetireReasonOf(result), isRaid);
  quest->IsPriceTaken = !isRaid;
  GoToLoading();
}

Task TitleScene::OfferResult(bool isRaid) {
  KeepOnlyManagerOf(isRaid);
  PopupAnswer answer =
      co_await Offer(TextOf(BattleSystemText::IN_RESULT_TITLE), TextOf(BattleSystemText::IN_RESULT_INFO));
  if (answer == PopupAnswer::NONE) co_return;
  if (answer == PopupAnswer::NO) co_return co_await ReportResultSeen(isRaid);
  co_await FetchResult(isRaid);
}

// ---- what the servers are told

Task TitleScene::RetireFromBattle(RetireReason reason, bool isRaid) {
  auto store = BattleInterruptionManager::Instance();
  BattleReport report{.resume = store->Record()};
  auto call = isRaid ? RaidRequest::RetireFromBattle(reason, report) : QuestRequest::RetireFromBattle(reason, report);
  store->Delete();
  return SendAndLoad(call, Afterwards::DROP_THE_QUEST);
}

Task TitleScene::FetchResult(bool isRaid) {
  return SendAndLoad(isRaid ? RaidRequest::BattleResult() : QuestRequest::BattleResult(),
                     Afterwards::RETURN_TO_THE_QUEST);
}

Task TitleScene::ReportResultSeen(bool isRaid) {
  return SendAndLoad(isRaid ? RaidRequest::MarkResultAsSeen() : QuestRequest::MarkResultAsSeen(),
                     Afterwards::DROP_THE_QUEST);
}

Task TitleScene::RestartTutorialQuest() {
  Ptr<QuestManager> quest = QuestManager::Current();
  if (!quest) {
    GoToLoading();
    co_return;
  }
  co_await SendAndLoad(QuestRequest::StartTutorialBattle(quest->QuestCategory, quest->QuestId, /*isAutoLap=*/false),
                       Afterwards::RETURN_TO_THE_QUEST);
}

// Even after a failure the game goes on, but without the quest, of which there would be nothing to show.
Task TitleScene::SendAndLoad(Ref<AnyCall> call, Afterwards afterwards) {
  List<Ref<AnyCall>> calls{call};
  ActionOutcome outcome = co_await SendAction(calls, Refresh());
  if (outcome == ActionOutcome::FAILED || afterwards == Afterwards::DROP_THE_QUEST) DestroyQuestManagers();
  if (!outcome.leadsToTitle) GoToLoading();
}

}  // namespace velden
