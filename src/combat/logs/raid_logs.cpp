// The logs of a raid battle's start, end and retire.
#include "combat/logs/raid_logs.h"

#include "api/quest/battle_logs.h"
#include "api/tower/raid.h"
#include "api/tower/raid_request.h"
#include "combat/logs/battle_log_parts.h"
#include "combat/rules/mission_controller.h"
#include "combat/units/unit_player.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_stats.h"
#include "state/roster/party_skill.h"

namespace velden {
namespace {

using RaidTagInfo = CommonRaidBattleStartTagInfo;
constexpr std::uint32_t IsMine = 1, IsSupport = 2;

// A slot without a tag stays null.
template <class Tag, class Describe>
RaidRequest::TagInfos InfoOfEach(const Array<Ref<Tag>>& tags, Describe describe) {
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

CommonRaidBattleEndActionLog ConvertActionLogQuestToRaid(const CommonQuestEndActionLog& entry) {
  return {
      .Wave = entry.Wave,
      .Turn = entry.Turn,
      .Count = entry.Count,
      .Team = entry.Team,
      .IsAuto = entry.IsAuto,
      .MstRiderId = entry.MstRiderId,
      .MstTavrinId = entry.MstTavrinId,
      .TargetRange = entry.TargetRange,
      .MstSkillId = entry.MstSkillId,
      .SkillType = entry.SkillType,
      .MemoryStone = entry.MemoryStone,
  };
}

CommonRaidBattleEndTurnLog ConvertTurngLogQuestToRaid(const CommonQuestEndTurnLog& entry) {
  return {
      .TurnType = entry.TurnType,
      .Wave = entry.Wave,
      .Turn = entry.Turn,
      .Team = entry.Team,
      .MstRiderId = entry.MstRiderId,
      .MstTavrinId = entry.MstTavrinId,
      .Hp = entry.Hp,
      .Sp = entry.Sp,
      .AbnormalCondition = entry.AbnormalCondition,
      .AbnormalConditionQuantity = entry.AbnormalConditionQuantity,
      .SubAbnormalCondition = entry.SubAbnormalCondition,
      .SubAbnormalConditionQuantity = entry.SubAbnormalConditionQuantity,
      .IsSlipCondition = entry.IsSlipCondition,
      .StunValue = entry.StunValue,
      .AttackRank = entry.AttackRank,
      .DefenseRank = entry.DefenseRank,
      .IntelligenceRank = entry.IntelligenceRank,
      .SpeedRank = entry.SpeedRank,
      .FireRegistPrm = entry.FireRegistPrm,
      .NormalRegistPrm = entry.NormalRegistPrm,
      .WaterRegistPrm = entry.WaterRegistPrm,
      .ThunderRegistPrm = entry.ThunderRegistPrm,
      .IceRegistPrm = entry.IceRegistPrm,
      .DragonRegistPrm = entry.DragonRegistPrm,
      .OrderAction = entry.OrderAction,
      .CuriticalCount = entry.CuriticalCount,
      .Damage = entry.Damage,
      .ReceiveDamage = entry.ReceiveDamage,
      .Recover = entry.Recover,
  };
}

Ref<CommonRaidBattleEndLogData> GetDummyRaidBattleEndLogData() {
  const String none = "なし";
  CommonRaidBattleEndActionLog action{.MstRiderId = none, .MstTavrinId = none, .MstSkillId = none};
  CommonRaidBattleEndTurnLog turn{.MstRiderId = none, .MstTavrinId = none};
  return New<CommonRaidBattleEndLogData>(
      CommonRaidBattleEndLogData{.ActionLogListArray = {New<CommonRaidBattleEndActionLog>(action)},
                                 .TurnLogListArray = {New<CommonRaidBattleEndTurnLog>(turn)},
                                 .PlayStyle = static_cast<std::uint32_t>(PLAY_STYLE::NONE)});
}

Ref<CommonRaidBattleRetireLogData> GetDummyRaidBattleRetireLogData() { return New<CommonRaidBattleRetireLogData>(); }

template <class LogData>
Ref<LogData> RaidClosingLog(const String& towerId, const RaidRequest::OwnTags& ownTags,
                            const RaidRequest::SupportTags& supportTags, const BattleReport& battle) {
  auto log = ClosingLog<LogData>(battle);
  log->PartyCombatPower = TowerStats::GetRaidPartyCombatPower(towerId, ownTags);
  log->SupportCombatPower = TowerStats::GetRaidSupportPartyCombatPower(towerId, supportTags);
  return log;
}

std::uint32_t DamageOfBothParties(const Array<std::uint32_t>& byUnitNo) {
  constexpr int FirstEnemy = 3, LastEnemy = 5;
  std::uint32_t damage = 0;
  for (int unitNo = 0; unitNo < byUnitNo.Count(); ++unitNo)
    if (unitNo < FirstEnemy || unitNo > LastEnemy) damage += byUnitNo[unitNo];
  return damage;
}

}  // namespace

Ref<CommonRaidBattleStartLogData> RaidRequest::GetRaidBattleStartLogData(const String& masterTowerId,
                                                                         const OwnTags& ownTags,
                                                                         const String& partySkillTreeId,
                                                                         const SupportTags& supportTags) {
  BattleMenuSettings menu = BattleCommon::BattleMenuSettingLoad();
  return New<CommonRaidBattleStartLogData>(CommonRaidBattleStartLogData{
      .PartyCombatPower = TowerStats::GetRaidPartyCombatPower(masterTowerId, ownTags),
      .SupportPartyCombatPower = TowerStats::GetRaidSupportPartyCombatPower(masterTowerId, supportTags),
      .MstPartySkillId = partySkillTreeId,
      .PartySkillLv = PartySkill::GetPartySkillLevel(partySkillTreeId),
      .IsHighSpeed = menu.speedId,
      .IsAuto = menu.autoId,
      .SkillEffectCut = menu.demoSkipId,
      .RaidBattleStartTagListArray = GetRaidBattleStartRiderInfo(masterTowerId, ownTags, supportTags, partySkillTreeId),
  });
}

RaidRequest::TagInfos RaidRequest::GetRaidBattleStartRiderInfo(const String& masterTowerId, const OwnTags& ownTags,
                                                               const SupportTags& supportTags,
                                                               const String& partySkillTreeId) {
  List<Ref<RaidTagInfo>> infos(GetRaidBattleStartSelfRiderInfo(masterTowerId, ownTags, partySkillTreeId));
  if (!supportTags.IsNull())
    infos.AddRange(GetRaidBattleStartSupportRiderInfo(masterTowerId, supportTags, partySkillTreeId));
  return infos.ToArray();
}

// The stats of the player's own tags are logged without their accessories, those of the support with them.
RaidRequest::TagInfos RaidRequest::GetRaidBattleStartSelfRiderInfo(const String& masterTowerId, const OwnTags& ownTags,
                                                                   const String& partySkillTreeId) {
  return InfoOfEach(ownTags, [&](const Ref<CommonPartyTag>& tag) {
    UnitPlayer unit;
    unit.LoadPassiveSkill(tag, /*isOverCombatPower=*/false, partySkillTreeId);
    auto param =
        TowerStats::GetRaidTagParam(masterTowerId, tag, /*isExcludeCityBless=*/false, /*isExcludeAccessory=*/true);
    auto info = OwnTagLog<RaidTagInfo>(tag, *param, unit);
    info->IsSupportOrMine = IsMine;
    return info;
  });
}

RaidRequest::TagInfos RaidRequest::GetRaidBattleStartSupportRiderInfo(const String& masterTowerId,
                                                                      const SupportTags& supportTags,
                                                                      const String& partySkillTreeId) {
  return InfoOfEach(supportTags, [&](const Ref<CommonRaidPartyTag>& tag) {
    UnitPlayer unit;
    unit.LoadRaidSupportTagPassiveSkill(tag, /*isOverCombatPower=*/false, partySkillTreeId);
    auto info = TagLog<RaidTagInfo>(*RaidParties::ConvertRaidPartyTagToCommonPartyTag(*tag),
                                    *TowerStats::GetRaidSupportTagParam(masterTowerId, tag),
                                    RaidParties::GetRaidSupportTagPotentialAndAccessorySpTotalSkill(tag), unit);
    info->RiderTrustLv = tag->Rider->TrustLevel;
    info->TavrinProficiencyLv = tag->Tavrin->ProficiencyLevel;
    info->ProtectionLv = tag->CityBless->Level;
    info->IsSupportOrMine = IsSupport;
    return info;
  });
}

Ref<CommonRaidBattleEndLogData> RaidRequest::GetRaidBattleEndLogData(const String& masterTowerId,
                                                                     const OwnTags& ownTags,
                                                                     const SupportTags& supportTags,
                                                                     const BattleReport& battle) {
  if (!battle.resume) return GetDummyRaidBattleEndLogData();
  auto log = RaidClosingLog<CommonRaidBattleEndLogData>(masterTowerId, ownTags, supportTags, battle);
  log->ClearTime = WholeSeconds(battle.resume->BattleTimer);
  log->ActionLogListArray = ConvertEach(battle.resume->BattleLog->ActionLogList, ConvertActionLogQuestToRaid);
  log->TurnLogListArray = ConvertEach(battle.resume->BattleLog->TurnLogList, ConvertTurngLogQuestToRaid);
  return log;
}

Ref<CommonRaidBattleRetireLogData> RaidRequest::GetRaidBattleRetireLogData(const String& masterTowerId,
                                                                           const OwnTags& ownTags,
                                                                           const SupportTags& supportTags,
                                                                           QuestRequest_RETIRE_TYPE_ID retireId,
                                                                           const BattleReport& battle) {
  if (!battle.resume) return GetDummyRaidBattleRetireLogData();
  auto log = RaidClosingLog<CommonRaidBattleRetireLogData>(masterTowerId, ownTags, supportTags, battle);
  log->TotalDamage = DamageOfBothParties(battle.resume->Mission->TotalUnitDamageNumArray);
  log->RetireTurn = battle.resume->TurnNum;
  log->RetireTime = WholeSeconds(battle.resume->BattleTimer);
  log->RetireType = static_cast<std::uint32_t>(retireId);
  return log;
}

}  // namespace velden
