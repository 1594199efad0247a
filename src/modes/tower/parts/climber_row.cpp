#include "modes/tower/parts/climber_row.h"

#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "modes/tower/top_climber_info.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(ClimberRow)

void ClimberRow::Set(const Ref<TopClimber>& info, bool isMarked) {
  bool isMine = info->IsTaken && info->UserId == VeldenManager::state->UserID;
  _rankMedal->Set(info->Rank);
  _blockInfo01->SetActive(info->IsTaken);
  _blockInfo02->SetActive(!info->IsTaken);
  _imgFocus->SetActive(isMine && isMarked);
  if (!info->IsTaken) return;
  _clearTimeText->text = Utility::ToDateTime(info->ClimbedAt).ToString(Utility::DATE_TIME_FORMAT_DTS);
  ShowPlayer(PlayerOfRow::In(info), {.location = EnumLocationId::TOWER_CLIMB_RANKING,
                                     .hasProfile = !isMine,
                                     .profileNeedsTag = false,
                                     .profileNeedsEmblem = false,
                                     .profile = {.opener = info->Opener}});
}

}  // namespace velden
