#include "engine/platform/services.h"

#include <algorithm>

#include "engine/objects/world.h"

namespace velden {

static void AnswerLater(Action<> answer) {
  if (answer) World::Current().Post(std::move(answer));
}

// Drops the oldest, because a session may last for days.
template <class Event>
static void KeepLatest(std::vector<Event>& events, Event event) {
  constexpr std::size_t Most = 500;
  if (events.size() == Most) events.erase(events.begin());
  events.push_back(std::move(event));
}

void PushService::RequestToken() {
  if (!token.IsNullOrEmpty()) AnswerLater([this] { onToken.Invoke(token); });
}
void PushService::Subscribe(const String& topic, Action<> done) {
  std::erase(topics, topic);
  topics.push_back(topic);
  AnswerLater(std::move(done));
}
void PushService::Unsubscribe(const String& topic, Action<> done) {
  std::erase(topics, topic);
  AnswerLater(std::move(done));
}
std::int32_t PushService::Send(const String& channelId, LocalNotice notice) {
  // The game remembers these ids after it has ended, so an old id must not match a new notice.
  if (!_lastId) _lastId = static_cast<std::int32_t>(World::Current().startedAt / 1000 & 0x3FFFFFFF);
  notices.push_back({++_lastId, channelId, std::move(notice)});
  return _lastId;
}
void PushService::Cancel(std::int32_t id) {
  std::erase_if(notices, [id](auto& sent) { return sent.id == id; });
}

void Analytics::Log(AnalyticsEvent event) {
  if (!missing.IsNull()) throw std::runtime_error("the analytics service lacks " + missing.str());
  KeepLatest(events, std::move(event));
}

void Analytics::CheckAvailable(Action<const String&> answer) {
  AnswerLater([this, answer] { answer(missing); });
}

void Attribution::Track(AttributionEvent event) { KeepLatest(events, std::move(event)); }

void GameServices::SignIn(Action<bool> answer) {
  AnswerLater([this, answer] {
    isSignedIn = acceptsSignIn;
    answer(isSignedIn);
  });
}
void GameServices::ReportProgress(const String& achievement, double percent, Action<bool> answer) {
  bool isTaken = isSignedIn && std::find(failingAchievements.begin(), failingAchievements.end(), achievement) ==
                                   failingAchievements.end();
  if (isTaken) progress[achievement] = percent;
  AnswerLater([answer, isTaken] { answer(isTaken); });
}

void StoreReview::RequestFlow(Action<const String&> answer) {
  AnswerLater([this, answer] { answer(requestError); });
}
void StoreReview::LaunchFlow(Action<const String&> answer) {
  if (launchError.IsNull()) ++launchCount;
  AnswerLater([this, answer] { answer(launchError); });
}

}  // namespace velden
