// The notices that the game schedules on the phone by itself.
#include "engine/platform/platform.h"
#include "frame/helpers/utility.h"
#include "frame/state/velden_manager.h"
#include "home/notification_manager.h"
#include "master/system/constants.h"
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

}  // namespace

void NotificationManager::RegisterChannels() {
  auto& push = Platform::Current().push;
  push.RegisterChannel({StaminaChannel, "クエストスタミナの全回復", 3, "クエストスタミナが全回復を通知します"});
  push.RegisterChannel({ObservationChannel, "観測隊の帰還", 4, "観測隊が帰還を通知します"});
  push.RegisterChannel({RemoteChannel, "運営からのお知らせ", 4, "運営からのお知らせを通知します"});
  push.RegisterChannel({OthersChannel, "その他の通知", 4, "その他の通知をお知らせします"});
}

void NotificationManager::RequestNotification(NOTICE_TYPE type, std::int64_t delaySec, const String& generalId,
                                              bool isSave) {
  constexpr std::int64_t Century = 100ll * 365 * 86400;  // a server's time may be anything
  DeleteScheduledNotification(type, generalId, isSave);
  auto index = static_cast<std::size_t>(type);
  if (index >= std::size(NoticeKinds)) return;
  const NoticeKind& kind = NoticeKinds[index];
  if (!((*_notificationLocalData).*kind.isEnabled)) return;

  LocalNotice notice{.title = "",
                     .text = kind.namesPlayer ? Format(kind.message, VeldenManager::playerName()) : kind.message,
                     .smallIcon = "icon_0",
                     .color = {1, 0.345f, 0.345f, 1},
                     .fireTime = DateTime::Now().unixSeconds + std::min(delaySec, Century),
                     .isBigText = true};
  std::int32_t id = Platform::Current().push.Send(kind.channelId, notice);
  _notificationLocalData->_list.Add(New<NotificationObject>(static_cast<std::int32_t>(type), generalId, id,
                                                            Format("{0}_{1}", NameOf(type), generalId)));
  if (isSave) SaveLocal(_notificationLocalData);
}

void NotificationManager::DeleteScheduledNotification(NOTICE_TYPE type, const String& generalId, bool isSave) {
  auto& scheduled = _notificationLocalData->_list;
  int index = scheduled.FindIndex([&](auto& notice) {
    return notice && notice->Type == static_cast<std::int32_t>(type) && notice->GeneralId == generalId;
  });
  if (index < 0) return;
  Platform::Current().push.Cancel(scheduled[index]->NotificationId);
  scheduled.RemoveAt(index);
  if (isSave) SaveLocal(_notificationLocalData);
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
  for (auto [type, days] : Reminders)
    RequestNotification(type, days * 86400 + toEight + 600 * World::Current().random.Range(0, 6), "", isSave);
  Log::Debug("LocalPush : end");
}

void NotificationManager::DeleteNotificationLimitedZuvePoint() {
  // TODO: withdraw the notices of the pools that ZuvePointCommon::GetZuvePointDateList lacks, or that are empty.
}

void NotificationManager::UpdateNotificationLimitedZuvePoint(bool) {
  // TODO: schedule a notice two days before the end of each limited pool of ZuvePointCommon::GetZuvePointDateList.
}

}  // namespace velden
