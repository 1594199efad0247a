// An announcement to be seen once, at home or in the shop: shows its page, and reports how the player left it.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumAnnouncementPlace : std::int32_t;

class AnnouncementNotice : public Component {
 public:
  // Shows the first one for that place, if there is any, once the screen has faded in. Ends when its page has closed.
  Task ShowDueNotice(EnumAnnouncementPlace place);

 private:
  Task FollowLink(String path);
  Task ReportReading(String announcementId, String path);

  String _announcementId = "", _followedPath = "";
  std::uint64_t _openedAt = 0;
};

}  // namespace velden
