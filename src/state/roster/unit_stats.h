// The five stats of riders, tavrins and tags, and their combat power. The server counts in the same way, so the order
// of operations and each rounding matter. What has no row in its table counts as zeros.
#pragma once
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumPartyType : std::int32_t;
struct CommonAllParameter;
struct CommonPartyEquippedPartyAccessory;
struct CommonPartyTag;

struct UnitStats {
  // How far a stat has risen above `baseParam` on the line between two rows of a level table.
  static std::uint32_t GainBetween(std::uint32_t baseParam, std::uint32_t nextParam, std::uint32_t baseLevel,
                                   std::uint32_t nextLevel, std::uint32_t currentLevel);

  // With the trust and potential of the rider, if the player owns it; `RiderStatsWith` takes them as given.
  static Ref<CommonAllParameter> RiderStats(const String& masterRiderId, std::uint32_t level,
                                            bool excludesTrust = false, bool excludesPotential = false);
  static Ref<CommonAllParameter> RiderStatsWith(const String& masterRiderId, std::uint32_t level, std::uint32_t trust,
                                                std::uint32_t potentialLevel, bool excludesTrust = false,
                                                bool excludesPotential = false);
  static Ref<CommonAllParameter> TrustStats(const String& personId, std::uint32_t trustLevel);
  static Ref<CommonAllParameter> PotentialStats(std::uint32_t potentialLevel);

  // With what the player's proficiency adds, or that of a given level, unless that is excluded.
  static Ref<CommonAllParameter> TavrinStats(const String& masterTavrinId, std::uint32_t level,
                                             bool excludesProficiency);
  static Ref<CommonAllParameter> TavrinStatsWith(const String& masterTavrinId, std::uint32_t level,
                                                 std::uint32_t proficiencyLevel, bool excludesProficiency);
  static String ProficiencySpeciesOf(const String& speciesId);  // several species may share that of one
  static Ref<CommonAllParameter> ProficiencyStats(const String& speciesId, std::uint32_t proficiencyLevel);

  // A blessing has the id of its city. Rank 0 stands for the rank that the player has.
  static Ref<CommonAllParameter> BlessingStats(const String& cityBlessId, std::uint32_t rank);
  // 1 if none is reached.
  static std::uint32_t GetCityBlessRank(const String& cityBlessId, std::uint32_t totalLevel);
  static std::uint32_t GetCityBlessItemCount(const String& cityBlessId);
  static bool IsCityBlessActive(const String& cityBlessId);

  // A slot opens at a level of the tag's rider.
  static bool IsAccessorySlotReleased(std::uint32_t slotNo, std::uint32_t riderLevel);
  static Ref<CommonAllParameter> StatsOfAccessories(const Ref<CommonPartyTag>& tagInfo, bool onlyOpenSlots);
  static std::uint32_t GetAccessorySlotMax();
  static std::uint32_t CountOpenAccessorySlots(const Ref<CommonPartyTag>& tagInfo);
  static std::uint32_t CountAccessories(const Ref<CommonPartyTag>& tagInfo);
  static std::uint32_t CountActiveAccessories(const Ref<CommonPartyTag>& tagInfo);  // in open slots
  static bool IsWornInParty(EnumPartyType partyType, std::uint32_t partySetNo,
                            const Array<Ref<CommonPartyEquippedPartyAccessory>>& equippedArray);

  template <class Tag>  // a CommonPartyTag, or the CommonRaidPartyTag of a lent party
  static bool IsWholeTag(const Ref<Tag>& tagInfo);
  // The tavrin's stats are percentages on top of the rider's; blessing and accessories are added to that.
  static Ref<CommonAllParameter> TagStats(const Ref<CommonPartyTag>& tagInfo, bool excludesBlessing = false,
                                          bool excludesAccessories = false);
  static Ref<CommonAllParameter> TagStats(const String& riderId, std::uint32_t riderLevel, const String& tavrinId,
                                          std::uint32_t tavrinLevel);
  // For a pair that the player need not own.
  static Ref<CommonAllParameter> TagStats(const String& riderId, std::uint32_t riderLevel, std::uint32_t riderTrust,
                                          std::uint32_t riderPotential, const String& tavrinId,
                                          std::uint32_t tavrinLevel, std::uint32_t tavrinProficiencyLevel,
                                          bool hasBlessing, const String& cityBlessId, std::uint32_t cityBlessLv);

  static std::uint32_t GetCombatPower(const CommonAllParameter& param);
  static std::uint32_t GetCombatPower(const Array<Ref<CommonPartyTag>>& tagListArray);  // of a party
  static std::uint32_t GetTagCombatPower(const Ref<CommonPartyTag>& tagInfo, bool excludesBlessing = false,
                                         bool excludesAccessories = false);
};

}  // namespace velden
