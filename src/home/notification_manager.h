// Notices on the phone: the operator's, by push topic, and the game's own.
#pragma once
#include "frame/scenes/singleton.h"

namespace velden {

struct NotificationLocalData;

class NotificationManager : public SingletonSceneComponent<NotificationManager> {
 public:
  void SetUserId(const String& userId) { _userId = userId; }
  const String& GetUserId() const { return _userId; }
  const String& GetToken() const { return _token; }
  const String& GetActiveTopic() const { return _activeTopic; }
  bool GetIsDividedTopic() const { return _isDividedTopic; }
  bool EnableRemotePush() const;

  // Subscribes to the topic of all players, or to that of a sixteenth of them. Waits for the token if need be.
  void OnTopicSettingUser(bool isDividedTopic);
  String DivideUserIdTopic(const String& userId) const;
  void DeleteActiveUserTopic();  // of the account on this device, before another takes its place
  void DeleteOtherAllTopicUnsubscribe(bool forceDelete);

  void Init() override;

 private:
  void OnTokenReceived(const String& token);
  String _userId = "", _token = "", _activeTopic = "";
  bool _isDividedTopic = false, _isUserIdDivideSkip = false;
  Ref<NotificationLocalData> _notificationLocalData;
};

}  // namespace velden
