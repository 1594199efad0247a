// The logs of a raid battle's start, end and retire.
#include "api/tower/raid_logs.h"

#include "api/quest/battle_logs.h"
#include "api/quest/play_logs.h"
#include "api/tower/raid.h"
#include "basics/id.h"
#include "combat/logs/battle_log_parts.h"
#include "combat/rules/battle_missions.h"
#include "combat/skills/sp_bonuses.h"
#include "combat/units/battle_units.h"
#include "combat/units/unit_player.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_stats.h"
#include "state/roster/party_skill.h"

namespace velden {
namespace {

using RaidTagInfo = CommonRaidBattleStartTagInfo;
constexpr std::uint32_t PlayerOwner = 1, FriendOwner = 2;

// A slot without a tag stays null.
template <class Tag, class Describe>
Array<Ref<RaidTagInfo>> InfoOfEach(const Array<Ref<Tag>>& tags, Describe describe) {
  if (tags.IsNull()) return nullptr;
  auto infos = List<Ref<RaidTagInfo>>::Empty();
  for (auto& tag : tags) infos.Add(tag && tag->Rider && tag->Tavrin ? describe(tag) : nullptr);
  return infos.ToArray();
}

template <class Entry, class Row>
Array<Ref<Row>> ConvertEach(const List<Ref<Entry>>& entries, Row (*convert)(const Entry&)) {
  auto rows = List<Ref<Row>>::Empty();
  for (auto& entry : entries) rows.Add(New<Row>(convert(*entry)));
  return rows.ToArray();
}

CommonRaidBattleEndActionLog AsRaidAction(const CommonQuestEndActionLog& entry) {
  return {
      .Wave = entry.Wave,
      .Turn = entry.Turn,
      .Count = entry.Count,
      .Team = entry.Team,
      .AutoType = entry.AutoType,
      .MasterRiderId = entry.MasterRiderId,
      .MasterTavrinId = entry.MasterTavrinId,
      .TargetRange = entry.TargetRange,
      .MasterSkillId = entry.MasterSkillId,
      .SkillType = entry.SkillType,
      .MemoryStone = entry.MemoryStone,
  };
}

CommonRaidBattleEndTurnLog AsRaidTurn(const CommonQuestEndTurnLog& entry) {
  return {
      .TurnType = entry.TurnType,
      .Wave = entry.Wave,
      .Turn = entry.Turn,
      .Team = entry.Team,
      .MasterRiderId = entry.MasterRiderId,
      .MasterTavrinId = entry.MasterTavrinId,
      .Hp = entry.Hp,
      .Sp = entry.Sp,
      .Anomaly = entry.Anomaly,
      .AnomalyTurns = entry.AnomalyTurns,
      .StatusBits = entry.StatusBits,
      .HasQuasiAnomaly = entry.HasQuasiAnomaly,
      .HasSlipDamage = entry.HasSlipDamage,
      .StunValue = entry.StunValue,
      .AttackRank = entry.AttackRank,
      .DefenseRank = entry.DefenseRank,
      .IntelligenceRank = entry.IntelligenceRank,
      .SpeedRank = entry.SpeedRank,
      .FireResistance = entry.FireResistance,
      .NormalResistance = entry.NormalResistance,
      .WaterResistance = entry.WaterResistance,
      .ThunderResistance = entry.ThunderResistance,
      .IceResistance = entry.IceResistance,
      .DragonResistance = entry.DragonResistance,
      .PlaceInTurn = entry.PlaceInTurn,
      .CriticalCount = entry.CriticalCount,
      .Damage = entry.Damage,
      .DamageTaken = entry.DamageTaken,
      .Recover = entry.Recover,
  };
}

Ref<CommonRaidBattleEndLogData> RaidLogWithoutBattle() {
  const String none = NoId;
  CommonRaidBattleEndActionLog action{.MasterRiderId = none, .MasterTavrinId = none, .MasterSkillId = none};
  CommonRaidBattleEndTurnLog turn{.MasterRiderId = none, .MasterTavrinId = none};
  return New<CommonRaidBattleEndLogData>(
      CommonRaidBattleEndLogData{.ActionLogListArray = {New<CommonRaidBattleEndActionLog>(action)},
                                 .TurnLogListArray = {New<CommonRaidBattleEndTurnLog>(turn)},
                                 .PlayStyle = static_cast<std::uint32_t>(PLAY_STYLE::NONE)});
}

template <class LogData>
Ref<LogData> RaidClosingLog(const RaidTags& tags, const BattleReport& battle) {
  auto log = ClosingLog<LogData>(battle);
  log->PartyCombatPower = TowerStats::PartyPower(tags.towerId, tags.own);
  log->SupportCombatPower = TowerStats::SupportPartyPower(tags.towerId, tags.support);
  return log;
}

std::uint32_t DamageOfBothParties(const Array<std::uint32_t>& byUnitNo) {
  using Units = BattleUnits;
  std::uint32_t damage = 0;
  for (int unitNo = 0; unitNo < byUnitNo.Count(); ++unitNo)
    if (unitNo < Units::FirstEnemyNo || unitNo >= Units::FirstFriendNo) damage += byUnitNo[unitNo];
  return damage;
}

// The stats of the player's own tags are logged without their accessories, those of the support with them.
Ref<RaidTagInfo> OwnInfo(const String& towerId, const Ref<CommonPartyTag>& tag, const String& partySkill) {
  UnitPlayer unit;
  unit.LoadPassiveSkills(tag, /*hasRecommendedPower=*/false, partySkill);
  auto param = TowerStats::TagStats(towerId, tag, /*excludesBlessing=*/false, /*excludesAccessories=*/true);
  auto info = OwnTagLog<RaidTagInfo>(tag, *param, unit);
  info->OwnerType = PlayerOwner;
  return info;
}

Ref<RaidTagInfo> SupportInfo(const String& towerId, const Ref<CommonRaidPartyTag>& tag, const String& partySkill) {
  UnitPlayer unit;
  unit.LoadSupportPassiveSkills(tag, /*hasRecommendedPower=*/false, partySkill);
  auto info = TagLog<RaidTagInfo>(*RaidParties::AsPartyTag(*tag), *TowerStats::SupportTagStats(towerId, tag),
                                  SpBonuses::SpTotalsOfSupportTag(tag), unit);
  info->RiderTrustLevel = tag->Rider->TrustLevel;
  info->TavrinProficiencyLevel = tag->Tavrin->ProficiencyLevel;
  info->CityBlessLevel = tag->CityBless->Level;
  info->OwnerType = FriendOwner;
  return info;
}

Array<Ref<RaidTagInfo>> StartInfos(const RaidTags& tags, const String& partySkill) {
  List<Ref<RaidTagInfo>> infos(InfoOfEach(tags.own, [&](auto& tag) { return OwnInfo(tags.towerId, tag, partySkill); }));
  if (!tags.support.IsNull())
    infos.AddRange(InfoOfEach(tags.support, [&](auto& tag) { return SupportInfo(tags.towerId, tag, partySkill); }));
  return infos.ToArray();
}

const DoorWay raidStartLog(RaidStartLog, [](const RaidTags& tags, const String& partySkill) {
  BattleMenuSettings menu = BattleCommon::CurrentMenuSettings();
  return New<CommonRaidBattleStartLogData>(CommonRaidBattleStartLogData{
      .PartyCombatPower = TowerStats::PartyPower(tags.towerId, tags.own),
      .SupportPartyCombatPower = TowerStats::SupportPartyPower(tags.towerId, tags.support),
      .MasterPartySkillId = partySkill,
      .PartySkillLevel = PartySkill::GetPartySkillLevel(partySkill),
      .BattleSpeed = menu.speedId,
      .AutoType = menu.autoId,
      .SkipsPerformances = menu.demoSkipId,
      .RaidBattleStartTagListArray = StartInfos(tags, partySkill),
  });
});

const DoorWay raidEndLog(RaidEndLog, [](const RaidTags& tags, const BattleReport& battle) {
  if (!battle.resume) return RaidLogWithoutBattle();
  auto log = RaidClosingLog<CommonRaidBattleEndLogData>(tags, battle);
  log->ClearTime = WholeSeconds(battle.resume->PlayedSeconds);
  log->ActionLogListArray = ConvertEach(battle.resume->BattleLog->ActionLogList, AsRaidAction);
  log->TurnLogListArray = ConvertEach(battle.resume->BattleLog->TurnLogList, AsRaidTurn);
  return log;
});

const DoorWay raidRetireLog(RaidRetireLog, [](const RaidTags& tags, RetireReason reason, const BattleReport& battle) {
  if (!battle.resume) return New<CommonRaidBattleRetireLogData>();
  auto log = RaidClosingLog<CommonRaidBattleRetireLogData>(tags, battle);
  log->TotalDamage = DamageOfBothParties(battle.resume->Mission->DamageByUnit);
  log->RetireTurn = battle.resume->Turn;
  log->RetireTime = WholeSeconds(battle.resume->PlayedSeconds);
  log->RetireType = static_cast<std::uint32_t>(reason);
  return log;
});

}  // namespace

}  // namespace velden
