#include "battle/units/action_table.h"

#include "battle/units/battle_unit.h"
#include "engine/objects/log.h"
#include "master/battle/enemy_actions.h"

namespace velden {
namespace {

struct NamedSkills {  // each once, in the order in which the table names them
  List<String> tavrin = List<String>::Empty(), rider = List<String>::Empty(), tag = List<String>::Empty();

  void Note(std::uint32_t type, const String& skill) {
    if (skill.IsNullOrEmpty() || skill == String("なし")) return;
    if (List<String>* list = ListOf(static_cast<EnumBattleEnemyActionSelectType>(type)))
      if (!list->Contains(skill)) list->Add(skill);
  }

 private:
  List<String>* ListOf(EnumBattleEnemyActionSelectType type) {
    switch (type) {
      case EnumBattleEnemyActionSelectType::TAVRIN_ACTIVE_SKILL_1:
      case EnumBattleEnemyActionSelectType::TAVRIN_ACTIVE_SKILL_2:
        return &tavrin;
      case EnumBattleEnemyActionSelectType::RIDER_ACTIVE_SKILL:
        return &rider;
      case EnumBattleEnemyActionSelectType::TAG_ACTIVE_SKILL:
        return &tag;
      default:
        return nullptr;
    }
  }
};

}  // namespace

void BattleActionTable::Init(const String& id) {
  if (!MasterBattleActionTable::Instance().ContainsKey(id))
    return Log::Error(Format("MasterBattleActionTable.Instance.GetList()の失敗\nID : {0}", id));
  NamedSkills skills;
  for (auto& action : MasterBattleActionTable::Instance().GetList(id)) {
    auto row = MasterBattleActionWeight::Instance().Get(action.IdWeight);
    if (!row) {
      Log::Error(Format("MasterBattleActionWeight.Instance.Get()の失敗\nID : {0}", action.IdWeight));
      continue;
    }
    skills.Note(row->Type1, row->Skill1);
    skills.Note(row->Type2, row->Skill2);
    skills.Note(row->Type3, row->Skill3);
    skills.Note(row->Type4, row->Skill4);
    skills.Note(row->Type5, row->Skill5);
  }
  constexpr auto Label = EnumBattleSkillLabel::SILVER_DEFAULT;
  for (const String& skill : skills.tavrin) Owner->LoadTavrinActiveSkill(skill, Label, 0, 0);
  for (const String& skill : skills.rider) Owner->LoadRiderActiveSkill(skill, Label, 0);
  for (const String& skill : skills.tag) Owner->LoadTagActiveSkill(skill, Label, 0);
  Owner->LoadFightActiveSkill();
}

// TODO: take the next entry whose conditions hold, and draw one of its skills by weight.
BattleActiveSkillBase* BattleActionTable::GetSkill() { return Owner->BattleActiveSkillFight; }

}  // namespace velden
