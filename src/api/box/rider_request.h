// The calls that raise riders and ask for them. Items that they spend or grant come with the Refresh that follows.
#pragma once
#include "net/call.h"

namespace velden {

struct OutputBoxRiderInfo;
struct OutputBoxRiderInfoByCategories;
struct OutputBoxRiderLevelup;
struct OutputBoxRiderLimitBreak;
struct OutputBoxRiderPotentialLevelup;
struct OutputBoxRiderTrueLimitBreak;
struct OutputBoxRiderTrustLevelup;

struct RiderRequest {
  // Its twin is sent until the tutorial is over.
  static Call<OutputBoxRiderLevelup> LevelUp(const String& riderId, std::uint32_t toLevel);
  static Call<OutputBoxRiderLimitBreak> LimitBreak(const String& riderId, std::uint32_t breakCount);
  static Call<OutputBoxRiderTrueLimitBreak> TrueLimitBreak(const String& riderId, std::uint32_t trueBreakCount);
  static Call<OutputBoxRiderPotentialLevelup> RaisePotential(const String& riderId, std::uint32_t toLevel);
  // Its answer carries no rider. The twin is sent until the forced operation TRUST_LEVEL_UP is completed.
  static Call<OutputBoxRiderTrustLevelup> RaiseTrust(const String& personId, std::uint32_t toLevel);

  // These update owned riders.
  static Call<OutputBoxRiderInfo> Riders(const List<String>& riderIds);
  static Call<OutputBoxRiderInfoByCategories> RidersOf(const List<String>& riderCategoryIds);
};

}  // namespace velden
