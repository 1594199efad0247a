// Notifications on the phone: the operator's, which come by push topic, and the game's own.
#pragma once
#include <map>
#include <optional>

#include "basics/singleton.h"
#include "engine/values/enums.h"

namespace velden {

struct NotificationLocalData;
struct PushMessage;

VELDEN_ENUM(NOTICE_TYPE, INVALID = -1, STAMINA, OBSERVATION, LOGINBONUS_1, LOGINBONUS_2, RETURN_REMINDER_60,
            RETURN_REMINDER_140, LIMITED_ZUVE_POINT_EXPIRED)

struct NoticeSwitches {  // which kinds the player wants
  bool stamina = true, observation = true, remote = true, others = true;
  bool operator==(const NoticeSwitches&) const = default;
};

class NotificationManager : public SingletonSceneComponent<NotificationManager> {
 public:
  void SetUserId(const String& userId) { _userId = userId; }
  const String& GetUserId() const { return _userId; }
  const String& GetToken() const { return _token; }
  const String& GetActiveTopic() const { return _activeTopic; }
  bool IsTopicDivided() const { return _isDividedTopic; }

  bool WantsStaminaNotices() const;
  bool WantsObservationNotices() const;
  bool WantsOperatorsNotices() const;
  bool WantsOtherNotices() const;
  NoticeSwitches Switches() const;
  bool SetSwitches(const NoticeSwitches& wanted);  // false: they apply, but couldn't be saved

  // Subscribes to the topic of all players, or to that of a sixteenth of them. Waits for the token if need be.
  void SubscribeToTopic(bool isDividedTopic);
  String TopicOf(const String& userId) const;
  void LeaveTopics();  // of the account on this device, before another takes its place
  void LeaveOtherTopics(bool forceDelete);

  // The game's own (local_notices.cpp). Whenever the state reports a change, those for stamina, observation teams and
  // expiring points are worked out anew from the servers' last answers.
  void Refresh();
  void ScheduleReminders(bool savesNow);  // for the evenings of a player who stays away
  void WithdrawAll();                     // when the account is replaced or their record is deleted

  // Replaces an earlier one of the same type and id. If the player has switched this kind off, it only withdraws that
  // one.
  void Schedule(NOTICE_TYPE type, std::int64_t delaySec, const String& subjectId, bool savesNow);
  void Withdraw(NOTICE_TYPE type, const String& subjectId, bool savesNow);

  void Init() override;

 private:
  void RegisterChannels();
  void OnTokenReceived(const String& token);
  void OnMessageReceived(const PushMessage& message);
  void ApplyRemoteSwitch();
  struct DueNotice {
    String id;
    std::uint64_t moment;  // by the servers' clock
    int extraDelay = 0;    // seconds, so that not all come at once
  };
  using DueNotices = std::optional<std::vector<DueNotice>>;  // none: not known from the servers yet
  static DueNotices DueStamina();
  static DueNotices DueObservations();
  static DueNotices DueZuvePoints();
  bool Reschedule(NOTICE_TYPE type, const DueNotices& due);  // false: nothing had to change
  bool IsEnabled(NOTICE_TYPE type) const;
  int IndexOfScheduled(NOTICE_TYPE type, const String& subjectId) const;  // -1: there is none

  String _userId = "", _token = "", _activeTopic = "";
  bool _isDividedTopic = false, _waitsForToken = false;
  Ref<NotificationLocalData> _notificationLocalData;
  Listening _onBelongings, _onNotices;
  std::map<std::int32_t, std::uint64_t> _moments;  // when each notice scheduled in this run is due, by its number
};

}  // namespace velden
