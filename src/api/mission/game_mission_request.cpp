#include "api/mission/game_mission_request.h"

#include "boot/gpgs_manager.h"
#include "net/api_registry.h"

namespace velden {

VELDEN_API(GameMissionGooglePlaySyncList)
VELDEN_API(GameMissionGooglePlaySync)

Ref<RequestTask> GameMissionRequest::MissionGooglePlaySyncListRequest() const {
  return MakeRequest<OutputGameMissionGooglePlaySyncList>(InputGameMissionGooglePlaySyncList{}, [](auto answer) {
    GPGSManager::Instance()->SyncList = answer->GooglePlayIdListArray;
  });
}
Ref<RequestTask> GameMissionRequest::MissionGooglePlaySyncRequest() const {
  return MakeRequest(InputGameMissionGooglePlaySync{GPGSManager::Instance()->SyncList});
}

}  // namespace velden
