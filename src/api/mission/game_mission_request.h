// The calls of missions. The lists go into the game-wide state; rewards go, found whole, to whoever asked for them.
#pragma once
#include "engine/values/containers.h"
#include "net/request_task.h"

namespace velden {

enum class EnumGameMissionType : std::int32_t;
struct CommonGameMissionReward;

struct GameMissionRequest {
  using RewardCallback = Action<const Array<Ref<CommonGameMissionReward>>&>;

  Ref<RequestTask> MissionListRequest() const;
  Ref<RequestTask> MissionListCategoryRequest(EnumGameMissionType type) const;  // replaces that type's list only
  Ref<RequestTask> MissionZuvePointListRequest() const;

  Ref<RequestTask> MissionRewardRequest(EnumGameMissionType type, const String& id, RewardCallback callBack) const;
  Ref<RequestTask> MissionMultiRewardRequest(EnumGameMissionType type, const Array<String>& idArray,
                                             RewardCallback callBack) const;
  Ref<RequestTask> MissionAllRewardRequest(EnumGameMissionType type, const String& termId,
                                           RewardCallback callBack) const;

  // The platform's achievements that are still to be unlocked there, into GPGSManager; and that they now are.
  Ref<RequestTask> MissionGooglePlaySyncListRequest() const;
  Ref<RequestTask> MissionGooglePlaySyncRequest() const;
};

struct SerialCodeRequest {
  Ref<RequestTask> SerialCodeListRequest() const;
};

}  // namespace velden
