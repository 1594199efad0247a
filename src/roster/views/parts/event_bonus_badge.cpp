#include "roster/views/parts/event_bonus_badge.h"

#include "engine/objects/templates.h"
#include "master/quests/event_effects.h"

namespace velden {

VELDEN_COMPONENT(EventBonusBadge)

void EventBonusBadge::SetPointIncrease(std::uint32_t rate) {
  ShowRate(rate, Kind::DROP_UP, Format("{0}%増量", rate / 100));
}

void EventBonusBadge::SetDropFactor(std::uint32_t factor) {
  ShowRate(factor, Kind::ADD_DROP, Format("報酬{0}倍", factor));
}

void EventBonusBadge::ShowRate(std::uint32_t rate, Kind kind, const String& text) {
  _categoryList.Clear();
  if (rate == 0) return gameObject().SetActive(false);
  ShowKind(kind, text);
  Restart();
}

void EventBonusBadge::SetEventCategoryList(const List<EnumEventSpecialEffectCategory>& categoryList) {
  if (categoryList.Count() == 0) return gameObject().SetActive(false);
  _categoryList = List<EnumEventSpecialEffectCategory>(categoryList.ToArray());
  ShowKind(Kind::NONE, "");
  SetEventCategoryValue(categoryList[0]);
  Restart();
}

void EventBonusBadge::SetEventCategoryValue(EnumEventSpecialEffectCategory category) {
  using enum EnumEventSpecialEffectCategory;
  String text = DisplayText(category);
  switch (category) {
    case POINT_INCREASE:
      return ShowKind(Kind::DROP_UP, text);
    case ADD_DROP:
      return ShowKind(Kind::ADD_DROP, text);
    case DAMAGE_UP:
    case PARAMETER_UP:
      return ShowKind(Kind::DAMAGE_UP, text);
    case PROGRESS_UP:
      return ShowKind(Kind::PROGRESS_UP, text);
    default:
      return;
  }
}

void EventBonusBadge::ShowKind(Kind kind, const String& text) {
  auto showIf = [kind](Kind own, GameObject& background, GameObject& icon) {
    background.SetActive(kind == own);
    icon.SetActive(kind == own);
  };
  showIf(Kind::DROP_UP, *_dropUpBackground, *_dropUpPlusIcon);
  showIf(Kind::DAMAGE_UP, *_damageUpBackground, *_damageUpArrowIcon);
  showIf(Kind::ADD_DROP, *_addDropBackground, *_addDropPlusIcon);
  showIf(Kind::PROGRESS_UP, *_progressUpBackground, *_progressUpPlusIcon);
  _effectText->text = text;
}

void EventBonusBadge::Enabled() {
  if (_categoryList.Count() > 1) Restart();
}

// When it is switched off, the animator returns to "Stay" by itself.
void EventBonusBadge::Restart() {
  _cycle.Stop();
  if (!IsActive()) return;
  _animator->ResetTriggers();
  if (_categoryList.Count() > 1)
    _cycle = StartTask(Cycle());
  else
    _animator->SetTrigger("Stay");
}

Task EventBonusBadge::Cycle() {
  for (int index = 0;; index = (index + 1) % _categoryList.Count()) {
    SetEventCategoryValue(_categoryList[index]);
    co_await NextFrame();  // an animator that is switched on with the badge starts again
    _animator->SetTrigger("In");
    co_await NextFrame();
    while (!_animator->IsIn("Stay")) co_await NextFrame();
    co_await Seconds(SecondsPerCategory);
    _animator->SetTrigger("Out");
    while (!_animator->IsIn("Wait")) co_await NextFrame();
  }
}

}  // namespace velden
