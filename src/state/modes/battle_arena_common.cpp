#include "state/modes/battle_arena_common.h"

#include "basics/define.h"
#include "basics/utility.h"
#include "master/arena/arena_quests.h"
#include "master/arena/arena_rewards.h"
#include "master/rows_or_none.h"
#include "state/content_release.h"
#include "state/quest/quest_nodes.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "storage/records/mode_records.h"

namespace velden {
namespace {

template <class Match>
Ref<QuestNodeInfo> FirstTournament(Match match) {
  for (auto& entry : VeldenManager::state->quests->battleArenaQuestList)
    for (auto& node : entry->NodeList)
      if (match(*node)) return node;
  return nullptr;
}

bool HasArena() { return Utility::IsAppVersion(VersionComparison::AT_LEAST, "1.01.00") && !IsInTutorial(); }

bool AreResultsUnseen(bool (BattleArenaLocalData::*isChecked)(const String&) const) {
  auto node = BattleArenaCommon::ListedTournament();
  if (!node || !BattleArenaCommon::AreResultsOut(node->NodeInfo->Id) || !BattleArenaCommon::HasTakenPart(*node))
    return false;
  BattleArenaLocalData marks;
  marks.Load();
  return !(marks.*isChecked)(node->IdOfThisTime());
}

}  // namespace

Ref<QuestNodeInfo> BattleArenaCommon::ListedTournament() {
  return FirstTournament([](auto& node) { return node.IsOpenNode() || node.IsClosedButListed(); });
}

Ref<QuestNodeInfo> BattleArenaCommon::FindOpenTournament() {
  return FirstTournament([](auto& node) { return node.IsOpenNode(); });
}

Ref<QuestNodeInfo> BattleArenaCommon::FindTournament(const String& nodeId) {
  return FirstTournament([&](auto& node) { return node.NodeInfo->Id == nodeId; });
}

std::uint64_t BattleArenaCommon::GetNextStart() {
  std::uint64_t next = 0;
  for (auto& entry : VeldenManager::state->quests->battleArenaQuestList)
    for (auto& node : entry->NodeList)
      if (std::uint64_t start = node->NodeInfo->StartDate;
          start > Utility::GetServerTimeNow() && (!next || start < next))
        next = start;
  return next;
}

String BattleArenaCommon::NextStartText() {
  std::uint64_t start = GetNextStart();
  return start ? "次の闘技大会：" + Utility::ToDateTime(start).ToString("M/d H:mm") + "から" : String("");
}

bool BattleArenaCommon::IsHeld() { return HasArena() && ListedTournament(); }

bool BattleArenaCommon::IsOpen() { return HasArena() && FindOpenTournament(); }

bool BattleArenaCommon::CanBattle() {
  auto node = HasArena() ? ListedTournament() : nullptr;
  return node && !node->IsClosedButListed() && node->NodeInfo->PlaysLeft >= Common::Define::ArenaTicketsPerBattle;
}

bool BattleArenaCommon::HasTakenPart(const QuestNodeInfo& tournament) {
  return tournament.CommonQuestInfos.Any([](auto& quest) { return quest->Score > 0; });
}

bool BattleArenaCommon::HasUnseenResults() {
  return AreResultsUnseen(&BattleArenaLocalData::IsRankingSeen) || IsTopRankingUnseen();
}

bool BattleArenaCommon::IsTopRankingUnseen() { return AreResultsUnseen(&BattleArenaLocalData::IsTopRankingSeen); }

bool BattleArenaCommon::HasNews() {
  return ContentRelease::IsOpen(Common::Define::BattleArenaContentOpenKey) && (CanBattle() || HasUnseenResults());
}

void BattleArenaCommon::ForgetMarksOfPastTournament() {
  auto node = ListedTournament();
  BattleArenaLocalData marks;
  marks.Load();
  if (marks.SetTournament(node ? node->IdOfThisTime() : String())) marks.Save();
}

// ---- leagues

String BattleArenaCommon::GetLeagueName(EnumQuestBattleArenaDifficulty difficulty) { return DisplayText(difficulty); }

bool BattleArenaCommon::HasRankingBegun(const String& nodeId) {
  auto node = RowOf<MasterQuestBattleArenaNode>(nodeId);
  return node && Utility::GetServerTimeNow() >= node->RankingStart;
}

bool BattleArenaCommon::AreResultsOut(const String& nodeId) {
  auto node = RowOf<MasterQuestBattleArenaNode>(nodeId);
  auto info = FindTournament(nodeId);  // null for a past tournament
  return node && Utility::GetServerTimeNow() >= node->RankingResultStart && !(info && info->IsOpenNode());
}

bool BattleArenaCommon::IsLeagueRanked(const String& nodeId, EnumQuestBattleArenaDifficulty difficulty) {
  constexpr std::uint32_t Ranked = 2;  // YesOrNo::YES
  auto node = RowOf<MasterQuestBattleArenaNode>(nodeId);
  if (!node) return false;
  switch (difficulty) {
    case EnumQuestBattleArenaDifficulty::BEGINNER:
      return node->BeginnerRankingEnable == Ranked;
    case EnumQuestBattleArenaDifficulty::MIDDLE:
      return node->MiddleRankingEnable == Ranked;
    case EnumQuestBattleArenaDifficulty::HIGHER:
      return node->HigherRankingEnable == Ranked;
    default:
      return false;
  }
}

Ref<MasterQuestBattleArenaRankingRewardContentRecord> BattleArenaCommon::RankingClassOf(
    const String& nodeId, EnumQuestBattleArenaDifficulty difficulty, std::uint32_t topShare) {
  auto group = MasterQuestBattleArenaRewardGroup::Instance().FirstWhere([&](auto& row) {
    return row.MasterQuestNodeId == nodeId && row.QuestDifficulty == static_cast<std::uint32_t>(difficulty);
  });
  auto bands = MasterQuestBattleArenaRankingRewardContent::Instance().GetListOrNone(group ? group->RewardGroupId : "");
  for (auto& band : bands)
    if (band.RankUpper < topShare && topShare <= band.RankLower) return bands.RefTo(band);
  return nullptr;
}

String BattleArenaCommon::GetRankingClassName(const String& nodeId, EnumQuestBattleArenaDifficulty difficulty,
                                              std::uint32_t topShare) {
  auto reached = RankingClassOf(nodeId, difficulty, topShare);
  return reached && !reached->RankingClassName.IsNull() ? reached->RankingClassName : "";
}

}  // namespace velden
