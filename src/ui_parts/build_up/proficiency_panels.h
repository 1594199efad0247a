// The panels that show a kind's proficiency. Their templates are in UI/Parts/Prefab.
#pragma once
#include "engine/ui/input/button.h"
#include "engine/ui/input/slider.h"
#include "ui_parts/party/resistance_panel.h"
#include "ui_parts/party/tag_image.h"
#include "ui_parts/party/type_panel.h"

namespace velden {

struct TavrinProficiencyLevelBonusParam;

// The headline: the level and the kind's name.
class UiParts098Controller : public Component {
 public:
  void Set(const TavrinProficiencyInfo& info, bool dispLevel) const;

 private:
  Layout<GameObject> _tavrinProficiencyIconObj{this, "_tavrinProficiencyIconObj"};
  Layout<TextElement> _levelText{this, "_levelText"}, _tavrinNameText{this, "_tavrinNameText"};
};

// The way to the next level, or the mark of the cap.
class UiParts096Controller : public Component {
 public:
  void Set(const TavrinProficiencyInfo& info) const;

 private:
  Layout<Slider> _levelGaugeSlider{this, "_levelGaugeSlider"};
  Layout<GameObject> _levelMaxObj{this, "_levelMaxObj"}, _nextLevelObj{this, "_nextLevelObj"};
  Layout<TextElement> _nextLevelText{this, "_nextLevelText"};
};

// ProficiencyProfile: the headline over the gauge.
class Package119Controller : public Component {
 public:
  void Set(const TavrinProficiencyInfo& info, bool dispLevel) const;
  void SetShown(bool isShown) const;

 private:
  Layout<UiParts098Controller> _headlineController{this, "_headlineController"};
  Layout<UiParts096Controller> _levelGaugeController{this, "_levelGaugeController"};
};

// What the two large panels share: the face, the profile and the five bonuses.
class ProficiencyPanel : public Component {
 protected:
  bool SetKind(const Ref<TavrinProficiencyInfo>& info, bool dispLevel) const;  // false: there is none to show

 private:
  Layout<UiParts012Controller> _characterTavrinController{this, "_characterTavrinController"};
  Layout<Package119Controller> _profileController{this, "_profileController"};
  Layout<GameObject> _paramObj{this, "_paramObj"};
  Layouts<TextElement> _paramTexts{this, "_paramTexts", 5};  // HP, attack, defense, intelligence, speed
};

// ProficiencyHeader: above the table of a kind's levels.
class Package115Controller : public ProficiencyPanel {
 public:
  Action<> Btn023OnClickedAction;

  void Set(const Ref<TavrinProficiencyInfo>& info) const;  // it hides the button
  void SetBtn023Enable(bool isEnable) const;
  void Created() override;

 private:
  Optional<Button> _btn023{this, "_btn023"};
};

// ProficiencyDetail: of the kind that is selected in the list.
class Package116Controller : public ProficiencyPanel {
 public:
  void Set(const Ref<TavrinProficiencyInfo>& info) const;  // null: none is

 private:
  Layout<Package100Controller> _rollInfoController{this, "_rollInfoController"};
  Layout<Package101Controller> _tavrinProficiencyResistController{this, "_tavrinProficiencyResistController"};
  Layout<UiParts097Controller> _tavrinProficiencyLevelController{this, "_tavrinProficiencyLevelController"};
  Layout<TextElement> _cpText{this, "_cpText"};
  Layout<GameObject> _statusObj{this, "_statusObj"}, _unselectedObj{this, "_unselectedObj"};
};

// ProficiencyLevelRow: what one level brings, and whether it is reached or locked.
class Package114Controller : public Component {
 public:
  void Set(const TavrinProficiencyLevelBonusParam& param) const;

 private:
  Layout<TextElement> _levelText{this, "_levelText"}, _lockText{this, "_lockText"};
  Layouts<TextElement> _paramTexts{this, "_paramTexts", 5};
  Layout<GameObject> _blockEffectObj{this, "_blockEffectObj"};  // from here on, transfers are free
  Layout<GameObject> _blockStatusObj{this, "_blockStatusObj"}, _blockLockObj{this, "_blockLockObj"};
};

}  // namespace velden
