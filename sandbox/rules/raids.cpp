// Battles against guardian dragons: the group's, which others fight too, and those that guard the tower's floors.
#include "api/quest/battle_rewards.h"
#include "api/quest/quest_request.h"
#include "api/shared/item.h"
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "api/tower/raid_logs.h"
#include "api/tower/tower_calls.h"
#include "basics/id.h"
#include "master/enums/items.h"
#include "master/raid/guardian_dragons.h"
#include "master/raid/raid_rewards.h"
#include "master/tower/tower_lotteries.h"
#include "sandbox/player/gifts.h"
#include "sandbox/player/raid_run.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/stamina.h"
#include "sandbox/player/tower_run.h"
#include "sandbox/rule.h"
#include "sandbox/rules/orders.h"
#include "sandbox/rules/settlement.h"
#include "sandbox/rules/tower_others.h"
#include "state/modes/raid_bonus.h"

namespace velden::sandbox {
namespace {

bool IsSolo(std::uint32_t battleType) { return battleType == Number(EnumRaidBattleType::SOLO_RAID_BATTLE); }

Ref<CommonRaidBossInfo> RequireBoss(const TowerRun& run, std::uint32_t battleType) {
  Require(IsSolo(battleType) || battleType == Number(EnumRaidBattleType::RAID_BATTLE), "この守護竜戦はありません。");
  auto boss = BossOf(run, battleType);
  Require(bool(boss), "守護竜がいません。");
  return boss;
}

const Party& RaidPartyOf(const Player& player) { return PartyOf(player, Number(EnumPartyType::TOWER), 1); }

// A battle can use one kind of the tower's blessings, and more of them if more stamina is paid. Returns the stamina
// that was paid.
std::uint32_t PayForBattle(Player& player, TowerRun& run, const InputRaidBattleStart& in) {
  Require(IsId(in.StaminaBonusId), "スタミナボーナスが選択されていません。");
  auto bonus = MasterRaidGuardianDragonStaminaBonus::Instance().Get(in.StaminaBonusId);
  auto kinds = MasterTowerBlessSet::Instance().GetList(MasterTower::Instance().Get(run.tower)->TowerBlessSet);
  bool isSolo = IsSolo(in.RaidBattleType);
  std::uint32_t mostBlessings = RaidBonus::Of(isSolo ? nullptr : bonus).MostBlessings();
  std::uint32_t stamina = isSolo ? 0 : RaidBonus::Of(bonus).StaminaCost();
  if (stamina) *run.raids = Spend(StaminaNow(*run.raids), stamina);
  Require(in.BlessArray.Count() <= 1, "使用できる守護竜特効は1種類です。");
  for (auto& bless : in.BlessArray) {
    auto isIt = [&](auto& kind) { return bless->ItemType == kind.ItemType && bless->ItemId == kind.ItemId; };
    Require(std::ranges::any_of(kinds, isIt), "この守護竜特効は使用できません。");
    Require(bless->Amount <= mostBlessings, "使用できる守護竜特効の数を超えています。");
  }
  player.Take(ItemsOf(in.BlessArray));
  return stamina;
}

std::uint32_t PrepareBattle(Player& player, TowerRun& run, const InputRaidBattleStart& in, OutputRaidBattleStart& out) {
  if (IsId(in.SupportPartyUserId)) {
    PlayerNo who = PlayerByUserId(player, in.SupportPartyUserId);
    Require(run.supporters.Contains(who), "そのパーティは借りていません。");
    out.RentalPartyInfo = SupportPartyOf(who);
  }
  std::uint32_t stamina = PayForBattle(player, run, in);
  for (auto& bless : in.BlessArray)
    Append(out.ActiveBlessListArray, {.ItemId = bless->ItemId, .Amount = bless->Amount});
  if (stamina)
    out.DamageBonusRate = MasterRaidGuardianDragonStaminaBonus::Instance().Get(in.StaminaBonusId)->DamageBonusRate;
  return stamina;
}

RaidRun& RunningRaid(const Player& player) {
  if (!player.raid || player.raid->result) Refuse("進行中の守護竜戦がありません。", NoBattle);
  return *player.raid;
}

// Tavrins gain proficiency from every battle, even a lost one.
void RaiseProficiencyByRaid(Player& player, const CommonRaidBossInfo& boss, const Array<String>& standingTavrins,
                            OutputRaidBattleEnd& out) {
  QuestRow lesson;
  lesson.TavrinProficiencyExp =
      DragonValueAt(boss.MasterRaidBossId, boss.RaidBossLevel, &MasterRaidGuardianDragonRecord::ProficiencyExp);
  RaiseProficiency(player, lesson, {.party = New<Party>(RaidPartyOf(player)), .standingTavrins = standingTavrins}, {},
                   out.TavrinProficiencyInfoArray, *out.TavrinProficiencyLimitLevel);
}

// A quick win over the group's dragon gives stamina back, once a day: enough for two more battles.
void RewardQuickWin(Player& player, std::uint32_t turns, OutputRaidBattleEnd& out) {
  constexpr std::uint32_t Quick = 5;
  constexpr auto QuickWin = "raid_quick_win";
  if (turns > Quick || player.Count(QuickWin, Period::DAY)) return;
  player.AddCount(QuickWin, Period::DAY);
  Items honey = GiftForQuickWin();
  player.Give(honey);
  out.DefeatStaminaBackListArray = ItemViews(honey);
}

}  // namespace

VELDEN_RULE(RaidResource) {
  TowerRun& run = FindOrAddRun(player, in.MasterTowerId);
  UpdateGroupBoss(player, run);
  if (in.Stamina) Append(out.StaminaArray, ViewOf<CommonRaidStamina>(StaminaNow(*run.raids)));
  if (in.RaidBoss && run.groupBoss) out.RaidBossArray = {{run.groupBoss}};
  if (in.Group) out.GroupArray = {{New<CommonRaidGroupInfo>(RaidGroupOf(player, run))}};
  if (in.SoloRaidBoss && run.floorBoss && IsAtFloorsEnd(run)) out.SoloRaidBossArray = {{run.floorBoss}};
}

// If others have beaten the dragon in the meantime, the battle doesn't begin and costs nothing: the answer shows the
// dragon without HP. A battle that is still open starts again for free, since the answer to its start may have been
// lost. If it is against another dragon, its price is given back.
VELDEN_RULE(RaidBattleStart) {
  TowerRun& run = FindOrAddRun(player, in.MasterTowerId);
  RequireOpen({.end = MasterTower::Instance().Get(run.tower)->End});
  Ref<RaidRun> previous = std::exchange(player.raid, nullptr);
  UpdateGroupBoss(player, run);
  auto boss = RequireBoss(run, in.RaidBattleType);
  out = {.RaidBattleType = in.RaidBattleType,
         .MasterTowerId = run.tower,
         .UniqueId = player.NewId("raid_"),
         .MasterRaidBossId = boss->MasterRaidBossId,
         .RaidBossLevel = boss->RaidBossLevel,
         .FloorLoop = run.floor,
         .RentalPartyInfo = New<CommonRaidSupportParty>(),
         .MaxHp = boss->MaxHp,
         .CurrentHp = boss->CurrentHp};
  bool isOpen = previous && !previous->result;
  bool beginsAgain =
      isOpen && previous->start->MasterTowerId == run.tower && previous->start->RaidBattleType == in.RaidBattleType;
  if (isOpen && !(beginsAgain && boss->CurrentHp)) Refund(player, *previous);
  if (!boss->CurrentHp) return;

  Require(RaidPartyOf(player).tags.Any([](auto& tag) { return IsId(tag->tavrin); }), "パーティにタッグがいません。");
  std::uint32_t stamina = 0;
  if (beginsAgain) {
    out.UniqueId = previous->start->UniqueId;
    out.RentalPartyInfo = previous->start->RentalPartyInfo;
    out.ActiveBlessListArray = previous->start->ActiveBlessListArray;
    out.DamageBonusRate = previous->start->DamageBonusRate;
    stamina = previous->staminaPaid;
  } else {
    stamina = PrepareBattle(player, run, in, out);
  }
  player.raid = New<RaidRun>(New<OutputRaidBattleStart>(out), nullptr, stamina);
}

VELDEN_RULE(RaidBattleEnd) {
  RaidRun& raid = RunningRaid(player);
  TowerRun& run = FindOrAddRun(player, raid.start->MasterTowerId);
  bool isSolo = IsSolo(raid.start->RaidBattleType);
  auto boss = RequireBoss(run, raid.start->RaidBattleType);
  out.RaidBattleType = raid.start->RaidBattleType;
  out.MasterRaidBossId = boss->MasterRaidBossId;
  out.RaidBossLevel = boss->RaidBossLevel;
  out.MaxHp = boss->MaxHp;
  out.BeforeHp = boss->CurrentHp;
  if (isSolo) {
    out.Damage = std::min(in.Damage, boss->CurrentHp);
    boss->CurrentHp -= out.Damage;
    *out.BeforeFloorInfo = FloorInfoOf(player, run);
    if (boss->CurrentHp) {
      FallFromFloorBoss(run);
    } else {
      *out.FloorClearRewardInfo = ClearFloor(player, run);
      out.TowerSummaryListArray = FriendsIfPassed(player, run);
    }
    *out.AfterFloorInfo = FloorInfoOf(player, run);
  } else {
    out.Damage = AttackGroupBoss(player, run, in.Damage);
    out.IsEnableTowerDefeatPoint = true;
    if (!boss->CurrentHp) {
      auto defeat = SettleDefeat(player, run);
      out.DefeatRewardListArray = defeat->DefeatRewardListArray;
      out.DamageRankingRewardListArray = defeat->DamageRankingRewardListArray;
      out.DefeatPointMissionRewardListArray = defeat->DefeatPointMissionRewardListArray;
      out.BaseDefeatPoint = defeat->BaseDefeatPoint;
      out.DefeatPoint = defeat->DefeatPoint;
      out.DefeatMissionBonusRate = defeat->DefeatMissionBonusRate;
      RewardQuickWin(player, in.ClearTurn, out);
    }
    out.DefeatNum = run.defeats;
    out.TotalDefeatPoint = run.defeatPoints;
    out.RankingArray = RaidGroupOf(player, run).MembersArray;
  }
  out.CurrentHp = boss->CurrentHp;
  out.TotalDamage = boss->MaxHp - boss->CurrentHp;
  RaiseProficiencyByRaid(player, *boss, in.AliveTavrinListArray, out);
  raid.result = New<OutputRaidBattleEnd>(out);
}

VELDEN_RULE(RaidBattleResult) {
  Require(player.raid && player.raid->result, "守護竜戦の結果がありません。");
  out = *player.raid->result;
}

// After a floor's boss, the group's defeat may still have to be seen.
VELDEN_RULE(RaidBattleResultEnd) {
  Ref<RaidRun> seen = player.raid && player.raid->result ? std::exchange(player.raid, nullptr) : nullptr;
  if (seen && IsSolo(seen->start->RaidBattleType)) return;
  if (auto tower = CurrentTower()) CloseDefeat(player, FindOrAddRun(player, tower->Id));
}

// A device without a record of the battle sends an empty log, whose type is ALL_DEAD. The player hasn't chosen to
// retire then, so the price is given back. A battle that is really lost comes as a RaidBattleEnd.
VELDEN_RULE(RaidBattleRetire) {
  const RaidRun& raid = RunningRaid(player);
  if (in.LogData && in.LogData->RetireType == Number(RetireReason::ALL_DEAD)) Refund(player, raid);
  player.raid = nullptr;
}

VELDEN_RULE(RaidProgress) {
  if (!player.raid) return;
  const OutputRaidBattleStart& start = *player.raid->start;
  if (auto tower = CurrentTower(); !tower || tower->Id != start.MasterTowerId)  // it has closed in the meantime
    return ForgetRaid(player);
  using enum EnumRaidProgressState;
  out = {Number(player.raid->result ? IN_RESULT : IN_PROGRESS),
         start.MasterTowerId,
         start.RaidBattleType,
         start.UniqueId,
         start.MasterRaidBossId,
         start.RaidBossLevel,
         start.FloorLoop,
         start.ActiveBlessListArray,
         start.RentalPartyInfo,
         start.MaxHp,
         start.CurrentHp,
         start.DamageBonusRate,
         start.SpecialEffectTagListArray,
         start.RentalSpecialEffectTagListArray};
}

VELDEN_RULE(RaidRewardDefeatReceive) { out = *SettleDefeat(player, FindOrAddRun(player, in.MasterTowerId)); }

}  // namespace velden::sandbox
