#include "frame/menu/event_missions.h"

#include "api/mission/game_mission_request.h"
#include "master/missions/mission_kinds.h"
#include "net/web_request_manager.h"
#include "state/home/mission_info.h"
#include "state/missions_state.h"
#include "state/velden_manager.h"

namespace velden {

TaskOf<std::uint32_t> CountMissionRewards(Ptr<Component> owner, String termId) {
  std::uint32_t ofAllEvents = VeldenManager::WaitingTermMissionRewards();
  const LimitedMissionInfo& known = *VeldenManager::state->missions->limitedMissions;
  if (ofAllEvents && std::cmp_not_equal(known.ReceivableCount(), ofAllEvents))
    co_await WebRequestManager::RunTogether(owner, {GameMissionRequest::MissionsOf(EnumGameMissionType::LIMITED)},
                                            /*showsErrors=*/false)
        .IgnoringResult();
  co_return ofAllEvents ? known.ReceivableAt(known.IndexOf(termId)) : 0;
}

}  // namespace velden
