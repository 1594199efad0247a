// The fields of a battle unit, by how long they last: built once, kept across a resume, or gone with the action.
#pragma once
#include <memory>
#include <optional>

#include "basics/define.h"
#include "combat/units/anomaly_state.h"
#include "combat/units/event_bonus.h"
#include "combat/units/params.h"
#include "combat/units/ranks.h"
#include "combat/units/resistance.h"
#include "combat/units/skill_params.h"

namespace velden {

class BattleActiveSkillBase;
struct CommonPartyTag;
struct CommonRaidPartyTag;
struct MasterRiderCategoryRecord;
struct MasterRiderRecord;
struct MasterTavrinCategoryRecord;
struct MasterTavrinRecord;
struct UnitFigure;

using PARTY_TYPE = Common_Define_PARTY_TYPE;

// From tables and the party; constant afterwards. Skills keep their own state.
struct UnitBuilt {
  enum class DEFEAT_SCENE { DEAD, DRAGON_HEAVEN_ESCAPE, DRAGON_HEAVEN_DEAD };  // how it leaves when defeated

  UnitBuilt();
  ~UnitBuilt();

  PARTY_TYPE PartyType = PARTY_TYPE::PLAYER;
  int UnitNo = 0;
  int PosNo = 0;
  std::uint32_t TagOrder = 0;       // in its party
  Ref<CommonPartyTag> PartyTag;     // of a player's unit
  Ref<CommonRaidPartyTag> LentTag;  // of a friend's

  String UnitName, RiderName, TavrinName;
  String RiderResourceId, TavrinResourceId;  // the rider's is empty without a rider
  std::uint32_t CombatPower = 0;
  std::uint32_t RiderLv = 0, RiderRarity = 0, RiderPotentialLv = 0;
  std::uint32_t TavrinLv = 0, TavrinRarity = 0;
  Ref<MasterRiderRecord> RiderRecord;
  Ref<MasterRiderCategoryRecord> RiderCategoryRecord;
  Ref<MasterTavrinRecord> TavrinRecord;
  Ref<MasterTavrinCategoryRecord> TavrinCategoryRecord;
  EnumRoleType RiderRoleType = EnumRoleType::NONE, TavrinRoleType = EnumRoleType::NONE;
  EnumMonsterColorAttribute TavrinColor = EnumMonsterColorAttribute::NORMAL;
  int MobVoiceOffset = 0;
  DEFEAT_SCENE DefeatScene = DEFEAT_SCENE::DEAD;

  std::uint32_t StunThreshold = 0;
  BattleUnitEventBonus EventBonus;

  std::vector<std::unique_ptr<BattleActiveSkillBase>> ActiveSkills;  // all of them, by their Index
  std::vector<BattleActiveSkillBase*> TagSkills, RiderSkills, TavrinSkills;
  BattleActiveSkillBase* PlainAttack = nullptr;
  std::vector<std::unique_ptr<BattlePassiveSkill>> PassiveSkillList;

  UnitFigure* Figure = nullptr;  // its models, which the view owns
};

// What BattleInterruptionUnitData holds, but for the skills and the action table.
struct UnitKept {
  int Hp = 0;
  int Sp = 0;
  int SpAboveMax = 0;
  std::array<BattleUnitParam, SlotOf(BASE_PARAM_TYPE::TYPE_COUNT)> BaseParams;

  BattleUnitStatus UnitStatus;
  BattleUnitSkillStatus SkillStatus;
  BattleUnitSkillIndividualStatus SkillIndividualStatus;
  BattleUnitSkillParams SkillParams;
  BattleUnitTurnResetParams TurnResetParams;
  BattleUnitAnomalyState AnomalyState;
  std::vector<BattleUnitPassiveCover> PassiveCoverList;

  BattleUnitParamRank ParamRanks;
  BattleUnitAttributeRank AttributeRank;        // of its resistance
  BattleUnitAttributeRank AttributeAttackRank;  // added to its attack rank
  BattleUnitDamageRate BattleDamageRate;
  BattleUnitAttributeResistance AttributeResistance;

  std::uint32_t CurrentStunValue = 0;
  bool StunCanNotRemove = false;
  bool WillBeStunned = false;  // the pending value reaches the threshold; on a resume, ST_STUN tells
  bool IsStunned = false;      // on a resume, ST_STUN tells

  std::uint32_t ActionsInWave = 0;
  std::uint32_t ChoicesInAction = 0;  // its choices in this action
  int StateIndex = -1;                // its changed form; -1: none

  bool operator==(const UnitKept&) const = default;
};

// Of one action, and never stored. The lists keep their memory from one action to the next.
struct UnitPassing {
  // As the one who acts.
  HINDRANCE Hindrance = HINDRANCE::NONE;
  BattleActiveSkillBase* ChosenSkill = nullptr;
  int ChosenTargetNo = 0;
  std::vector<HitTarget> Hits;
  UnitList TargetUnitList;      // whom they strike, each once
  bool LandsOnCoverer = false;  // its attack lands on a covering unit
  int AimedUnitNo = 0;          // whom that attack was aimed at
  bool PassesCoverer = false;   // its attack passes a covering unit
  int IgnoredCovererNo = 0;     // that unit
  UnitRankChances RankChances;

  // As one who is acted upon.
  std::uint32_t PendingStun = 0;
  bool WillRise = false;
  bool HasJustRisen = false;
  bool HasNewAnomaly = false;

  std::vector<ReceivedHit> ReceivedHits;
  std::vector<EffectResult> EffectResults;
  std::vector<HpSpChange> GaugeRecords;
  std::vector<AnomalyDamageRecord> AnomalyDamages;
  std::vector<StatusChange> StatusRequests;
  std::vector<FiredPassive> FiredPassives;
  std::vector<PassiveRankChange> RankRecords;
  std::vector<BlockedPassive> GuardRecords;
  std::optional<AnomalyChange> AnomalyRequest;
  std::optional<AnomalySideEffect> SideEffect;
  std::optional<Revival> RevivalRecord;
  std::optional<RockExplosion> Explosion;
  std::optional<ChangedForm> FormRecord;
  OreSleepResult OreSleep;

  // Of its HP, SP, ranks, ailments or life, which are yet to be played.
  bool HasChanges() const {
    return !GaugeRecords.empty() || !StatusRequests.empty() || !RankRecords.empty() || !GuardRecords.empty() ||
           AnomalyRequest || SideEffect || RevivalRecord;
  }
  bool HasPendingResults() const;  // any record waits to be played: a save now would lose it
};

}  // namespace velden
