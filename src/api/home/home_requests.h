// The calls that feed the screens around the home screen. Their answers go into the game-wide state.
#pragma once
#include "net/any_call.h"

namespace velden {

struct LoginBonusRequest {
  Ref<AnyCall> Receive() const;
};

struct SpecialPassRequest {  // the answers go to SpecialPassCommon
  Ref<AnyCall> Passes() const;
  Ref<AnyCall> BuyPass(const String& specialPassId) const;
};

struct HomeRequest {
  Ref<AnyCall> BackgroundSchedule() const;
};

struct AnnouncementRequest {
  Ref<AnyCall> Announcements() const;
  Ref<AnyCall> MarkAsRead(const String& announcementId, const String& followedPath, std::uint32_t viewSeconds) const;
};

struct ContentRequest {  // the player has seen that a content is open; `releaseStage`: 1 announced, 2 explained
  Ref<AnyCall> MarkAsViewed(const String& contentReleaseId, std::uint32_t releaseStage) const;
};

}  // namespace velden
