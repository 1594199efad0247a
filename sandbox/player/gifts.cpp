#include "sandbox/player/gifts.h"

#include "sandbox/player/disaster_run.h"
#include "sandbox/rule.h"

namespace velden::sandbox {

Items StartingItems() {
  using enum EnumItemType;
  return {{RIDER, "rider_aoi"},
          {RIDER, "rider_dan"},
          {TAVRIN_EGG, "★4_kagari"},
          {ACCESSORY, "red_scarf"},
          {MISC, ConstantTextOf(EnumDefine::ITEM_RIDER_LEVEL_UP_ID), 30},
          {MISC, ConstantTextOf(EnumDefine::ITEM_TAVRIN_LEVEL_UP_ID), 30},
          {EMBLEM, ConstantTextOf(EnumConfig::DEFAULT_EMBLEM_ID)},
          Kurel(3000)};
}

Items GiftForTrustLesson() { return {{EnumItemType::TRUST_GIFT, "aoi", 5}, Kurel(3000)}; }
Items GiftForLevelLesson() { return {Kurel(4300)}; }
Items GiftForQuickWin() { return {{EnumItemType::RAID_STAMINA, "battle_honey"}}; }

std::vector<GachaBonus> GachaBonuses() {
  using enum EnumItemType;
  return {
      {"gacha_kazami_10", 1, {EVENT_POINT, "kazami_feather", 10}, 100},
      {"gacha_kazami_10", 2, {TAVRIN_EGG, "★4_hayate", 1}, 10},
      {"gacha_kazami_10", 2, {TAVRIN_EGG, "★4_murakumo", 1}, 10},
      {"gacha_kazami_10", 2, {MISC, "rider_book", 20}, 20},
      {"gacha_kazami_10", 2, {MISC, "rider_book", 5}, 60},
      {"gacha_steps_2", 1, {GACHA_TICKET, "gacha_ticket", 1}, 100},
      {"gacha_steps_3", 1, {GACHA_TICKET, "gacha_ticket", 2}, 100},
      {"gacha_hoshimi_10", 1, {TAVRIN_EGG, "★5_yoru", 1}, 5},
      {"gacha_hoshimi_10", 1, {TAVRIN_EGG, "★5_mochizuki", 1}, 5},
      {"gacha_hoshimi_10", 1, {TAVRIN_EGG, "★4_oboro", 1}, 10},
      {"gacha_hoshimi_10", 1, {MISC, "tavrin_snack", 10}, 80},
  };
}

Items AllGiftsOfRules() {
  Items all;
  auto add = [&](const Items& gifts) { std::ranges::copy(gifts, std::back_inserter(all)); };
  for (auto* gifts : {StartingItems, GiftForTrustLesson, GiftForLevelLesson, GiftForQuickWin}) add(gifts());
  for (const GachaBonus& gift : GachaBonuses()) all.push_back(gift.item);
  for (const Disaster& disaster : Disasters()) {
    add(disaster.repeated.items);
    for (const DisasterReward& step : disaster.steps) add(step.items);
  }
  return all;
}

}  // namespace velden::sandbox
