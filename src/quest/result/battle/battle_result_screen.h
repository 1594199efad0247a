// The screen that shows page by page what a quest has brought, and leads on.
#pragma once
#include <optional>

#include "frame/screens/staging.h"
#include "frame/sprites/atlas_image.h"
#include "quest/result/result_screen.h"

namespace velden {

class ProficiencyResult;
class QuestSkipButton;
class ResultExpGauge;
class ResultLevelUpPopup;
class RewardShelves;
class CountBadge;
class MissionText;
struct QuestRow;

class BattleResultScreen : public ResultScreenBase {
 public:
  static constexpr auto PREFAB = "UI/QuestCommon/Prefab/BattleResult";
  enum RESULT_PAGE {
    RESULT_PAGE_EXPERIENCE,  // experience and missions
    RESULT_PAGE_TAVRIN_PROFICIENCY,
    RESULT_PAGE_TAVRIN_TRUELIMITBREAK,
    RESULT_PAGE_FIRST_REWARDS,  // rewards of the first clear and of missions
    RESULT_PAGE_DROPS,
  };

  BattleResultScreen();
  ~BattleResultScreen() override;

  bool HasPage(RESULT_PAGE page) const;  // whether it has something to show
  bool TakesBackKey() const;
  static bool IsPrologueStep();  // at the prologue's quests, the result is read from the tables

  void Setup() override;

 private:
  // ---- the order of things (battle_result_screen.cpp)
  void ReadQuest();
  std::optional<RESULT_PAGE> FirstPageFrom(int page) const;
  Task Begin();
  Task ShowPage(RESULT_PAGE page);
  RESULT_PAGE FillShelves(RESULT_PAGE page) const;
  Task StageExperience();
  Task StageRewards(std::vector<List<String>> newEggLists);

  // ---- what the pages show (result_pages.cpp)
  void ShowHeading();
  void ShowExpAndMissions() const;
  Task ShowClearedMissions();
  void ShelveFirstRewards() const;
  void ShelveDrops() const;
  void AddEventDrops() const;

  // ---- the buttons under them (result_buttons.cpp)
  void SwitchButtons(bool isOn);
  void SwitchRestartButtons(bool isShown, bool isOn) const;
  void SwitchOrderButton(bool isLastPage, bool isOn) const;
  void HighlightListButton() const;
  bool HasMissions() const;
  Task OnOKButtonClicked() override;
  Task AnnounceReleases();

  // ---- the ways out (result_exits.cpp)
  Task OnQuestListBackButtonClicked();
  Task OnQuestOrderButtonClicked();
  void PlayFollowingStory();
  Task CoverForRelease();
  Task OnClickedQuestSkipButton();

  // ---- the tutorial (result_tutorial.cpp)
  void PrepareTutorialResult();  // call it before the result is read
  void ExplainPage() const;
  Task EndTutorialResult();

  Part<Staging> _staging{this, "_skipButton"};
  Part<GameObject> _difficultyBlock{this, "_questDiffObj"};
  Part<AtlasImage> _clearStamp{this, "_clearStampImg"};
  Part<TextElement> _questNameText{this, "_questNameText"}, _difficultyText{this, "_questDiffObj"};
  Part<Animator> _resultPageAnimator{this, "_resultPageAnimator"};

  Part<GameObject> _experiencePage{this, "_resultPageObj"}, _missionBlock{this, "_missionObj"};
  Part<GameObject> _noMissionsNote{this, "_missionListNoneObj"};
  Part<ResultExpGauge> _expGauge{this, "_expGauge"};
  PartList<MissionText> _missions{this, "_missionCtrl", 3};
  Part<ResultLevelUpPopup> _levelUpPopup{this, "_lvupPopup"};
  Part<ProficiencyResult> _proficiencyResult{this, "_tavrinProficiencyResultController"};
  Part<RewardShelves> _rewardShelves{this, "_rewardShelves"};

  Part<Button> _questListBackButton{this, "_questListBackButton"};
  Part<Button> _questOrderButton{this, "_questOrderButton"};
  Part<CountBadge> _orderBadge{this, "_orderBadgeCtrl"};
  Part<GameObject> _restartBlock{this, "_restartAndAutoQuestRestartObj"};
  Part<QuestSkipButton> _questSkipButton{this, "_questSkipButtonController"};

  Ref<QuestRow> _quest;      // blank if the tables lack it
  String _followingStoryId;  // the story that follows a disaster's quest; null once it has been read
  RESULT_PAGE _page = RESULT_PAGE_EXPERIENCE;
  bool _isTutorial = false;  // OK is the only button
  bool _isSkipResult = false;
};

}  // namespace velden
