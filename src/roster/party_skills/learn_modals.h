// The three windows that appear while a party skill's level is learned.
#pragma once
#include "frame/screens/modal.h"
#include "roster/build_up/parts/cost_rows.h"
#include "roster/skills/party_skill_card.h"

namespace velden {

class PartySkillLearnModal : public ModalWindow {
 public:
  Ref<bool> result = New<bool>(false);  // true if its main button was pressed
  void Open(const PartySkillInfo& info);

 protected:
  virtual void Display(const PartySkillInfo& info) = 0;
  virtual bool PlaysCancelSound() const { return !*result; }
  void OnConfirmButtonClicked();

  Part<TextElement> _titleText{this, "_titleText"};

 private:
  void CloseByButton() override;
};

// Asks whether to pay learning items for the conditions that aren't met.
class PartySkillConfirmModal : public PartySkillLearnModal {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/PartySkillConfirmModal";

 private:
  void Display(const PartySkillInfo& info) override;
  Part<PartySkillCard> _card{this, "_card"};
  Part<CostRow> _costRow{this, "_costRow"};
  Part<GameObject> _shortageText{this, "_shortageText"};
  Part<Button> _confirmButton{this, "_confirmButton"};
};

// Tells what has been learned.
class PartySkillResultModal : public PartySkillLearnModal {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/PartySkillResultModal";

 private:
  void Display(const PartySkillInfo& info) override;
  Part<PassiveSkillPanel> _panel{this, "_panel"};
  Part<GameObject> _howToSetHint{this, "_setHint"};
};

// Offers the next level. Unlike the others, it plays the cancel sound if its main button closes it, and no sound
// otherwise.
class PartySkillNextLevelModal : public PartySkillLearnModal {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/PartySkillNextLevelModal";

 private:
  void Display(const PartySkillInfo& info) override;
  bool PlaysCancelSound() const override { return *result; }
  Part<TextElement> _headerDetailText{this, "_headerDetailText"};
  Part<PartySkillCard> _card{this, "_card"};
  Part<Button> _levelUpButton{this, "_lvUpButton"};
};

}  // namespace velden
