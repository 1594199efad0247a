// The calls of the tower.
#pragma once
#include "net/request_task.h"

namespace velden {

struct InputTowerResource {  // which parts
  static constexpr auto Endpoint = "tower/resource";
  String MasterTowerId;
  bool Stamina = false;
  bool Floor = false;
  bool RentalParty = false;
  bool RegularTag = false;
};

class TowerRequest {
 public:
  // TODO: OutputTowerResource, and handing it to TowerCommon::SetTowerResource.
  Ref<RequestTask> TowerResourceRequest(const InputTowerResource& parts) const { return MakeRequest(parts); }
};

}  // namespace velden
