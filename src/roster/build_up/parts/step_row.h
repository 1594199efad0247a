// The row of a build-up's step: what it reaches and brings, what it costs, and why it can't be chosen.
#pragma once
#include "roster/items/item_icon_amount.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

struct BuildupStep;

class BuildupStepRow : public Component {
 public:
  void Set(const BuildupStep& step);
  void SetSelected(bool isSelected) const { _selectedFrame->SetActive(isSelected); }

 private:
  void SetLevel(const BuildupStep& step) const;
  void SetGains(const BuildupStep& step) const;
  void SetCosts(const BuildupStep& step) const;
  void SetLearnedSkill(const BuildupStep& step);
  void SetPotentialEffect(const BuildupStep& step) const;
  void SetReward(const BuildupStep& step) const;
  void SetStatus(const BuildupStep& step) const;

  Part<TextElement> _kindText{this, "_kindText"}, _levelText{this, "_levelText"};
  Part<TextElement> _opensText{this, "_opensText"};  // shown in place of the gains
  Part<Image> _medalImage{this, "_medalImage"};
  Part<GameObject> _gainsBlock{this, "_blockGainsObj"};
  PartList<TextElement> _paramTexts{this, "_paramTexts", 5};

  PartList<ItemIconAmount> _materialAmounts{this, "_baseItemControllerArray", 4};
  PartList<AnyThumbnail> _extraMaterials{this, "_otherItemControllerArray", 2};
  Part<GameObject> _levelUpRewardBlock{this, "_levelupRewardObj"};
  Part<AnyThumbnail> _levelUpRewardThumbnail{this, "_levelupRewardThumbnail"};

  // The skill that is learned at this level.
  Part<GameObject> _effectBlock{this, "_blockEffectObj"};
  Part<TextElement> _skillNameText{this, "_effectDetailText"};
  Part<TextElement> _skillKindText{this, "_effectTypeText"};
  Part<Image> _skillBackground{this, "_bgEfBlockImage"};
  Part<AtlasImage> _skillIconImage{this, "_icoEfBlockImage"}, _skillAttributeIcon{this, "_icoEfAttributeImage"};
  LatestSprite _skillIcon;
  Part<GameObject> _combatPowerSkillMark{this, "_bgEfBlockCombatPowerPassiveIconObj"};

  Part<GameObject> _potentialEffectBlock{this, "_blockPotentialEffectObj"};
  Part<TextElement> _potentialEffectNameText{this, "_potentialEffectNameText"};
  Part<TextElement> _potentialEffectAmountText{this, "_potentialEffectAmountText"};
  Part<GameObject> _specialVoiceMark{this, "_trustAddSpecialVoiceObj"};

  Part<GameObject> _reachedMark{this, "_blockStatusObj"}, _selectedFrame{this, "_blockSelectedObj"};
  Part<GameObject> _lockBlock{this, "_blockLockObj"}, _shortageMark{this, "_lockMaterialObj"};
  Part<GameObject> _lockReasonBlock{this, "_lockBreakObj"};
  Part<TextElement> _lockReasonText{this, "_lockBreakText"};
};

}  // namespace velden
