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

// A battle takes one of the tower's kinds of blessings. More of them fit into one that costs more. Gives the stamina
// paid.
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
  if (IsId(in.RentalPartyUserId)) {
    PersonNo who = FindUser(player, in.RentalPartyUserId);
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

// Everybody learns from a battle, also from a lost one.
void RaiseProficiencyByRaid(Player& player, const CommonRaidBossInfo& boss, const Array<String>& standing,
                            OutputRaidBattleEnd& out) {
  QuestRow lesson;
  lesson.TavrinProficiencyExp =
      DragonValueAt(boss.MasterRaidBossId, boss.RaidBossLevel, &MasterRaidGuardianDragonRecord::ProficiencyExp);
  RaiseProficiency(player, lesson, {.party = New<Party>(RaidPartyOf(player)), .standing = standing}, {},
                   out.TavrinProficiencyInfoArray, *out.TavrinProficiencyLimitLevel);
}

// Who beats the group's dragon quickly gets stamina back, once a day: it is enough for two more battles.
void PayQuickWin(Player& player, std::uint32_t turns, OutputRaidBattleEnd& out) {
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
  TowerRun& run = EnterRun(player, in.MasterTowerId);
  UpdateGroupBoss(player, run);
  if (in.Stamina) Append(out.StaminaArray, ViewOf<CommonRaidStamina>(StaminaNow(*run.raids)));
  if (in.RaidBoss && run.groupBoss) out.RaidBossArray = {{run.groupBoss}};
  if (in.Group) out.GroupArray = {{New<CommonRaidGroupInfo>(RaidGroupOf(player, run))}};
  if (in.SoloRaidBoss && run.floorBoss && IsAtFloorsEnd(run)) out.SoloRaidBossArray = {{run.floorBoss}};
}

// A battle against a dragon that others have beaten meanwhile doesn't begin, and costs nothing: the client finds it
// without HP. One whose end was never told begins again as it was paid for: the answer to its start may have been lost.
// That against another dragon gives its price back.
VELDEN_RULE(RaidBattleStart) {
  TowerRun& run = EnterRun(player, in.MasterTowerId);
  RequireOpen({.end = MasterTower::Instance().Get(run.tower)->End});
  Ref<RaidRun> before = std::exchange(player.raid, nullptr);
  UpdateGroupBoss(player, run);
  auto boss = RequireBoss(run, in.RaidBattleType);
  out = {.RaidBattleType = in.RaidBattleType,
         .MasterTowerId = run.tower,
         .UniqueId = player.NewId("raid_"),
         .MasterRaidBossId = boss->MasterRaidBossId,
         .RaidBossLevel = boss->RaidBossLevel,
         .FloorLoop = run.floor,
         .RentalPartyInfo = New<CommonRaidRentalPartyInfo>(),
         .MaxHp = boss->MaxHp,
         .CurrentHp = boss->CurrentHp};
  bool isOpen = before && !before->result;
  bool isTheSame =
      isOpen && before->start->MasterTowerId == run.tower && before->start->RaidBattleType == in.RaidBattleType;
  if (isOpen && !(isTheSame && boss->CurrentHp)) PayBack(player, *before);
  if (!boss->CurrentHp) return;

  Require(RaidPartyOf(player).tags.Any([](auto& tag) { return IsId(tag->tavrin); }), "パーティにタッグがいません。");
  std::uint32_t stamina = 0;
  if (isTheSame) {
    out.UniqueId = before->start->UniqueId;
    out.RentalPartyInfo = before->start->RentalPartyInfo;
    out.ActiveBlessListArray = before->start->ActiveBlessListArray;
    out.DamageBonusRate = before->start->DamageBonusRate;
    stamina = before->staminaPaid;
  } else {
    stamina = PrepareBattle(player, run, in, out);
  }
  player.raid = New<RaidRun>(New<OutputRaidBattleStart>(out), nullptr, stamina);
}

VELDEN_RULE(RaidBattleEnd) {
  RaidRun& raid = RunningRaid(player);
  TowerRun& run = EnterRun(player, raid.start->MasterTowerId);
  bool isSolo = IsSolo(raid.start->RaidBattleType);
  auto boss = RequireBoss(run, raid.start->RaidBattleType);
  out.RaidBattleType = raid.start->RaidBattleType;
  out.MasterRaidBossId = boss->MasterRaidBossId;
  out.RaidBossLevel = boss->RaidBossLevel;
  out.MaxHp = boss->MaxHp;
  out.BeforeHp = boss->CurrentHp;
  if (isSolo) {
    out.Damage = std::min(in.DamageValue, boss->CurrentHp);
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
    out.Damage = AttackGroupBoss(player, run, in.DamageValue);
    out.IsEnableTowerDefeatPoint = true;
    if (!boss->CurrentHp) {
      auto defeat = SettleDefeat(player, run);
      out.DefeatRewardListArray = defeat->DefeatRewardListArray;
      out.DamageRankingRewardListArray = defeat->DamageRankingRewardListArray;
      out.DefeatPointMissionRewardListArray = defeat->DefeatPointMissionRewardListArray;
      out.BaseDefeatPoint = defeat->BaseDefeatPoint;
      out.DefeatPoint = defeat->DefeatPoint;
      out.DefeatMissionBonusRate = defeat->DefeatMissionBonusRate;
      PayQuickWin(player, in.ClearTurn, out);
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

VELDEN_RULE(RaidBattleResultEnd) {
  if (player.raid && player.raid->result) player.raid = nullptr;
  if (auto tower = CurrentTower()) CloseDefeat(player, EnterRun(player, tower->Id));
}

// A device that lacks the battle's record sends an empty log, and the player hasn't chosen that: it costs nothing. Who
// has lost one reports its end instead.
VELDEN_RULE(RaidBattleRetire) {
  const RaidRun& raid = RunningRaid(player);
  if (in.LogData && in.LogData->RetireType == Number(QuestRequest::RETIRE_TYPE_ID::ALL_DEAD)) PayBack(player, raid);
  player.raid = nullptr;
}

VELDEN_RULE(RaidProgress) {
  if (!player.raid) return;
  const OutputRaidBattleStart& start = *player.raid->start;
  if (auto tower = CurrentTower(); !tower || tower->Id != start.MasterTowerId)  // it has closed meanwhile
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

VELDEN_RULE(RaidRewardDefeatReceive) { out = *SettleDefeat(player, EnterRun(player, in.MasterTowerId)); }

}  // namespace velden::sandbox
