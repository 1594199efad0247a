// Builds a rider's model with all that its screen needs.
//
//   RiderModelFactory::CreateModel({rider, RiderModelKind::BATTLE})->WhenCompleted(Guard(this, ...));
//
// HOME and TALK riders move by their motion managers; the others carry their weapons and move by their
// RiderMotionPlayer, once that has loaded its timelines. BATTLE_STAGED riders can ride: RiderMounting.
#pragma once
#include "engine/values/enums.h"
#include "models/assembly/model_handle.h"
#include "storage/assets/life_span.h"

namespace velden {

struct MasterRiderRecord;
struct MasterRiderResourceRecord;

VELDEN_ENUM(RiderModelKind, HOME, TALK, BATTLE, BATTLE_COMMAND, BATTLE_STAGED, DETAIL)

struct RiderModelFactory_RiderModelSetupParameter {
  RiderModelFactory_RiderModelSetupParameter(const Ref<MasterRiderRecord>& rider, RiderModelKind type,
                                             std::uint64_t lifeSpan = LifeSpan::UNTIL_FOLDER_CHANGES,
                                             std::int32_t voiceVariant = 0);
  RiderModelFactory_RiderModelSetupParameter(Ref<MasterRiderResourceRecord> resource, RiderModelKind type,
                                             String weaponId = "",
                                             std::uint64_t lifeSpan = LifeSpan::UNTIL_FOLDER_CHANGES);

  Ref<MasterRiderResourceRecord> masterRiderResource;
  RiderModelKind modelType;
  std::uint64_t lifeSpan;
  String weaponId;  // "one001"
  std::int32_t voiceVariant = 0;
  String CommonSoundsPath = "";
};

struct RiderModelFactory {
  using RiderModelSetupParameter = RiderModelFactory_RiderModelSetupParameter;
  static constexpr auto facialBoneName = "_j200", shadeBoneName = "_j000", hipBoneName = "_j000";
  static constexpr Vector3 shadeScale{0.18f, 0.18f, 0.18f};

  // The handle completes in a later frame, once the weapons are attached too.
  static Ref<ModelHandle> CreateModel(const RiderModelSetupParameter& setupParam,
                                      std::uint64_t weaponLifeSpan = LifeSpan::UNTIL_FOLDER_CHANGES);
  static void AddDrawnAndSheathed(GameObject& model, const MasterRiderResourceRecord& riderResource);
};

}  // namespace velden
