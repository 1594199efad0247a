// The services of a phone that the game talks to. On the desktop they are simulated: they record each call and
// answer in a later frame. Tests read the records and set the answers.
#pragma once
#include <variant>
#include <vector>

#include "engine/values/callback.h"
#include "engine/values/dictionary.h"
#include "engine/values/string.h"
#include "engine/values/vectors.h"

namespace velden {

struct PushMessage {
  String from, title, body;
  bool isNotification = true;  // false: there is nothing in it to show
};
struct NoticeChannel {
  String id, name;
  std::int32_t importance = 3;  // as Android counts: 3 default, 4 high
  String description;
};
struct LocalNotice {
  String title, text, smallIcon;
  Color color;
  std::int64_t fireTime = 0;  // Unix seconds; 0: at once
  bool isBigText = false;
};

class PushService {
 public:
  Event<const String&> onToken;
  Event<const PushMessage&> onMessage;
  void RequestToken();
  void Subscribe(const String& topic, Action<> done);
  void Unsubscribe(const String& topic, Action<> done);

  void RegisterChannel(NoticeChannel channel) { channels.push_back(std::move(channel)); }
  std::int32_t Send(const String& channelId, LocalNotice notice);  // returns its id, which outlives the app
  void Cancel(std::int32_t id);

  bool isOffered = false;    // the desktop shows no notices, so players aren't asked about them
  String token = "desktop";  // empty: no token ever comes
  std::vector<String> topics;
  std::vector<NoticeChannel> channels;
  struct Sent {
    std::int32_t id;
    String channelId;
    LocalNotice notice;
  };
  std::vector<Sent> notices;  // sent and not canceled

 private:
  std::int32_t _lastId = 0;
};

struct AnalyticsParameter {
  String name;
  std::variant<std::int64_t, String> value;
};
struct AnalyticsEvent {
  String name;
  std::vector<AnalyticsParameter> parameters;
};
class Analytics {
 public:
  void CheckAvailable(Action<const String&> answer);  // answers with what is missing; null: nothing is
  void Log(AnalyticsEvent event);                     // throws while something is missing

  String missing;
  std::vector<AnalyticsEvent> events;  // the latest
};

struct CrashReports {  // what a crash report would carry
  String userId;
  Dictionary<String, String> keys = Dictionary<String, String>::Empty();
  void SetKey(const String& key, const String& value) { keys[key] = value; }
};

struct AttributionEvent {
  String token;
  double revenue = 0;
  String currency;  // null: no revenue
  std::vector<std::pair<String, String>> parameters;
};
class Attribution {
 public:
  void Start(const String& token, const String& environmentName) {
    appToken = token;
    environment = environmentName;
  }
  void AddParameter(const String& key, const String& value) { parameters[key] = value; }  // added to all later events
  void Track(AttributionEvent event);

  String appToken, environment, deviceId;
  Dictionary<String, String> parameters = Dictionary<String, String>::Empty();
  std::vector<AttributionEvent> events;  // the latest
};

class GameServices {
 public:
  bool isOffered = false;  // the desktop has none to show
  bool isSignedIn = false;
  void SignIn(Action<bool> answer);
  void ReportProgress(const String& achievement, double percent, Action<bool> answer);
  void ShowAchievements() { ++achievementViewCount; }

  bool acceptsSignIn = true;
  std::vector<String> failingAchievements;  // achievements whose report fails
  Dictionary<String, double> progress = Dictionary<String, double>::Empty();
  int achievementViewCount = 0;
};

class StoreReview {
 public:
  bool isOffered = false;  // the desktop has no store that asks for one
  // They answer with the error's code; null: no error. Launch a flow only after its request has succeeded.
  void RequestFlow(Action<const String&> answer);
  void LaunchFlow(Action<const String&> answer);

  String requestError, launchError;
  int launchCount = 0;
};

// The storage permission that a phone may ask the player for while the app starts.
class StoragePermission {
 public:
  void KeepAnswerIn(const String& file) { answerFile = file; }  // where the system keeps the player's answer
  bool MustWait() const { return state != 0; }
  void Request() { ++requestCount; }

  std::int32_t state = 0;  // 0 nothing to ask; 1 to be asked; 2 granted, start again; 4 refused for good; else refused
  int requestCount = 0;
  String answerFile;
};

}  // namespace velden
