// How far the player has come with the blessing of a city.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct CommonAllParameter;
struct CommonBoxCityBless;
struct MasterCityBlessRecord;

struct CityBlessInfo {
  String MasterCityId;
  Ref<CommonAllParameter> Parameter;  // what the blessing adds
  std::uint32_t CombatPower{};
  std::uint32_t Rank{};
  std::uint32_t ItemAmount{};
  std::uint32_t TotalLevel{};  // of the riders of the city
  bool IsActive{};

  static Ref<CityBlessInfo> Create(const Ref<CommonBoxCityBless>& info);  // rank 0 and zeros if none is reached
  // The highest rank of a city that this number of levels and items reaches; null: none.
  static Ref<MasterCityBlessRecord> RankReached(const String& cityId, std::uint32_t count);
};

}  // namespace velden
