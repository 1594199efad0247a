#include "combat/units/action_table.h"

#include "basics/id.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/core/trace.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/passive_skill.h"
#include "combat/units/battle_units.h"
#include "master/battle/active_skills.h"
#include "master/battle/enemy_actions.h"

namespace velden {
namespace {

using SelectType = EnumBattleEnemyActionSelectType;
using WeightedSkill = BattleActionWeightTable::WeightedSkill;

// The skills that a table names, each once. An id's place here becomes its skill's place in the owner's list.
class NamedSkills {
 public:
  int FindOrAdd(SelectType type, const String& skill) {
    if (!IsId(skill)) return -1;
    std::vector<String>* ids = ListOf(type);
    if (!ids) return 0;
    auto place = std::ranges::find(*ids, skill) - ids->begin();
    if (place == std::ssize(*ids)) ids->push_back(skill);
    return static_cast<int>(place);
  }

  void GiveTo(BaseBattleUnit& owner) const {
    constexpr auto Label = EnumBattleSkillLabel::SILVER_DEFAULT;
    int slotNo = 0;
    auto loadAll = [&](const std::vector<String>& ids, ACTIVE_SKILL_TYPE type, auto load) {
      for (const String& id : ids) {
        std::size_t before = owner.ActiveSkills.size();
        load(id);
        if (owner.ActiveSkills.size() == before) AddBlankSkill(owner, type);
        ++slotNo;
      }
    };
    loadAll(_tavrinSkills, ACTIVE_SKILL_TYPE::MONSTER1,
            [&](auto& id) { owner.LoadTavrinActiveSkill(id, Label, 0, slotNo); });
    loadAll(_riderSkills, ACTIVE_SKILL_TYPE::RIDER, [&](auto& id) { owner.LoadRiderActiveSkill(id, Label, slotNo); });
    loadAll(_tagSkills, ACTIVE_SKILL_TYPE::TAG, [&](auto& id) { owner.LoadTagActiveSkill(id, Label, slotNo); });
    owner.AddPlainAttack();
  }

 private:
  // Holds the place of a skill without a row. It has no target, and so is never drawn.
  static void AddBlankSkill(BaseBattleUnit& owner, ACTIVE_SKILL_TYPE type) {
    auto blank = std::make_unique<BattleActiveSkillBase>();
    blank->ActiveSkillType = type;
    owner.AddActiveSkill(std::move(blank));
  }

  std::vector<String>* ListOf(SelectType type) {
    if (type == SelectType::TAVRIN_ACTIVE_SKILL_1 || type == SelectType::TAVRIN_ACTIVE_SKILL_2) return &_tavrinSkills;
    if (type == SelectType::RIDER_ACTIVE_SKILL) return &_riderSkills;
    return type == SelectType::TAG_ACTIVE_SKILL ? &_tagSkills : nullptr;
  }

  std::vector<String> _tavrinSkills, _riderSkills, _tagSkills;
};

BattleActionWeightTable LoadWeightTable(const String& id, NamedSkills& skills) {
  auto row = MasterBattleActionWeight::Instance().Get(id);
  if (!row) {
    Log::Error(Format("MasterBattleActionWeight.Instance.Get()の失敗\nID : {0}", id));
    return {.Id = id};
  }
  auto slot = [&](std::uint32_t typeNo, const String& skill, std::uint32_t weight) {
    auto type = static_cast<SelectType>(typeNo);
    constexpr std::uint32_t MaxWeight = std::numeric_limits<int>::max() / BattleActionWeightTable::SkillCount;
    return WeightedSkill{skills.FindOrAdd(type, skill), type, static_cast<int>(std::min(weight, MaxWeight))};
  };
  return {id,
          {slot(row->Type1, row->Skill1, row->Weight1), slot(row->Type2, row->Skill2, row->Weight2),
           slot(row->Type3, row->Skill3, row->Weight3), slot(row->Type4, row->Skill4, row->Weight4),
           slot(row->Type5, row->Skill5, row->Weight5)}};
}

BattleActiveSkillBase* SkillInSlot(const BaseBattleUnit& owner, const WeightedSkill& slot) {
  auto from = [&](const std::vector<BattleActiveSkillBase*>& skills, const char* listName) {
    if (slot.index >= 0 && slot.index < std::ssize(skills)) return skills[slot.index];
    Log::Error(Format("{0}に範囲外アクセスしたのでたたかうを設定しました", listName));
    return owner.PlainAttack;
  };
  switch (slot.type) {
    case SelectType::RIDER_ACTIVE_SKILL:
      return from(owner.RiderSkills, "BattleActiveSkillRiderList");
    case SelectType::TAVRIN_ACTIVE_SKILL_1:
    case SelectType::TAVRIN_ACTIVE_SKILL_2:
      return from(owner.TavrinSkills, "BattleActiveSkillTavrinList");
    case SelectType::TAG_ACTIVE_SKILL:
      return from(owner.TagSkills, "BattleActiveSkillTagList");
    case SelectType::ATTACK_ACTIVE_SKILL:
      return owner.PlainAttack;
    default:
      return nullptr;
  }
}

// Enemies pay no SP.
bool CanUse(const BaseBattleUnit& actingUnit, const BattleActiveSkillBase* skill) {
  return skill && skill->HasUsesLeft() && !skill->IsSealed && skill->IsCooledDown() &&
         !actingUnit.battle->units.PossibleTargetsOf(actingUnit, *skill).IsEmpty();
}

}  // namespace

BattleActiveSkillBase* BattleActionWeightTable::DrawSkill(const BaseBattleUnit& unit) const {
  struct Lot {
    BattleActiveSkillBase* skill;
    int end;  // it wins the draws below this that no earlier one has won
  };
  FixedList<Lot, SkillCount> lots;
  int total = 0;
  for (const WeightedSkill& slot : SkillWeights) {
    BattleActiveSkillBase* skill = SkillInSlot(unit, slot);
    if (!CanUse(unit, skill)) continue;
    total += slot.weight;
    lots.Add({skill, total});
  }
  if (total == 0) return unit.PlainAttack;
  int drawn = unit.battle->random.DrawInt(0, total);
  for (const Lot& lot : lots)
    if (drawn < lot.end) return lot.skill;
  Log::Error("技の重みの抽選に失敗しました、たたかうを返します");
  return unit.PlainAttack;
}

void BattleActionTable::Init(const String& id) {
  Id = id;
  Entries.clear();
  NextEntryNumber = 0;
  auto rows = MasterBattleActionTable::Instance().GetListOrNone(id);
  if (rows.Count() == 0) {
    Log::Error(Format("MasterBattleActionTable.Instance.GetList()の失敗\nID : {0}", id));
    return;
  }
  BATTLE_TRACE("敵行動テーブルの読み込み : {0}", id);
  NamedSkills skills;
  Entries.reserve(rows.Count());
  for (const auto& row : rows) {
    BATTLE_TRACE("技の重みテーブル : {0}", row.IdWeight);
    Entries.push_back({.Number = row.Number,
                       .HasUseLimit = row.Count != 0,
                       .UsesLeft = RoundTowardZero(row.Count),
                       .ConditionSet = BattleActionConditionSet(row.IdCondition),
                       .Priority = RoundTowardZero(row.Priority),
                       .WeightTable = LoadWeightTable(row.IdWeight, skills),
                       .NextEntryNumber = row.NextEntryNumber,
                       .ChecksConditionsOnJump = row.JumpNeedsConditions == 1});
  }
  std::ranges::stable_sort(Entries, {}, &Entry::Priority);
  skills.GiveTo(*Owner);
}

void BattleActionTable::FindPassiveSkills() {
  for (Entry& entry : Entries) entry.ConditionSet.FindPassiveSkills(*Owner);
}

BattleActiveSkillBase* BattleActionTable::DrawSkill() {
  const Entry* entry = TakeJump();
  if (!entry) entry = TakeByPriority();
  if (!entry) {
    Log::Error("重みのテーブルの取得失敗、たたかうを選択");
    return Owner->PlainAttack;
  }
  NextEntryNumber = entry->NextEntryNumber;
  BattleActiveSkillBase* skill = entry->WeightTable.DrawSkill(*Owner);
  BATTLE_TRACE("===== 行動テーブルから技を選択 =====\nNumber : {0}\n{1}\n{2}", entry->Number, entry->WeightTable.Id,
               skill->DisplayName);
  return skill;
}

// A jump works even if the entry has no uses left, and spends none.
const BattleActionTable::Entry* BattleActionTable::TakeJump() {
  std::uint32_t number = std::exchange(NextEntryNumber, 0);
  if (number == 0) return nullptr;
  auto entry = std::ranges::find(Entries, number, &Entry::Number);
  if (entry == Entries.end()) {
    Log::Error(
        Format("次のテーブル番号に一致するテーブルを取得できません。\n次のテーブル番号 : {0}\n"
               "次のテーブル番号を初期化して通常の抽選を行います",
               number));
    return nullptr;
  }
  return !entry->ChecksConditionsOnJump || entry->ConditionSet.DrawConditions(*Owner) ? &*entry : nullptr;
}

const BattleActionTable::Entry* BattleActionTable::TakeByPriority() {
  for (Entry& entry : Entries) {
    if ((entry.HasUseLimit && entry.UsesLeft == 0) || !entry.ConditionSet.DrawConditions(*Owner)) continue;
    if (entry.HasUseLimit) --entry.UsesLeft;
    return &entry;
  }
  return nullptr;
}

}  // namespace velden
