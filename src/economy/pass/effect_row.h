// One benefit of a special pass, with its value, or marked as missing. Its template is UI/Parts/Prefab/PassEffectRow.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

enum class EnumSpecialPassEffectType : std::int32_t;
struct ItemSetRecord;

using PassPresents = List<Ref<ItemSetRecord>>;

class PassEffectRow : public Component {
 public:
  VELDEN_ENUM_IN(Benefit, EVERY_DAY_PRESENT, QUEST_SKIP, REWARD_UP, PROFICIENCY_UP, ZUVE_POINT_DISCOUNT, MAX)
  static constexpr int BenefitCount = static_cast<int>(Benefit::MAX);

  void SetEffect(EnumSpecialPassEffectType effectType, std::uint32_t effectValue) const;  // any but the presents
  void LabelSkipsAsExtra() const;                         // in addition to those that everybody has
  void SetEveryDayPresent(const PassPresents& itemList);  // null: none

 private:
  void Clear() const;
  void Show(Benefit type, bool isGiven, const String& effectText) const;
  static Task ShowPresents(PassPresents presents);

  PartList<GameObject> _effectIcons{this, "_effectIconObj", BenefitCount};  // the first is the present's thumbnail
  Part<TextElement> _effectLabelText{this, "_effectLabelText"}, _effectText{this, "_effectText"};
  Part<GameObject> _noEffectNote{this, "_effectNothingObj"};
  Part<Button> _detailButton{this, "_detailButton"};
};

}  // namespace velden
