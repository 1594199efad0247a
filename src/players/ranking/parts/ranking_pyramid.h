// A ranking as a tower whose stretches are its classes, with the player's place in it and the next goal. The tower and
// the arena show it. Its template is UI/Parts/Prefab/RankingPyramid: as wide as a screen's column, and as high as there
// is room.
#pragma once
#include "engine/ui/text_element.h"
#include "roster/thumbnails/tag_thumbnail.h"
#include "state/home/pyramid_content.h"

namespace velden {

class RankingPyramid : public Component {
 public:
  void Set(const PyramidContent& info) const;

 private:
  void ShowPlayer() const;
  void PlaceClass(int step, int count, std::uint32_t topShare) const;
  void PlaceMarks(const PyramidContent& info, int count) const;

  static constexpr int MostSteps = 10;
  PartList<TextElement> _rankTexts{this, "_rankTextList", MostSteps};
  Part<GameObject> _playerRankLine{this, "_playerRankLine"}, _playerRankBlock{this, "_playerRankObject"};
  Part<TextElement> _playerRankingClassText{this, "_playerRankingClassText"};
  Part<TextElement> _playerRankText{this, "_playerRankText"}, _playerNameText{this, "_playerNameText"};
  Part<TagThumbnail> _tagThumbnail{this, "_tagThumbnailController"};
  Part<GameObject> _targetRankLine{this, "_targetRankLine"}, _targetRankBlock{this, "_targetRankObject"};
  Part<TextElement> _targetRankText{this, "_targetRankText"};
};

}  // namespace velden
