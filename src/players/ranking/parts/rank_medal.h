// A place in a ranking: the first three have medals of their own. Its template is UI/Parts/Prefab/RankMedal.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

class RankMedal : public Component {
 public:
  // Rank 0: none. With `isUnranked` it says "圏外", except for the first three.
  void Set(std::uint32_t rank, bool isUnranked = false);

 private:
  Part<AtlasImage> _medalImage{this, "_medalImage"};
  Part<TextElement> _rankText{this, "_rankText"};
  LatestSprite _medal;
};

}  // namespace velden
