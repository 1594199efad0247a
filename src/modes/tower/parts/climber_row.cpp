#include "modes/tower/parts/climber_row.h"

#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "modes/tower/top_climber.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(ClimberRow)

void ClimberRow::Set(const Ref<TopClimber>& climber, bool isMarked) {
  bool isMine = climber->IsTaken && climber->UserId == VeldenManager::state->UserID;
  _rankMedal->Set(climber->Rank);
  _takenPlace->SetActive(climber->IsTaken);
  _freePlace->SetActive(!climber->IsTaken);
  _imgFocus->SetActive(isMine && isMarked);
  if (!climber->IsTaken) return;
  _clearTimeText->text = Utility::ToDateTime(climber->ClimbedAt).ToString(Utility::DateTimeSecondsFormat);
  ShowPlayer(PlayerOfRow::From(climber), {.location = EnumLocationId::TOWER_CLIMB_RANKING,
                                          .hasProfile = !isMine,
                                          .profileNeedsTag = false,
                                          .profileNeedsEmblem = false,
                                          .profile = {.opener = climber->Opener}});
}

}  // namespace velden
