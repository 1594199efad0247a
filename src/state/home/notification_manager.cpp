#include "state/home/notification_manager.h"

#include "api/account/account.h"
#include "api/account/stored_account.h"
#include "engine/platform/platform.h"
#include "net/web_request_manager.h"
#include "state/velden_manager.h"
#include "storage/local_record.h"
#include "storage/local_records.h"
#include "storage/records/home_records.h"

namespace velden {
namespace {

constexpr const char* GlobalTopic = "/topics/globalProduction";
constexpr int PartialTopics = 16;  // one for each last letter of a user's id

String LastLetter(const String& userId) { return userId.Substring(userId.Length() - 1).ToLower(); }

}  // namespace

void NotificationManager::Init() {
  gameObject().KeepAcrossScenes();
  _notificationLocalData = New<NotificationLocalData>(true, true, true, List<Ref<NotificationObject>>::Empty(), true);
  LoadLocal(_notificationLocalData);
  auto& scheduled = _notificationLocalData->_list;
  if (scheduled.IsNull()) scheduled = List<Ref<NotificationObject>>::Empty();
  scheduled.RemoveAll([](auto& notice) { return !notice; });
  RegisterChannels();
  _onBelongings = {VeldenManager::state->onBelongings, [this] { Refresh(); }};
  _onNotices = {VeldenManager::state->onNotices, [this] { Refresh(); }};
  Platform::Current().push.onToken.Add(Guard(this, [this](const String& token) { OnTokenReceived(token); }));
  Platform::Current().push.onMessage.Add(
      Guard(this, [this](const PushMessage& message) { OnMessageReceived(message); }));
  Platform::Current().push.RequestToken();
}

bool NotificationManager::WantsStaminaNotices() const { return _notificationLocalData->_enableStaminaPush; }
bool NotificationManager::WantsObservationNotices() const { return _notificationLocalData->_enableObservationPush; }
bool NotificationManager::WantsOperatorsNotices() const { return _notificationLocalData->_enableRemotePush; }
bool NotificationManager::WantsOtherNotices() const { return _notificationLocalData->_enableOthersPush; }

NoticeSwitches NotificationManager::Switches() const {
  return {WantsStaminaNotices(), WantsObservationNotices(), WantsOperatorsNotices(), WantsOtherNotices()};
}

bool NotificationManager::SetSwitches(const NoticeSwitches& wanted) {
  NotificationLocalData& saved = *_notificationLocalData;
  saved._enableStaminaPush = wanted.stamina;
  saved._enableObservationPush = wanted.observation;
  if (std::exchange(saved._enableOthersPush, wanted.others) != wanted.others) ScheduleReminders(/*savesNow=*/false);
  Refresh();
  if (std::exchange(saved._enableRemotePush, wanted.remote) != wanted.remote) ApplyRemoteSwitch();
  return SaveLocal(saved);
}

void NotificationManager::ApplyRemoteSwitch() {
  if (_activeTopic.IsNullOrEmpty()) return;  // SubscribeToTopic still waits for the token, and reads the switch then
  auto& push = Platform::Current().push;
  if (WantsOperatorsNotices()) {
    push.Subscribe(_activeTopic, {});
  } else {
    push.Unsubscribe(_activeTopic, {});
    LeaveOtherTopics(/*forceDelete=*/true);
  }
}

void NotificationManager::OnTokenReceived(const String& token) {
  _token = WebRequestManager::state->notificationToken = token;
  if (!std::exchange(_waitsForToken, false)) return;
  Log::Debug("NotificationManager.OnTokenReceived-ChangeDividePhase!!!");
  SubscribeToTopic(_isDividedTopic);
}

void NotificationManager::SubscribeToTopic(bool isDividedTopic) {
  _isDividedTopic = isDividedTopic;
  if (_token.IsNullOrEmpty()) {
    Log::Warning("NotificationManager.SubscribeToTopic-NoToken Skip!!!");
    _waitsForToken = true;
    return;
  }
  String inactive = GlobalTopic;
  _activeTopic = TopicOf(_userId);
  if (!isDividedTopic) std::swap(_activeTopic, inactive);
  Log::Debug(Format("NotificationManager.SubscribeToTopic-isDividedTopic=[{0}]", isDividedTopic));
  Log::Debug(Format("NotificationManager.SubscribeToTopic-activeTopic   =[{0}]", _activeTopic));
  Log::Debug(Format("NotificationManager.SubscribeToTopic-inActiveTopic =[{0}]", inactive));
  auto& push = Platform::Current().push;
  push.Unsubscribe(inactive, Guard(this, [this, &push] {
                     auto finish = Guard(this, [this] { LeaveOtherTopics(/*forceDelete=*/false); });
                     if (WantsOperatorsNotices())
                       push.Subscribe(_activeTopic, finish);
                     else
                       push.Unsubscribe(_activeTopic, finish);
                   }));
}

String NotificationManager::TopicOf(const String& userId) const {
  return userId.IsNullOrEmpty() ? GlobalTopic : Format("{0}_{1}", GlobalTopic, LastLetter(userId));
}

void NotificationManager::LeaveTopics() {
  auto& push = Platform::Current().push;
  push.Unsubscribe(GlobalTopic, {});
  if (auto account = LoadAccount(); account && !account->UserId.IsNullOrEmpty())
    push.Unsubscribe(TopicOf(account->UserId), {});
}

void NotificationManager::LeaveOtherTopics(bool forceDelete) {
  if (_userId.IsNullOrEmpty()) return;
  String own = LastLetter(_userId);
  auto done = LoadLocal<TopicSettingData>();
  if (!forceDelete && done->_isDone && done->_topicSuffix == own) {
    Log::Debug("LeaveOtherTopics Already Execute Skip!!!");
    return;
  }
  for (int i = 0; i < PartialTopics; ++i)
    if (String other = Format("{0:x}", i); other != own)
      Platform::Current().push.Unsubscribe(Format("{0}_{1}", GlobalTopic, other), {});
  done->_topicSuffix = own;
  done->_isDone = true;
  SaveLocal(done);
}

}  // namespace velden
