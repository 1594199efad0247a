// What the client asks of the player's account.
#pragma once
#include "net/request_task.h"

namespace velden {

struct InputUserResource {  // which parts of what the player owns
  static constexpr auto Endpoint = "user/resource";
  bool Header = false;
  bool BoxRider = false;
  bool BoxItem = false;
  bool BoxEgg = false;
  bool BoxCityBless = false;
  bool BoxEmblem = false;
  bool GameMissionInfo = false;
  bool NewPresent = false;
  bool Accessory = false;
  bool TavrinProficiency = false;
  bool QuestOrder = false;
};

class UserRequest {
 public:
  Ref<RequestTask> UserResourceRequest(InputUserResource parts);
};

}  // namespace velden
