// Puts the effects of hits, skills and ailments on the units, each with its sound.
#pragma once
#include "battle/staging/battle_templates.h"
#include "battle/staging/screen_part.h"
#include "models/render/skill_type_effect.h"

namespace velden {

struct BattleEffectAnchor;
struct UnitFigure;

class BattleEffects : public ScreenPart<BattleEffects> {
 public:
  using PREFAB_TYPE = BattleTemplates::PREFAB_TYPE;

  void On(const cue::Hit& hit) { CreateHitEffect(*hit.unit, *hit.record); }
  void On(const cue::BlockedHit& hit);
  void On(const cue::SkillTypeEffect& effect) { CreateSkillTypeEffect(*effect.unit, effect.kind); }
  void On(const cue::EffectBegun& begun);
  void On(const cue::AnomalyBegun& begun);
  void On(const cue::AnomalyEffectEnded& ended);
  void On(const cue::QuasiAnomalyBegun& begun);
  void On(const cue::QuasiAnomalyEffectEnded& ended);
  void On(const cue::CannotAct& cannot);
  void On(const cue::AnomalyDamageLine& line);
  void On(const cue::Timeline&) { DestroyHitEffects(); }
  void On(const cue::Moment& moment);
  bool IsBusy(Lane lane) const override { return lane == Lane::HIT && _pendingBlocks > 0; }

  void RestoreEffects(const BaseBattleUnit& unit);  // of its ailment and its stun

 private:
  void CreateHitEffect(const BaseBattleUnit& targetUnit, const ReceivedHit& hit);
  Task CreateAttributeEffect(Ptr<UnitFigure> figure, EnumAttribute attribute);
  void CreateSkillTypeEffect(const BaseBattleUnit& unit, SkillEffectKind skillType, int soundNumber = -1);
  void CreateBarrierEffect(const BaseBattleUnit& unit);
  void CreateHindranceEffect(const BaseBattleUnit& unit, HINDRANCE reason);
  void CreateEffectOf(const BaseBattleUnit& unit, const ActiveEffect& effect);
  void CreateAnomalyEffect(const BaseBattleUnit& unit, EnumBattleAnomaly anomaly, Ptr<GameObject>& effect);
  void DestroyHitEffects();

  GameObject* PlaceEffect(const BaseBattleUnit& unit, PREFAB_TYPE type,
                          const BattleEffectAnchor* setting) const;                             // or null
  void Spawn(const BaseBattleUnit& unit, PREFAB_TYPE type, const BattleEffectAnchor* setting);  // until the action ends
  void ShowAfter(float seconds, const BaseBattleUnit& unit, Action<> show);

  std::vector<Ptr<GameObject>> _hitEffects;
  int _pendingBlocks = 0;
};

}  // namespace velden
