// Builds a rider's model with all that its screen needs.
//
//   RiderModelCreate::CreateModel({rider, RIDER_MODEL_TYPE::BATTLE})->WhenCompleted(Guard(this, ...));
//
// HOME and TALK riders move by their motion managers; the others carry their weapons and move by their
// RiderMotionPlayer, once that has loaded its timelines. BATTLE_STAGED riders can ride: RiderMounting.
#pragma once
#include "engine/values/enums.h"
#include "models/assembly/model_handle.h"

namespace velden {

struct MasterRiderRecord;
struct MasterRiderResourceRecord;

VELDEN_ENUM(RiderModelCreate_RIDER_MODEL_TYPE, HOME, TALK, BATTLE, BATTLE_COMMAND, BATTLE_STAGED, DETAIL)

struct RiderModelCreate_RiderModelSetupParameter {
  RiderModelCreate_RiderModelSetupParameter(const Ref<MasterRiderRecord>& rider, RiderModelCreate_RIDER_MODEL_TYPE type,
                                            std::uint64_t lifeSpan = 1, std::int32_t voiceVariant = 0);
  RiderModelCreate_RiderModelSetupParameter(Ref<MasterRiderResourceRecord> resource,
                                            RiderModelCreate_RIDER_MODEL_TYPE type, String weaponId = "",
                                            std::uint64_t lifeSpan = 1);

  Ref<MasterRiderResourceRecord> masterRiderResource;
  RiderModelCreate_RIDER_MODEL_TYPE modelType;
  std::uint64_t lifeSpan;
  String weaponId;  // "one001"
  std::int32_t voiceVariant = 0;
  String CommonSoundsPath = "";
};

struct RiderModelCreate {
  using RIDER_MODEL_TYPE = RiderModelCreate_RIDER_MODEL_TYPE;
  using RiderModelSetupParameter = RiderModelCreate_RiderModelSetupParameter;
  static constexpr auto facialBoneName = "_j200", shadeBoneName = "_j000", hipBoneName = "_j000";
  static constexpr Vector3 shadeScale{0.18f, 0.18f, 0.18f};

  // The handle completes in a later frame, when the weapons hang too. `lifeSpan` is that of the weapons.
  static Ref<ModelHandle> CreateModel(const RiderModelSetupParameter& setupParam, std::uint64_t lifeSpan = 1);
  static void AddStates(GameObject& model, const MasterRiderResourceRecord& riderResource);
};

}  // namespace velden
