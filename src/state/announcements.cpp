#include "state/announcements.h"

#include "api/home/home.h"
#include "basics/utility.h"
#include "state/home_state.h"
#include "state/velden_manager.h"
#include "storage/local_save_manager.h"

namespace velden {
namespace {

// The ids of the announcements that were read, joined by commas.
String LoadReadIds() { return LocalSaveManager::Load(Announcements::ReadIdsFile, LocalSaveManager::SavePath()); }

}  // namespace

Ref<CommonAnnouncement> Announcements::DueAnnouncement(EnumAnnouncementPlace place) {
  std::uint64_t now = Utility::GetServerTimeNow();
  auto read = LoadReadIds().Split(",");
  Ref<CommonAnnouncement> first;
  for (auto& announcement : VeldenManager::state->home->announcements) {
    bool isDue = announcement->DisplayPlace == static_cast<std::uint32_t>(place) && announcement->StartDate <= now &&
                 now < announcement->EndDate && !read.Contains(announcement->AnnouncementId);
    if (isDue && (!first || announcement->Priority > first->Priority)) first = announcement;
  }
  return first;
}

void Announcements::MarkAsRead(const String& announcementId) {
  VeldenManager::state->home->announcements.RemoveAll(
      [&](auto& announcement) { return announcement->AnnouncementId == announcementId; });
  String ids = LoadReadIds();
  ids = ids.IsNullOrEmpty() ? announcementId : ids + "," + announcementId;
  LocalSaveManager::TrySave(ReadIdsFile, ids.view(), LocalSaveManager::SavePath());
}

}  // namespace velden
