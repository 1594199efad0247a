// A unit that a skill may be aimed at: its face, its gauges, and how it takes the skill's attribute. Its template is
// UI/Battle/Prefab/TargetCard.
#pragma once
#include "battle/gauges/unit_status.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

enum class EnumAttribute : std::int32_t;

// Formerly Package041Controller.
class TargetCard : public UnitPanel {
 public:
  void FillIn() override;  // also forgets the listeners
  void ShowTarget(const BaseBattleUnit& unit, bool isSelectable, EnumAttribute attribute);
  void SetShown(bool isShown) const { gameObject().SetActive(isShown); }
  void WhenChosen(Action<> action) const { _Button->onClick.Add(std::move(action)); }

 private:
  void ShowWeakness(const BaseBattleUnit& unit, EnumAttribute attribute) const;

  Layout<Button> _Button{this, "_Button"};
  Layout<UnitFace> _face{this, "_face"};
  Layout<GameObject> _weakMark{this, "_weakMark"};
  Layout<AtlasImage> _WeakAttributeIcon{this, "_WeakAttributeIcon"}, _WeakTypeIcon{this, "_WeakTypeIcon"};
  Layout<TextElement> _weakText{this, "_weakText"}, _UnitNameText{this, "_UnitNameText"};
  Layout<GameObject> _DownIconObj{this, "_DownIconObj"}, _DisableObj{this, "_DisableObj"};
  Layout<GameObject> _selectableGlow{this, "_selectableGlow"};
};

}  // namespace velden
