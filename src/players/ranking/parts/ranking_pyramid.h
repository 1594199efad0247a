// A ranking as a tower whose stretches are its classes, with the player's place in it and the next goal. The tower and
// the arena show it. Its template is UI/Parts/Prefab/RankingPyramid: as wide as a screen's column, and as high as there
// is room.
#pragma once
#include "engine/ui/text_element.h"
#include "roster/thumbnails/tag_thumbnail.h"
#include "state/home/pyramid_info.h"

namespace velden {

class RankingPyramid : public Component {
 public:
  void Set(const PyramidPlace& info) const;

 private:
  void ShowPlayer() const;
  void PlaceClass(int step, int count, std::uint32_t rate) const;
  void PlaceMarks(const PyramidPlace& info, int count) const;

  static constexpr int MostSteps = 10;
  Layouts<TextElement> _rankTextList{this, "_rankTextList", MostSteps};
  Layout<GameObject> _playerRankLine{this, "_playerRankLine"}, _playerRankObject{this, "_playerRankObject"};
  Layout<TextElement> _playerRankingClassText{this, "_playerRankingClassText"};
  Layout<TextElement> _playerRankText{this, "_playerRankText"}, _playerNameText{this, "_playerNameText"};
  Layout<TagThumbnailController> _tagThumbnailController{this, "_tagThumbnailController"};
  Layout<GameObject> _targetRankLine{this, "_targetRankLine"}, _targetRankObject{this, "_targetRankObject"};
  Layout<TextElement> _targetRankText{this, "_targetRankText"};
};

}  // namespace velden
