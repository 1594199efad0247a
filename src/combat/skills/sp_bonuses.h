// What a rider's potential and a tag's accessories add to SP and to the free skill slots.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/string.h"

namespace velden {

struct CommonPartyTag;
struct CommonRaidPartyTag;
struct RiderInfo;

struct SpBonuses {
  static constexpr std::uint32_t BaseMaxSp = 100;  // before any bonus

  // What the potential's levels give from level 2 on.
  static std::uint32_t FreeSkillSlotCount(std::uint32_t potentialLevel);
  static std::uint32_t AddedInitialSp(std::uint32_t potentialLevel);
  static std::uint32_t AddedMaxSp(std::uint32_t potentialLevel);

  // Totals by EnumRiderPotentialSkillType, with an entry for each. These include level 1.
  using SpTotals = Dictionary<std::uint32_t, std::uint32_t>;
  static SpTotals SpTotalsOfPotential(std::uint32_t potentialLevel);
  static SpTotals SpTotalsOfPotential(const Ref<RiderInfo>& riderInfo);
  static SpTotals SpTotalsOfTag(const Ref<CommonPartyTag>& tagInfo);
  static SpTotals SpTotalsOfSupportTag(const Ref<CommonRaidPartyTag>& tagInfo);
  static String TotalsText(const Ref<CommonPartyTag>& tagInfo);
};

}  // namespace velden
