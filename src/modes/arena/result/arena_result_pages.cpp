// What the pages of the arena's result show.
#include "api/quest/arena_battle.h"
#include "api/quest/arena_ranking.h"
#include "api/quest/battle_rewards.h"
#include "basics/utility.h"
#include "battle/terms/arena_mission_list.h"
#include "master/arena/arena_quests.h"
#include "master/enums/items.h"
#include "master/rows_or_none.h"
#include "master/system/constants.h"
#include "modes/arena/arena_sounds.h"
#include "modes/arena/league_style.h"
#include "modes/arena/parts/scores.h"
#include "modes/arena/result/arena_result_screen.h"
#include "modes/arena/result/season_pass_result.h"
#include "quest/parts/reward_rows.h"
#include "quest/result/battle/reward_shelves.h"
#include "quest/result/egg_discovery.h"
#include "roster/views/parts/reward_list.h"
#include "sound/se.h"
#include "state/modes/battle_arena_common.h"
#include "state/quest/quest_manager.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

// Whoever had no place before has not risen.
bool HasRisen(const CommonBattleArenaQuestEndRankingInfo& before, const CommonBattleArenaQuestEndRankingInfo& now) {
  return before.Rank && now.Rank &&
         Utility::RankPerTenThousand(now.Rank, now.RankingMax) <
             Utility::RankPerTenThousand(before.Rank, before.RankingMax);
}

}  // namespace

void ArenaResultScreen::ConnectSounds() {
  _sounds->Follow(_scoresAnimator, [this](const String& event) {
    return !_staging->IsSkipped() && (event != "SCORE_UPDATE" || _highScoreStamp->activeSelf()) &&
           (event != "SCORE_RANKING" || _isRanked);
  });
  for (Animator* cover :
       {_scoreRewardsAnimator.get(), _newLeagueAnimator.get(), _seasonPassLevelUpPage->Get<Animator>()})
    _sounds->Follow(cover, [this](const String&) { return !_staging->IsSkipped(); });
}

void ArenaResultScreen::ShowQuest() {
  const QuestManager& quest = *_questManager;
  auto row = RowOf<MasterQuestBattleArenaQuest>(quest.QuestId);
  _questNameText->text = row ? row->DisplayName : "";
  ResourceLoading::FetchSprite(_leagueIcon.get(), LeagueStyle::Of(row ? row->QuestDifficulty : 0).icon);
  if (quest.RankingInfoBefore)
    ResourceLoading::FetchSprite(_iconLeagueBefore.get(), LeagueStyle::Of(quest.RankingInfoBefore->Difficulty).icon);
  if (!quest.RankingInfo) return;
  const LeagueStyle& league = LeagueStyle::Of(quest.RankingInfo->Difficulty);
  ResourceLoading::FetchSprite(_iconLeagueAfter.get(), league.icon);
  _leagueNameText->text = league.name;
}

// ---- missions

Task ArenaResultScreen::StageMissions() {
  using enum MissionJudge::VERDICT;
  auto missions = _questManager->ArenaMissionResults();
  std::vector<MissionJudge::VERDICT> judgements;
  for (auto& mission : missions) judgements.push_back(mission->Verdict);
  _missionList->Set(missions, /*isBeforeBattle=*/false);
  co_await _staging->Play(_pageAnimator);
  auto mark = [&](MissionJudge::VERDICT judgement) {
    for (int i = 0; i < std::ssize(judgements); ++i)
      if (judgements[i] == judgement) _missionList->SetVerdict(i, judgement, /*isAnimated=*/!_staging->IsSkipped());
  };
  mark(SUCCESS);
  co_await _staging->Wait(ArenaMissionRow::SecondsBeforeFailure);
  mark(FAILURE);
}

// ---- the score, and what it leads to

// Rewards and a new league are shown even if OK was pressed early.
Task ArenaResultScreen::StageScores() {
  ShowScores();
  co_await _staging->Play(_pageAnimator);
  co_await _staging->Play(_scoresAnimator);
  bool hasRewards = _questManager->BattleArenaResultData->NormaRewardListArray.Length();
  bool hasNewLeague = _questManager->IsLeagueChange;
  if ((hasRewards || hasNewLeague) && std::exchange(_isLeavingEarly, false)) _staging->isHurried = false;
  if (hasRewards) co_await StageScoreRewards();
  if (hasNewLeague) co_await StageNewLeague();
}

void ArenaResultScreen::ShowScores() {
  const QuestManager& quest = *_questManager;
  const CommonBattleArenaQuestResultData& result = *quest.BattleArenaResultData;
  _battleScore->Set(result.ScoreInfo, /*hidesZero=*/false);
  _highScoreBlock->SetActive(result.BestScoreInfo && result.BestScoreInfo->TotalScore);
  _highScore->Set(result.BestScoreInfo, /*hidesZero=*/false);
  _scoreBefore->SetActive(result.DifficutlyBestTotalScore);
  _scoreBeforeText->text = ToText(result.DifficutlyBestTotalScore);
  _highScoreStamp->SetActive(result.DifficutlyBestTotalScore < result.DifficutlyTotalScore);
  // A score that came too late is no part of the total.
  _tooLateNote->SetActive(result.ScoreInfo && result.ScoreInfo->TotalScore > result.DifficutlyTotalScore);

  auto row = RowOf<MasterQuestBattleArenaQuest>(quest.QuestId);
  auto league = static_cast<EnumQuestBattleArenaDifficulty>(row ? row->QuestDifficulty : 0);
  CommonBattleArenaQuestEndRankingInfo before, now;
  if (quest.RankingInfoBefore) before = *quest.RankingInfoBefore;
  if (quest.RankingInfo) now = *quest.RankingInfo;
  _isRanked = now.Rank && BattleArenaCommon::IsLeagueRanked(quest.QuestNodeId, league) &&
              BattleArenaCommon::HasRankingBegun(quest.QuestNodeId);
  _totalScore->Set(result.DifficutlyTotalScore, _isRanked ? now.Rank : 0, now.RankingMax, /*hidesZero=*/false);
  _totalScore->ShowClassName(BattleArenaCommon::GetRankingClassName(
      quest.QuestNodeId, league, Utility::RankPerTenThousand(now.Rank, now.RankingMax)));
  _rankUpStamp->SetActive(_isRanked && HasRisen(before, now));
}

// A card with new eggs shows them and gives way by itself. The last one stays until a tap.
Task ArenaResultScreen::StageScoreRewards() {
  SetEarlyOkEnabled(false);
  const QuestManager& quest = *_questManager;
  auto& rewards = quest.BattleArenaResultData->NormaRewardListArray;
  _scoreRewardsAnimator->gameObject().SetActive(true);
  GameObject* content = _horizontalScrollView->gameObject().Find(HorizontalScrollView::ContentPath);
  for (auto& reward : rewards)
    Templates::Create<ScoreReward>("UI/Parts/Prefab/ScoreReward", content)->Set(reward->Score, reward->RewardListArray);
  _horizontalScrollView->visibleNodeCount = rewards.Length();
  _horizontalScrollView->ShowPages(0);
  _staging->Begin();
  co_await _staging->Play(_scoreRewardsAnimator);

  for (int card = 0; card < rewards.Length(); ++card) {
    bool isLast = card + 1 == rewards.Length();
    auto eggs =
        card < quest.NewEggIdScoreRewardList.Count() ? quest.NewEggIdScoreRewardList[card] : List<String>::Empty();
    while (_horizontalScrollView->State != HorizontalScrollView::SLIDE_STATE::STOP) co_await NextFrame();
    co_await DiscoverEggs(eggs, quest.IsAutoLap);
    if (isLast || !eggs.Count()) co_await _staging->WaitForTap();
    if (isLast) break;
    if (!quest.IsAutoLap) PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    _horizontalScrollView->TurnRight();
  }
  PlaySe(Se::SND_SYSTEM_CANCEL);
  co_await _staging->Play(_scoreRewardsAnimator, "Out");
  _scoreRewardsAnimator->gameObject().SetActive(false);
}

Task ArenaResultScreen::StageNewLeague() {
  SetEarlyOkEnabled(false);
  _newLeagueAnimator->gameObject().SetActive(true);
  _staging->Begin();
  co_await _staging->Play(_newLeagueAnimator);
  co_await _staging->WaitForTap();
  PlaySe(Se::SND_SYSTEM_CANCEL);
  co_await _staging->Play(_newLeagueAnimator, "Out");
  _newLeagueAnimator->gameObject().SetActive(false);
}

// ---- the season pass

Task ArenaResultScreen::StageSeasonPass() {
  const CommonSeasonPassBattleResult& pass = *_questManager->BattleArenaResultData->SeasonPassInfo;
  _seasonPassPage->Setup(pass);
  co_await _staging->Play(_pageAnimator);
  _staging->Begin();  // the tap that skipped the page's entrance doesn't skip the count
  co_await _seasonPassPage->CountUp(pass, _staging);
  for (std::uint32_t level = pass.BeforeLevelInfo->Level; level < pass.AfterLevelInfo->Level && !_isLeavingEarly;
       ++level)
    co_await _seasonPassLevelUpPage->Show(level + 1, _staging);
}

// ---- rewards

Task ArenaResultScreen::StageRewards() {
  const QuestManager& quest = *_questManager;
  _rewardShelves->AddDefeatRewards(quest);
  _rewardShelves->AddDrops(quest, "ドロップ報酬");
  _rewardShelves->ShowOverflowNote(quest.HasOverflowed);
  _rewardShelves->Arrange();
  Staging::Pieces cells = _rewardShelves->Cells();
  Staging::Conceal(cells);
  co_await _staging->Play(_pageAnimator);
  co_await DiscoverEggs(quest.NewEggIdRandomRewardList, quest.IsAutoLap);
  co_await _staging->Reveal(cells);
}

}  // namespace velden
