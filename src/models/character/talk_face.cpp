#include "models/character/talk_face.h"

#include "master/riders/rider_talk.h"
#include "models/character/facial_manager.h"
#include "models/character/model_states.h"

namespace velden {

namespace {
// The tables count eyes and mouths from 2; below that the face follows the motion.
template <class Cell>
Cell FaceCellOf(std::uint32_t value) {
  return value < 2 ? Cell::NONE : static_cast<Cell>(value - 2);
}
}  // namespace

RiderTalkFace::RiderTalkFace(GameObject& rider) : _states(rider.Get<RiderModelStates>()) {
  auto faces = rider.GetInChildren<FacialManager>();
  _faces.assign(faces.begin(), faces.end());
}

void RiderTalkFace::SetFace(std::uint32_t eye, const String& partsId, std::uint32_t mouth, std::uint32_t eyeDir) const {
  for (auto& manager : _faces) {
    if (!manager) continue;
    manager->SetEyeDirection(static_cast<FacialManager::EYE_DIRECTION>(eyeDir));
    manager->SetEyeID(FaceCellOf<FacialManager::EYE>(eye));
    manager->SetMouthID(FaceCellOf<FacialManager::MOUTH>(mouth));
    manager->BlinksByItself = true;
  }
  auto parts = MasterRiderTalkParts::Instance().Get(partsId);
  if (parts && !parts->PartsStr.IsNullOrEmpty() && _states) _states->ChangeState(parts->PartsStr);
}

void RiderTalkFace::SetRiderLipSyncing(bool start) const {
  for (auto& manager : _faces)
    if (manager) start ? manager->StartLipSyncing() : manager->StopLipSyncing();
}

}  // namespace velden
