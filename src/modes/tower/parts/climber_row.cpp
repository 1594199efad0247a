#include "modes/tower/parts/climber_row.h"

#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "modes/tower/climber_place.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(ClimberRow)

void ClimberRow::Set(const Ref<ClimberPlace>& climber, bool marksOwn) {
  bool isMine = climber->IsTaken && climber->UserId == VeldenManager::state->userId;
  _rankMedal->Set(climber->Rank);
  _takenPlace->SetActive(climber->IsTaken);
  _freePlace->SetActive(!climber->IsTaken);
  _focusFrame->SetActive(isMine && marksOwn);
  if (!climber->IsTaken) return;
  _climbedAtText->text = Utility::ToDateTime(climber->ClimbedAt).ToString(Utility::DateTimeWithSecondsFormat);
  ShowPlayer(PlayerOfRow::From(climber), {.location = EnumLocationId::TOWER_CLIMB_RANKING,
                                          .hasProfile = !isMine,
                                          .profileNeedsTag = false,
                                          .profileNeedsEmblem = false,
                                          .profile = {.opener = climber->Opener}});
}

}  // namespace velden
