// The calls of the tower. Their answers go to TowerCommon, whole or not at all; two stay with the builder.
#pragma once
#include "engine/objects/ptr.h"
#include "engine/objects/task.h"
#include "net/request_task.h"

namespace velden {

class Component;
struct InputTowerResource;
struct OutputTowerEnd;
struct OutputTowerSupportList;

class TowerRequest {
 public:
  TowerRequest();

  static Ref<RequestTask> TowerListRequest();
  static Ref<RequestTask> TowerResourceRequest(const InputTowerResource& parts);
  static Ref<RequestTask> GetUserLogListRequest(const String& masterTowerId);
  static Ref<RequestTask> TowerTopClimberRequest(const String& masterTowerId);

  // ---- a climb; TowerCommon::TowerEnd sends its end
  static Ref<RequestTask> TowerStartRequest(const String& towerId);
  Ref<RequestTask> EndRequest(const String& mstTowerId, std::uint32_t step) const;
  const Ref<OutputTowerEnd>& LastTowerEndInfo() const { return _results->end; }  // null until it has come

  // ---- support parties
  static Ref<RequestTask> TowerRentalPartyDeleteRequest(const String& masterTowerId, const String& targetUserId);
  static Ref<RequestTask> TowerRentalPartyRewardRequest(const String& masterTowerId);

  // ---- the exploration stamina
  static Ref<RequestTask> TowerBreakPowerOrbBuyRequest(std::uint32_t amount, const String& masterTowerId);
  static Ref<RequestTask> TowerBreakPowerItemBuyRequest(std::uint32_t amount, const String& masterTowerId,
                                                        const String& masterStaminaId);

  // ---- likes, which bring back both staminas. `callBack` is called after a failure too, with the list from before.
  TaskOf<bool> LatestLikeListLoadForStamina(const String& masterTowerId, Ptr<Component> owner,
                                            Action<const Ref<OutputTowerSupportList>&> callBack) const;
  Ref<RequestTask> LatestLikeListLoadForStaminaRequestTask(const String& masterTowerId) const;
  const Ref<OutputTowerSupportList>& outputTowerSupportList() const { return _results->likes; }  // at first without any
  static Ref<RequestTask> RecoveryStaminaFromLikeRequest(const String& masterTowerId);

 private:
  struct Results {  // an answer may come when nobody waits for it any more
    Ref<OutputTowerEnd> end;
    Ref<OutputTowerSupportList> likes;
  };
  Ref<Results> _results = New<Results>();
};

}  // namespace velden
