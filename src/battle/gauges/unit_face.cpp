#include "battle/gauges/unit_face.h"

#include "battle/hud/battle_sprites.h"
#include "combat/units/unit_enemy.h"
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(UnitFace)
VELDEN_COMPONENT(BlastCountdown)

String UnitFace::FacePathOf(const BaseBattleUnit& unit) {
  return unit.IsMonsterOnly() ? ResourceCommon::GetTavrinFacePath(unit.TavrinSpecies)
                              : ResourceCommon::GetRiderFaceIconPath(unit.RiderPerson);
}

void UnitFace::ShowFace(const BaseBattleUnit& unit) {
  if (std::exchange(_unit, &unit) == &unit) return;
  _enemyNumImage->gameObject().SetActive(unit.IsEnemy());
  if (unit.IsEnemy()) {
    _enemyNumImage->SetSpriteName(BattleSprites::EnemyLetterSpriteName(unit));
    _plate->SetSpriteName(BattleSprites::EnemyPlateSpriteName(&unit));
  } else {
    _plate->SetSpriteName(unit.IsPlayer() ? "base_timeline_player" : "base_timeline_friend");
  }
  _faceImage->gameObject().SetActive(false);
  _face.Load(_faceImage, FacePathOf(unit));
}

void UnitFace::ShowWithMarks(const BaseBattleUnit& unit) {
  ShowFace(unit);
  bool isBoss = unit.IsEnemy() && AsEnemy(unit)->IsBoss;
  bool isStopped = unit.LosesAction() || (unit.IsDead() && unit.HasVanished());
  _stopImage->SetActive(isStopped && !isBoss);
  _bossStopImage->SetActive(isStopped && isBoss);
  _downImage->SetActive(unit.IsDead());
  _stateChangeIcon->SetActive(unit.HasChangedForm());
}

void BlastCountdown::Created() { KeepPaceOf(Get<Animator>()); }

void BlastCountdown::ShowTurnsLeft(int turns) {
  _numText->text = ToText(turns);
  Get<Animator>()->speed = turns == 0 || turns == 1 ? 3.0f : turns == 2 ? 2.0f : 1.0f;
}

}  // namespace velden
