// How a model gets its sounds.
#include "models/assembly/model_create_base.h"
#include "sound/audio.h"

namespace velden {

// TODO: load the SrqrSetting, merge the common table, and Init the request player with it.
void ModelCreateBase::AudioRequestSetting(GameObject& componentTarget, const String&, const String&,
                                          const AudioSetting&) {
  componentTarget.Add<AudioRequest>();
}

// TODO: add an empty AudioBattleUnitMixerGroup.
void ModelCreateBase::AudioBattleUnitMixerGroupSetting(GameObject&) {}

}  // namespace velden
