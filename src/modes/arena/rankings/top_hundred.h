// The best hundred of a tournament, "英偉百騎": on a screen of its own for a past one, in a modal for the one that has
// just ended. A player who is among them is told so once.
#pragma once
#include "api/arena/ranking_calls.h"
#include "engine/ui/input/button.h"
#include "frame/lists/vertical_list.h"
#include "frame/screens/modal.h"
#include "modes/arena/arena_standings.h"
#include "modes/arena/parts/arena_ranking_row.h"
#include "modes/arena/rankings/answer_screen.h"

namespace velden {

// The month that a tournament is named by: that of its start in universal time. The format takes its year and number.
String MonthText(const char* format, std::uint64_t start);

class TopHundredList : public VerticalListOf<ArenaRankingEntry> {
 public:
  void ScrollTo(std::int32_t index) { ShowFromIndex(index); }

 private:
  void PrepareCell(GameObject& cell) override;
};

// What the screen and the modal share. Its template is UI/BattleArena/Prefab/TopRanking.
class TopHundredPanel : public ScreenController {
 public:
  void Show(const String& nodeId, const Ref<OutputQuestBattleArenaRankingTop>& ranking, std::uint64_t startDate,
            const ProfileOptions& profile);
  bool IsCelebrationDue() const { return _isCelebrationDue; }  // the player sees for the first time that he is listed
  Task Celebrate();
  void Initialize() override;

 private:
  bool TakeFirstLook();

  Part<TextElement> _dateText{this, "_dateText"}, _questTitle{this, "_questTitle"};
  Part<GameObject> _rankingRoot{this, "_rankingRoot"}, _countingRoot{this, "_countingRoot"};
  Part<GameObject> _myRankRoot{this, "_myRankRoot"}, _noRankRoot{this, "_noRankRoot"};
  Part<ArenaRankingRow> _arenaRankingRow{this, "_arenaRankingRow"};
  Part<Button> _myRankButton{this, "_myRankButton"}, _helpButton{this, "_helpButton"};
  Part<TopHundredList> _list{this, "_verticalController"};

  String _nodeId;
  Ref<OutputQuestBattleArenaRankingTop> _ranking;
  bool _isCelebrationDue = false;
};

class TopHundredScreen : public AnswerScreen {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaTopRanking";
  void Open(const String& nodeId, std::uint64_t startDate) { StartTask(Load(nodeId, startDate)); }

 private:
  Task Load(String nodeId, std::uint64_t startDate);
  Part<TopHundredPanel> _topRanking{this, "_topRankingController"};
};

class TopHundredModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaTopRankingModal";
  void Open(const String& nodeId) { StartTask(Load(nodeId)); }  // opens with the answer; without one it closes
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Task Load(String nodeId);
  Part<TopHundredPanel> _topRanking{this, "_topRankingController"};
};

class TopHundredCelebrationModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/Top100CelebrationModal";
  void Open(const String& title, std::uint32_t rank);
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Task OpenWithJingle();
  Part<TextElement> _rankText{this, "_rankText"}, _messageText{this, "_messageText"};
};

}  // namespace velden
