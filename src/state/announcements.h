// Announcements of the servers, each shown once. The device keeps the ids of those that the player has read.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumAnnouncementPlace : std::int32_t;
struct CommonAnnouncement;

struct Announcements {
  static constexpr auto ReadIdsFile = "offerWallRead.dat";
  // The most important one to show at this place now, or null.
  static Ref<CommonAnnouncement> DueAnnouncement(EnumAnnouncementPlace place);
  static void MarkAsRead(const String& announcementId);
};

}  // namespace velden
