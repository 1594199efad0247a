// Both staminas of a tower, and how they are filled up.
#include "api/shared/item.h"
#include "api/shared/other_player.h"
#include "api/tower/raid_calls.h"
#include "api/tower/tower_calls.h"
#include "master/items/tickets.h"
#include "sandbox/player/other_players.h"
#include "sandbox/player/stamina.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/player/zuve.h"
#include "sandbox/rule.h"

namespace velden::sandbox {
namespace {

constexpr auto LikesUsed = "tower_likes_used";

// Stamina can be used until the tower's end, though its screens stay open longer.
TowerRun& RunOfOpenTower(Player& player, const String& towerId) {
  TowerRun& run = FindOrAddRun(player, towerId);
  auto tower = MasterTower::Instance().Get(towerId);
  RequireOpen({tower->Start, tower->End});
  return run;
}

// The client adds the points to the stamina that it has calculated itself. So the answer has those points, and the time
// when the last whole point recovered.
template <class Output>
void Recover(StaminaState& stamina, std::uint64_t points, Output& out) {
  StaminaState now = StaminaNow(stamina);
  Require(points > 0 && now.amount + points <= INT32_MAX, "これ以上、スタミナを回復できません。");
  stamina = {now.amount + static_cast<std::uint32_t>(points), now.max, now.at};
  out = {static_cast<std::uint32_t>(points), now.at};
}

template <class Items, class Input, class Output>
void RecoverWithItems(Player& player, EnumItemType type, const Input& in, StaminaState& stamina, Output& out) {
  auto drink = Items::Instance().Get(in.MasterStaminaId);
  Require(drink->End >= Now(), "そのアイテムは使えません。");
  player.Take({{type, drink->Id, in.Amount}});
  Recover(stamina, std::uint64_t{drink->Effect} * in.Amount, out);
}

template <class Input, class Output>
void RecoverWithOrbs(Player& player, EnumConfig price, const Input& in, StaminaState& stamina, Output& out) {
  constexpr std::uint32_t MostAtOnce = 100;
  Require(in.Amount <= MostAtOnce, "一度に回復できる回数を超えています。");
  PayAndEarnZuve(player, {Orbs(ConstantOf(price) * in.Amount)});
  Recover(stamina, std::uint64_t{stamina.max} * in.Amount, out);
}

// Each like received today can be turned into stamina once, up to a limit.
std::vector<PlayerNo> LikersOfToday(const Player& player) {
  std::vector<PlayerNo> likers;
  for (auto& like : player.likes)
    if (like->at >= Current(Period::DAY).start) likers.insert(likers.begin(), like->who);
  return likers;
}
std::uint32_t LikesThatCount(const Player& player) {
  std::uint32_t most = ConstantOf(EnumConfig::MAX_STAMINA_RECOVER_COUNT_FOR_LIKED) /
                       ConstantOf(EnumConfig::TOWER_STAMINA_RECOVER_FOR_LIKED);
  return std::min(most, static_cast<std::uint32_t>(LikersOfToday(player).size()));
}
std::uint32_t UnusedLikes(const Player& player) {
  std::uint32_t likes = LikesThatCount(player);
  return likes - std::min(likes, player.Count(LikesUsed, Period::DAY));
}

}  // namespace

VELDEN_RULE(TowerStaminaUse) {
  TowerRun& run = RunOfOpenTower(player, in.MasterTowerId);
  RecoverWithItems<MasterItemTowerStamina>(player, EnumItemType::TOWER_STAMINA, in, *run.exploration, out);
}
VELDEN_RULE(RaidStaminaUse) {
  TowerRun& run = RunOfOpenTower(player, in.MasterTowerId);
  RecoverWithItems<MasterItemRaidStamina>(player, EnumItemType::RAID_STAMINA, in, *run.raids, out);
}
VELDEN_RULE(TowerStaminaBuy) {
  TowerRun& run = RunOfOpenTower(player, in.MasterTowerId);
  RecoverWithOrbs(player, EnumConfig::TOWER_STAMINA_BUY_VALUE, in, *run.exploration, out);
}
VELDEN_RULE(RaidStaminaBuy) {
  TowerRun& run = RunOfOpenTower(player, in.MasterTowerId);
  RecoverWithOrbs(player, EnumConfig::RAID_STAMINA_BUY_VALUE, in, *run.raids, out);
}

VELDEN_RULE(TowerSupportList) {
  AddNewLikesAndFollowers(player);
  out.LikesToday = LikesThatCount(player);  // not all likes, since the client shows unusable ones as used
  out.UsableLikes = UnusedLikes(player);
  for (PlayerNo who : LikersOfToday(player)) Append(out.LikedUsersArray, ViewOf<CommonOtherSummary>(player, who));
}

VELDEN_RULE(TowerSupportExecute) {
  TowerRun& run = RunOfOpenTower(player, in.MasterTowerId);
  std::uint32_t likes = UnusedLikes(player);
  Require(likes > 0, "使える「いいね」がありません。");
  player.AddCount(LikesUsed, Period::DAY, likes);
  OutputTowerStaminaBuy climbing, raiding;
  Recover(*run.exploration, likes * ConstantOf(EnumConfig::TOWER_STAMINA_RECOVER_FOR_LIKED), climbing);
  Recover(*run.raids, likes * ConstantOf(EnumConfig::RAID_STAMINA_RECOVER_FOR_LIKED), raiding);
  out = {likes, climbing.StaminaLastRecoverTime, raiding.StaminaLastRecoverTime};
}

}  // namespace velden::sandbox
