// The lines of a gacha's rates. Each is filled once. Their templates lie in UI/Parts/Prefab.
#pragma once
#include "engine/objects/fields.h"
#include "engine/ui/text_element.h"

namespace velden {

// The label of a group of prizes, whose rows become its children.
class GachaRateLabel : public Component {
 public:
  void Set(const String& labelName, bool isFirstGroup) const;  // only the first group has a heading above it

 private:
  Part<GameObject> _topLabelText{this, "_topLabelText"};
  Part<TextElement> _labelText{this, "_labelText"};
};

struct GachaPrizeMarks {
  bool isPickup = false, isOwned = false;
  bool isAnyOwned = false, isAllOwned = false;  // whether the player has any, or all, prizes of its group
};

// One prize.
class GachaRateRow : public Component {
 public:
  void Set(const String& name, const String& prob, GachaPrizeMarks marks = {}) const;

 private:
  Part<TextElement> _nameText{this, "_nameText"}, _chanceText{this, "_probText"};
  Part<GameObject> _pickupMark{this, "_pickupObj"}, _ownedMark{this, "_ownedObj"};
};

// One rarity. An empty rate is hidden with its label.
class GachaRateSummary : public Component {
 public:
  void Set(const String& stars, const String& totalPercent, const String& pickupPercent,
           const String& normalPercent) const;

 private:
  Part<TextElement> _totalRarityText{this, "_totalRarityText"}, _totalPercentText{this, "_totalPercentText"};
  Part<GameObject> _pickupBlock{this, "_pickupBlock"}, _normalBlock{this, "_normalBlock"};
  Part<TextElement> _pickupPercentText{this, "_pickupPercentText"}, _normalPercentText{this, "_normalPercentText"};
};

}  // namespace velden
