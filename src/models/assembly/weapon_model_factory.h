// Builds the models of a rider's weapon.
#pragma once
#include "models/assembly/model_building.h"

namespace velden {

struct WeaponModelFactory {
  // Creates the main weapon and, if the type has one, the sub weapon: ("one001", "one"). Both appear in the frame in
  // which the task ends, so nobody sees them before they are attached. A weapon without settings is null.
  static TaskOf<std::vector<Ptr<GameObject>>> CreateModels(Ptr<ModelTaskOwner> builder, String weaponId,
                                                           String weaponTypeId, std::uint64_t lifeSpan,
                                                           ModelBuilding::AudioSetting audioSetting);
  static void AddDrawnAndSheathed(GameObject& weapon, const String& weaponPath);  // it starts drawn
};

}  // namespace velden
