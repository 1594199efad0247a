// The calls that feed the screens around the home screen. Their answers go into the game-wide state.
#pragma once
#include "net/any_call.h"

namespace velden {

struct LoginBonusRequest {
  static Ref<AnyCall> Receive();
};

struct SpecialPassRequest {  // the answers go to SpecialPassCommon
  static Ref<AnyCall> Passes();
  static Ref<AnyCall> BuyPass(const String& specialPassId);
};

struct HomeRequest {
  static Ref<AnyCall> BackgroundSchedule();
};

struct AnnouncementRequest {
  static Ref<AnyCall> Announcements();
  static Ref<AnyCall> MarkAsRead(const String& announcementId, const String& followedPath, std::uint32_t viewSeconds);
};

struct ContentRequest {  // the player has seen that a content is open; `releaseStage`: 1 announced, 2 explained
  static Ref<AnyCall> MarkAsViewed(const String& contentReleaseId, std::uint32_t releaseStage);
};

}  // namespace velden
