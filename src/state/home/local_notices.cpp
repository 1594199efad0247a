// The notices that the game schedules on the phone by itself.
#include "basics/game_day.h"
#include "basics/utility.h"
#include "engine/platform/platform.h"
#include "master/system/constants.h"
#include "state/economy/zuve_points.h"
#include "state/home/notification_manager.h"
#include "state/modes/observation_manager.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/records/home_records.h"

namespace velden {

namespace {

constexpr auto StaminaChannel = "staminaChannelID", ObservationChannel = "observationChannelID",
               RemoteChannel = "remoteChannelID", OthersChannel = "othersChannelID";

struct NoticeKind {
  const char* channelId;
  bool NotificationLocalData::* isEnabled;
  const char* message;
  bool namesPlayer = false;
};
constexpr auto LoginBonusReminder = "今日はまだログインボーナスを受け取ってないよね？今すぐ受け取ろう！";
constexpr auto EnableOthers = &NotificationLocalData::_enableOthersPush;
constexpr NoticeKind NoticeKinds[] = {  // by NOTICE_TYPE
    {StaminaChannel, &NotificationLocalData::_enableStaminaPush, "スタミナが全回復しました"},
    {ObservationChannel, &NotificationLocalData::_enableObservationPush, "観測隊が帰還しました"},
    {OthersChannel, EnableOthers, LoginBonusReminder},
    {OthersChannel, EnableOthers, LoginBonusReminder},
    {OthersChannel, EnableOthers, "ライダーたちが{0}さんの指示を待っているよ！", true},
    {OthersChannel, EnableOthers, "{0}さん、ライダーたちが寂しがっているよ。", true},
    {OthersChannel, EnableOthers, "Zuveポイントの有効期限が迫っています。交換所でタヴリンやアイテムと交換しよう！"}};

const NoticeKind* KindOf(NOTICE_TYPE type) {  // null: there is no such type
  auto index = static_cast<std::size_t>(type);
  return index < std::size(NoticeKinds) ? &NoticeKinds[index] : nullptr;
}

LocalNotice NoticeOf(const String& title, const String& text) {
  return {.title = title, .text = text, .smallIcon = "icon_0", .color = {1, 0.345f, 0.345f, 1}};
}

int RandomDelay() { return 600 * World::Current().random.Range(0, 6); }  // so that not all players come at once

}  // namespace

void NotificationManager::RegisterChannels() {
  auto& push = Platform::Current().push;
  push.RegisterChannel({StaminaChannel, "クエストスタミナの全回復", 3, "クエストスタミナが全回復を通知します"});
  push.RegisterChannel({ObservationChannel, "観測隊の帰還", 4, "観測隊が帰還を通知します"});
  push.RegisterChannel({RemoteChannel, "運営からのお知らせ", 4, "運営からのお知らせを通知します"});
  push.RegisterChannel({OthersChannel, "その他の通知", 4, "その他の通知をお知らせします"});
}

// While the game is open, the phone doesn't show the operator's notices by itself.
void NotificationManager::OnMessageReceived(const PushMessage& message) {
  Log::Debug(Format("Received a new message from: {0}", message.from));
  if (message.isNotification)
    Platform::Current().push.Send(RemoteChannel, NoticeOf(message.title.IsNull() ? "" : message.title, message.body));
  else
    Log::Error("OnMessageReceived() e.Message.Notification is null.");
}

void NotificationManager::Schedule(NOTICE_TYPE type, std::int64_t delaySec, const String& subjectId, bool savesNow) {
  constexpr std::int64_t Century = 100 * 365 * SecondsOfADay;  // a server's time may be anything
  Withdraw(type, subjectId, savesNow);
  const NoticeKind* kind = KindOf(type);
  if (!kind) return;
  if (!IsEnabled(type)) {
    if (kind->isEnabled == EnableOthers)
      Log::Debug(Format("LocalPush {0}: 無効設定のためセットせず",
                        type == NOTICE_TYPE::LIMITED_ZUVE_POINT_EXPIRED ? "Zuve" : ""));
    return;
  }

  LocalNotice notice =
      NoticeOf("", kind->namesPlayer ? Format(kind->message, VeldenManager::playerName()) : kind->message);
  notice.fireTime = DateTime::Now().unixSeconds + std::min(delaySec, Century);
  notice.isBigText = true;
  std::int32_t id = Platform::Current().push.Send(kind->channelId, notice);
  _notificationLocalData->_list.Add(New<NotificationObject>(static_cast<std::int32_t>(type), subjectId, id,
                                                            Format("{0}_{1}", NameOf(type), subjectId)));
  if (savesNow) SaveLocal(_notificationLocalData);
}

int NotificationManager::IndexOfScheduled(NOTICE_TYPE type, const String& subjectId) const {
  return _notificationLocalData->_list.FindIndex(
      [&](auto& notice) { return notice->Type == static_cast<std::int32_t>(type) && notice->GeneralId == subjectId; });
}

void NotificationManager::Withdraw(NOTICE_TYPE type, const String& subjectId, bool savesNow) {
  auto& scheduled = _notificationLocalData->_list;
  int index = IndexOfScheduled(type, subjectId);
  if (index < 0) return;
  Platform::Current().push.Cancel(scheduled[index]->NotificationId);
  _moments.erase(scheduled[index]->NotificationId);
  scheduled.RemoveAt(index);
  if (savesNow) SaveLocal(_notificationLocalData);
}

bool NotificationManager::IsEnabled(NOTICE_TYPE type) const {
  const NoticeKind* kind = KindOf(type);
  return kind && (*_notificationLocalData).*kind->isEnabled;
}

void NotificationManager::WithdrawAll() {
  for (auto& notice : _notificationLocalData->_list) Platform::Current().push.Cancel(notice->NotificationId);
  _notificationLocalData->_list.Clear();
  SaveLocal(_notificationLocalData);
}

void NotificationManager::Refresh() {
  bool hasChanged = Reschedule(NOTICE_TYPE::STAMINA, DueStamina());
  hasChanged |= Reschedule(NOTICE_TYPE::OBSERVATION, DueObservations());
  hasChanged |= Reschedule(NOTICE_TYPE::LIMITED_ZUVE_POINT_EXPIRED, DueZuvePoints());
  if (hasChanged) SaveLocal(_notificationLocalData);
}

bool NotificationManager::Reschedule(NOTICE_TYPE type, const DueNotices& due) {
  if (!due && IsEnabled(type)) return false;
  std::uint64_t now = Utility::GetServerTimeNow();
  std::vector<DueNotice> missing;
  if (due && IsEnabled(type))
    std::ranges::copy_if(*due, std::back_inserter(missing), [&](auto& notice) { return notice.moment > now; });

  bool hasChanged = false;
  for (auto& listed : _notificationLocalData->_list.ToArray()) {
    if (listed->Type != static_cast<std::int32_t>(type)) continue;
    auto isListed = [&](const DueNotice& notice) {
      auto moment = _moments.find(listed->NotificationId);
      return notice.id == listed->GeneralId && moment != _moments.end() && moment->second == notice.moment;
    };
    if (std::erase_if(missing, isListed)) continue;
    Withdraw(type, listed->GeneralId, /*savesNow=*/false);
    hasChanged = true;
  }
  for (const DueNotice& notice : missing) {
    Schedule(type, static_cast<std::int64_t>(notice.moment - now) + notice.extraDelay, notice.id,
             /*savesNow=*/false);
    auto& scheduled = _notificationLocalData->_list;
    _moments[scheduled[scheduled.Count() - 1]->NotificationId] = notice.moment;
  }
  return hasChanged || !missing.empty();
}

// The moment at which it will be full, counted from the last recovery.
NotificationManager::DueNotices NotificationManager::DueStamina() {
  const VeldenState& state = *VeldenManager::state;
  if (!state.questStaminaMax) return std::nullopt;
  if (state.questStaminaAtLastRecovery >= state.questStaminaMax) return std::vector<DueNotice>{};
  auto unit = MasterConfig::Instance().Find(static_cast<std::uint32_t>(EnumConfig::STAMINA_RECOVER_TIME_UNIT));
  if (!unit) return std::nullopt;  // a team may return at the title, which has released the tables
  std::uint64_t missing = state.questStaminaMax - state.questStaminaAtLastRecovery;
  return std::vector<DueNotice>{{"", state.questStaminaLastRecoverTime + missing * unit->Value}};
}

NotificationManager::DueNotices NotificationManager::DueObservations() {
  auto& teams = ObservationManager::Instance()->Teams;
  if (!teams.Count()) return std::nullopt;
  std::vector<DueNotice> due;
  for (int i = 0; auto team = teams.At(i); ++i)
    if (team->CurrentState == EnumObservationState::STARTED)
      due.push_back({team->Record->MasterObservationId, team->Record->EndAt});
  return due;
}

// In the morning, two days before a pool with points expires; those that end on the same day don't come at once.
NotificationManager::DueNotices NotificationManager::DueZuvePoints() {
  auto pools = ZuvePointCommon::GetPools();
  if (pools.IsNull()) return std::nullopt;
  std::vector<DueNotice> due;
  for (int i = 0; i < pools.Count(); ++i) {
    const ZuvePointPool& pool = *pools[i];
    if (!pool.Amount || !ZuvePointCommon::IsLimited(pool.ZuvePointId)) continue;
    DateTime::Parts end = Utility::ToDateTime(pool.ValidUntil).Local();
    auto morning = static_cast<std::uint64_t>(DateTime::At(end.year, end.month, end.day - 2, 9).unixSeconds);
    due.push_back({pool.ZuvePointId, morning, RandomDelay() + i});
  }
  return due;
}

// Between 20:00 and 20:50, on the first, second, third and seventh day from now.
void NotificationManager::ScheduleReminders(bool savesNow) {
  constexpr std::pair<NOTICE_TYPE, int> Reminders[] = {{NOTICE_TYPE::LOGINBONUS_1, 1},
                                                       {NOTICE_TYPE::LOGINBONUS_2, 2},
                                                       {NOTICE_TYPE::RETURN_REMINDER_60, 3},
                                                       {NOTICE_TYPE::RETURN_REMINDER_140, 7}};
  Log::Debug("LocalPush : start");
  DateTime::Parts now = DateTime::Now().Local();
  int toEight = 20 * 3600 - (now.hour * 3600 + now.minute * 60 + now.second);
  for (auto [type, days] : Reminders) Schedule(type, days * SecondsOfADay + toEight + RandomDelay(), "", savesNow);
  Log::Debug("LocalPush : end");
}

}  // namespace velden
