// The arena's rules, for its own screens and others. A tournament is a node; one without a row has no ranking and no
// how-to page.
#pragma once
#include "engine/values/string.h"

namespace velden {

enum class EnumQuestBattleArenaDifficulty : std::int32_t;
struct MasterQuestBattleArenaRankingRewardContentRecord;
struct QuestNodeInfo;

struct BattleArenaCommon {
  // Null: none.
  static Ref<QuestNodeInfo> ListedTournament();  // the present tournament, as long as its results can be seen
  static Ref<QuestNodeInfo> FindOpenTournament();
  static Ref<QuestNodeInfo> FindTournament(const String& nodeId);
  static std::uint64_t GetNextStart();  // of the next tournament that is listed; 0: none
  static String NextStartText();        // "次の闘技大会：10/1 12:00から"; empty: none

  static bool IsHeld();
  static bool IsOpen();
  static bool CanBattle();
  static bool HasTakenPart(const QuestNodeInfo& tournament);
  static bool HasUnseenResults();    // the player's own rank or the best hundred, of a tournament that he took part in
  static bool IsTopRankingUnseen();  // the best hundred alone
  static bool HasNews();
  // Once there is a new tournament, forgets what was seen of the last one.
  static void ForgetMarksOfPastTournament();

  // Leagues and their rankings. `topShare` is that of Utility::RankPerTenThousand.
  static String GetLeagueName(EnumQuestBattleArenaDifficulty difficulty);
  static bool HasRankingBegun(const String& nodeId);
  static bool AreResultsOut(const String& nodeId);  // never while battles are still possible
  static bool IsLeagueRanked(const String& nodeId, EnumQuestBattleArenaDifficulty difficulty);
  static Ref<MasterQuestBattleArenaRankingRewardContentRecord> RankingClassOf(const String& nodeId,
                                                                              EnumQuestBattleArenaDifficulty difficulty,
                                                                              std::uint32_t topShare);  // null: none
  static String GetRankingClassName(const String& nodeId, EnumQuestBattleArenaDifficulty difficulty,
                                    std::uint32_t topShare);  // empty: none
};

}  // namespace velden
