// Plays what has been done to units, which they hold as records: HP and SP change, ailments begin and end, units fall
// and rise.
#pragma once
#include "battle/flow/course.h"
#include "battle/flow/damage_reactions.h"
#include "combat/core/action_cues.h"
#include "combat/units/battle_unit.h"

namespace velden {

class BattleChanges : public BattlePart {
 public:
  using BattlePart::BattlePart;

  // False: there is nothing to play, and no screen to wait for.
  bool HasWork() const;
  static bool HasWorkOn(const BaseBattleUnit& unit) { return BattleCommon::View || unit.HasChanges(); }

  // ---- HP and SP (gauge_changes.cpp)
  BattleDamageReactions reactions;
  BattleTask LandHits();  // all that are queued
  static bool HasHpSpChange(const BaseBattleUnit& unit, bool isPassive);
  void DropVainRecoveries(bool isPassive);  // of a full gauge, and all changes of the fallen
  BattleTask AimAtGaugeChanges(bool isPassive);
  BattleTask PlayGaugeChanges(bool isPassive, const UnitList& units, bool isTurnStart);
  BattleTask AimAt(DAMAGE_CAMERA camera, Lane lane);

  // ---- ailments and quasi-ailments (ailments.cpp)
  static bool HasRequestToBegin(const BaseBattleUnit& unit);
  BattleTask BeginRequestedAilments(UnitList units);
  BattleTask EndRequestedAilments(BaseBattleUnit& unit);
  BattleTask EndAllRequestedAilments(bool isAnnounced);
  static bool EndRequestedAnomaly(BaseBattleUnit& unit);  // false: nothing asks for it

  // ---- falls and resurrections (falls.cpp)
  BattleTask AnnounceFallen();
  BattleTask Resurrect();
  BattleTask WakeTheExhausted();
  BattleTask FellZombies();  // requests the ending if that decides the battle

 private:
  BattleTask LandTheRest();
  bool AnnounceNewlyFallen();
};

}  // namespace velden
