// What shows the player that there is something to do: badges, orders and beginner missions.
#include "api/event/event_requests.h"
#include "api/mission/missions.h"
#include "api/order/quest_order_request.h"
#include "api/quest/quest_request.h"
#include "api/system/system.h"
#include "api/user/user_request.h"
#include "basics/utility.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/input/input_locks.h"
#include "frame/kit/count_badge.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/screens/sub_screen.h"
#include "frame/screens/ui_utility.h"
#include "home/missions/beginner_modals.h"
#include "home/missions/mission_detail_modal.h"
#include "home/screen/home_screen.h"
#include "master/missions/mission_kinds.h"
#include "master/missions/missions.h"
#include "master/system/constants.h"
#include "net/call.h"
#include "net/home_transitions.h"
#include "net/log_records.h"
#include "players/friends/friend_manager.h"
#include "roster/items/items_received_modal.h"
#include "sound/players/stream_player.h"
#include "sound/se.h"
#include "state/home/mission_info.h"
#include "state/missions_state.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/records/home_records.h"

namespace velden {

namespace {

constexpr auto FirstBeginnerMission = "初心者用ミッション1";

std::uint32_t BeginnerSortNumber(const String& id) {
  auto row = MasterGameMissionBeginner::Instance().Find(id);
  return row ? row->SortNumber : 0;
}

}  // namespace

// ---- badges

void HomeScreen::SetBadge(const Badge& badge, std::uint32_t count, bool isNew) {
  badge->gameObject().SetActive(count > 0 || isNew);
  badge->Set(count == 0 && isNew, count);
}

void HomeScreen::ShowBadges() {
  const VeldenState& state = *VeldenManager::state;
  SetBadge(_presentBadge, state.missions->newPresentCount);
  SetBadge(_missionBadge, VeldenManager::WaitingMissionRewards());
  SetBadge(_orderBadge, state.quests->receivableOrderCount, state.quests->hasOpenOrders);
  auto current = CurrentBeginnerMission();
  _beginnerMissionButton->gameObject().SetActive(bool(current));
  _disaster->MakeRoomForBeginnerMissions(bool(current));
  if (!current) return;
  SetBadge(_beginnerMissionBadge, 0, IsRewardWaiting(*current));
  auto row = MasterGameMissionBeginner::Instance().Find(current->Id);
  _beginnerMissionText->text = row ? row->DisplayName : "";
}

// If an answer doesn't come, its badge stays as it is and no error is shown: the player has asked for nothing.
Task HomeScreen::FetchBadges(bool withPresents) {
  auto news = MakeCall<OutputWebNoticeIsNew>(InputWebNoticeIsNew{});
  List<Ref<AnyCall>> calls{news};
  auto current = CurrentBeginnerMission();
  bool isOutdated = current && current->IsReceived;  // the refresh after its reward failed
  if (withPresents) {
    const StaleMark& afterLikes = FriendManager::Instance()->missionsAfterLikes;
    calls.Add(afterLikes.ClearedBy(
        UserRequest::Resources({.GameMissionInfo = afterLikes || isOutdated, .NewPresent = true})));
  }
  co_await WebRequestManager::RunTogether(this, calls, /*showsErrors=*/false).IgnoringResult();
  if (news.Answer()) SetBadge(_noticeBadge, 0, news.Answer()->IsNew);
}

// ---- orders

bool HomeScreen::AreOrdersJustOpened() {
  return VeldenManager::state->quests->questOrderList.IsNullOrEmpty() && HaveOrdersOpened();
}

Task HomeScreen::FetchOpenedOrders() {
  _questOrderButton->gameObject().SetActive(true);
  LoadingHold loading;
  StartedTask badges = StartTask(FetchBadges(/*withPresents=*/true));
  co_await WebRequestManager::RunInOrder({QuestRequest::Lists(), EventRequest::Events(), QuestOrderRequest::Orders(),
                                          UserRequest::Resources({.QuestOrder = true})})
      .IgnoringResult();
  co_await badges;
}

Task HomeScreen::RefreshOrders() {
  TouchBlock block;
  List<Ref<AnyCall>> calls{UserRequest::Resources({.QuestOrder = true})};
  if (VeldenManager::state->belongingsAreOld) calls.AddRange(QuestRequest::CallsBeforeListing());
  co_await WebRequestManager::RunInOrder(calls).IgnoringResult();
  _questOrderButton->gameObject().SetActive(!VeldenManager::state->quests->questOrderList.IsNullOrEmpty());
  StartTask(FetchBadges(/*withPresents=*/true));
}

// ---- beginner missions

HomeScreen::BEGINNER_MISSION_NOTICE HomeScreen::NoticeDueFor(const CommonGameMissionRecord& current) {
  using enum BEGINNER_MISSION_NOTICE;
  auto checked = LoadLocal<BeginnerMissionLocalData>();
  if (checked->CheckedMissionId.IsNullOrEmpty() && current.Id == FirstBeginnerMission) return ASK_FIRST;
  if (IsRewardWaiting(current)) return OPEN_AT_ONCE;
  bool isEarly = BeginnerSortNumber(current.Id) <= ConstantOf(EnumConfig::BEGINNER_MISSION_POP_THRESHOLD);
  std::uint64_t hours =
      ConstantOf(isEarly ? EnumConfig::BEGINNER_MISSION_POP_INTERVAL_1 : EnumConfig::BEGINNER_MISSION_POP_INTERVAL_2);
  return checked->CheckedTimestamp + hours * 3600 > Utility::GetServerTimeNow() ? NONE : OPEN_AT_ONCE;
}

// Shows one after the other, until the player closes their window.
Task HomeScreen::ShowBeginnerMissions() {
  ShowBadges();
  if (!CurrentBeginnerMission()) co_return;
  while (auto current = CurrentBeginnerMission()) {
    MarkBeginnerMissionChecked();
    UiUtility::LogWayFromHome(WayFromHome::BEGINNER_MISSION);
    auto outcome = co_await MissionDetailModal::Open(EnumGameMissionType::BEGINNER, current);
    if (outcome.asksForRewardList) {
      SubScreen<BeginnerRewardsModal> list(BeginnerRewardsModal::PREFAB);
      list->Open(current);
      co_await list.Closed();
    } else if (outcome.received.IsEmpty()) {
      break;
    } else {
      co_await ShowBeginnerRewards(outcome);
      if (outcome.unlocksOrders && co_await OfferQuestOrders())
        co_return OnQuestOrderButtonClicked(Se::SND_SYSTEM_DECIDE);
    }
    ShowBadges();
  }
  if (!CurrentBeginnerMission()) {
    SubScreen<BeginnerMissionClearModal> allClear(BeginnerMissionClearModal::PREFAB);
    _jingles->Request(SoundNumbers::SndJingleStr::SND_JINGLEBEGINNERQUEST_CLEAR);
    allClear->Open();
    co_await allClear.Closed();
  }
  ShowBadges();
}

// "「最初の一歩」「仲間をきたえよう」\n以上のミッションを達成して、…"
Task HomeScreen::ShowBeginnerRewards(MissionOutcome outcome) {
  String names;
  for (auto& name : outcome.finishedMissions) names += "「" + name + "」";
  co_await ShowReceived(
      outcome.received,
      {.moreFollows = bool(CurrentBeginnerMission()),
       .message =
           outcome.finishedMissions.size() > 1 ? names + "\n以上のミッションを達成して、\n報酬を獲得しました。" : "",
       .overflows = outcome.overflows});
}

TaskOf<bool> HomeScreen::OfferQuestOrders() {
  StartTask(FetchOpenedOrders());
  PlaySe(Se::SND_SYSTEM_LB_CONTENT_INFO);
  co_return co_await AskYesNo("クエストオーダー解放！",
                              "クエストオーダーが解放されました。\n毎日掲載されるおすすめのクエストをクリアして\n"
                              "お得に報酬をゲットしよう\n\n\nクエストオーダーへ移動しますか？",
                              {.yesSe = Popup::SILENT});
}

void HomeScreen::MarkBeginnerMissionChecked() {
  if (auto current = CurrentBeginnerMission())
    SaveLocal(BeginnerMissionLocalData{Utility::GetServerTimeNow(), current->Id});
}

}  // namespace velden
