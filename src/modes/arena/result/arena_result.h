// The screen that tells what an arena's battle has brought, page after page, and leads on.
#pragma once
#include "frame/lists/horizontal_scroll_view.h"
#include "frame/screens/staging.h"
#include "frame/sprites/latest_sprite.h"
#include "quest/result/result_screen.h"

namespace velden {

class ArenaSounds;
class BattleArenaSeasonPassResultController;
class BattleArenaSeasonPassResultLevelUpController;
class ScoreDetail;
class TotalScore;
class ArenaMissionList;
class ProficiencyResult;
class RewardShelves;

class BattleArenaResultController : public ResultScreenBase {
 public:
  static constexpr auto PREFAB = "UI/BattleArena/Prefab/BattleArenaResult";
  enum RESULT_PAGE {
    PAGE_MISSIONS,
    PAGE_SCORES,  // the score; the score rewards and a new league lie over it
    PAGE_SEASON_PASS,
    PAGE_TAVRIN_PROFICIENCY,
    PAGE_TAVRIN_TRUE_LIMIT_BREAK,
    PAGE_REWARDS,
  };

  BattleArenaResultController();
  ~BattleArenaResultController() override;
  void Setup() override;

 private:
  // ---- the order of things (arena_result.cpp)
  Task Begin();
  bool HasPage(RESULT_PAGE page) const;  // it has something to show
  RESULT_PAGE FirstPageFrom(int page) const;
  Task ShowPage(RESULT_PAGE page);
  void SwitchButtons(bool isOn);
  void LetPageBeLeft(bool isOn);  // by OK, though it isn't over yet
  Task OnOKButtonClicked() override;
  Task OnClickedRestartButton() override;
  Task OnArenaButtonClicked();
  bool IsTournamentOpen() const;
  void LeaveForTheArena();

  // ---- the pages (arena_result_pages.cpp)
  void ConnectSounds();
  void ShowQuest();
  Task StageMissions();
  Task StageScores();
  void ShowScores();
  Task StageScoreRewards();
  Task StageLeague();
  Task StageSeasonPass();
  Task StageRewards();

  Layout<Staging> _staging{this, "_skipButton"};
  Layout<GameObject> _leader{this, "Leader"};  // the party's first tag, behind the pages
  Layout<ArenaSounds> _sounds{this, "_sounds"};
  Layout<AtlasImage> _leagueIcon{this, "_leagueIcon"};
  Layout<TextElement> _questNameText{this, "_questNameText"};
  Layout<Animator> _pageAnimator{this, "_pageAnimator"};

  Layout<GameObject> _missionPage{this, "_missionPage"}, _scoresPage{this, "_scoresPage"};
  Layout<ArenaMissionList> _missionList{this, "_missionList"};
  Layout<Animator> _scoresAnimator{this, "_scoresPage"};
  Layout<ScoreDetail> _nowScore{this, "_nowScore"}, _highScore{this, "_highScore"};
  Layout<GameObject> _highScoreBlock{this, "_highScoreBlock"};
  Layout<GameObject> _scoreBefore{this, "_scoreBefore"};
  Layout<GameObject> _highScoreStamp{this, "_highScoreStamp"}, _rankUpStamp{this, "_rankUpStamp"};
  Layout<GameObject> _tooLateNote{this, "_tooLateNote"};
  Layout<TextElement> _scoreBeforeText{this, "_scoreBeforeText"};
  Layout<TotalScore> _totalScore{this, "_totalScore"};

  Layout<Animator> _scoreRewardsAnimator{this, "_scoreRewardsCover"}, _newLeagueAnimator{this, "_newLeagueCover"};
  Layout<HorizontalScrollView> _horizontalScrollView{this, "_horizontalScrollView"};
  Layout<AtlasImage> _iconLeagueBefore{this, "_iconLeagueBefore"}, _iconLeagueAfter{this, "_iconLeagueAfter"};
  Layout<TextElement> _leagueNameText{this, "_leagueNameText"};

  Layout<BattleArenaSeasonPassResultController> _seasonPassPage{this, "_seasonPassPage"};
  Layout<BattleArenaSeasonPassResultLevelUpController> _seasonPassLevelUpPage{this, "_seasonPassLevelUpPage"};
  Layout<ProficiencyResult> _tavrinProficiencyResultController{this, "_tavrinProficiencyResultController"};
  Layout<RewardShelves> _rewardShelves{this, "_rewardShelves"};

  Layout<GameObject> _lapRow{this, "_lapRow"};
  Layout<Button> _arenaButton{this, "_arenaButton"};

  RESULT_PAGE _page = PAGE_MISSIONS;
  bool _isPageLeft = false;  // OK was pressed before it was over: what it would still tell is left out
  bool _isRanked = false;    // the quest's league has a ranking, and the player a place in it
};

}  // namespace velden
