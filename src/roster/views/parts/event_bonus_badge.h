// The badge that names an event's bonus on a reward or a tag. Its template is UI/Parts/Prefab/EventBonusBadge.
#pragma once
#include "engine/motion/animator.h"
#include "engine/ui/text_element.h"

namespace velden {

enum class EnumEventSpecialEffectCategory : std::int32_t;

class EventBonusBadge : public Component {
 public:
  static constexpr float SecondsPerCategory = 1;  // where several take turns

  // A rate of 0, or an empty list, switches the badge off.
  void SetPointIncrease(std::uint32_t rate);  // per 10,000
  void SetDropFactor(std::uint32_t factor);
  void SetEventCategoryList(const List<EnumEventSpecialEffectCategory>& categoryList);  // several take turns
  void SetEventCategoryValue(EnumEventSpecialEffectCategory category);

  void Enabled() override;

 private:
  enum class Kind { NONE, DROP_UP, DAMAGE_UP, ADD_DROP, PROGRESS_UP };
  void ShowRate(std::uint32_t rate, Kind kind, const String& text);
  void ShowKind(Kind kind, const String& text);
  void Restart();
  Task Cycle();

  Part<GameObject> _dropUpBackground{this, "_dropUpBG"}, _dropUpPlusIcon{this, "_dropUpPlusIcon"};
  Part<GameObject> _damageUpBackground{this, "_damageUpBG"}, _damageUpArrowIcon{this, "_damageUpAllowIcon"};
  Part<GameObject> _addDropBackground{this, "_addDropBG"}, _addDropPlusIcon{this, "_addDropPlusIcon"};
  Part<GameObject> _progressUpBackground{this, "_progressUpBG"}, _progressUpPlusIcon{this, "_progressUpPlusIcon"};
  Part<TextElement> _effectText{this, "_effectText"};
  Part<Animator> _animator{this, "_animator"};
  List<EnumEventSpecialEffectCategory> _categoryList = List<EnumEventSpecialEffectCategory>::Empty();
  StartedTask _cycle;
};

}  // namespace velden
