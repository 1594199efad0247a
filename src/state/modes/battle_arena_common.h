// The rules of the arena that its screens and others ask for. A tournament is a node; one without a row has no
// ranking and no how-to page.
#pragma once
#include "engine/values/string.h"

namespace velden {

enum class EnumQuestBattleArenaDifficulty : std::int32_t;
struct MasterQuestBattleArenaRankingRewardContentRecord;
struct QuestNodeInfo;

struct BattleArenaCommon {
  // Null: none.
  static Ref<QuestNodeInfo> ListedTournament();  // the present tournament, until its results are gone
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
  static void
  ForgetMarksOfPastTournament();  // once there is a new tournament: what was seen of the last one is forgotten

  // Leagues and their rankings. `topShare` is that of Utility::RankPerTenThousand.
  static String GetLeagueName(EnumQuestBattleArenaDifficulty difficulty);
  static bool HasRankingBegun(const String& nodeId);
  static bool AreResultsOut(const String& nodeId);  // never while it can still be fought in
  static bool IsLeagueRanked(const String& nodeId, EnumQuestBattleArenaDifficulty difficulty);
  static Ref<MasterQuestBattleArenaRankingRewardContentRecord> RankingClassOf(const String& nodeId,
                                                                              EnumQuestBattleArenaDifficulty difficulty,
                                                                              std::uint32_t topShare);  // null: none
  static String GetRankingClassName(const String& nodeId, EnumQuestBattleArenaDifficulty difficulty,
                                    std::uint32_t topShare);  // empty: none
};

}  // namespace velden
