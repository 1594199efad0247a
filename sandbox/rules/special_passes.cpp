// Selling special passes, and their effects. A pass ends at the end of a game day, and can be extended in its last
// days.
#include "master/passes/special_passes.h"

#include "api/home/home_calls.h"
#include "sandbox/player/special_passes.h"
#include "sandbox/player/zuve.h"
#include "sandbox/rule.h"
#include "state/economy/special_pass_common.h"

namespace velden::sandbox {
namespace {

constexpr std::uint32_t DaysToExtend = 7;      // the last ones of a pass
constexpr std::uint32_t LimitedPassStock = 2;  // in a month

Records<SpecialPass> RunningPasses(const Player& player) {
  Records<SpecialPass> running(player.passes.ToArray());
  running.RemoveAll([](auto& pass) { return pass->end < Now(); });
  return running;
}

String PassSalesKey(const String& id) { return "pass/" + id; }

CommonSpecialPassOnSale SaleOfPass(const Player& player, const MasterSpecialPassPassRecord& row) {
  bool isLimited = row.UiType == Number(EnumSpecialPassUiType::LIMITED);
  TimeWindow sale = Current(isLimited ? Period::MONTH : Period::EVER);
  std::uint32_t stock = isLimited ? LimitedPassStock - player.Count(PassSalesKey(row.Id), Period::MONTH) : 0;
  auto held = FindById(RunningPasses(player), &SpecialPass::id, row.Id);
  auto daysLeft = held ? static_cast<std::uint32_t>(GameDay::Of(held->end).DaysSince(GameDay::Today()) + 1) : 0;
  std::uint32_t daysToWait = daysLeft > DaysToExtend ? daysLeft - DaysToExtend : 0;
  if (isLimited && !stock) daysToWait = 0;  // sold out: no day is promised
  GameDay next = GameDay::Today().PlusDays(static_cast<int>(daysToWait));
  if (isLimited && sale.HasEnded(next.start)) {  // he is told of the sale in which he can buy again
    sale.end = next.Month().end;
    stock = LimitedPassStock;
  }
  return {.SpecialPassId = row.Id,
          .Stock = stock,
          .IsStockLimited = isLimited,
          .CanBuy = !daysToWait && (!isLimited || stock > 0),
          .StartAt = sale.start,
          .EndAt = sale.end,
          .DaysUntilBuyable = daysToWait};
}

void SendPresentsOf(Player& player, const SpecialPassCommon::Contents& contents) {
  Items presents = ItemsOf(SpecialPassCommon::PresentsOf(contents));
  for (Item& present : presents) present = MoveToSeasonPool(present);
  player.SendPresent(presents, ConstantTextOf(EnumConfig::PRESENT_SPECIAL_PASS_MESSAGE));
}

// Once a day: a pass may be bought before the day's first login.
void SendPresentsOfPass(Player& player, const String& id) {
  const String sent = "pass_presents/" + id;
  if (player.Count(sent, Period::DAY)) return;
  player.AddCount(sent, Period::DAY);
  SendPresentsOf(player, SpecialPassCommon::ContentsOfPass(id));
}

}  // namespace

CommonSpecialPassEffects SpecialPassEffectsOf(const Player& player) {
  auto sum = SpecialPassCommon::EffectsOf(SpecialPassCommon::ContentsWithoutPass());
  for (auto& pass : RunningPasses(player)) {
    auto own = SpecialPassCommon::EffectsOf(SpecialPassCommon::ContentsOfPass(pass->id));
    sum.RewardRate += own.RewardRate;
    sum.ProficiencyRate += own.ProficiencyRate;
    sum.ZuvePointDiscountRate += own.ZuvePointDiscountRate;
    sum.MaxSkipCount += own.MaxSkipCount;
    sum.HasUnlimitedSkips |= own.HasUnlimitedSkips;
    if (own.HasUnlimitedSkips) sum.UnlimitedUntil = std::max(sum.UnlimitedUntil, pass->end);
  }
  return sum;
}

void SendSpecialPassPresents(Player& player) {
  SendPresentsOf(player, SpecialPassCommon::ContentsWithoutPass());
  for (auto& pass : RunningPasses(player)) SendPresentsOfPass(player, pass->id);
}

std::uint32_t ExtraAtRate(std::uint32_t amount, std::uint32_t rate) { return Rate{rate}.CeilOf(amount); }

VELDEN_RULE(SpecialPassInfo) {
  for (auto& pass : RunningPasses(player)) Append(out.ActiveSpecialPassesArray, {pass->id, pass->end});
  for (auto& row : MasterSpecialPassPass::Instance().Records())
    Append(out.OnSaleSpecialPassesArray, SaleOfPass(player, row));
  *out.SpecialPassEffects = SpecialPassEffectsOf(player);
}

// A new pass starts on the day of purchase, and gives its presents for that day.
VELDEN_RULE(SpecialPassBuy) {
  auto row = MasterSpecialPassPass::Instance().Get(in.SpecialPassId);
  CommonSpecialPassOnSale sale = SaleOfPass(player, *row);
  RequireOpen({sale.StartAt, sale.EndAt});
  Require(sale.CanBuy, "このパスは、いまは購入できません。");
  PayAndEarnZuve(player, {{EnumItemType::ORB, ToText(row->PaymentId), row->OrbPrice}});
  player.AddCount(PassSalesKey(row->Id), Period::MONTH);
  auto running = FindById(RunningPasses(player), &SpecialPass::id, row->Id);
  std::uint64_t end = SpecialPassCommon::EndOfTerm(Now(), running ? running->end : 0, row->ValidDays);
  player.passes.RemoveAll([&](auto& pass) { return pass->id == row->Id; });
  Append(player.passes, {row->Id, end});
  if (!running) SendPresentsOfPass(player, row->Id);
}

}  // namespace velden::sandbox
