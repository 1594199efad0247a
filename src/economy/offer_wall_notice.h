// An announcement that the servers want seen once, at home or in the shop: its page, and the report of how it was left.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumOfferWallDisplayLocationType : std::int32_t;

class OfferWallNotice : public Component {
 public:
  // Shows the first one for that place, if there is any, once the screen has faded in. Over when its page has closed.
  Task ShowDueNotice(EnumOfferWallDisplayLocationType location);

 private:
  Task FollowLink(String jumpScheme);
  Task ReportReading(String offer_id, String scheme);

  String _offerId = "", _offerJumpScheme = "";
  std::uint64_t _offerWallBrowseStartTime = 0;
};

}  // namespace velden
