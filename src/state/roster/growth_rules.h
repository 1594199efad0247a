// How far riders and tavrins can grow. The server decides each step; these rules show and gate it. A limit break raises
// a unit's cap (MaxLevel), up to its ceiling. A true limit break goes on past the normal ceiling in two stages, the
// first and the upper one, each of which opens at its own time.
#pragma once
#include "basics/id.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

struct CommonQuestTavrinProficiencyInfo;
struct RiderInfo;
struct TavrinInfo;
struct TavrinProficiencyInfo;

struct GrowthRules {
  // The ceilings of riders (rider_limit_breaks.cpp).
  static std::uint32_t NormalRiderCeiling(const String& riderId);      // without true limit breaks
  static std::uint32_t RiderCeiling(const Ref<RiderInfo>& riderInfo);  // with those that are done
  static std::uint32_t HighestRiderCeiling(const String& riderId);     // with all that are open
  static bool HasRiderTrueBreaks(const String& riderId);
  static bool HasRiderUpperBreaks(const String& riderId);
  static bool CanRiderLimitBreak(const Ref<RiderInfo>& info);  // a step is open and its items are held; ignores kurel

  // The ceilings of tavrins. The proficiency of their species opens the true limit breaks (tavrin_limit_breaks.cpp).
  static std::uint32_t NormalTavrinCeiling(const String& tavrinId);
  static std::uint32_t TavrinCeiling(const Ref<TavrinInfo>& tavrinInfo);
  static std::uint32_t HighestTavrinCeiling(const String& tavrinId);
  static bool HasTavrinTrueBreaks(const String& id);
  static bool HasTavrinUpperBreaks(const String& id);
  static bool HasOpenTrueBreaks(const String& tavrinId);        // the proficiency suffices for the first
  static bool CanBeginTrueBreaks(const Ref<TavrinInfo>& info);  // ... and its cap has reached the normal ceiling
  // Some tavrin of the species has true limit breaks; with `onlyIfOpened`, one that this proficiency opens.
  static bool HasSpeciesTrueBreaks(const Ref<TavrinProficiencyInfo>& info, bool onlyIfOpened);
  static std::uint32_t ProficiencyForLevel(const String& tavrinId, std::uint32_t level);  // 0: none
  // What a quest's result says of them. True: this quest has opened one.
  static bool WriteTrueBreakResult(const Ref<CommonQuestTavrinProficiencyInfo>& questProficiencyInfo,
                                   String& resultString);
  static bool HasTrueBreakResult(const Sequence<Ref<CommonQuestTavrinProficiencyInfo>>& infoList, bool onlyNewOnes);

  // Potential.
  static bool CanRaisePotentialWithOwn(const Ref<RiderInfo>& info);    // with the rider's own scales
  static bool CanRaisePotential(const Ref<RiderInfo>& info);           // with common ones too
  static std::uint32_t GetRiderPotentialLevel(const String& riderId);  // 0: not owned

  // Trust, between the player and a person: several riders may share that of one.
  static String TrustPersonOf(const String& personId);
  static std::uint32_t TrustCap(const String& personId);
  static bool IsTrustLimitReleased(const String& personId);

  // Proficiency, with a species of tavrins, or the one whose proficiency it shares.
  static std::uint32_t GetTavrinProficiencyLevel(const String& speciesId);
  static std::uint32_t ProficiencyLevelFor(const String& speciesId, std::uint32_t exp);
  static std::uint32_t ExpForProficiency(const String& speciesId, std::uint32_t level);  // the total from the start
  static bool IsTransferFreeAt(const String& speciesId, std::uint32_t proficiencyLevel);
  static std::uint32_t LastCommonProficiencyCap();                 // which species without caps of their own can reach
  static std::uint32_t ProficiencyCapOf(const String& speciesId);  // NoId: that of all species
  // Once the player has been told of the rise: the present cap.
  static std::uint32_t ProficiencyCapBeforeLastRise(const String& speciesId);
  static std::uint32_t HighestProficiencyCap(const String& speciesId);
};

}  // namespace velden
