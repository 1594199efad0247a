#include "battle/staging/unit_mixer_groups.h"

#include "combat/units/battle_unit.h"
#include "engine/objects/game_object.h"
#include "sound/audio.h"

namespace velden {
namespace {

struct UnitGroups {
  using enum AUDIO_MIXER_GROUP_NAME;
  AUDIO_MIXER_GROUP_NAME rider, monster, voice;

  static UnitGroups Of(int unitNo) {
    constexpr UnitGroups ByUnitNo[] = {
        {PLAYER1_RIDER, PLAYER1_MONSTER, VO_UNIT1}, {PLAYER2_RIDER, PLAYER2_MONSTER, VO_UNIT2},
        {PLAYER3_RIDER, PLAYER3_MONSTER, VO_UNIT3}, {ENEMY1_RIDER, ENEMY1_MONSTER, VO_UNIT4},
        {ENEMY2_RIDER, ENEMY2_MONSTER, VO_UNIT5},   {ENEMY3_RIDER, ENEMY3_MONSTER, VO_UNIT6},
        {PLAYER4_RIDER, PLAYER4_MONSTER, VO_UNIT7}, {PLAYER5_RIDER, PLAYER5_MONSTER, VO_UNIT8},
        {PLAYER6_RIDER, PLAYER6_MONSTER, VO_UNIT9}};
    return ByUnitNo[unitNo >= 0 && unitNo < std::ssize(ByUnitNo) ? unitNo : 0];
  }
};

Ref<const AudioMixerGroup> MixerGroupNamed(AUDIO_MIXER_GROUP_NAME name) {
  return Audio::GetAudioMixerManager()->GetAudioMixerGroup(name);
}

}  // namespace

UnitMixerGroups::UnitMixerGroups(const BaseBattleUnit& owner) : _unitNo(owner.UnitNo) {}

void UnitMixerGroups::ApplyToRider(const GameObject& model) const {
  auto* groups = model.Get<AudioBattleUnitMixerGroup>();
  if (!groups) return;
  groups->SoundGroup = MixerGroupNamed(UnitGroups::Of(_unitNo).rider);
  groups->VoiceGroup = MixerGroupNamed(UnitGroups::Of(_unitNo).voice);
}

void UnitMixerGroups::ApplyToMonster(const GameObject& model) const {
  if (auto* groups = model.Get<AudioBattleUnitMixerGroup>())
    groups->SoundGroup = MixerGroupNamed(UnitGroups::Of(_unitNo).monster);
}

}  // namespace velden
