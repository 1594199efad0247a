// A ranking as a pyramid of its classes, with the player's place in it and the next goal. The tower and the arena show
// it. Its template is UI/Parts/Prefab/RankingPyramid: as wide as a screen's column, and as high as there is room.
#pragma once
#include "engine/ui/text_element.h"
#include "roster/thumbnails/tag_thumbnail.h"
#include "state/home/pyramid_info.h"

namespace velden {

// The steps, of equal height, up to a point.
class PyramidPicture : public Graphic {
 public:
  static constexpr int MostSteps = 10;
  int steps = 0;

  static Color ColorOf(int step);
  void Draw(const Brush& brush) override;
};

class PyramidViewBaseController : public Component {
 public:
  void SetInfo(const PyramidViewRankingInfo& info) const;

 private:
  void ShowPlayer() const;
  void SetRank(int step, int count, std::uint32_t rate) const;
  void PlaceMarks(const PyramidViewRankingInfo& info) const;

  Layout<PyramidPicture> _picture{this, "_picture"};
  Layouts<TextElement> _rankTextList{this, "_rankTextList", PyramidPicture::MostSteps};
  Layout<GameObject> _playerRankLine{this, "_playerRankLine"}, _playerRankObject{this, "_playerRankObject"};
  Layout<TextElement> _playerRankingClassText{this, "_playerRankingClassText"};
  Layout<TextElement> _playerRankText{this, "_playerRankText"}, _playerNameText{this, "_playerNameText"};
  Layout<TagThumbnailController> _tagThumbnailController{this, "_tagThumbnailController"};
  Layout<GameObject> _targetRankLine{this, "_targetRankLine"}, _targetRankObject{this, "_targetRankObject"};
  Layout<TextElement> _targetRankText{this, "_targetRankText"};
};

}  // namespace velden
