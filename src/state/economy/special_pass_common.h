// Passes that the player buys for a while. The servers apply their effects; this tells the screens what is in force.
#pragma once
#include "basics/window.h"
#include "engine/objects/world.h"
#include "engine/values/containers.h"
#include "engine/values/enums.h"
#include "engine/values/rate.h"

namespace velden {

struct CommonSpecialPassActives;
struct CommonSpecialPassEffects;
struct CommonSpecialPassOnSales;
struct ItemSetRecord;
struct MasterSpecialPassEffectContentsRecord;
struct OutputSpecialPassInfo;
struct SpecialPassLocalData;

VELDEN_ENUM(SpecialPassCommon_SaleListType, DEFAULT, SALE, ACTIVE)
VELDEN_ENUM(SpecialPassCommon_EffectDispType, EVERY_DAY_PRESENT, QUEST_SKIP, REWARD_UP, PROFICIENCY_UP,
            ZUVE_POINT_DISCOUNT, MAX)
VELDEN_ENUM(SpecialPassCommon_PopType, ADDITIONAL_PURCHASE, SALE, MAX)

struct SpecialPassState {
  SpecialPassState();
  Ref<CommonSpecialPassEffects> specialPassEffects;  // of all active passes together
  List<Ref<CommonSpecialPassActives>> activeSpecialPassesList;
  List<Ref<CommonSpecialPassOnSales>> onSaleSpecialPassesList;
  Ref<SpecialPassLocalData> LocalData;
};

struct SpecialPassCommon {
  using SaleListType = SpecialPassCommon_SaleListType;
  using EffectDispType = SpecialPassCommon_EffectDispType;
  using PopType = SpecialPassCommon_PopType;
  using Contents = List<Ref<MasterSpecialPassEffectContentsRecord>>;  // the rows of a pass's effects
  static constinit Global<SpecialPassState> state;

  static void Init();  // reads what was promoted last; on the way to the title
  static void SetSpecialPassInfo(const OutputSpecialPassInfo& info);

  static bool IsOnSaleZuvePointDiscountSpecialPass();
  static bool IsOnSaleQuestSkipNewSpecialPass();            // one that adds skips, and that the player doesn't have
  static List<Ref<CommonSpecialPassActives>> HeldPasses();  // that haven't ended since the servers told of them
  static Ref<CommonSpecialPassActives> FindActive(const String& passId);  // null: the player doesn't have it
  static Ref<CommonSpecialPassOnSales> FindSale(const String& passId);    // null: it has left the list
  static Window SaleOf(const String& passId);                             // closed, where it has
  static String UntilText(std::uint64_t end);                             // "2024/05/31 04:59 まで"
  // When one ends that is bought now, or extended: `heldUntil` is when the one held ends, and 0 where there is none.
  static std::uint64_t EndOfTerm(std::uint64_t now, std::uint64_t heldUntil, std::uint32_t days);

  static CommonSpecialPassEffects EffectsInForce();  // as the servers have told them, less those of passes that ended
  static Contents GetSpecialPassDefaultEffectContents();  // without a pass
  static Contents ContentsOfPass(const String& passId);
  static CommonSpecialPassEffects EffectsOf(const Contents& contents);
  static List<Ref<ItemSetRecord>> PresentsOf(const Contents& contents);
  static List<Ref<ItemSetRecord>> GetActiveEveryDayPresentList();  // each pass's, then everybody's; not merged

  // Values are per 10,000. Shown are a multiplier (5,000 is "1.5") and a percentage off (2,000 is "20").
  static bool IsRewardUp(std::uint32_t value) { return value != 0; }
  static bool IsProficiencyUp(std::uint32_t value) { return value != 0; }
  static bool IsZuvePointDiscount(std::uint32_t value) { return value != 0; }
  static String CnvRewardUpRateForDisp(std::uint32_t value) { return Rate::More(value).Text(); }
  static String CnvProficiencyUpRateForDisp(std::uint32_t value) { return Rate::More(value).Text(); }
  static String CnvZuvePointDiscountForDisp(std::uint32_t value) { return Rate{value}.Percent(); }

  // The same of the effects in force.
  static bool IsActiveRewardUp();
  static bool IsActiveProficiencyUp();
  static bool IsActiveZuvePointDiscount();
  static String GetActiveRewardUpRateForDisp();
  static String GetActiveProficiencyUpRateForDisp();
  static String GetActiveZuvePointDiscountRateForDisp();
  static std::uint32_t CalcZuvePointConsumeAmount(std::uint32_t baseAmount);  // the price after the discount
  static std::uint32_t Discounted(std::uint32_t baseAmount, std::uint32_t discountRate);
};

}  // namespace velden
