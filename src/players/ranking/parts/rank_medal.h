// A place in a ranking: the first three have medals of their own. Its template is UI/Parts/Prefab/RankMedal.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

class RankMedal : public Component {
 public:
  // 0 is no rank. With `isBeyondList` it says "圏外", but the first three keep their medals.
  void Set(std::uint32_t rank, bool isBeyondList = false);

 private:
  Part<AtlasImage> _medalImage{this, "_medalImage"};
  Part<TextElement> _rankText{this, "_rankText"};
  LatestSprite _medal;
};

}  // namespace velden
