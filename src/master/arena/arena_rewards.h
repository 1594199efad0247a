// What a league's ranking and score bring. The servers give the rewards; screens name the ranking classes.
#pragma once
#include "master/items/item_set.h"
#include "master/link.h"

namespace velden {

struct MasterQuestBattleArenaNode;
struct MasterQuestBattleArenaRewardNorma;

struct MasterQuestBattleArenaRewardGroupRecord {  // of a node and a league
  String RewardGroupId;
  VELDEN_LINK(MasterQuestNodeId, MasterQuestBattleArenaNode)
  std::uint32_t QuestDifficulty{};  // EnumQuestBattleArenaDifficulty
};
struct MasterQuestBattleArenaRewardGroup
    : Table<MasterQuestBattleArenaRewardGroup, &MasterQuestBattleArenaRewardGroupRecord::RewardGroupId> {};

using MasterQuestBattleArenaRewardArenaRecord = ItemSetRecord;
struct MasterQuestBattleArenaRewardArena : ItemSet<MasterQuestBattleArenaRewardArena> {};

// A band of the ranking, the best first. Ranks are parts of the whole ranking, per 10,000.
struct MasterQuestBattleArenaRankingRewardContentRecord {
  VELDEN_LINK(RewardGroupId, MasterQuestBattleArenaRewardGroup)
  std::uint32_t RankUpper{};  // the band begins below it
  std::uint32_t RankLower{};  // and ends with this
  VELDEN_LINK(RankingRewardId, MasterQuestBattleArenaRewardArena)
  String RankingClassName;
};
struct MasterQuestBattleArenaRankingRewardContent
    : Table<MasterQuestBattleArenaRankingRewardContent,
            &MasterQuestBattleArenaRankingRewardContentRecord::RewardGroupId,
            &MasterQuestBattleArenaRankingRewardContentRecord::RankUpper> {};

struct MasterQuestBattleArenaTopRankingRewardContentRecord {
  VELDEN_LINK(MasterQuestNodeId, MasterQuestBattleArenaNode)
  VELDEN_LINK(RankingRewardId, MasterQuestBattleArenaRewardArena)
};
struct MasterQuestBattleArenaTopRankingRewardContent
    : Table<MasterQuestBattleArenaTopRankingRewardContent,
            &MasterQuestBattleArenaTopRankingRewardContentRecord::MasterQuestNodeId,
            &MasterQuestBattleArenaTopRankingRewardContentRecord::RankingRewardId> {};

// What a league's score brings. Only the servers read these two.
struct MasterQuestBattleArenaRewardNormaGroupRecord {
  VELDEN_LINK(Id, MasterQuestBattleArenaRewardGroup)
  std::uint32_t Score{};
  VELDEN_LINK(MasterRewardNormaId, MasterQuestBattleArenaRewardNorma)
};
struct MasterQuestBattleArenaRewardNormaGroup
    : Table<MasterQuestBattleArenaRewardNormaGroup, &MasterQuestBattleArenaRewardNormaGroupRecord::Id,
            &MasterQuestBattleArenaRewardNormaGroupRecord::Score> {};
using MasterQuestBattleArenaRewardNormaRecord = ItemSetRecord;
struct MasterQuestBattleArenaRewardNorma : ItemSet<MasterQuestBattleArenaRewardNorma> {};

}  // namespace velden
