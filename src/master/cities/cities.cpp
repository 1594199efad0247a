#include "master/cities/cities.h"

#include <algorithm>

#include "basics/id.h"
#include "master/table_define.h"

namespace velden {

VELDEN_TABLE(MasterCity)
VELDEN_TABLE(MasterCityBless)
VELDEN_TABLE(MasterCityBlessItem)

std::vector<const MasterCityRecord*> MasterCity::Listed() {
  std::vector<const MasterCityRecord*> cities;
  for (auto& city : Instance().Records())
    if (IsId(city.Id) && city.SortNumber != 0) cities.push_back(&city);
  std::ranges::stable_sort(cities, {}, &MasterCityRecord::SortNumber);
  return cities;
}

}  // namespace velden
