// The panels that show the proficiency with a species of tavrin. Their templates are in UI/Parts/Prefab.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/input/slider.h"
#include "roster/cards/resistance_panel.h"
#include "roster/cards/tag_image.h"
#include "roster/cards/type_panel.h"

namespace velden {

struct LevelBonus;

// The headline: the level and the species' name.
class ProficiencyHeadline : public Component {
 public:
  void Set(const TavrinProficiencyInfo& info, bool showsLevel) const;

 private:
  Part<GameObject> _proficiencyIcon{this, "_tavrinProficiencyIconObj"};
  Part<TextElement> _levelText{this, "_levelText"}, _tavrinNameText{this, "_tavrinNameText"};
};

// A gauge up to the next level, or a mark that the cap is reached.
class ProficiencyGauge : public Component {
 public:
  void Set(const TavrinProficiencyInfo& info) const;

 private:
  Part<Slider> _levelGaugeSlider{this, "_levelGaugeSlider"};
  Part<GameObject> _maxLevelMark{this, "_levelMaxObj"}, _nextLevelBlock{this, "_nextLevelObj"};
  Part<TextElement> _nextLevelText{this, "_nextLevelText"};
};

// The headline over the gauge.
class ProficiencyProfile : public Component {
 public:
  void Set(const TavrinProficiencyInfo& info, bool showsLevel) const;
  void SetShown(bool isShown) const;

 private:
  Part<ProficiencyHeadline> _headline{this, "_headlineController"};
  Part<ProficiencyGauge> _levelGauge{this, "_levelGaugeController"};
};

// What the two large panels share: the face, the profile and the five bonuses.
class ProficiencyPanel : public Component {
 protected:
  bool SetSpecies(const Ref<TavrinProficiencyInfo>& info, bool showsLevel) const;  // false if no species is set

 private:
  Part<TagImage> _tavrinFace{this, "_characterTavrinController"};
  Part<ProficiencyProfile> _profile{this, "_profileController"};
  Part<GameObject> _paramBlock{this, "_paramObj"};
  PartList<TextElement> _paramTexts{this, "_paramTexts", 5};  // HP, attack, defense, intelligence, speed
};

// Stands above the table of a species' levels.
class ProficiencyHeader : public ProficiencyPanel {
 public:
  Action<> OnSharersClicked;

  void Set(const Ref<TavrinProficiencyInfo>& info) const;  // also hides the sharers' button
  void ShowSharersButton(bool isShown) const;
  void Created() override;

 private:
  OptionalPart<Button> _sharersButton{this, "_sharersButton"};
};

// Shows the species that is selected in the list.
class ProficiencyDetail : public ProficiencyPanel {
 public:
  void Set(const Ref<TavrinProficiencyInfo>& info) const;  // null if none is selected

 private:
  Part<TypePanel> _typePanel{this, "_rollInfoController"};
  Part<ResistancePanel> _resistancePanel{this, "_tavrinProficiencyResistController"};
  Part<ProficiencyLevel> _proficiencyLevelText{this, "_tavrinProficiencyLevelController"};
  Part<TextElement> _combatPowerValue{this, "_cpText"};
  Part<GameObject> _statusBlock{this, "_statusObj"}, _unselectedNote{this, "_unselectedObj"};
};

// What one level brings, and whether it is reached or locked.
class ProficiencyLevelRow : public Component {
 public:
  void Set(const LevelBonus& bonus) const;

 private:
  Part<TextElement> _levelText{this, "_levelText"}, _lockText{this, "_lockText"};
  PartList<TextElement> _paramTexts{this, "_paramTexts", 5};
  Part<GameObject> _effectBlock{this, "_blockEffectObj"};  // from here on, transfers are free
  Part<GameObject> _reachedMark{this, "_blockStatusObj"}, _lockBlock{this, "_blockLockObj"};
};

}  // namespace velden
