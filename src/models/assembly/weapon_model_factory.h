// Builds the models of a rider's weapon.
#pragma once
#include "models/assembly/model_building.h"

namespace velden {

struct WeaponModelFactory {
  // The main weapon and, where the type has one, the sub weapon: ("one001", "one"). They are made in the frame in which
  // the task ends, so that nobody sees them before they hang. Null: there are no settings for it.
  static TaskOf<std::vector<Ptr<GameObject>>> CreateModels(Ptr<ModelTaskOwner> builder, String weaponId,
                                                           String weaponTypeId, std::uint64_t lifeSpan,
                                                           ModelBuilding::AudioSetting audioSetting);
  static void AddDrawnAndSheathed(GameObject& weapon, const String& weaponPath);  // it begins in the hand
};

}  // namespace velden
