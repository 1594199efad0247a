#include "quest/result/battle/battle_result_screen.h"

#include "api/quest/battle_start.h"
#include "api/quest/quest_list.h"
#include "basics/id.h"
#include "battle/terms/mission_rows.h"
#include "frame/kit/count_badge.h"
#include "frame/menu/footer_menu.h"
#include "frame/screens/open_list.h"
#include "master/quests/disaster_quests.h"
#include "master/quests/quest_families.h"
#include "quest/laps/lap_summary.h"
#include "quest/parts/restart_button.h"
#include "quest/result/battle/player_exp.h"
#include "quest/result/battle/quest_skip.h"
#include "quest/result/battle/reward_shelves.h"
#include "quest/result/egg_discovery.h"
#include "quest/result/proficiency_pages.h"
#include "roster/cards/proficiency_result.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "state/quest_lookups.h"
#include "state/roster/growth_rules.h"

namespace velden {

VELDEN_COMPONENT(BattleResultScreen, "BattleResultController")

BattleResultScreen::BattleResultScreen() = default;
BattleResultScreen::~BattleResultScreen() = default;

void BattleResultScreen::Setup() {
  PrepareTutorialResult();
  _questManager = QuestManager::Current();
  if (!_questManager) return;

  // "OK" and the button to the list do the same as the back key.
  auto goBack = [this] { OpenList::Leave(gameObject()); };
  OpenList::EntryOf(gameObject());  // listed now, so that whatever opens over it gets the back key first
  OnClick(_questListBackButton, goBack);
  if (_isTutorial)
    OnClick(_okButton, &BattleResultScreen::OnOKButtonClicked);
  else
    OnClick(_okButton, goBack);
  OnClick(_questOrderButton, &BattleResultScreen::OnQuestOrderButtonClicked);
  OnClick(_restartButton->button(), &BattleResultScreen::OnClickedRestartButton);
  OnClick(_questSkipButton->Get<Button>(), &BattleResultScreen::OnClickedQuestSkipButton);

  _questManager->MarkNewEggs();
  ReadQuest();
  _isResultReported =
      _isSkipResult || _quest->QuestType != EnumQuestType::BATTLE;  // for these the servers keep no result
  ShowHeading();
  SetUpLaps();
  if (_questManager->QuestCategory == EnumQuestCategory::STORY_QUEST && _questManager->FirstRewardList.Count())
    HighlightListButton();
  StartTask(Begin());
}

void BattleResultScreen::ReadQuest() {
  const QuestManager& quest = *_questManager;
  _quest = QuestFamily::Of(quest.QuestCategory).GetQuest(quest.QuestId);
  _isSkipResult = _questManager->IsQuestSkipResult;
  if (!_quest) {
    _quest = New<QuestRow>(QuestRow{.DisplayName = "", .QuestType = {}, .QuestDifficulty = {}});
  } else if (quest.QuestCategory == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST) {
    String next = MasterQuestDragonHeavenDisasterQuest::Instance().Get(quest.QuestId)->AfterPlayQuestId;
    if (!IsId(next)) return;
    auto info = QuestLookups::FindQuest(quest.QuestListTabType, quest.QuestCategory, quest.QuestNodeId, next);
    if (!info || !info->IsClear) _followingStoryId = next;
  }
}

bool BattleResultScreen::HasPage(RESULT_PAGE page) const {
  const QuestManager& quest = *_questManager;
  auto isNew = [](std::uint32_t state) {
    return state == static_cast<std::uint32_t>(EnumQuestMissionState::NOW_CLEAR);
  };
  const CommonQuestMissionInfo& missions = *quest.QuestMissionInfo;
  switch (page) {
    case RESULT_PAGE_EXPERIENCE:
      return quest.GainedExp;
    case RESULT_PAGE_TAVRIN_PROFICIENCY:
      return quest.TavrinProficiencyInfoList.Count();
    case RESULT_PAGE_TAVRIN_TRUELIMITBREAK:
      return GrowthRules::HasTrueBreakResult(quest.TavrinProficiencyInfoList, /*onlyNewOnes=*/true);
    case RESULT_PAGE_FIRST_REWARDS:
      return quest.FirstRewardList.Count() || isNew(missions.Mission1State) || isNew(missions.Mission2State) ||
             isNew(missions.Mission3State) || isNew(missions.CompleteState);
    case RESULT_PAGE_DROPS:
      return quest.GainedKurel || quest.DefiniteRewardList.Count() || quest.RandomRewardList.Count();
  }
  return false;
}

auto BattleResultScreen::FirstPageFrom(int page) const -> std::optional<RESULT_PAGE> {
  for (; page <= RESULT_PAGE_DROPS; ++page)
    if (HasPage(static_cast<RESULT_PAGE>(page))) return static_cast<RESULT_PAGE>(page);
  return {};
}

Task BattleResultScreen::Begin() {
  std::optional<RESULT_PAGE> first = FirstPageFrom(RESULT_PAGE_EXPERIENCE);
  if (LapSummaryModal::MustBeClosedFirst()) {  // the summary of an auto lap is open
    SwitchButtons(false);
    while (LapSummaryModal::MustBeClosedFirst()) co_await NextFrame();
    first = RESULT_PAGE_EXPERIENCE;
  }
  if (!first)
    Log::Debug(
        "経験値もしくは報酬が、なにも取得できませんでした。\n"
        "担当者に確認して経験値、もしくはドロップ報酬の設定を確認してください。\n");
  co_await ShowPage(first.value_or(RESULT_PAGE_EXPERIENCE));
}

Task BattleResultScreen::ShowPage(RESULT_PAGE page) {
  const QuestManager& quest = *_questManager;
  _page = page;
  _staging->isHurried = quest.IsAutoLap;
  bool isRewardPage = page >= RESULT_PAGE_FIRST_REWARDS;
  _experiencePage->SetActive(page == RESULT_PAGE_EXPERIENCE);
  _proficiencyResult->gameObject().SetActive(page != RESULT_PAGE_EXPERIENCE && !isRewardPage);
  _rewardShelves->gameObject().SetActive(isRewardPage);
  if (isRewardPage) _page = FillShelves(page);
  SwitchButtons(false);
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  ProficiencyPage gains{_staging, _resultPageAnimator, _proficiencyResult, quest.TavrinProficiencyInfoList};

  if (page == RESULT_PAGE_EXPERIENCE) {
    co_await StageExperience();
  } else if (page == RESULT_PAGE_TAVRIN_PROFICIENCY) {
    co_await StageProficiency(gains, quest.IsAutoLap);
  } else if (page == RESULT_PAGE_TAVRIN_TRUELIMITBREAK) {
    co_await StageTrueLimitBreak(gains);
  } else {
    std::vector<List<String>> eggs;
    if (page == RESULT_PAGE_FIRST_REWARDS) eggs = {quest.NewEggIdFirstRewardList};
    if (_page == RESULT_PAGE_DROPS) {
      eggs.push_back(quest.NewEggIdRandomRewardList);
      eggs.push_back(quest.NewEggIdAdditionalRewardList);
    }
    co_await StageRewards(std::move(eggs));
  }

  co_await NextFrame();  // even a hurried page must not begin and end in one frame
  SwitchButtons(true);
  ExplainPage();
  co_await GoOnWithLaps();
}

Task BattleResultScreen::StageExperience() {
  ShowExpAndMissions();
  co_await _staging->Play(_resultPageAnimator);
  co_await _expGauge->CountUp(_staging);
  co_await ShowClearedMissions();
  if (!_questManager->HasLeveledUp) co_return;
  _levelUpPopup->Set(*_questManager);
  co_await _levelUpPopup->Show(_staging);
}

// If there is room, the drops are shown together with the rewards of the first clear. Returns the last page whose
// rewards are shown now.
auto BattleResultScreen::FillShelves(RESULT_PAGE page) const -> RESULT_PAGE {
  bool mayAddDrops = page == RESULT_PAGE_FIRST_REWARDS && !_isTutorial && HasPage(RESULT_PAGE_DROPS);
  for (bool addsDrops : {mayAddDrops, false}) {
    _rewardShelves->Clear();
    if (page == RESULT_PAGE_FIRST_REWARDS) ShelveFirstRewards();
    if (page == RESULT_PAGE_DROPS || addsDrops) ShelveDrops();
    if (_rewardShelves->Arrange() && addsDrops) return RESULT_PAGE_DROPS;
    if (!addsDrops) break;
  }
  return page;
}

Task BattleResultScreen::StageRewards(std::vector<List<String>> newEggLists) {
  _rewardShelves->ShowOverflowNote(_questManager->HasOverflowed && !FirstPageFrom(_page + 1));  // only on the last page
  Staging::Pieces cells = _rewardShelves->Cells();
  Staging::Conceal(cells);
  co_await _staging->Play(_resultPageAnimator);
  for (auto& eggs : newEggLists) co_await DiscoverEggs(eggs, _questManager->IsAutoLap);
  co_await _staging->Reveal(cells);
}

}  // namespace velden
