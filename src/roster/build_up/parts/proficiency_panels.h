// The panels that show a kind's proficiency. Their templates are in UI/Parts/Prefab.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/input/slider.h"
#include "roster/cards/resistance_panel.h"
#include "roster/cards/tag_image.h"
#include "roster/cards/type_panel.h"

namespace velden {

struct LevelBonus;

// The headline: the level and the kind's name. Formerly UiParts098Controller.
class ProficiencyHeadline : public Component {
 public:
  void Set(const TavrinProficiencyInfo& info, bool showsLevel) const;

 private:
  Layout<GameObject> _tavrinProficiencyIconObj{this, "_tavrinProficiencyIconObj"};
  Layout<TextElement> _levelText{this, "_levelText"}, _tavrinNameText{this, "_tavrinNameText"};
};

// The way to the next level, or the mark of the cap. Formerly UiParts096Controller.
class ProficiencyGauge : public Component {
 public:
  void Set(const TavrinProficiencyInfo& info) const;

 private:
  Layout<Slider> _levelGaugeSlider{this, "_levelGaugeSlider"};
  Layout<GameObject> _levelMaxObj{this, "_levelMaxObj"}, _nextLevelObj{this, "_nextLevelObj"};
  Layout<TextElement> _nextLevelText{this, "_nextLevelText"};
};

// The headline over the gauge. Formerly Package119Controller.
class ProficiencyProfile : public Component {
 public:
  void Set(const TavrinProficiencyInfo& info, bool showsLevel) const;
  void SetShown(bool isShown) const;

 private:
  Layout<ProficiencyHeadline> _headline{this, "_headline"};
  Layout<ProficiencyGauge> _levelGauge{this, "_levelGauge"};
};

// What the two large panels share: the face, the profile and the five bonuses.
class ProficiencyPanel : public Component {
 protected:
  bool SetKind(const Ref<TavrinProficiencyInfo>& info, bool showsLevel) const;  // false: there is none to show

 private:
  Layout<TagImage> _tavrinFace{this, "_tavrinFace"};
  Layout<ProficiencyProfile> _profileController{this, "_profileController"};
  Layout<GameObject> _paramObj{this, "_paramObj"};
  Layouts<TextElement> _paramTexts{this, "_paramTexts", 5};  // HP, attack, defense, intelligence, speed
};

// Above the table of a kind's levels. Formerly Package115Controller.
class ProficiencyHeader : public ProficiencyPanel {
 public:
  Action<> OnSharersClicked;

  void Set(const Ref<TavrinProficiencyInfo>& info) const;  // it hides the button
  void ShowSharersButton(bool isShown) const;
  void Created() override;

 private:
  Optional<Button> _sharersButton{this, "_sharersButton"};
};

// Of the kind that is selected in the list. Formerly Package116Controller.
class ProficiencyDetail : public ProficiencyPanel {
 public:
  void Set(const Ref<TavrinProficiencyInfo>& info) const;  // null: none is

 private:
  Layout<TypePanel> _typePanel{this, "_typePanel"};
  Layout<ResistancePanel> _resistancePanel{this, "_resistancePanel"};
  Layout<ProficiencyLevel> _proficiencyLevelText{this, "_proficiencyLevelText"};
  Layout<TextElement> _combatPowerValue{this, "_combatPowerValue"};
  Layout<GameObject> _statusObj{this, "_statusObj"}, _unselectedObj{this, "_unselectedObj"};
};

// What one level brings, and whether it is reached or locked. Formerly Package114Controller.
class ProficiencyLevelRow : public Component {
 public:
  void Set(const LevelBonus& bonus) const;

 private:
  Layout<TextElement> _levelText{this, "_levelText"}, _lockText{this, "_lockText"};
  Layouts<TextElement> _paramTexts{this, "_paramTexts", 5};
  Layout<GameObject> _blockEffectObj{this, "_blockEffectObj"};  // from here on, transfers are free
  Layout<GameObject> _blockStatusObj{this, "_blockStatusObj"}, _blockLockObj{this, "_blockLockObj"};
};

}  // namespace velden
