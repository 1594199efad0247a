// A quest of the arena in its league's list. Its template is UI/Parts/Prefab/ArenaQuestRow.
#pragma once
#include "engine/ui/canvas.h"
#include "quest/parts/banner_marks.h"

namespace velden {

struct CommonQuestInfo;

class ArenaQuestRow : public MarkedBanner {
 public:
  static constexpr auto PREFAB = "UI/Parts/Prefab/ArenaQuestRow";

  // `isOpen`: the tournament is running, and the quest can be fought.
  void Set(const Ref<CommonQuestInfo>& quest, bool isOpen, bool isProficiencyCampaign);
  void ColorRecommendedPower() const;  // compared with the current party

 private:
  Part<TextElement> _chapterNameText{this, "_chapterNameText"}, _questNameText{this, "_questNameText"};
  Part<TextElement> _combatPowerText{this, "_combatPowerText"}, _scoreText{this, "_scoreText"};
  Part<GameObject> _specialRulesMark{this, "_blockRegulationObj"};
  Part<CanvasGroup> _numbers{this, "Figures"};
  Part<AtlasImage> _backgroundAtlas{this, "_bgAtlas"}, _enemyImage{this, "_enemyImage"};
  LatestSprite _background, _enemy;
  std::uint32_t _recommendedPower = 0;
};

}  // namespace velden
