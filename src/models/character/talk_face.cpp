#include "models/character/talk_face.h"

#include "master/riders/rider_talk.h"
#include "models/character/model_states.h"
#include "models/character/rider_face.h"

namespace velden {

namespace {
// The tables count eyes and mouths from 2; with lower values the face follows the motion.
template <class Cell>
Cell FromTable(std::uint32_t value) {
  return value < 2 ? Cell::NONE : static_cast<Cell>(value - 2);
}
}  // namespace

RiderTalkFace::RiderTalkFace(GameObject& rider) : _states(rider.Get<RiderModelStates>()) {
  auto faces = rider.GetInChildren<RiderFace>();
  _faces.assign(faces.begin(), faces.end());
}

void RiderTalkFace::SetFace(std::uint32_t eye, const String& modelStateId, std::uint32_t mouth,
                            std::uint32_t eyeDirection) const {
  for (auto& face : _faces) {
    if (!face) continue;
    face->SetEyeDirection(static_cast<RiderGaze>(eyeDirection));
    face->SetEyes(FromTable<EyeShape>(eye));
    face->SetMouth(FromTable<MouthShape>(mouth));
    face->BlinksByItself = true;
  }
  auto parts = MasterRiderTalkParts::Instance().Get(modelStateId);
  if (parts && !parts->PartsStr.IsNullOrEmpty() && _states) _states->ChangeState(parts->PartsStr);
}

void RiderTalkFace::SetLipSyncing(bool movesLips) const {
  for (auto& face : _faces)
    if (face) movesLips ? face->StartLipSyncing() : face->StopLipSyncing();
}

}  // namespace velden
