// Announcements of the servers, each shown once. The device keeps the ids of those that the player has read.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumAnnouncementPlace : std::int32_t;
struct OutputOfferWallList_ScheduleClass;

// Formerly in VeldenManager.
struct Announcements {
  static constexpr auto ReadIdsFile = "offerWallRead.dat";
  // The most important one that is to be shown there now, or null.
  static Ref<OutputOfferWallList_ScheduleClass> DueAnnouncement(EnumAnnouncementPlace type);
  static void MarkAsRead(const String& announcementId);
};

}  // namespace velden
