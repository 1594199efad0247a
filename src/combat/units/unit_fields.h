// The fields of a battle unit, by how long they last: constant once it is built, stored with the battle, or gone after
// the action.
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

// From tables and the party; constant afterwards. Skills keep their own state.
struct UnitConstants {
  enum class DEFEAT_SCENE { DEAD, DRAGON_ESCAPES, DRAGON_DIES };  // how it leaves when defeated

  UnitConstants();
  ~UnitConstants();

  PartySide PartyType = PartySide::PLAYER;
  int UnitNo = 0;
  int PosNo = 0;
  std::uint32_t TagOrder = 0;       // in its party
  Ref<CommonPartyTag> PartyTag;     // the tag that a player's unit is made from
  Ref<CommonRaidPartyTag> LentTag;  // the tag that a friend's unit is made from

  String UnitName, RiderName, TavrinName;
  String RiderResourceId, TavrinResourceId;  // the rider's is empty without a rider
  std::uint32_t CombatPower = 0;
  std::uint32_t RiderLevel = 0, RiderRarity = 0, RiderPotentialLevel = 0;
  std::uint32_t TavrinLevel = 0, TavrinRarity = 0;
  Ref<MasterRiderRecord> RiderRecord;
  Ref<MasterRiderCategoryRecord> RiderPerson;
  Ref<MasterTavrinRecord> TavrinRecord;
  Ref<MasterTavrinCategoryRecord> TavrinSpecies;
  EnumRoleType RiderRoleType = EnumRoleType::NONE, TavrinRoleType = EnumRoleType::NONE;
  EnumMonsterColorAttribute TavrinColor = EnumMonsterColorAttribute::NORMAL;
  int VoiceOffset = 0;  // which of its figure's voices a nameless rider has
  DEFEAT_SCENE DefeatScene = DEFEAT_SCENE::DEAD;

  std::uint32_t StunThreshold = 0;
  BattleUnitEventBonus EventBonus;

  std::vector<std::unique_ptr<BattleActiveSkillBase>> ActiveSkills;  // all of them, by their Index
  std::vector<BattleActiveSkillBase*> TagSkills, RiderSkills, TavrinSkills;
  BattleActiveSkillBase* PlainAttack = nullptr;
  std::vector<std::unique_ptr<BattlePassiveSkill>> PassiveSkillList;

  UnitFigure* Figure = nullptr;  // its models, which the view owns
};

// Stored in BattleInterruptionUnitData, which has the state of the skills and of the action table, too.
struct UnitSavedState {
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

  UnitParamRanks ParamRanks;
  UnitAttributeRanks ResistanceRanks;
  UnitAttributeRanks AttributeAttackRanks;  // added to its attack rank, by the attribute of its skill
  BattleUnitCombatRates CombatRates;
  BattleUnitAttributeResistance AttributeResistance;

  std::uint32_t CurrentStunValue = 0;
  bool StunOutlastsClearing = false;
  // These two aren't stored: a resume derives them from ST_STUN.
  bool WillBeStunned = false;  // PendingStun reaches the threshold
  bool IsStunned = false;

  std::uint32_t ActionsInWave = 0;
  std::uint32_t ChoicesInAction = 0;
  int FormIndex = -1;  // its changed form; -1: none

  bool operator==(const UnitSavedState&) const = default;
};

// Used during one action, and never stored. The lists reuse their memory for the next action.
struct UnitActionState {
  // While the unit acts.
  HINDRANCE Hindrance = HINDRANCE::NONE;
  BattleActiveSkillBase* ChosenSkill = nullptr;
  int ChosenTargetNo = 0;
  std::vector<PlannedHit> Hits;
  UnitList TargetUnitList;      // whom the hits strike, each once
  bool LandsOnCoverer = false;  // its attack lands on a covering unit
  int AimedUnitNo = 0;          // whom an attack that lands on a covering unit was aimed at
  bool PassesCoverer = false;   // its attack ignores a covering unit
  int IgnoredCovererNo = 0;
  UnitRankChances RankChances;

  // While others act on it.
  std::uint32_t PendingStun = 0;
  bool WillRise = false;  // a passive skill is going to revive it
  bool HasJustRisen = false;
  bool HasNewAnomaly = false;

  std::vector<ReceivedHit> ReceivedHits;
  std::vector<EffectResult> EffectResults;
  std::vector<HpSpChange> HpSpChanges;
  std::vector<AnomalyDamage> AnomalyDamages;
  std::vector<StatusChange> StatusRequests;
  std::vector<FiredPassive> FiredPassives;
  std::vector<PassiveRankChange> PassiveRankChanges;
  std::vector<BlockedPassive> BlockedPassives;
  std::optional<AnomalyChange> AnomalyRequest;
  std::optional<AnomalySideEffect> SideEffect;
  std::optional<Revival> PendingRevival;
  std::optional<RockExplosion> Explosion;
  std::optional<ChangedForm> FormChange;
  OreSleepResult OreSleepOutcome;

  // Whether changes of its HP, SP, ranks, ailments or life are yet to be played.
  bool HasChanges() const {
    return !HpSpChanges.empty() || !StatusRequests.empty() || !PassiveRankChanges.empty() || !BlockedPassives.empty() ||
           AnomalyRequest || SideEffect || PendingRevival;
  }
  bool HasPendingResults() const;  // something is yet to be played: a save now would lose it
};

}  // namespace velden
