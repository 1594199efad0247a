#include "sandbox/rules/tower_others.h"

#include "api/tower/tower_calls.h"
#include "master/rows_or_none.h"
#include "master/tower/tower_rewards.h"
#include "sandbox/player/other_players.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/rule.h"
#include "state/modes/tower_rankings.h"

namespace velden::sandbox {
namespace {

constexpr std::uint64_t Hour = 3600;
constexpr std::uint32_t Ranked = 20'000, Racers = 37;

Ref<MasterTowerRecord> TowerOf(const TowerRun& run) { return MasterTower::Instance().Get(run.tower); }
std::uint32_t DayNumber() { return static_cast<std::uint32_t>(Current(Period::DAY).start / Day); }

std::vector<PlayerNo> RacersIn(const Player& player, const MasterTowerRecord& tower) {
  return SomeOf(player, BestPlayers(), tower.Start, Racers);
}

// The first player reaches the top after two days, and then one more every hour.
std::uint64_t TimeAtTop(std::uint32_t index, PlayerNo who, const MasterTowerRecord& tower) {
  return tower.Start + 2 * Day + index * Hour + FixedRandom(who, tower.Start, Hour);
}
bool HasFinishedRace(const Player& player, PlayerNo who, const MasterTowerRecord& tower) {
  auto racers = RacersIn(player, tower);
  auto index = static_cast<std::uint32_t>(std::ranges::find(racers, who) - racers.begin());
  return index < Racers && TimeAtTop(index, who, tower) <= Now();
}

// All of them climb from the tower's first day on, and stop when they are no longer strong enough; the best stop
// somewhere above the top floor.
std::uint32_t FloorOf(const Player& player, PlayerNo who, const MasterTowerRecord& tower) {
  constexpr std::uint32_t FloorsPerDay = 6, AboveTheTop = 5;
  std::uint32_t last = TopFloorOf(tower) + 1 + FixedRandom(who, tower.Start, AboveTheTop);
  if (HasFinishedRace(player, who, tower)) return last;
  auto days = static_cast<std::uint32_t>(GameDay::Today().DaysSince(GameDay::Of(tower.Start)));
  return std::min({1 + days * FloorsPerDay, 1 + last * PowerOf(who) / PowerOf(BestPlayers().back()), last});
}

// How many dragons another player has defeated since then: the same number each day, from none to three.
std::uint32_t DefeatsOf(PlayerNo who, std::uint64_t since) {
  auto days = static_cast<std::uint32_t>(GameDay::Today().DaysSince(GameDay::Of(since)) + 1);
  return days * FixedRandom(who, /*occasion=*/0, 4);
}

// ---- the ranking by defeat points, which starts again every month

std::uint32_t DefeatPointsAt(std::uint32_t rank) {
  return static_cast<std::uint32_t>(1'000'000 * std::pow(rank, -0.45));
}

std::uint32_t DefeatRankOf(const TowerRun& run) {  // 0: before the first defeat
  std::uint32_t rank = 1;
  while (rank < Ranked && DefeatPointsAt(rank) > run.defeatPoints) ++rank;
  return run.defeatPoints ? rank : 0;
}

// Only those who have reached the top are ranked.
Items RewardsOfDefeats(const TowerRun& run) {
  auto reached = run.toppedAt ? TowerRankings::DefeatClassIn(run.tower, DefeatRankOf(run), Ranked) : nullptr;
  return reached ? ItemsOf(RowsOrNone<MasterTowerRewardSet>(reached->MasterTowerRewardSetId)) : Items{};
}

// Markup is not allowed in a line of the log, and names come from players.
String WithWideBrackets(const String& name) {
  std::string plain;
  for (char c : name.view()) plain += c == '<' ? "＜" : c == '>' ? "＞" : std::string(1, c);
  return plain;
}

String LogLineOf(const Player& player, PlayerNo who, const MasterTowerRecord& tower) {
  constexpr const char* Lines[] = {"{0}さんが{1}階層に到達しました！", "{0}さんが{1}階層で宝箱を見つけました！",
                                   "{0}さんが{1}階層で守護竜特効を見つけました！",
                                   "{0}さんが{1}階層の守護竜をしずめました！"};
  return Format(Lines[FixedRandom(who, DayNumber(), std::size(Lines))], WithWideBrackets(NameOf(who)),
                FloorOf(player, who, tower));
}

Array<Ref<CommonTowerPlayerProgress>> FriendsIn(const Player& player, const TowerRun& run) {
  auto friends = Array<Ref<CommonTowerPlayerProgress>>::Empty();
  for (PlayerNo who : FollowedPlayers(player))
    Append(friends, ViewOf<CommonTowerPlayerProgress>(player, who, {.Floor = FloorOf(player, who, *TowerOf(run))}));
  if (friends.Count()) Append(friends, ViewOf<CommonTowerPlayerProgress>(player, Self, {.Floor = run.floor}));
  return friends;
}

}  // namespace

Array<Ref<CommonTowerPlayerProgress>> FriendsIfPassed(const Player& player, const TowerRun& run) {
  auto friends = FriendsIn(player, run);
  bool isPassed = run.floor <= TopFloorOf(*TowerOf(run)) &&
                  friends.Any([&](auto& climber) { return climber->Floor + 1 == run.floor; });
  return isPassed ? friends : Array<Ref<CommonTowerPlayerProgress>>::Empty();
}

Array<Ref<CommonRaidSupportParty>> SupportPartiesOf(const TowerRun& run) {
  auto parties = Records<CommonRaidSupportParty>::Empty();
  for (std::uint32_t who : run.supporters) parties.Add(SupportPartyOf(who));
  return parties.ToArray();
}

CommonRaidGroupInfo RaidGroupOf(const Player& player, const TowerRun& run) {
  auto members = Records<CommonRaidGroupMember>::Empty();
  Append(members, ViewOf<CommonRaidGroupMember>(player, Self,
                                                {.Floor = run.floor,
                                                 .DefeatPoint = run.defeatPoints,
                                                 .DefeatNum = run.defeats,
                                                 .RegularTagCombatPower = ExplorersOf(player, *TowerOf(run)).Power()}));
  std::uint64_t sinceMonth = std::max(run.beganAt, Current(Period::MONTH).start);
  for (PlayerNo who : run.group)
    Append(members, ViewOf<CommonRaidGroupMember>(player, who,
                                                  {.Floor = FloorOf(player, who, *TowerOf(run)),
                                                   .DefeatPoint = DefeatsOf(who, sinceMonth) * 1500,
                                                   .DefeatNum = DefeatsOf(who, run.beganAt),
                                                   .RegularTagCombatPower = PowerOf(who) / 2}));
  for (auto& member : members) member->Damage = DamageBy(run, member->UserId);
  std::vector<Ref<CommonRaidGroupMember>> byDamage(members.begin(), members.end());
  std::ranges::stable_sort(byDamage, std::greater(), [](auto& member) { return member->Damage; });
  for (std::uint32_t rank = 1; auto& member : byDamage) member->Rank = rank++;
  return {Current(Period::DAY).end + 1, ToText(DayNumber()), members.ToArray(), run.defeats};
}

VELDEN_RULE(TowerFriendProgress) { out.ProgressesArray = FriendsIn(player, FindOrAddRun(player, in.MasterTowerId)); }

VELDEN_RULE(TowerUserLogList) {
  constexpr std::uint32_t Lines = 20;
  constexpr std::uint64_t Pause = 11 * 60;
  auto tower = TowerOf(FindOrAddRun(player, in.MasterTowerId));
  for (std::uint64_t at = Now(); PlayerNo who : SomeOf(player, CircleOf(player), DayNumber(), Lines))
    Append(out.UserLogsArray,
           ViewOf<CommonTowerUserLog>(player, who, {.Log = LogLineOf(player, who, *tower), .LogDate = at -= Pause}));
}

void SendTowerRankRewards(Player& player) {
  std::uint64_t month = Current(Period::MONTH).start;
  for (auto& run : player.towers) {
    if (run->toppedAt && !std::exchange(run->isClimbPaid, true))
      if (auto race = MasterTowerTopClimber::Instance().Find(TowerOf(*run)->MasterTowerTopClimberId);
          race && Racers < race->Number)
        player.SendPresent(ItemsOf(RowsOrNone<MasterTowerRewardSet>(race->MasterTowerRewardSetId)),
                           "塔の最速ランキング報酬です。");
    if (!run->rankedMonth.IsPast(month)) continue;
    if (!std::exchange(run->rankedMonth, month).at) continue;
    player.SendPresent(RewardsOfDefeats(*run), "塔の討伐ランキング報酬です。");
    run->defeatPoints = 0;  // their missions start again too
  }
}

VELDEN_RULE(TowerTopClimber) {
  const TowerRun& run = FindOrAddRun(player, in.MasterTowerId);
  auto tower = TowerOf(run);
  auto add = [&](PlayerNo who, std::uint64_t at) -> CommonTowerTopClimber& {
    auto rank = static_cast<std::uint32_t>(out.RankingListArray.Count() + 1);
    return Append(out.RankingListArray, ViewOf<CommonTowerTopClimber>(player, who, {.Rank = rank, .ClimbedAt = at}));
  };
  auto addPlayerBefore = [&](std::uint64_t time) {
    if (run.toppedAt && run.toppedAt < time && !out.OwnEntryArray.Count())
      Append(out.OwnEntryArray, add(Self, run.toppedAt));
  };
  for (std::uint32_t index = 0; PlayerNo who : RacersIn(player, *tower)) {
    std::uint64_t at = TimeAtTop(index++, who, *tower);
    if (at > Now()) break;
    addPlayerBefore(at);
    add(who, at);
  }
  addPlayerBefore(UINT64_MAX);
}

VELDEN_RULE(TowerRankingDefeatMyRank) {
  const TowerRun& run = FindOrAddRun(player, in.MasterTowerId);
  std::uint32_t rank = DefeatRankOf(run);
  out = {Ranked, rank, run.defeatPoints, DefeatPointsAt(std::max(rank ? rank : Ranked, 2u) - 1)};
}

// ---- the parties that players lend one another

VELDEN_RULE(TowerRentalPartyDelete) {
  TowerRun& run = FindOrAddRun(player, in.MasterTowerId);
  PlayerNo who = PlayerByUserId(player, in.TargetUserId);
  Require(run.supporters.Contains(who), "そのパーティは借りていません。");
  run.supporters.Remove(who);
  out.RemainingPartiesArray = SupportPartiesOf(run);
}

// The reward for each time the player's party was lent yesterday. It is given once, but shown whenever the client asks.
VELDEN_RULE(TowerRentalPartyReward) {
  const TowerRun& run = FindOrAddRun(player, in.MasterTowerId);
  if (run.beganAt >= Current(Period::DAY).start) return;
  std::uint32_t loans = 1 + FixedRandom(Self, DayNumber(), ConstantOf(EnumConfig::RENTED_PARTY_REWARD_MAX_NUM));
  out.TimesLentYesterday = static_cast<std::int32_t>(loans);
  Items rewards = ItemsOf(RowsOrNone<MasterTowerRewardSet>(TowerOf(run)->MasterRentedRewardId));
  for (Item& reward : rewards) reward.amount *= loans;
  out.RewardListArray = ItemViews(rewards);
  const String paid = "tower_loans/" + run.tower;
  if (player.Count(paid, Period::DAY)) return;
  player.Give(rewards);
  player.AddCount(paid, Period::DAY);
}

}  // namespace velden::sandbox
