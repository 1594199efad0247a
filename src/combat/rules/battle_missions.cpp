#include "combat/rules/battle_missions.h"

#include "api/tower/raid.h"
#include "combat/battle.h"
#include "combat/core/battle_common.h"
#include "combat/core/trace.h"
#include "combat/resume/battle_records.h"
#include "combat/rules/turn_counter.h"
#include "combat/skills/active_skill.h"
#include "combat/units/battle_units.h"
#include "state/quest/quest_manager.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

// Null for a kind that the array has no place for.
template <class Entries, class Kind>
auto* EntryOrNull(Entries& entries, Kind kind) {
  auto slot = static_cast<std::size_t>(kind);
  return slot < entries.size() ? &entries[slot] : nullptr;
}

PLAY_STYLE StyleOfSetting(AUTO_TYPE autoType) {
  if (autoType == AUTO_TYPE::NONE) return PLAY_STYLE::MANUAL;
  return autoType == AUTO_TYPE::AUTO_ATTACK || autoType == AUTO_TYPE::AUTO_SKILL ? PLAY_STYLE::FULL_AUTO
                                                                                 : PLAY_STYLE::NONE;
}

void TraceStyle(PLAY_STYLE style) {
  static constexpr const char* Names[] = {"AUTO_LAP", "FULL_AUTO", "SEMI_AUTO", "MANUAL", "LIMITED_AUTO_LAP"};
  BATTLE_TRACE("現在のプレイスタイル:{0}", SlotOf(style) < std::size(Names) ? Names[SlotOf(style)] : "NONE");
}

}  // namespace

void BattleMissions::Init() {
  *this = BattleMissions(_battle);
  if (_battle) Turn = _battle->turns.Turn;
}

void BattleMissions::Restore(const Ref<BattleInterruptionMission>& data, int turnNum) {
  if (!data) return;
  RestoreCounters(*this, *data);
  Turn = turnNum;
}

void BattleMissions::SetRiderRole(int unitNo, EnumRoleType type) {
  if (auto* role = EntryOrNull(RiderRoleTypeArray, unitNo)) *role = type;
}

void BattleMissions::SetTavrinRole(int unitNo, EnumRoleType type) {
  if (auto* role = EntryOrNull(TavrinRoleTypeArray, unitNo)) *role = type;
}

void BattleMissions::CountHpDamage(const BaseBattleUnit& unit, std::uint32_t damage) {
  if (unit.IsPlayerOrFriend()) TotalDamageTaken += damage;
}

void BattleMissions::CountHit(const BaseBattleUnit& unit, const ReceivedHit& hit) {
  if (hit.recover >= 1) return;
  if (auto* criticals = EntryOrNull(CriticalsOfTurn, hit.attackerNo); criticals && hit.isCritical()) ++*criticals;
  if (!unit.IsEnemy()) return;
  if (hit.isWeak()) ++WeakHits;
  if (hit.isCritical()) ++Criticals;
  if (auto* hits = EntryOrNull(HitsByAttribute, hit.skillAttribute)) ++*hits;
}

void BattleMissions::CountDefeat(const BaseBattleUnit& targetUnit, const BattleActiveSkillBase* activeSkill) {
  if (!activeSkill || !targetUnit.IsEnemy()) return;
  auto category = BattleActiveSkillBase::SkillCategoryOf(activeSkill->ActiveSkillType);
  ++DefeatsBySkill[SlotOf(category)];
  auto* ofAttribute = EntryOrNull(DefeatsByAttribute, activeSkill->Attribute);
  if (ofAttribute && activeSkill->SkillTypeMain == EnumBattleSkillType::DAMAGE) ++*ofAttribute;
  ++DefeatsInAction;
}

void BattleMissions::CountHealActions(const BaseBattleUnit& unit, const BattleActiveSkillBase& skill) {
  if (!unit.IsPlayerOrFriend()) return;
  if (skill.IsHeal()) CountAction(EnumQuestActionType::HP_RECOVER);
  if (skill.IsSpHeal()) CountAction(EnumQuestActionType::SP_RECOVER);
}

void BattleMissions::NoteRankUp(EnumParameterType paramType, std::uint32_t rank) {
  if (auto* highest = EntryOrNull(HighestRanks, paramType)) *highest = std::max(*highest, rank);
}

void BattleMissions::NoteRankDown(EnumParameterType paramType, std::uint32_t rank) {
  if (auto* deepest = EntryOrNull(DeepestRanks, paramType)) *deepest = std::max(*deepest, rank);
}

std::uint32_t BattleMissions::GetRaidTotalDamage() const {
  if (!_battle || _battle->units.EnemyList.IsEmpty()) return 0;
  std::uint32_t damage = AllDamageTakenBy(*_battle->units.EnemyList[0]);
  const Ref<OutputRaidBattleStart>& raid = _battle->quest->RaidBattleInfo;
  return raid ? std::min(damage, raid->CurrentHp) : damage;
}

void BattleMissions::SetupPlayStyle(AUTO_TYPE autoType, const QuestManager* questManager) {
  if (PlayStyle != PLAY_STYLE::NONE) return;
  if (questManager && questManager->IsAutoLap)
    SetAutoLapPlayStyle();
  else
    PlayStyle = StyleOfSetting(autoType);
  TraceStyle(PlayStyle);
}

void BattleMissions::SetAutoLapPlayStyle() {
  bool isUnlimited = VeldenManager::state->quests->maxAutoLaps == Common::Define::AutoLapUnlimited;
  PlayStyle = isUnlimited ? PLAY_STYLE::AUTO_LAP : PLAY_STYLE::LIMITED_AUTO_LAP;
}

void BattleMissions::UpdatePlayStyle(AUTO_TYPE autoType) {
  using enum PLAY_STYLE;
  if (PlayStyle == NONE) return;
  bool isAuto = autoType != AUTO_TYPE::NONE, wasAuto = PlayStyle != MANUAL;
  if (isAuto != wasAuto)
    PlayStyle = SEMI_AUTO;
  else if (IsOfLap(PlayStyle))
    PlayStyle = FULL_AUTO;
  TraceStyle(PlayStyle);
}

std::uint32_t BattleMissions::GetPlayStyleId(std::uint32_t autoId) {
  const Battle* running = BattleCommon::Battle;
  return static_cast<std::uint32_t>(running ? running->missions.PlayStyle
                                            : StyleOfSetting(static_cast<AUTO_TYPE>(autoId)));
}

}  // namespace velden
