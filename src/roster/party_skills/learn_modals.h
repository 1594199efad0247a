// The three windows on the way of learning a party skill's level.
#pragma once
#include "frame/screens/modal.h"
#include "roster/build_up/parts/cost_rows.h"
#include "roster/skills/party_skill_card.h"

namespace velden {

// Opened as a SubScreen, which takes its way back off the stack.
class PartySkillLearnModal : public VeldenModalBaseController {
 public:
  // `onConfirmed` is called when its main button is pressed.
  void Open(const PartySkillInfo& info, Action<> onConfirmed);

 protected:
  virtual void Display(const PartySkillInfo& info) = 0;
  virtual bool ClosesWithSound() const { return !_isConfirmed; }
  void OnConfirmButtonClicked();

  Layout<TextElement> _titleText{this, "_titleText"};
  bool _isConfirmed = false;

 private:
  static Task GoBack(Ptr<PartySkillLearnModal> modal);
  void Close();
  Action<> _onConfirmed;
};

// Asks whether learning items shall pay for the conditions that don't hold.
class BuildupCharacteristicAcquiredYesNoModalController : public PartySkillLearnModal {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/PartySkillConfirmModal";

 private:
  void Display(const PartySkillInfo& info) override;
  Layout<PartySkillCard> _card{this, "_card"};
  Layout<CostRow> _costRow{this, "_costRow"};
  Layout<GameObject> _shortageText{this, "_shortageText"};
  Layout<Button> _confirmButton{this, "_confirmButton"};
};

// Tells what has been learned.
class BuildupCharacteristicAcquiredFixModalController : public PartySkillLearnModal {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/PartySkillResultModal";

 private:
  void Display(const PartySkillInfo& info) override;
  Layout<PassiveSkillPanel> _panel{this, "_panel"};
};

// Offers the next level.
class BuildupCharacteristicAcquiredNewModalController : public PartySkillLearnModal {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/PartySkillNextLevelModal";

 private:
  void Display(const PartySkillInfo& info) override;
  bool ClosesWithSound() const override { return _isConfirmed; }
  Layout<TextElement> _headerDetailText{this, "_headerDetailText"};
  Layout<PartySkillCard> _card{this, "_card"};
  Layout<Button> _lvUpButton{this, "_lvUpButton"};
};

}  // namespace velden
