// A battle for tests, without a conductor: units from a few literals, and draws that the test dictates.
//
//   Arena arena;
//   UnitPlayer& hero = arena.AddPlayer({.attack = 200});
//   UnitEnemy& wolf = arena.AddEnemy({.defense = 99});
//   arena.DictateDraws({0.5f, 0.9f, 1});  // it hits, not critically, with all its strength
//   EXPECT_EQ(arena.Hit(hero, wolf).damage, 400);
//
// Its tables are its own, so that no test changes with the content. Parameter ranks multiply by 1 + rank / 4 (at least
// 0.25), an attribute's rank is worth 10 points, ailments are as in arena.cpp. Damage is
// attack × power / 100 × attack / (defense + 1), at most 5 × attack × power / 100; a heal is the sum of both
// intelligences × power / 100. Nothing is critical by itself, and the party is the stronger.
#pragma once
#include <deque>
#include <optional>
#include <string>

#include "combat/battle.h"
#include "combat/core/cue.h"
#include "combat/skills/active_skill.h"
#include "combat/skills/passive_skill.h"
#include "engine/objects/world.h"

namespace velden {

struct ArenaUnit {
  int hp = 1000, sp = 0;
  int attack = 100, defense = 99, intelligence = 100, speed = 100;
};

struct ArenaSkill {
  const char* id = "skill";
  ACTIVE_SKILL_TYPE kind = ACTIVE_SKILL_TYPE::RIDER;
  EnumBattleSkillType type = EnumBattleSkillType::DAMAGE;
  EnumBattleSkillTarget target = EnumBattleSkillTarget::ENEMY_ONE;
  EnumAttribute attribute = EnumAttribute::NORMAL;
  EnumBattleSkillRange range = EnumBattleSkillRange::SHORT;
  std::uint32_t sp = 0, power = 100, hitCount = 1, hitRate = 100, criticalRate = 0;
};

// A passive skill with one effect, whose id is "effect". It is switched on, but its effect isn't carried out.
struct ArenaPassive {
  EnumBattleEffectPassiveSkillEffect kind{};
  std::uint32_t subject = 0, value = 0;
  std::uint32_t count = 0;  // 0: no limit
};

class Arena : BattleView, DrawScript {
  std::optional<World> _world;  // unless the test has its own

 public:
  Arena();
  ~Arena() override;  // fails the test if dictated draws are left

  // Numbered in the order in which they come; each has the plain attack.
  UnitPlayer& AddPlayer(const ArenaUnit& values = {});
  UnitPlayer& AddFriend(const ArenaUnit& values = {});
  UnitEnemy& AddEnemy(const ArenaUnit& values = {});
  static BattleActiveSkillBase& AddSkill(BaseBattleUnit& unit, const ArenaSkill& values = {});
  static BattlePassiveSkill& AddPassive(BaseBattleUnit& unit, const ArenaPassive& values);

  // Dictates the next draws, whole numbers or not. After the first call, a draw that wasn't dictated fails the test,
  // and so do dictated draws that are left at the next call. Before the first call, the generator draws, from seed 1.
  void DictateDraws(std::initializer_list<float> values);

  // Calculates one hit of `skill`, or of the plain attack, and returns its record.
  ReceivedHit Hit(BaseBattleUnit& attacker, BaseBattleUnit& target, BattleActiveSkillBase* skill = nullptr);

  template <class T>
  std::vector<T> Shown() const {
    std::vector<T> found;
    for (const Cue& shown : cues)
      if (auto* one = std::get_if<T>(&shown)) found.push_back(*one);
    return found;
  }

  Battle battle;
  BattleUnits& units = battle.units;
  DamageCalculator& calc = battle.damageCalculator;
  BattleMissions& missions = battle.missions;
  BattleTurnCounter& turns = battle.turns;
  std::vector<Cue> cues;
  std::vector<std::string> complaints;  // the log's warnings and errors

 private:
  template <class Unit>
  Unit& Add(PartySide side, int unitNo, const ArenaUnit& values);
  void Show(const Cue& shown) override { cues.push_back(shown); }
  float Next(float min, float max) override;

  std::deque<float> _draws;
};

}  // namespace velden
