// The background of a result if the battle has left no last picture: a sky, and the party's first tag. Its template is
// UI/QuestCommon/Prefab/ResultBackdrop.
#pragma once
#include "frame/sprites/latest_sprite.h"

namespace velden {

class ResultBackdrop : public Component {
 public:
  void Created() override;

 private:
  void ShowLeader();
  Part<AtlasImage> _leaderRiderImage{this, "_leaderRiderImg"}, _leaderTavrinImage{this, "_leaderTavrinImg"};
  LatestSprite _riderSprite, _tavrinSprite;
};

}  // namespace velden
