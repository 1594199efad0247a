#include "sandbox/player/raid_run.h"

#include <set>

#include "api/shared/item.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "engine/values/rate.h"
#include "master/raid/guardian_dragons.h"
#include "master/raid/raid_rewards.h"
#include "master/rows_or_none.h"
#include "master/tower/tower_rewards.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/stamina.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/player/weighted_draw.h"
#include "state/modes/tower_floors.h"

namespace velden::sandbox {
namespace {

constexpr std::uint64_t SecondsBetweenAttacks = 40 * 60;
constexpr std::uint32_t GroupBattles = 6;  // a group's dragon has the HP of this many that one player fights alone

Ref<MasterTowerRecord> TowerOf(const TowerRun& run) { return MasterTower::Instance().Get(run.tower); }
std::uint64_t GroupStart() { return Current(Period::DAY).start; }

Ref<CommonRaidBossInfo> NewBoss(const String& dragonId, std::uint32_t level, std::uint32_t battles = 1) {
  std::uint32_t hp = DragonValueAt(dragonId, level, &MasterRaidGuardianDragonRecord::Hp) * battles;
  return New<CommonRaidBossInfo>(CommonRaidBossInfo{.IsNew = true,
                                                    .MasterRaidBossId = dragonId,
                                                    .RaidBossLevel = level,
                                                    .MaxHp = hp,
                                                    .CurrentHp = hp,
                                                    .DamageLogsArray = Array<Ref<CommonRaidAttack>>::Empty()});
}

void FormGroup(const Player& player, TowerRun& run) {
  constexpr std::uint32_t GroupSize = 9;
  run.group.Clear();
  for (PlayerNo who : SomeOf(player, CircleOf(player), GroupStart(), GroupSize)) run.group.Add(who);
}

void DrawGroupBoss(Player& player, TowerRun& run) {
  FormGroup(player, run);
  auto appearance = TowerFloors::AppearanceAt(run.tower, run.floor);
  auto dragon = DrawFor(player, MasterRaidGuardianDragonSet::Instance().GetList(appearance->GuardianDragonSetId));
  run.groupBoss = NewBoss(dragon.GuardianDragonId, run.floor, GroupBattles);
  run.groupBoss->DefeatRewardSetId = dragon.DefeatRewardSet;
  run.groupBoss->DamageRankingId = dragon.DamageRanking;
}

std::uint32_t Attack(const Player& player, CommonRaidBossInfo& boss, PlayerNo who, std::uint32_t damage,
                     std::uint64_t at) {
  damage = std::min(damage, boss.CurrentHp);
  boss.CurrentHp -= damage;
  if (damage) {  // the latest comes first
    auto attack = ViewOf<CommonRaidAttack>(player, who, {.CreatedAt = at, .Damage = damage});
    Records<CommonRaidAttack> attacks(boss.DamageLogsArray);
    attacks.Insert(0, New<CommonRaidAttack>(attack));
    boss.DamageLogsArray = attacks.ToArray();
  }
  return damage;
}

void LetOthersAttack(const Player& player, TowerRun& run) {
  while (run.groupBoss->CurrentHp && run.othersAttackedAt + SecondsBetweenAttacks <= Now()) {
    std::uint64_t at = run.othersAttackedAt += SecondsBetweenAttacks;
    PlayerNo who = run.group[static_cast<int>(FixedRandom(Self, at, static_cast<std::uint32_t>(run.group.Count())))];
    Attack(player, *run.groupBoss, who, run.groupBoss->MaxHp / 1000 * (10 + FixedRandom(who, at, 10)), at);
  }
}

// Gives the items to the player, and adds them to an answer's list.
void GiveAndList(Player& player, const Items& items, Array<Ref<CommonAllItem>>& list) {
  player.Give(items);
  for (const Item& item : items) Append(list, {Number(item.type), item.id, item.amount});
}

// The rank among those who attacked it, not within the group, which is another one the next day.
std::uint32_t DamageRankOf(const TowerRun& run, const String& userId) {
  std::set<std::string> better;
  for (auto& attack : run.groupBoss->DamageLogsArray)
    if (DamageBy(run, attack->UserId) > DamageBy(run, userId)) better.insert(attack->UserId.str());
  return static_cast<std::uint32_t>(better.size() + 1);
}

void GiveRewardsOfDefeat(Player& player, TowerRun& run, OutputRaidRewardDefeatReceive& out) {
  const CommonRaidBossInfo& boss = *run.groupBoss;
  auto tower = TowerOf(run);
  auto ranking =
      MasterRaidGuardianDragonDamageRanking::Instance().Get(boss.DamageRankingId, DamageRankOf(run, player.id));
  for (auto& mission : RowsOrNone<MasterTowerDefeatMission>(tower->MasterTowerDefeatMissionId))
    if (mission->DefeatNum <= run.defeats) out.DefeatMissionBonusRate += mission->Value;
  out.BaseDefeatPoint =
      DragonValueAt(boss.MasterRaidBossId, boss.RaidBossLevel, &MasterRaidGuardianDragonRecord::DefeatPoint);
  out.DefeatPoint = Rate::WithBonus(ranking->DefeatPointRate + out.DefeatMissionBonusRate).Of(out.BaseDefeatPoint);

  GiveAndList(player, ItemsOf(RowsOrNone<MasterRaidGuardianDragonDefeatRewardSet>(boss.DefeatRewardSetId)),
              out.DefeatRewardListArray);
  GiveAndList(player,
              ItemsOf(RowsOrNone<MasterRaidGuardianDragonDamageRankingRewardSet>(ranking->DamageRankingRewardSetId)),
              out.DamageRankingRewardListArray);
  std::uint32_t before = std::exchange(run.defeatPoints, run.defeatPoints + out.DefeatPoint);
  for (auto& mission : RowsOrNone<MasterTowerDefeatPointMission>(tower->MasterDefeatPointMissionId))
    if (before < mission->DefeatPoint && mission->DefeatPoint <= run.defeatPoints)
      GiveAndList(player, {ItemOf(*mission)}, out.DefeatPointMissionRewardListArray);
  NoteDeed(player, Deed::TOWER_DEFEAT_RAID_BOSS);
  NoteDeed(player, Deed::TOWER_DEFEAT_POINT, out.DefeatPoint);
}

}  // namespace

// ---- of both kinds

std::uint32_t DragonValueAt(const String& dragonId, std::uint32_t level,
                            std::uint32_t MasterRaidGuardianDragonRecord::* column) {
  auto from = TowerFloors::DragonAtLevel(dragonId, level);
  std::uint32_t value = (*from).*column;
  for (auto& next : MasterRaidGuardianDragon::Instance().GetList(dragonId))
    if (next.Level > level) return value + (next.*column - value) * (level - from->Level) / (next.Level - from->Level);
  return value;
}

Ref<CommonRaidBossInfo> BossOf(const TowerRun& run, std::uint32_t raidBattleType) {
  return raidBattleType == Number(EnumRaidBattleType::SOLO_RAID_BATTLE) ? run.floorBoss : run.groupBoss;
}

// The stamina goes back to the raid's tower.
void Refund(Player& player, const RaidRun& raid) {
  if (auto run = FindById(player.towers, &TowerRun::tower, raid.start->MasterTowerId)) {
    *run->raids = StaminaNow(*run->raids);
    run->raids->amount += raid.staminaPaid;
  }
  if (raid.start->ActiveBlessListArray.IsNull()) return;
  for (auto& bless : raid.start->ActiveBlessListArray)
    player.Give({{EnumItemType::TOWER_BLESS, bless->ItemId, bless->Amount}});
}

void ForgetRaid(Player& player) {
  auto raid = std::exchange(player.raid, nullptr);
  if (!raid->result) Refund(player, *raid);
}

// ---- the group's

Ref<CommonRaidBossInfo> MeetGroupBoss(Player& player, TowerRun& run) {
  if (!run.groupBoss) {
    DrawGroupBoss(player, run);
    run.othersAttackedAt = GroupStart();
  }
  UpdateGroupBoss(player, run);
  return run.groupBoss;
}

void UpdateGroupBoss(Player& player, TowerRun& run) {
  if (!run.groupBoss || !run.group.Count()) FormGroup(player, run);
  if (!run.groupBoss) return;
  bool isFought = player.raid && !player.raid->result;
  if (run.groupBoss->CurrentHp && !isFought && run.othersAttackedAt < GroupStart()) {
    DrawGroupBoss(player, run);
    run.othersAttackedAt = GroupStart();
  }
  if (run.othersAttackedAt >= GroupStart()) LetOthersAttack(player, run);
  for (auto& attack : run.groupBoss->DamageLogsArray)  // names and tags may have changed
    *attack = ViewOf(player, PlayerByUserId(player, attack->UserId), *attack);
}

std::uint32_t AttackGroupBoss(const Player& player, TowerRun& run, std::uint32_t damage) {
  if (run.othersAttackedAt >= GroupStart()) run.othersAttackedAt = Now();
  return Attack(player, *run.groupBoss, Self, damage, Now());
}

std::uint32_t DamageBy(const TowerRun& run, const String& userId) {
  std::uint32_t damage = 0;
  if (run.groupBoss)
    for (auto& attack : run.groupBoss->DamageLogsArray)
      if (attack->UserId == userId) damage += attack->Damage;
  return damage;
}

Ref<OutputRaidRewardDefeatReceive> SettleDefeat(Player& player, TowerRun& run) {
  Require(run.groupBoss && !run.groupBoss->CurrentHp, "守護竜はまだ討伐されていません。");
  if (run.defeat) return run.defeat;
  run.defeat = New<OutputRaidRewardDefeatReceive>();
  OutputRaidRewardDefeatReceive& out = *run.defeat;
  out.IsEnableTowerDefeatPoint = true;
  out.DefeatNum = ++run.defeats;
  if (DamageBy(run, player.id)) GiveRewardsOfDefeat(player, run, out);
  out.TotalDefeatPoint = run.defeatPoints;
  return run.defeat;
}

void CloseDefeat(Player& player, TowerRun& run) {
  if (!run.defeat) return;
  run.defeat = nullptr;
  DrawGroupBoss(player, run);
  run.othersAttackedAt = Now();
}

// ---- those of floors

Ref<MasterTowerFloorGuardianDragonRecord> FloorDragonOf(const TowerRun& run) {
  return MasterTowerFloorGuardianDragon::Instance().FirstWhere(
      [&](auto& row) { return row.MasterTowerId == run.tower && row.Floor == run.floor; });
}

Ref<CommonRaidBossInfo> MeetFloorBoss(TowerRun& run) {
  auto dragon = FloorDragonOf(run);
  if (!run.floorBoss) run.floorBoss = NewBoss(dragon->GuardianDragonId, dragon->GuardianDragonLevel);
  return run.floorBoss;
}

}  // namespace velden::sandbox
