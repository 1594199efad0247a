#include "battle/flow/damage_voices.h"

#include "battle/flow/action_steps.h"
#include "combat/battle.h"
#include "combat/units/individual_status.h"
#include "engine/objects/world.h"

namespace velden {
namespace {

using Voice = cue::ReactionVoice;

bool WillFall(const BaseBattleUnit& unit) {
  if (unit.IsDead() || unit.SkillIndividualStatus.IsActive(INDIVIDUAL_STATUS::ZOMBIE)) return false;
  const auto& gutsStatus = unit.SkillIndividualStatus.Info(INDIVIDUAL_STATUS::GUTS);
  int hp = unit.Hp, guts = gutsStatus.IsActive ? gutsStatus.ActiveCount : 0;
  for (const ReceivedHit& hit : unit.ReceivedHits) {
    hp = std::max(hp - hit.damage, 0);
    if (hp == 0 && --guts < 0) return true;
  }
  return false;
}

bool IsDeathCry(const BaseBattleUnit& unit, std::size_t index) {
  return index + 1 == unit.ReceivedHits.size() && WillFall(unit);
}

bool IsFirstHeal(const BaseBattleUnit& unit, std::size_t index) {
  const auto& hits = unit.ReceivedHits;
  auto first = std::ranges::find(hits, EnumBattleSkillType::HEAL, &ReceivedHit::skillTypeMain);
  return first == hits.begin() + static_cast<std::ptrdiff_t>(index);
}

Voice::Number VoiceOfHit(const ReceivedHit& hit) {
  if (hit.skillTypeMain != EnumBattleSkillType::DAMAGE) return Voice::SILENT;
  if (hit.isWeak() || hit.isCritical()) return Voice::DAMAGE_L;
  if (hit.isResist()) return Voice::DAMAGE_S;
  if (hit.isGuard()) return Voice::SILENT;
  if (hit.isAvoid()) return Voice::EVASION;
  return hit.isHit() ? Voice::DAMAGE_M : Voice::MISS;
}

// Those at the front of `struck` whose hits at `index` land together. All of `struck` have a hit there.
UnitList StruckTogether(const UnitList& struck, std::size_t index) {
  UnitList together;
  for (BaseBattleUnit* unit : struck) {
    if (unit->ReceivedHits[index].hitNo != struck[0]->ReceivedHits[index].hitNo) break;
    together.Add(unit);
  }
  return together;
}

}  // namespace

void DrawCries(const BaseBattleUnit& actingUnit) {
  for (std::size_t index = 0;; ++index) {
    UnitList struck =
        UnitsWhere(actingUnit.battle->units.AllUnitList, [&](auto& unit) { return unit.ReceivedHits.size() > index; });
    if (struck.Count() < (BattleCommon::View ? 1 : 2)) return;
    UnitList together = StruckTogether(struck, index);

    // One of the dying, drawn at random, is heard over the others, and so is one of the healed. Both are removed from
    // these lists.
    UnitList outshouted = UnitsWhere(together, [&](auto& unit) { return IsDeathCry(unit, index); });
    if (int count = outshouted.Count(); count > 0)
      outshouted.RemoveAt(count > 1 ? actingUnit.battle->random.DrawInt(0, count) : 0);
    if (!BattleCommon::View) continue;
    UnitList hushed = UnitsWhere(together, [&](auto& unit) { return IsFirstHeal(unit, index); });
    if (int count = hushed.Count(); count > 0) hushed.RemoveAt(count > 1 ? World::Current().random.Range(0, count) : 0);

    for (BaseBattleUnit* unit : struck) {
      const ReceivedHit& hit = unit->ReceivedHits[index];
      Voice::Number number = VoiceOfHit(hit);
      if (IsFirstHeal(*unit, index) && !hushed.Contains(unit))
        number = unit == &actingUnit ? Voice::CURE_SELF : Voice::CURE_OTHER;
      if (IsDeathCry(*unit, index)) number = outshouted.Contains(unit) ? Voice::DAMAGE_L : Voice::DIE;
      ShowVoice(*unit, number, cue::DelayOfHit(hit.hitNo));
    }
  }
}

}  // namespace velden
