// The calls that move, name and raise tavrins. Items, riders and parties come with the Refresh that follows.
#pragma once
#include "net/call.h"

namespace velden {

struct OutputBoxRiderTavrinLevelup;
struct OutputBoxRiderTavrinLimitBreak;
struct OutputBoxRiderTavrinProficiencyLimitBreak;
struct OutputBoxRiderTavrinSendStable;
struct OutputBoxRiderTavrinSetName;
struct OutputBoxRiderTavrinSetStock;
struct OutputBoxRiderTavrinStable;
struct OutputBoxRiderTavrinTransplant;

struct TavrinRequest {
  // These move tavrins between a rider's stock, whose slots are numbered, and his stable.
  static Call<OutputBoxRiderTavrinSetStock> MoveToStock(const String& personId, const String& tavrinId,
                                                        std::uint32_t slotNo);
  static Call<OutputBoxRiderTavrinSendStable> MoveToStable(const String& personId, const Array<std::uint32_t>& slots);
  static Call<OutputBoxRiderTavrinStable> TavrinsInStable(const String& personId);
  static Call<OutputBoxRiderTavrinTransplant> Transfer(const String& fromRiderCategoryId, const String& tavrinId,
                                                       const String& toRiderCategoryId);

  // The caller writes the returned name into the tavrin and its parties.
  static Call<OutputBoxRiderTavrinSetName> Rename(const String& personId, const String& tavrinId,
                                                  const String& nickName);

  // Its twin is sent until the tutorial is over.
  static Call<OutputBoxRiderTavrinLevelup> LevelUp(const String& personId, const String& tavrinId,
                                                   std::uint32_t toLevel);
  static Call<OutputBoxRiderTavrinLimitBreak> LimitBreak(const String& personId, const String& tavrinId,
                                                         std::uint32_t breakCount);

  // The cap of proficiency. The player raises it for one species. Sometimes it rises for all, and he is told once.
  static Call<OutputBoxRiderTavrinProficiencyLimitBreak> RaiseProficiencyCap(const String& speciesId,
                                                                             std::uint32_t breakCount);
  static Ref<AnyCall> FetchProficiencyCapRise();
  static Ref<AnyCall> MarkProficiencyCapRiseAsSeen(std::uint32_t level);
};

}  // namespace velden
