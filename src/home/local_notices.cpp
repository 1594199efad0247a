// The notices that the game schedules on the phone by itself.
#include "economy/zuve/zuve_points.h"
#include "engine/platform/platform.h"
#include "frame/helpers/utility.h"
#include "frame/state/velden_manager.h"
#include "home/notification_manager.h"
#include "master/system/constants.h"
#include "modes/observation/observation_manager.h"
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

// The phone doesn't show the operator's notices by itself while the game is in front.
void NotificationManager::OnMessageReceived(const PushMessage& message) {
  Log::Debug(Format("Received a new message from: {0}", message.from));
  if (message.isNotification)
    Platform::Current().push.Send(RemoteChannel, NoticeOf(message.title.IsNull() ? "" : message.title, message.body));
  else
    Log::Error("OnMessageReceived() e.Message.Notification is null.");
}

void NotificationManager::RequestNotification(NOTICE_TYPE type, std::int64_t delaySec, const String& generalId,
                                              bool isSave) {
  constexpr std::int64_t Century = 100ll * 365 * 86400;  // a server's time may be anything
  DeleteScheduledNotification(type, generalId, isSave);
  const NoticeKind* kind = KindOf(type);
  if (!kind) return;
  if (!((*_notificationLocalData).*kind->isEnabled)) {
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
  _notificationLocalData->_list.Add(New<NotificationObject>(static_cast<std::int32_t>(type), generalId, id,
                                                            Format("{0}_{1}", NameOf(type), generalId)));
  if (isSave) SaveLocal(_notificationLocalData);
}

int NotificationManager::IndexOfScheduled(NOTICE_TYPE type, const String& generalId) const {
  return _notificationLocalData->_list.FindIndex(
      [&](auto& notice) { return notice->Type == static_cast<std::int32_t>(type) && notice->GeneralId == generalId; });
}

void NotificationManager::DeleteScheduledNotification(NOTICE_TYPE type, const String& generalId, bool isSave) {
  auto& scheduled = _notificationLocalData->_list;
  int index = IndexOfScheduled(type, generalId);
  if (index < 0) return;
  Platform::Current().push.Cancel(scheduled[index]->NotificationId);
  scheduled.RemoveAt(index);
  if (isSave) SaveLocal(_notificationLocalData);
}

// Also those that nothing would request again, such as that of a pool which is gone.
void NotificationManager::DeleteSwitchedOffNotifications() {
  for (auto& notice : _notificationLocalData->_list.ToArray()) {
    auto type = static_cast<NOTICE_TYPE>(notice->Type);
    if (const NoticeKind* kind = KindOf(type); kind && !((*_notificationLocalData).*kind->isEnabled))
      DeleteScheduledNotification(type, notice->GeneralId, /*isSave=*/false);
  }
}

// Counted from the last recovery: after a purchase, questStaminaNow is still the old one.
void NotificationManager::RequestNotificationStamina(bool isSave) {
  const VeldenState& state = *VeldenManager::state;
  std::uint64_t fullAt = 0;
  if (state.questStaminaLastNow < state.questStaminaMax) {
    auto unit = MasterConfig::Instance().Get(static_cast<std::uint32_t>(EnumConfig::STAMINA_RECOVER_TIME_UNIT));
    std::uint64_t missing = state.questStaminaMax - state.questStaminaLastNow;
    if (unit) fullAt = state.questStaminaLastRecoverTime + missing * unit->Value;
  }
  std::uint64_t now = Utility::GetServerTimeNow();
  if (fullAt > now)
    RequestNotification(NOTICE_TYPE::STAMINA, static_cast<std::int64_t>(fullAt - now), "", isSave);
  else
    DeleteScheduledNotification(NOTICE_TYPE::STAMINA, "", isSave);
}

// Between 20:00 and 20:50, on the first, second, third and seventh day from now.
void NotificationManager::RequestNotificationLoginBonus(bool isSave) {
  constexpr std::pair<NOTICE_TYPE, int> Reminders[] = {{NOTICE_TYPE::LOGINBONUS_1, 1},
                                                       {NOTICE_TYPE::LOGINBONUS_2, 2},
                                                       {NOTICE_TYPE::RETURN_REMINDER_60, 3},
                                                       {NOTICE_TYPE::RETURN_REMINDER_140, 7}};
  Log::Debug("LocalPush : start");
  DateTime::Parts now = DateTime::Now().Local();
  int toEight = 20 * 3600 - (now.hour * 3600 + now.minute * 60 + now.second);
  for (auto [type, days] : Reminders) RequestNotification(type, days * 86400 + toEight + RandomDelay(), "", isSave);
  Log::Debug("LocalPush : end");
}

void NotificationManager::RequestNotificationObservations() {
  auto& teams = ObservationManager::Instance()->InfoContainer;
  for (int i = 0; i < teams.GetObservationInfoCount(); ++i) {
    auto team = teams.GetObservationInfo(i);
    if (team->CurrentState != EnumObservationState::STARTED) continue;
    auto remaining = static_cast<std::int64_t>(team->ConnectInfo->EndAt - Utility::GetServerTimeNow());
    RequestNotification(NOTICE_TYPE::OBSERVATION, remaining, team->ConnectInfo->MasterObservationId, /*isSave=*/false);
  }
}

// Between 9:00 and 9:50; `index` keeps the notices of pools that end on the same day apart.
void NotificationManager::RequestNotificationLimitedZuvePoint(const ZuvePointDateInfo& pool, int index, bool isSave) {
  DateTime::Parts end = Utility::UnixTimeConvertToDateTime(pool.PointEndDate).Local();
  std::int64_t moment = DateTime::At(end.year, end.month, end.day - 2, 9).unixSeconds + RandomDelay();
  std::int64_t delay = moment - static_cast<std::int64_t>(Utility::GetServerTimeNow());
  if (delay < 0) return;
  RequestNotification(NOTICE_TYPE::LIMITED_ZUVE_POINT_EXPIRED, std::max<std::int64_t>(delay, 1) + index,
                      pool.ZuvePointId, isSave);
}

void NotificationManager::UpdateNotificationLimitedZuvePoint(bool isSave) {
  auto pools = ZuvePointCommon::GetZuvePointDateList();
  if (pools.IsNull()) return;
  for (int i = 0; i < pools.Count(); ++i) {
    const ZuvePointDateInfo& pool = *pools[i];
    if (!ZuvePointCommon::IsLimited(pool.ZuvePointId)) continue;
    bool isScheduled = IndexOfScheduled(NOTICE_TYPE::LIMITED_ZUVE_POINT_EXPIRED, pool.ZuvePointId) >= 0;
    if (isSave && (pool.Amount == 0 || isScheduled)) continue;
    Log::Debug(Format("UpdateNotificationLimitedZuvePoint: {0}", pool.ZuvePointId));
    RequestNotificationLimitedZuvePoint(pool, i, isSave);
  }
}

void NotificationManager::DeleteNotificationLimitedZuvePoint() {
  auto pools = ZuvePointCommon::GetZuvePointDateList();
  auto hasPoints = [&](const String& id) {
    return !pools.IsNull() && pools.Any([&](auto& pool) { return pool->ZuvePointId == id && pool->Amount > 0; });
  };
  for (auto& notice : _notificationLocalData->_list.ToArray()) {
    auto type = static_cast<NOTICE_TYPE>(notice->Type);
    if (type == NOTICE_TYPE::LIMITED_ZUVE_POINT_EXPIRED && !hasPoints(notice->GeneralId))
      DeleteScheduledNotification(type, notice->GeneralId, /*isSave=*/true);
  }
}

}  // namespace velden
