// The calls of the tower. What is state in their answers goes to TowerCommon, whole or not at all.
#pragma once
#include "net/call.h"

namespace velden {

struct InputTowerResource;
struct OutputTowerEnd;
struct OutputTowerRentalPartyReward;
struct OutputTowerSupportExecute;
struct OutputTowerSupportList;
struct OutputTowerTopClimber;

struct TowerRequest {
  static Ref<RequestTask> TowerListRequest();
  static Ref<RequestTask> TowerResourceRequest(const InputTowerResource& parts);
  static Ref<RequestTask> FetchUserLogs(const String& masterTowerId);
  static Call<OutputTowerTopClimber> TopClimbers(const String& masterTowerId);

  // ---- a climb
  static Ref<RequestTask> TowerStartRequest(const String& towerId);
  static Call<OutputTowerEnd> End(const String& masterTowerId, std::uint32_t steps);

  // ---- support parties
  static Ref<RequestTask> TowerRentalPartyDeleteRequest(const String& masterTowerId, const String& targetUserId);
  static Call<OutputTowerRentalPartyReward> LoanRewards(const String& masterTowerId);  // for yesterday's

  // ---- the exploration stamina
  static Ref<RequestTask> BuyStaminaWithOrbs(std::uint32_t amount, const String& masterTowerId);
  static Ref<RequestTask> BuyStaminaWithItems(std::uint32_t amount, const String& masterTowerId,
                                              const String& masterStaminaId);

  // ---- likes, which bring back both staminas
  static Call<OutputTowerSupportList> Likes(const String& masterTowerId);
  static Call<OutputTowerSupportExecute> SpendLikes(const String& masterTowerId);
};

}  // namespace velden
