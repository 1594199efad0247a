// A unit that a skill may be aimed at: its face, its gauges, and how it takes the skill's attribute. Its template is
// UI/Battle/Prefab/TargetCard.
#pragma once
#include "battle/gauges/unit_panels.h"
#include "engine/ui/input/button.h"
#include "engine/ui/text_element.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

enum class EnumAttribute : std::int32_t;

class TargetCard : public UnitPanel {
 public:
  void FillIn() override;  // also drops the actions given to WhenChosen
  void ShowTarget(const BaseBattleUnit& unit, bool isSelectable, EnumAttribute attribute);
  void SetShown(bool isShown) const { gameObject().SetActive(isShown); }
  void WhenChosen(Action<> action) const { _button->onClick.Add(std::move(action)); }

 private:
  void ShowWeakness(const BaseBattleUnit& unit, EnumAttribute attribute) const;

  Part<Button> _button{this, "_Button"};
  Part<UnitFace> _face{this, "_face"};
  Part<GameObject> _weakMark{this, "_weakMark"};
  Part<AtlasImage> _weakAttributeIcon{this, "_WeakAttributeIcon"}, _weakTypeIcon{this, "_WeakTypeIcon"};
  Part<TextElement> _weakText{this, "_weakText"}, _unitNameText{this, "_UnitNameText"};
  Part<GameObject> _downIcon{this, "_DownIconObj"}, _disabledCover{this, "_DisableObj"};
  Part<GameObject> _selectableGlow{this, "_selectableGlow"};
};

}  // namespace velden
