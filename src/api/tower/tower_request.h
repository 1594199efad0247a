// The calls of the tower. The state in their answers goes to TowerCommon, whole or not at all.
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
  static Ref<AnyCall> Towers();
  static Ref<AnyCall> TowerResources(const InputTowerResource& parts);
  static Ref<AnyCall> FetchUserLogs(const String& masterTowerId);
  static Call<OutputTowerTopClimber> TopClimbers(const String& masterTowerId);

  // ---- a climb
  static Ref<AnyCall> StartClimb(const String& towerId);
  static Call<OutputTowerEnd> EndClimb(const String& masterTowerId, std::uint32_t steps);

  // ---- support parties
  static Ref<AnyCall> DeleteSupportParty(const String& masterTowerId, const String& targetUserId);
  static Call<OutputTowerRentalPartyReward> LoanRewards(const String& masterTowerId);  // for yesterday's loans

  // ---- the exploration stamina
  static Ref<AnyCall> BuyStaminaWithOrbs(std::uint32_t amount, const String& masterTowerId);
  static Ref<AnyCall> UseStaminaItem(std::uint32_t amount, const String& masterTowerId, const String& masterStaminaId);

  // ---- likes, which bring back both staminas
  static Call<OutputTowerSupportList> Likes(const String& masterTowerId);
  static Call<OutputTowerSupportExecute> SpendLikes(const String& masterTowerId);
};

}  // namespace velden
