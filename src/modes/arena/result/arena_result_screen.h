// The screen that tells what an arena's battle has brought, page after page, and leads on.
#pragma once
#include "frame/lists/horizontal_scroll_view.h"
#include "frame/screens/staging.h"
#include "frame/sprites/latest_sprite.h"
#include "quest/result/result_screen.h"

namespace velden {

class ArenaSounds;
class SeasonPassResult;
class SeasonPassLevelUp;
class ScoreDetail;
class TotalScore;
class ArenaMissionList;
class ProficiencyResult;
class RewardShelves;

class ArenaResultScreen : public ResultScreenBase {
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

  ArenaResultScreen();
  ~ArenaResultScreen() override;
  void Setup() override;

 private:
  // ---- the order of things (arena_result_screen.cpp)
  Task Begin();
  bool HasPage(RESULT_PAGE page) const;  // it has something to show
  RESULT_PAGE FirstPageFrom(int page) const;
  Task ShowPage(RESULT_PAGE page);
  void SwitchButtons(bool isOn);
  void SetEarlyOkEnabled(bool isOn);  // OK then leads on before the page is over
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
  Task StageNewLeague();
  Task StageSeasonPass();
  Task StageRewards();

  Part<Staging> _staging{this, "_skipButton"};
  Part<GameObject> _leader{this, "Leader"};  // the party's first tag, behind the pages
  Part<ArenaSounds> _sounds{this, "_sounds"};
  Part<AtlasImage> _leagueIcon{this, "_leagueIcon"};
  Part<TextElement> _questNameText{this, "_questNameText"};
  Part<Animator> _pageAnimator{this, "_pageAnimator"};

  Part<GameObject> _missionPage{this, "_missionPage"}, _scoresPage{this, "_statusPage"};
  Part<ArenaMissionList> _missionList{this, "_missionList"};
  Part<Animator> _scoresAnimator{this, "_statusPage"};
  Part<ScoreDetail> _battleScore{this, "_nowScore"}, _highScore{this, "_highScore"};
  Part<GameObject> _highScoreBlock{this, "_highScoreBlock"};
  Part<GameObject> _scoreBefore{this, "_scoreBefore"};
  Part<GameObject> _highScoreStamp{this, "_highScoreStamp"}, _rankUpStamp{this, "_rankUpStamp"};
  Part<GameObject> _tooLateNote{this, "_tooLateNote"};
  Part<TextElement> _scoreBeforeText{this, "_scoreBeforeText"};
  Part<TotalScore> _totalScore{this, "_totalScore"};

  Part<Animator> _scoreRewardsAnimator{this, "_scorePage"}, _newLeagueAnimator{this, "_rankUpPage"};
  Part<HorizontalScrollView> _horizontalScrollView{this, "_horizontalScrollView"};
  Part<AtlasImage> _iconLeagueBefore{this, "_iconLeagueBefore"}, _iconLeagueAfter{this, "_iconLeagueAfter"};
  Part<TextElement> _leagueNameText{this, "_leagueNameText"};

  Part<SeasonPassResult> _seasonPassPage{this, "_seasonPassPage"};
  Part<SeasonPassLevelUp> _seasonPassLevelUpPage{this, "_seasonPassLevelUpPage"};
  Part<ProficiencyResult> _proficiencyResult{this, "_tavrinProficiencyResultController"};
  Part<RewardShelves> _rewardShelves{this, "_rewardShelves"};

  Part<GameObject> _lapRow{this, "_lapRow"};
  Part<Button> _arenaButton{this, "_arenaButton"};

  RESULT_PAGE _page = PAGE_MISSIONS;
  bool _isLeavingEarly = false;  // OK was pressed before the page was over: the rest of it is left out
  bool _isRanked = false;        // the quest's league has a ranking, and the player a place in it
};

}  // namespace velden
