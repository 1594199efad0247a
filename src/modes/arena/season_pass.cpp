#include "modes/arena/season_pass.h"

#include "economy/shop/shop_common.h"
#include "frame/helpers/utility.h"
#include "master/enums/boolean_list.h"
#include "master/enums/items.h"
#include "master/passes/season_passes.h"
#include "master/rows_or_none.h"
#include "modes/arena/season_pass_info.h"
#include "roster/party/table_lookups.h"

namespace velden {
namespace {

Ref<MasterSeasonPassPassRecord> RowOfPass(const String& passId) {
  return Utility::CheckExistIDValue(passId) ? RowOf<MasterSeasonPassPass>(passId) : nullptr;
}

void AddRewards(const SeasonPassRewardInfo& level, const String& itemList, bool isPremium) {
  for (auto& item : RowsOrNone<MasterSeasonPassRewardItem>(itemList))
    level.ItemLists.Add(New<SeasonPassRewardItemInfo>(item, isPremium));
}

}  // namespace

bool SeasonPassRewardInfo::IsRecommended() const {
  return ItemLists.Any([](auto& reward) {
    return reward->ItemInfo->IsRecommended == static_cast<std::uint32_t>(EnumBooleanList::ENUM_OK);
  });
}

bool SeasonPass::Exists(const String& passId) { return bool(RowOfPass(passId)); }

List<Ref<SeasonPassRewardInfo>> SeasonPass::Rewards(const SeasonPassPassInfo& pass) {
  auto levels = List<Ref<SeasonPassRewardInfo>>::Empty();
  auto row = RowOfPass(pass.SeasonPassId);
  if (!row) return levels;
  auto premium = RowsOrNone<MasterSeasonPassReward>(row->PremiumRewardTable);
  for (auto& standard : RowsOrNone<MasterSeasonPassReward>(row->StandardRewardTable)) {
    auto level = New<SeasonPassRewardInfo>(standard->Level, pass.IsPremium);
    AddRewards(*level, standard->ItemList, /*isPremium=*/false);
    auto* same = premium.Find([&](auto& other) { return other->Level == standard->Level; });
    if (same) AddRewards(*level, (*same)->ItemList, /*isPremium=*/true);
    levels.Insert(0, level);
  }
  return levels;
}

std::uint32_t SeasonPass::MaxLevel(const String& passId) {
  std::uint32_t most = 0;
  if (auto row = RowOfPass(passId))
    for (auto& level : RowsOrNone<MasterSeasonPassReward>(row->StandardRewardTable))
      most = std::max(most, level->Level);
  return most;
}

SeasonPass::Progress SeasonPass::ProgressOf(const String& passId, std::uint32_t level, std::uint32_t exp) {
  if (level >= MaxLevel(passId)) return {};
  for (auto& step : RowsOrNone<MasterSeasonPassExp>(RowOfPass(passId)->ExpTable))
    if (step->Level == level && step->ExpAmount)
      return {exp, step->ExpAmount, static_cast<float>(exp) / static_cast<float>(step->ExpAmount)};
  return {};
}

bool SeasonPass::IsPremiumOnSale(const String& passId) {
  auto row = RowOfPass(passId);
  return row && Utility::GetServerTimeNow() <= row->PremiumSaleEnd;
}

std::uint32_t SeasonPass::Price(const String& passId) {
  auto row = RowOfPass(passId);
  auto price = RowsOrNone<MasterSeasonPassConsumeItem>(row ? row->ConsumeItem : "");
  return price.Count() ? price[0]->Amount : 0;
}

std::uint32_t SeasonPass::Balance() {
  return ShopCommon::GetUserMaterialCount(EnumItemType::ORB, "PAY", /*freeOrbsummary=*/true);
}

}  // namespace velden
