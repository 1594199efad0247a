// Builds the models of a rider's weapon.
#pragma once
#include "models/assembly/model_create_base.h"
#include "models/assembly/model_handle.h"

namespace velden {

struct WeaponModelCreate {
  // The handle of the main weapon and, where the type has one, that of the sub weapon: ("one001", "one").
  static std::vector<Ref<ModelHandle>> CreateModel(const String& weaponId, const String& weaponTypeId,
                                                   std::uint64_t resLifeSpanFlag,
                                                   const ModelCreateBase::AudioSetting& audioSetting);
  static void StateChangeSetting(GameObject& componentTarget, const String& weaponPath);  // it begins drawn
};

}  // namespace velden
