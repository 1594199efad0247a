#include "battle/testing/duel.h"

#include "frame/resources/message_keys.h"
#include "master/battle/active_effect_kinds.h"

namespace velden {
namespace {

void MakeBare(BaseBattleUnit& unit) {
  ArenaUnit numbers;
  unit.ResetState(/*isResurrection=*/false);
  unit.PassiveSkillList.clear();
  unit.AttributeResistance = {};
  unit.StunThreshold = BaseBattleUnit::DefaultStunThreshold;
  unit.SetupBaseParams(numbers.hp, numbers.speed, numbers.attack, numbers.defense, numbers.intelligence);
  unit.Sp = unit.MaxSp();
}

}  // namespace

Duel::Duel() {
  SetParty({{"rider_aoi", "★3_homura"}, {"rider_ren", "★3_shizuku"}, {"rider_mio", "★5_hikari"}});
  SetQuest(EnumQuestCategory::STORY_QUEST, "第1章_バトルクエスト_1_N");
  quest->BlockList = {quest->BlockList[0]};
  play.emplace(*this, PlayOptions{.autoType = AUTO_TYPE::AUTO_ATTACK, .view = &view});
  play->RunTo(BATTLE_PHASE::BEFORE_ACTION);

  BattleUnits& units = QuestPlay::Units();
  units.RemoveEnemies();
  for (int unitNo = units.FirstEnemyNo; unitNo < units.FirstFriendNo; ++unitNo) {
    auto enemy = std::make_unique<UnitEnemy>(&play->conductor.GetBattle());
    enemy->UnitNo = enemy->PosNo = unitNo;
    enemy->ActionTable.Init("enemy_slime");
    units.AddUnit(std::move(enemy));
  }
  units.ListUnits();
  for (BaseBattleUnit* unit : units.AllUnitList) MakeBare(*unit);
  units.OrderActions();
  play->conductor.GetBattle().random.script = this;
}

Duel::~Duel() = default;

void Duel::AddEffect(BattleActiveSkillBase& skill, ActiveEffect effect) {
  using enum EnumBattleActiveSkillEffectTarget;
  if (!skill.Effects) skill.Effects = std::make_unique<SkillSideEffects>();
  skill.Effects->Target = SET_TARGET;
  skill.Effects->AfterDamageConditionSet = BattleConditionSet("always");
  if (effect.Target == NONE) effect.Target = SKILL_TARGET;
  ActiveEffectList& set = skill.Effects->AfterDamage;
  effect.EndConditionSet = New<BattleConditionSet>();
  effect.EndConditionSet->Conditions.push_back({.ConditionType = EnumBattleConditionType::RELEASE_TURN, .Amount = 3});
  set.Effects.push_back(effect);
  set.ConditionSetList.emplace_back("always");
}

void Duel::Act(BaseBattleUnit& unit, BattleActiveSkillBase& skill, const BaseBattleUnit& target) {
  auto isIn = [&](BATTLE_PHASE phase) { return play->conductor.Phase() == phase; };
  QuestPlay::Units().StillToAct = {unit.UnitNo};
  play->RunUntil([&] { return isIn(BATTLE_PHASE::ATTACK_START) || isIn(BATTLE_PHASE::SKIP_ACTION); });
  unit.ChosenSkill = &skill;
  unit.ChosenTargetNo = target.UnitNo;
  view.cues.clear();
  draws.clear();
  if (!play->RunTo(BATTLE_PHASE::NEXT_UNIT)) return;
  QuestPlay::Units().StillToAct.Add(unit.UnitNo);  // the turn goes on
  play->RunTo(BATTLE_PHASE::BEFORE_ACTION);
}

void Duel::EndTurn() {
  QuestPlay::Units().StillToAct.Clear();
  view.cues.clear();
  play->RunTo(BATTLE_PHASE::BEFORE_ACTION);
}

std::vector<std::string> Duel::Lines() const {
  std::vector<std::string> keys;
  for (const Cue& shown : view.cues) {
    if (auto* line = std::get_if<cue::UnitLine>(&shown)) keys.push_back(String(NameOf(line->key)).str());
    if (auto* line = std::get_if<cue::GroupLine>(&shown)) keys.push_back(String(NameOf(line->key)).str());
    if (auto* line = std::get_if<cue::ChangeLine>(&shown)) keys.push_back(String(NameOf(line->key)).str());
  }
  return keys;
}

float Duel::Next(float min, float max) {
  draws.emplace_back(min, max);
  return min == 0 && max == 1 ? 0.5f : max;
}

}  // namespace velden
