// The players on the models of battle units and of staged actions.
#include "battle/staging/unit_figure.h"
#include "combat/units/battle_unit.h"
#include "models/timeline/staged_action.h"
#include "sound/audio.h"

namespace velden {

static Ptr<AudioRequest> PlayerOnModel(const Ptr<GameObject>& model) {
  return model ? model->Get<AudioRequest>() : nullptr;
}

Ptr<AudioRequest> Audio::RiderSoundPlayer(const BaseBattleUnit* unit) {
  return unit && unit->Figure ? PlayerOnModel(unit->Figure->Rider) : nullptr;
}

Ptr<AudioRequest> Audio::MonsterSoundPlayer(const BaseBattleUnit* unit) {
  return unit && unit->Figure ? PlayerOnModel(unit->Figure->Monster) : nullptr;
}

Ptr<AudioRequest> Audio::UnitSoundPlayer(const BaseBattleUnit* unit) {
  Ptr<AudioRequest> rider = RiderSoundPlayer(unit);
  return rider ? rider : MonsterSoundPlayer(unit);
}

void Audio::StopSoundsOf(const StagedAction* info) {
  if (!info) return;
  for (const Ptr<GameObject>& model : {info->riderModel, info->monsterModel})
    if (Ptr<AudioRequest> player = PlayerOnModel(model)) player->StopAll(model);
}

}  // namespace velden
