// Passes that the player buys for a limited time. The servers apply their effects; this tells the screens what is in
// force.
#pragma once
#include "basics/time_window.h"
#include "engine/objects/world.h"
#include "engine/values/containers.h"
#include "engine/values/enums.h"
#include "engine/values/rate.h"

namespace velden {

struct CommonActiveSpecialPass;
struct CommonSpecialPassEffects;
struct CommonSpecialPassOnSale;
struct ItemSetRecord;
struct MasterSpecialPassEffectContentsRecord;
struct OutputSpecialPassInfo;
struct SpecialPassLocalData;

struct SpecialPassState {
  SpecialPassState();
  Ref<CommonSpecialPassEffects> specialPassEffects;  // of all active passes together
  List<Ref<CommonActiveSpecialPass>> activeSpecialPassesList;
  List<Ref<CommonSpecialPassOnSale>> onSaleSpecialPassesList;
  Ref<SpecialPassLocalData> LocalData;
};

struct SpecialPassCommon {
  using Contents = List<Ref<MasterSpecialPassEffectContentsRecord>>;  // the rows of a pass's effects
  static constinit Global<SpecialPassState> state;

  static void Init();  // loads what the device remembers of passes, on the way to the title
  static void SetSpecialPassInfo(const OutputSpecialPassInfo& info);

  static bool IsDiscountPassOnSale();
  static bool IsNewSkipPassOnSale();                       // one that adds skips and that the player doesn't have
  static List<Ref<CommonActiveSpecialPass>> HeldPasses();  // without those that have ended since the last answer
  static Ref<CommonActiveSpecialPass> FindActive(const String& passId);  // null: the player doesn't have it
  static Ref<CommonSpecialPassOnSale> FindSale(const String& passId);    // null: not on sale any more
  static TimeWindow SaleWindowOf(const String& passId);                  // closed: not on sale any more
  static String UntilText(std::uint64_t end);                            // "2024/05/31 04:59 まで"
  // When a pass ends if it is bought or extended now. `heldUntil`: when the player's present one ends; 0: he has none.
  static std::uint64_t EndOfTerm(std::uint64_t now, std::uint64_t heldUntil, std::uint32_t days);

  // The servers' last word, without the effects of passes that have ended since. Screens show a rise as
  // `Rate::WithBonus(value).Text()`, a discount as `Rate{value}.Percent()`.
  static CommonSpecialPassEffects EffectsInForce();
  static Contents ContentsWithoutPass();
  static Contents ContentsOfPass(const String& passId);
  static CommonSpecialPassEffects EffectsOf(const Contents& contents);
  static List<Ref<ItemSetRecord>> PresentsOf(const Contents& contents);
  static List<Ref<ItemSetRecord>> DailyPresents();  // each pass's, then everybody's; not merged

  static std::uint32_t DiscountedPrice(std::uint32_t baseAmount);
  static std::uint32_t Discounted(std::uint32_t baseAmount, std::uint32_t discountRate);
};

}  // namespace velden
