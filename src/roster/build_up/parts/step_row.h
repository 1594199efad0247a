// A step of a build-up in its table: what it reaches and brings, what it costs, and why it can't be chosen.
#pragma once
#include "roster/items/item_amount.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

struct BuildupStep;

// Formerly Package021Controller.
class BuildupStepRow : public Component {
 public:
  void Set(const BuildupStep& step);
  void SetSelected(bool isSelected) const { _blockSelectedObj->SetActive(isSelected); }

 private:
  void SetLevel(const BuildupStep& step) const;
  void SetGains(const BuildupStep& step) const;
  void SetCosts(const BuildupStep& step) const;
  void SetLevelEffect(const BuildupStep& step);
  void SetPotentialEffect(const BuildupStep& step) const;
  void SetReward(const BuildupStep& step) const;
  void SetStatus(const BuildupStep& step) const;

  Layout<TextElement> _kindText{this, "_kindText"}, _levelText{this, "_levelText"};
  Layout<TextElement> _opensText{this, "_opensText"};  // in place of the gains
  Layout<Image> _medalImage{this, "_medalImage"};
  Layout<GameObject> _blockGainsObj{this, "_blockGainsObj"};
  Layouts<TextElement> _paramTexts{this, "_paramTexts", 5};

  Layouts<ItemAmountController> _materialAmounts{this, "_materialAmounts", 4};
  Layouts<AnyThumbnailController> _extraMaterials{this, "_extraMaterials", 2};
  Layout<GameObject> _levelupRewardObj{this, "_levelupRewardObj"};
  Layout<AnyThumbnailController> _levelupRewardThumbnail{this, "_levelupRewardThumbnail"};

  // The skill that is learned at this level.
  Layout<GameObject> _blockEffectObj{this, "_blockEffectObj"};
  Layout<TextElement> _skillNameText{this, "_skillNameText"};
  Layout<TextElement> _skillKindText{this, "_skillKindText"};
  Layout<Image> _skillBackground{this, "_skillBackground"};
  Layout<AtlasImage> _skillIconImage{this, "_skillIconImage"}, _skillAttributeIcon{this, "_skillAttributeIcon"};
  LatestSprite _skillIcon;
  Layout<GameObject> _combatPowerSkillMark{this, "_combatPowerSkillMark"};

  Layout<GameObject> _blockPotentialEffectObj{this, "_blockPotentialEffectObj"};
  Layout<TextElement> _potentialEffectNameText{this, "_potentialEffectNameText"};
  Layout<TextElement> _potentialEffectAmountText{this, "_potentialEffectAmountText"};
  Layout<GameObject> _specialVoiceMark{this, "_specialVoiceMark"};

  Layout<GameObject> _blockStatusObj{this, "_blockStatusObj"}, _blockSelectedObj{this, "_blockSelectedObj"};
  Layout<GameObject> _blockLockObj{this, "_blockLockObj"}, _lockMaterialObj{this, "_lockMaterialObj"};
  Layout<GameObject> _lockBreakObj{this, "_lockBreakObj"};
  Layout<TextElement> _lockBreakText{this, "_lockBreakText"};
};

}  // namespace velden
