// How far the blessing of a city has come.
#pragma once
#include "engine/values/string.h"

namespace velden {

struct CommonAllParameter;
struct CommonBoxCityBless;

struct CityBlessInfo {
  String MasterCityId;
  Ref<CommonAllParameter> Parameter;  // what the blessing adds
  std::uint32_t CombatPower{};
  std::uint32_t Rank{};
  std::uint32_t ItemAmount{};
  std::uint32_t TotalLevel{};  // of the riders of the city
  bool IsActive{};

  static Ref<CityBlessInfo> Create(const Ref<CommonBoxCityBless>& info);
};

}  // namespace velden
