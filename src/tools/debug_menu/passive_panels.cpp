// Looks into the passive skills of a running battle, and changes nothing.
#include <algorithm>
#include <set>

#include "basics/id.h"
#include "basics/utility.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_units.h"
#include "engine/ui/input/dropdown.h"
#include "master/battle/conditions.h"
#include "master/battle/passive_skills.h"
#include "tools/debug_menu/debug_menu.h"

namespace velden {
namespace {

void FillWith(Dropdown& list, std::vector<String> options, int chosen = 0) {
  list.SetOptions(Array<String>(std::move(options)));
  list.SetValueWithoutNotify(chosen);
}

// All conditions of a table, with the one that the skill has.
template <class Table>
void ShowCondition(Dropdown& list, const String& id) {
  std::vector<String> ids = {NoId};
  for (auto& row : Table::Instance().Records())
    if (ids.back() != row.Id && IsId(row.Id)) ids.push_back(row.Id);
  auto own = std::ranges::find(ids, id);
  FillWith(list, ids, own == ids.end() ? 0 : static_cast<int>(own - ids.begin()));
}

String NameOf(const BaseBattleUnit& unit) { return Format("No.{0}:{1}", unit.UnitNo, unit.UnitName); }

template <class... Tables>
Ref<MasterBattlePassiveSkillRiderRecord> RowOf(const String& skillId) {
  Ref<MasterBattlePassiveSkillRiderRecord> row;
  ((row || !Tables::Instance().ContainsKey(skillId) || (row = Tables::Instance().Get(skillId))), ...);
  return row;
}

}  // namespace

class DebugPassivePanel : public Component {
 protected:
  virtual String EffectSetIdOf(const MasterBattlePassiveEffectRecord& effect) const { return effect.SetId; }
  virtual void ShowEffect(const MasterBattlePassiveEffectRecord* effect) {
    std::vector<String> timings;
    for (int i = 0; i < static_cast<int>(EnumBattleTiming::MAX); ++i)
      timings.push_back(Utility::GetEnumDescription(static_cast<EnumBattleTiming>(i)));
    FillWith(*_timingDropdown, std::move(timings), effect ? static_cast<int>(effect->TimingId) : 0);
    ShowCondition<MasterBattleConditionPackage>(*_conditionDropdown, effect ? effect->ConditionSetId : String(""));
  }

  Part<Dropdown> _unitDropdown{this, "_unitDropdown"}, _passiveDropdown{this, "_passiveDropdown"},
      _conditionDropdown{this, "_conditionDropdown"}, _onConditionDropdown{this, "_onConditionDropdown"},
      _offConditionDropdown{this, "_offConditionDropdown"};
  OptionalPart<Dropdown> _timingDropdown{this, "_timingDropdown"};

 private:
  struct Passive {
    Ref<MasterBattlePassiveSkillRiderRecord> skill;
    Ref<MasterBattlePassiveEffectRecord> effect;
  };

  void Created() override {
    _unitDropdown->onValueChanged.Add([this](int) { ListPassives(); });
    _passiveDropdown->onValueChanged.Add([this](int) { ShowSkill(); });
  }
  void Enabled() override { ListUnits(); }

  void ListUnits() {
    if (!BattleCommon::Battle) return;
    std::vector<String> units;
    for (const BaseBattleUnit* unit : BattleCommon::Battle->units.AllUnitList) units.push_back(NameOf(*unit));
    FillWith(*_unitDropdown, std::move(units));
    ListPassives();
  }
  void ListPassives() {
    if (!BattleCommon::Battle) return;
    _passives.clear();
    std::vector<String> ids;
    if (const BaseBattleUnit* unit = ChosenUnit()) {
      for (auto& skill : unit->PassiveSkillList) {
        if (!skill->Effects) continue;
        auto effect = MasterBattlePassiveEffect::Instance().Get(skill->Effects->Id);
        if (!effect || !IsId(EffectSetIdOf(*effect))) continue;
        auto row = RowOf<MasterBattlePassiveSkillRider, MasterBattlePassiveSkillTavrin, MasterBattlePassiveSkillTag,
                         MasterBattlePassiveSkillCombatPower, MasterBattlePassiveSkillParty>(skill->Id);
        _passives.push_back({row, effect});
        ids.push_back(EffectSetIdOf(*effect));
      }
    }
    FillWith(*_passiveDropdown, std::move(ids));
    ShowSkill();
  }
  const BaseBattleUnit* ChosenUnit() const {  // null: it is gone, since the list was made
    const Array<String>& names = _unitDropdown->Options();
    int chosen = _unitDropdown->Value();
    for (const BaseBattleUnit* unit : BattleCommon::Battle->units.AllUnitList)
      if (chosen < names.Length() && names[chosen] == NameOf(*unit)) return unit;
    return nullptr;
  }
  void ShowSkill() {
    Passive shown = _passives.empty() ? Passive() : _passives.at(_passiveDropdown->Value());
    ShowEffect(shown.effect.get());
    ShowCondition<MasterBattleConditionPackage>(*_onConditionDropdown,
                                                shown.skill ? shown.skill->ConditionSetId : String(""));
    ShowCondition<MasterBattleConditionPackage>(*_offConditionDropdown,
                                                shown.skill ? shown.skill->ReleaseConditionSetId : String(""));
  }

  std::vector<Passive> _passives;  // of the chosen unit
};
VELDEN_COMPONENT(DebugPassivePanel, "DebugItemPassiveChange")

class DebugDamagePassivePanel : public DebugPassivePanel {
  String EffectSetIdOf(const MasterBattlePassiveEffectRecord& effect) const override {
    return effect.BeforeDamageSetId;
  }
  void ShowEffect(const MasterBattlePassiveEffectRecord* effect) override {
    ShowCondition<MasterBattleConditionBeforeDamagePackage>(*_conditionDropdown,
                                                            effect ? effect->BeforeDamageConditionSetId : String(""));
  }
};
VELDEN_COMPONENT(DebugDamagePassivePanel, "DebugItemBeforeDamagePassiveChange")

}  // namespace velden
