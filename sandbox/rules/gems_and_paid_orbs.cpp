// Turning gems into medals, and listing paid orbs by expiry time.
#include "api/box/items.h"
#include "api/box/paid_orbs.h"
#include "api/shared/item.h"
#include "api/shared/page_info.h"
#include "api/shop/shop_calls.h"
#include "economy/exchange/gem_rates.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/paid_orbs.h"
#include "sandbox/rule.h"

namespace velden::sandbox {
namespace {

void ConvertGems(Player& player, const Item& gems, OutputGemMedalExchange& out) {
  std::optional<ItemInfo> rate = MedalsForGem(gems.type, gems.id);
  Require(rate && gems.amount > 0, "この宝珠は変換できません。");
  player.Take({gems});
  player.Give({{rate->Type, rate->ItemId, rate->Amount * gems.amount}});
  Append(out.GemMedalArray, {rate->ItemId, rate->Amount * gems.amount});
}

// The first to expire first.
std::vector<OrbBatch> HeldPaidOrbs(const Player& player) {
  std::vector<OrbBatch> held;
  std::uint32_t remaining = player.AmountOf(EnumItemType::ORB, "2");
  for (int i = player.paidOrbs.Count() - 1; i >= 0 && remaining > 0; --i) {
    std::uint32_t amount = std::min(remaining, player.paidOrbs[i]->amount);
    held.push_back({amount, player.paidOrbs[i]->end});
    remaining -= amount;
  }
  std::ranges::reverse(held);
  return held;
}

}  // namespace

void ExpirePaidOrbs(Player& player) {
  for (const OrbBatch& batch : HeldPaidOrbs(player))
    if (batch.end < Now()) TakeOrbs(player, {EnumItemType::ORB, "2", batch.amount});
  player.paidOrbs.RemoveAll([](auto& batch) { return batch->end < Now(); });
}

VELDEN_RULE(GemMedalExchange) {
  Require(in.UseRiderTrueGemArray.IsNullOrEmpty() && in.UseTavrinTrueGemArray.IsNullOrEmpty() &&
              in.UseRiderScaleArray.IsNullOrEmpty(),
          "このアイテムは変換できません。");
  for (auto& gems : in.UseRiderGemArray)
    ConvertGems(player, {EnumItemType::RIDER_GEM, gems->MasterRiderId, gems->Amount}, out);
  for (auto& gems : in.UseTavrinGemArray)
    ConvertGems(player, {EnumItemType::TAVRIN_GEM, gems->MasterTavrinId, gems->Amount}, out);
  NoteDeed(player, Deed::GEM_MEDAL_CHANGE_COUNT);
}

VELDEN_RULE(BoxPaidOrbList) {
  constexpr int PerPage = 10;
  std::vector<OrbBatch> held = HeldPaidOrbs(player);
  int count = static_cast<int>(held.size()), lastPage = std::max(1, (count + PerPage - 1) / PerPage);
  int page = static_cast<int>(std::clamp<std::uint32_t>(in.Page, 1, lastPage));
  *out.PageInfo = {static_cast<std::uint32_t>(count), std::min(page + 1, lastPage), std::max(page - 1, 1), PerPage};
  for (int i = (page - 1) * PerPage; i < std::min(page * PerPage, count); ++i)
    Append(out.PaidOrbsArray, {held[i].end, held[i].amount});
}

}  // namespace velden::sandbox
