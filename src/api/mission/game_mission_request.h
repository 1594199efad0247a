// The calls of missions.
#pragma once
#include "engine/values/containers.h"
#include "net/request_task.h"

namespace velden {

struct InputGameMissionGooglePlaySyncList {
  static constexpr auto Endpoint = "game_mission/google_play/sync_list";
};
struct OutputGameMissionGooglePlaySyncList {
  Array<String> GooglePlayIdListArray;
};
struct InputGameMissionGooglePlaySync {
  static constexpr auto Endpoint = "game_mission/google_play/sync";
  Array<String> SyncIdListArray;
};
struct OutputGameMissionGooglePlaySync {};

struct GameMissionRequest {
  // The platform's achievements that are still to be unlocked there, into GPGSManager; and that they now are.
  Ref<RequestTask> MissionGooglePlaySyncListRequest() const;
  Ref<RequestTask> MissionGooglePlaySyncRequest() const;
};

}  // namespace velden
