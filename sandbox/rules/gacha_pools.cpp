#include "sandbox/rules/gacha_pools.h"

#include <algorithm>

#include "master/riders/riders.h"
#include "sandbox/player/gifts.h"
#include "sandbox/rule.h"
#include "state/economy/draw_options.h"

namespace velden::sandbox {
namespace {

constexpr std::uint32_t Percent = Certain / 100;

struct Pool {
  const char *id, *name;
  std::vector<std::pair<std::uint32_t, std::uint32_t>> ratesByRarity;
  std::uint32_t pickupPercent = 70;  // the pick-ups' share of a rarity's rate, if it has others too
};
const Pool Usual{"usual", "★3から★5", {{5, 5 * Percent}, {4, 20 * Percent}, {3, 75 * Percent}}};
const Pool FourStars{"four_stars", "★4以上確定", {{5, 5 * Percent}, {4, 95 * Percent}}};
const Pool FiveStars{"five_stars", "★5確定", {{5, Certain}}};
const Pool Companions{"companions", "★3から★4", {{4, 40 * Percent}, {3, 60 * Percent}}};
const Pool FirstFriend{"first_friend", "★4確定", {{4, Certain}}, 100};

// The tutorial's ten draws can be repeated without end. They always bring exactly one rider of five stars, so that
// repeating them gains nothing.
const Pool& PoolOf(const GachaOptionRow& option) {
  if (option.Id == "gacha_tutorial_10") return Companions;
  return option.Id == "gacha_choice_5" ? FourStars : Usual;
}

// The last of ten draws guarantees a higher rarity.
const Pool& PoolOfLastDraw(const GachaOptionRow& option) {
  if (option.Id == "gacha_first_1") return FirstFriend;
  if (option.Id == "gacha_steps_3" || option.Id == "gacha_tutorial_10") return FiveStars;
  return option.DrawCount >= 10 ? FourStars : PoolOf(option);
}

// The riders share the rate evenly; the first gets the remainder.
void AddGroup(CommonGachaRateTable& table, const Player& player, const std::vector<String>& riders,
              CommonGachaRarityRates group) {
  if (!group.Chance) return;
  std::uint32_t count = riders.size(), remainder = group.Chance % count;
  for (const String& id : riders)
    Append(group.PrizeDetailsArray, {.ItemId = id,
                                     .ItemType = Number(EnumItemType::RIDER),
                                     .Chance = group.Chance / count + std::exchange(remainder, 0),
                                     .IsPickup = group.IsPickup,
                                     .IsOwned = FindById(player.riders, &Rider::id, id) != nullptr});
  Append(table.RarityDetailsArray, group);
}

CommonGachaRateTable TableOfPool(const Player& player, const MasterGachaRecord& gacha, const Pool& pool,
                                 std::uint32_t draws) {
  CommonGachaRateTable table{.TableId = pool.id, .TableName = pool.name, .DrawCount = draws};
  for (auto [rarity, rate] : pool.ratesByRarity) {
    std::vector<String> pickups, others;
    for (auto& rider : MasterRider::Instance().Records())
      if (!rider.EnemyFlag && rider.MasterRiderRarityId == rarity)
        (IsPickupOf(gacha, rider.Id) ? pickups : others).push_back(rider.Id);
    std::uint32_t ofPickups = pickups.empty() ? 0 : others.empty() ? rate : rate / 100 * pool.pickupPercent;
    AddGroup(table, player, pickups, {.RarityId = rarity, .Chance = ofPickups, .IsPickup = true});
    AddGroup(table, player, others, {.RarityId = rarity, .Chance = rate - ofPickups});
  }
  return table;
}

template <class Entry>
const Entry& PickOne(Player& player, const Sequence<Ref<Entry>>& chances) {
  std::uint32_t total = 0;
  for (auto& chance : chances) total += chance->Chance;
  // Two small draws are fair, while one below a million would favor the first chances.
  std::uint64_t thousands = player.Draw(1000), units = player.Draw(1000);
  std::uint64_t drawn = (thousands * 1000 + units) * total / Certain;
  for (auto& chance : chances) {
    if (drawn < chance->Chance) return *chance;
    drawn -= chance->Chance;
  }
  Refuse("このガチャは引けません。");
}

}  // namespace

bool IsPickupOf(const MasterGachaRecord& gacha, const String& riderId) {
  const String pickupIds[] = {gacha.PickupRider1, gacha.PickupRider2, gacha.PickupRider3, gacha.PickupRider4,
                              gacha.PickupRider5};
  return std::ranges::count(pickupIds, riderId) > 0;
}

Period GachaPeriodOf(const MasterGachaRecord& gacha) {
  return gacha.Id == "gacha_kazami" || gacha.Id == "gacha_steps" ? Period::MONTH : Period::EVER;
}

Ref<CommonGachaOptionRates> RatesOf(const Player& player, const MasterGachaRecord& gacha, const String& paramId) {
  auto option = GachaOptionRow::Of(gacha, paramId);
  auto rates = New<CommonGachaOptionRates>(paramId);
  const Pool &pool = PoolOf(*option), &last = PoolOfLastDraw(*option);
  std::uint32_t sureDraws = &last == &pool ? 0 : 1;
  if (option->DrawCount > sureDraws)
    Append(rates->DetailsArray, TableOfPool(player, gacha, pool, option->DrawCount - sureDraws));
  if (sureDraws) Append(rates->DetailsArray, TableOfPool(player, gacha, last, sureDraws));

  auto& frames = rates->BonusArray = Array<Ref<CommonGachaBonusFrame>>::Empty();
  for (auto& [ofOption, frame, item, percent] : GachaBonuses()) {
    if (paramId != ofOption) continue;
    if (std::cmp_less(frames.Count(), frame)) Append(frames, {.FrameNumber = frame});
    Append(frames[frame - 1]->ItemsArray, {item.id, Number(item.type), item.amount, percent * Percent});
  }
  return rates;
}

Ref<GachaDraw> DrawAtRates(Player& player, const String& gachaId, const CommonGachaOptionRates& rates) {
  auto draw = New<GachaDraw>(gachaId, rates.GachaOptionId);
  for (auto& table : rates.DetailsArray) {
    for (std::uint32_t i = 0; i < table->DrawCount; ++i) {
      auto& group = PickOne(player, table->RarityDetailsArray);
      draw->riders.Add(PickOne(player, group.PrizeDetailsArray).ItemId);
    }
  }
  for (auto& frame : rates.BonusArray) Append(draw->bonuses, ItemOf(PickOne(player, frame->ItemsArray)));
  return draw;
}

}  // namespace velden::sandbox
