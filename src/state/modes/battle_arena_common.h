// The rules of the arena that its screens and others ask for. A tournament is a node; one without a row has no
// ranking and no how-to page.
#pragma once
#include "engine/values/string.h"

namespace velden {

enum class EnumQuestBattleArenaDifficulty : std::int32_t;
enum class LogRequest_HOWTO_DOING : std::int32_t;
enum class LogRequest_HOWTO_IS_FIRST_VIEW : std::int32_t;
struct QuestNodeInfo;

struct BattleArenaCommon {
  // Null: none.
  static Ref<QuestNodeInfo> GetOpenQuestNodeInfo();      // the present tournament, until its results are gone
  static Ref<QuestNodeInfo> GetOpenQuestNodeInfoOnly();  // until it closes
  static Ref<QuestNodeInfo> GetQuestNodeInfo(const String& nodeId);

  static bool IsOpenBattleArena();
  static bool IsOpenOnlyBattleArena();
  static bool IsChallenge();        // a battle can be started
  static bool IsResultCheckable();  // the final results are out, and not yet seen
  static bool IsButtonNotice();
  static void LocalDataCurrentNodeIdReset();  // with a new tournament, the marks on the device begin anew

  // Leagues and their rankings. `rankPer` is that of Utility::GetRankPer.
  static String GetLeagueName(EnumQuestBattleArenaDifficulty difficulty);
  static bool IsRankingStart(const String& nodeId);
  static bool IsRankingResultStart(const String& nodeId);  // never while it can still be fought in
  static bool IsRankingEnable(const String& nodeId, EnumQuestBattleArenaDifficulty difficulty);
  static String GetRankingClassName(const String& nodeId, EnumQuestBattleArenaDifficulty difficulty,
                                    std::uint32_t rankPer);  // empty: none

  // Help (arena_howto.cpp).
  static bool IsExistHowto(const String& nodeId);
  static String CreateHowtoPath(const String& nodeId);
  static bool CheckHelpFirstViewSaveData(const String& nodeId);  // true once: it notes the page as shown
  static bool CheckPopImagePath(const String& path) { return !path.IsNullOrEmpty(); }
  static void OnPressHeaderDetailButtonAction(const String& nodeId, bool autoMode);  // `autoMode`: on the first visit
  static void OnPressTopRankingDetailButtonAction();
  static void KpiExecuteHowtoMenu(const String& nodeId, LogRequest_HOWTO_IS_FIRST_VIEW firstView,
                                  LogRequest_HOWTO_DOING doing);
};

}  // namespace velden
