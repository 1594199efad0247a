// The names of passive skills and event bonuses, which pop up when these take effect.
#pragma once
#include <deque>

#include "battle/gauges/unit_face.h"
#include "combat/units/event_bonus.h"
#include "engine/objects/templates.h"

namespace velden {

class BattlePassiveSkill;

// One name. Its template is UI/Battle/Prefab/PassiveLabel. It stands still unless a pop area moves it.
class PassiveLabel : public Component {
 public:
  enum class TYPE { WITH_FACE, WITHOUT_FACE };  // without: on the unit's own gauge or card

  void ShowPassive(const BaseBattleUnit& unit, const BattlePassiveSkill& skill, TYPE type);
  void ShowEventBonus(const BaseBattleUnit& unit, const BattleUnitEventBonus::Bonus& effect, TYPE type);
  void Hide() { gameObject().SetActive(false); }

 private:
  void Setup(const BaseBattleUnit& unit, const String& name, PASSIVE_ICON_TYPE iconType, TYPE type);

  Part<Image> _plate{this, "_plate"};
  Part<UnitFace> _riderFace{this, "_riderIcon"};
  Part<AtlasImage> _kindIcon{this, "_kindIcon"};
  Part<GameObject> _specialIcon{this, "_specialIcon"}, _combatPowerIcon{this, "_combatPowerIcon"};
  Part<GameObject> _changeIcon{this, "_changeIconObj"};
  Part<TextElement> _skillName{this, "_skillName"};
};

// An area where names pop up one at a time, each moving the earlier ones on by a slot. Its labels are reused.
class PassivePops : public Component {
 public:
  using Label = PassiveLabel;
  static constexpr float SecondsBetweenPops = 0.7f, SecondsShown = 1, MoveSeconds = 0.2f;
  static constexpr int TurnSlots = 3, UsualSlots = 4;

  Setting<bool> keepsLabels{this, "isTurn", false};  // its labels stay until HideAll
  Setting<Vector2> slotStep{this, "slotStep", {0, 64}};
  Setting<float> slideFrom{this, "slideFrom", -80};

  void QueuePassive(const BaseBattleUnit& unit, const BattlePassiveSkill& skill);  // unless it is queued already
  void QueueEventBonus(const BaseBattleUnit& unit, const BattleUnitEventBonus::Bonus& effect);
  bool ArePopsGone() const { return AreAllIn(STATE::GONE); }
  bool AreTurnPopsStill() const { return AreAllIn(STATE::KEPT); }
  void HideAll();
  void Update() override;

 private:
  enum class STATE { GONE, MOVING, STAYING, LEAVING, KEPT };
  struct Pop {
    Label* label;
    STATE state = STATE::GONE;
    int slot = 0;
    float timer = 0;  // seconds in its state

    void Enter(STATE next);
  };
  struct WaitingPassive {
    const BaseBattleUnit* unit;
    const BattlePassiveSkill* skill;
  };
  struct WaitingBonus {
    const BaseBattleUnit* unit;
    BattleUnitEventBonus::Bonus effect;
  };
  bool AreAllIn(STATE state) const;  // nothing waits, and each label is in this state or gone
  void LetOutNext();
  void PushOn(Pop& pop) const;
  void Move(Pop& pop) const;

  Template<Label> _label{this, "_label", "UI/Battle/Prefab/PassiveLabel"};
  std::vector<Pop> _pops;
  std::deque<WaitingPassive> _waitingPassives;
  std::deque<WaitingBonus> _waitingBonuses;
  float _secondsUntilNextPop = 0;
};

}  // namespace velden
