// Notices on the phone: the operator's, by push topic, and the game's own.
#pragma once
#include "engine/values/enums.h"
#include "frame/scenes/singleton.h"

namespace velden {

struct NotificationLocalData;
struct PushMessage;
struct ZuvePointDateInfo;

VELDEN_ENUM(NOTICE_TYPE, INVALID = -1, STAMINA, OBSERVATION, LOGINBONUS_1, LOGINBONUS_2, RETURN_REMINDER_60,
            RETURN_REMINDER_140, LIMITED_ZUVE_POINT_EXPIRED)

class NotificationManager : public SingletonSceneComponent<NotificationManager> {
 public:
  void SetUserId(const String& userId) { _userId = userId; }
  const String& GetUserId() const { return _userId; }
  const String& GetToken() const { return _token; }
  const String& GetActiveTopic() const { return _activeTopic; }
  bool GetIsDividedTopic() const { return _isDividedTopic; }

  // The switches as they are saved, and as the options screen edits them.
  bool EnableStaminaPush() const;
  bool EnableObservationPush() const;
  bool EnableRemotePush() const;
  bool EnableOthersPush() const;
  bool TempEnableStaminaPush = false, TempEnableObservationPush = false;
  bool TempEnableRemotePush = false, TempEnableOthersPush = false;
  void ResetTempNotificationSettings();  // before they are edited
  void ResetAllNotifications();          // applies and saves the edited ones

  // Subscribes to the topic of all players, or to that of a sixteenth of them. Waits for the token if need be.
  void OnTopicSettingUser(bool isDividedTopic);
  String DivideUserIdTopic(const String& userId) const;
  void DeleteActiveUserTopic();  // of the account on this device, before another takes its place
  void DeleteOtherAllTopicUnsubscribe(bool forceDelete);

  // The game's own (local_notices.cpp). One takes the place of an earlier one of the same type and id; where the player
  // has switched its kind off, that one is only withdrawn.
  void RequestNotification(NOTICE_TYPE type, std::int64_t delaySec, const String& generalId, bool isSave);
  void DeleteScheduledNotification(NOTICE_TYPE type, const String& generalId, bool isSave);
  void RequestNotificationStamina(bool isSave);     // for the moment at which it will be full
  void RequestNotificationLoginBonus(bool isSave);  // for the evenings of a player who stays away
  // Two days before a pool expires. With `isSave`, only for pools that have points and no notice yet.
  void UpdateNotificationLimitedZuvePoint(bool isSave);
  void DeleteNotificationLimitedZuvePoint();  // of pools that are spent or gone

  void Init() override;

 private:
  void RegisterChannels();
  void OnTokenReceived(const String& token);
  void OnMessageReceived(const PushMessage& message);
  void ApplyRemoteSwitch();
  void RequestNotificationObservations();
  void RequestNotificationLimitedZuvePoint(const ZuvePointDateInfo& pool, int index, bool isSave);
  void DeleteSwitchedOffNotifications();
  int IndexOfScheduled(NOTICE_TYPE type, const String& generalId) const;  // -1: there is none

  String _userId = "", _token = "", _activeTopic = "";
  bool _isDividedTopic = false, _isUserIdDivideSkip = false;
  Ref<NotificationLocalData> _notificationLocalData;
};

}  // namespace velden
