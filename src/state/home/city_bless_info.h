// How far the blessing of a city has come.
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

  static Ref<CityBlessInfo> Create(const Ref<CommonBoxCityBless>& info);  // rank 0 and zeros where none is reached
  // The highest rank that so many levels and items reach in a city; null: none.
  static Ref<MasterCityBlessRecord> RankReached(const String& cityId, std::uint32_t count);
};

}  // namespace velden
