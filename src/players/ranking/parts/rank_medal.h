// A place in a ranking: the first three have medals of their own. Its template is UI/Parts/Prefab/RankMedal.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

class RankMedal : public Component {
 public:
  void Set(std::uint32_t rank, bool isOutOfRange = false);  // 0: none; out of range: "圏外", but for the first three

 private:
  Layout<AtlasImage> _medalImage{this, "_medalImage"};
  Layout<TextElement> _rankText{this, "_rankText"};
  LatestSprite _medal;
};

}  // namespace velden
