#include "modes/arena/season_pass.h"

#include "api/arena/arena_request.h"
#include "basics/id.h"
#include "basics/utility.h"
#include "economy/shop/shop_common.h"
#include "master/arena/arena_quests.h"
#include "master/enums/items.h"
#include "master/enums/yes_or_no.h"
#include "master/passes/season_passes.h"
#include "master/rows_or_none.h"
#include "state/modes/battle_arena_common.h"
#include "state/modes/season_pass_standing.h"
#include "state/quest/quest_nodes.h"
#include "state/shops_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

Ref<MasterSeasonPassPassRecord> RowOfPass(const String& passId) {
  return IsId(passId) ? RowOf<MasterSeasonPassPass>(passId) : nullptr;
}

void AddRewards(const SeasonPassLevel& level, const String& itemList, bool isPremium) {
  for (auto& item : RowsOrNone<MasterSeasonPassRewardItem>(itemList))
    level.Rewards.Add(New<SeasonPassReward>(item, isPremium));
}

std::uint64_t EndOfSeason(const String& passId) {  // the same as its tournament's; 0: that isn't listed
  auto tournament =
      MasterQuestBattleArenaNode::Instance().FirstWhere([&](auto& node) { return node.SeasonPass == passId; });
  auto node = tournament ? BattleArenaCommon::FindTournament(tournament->Id) : nullptr;
  return node ? node->NodeInfo->EndDate : 0;
}

}  // namespace

bool SeasonPassReward::IsRecommended() const { return Item->IsRecommended == static_cast<std::uint32_t>(YesOrNo::YES); }

bool SeasonPassLevel::IsRecommended() const {
  return Rewards.Any([](auto& reward) { return reward->IsRecommended(); });
}

SeasonPassStanding& SeasonPass::Current() { return *VeldenManager::state->shops->seasonPassInfo; }

String SeasonPass::IdOf(const String& nodeId) {
  auto node = RowOf<MasterQuestBattleArenaNode>(nodeId);
  return node ? node->SeasonPass : NoId;
}

bool SeasonPass::Exists(const String& passId) { return bool(RowOfPass(passId)); }

List<Ref<AnyCall>> SeasonPass::PrepareRefresh(const String& nodeId) {
  String pass = IdOf(nodeId);
  if (Exists(pass)) return {ArenaRequest::PassState(pass)};
  Current() = {.SeasonPassId = NoId};
  return List<Ref<AnyCall>>::Empty();
}

List<Ref<SeasonPassLevel>> SeasonPass::RewardLevels(const SeasonPassStanding& pass) {
  auto levels = List<Ref<SeasonPassLevel>>::Empty();
  auto row = RowOfPass(pass.SeasonPassId);
  if (!row) return levels;
  auto premium = RowsOrNone<MasterSeasonPassReward>(row->PremiumRewardTable);
  for (auto& standard : RowsOrNone<MasterSeasonPassReward>(row->StandardRewardTable)) {
    auto level = New<SeasonPassLevel>(standard->Level, pass.IsPremium);
    AddRewards(*level, standard->ItemList, /*isPremium=*/false);
    auto* premiumRow = premium.Find([&](auto& other) { return other->Level == standard->Level; });
    if (premiumRow) AddRewards(*level, (*premiumRow)->ItemList, /*isPremium=*/true);
    levels.Insert(0, level);
  }
  return levels;
}

List<Ref<SeasonPassLevel>> SeasonPass::PremiumRewardLevels(const String& passId) {
  auto levels = List<Ref<SeasonPassLevel>>::Empty();
  auto row = RowOfPass(passId);
  for (auto& premium : RowsOrNone<MasterSeasonPassReward>(row ? row->PremiumRewardTable : "")) {
    levels.Add(New<SeasonPassLevel>(premium->Level));
    AddRewards(*levels[levels.Count() - 1], premium->ItemList, /*isPremium=*/true);
  }
  return levels;
}

std::uint32_t SeasonPass::MaxLevel(const String& passId) {
  std::uint32_t highest = 0;
  if (auto row = RowOfPass(passId))
    for (auto& level : RowsOrNone<MasterSeasonPassReward>(row->StandardRewardTable))
      highest = std::max(highest, level->Level);
  return highest;
}

std::uint32_t SeasonPass::RewardedLevel(const SeasonPassStanding& pass) {
  return pass.Level == 1 && !pass.Exp ? 0 : pass.Level;
}

SeasonPass::Progress SeasonPass::ProgressOf(const String& passId, std::uint32_t level, std::uint32_t exp) {
  if (level >= MaxLevel(passId)) return {};
  for (auto& step : RowsOrNone<MasterSeasonPassExp>(RowOfPass(passId)->ExpTable))
    if (step->Level == level && step->ExpAmount)
      return {exp, step->ExpAmount, static_cast<float>(exp) / static_cast<float>(step->ExpAmount)};
  return {};
}

String SeasonPass::TimeLeftText(const String& passId) {
  std::uint64_t end = EndOfSeason(passId);
  if (!end) return "";
  return end < Utility::GetServerTimeNow() ? String("シーズンは終了しました")
                                           : "シーズン終了まで" + Utility::RemainingTimeText(end);
}

TimeWindow SeasonPass::PremiumSaleWindow(const String& passId) {
  auto row = RowOfPass(passId);
  TimeWindow sale{.end = row ? std::max<std::uint64_t>(row->PremiumSaleEnd, 1) : 1};
  if (std::uint64_t end = EndOfSeason(passId)) sale.end = std::min(sale.end, end);
  return sale;
}

bool SeasonPass::IsPremiumOnSale(const String& passId) { return PremiumSaleWindow(passId).IsOpen(); }

// A level of 0 says that the servers haven't told yet whether he has it.
bool SeasonPass::IsPremiumOffered(const SeasonPassStanding& pass) {
  return pass.Level && !pass.IsPremium && IsPremiumOnSale(pass.SeasonPassId);
}

String SeasonPass::EmblemPath(bool isPremium) {
  return isPremium ? "UI/Auto/Atlas/img_battle_arena_seasonPass_emblem1"
                   : "UI/Auto/Atlas/img_battle_arena_seasonPass_emblem0";
}

std::uint32_t SeasonPass::Price(const String& passId) {
  auto row = RowOfPass(passId);
  auto price = RowsOrNone<MasterSeasonPassConsumeItem>(row ? row->ConsumeItem : "");
  return price.Count() ? price[0]->Amount : 0;
}

std::uint32_t SeasonPass::HeldPaidOrbs() {
  return ShopCommon::HeldCount(EnumItemType::ORB, "PAY", /*countsAllOrbs=*/true);
}

}  // namespace velden
