// Playing a quest: a scene's start and end; a battle's start, end, result, retire and skip.
#include "api/quest/battle_logs.h"
#include "api/quest/battle_rewards.h"
#include "api/quest/play_counts.h"
#include "api/quest/progress.h"
#include "api/quest/quest_request.h"
#include "api/quest/scenario.h"
#include "basics/id.h"
#include "master/battle/blocks.h"
#include "master/battle/player_parties.h"
#include "master/rows_or_none.h"
#include "net/api_registry.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/disaster_run.h"
#include "sandbox/player/progress.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/special_passes.h"
#include "sandbox/rule.h"
#include "sandbox/rules/arena.h"
#include "sandbox/rules/events.h"
#include "sandbox/rules/orders.h"
#include "sandbox/rules/settlement.h"

namespace velden::sandbox {
namespace {

constexpr std::uint32_t ExtraWavePercent = 20;

Ref<QuestRow> QuestOfType(std::uint32_t category, const String& id, EnumQuestType type) {
  const QuestFamily& family = QuestFamily::Of(category);
  Require(family.HasQuest(id) && family.GetQuest(id)->QuestType == type, "クエストが見つかりません。");
  return family.GetQuest(id);
}

Ref<QuestNodeRow> NodeOfQuest(const QuestRow& quest) {
  return QuestFamily::Of(quest.Category).GetNode(quest.MasterQuestNodeId);
}

PlayPrice PayForPlays(Player& player, const QuestRow& quest, std::uint32_t plays) {
  Require(player.IsOpen(quest), "このクエストには、いまは挑戦できません。");
  bool isFree = quest.Category == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST && CostsNoPlayNow(quest);
  PlayPrice price{isFree ? 0 : plays, StaminaForPlays(player, quest, plays), quest.QuestTicketCost * plays};
  TakePlays(player, quest.Category, *NodeOfQuest(quest), price.plays);
  player.TakeStamina(price.stamina);
  player.Take({{EnumItemType::QUEST_TICKET, quest.MasterItemQuestTicketId, price.tickets}});
  return price;
}

// The player's party for a battle; null if the quest lends him one.
Ref<Party> FightingParty(const Player& player, const QuestRow& quest, std::uint32_t setNo) {
  if (MasterBattlePlayerParty::LentFor(quest.Category, quest.Id)) return nullptr;
  Party& party = PartyOf(player, Number(EnumPartyType::QUEST), setNo);
  Require(party.tags.Any([](auto& tag) { return IsId(tag->tavrin); }), "パーティにタッグがいません。");
  return New<Party>(party);
}

template <class Wave>
Ref<CommonQuestBattleBlock> BlockOf(const Wave& wave, EnumBattleBlockType type) {
  auto block = MasterBattleBlock::Instance().Get(wave.Block);
  return New<CommonQuestBattleBlock>(block->Id, wave.ParamRate, wave.HpRate, block->ClearCondition, block->Background,
                                     block->OverwriteBgm, block->EnemyParty, Number(type));
}

// An extra wave comes before the last one.
Array<Ref<CommonQuestBattleBlock>> DrawBlocks(Player& player, const String& blockSetId) {
  auto blocks = Records<CommonQuestBattleBlock>::Empty();
  for (auto& wave : MasterBattleBlockSet::Instance().GetList(blockSetId))
    blocks.Add(BlockOf(wave, EnumBattleBlockType::NORMAL));
  auto extras = RowsOrNone<MasterBattleRandomBlockSet>(blockSetId);
  if (extras.Count() && player.Draw(100) < ExtraWavePercent)
    blocks.Insert(blocks.Count() - 1, BlockOf(*extras[player.Draw(extras.Count())], EnumBattleBlockType::RANDOM));
  return blocks.ToArray();
}

Ref<QuestRow> QuestOf(const BattleRun& run) { return QuestFamily::Of(run.category).GetQuest(run.questId); }

BattleRun& RunningBattle(const Player& player) {
  if (!player.run || player.run->result) Refuse("進行中のクエストがありません。", NoBattle);
  return *player.run;
}

// Whether the device gave up the battle because it has no usable record of it: it never got the answer to the start, or
// the app was updated.
bool LacksRecord(std::uint32_t retireType) {
  using enum RetireReason;
  return std::ranges::any_of(std::array{MISSING_DATA, OTHER_VERSION, OTHER_BATTLE, INVALID_DATA},
                             [&](auto type) { return retireType == Number(type); });
}

}  // namespace

// ---- scenes

VELDEN_RULE(QuestScenarioStart) {
  auto quest = QuestOfType(in.QuestCategory, in.MasterQuestId, EnumQuestType::SCENARIO);
  if (std::exchange(player.scenario, quest->Id) != quest->Id) PayForPlays(player, *quest, 1);
  out.IsOk = 1;
}

VELDEN_RULE(QuestScenarioEnd) {
  auto quest = QuestOfType(in.QuestCategory, in.MasterQuestId, EnumQuestType::SCENARIO);
  Require(std::exchange(player.scenario, NoId) == quest->Id, "進行中のクエストがありません。");
  auto settled = SettleWin(player, *quest, {});
  out = {.RewardInfo = New<CommonQuestScenarioRewardInfo>(settled->RewardInfo->RewardFirstListArray),
         .ContentReleaseListArray = settled->ContentReleaseListArray,
         .ShopReleaseCatalogListArray = settled->ShopReleaseCatalogListArray,
         .MasterNodeId = settled->MasterNodeId,
         .MasterQuestId = settled->MasterQuestId,
         .QuestCategory = settled->QuestCategory,
         .TabEnum = settled->TabEnum};
}

// ---- battles

// If a battle of this quest is still open, it starts again for free, since the answer to its start may have been lost.
// An open battle of another quest is given up, and its price is given back.
VELDEN_RULE(QuestBattleStart) {
  auto quest = QuestOfType(in.QuestCategory, in.MasterQuestId, EnumQuestType::BATTLE);
  auto party = FightingParty(player, *quest, in.PartySetNo);
  bool beginsAgain =
      player.run && !player.run->result && player.run->category == quest->Category && player.run->questId == quest->Id;
  if (!beginsAgain) {
    if (player.run && !player.run->result) Refund(player, *player.run);
    player.run = New<BattleRun>(quest->Category, quest->Id, player.NewId("battle_"));
    if (quest->Category == EnumQuestCategory::BATTLE_ARENA_QUEST) {
      RequireLeague(player, *quest);
      NoteDeed(player, Deed::BATTLE_ARENA_PLAY);  // a lost battle counts too
      player.run->tournament = TournamentOf(quest->MasterQuestNodeId).month;
    }
    *player.run->price = PayForPlays(player, *quest, 1);
    player.run->blocks = DrawBlocks(player, quest->MasterBattleBlockSetId);
  }
  player.run->partySetNo = in.PartySetNo;
  out.BlockListArray = player.run->blocks;
  out.MissionInfo = MissionsOf(player, *quest);
  out.SpecialEffectTagListArray = EventEffectsOn(player, party, *quest);
  out.UniqueId = player.run->uniqueId;
}

VELDEN_RULE(QuestBattleEnd) {
  BattleRun& run = RunningBattle(player);
  auto quest = QuestOf(run);
  std::uint32_t missions = (in.Mission1State ? 1 : 0) | (in.Mission2State ? 2 : 0) | (in.Mission3State ? 4 : 0);
  run.result = SettleWin(player, *quest,
                         {.missions = missions,
                          .party = FightingParty(player, *quest, run.partySetNo),
                          .standingTavrins = in.AliveTavrinListArray,
                          .blocks = run.blocks,
                          .arena = in.ArenaMeasures,
                          .turns = in.ClearTurn});
  if (in.LogData && in.LogData->AutoType) NoteDeed(player, Deed::QUEST_AUTO_PLAY);
  out = *run.result;
}

// If the device has no usable record of the battle, its price is given back.
VELDEN_RULE(QuestBattleRetire) {
  const BattleRun& run = RunningBattle(player);
  auto quest = QuestOf(run);
  out = {quest->MasterQuestNodeId, quest->Id, Number(quest->Category), ListTabOf(quest->Category)};
  if (in.LogData && LacksRecord(in.LogData->RetireType)) Refund(player, run);
  player.run = nullptr;
}

VELDEN_RULE(QuestProgress) {
  if (!player.run) return;
  const BattleRun& run = *player.run;
  auto quest = QuestOf(run);
  out = {.QuestState = Number(run.result ? EnumQuestProgressState::IN_RESULT : EnumQuestProgressState::IN_PROGRESS),
         .MasterQuestId = run.questId,
         .QuestCategory = Number(run.category),
         .BlockListArray = run.blocks,
         .MissionInfo = MissionsOf(player, *quest),
         .UniqueId = run.uniqueId};
  out.SpecialEffectTagListArray = EventEffectsOn(player, FightingParty(player, *quest, run.partySetNo), *quest);
}

VELDEN_RULE(QuestBattleResult) {
  Require(player.run && player.run->result, "クエストの結果がありません。");
  const Codec& end = *FindApiCall(InputQuestBattleEnd::Endpoint)->output;  // the two answers have one form
  Ref<void> result;
  DecodeValue(*FindApiCall(in.Endpoint)->output, EncodeValue(end, &player.run->result), &result);
  out = *static_cast<OutputQuestBattleResult*>(result.get());
}

VELDEN_RULE(QuestBattleResultEnd) {
  if (player.run && player.run->result) player.run = nullptr;
}

// ---- skips

VELDEN_RULE(QuestSkipInfo) {
  CommonSpecialPassEffects passes = SpecialPassEffectsOf(player);
  std::uint32_t used = std::min(player.Count("skips", Period::DAY), passes.MaxSkipCount);
  out = {passes.MaxSkipCount - used, passes.MaxSkipCount, passes.HasUnlimitedSkips, passes.UnlimitedUntil};
}

VELDEN_RULE(QuestBattleSkip) {
  auto quest = QuestOfType(in.QuestCategory, in.MasterQuestId, EnumQuestType::BATTLE);
  Require(player.HasCleared(quest->Category, quest->Id), "クリアしていないクエストはスキップできません。");
  Require(!IsId(quest->MasterQuestMissionIds[0]) || MissionsOf(player, *quest)->CompleteState,
          "ミッションをすべてクリアしていないクエストはスキップできません。");
  constexpr std::uint32_t MostAtOnce = 9999;
  auto skips = RunRule<OutputQuestSkipInfo>(player, InputQuestSkipInfo{});
  Require(in.SkipCount > 0 && in.SkipCount <= (skips->IsUnlimited ? MostAtOnce : skips->SkipCount),
          "スキップできる回数が足りません。");
  player.AddCount("skips", Period::DAY, in.SkipCount);
  PayForPlays(player, *quest, in.SkipCount);
  auto waves = List<Ref<CommonQuestBattleBlock>>::Empty();
  for (std::uint32_t play = 0; play < in.SkipCount; ++play)
    waves.AddRange(DrawBlocks(player, quest->MasterBattleBlockSetId));
  auto settled = SettleWin(
      player, *quest,
      {.times = in.SkipCount, .party = FightingParty(player, *quest, in.PartySetNo), .blocks = waves.ToArray()});
  out = {settled->RewardInfo,
         settled->IsLevelUp,
         settled->UserParam,
         settled->AddUserParam,
         settled->TavrinProficiencyInfoArray,
         settled->TavrinProficiencyLimitLevel,
         settled->IsSendPresent};
}

}  // namespace velden::sandbox
