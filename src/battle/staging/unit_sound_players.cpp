#include "battle/staging/unit_sound_players.h"

#include "battle/staging/unit_figure.h"
#include "combat/units/battle_unit.h"
#include "models/timeline/staged_action.h"
#include "sound/players/sound_player.h"

namespace velden {

static Ptr<SoundPlayer> PlayerOnModel(const Ptr<GameObject>& model) {
  return model ? model->Get<SoundPlayer>() : nullptr;
}

Ptr<SoundPlayer> RiderSoundPlayer(const BaseBattleUnit& unit) {
  return unit.Figure ? PlayerOnModel(unit.Figure->Rider) : nullptr;
}

Ptr<SoundPlayer> MonsterSoundPlayer(const BaseBattleUnit& unit) {
  return unit.Figure ? PlayerOnModel(unit.Figure->Monster) : nullptr;
}

Ptr<SoundPlayer> UnitSoundPlayer(const BaseBattleUnit& unit) {
  Ptr<SoundPlayer> rider = RiderSoundPlayer(unit);
  return rider ? rider : MonsterSoundPlayer(unit);
}

void StopSoundsOf(const StagedAction& action) {
  for (const Ptr<GameObject>& model : {action.riderModel, action.monsterModel})
    if (Ptr<SoundPlayer> player = PlayerOnModel(model)) player->StopAll(model);
}

}  // namespace velden
