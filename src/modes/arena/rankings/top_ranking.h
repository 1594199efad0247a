// The best hundred of a tournament, "英偉百騎": on a screen of its own for a past one, in a modal after the end. Who is
// among them is told so, once.
#pragma once
#include "api/arena/ranking_calls.h"
#include "engine/ui/input/button.h"
#include "frame/lists/vertical_view.h"
#include "frame/screens/modal.h"
#include "modes/arena/battle_arena_ranking.h"
#include "modes/arena/parts/arena_ranking_row.h"
#include "modes/arena/rankings/answer_screen.h"

namespace velden {

// The month that a tournament is named by: that of its start in universal time. The format takes its year and number.
String MonthText(const char* format, std::uint64_t start);

// Formerly BattleArenaRankingVerticalViewController.
class TopHundredList : public VerticalViewController<ArenaRankingEntry> {
 public:
  void Set(const List<ArenaRankingEntry>& rows);  // from the top
  void ScrollTo(std::int32_t index) { ShowFromIndex(index); }

 private:
  void PrepareCell(GameObject& cell) override;
};

// What both show. Its template is UI/BattleArena/Prefab/TopRanking.
class BattleArenaTopRankingController : public VeldenBaseController {
 public:
  // True: the player has just been found among them, which is to be celebrated.
  bool Show(const String& nodeId, const Ref<OutputQuestBattleArenaRankingTop>& ranking, std::uint64_t startDate,
            const ProfileOptions& profile);
  Task Celebrate();
  void Initialize() override;

 private:
  bool NoteFirstLook();

  Layout<TextElement> _dateText{this, "_dateText"}, _questTitle{this, "_questTitle"};
  Layout<GameObject> _rankingRoot{this, "_rankingRoot"}, _countingRoot{this, "_countingRoot"};
  Layout<GameObject> _myRankRoot{this, "_myRankRoot"}, _noRankRoot{this, "_noRankRoot"};
  Layout<ArenaRankingRow> _arenaRankingRow{this, "_arenaRankingRow"};
  Layout<Button> _myRankButton{this, "_myRankButton"}, _helpButton{this, "_helpButton"};
  Layout<TopHundredList> _verticalController{this, "_verticalController"};

  String _nodeId;
  Ref<OutputQuestBattleArenaRankingTop> _ranking;
};

class BattleArenaTopRankingScreen : public AnswerScreen {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaTopRanking";
  void Open(const String& nodeId, std::uint64_t startDate) { StartTask(Load(nodeId, startDate)); }

 private:
  Task Load(String nodeId, std::uint64_t startDate);
  Layout<BattleArenaTopRankingController> _topRankingController{this, "_topRankingController"};
};

class BattleArenaTopRankingModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaTopRankingModal";
  void Open(const String& nodeId) { StartTask(Load(nodeId)); }  // opens with the answer, and goes without one
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Task Load(String nodeId);
  Layout<BattleArenaTopRankingController> _topRankingController{this, "_topRankingController"};
};

// Formerly BattleArenaRankingTop100CelebrationModalController.
class Top100CelebrationModal : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/Top100CelebrationModal";
  void Open(const String& title, std::uint32_t rank);
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Task OpenWithJingle();
  Layout<TextElement> _rankText{this, "_rankText"}, _messageText{this, "_messageText"};
};

}  // namespace velden
