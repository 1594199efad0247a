#include "api/quest/campaigns.h"
#include "basics/define.h"
#include "master/arena/arena_quests.h"
#include "master/loading.h"
#include "master/quests/commission_quests.h"
#include "master/quests/event_quests.h"
#include "master/quests/story_quests.h"
#include "state/quest/quest_order.h"
#include "state/quests_state.h"
#include "state/testing/quest_game.h"
#include "storage/records/quest_marks.h"

namespace velden {
namespace {

class QuestNodesTest : public QuestGame {
 protected:
  QuestNodesTest() {
    FillTable<MasterQuestEventNodeGroup>("Id | QuestNodeGroupType | ResourcePath\nfair | 2 | fair_banner");
    FillTable<MasterQuestEventNode>("Id | DisplayName | HasPlayCount | ResourcePath\nhunt | 狩り | 1 | hunt_banner");
    FillTable<MasterQuestEventQuest>(
        "Id | MasterQuestNodeId | DisplayName | QuestDifficulty | MasterQuestMissionId1\n"
        "easy | hunt | 初級 | 1 | なし\nhard | hunt | 上級 | 2 | win");
  }
  static Ref<QuestNodeInfo> NodeBetween(std::int64_t prepare, std::int64_t start, std::int64_t end) {
    auto node = NodeOf(EVENT_QUEST, OpenNode("hunt"));
    node->NodeInfo->AnnouncedDate = Now + prepare;
    node->NodeInfo->StartDate = Now + start;
    node->NodeInfo->EndDate = Now + end;
    return node;
  }
};

TEST_F(QuestNodesTest, TheTimeLeftIsThatOfTheNodeThatEndsFirst) {
  constexpr int Hour = 3600;
  auto soon = NodeBetween(-9, -5, 30), later = NodeBetween(-9, -5, 3 * Hour + 600), over = NodeBetween(-9, -5, -1);
  auto announced = NodeBetween(-20, 2 * Hour, 9 * Hour);
  EXPECT_EQ(EntryOf({over, later, soon})->RemainingTimeText(), "あと1分");
  EXPECT_EQ(EntryOf({over, later})->RemainingTimeText(), "あと3時間");
  EXPECT_EQ(EntryOf({later, announced})->RemainingTimeText(), "");
  EXPECT_EQ(EntryOf({soon, NodeBetween(-9, -5, 200 * 24 * Hour)})->RemainingTimeText(), "") << "one of them stays open";
  EXPECT_EQ(EntryOf({over})->RemainingTimeText(), "終了");
  EXPECT_EQ(QuestListEntry().RemainingTimeText(), "なし");
  EXPECT_EQ(NodeBetween(-9, 0, Hour)->RemainingTimeText(), "") << "at its start it is still announced";
  EXPECT_EQ(EntryOf({over, announced})->TimeToStartText(), "あと2時間");
  EXPECT_FALSE(EntryOf({over, soon})->HasEnded());
  over->NodeInfo->IsAlwaysListed = true;
  EXPECT_TRUE(EntryOf({over, soon})->HasEnded());
}

TEST_F(QuestNodesTest, IconsLookOnlyAtQuestsInTheirOwnWindow) {
  auto easy = OpenQuest("easy"), hard = OpenQuest("hard");
  auto node = NodeOf(EVENT_QUEST, OpenNode("hunt", "fair", {easy, hard}));
  easy->IsClear = hard->IsNew = node->NodeInfo->IsNew = true;
  state.quests->questOrderList.Add(
      New<QuestOrder>(QuestOrder{.targetClearNum = 1, .questCategory = 2, .questId = "hard"}));
  EXPECT_TRUE(node->HasNewQuest() && node->HasOrderedQuest() && !node->AreAllQuestsCleared());
  EXPECT_TRUE(node->IsDifficultyCleared(EnumQuestDifficulty::NORMAL));
  EXPECT_FALSE(node->IsDifficultyCleared(EnumQuestDifficulty::HARD));
  EXPECT_FALSE(node->IsDifficultyCleared(EnumQuestDifficulty::MANIAC));

  hard->OwnEndDate = Now - 1;
  EXPECT_TRUE(!node->HasNewQuest() && !node->HasOrderedQuest() && node->AreAllQuestsCleared());
  hard->OwnEndDate = Now;
  SeenNewQuestsFile().MarkAsSeen("hard", 2);
  EXPECT_FALSE(node->HasNewQuest());

  hard->IsClear = true;
  EXPECT_FALSE(QuestManager::AreAllQuestsComplete(EntryOf({node})));
  hard->IsMission1Clear = hard->IsMission2Clear = hard->IsMission3Clear = true;
  EXPECT_TRUE(QuestManager::AreAllQuestsComplete(EntryOf({node}))) << "the easy one has no missions";
}

TEST_F(QuestNodesTest, BannersCampaignsAndReleaseTextsComeFromTheFamily) {
  FillTable<MasterQuestStoryChapter>("Id | ResourcePath\n序章 | UI/prologue");
  auto alone = NodeOf(EVENT_QUEST, OpenNode("hunt")), grouped = NodeOf(EVENT_QUEST, OpenNode("hunt", "fair"));
  EXPECT_EQ(grouped->NodeGroupCategory, EnumQuestNodeGroupCategory::EMERGENCY);
  EXPECT_EQ(EntryOf({alone})->GetBannerPath(true), "UI/QuestEventBannerLarge/hunt_banner");
  EXPECT_EQ(EntryOf({grouped})->GetBannerPath(false), "UI/QuestEventBanner/fair_banner");
  EXPECT_EQ(NodeOf(STORY_QUEST, OpenNode("序章"))->GetBannerPath(true), "UI/prologue_s");
  EXPECT_FALSE(*MasterLoading::hasErrors) << "a node without a group asks no table for it";

  using Campaign = QuestCampaign;
  FillTable<MasterQuestCommissionNode>("Id\nerrand");
  auto errand = NodeOf(COMMISSION_QUEST, OpenNode("errand"));
  state.quests->staminaCampaigns.Add(New<CommonCampaignStamina>(3u, 5u, "errand", 0u, Now));
  state.quests->extraPlaysCampaigns.Add(New<CommonCampaignExtraPlays>(3u, 2u, "hunt", 1u, 0u, Now));
  EXPECT_EQ(EntryOf({alone})->CampaignInForce(), Campaign::MORE_PLAYS);
  EXPECT_EQ(EntryOf({alone, errand})->CampaignInForce(), Campaign::PLAYS_AND_STAMINA);

  FillTable<MasterQuestCommissionDifficulty>("Id | ReleaseConditionCategory | ReleaseConditionQuestId\ntop | 2 | hard");
  QuestListEntry commissions;
  commissions.SetDifficulties({New<CommonQuestCommissionState>("top", true)});
  EXPECT_EQ(commissions.CommissionDifficultyInfoList[0]->ReleaseConditionText(),
            "「狩り」の「上級」を\nクリアすると解放されます。");

  FillTable<MasterQuestCommissionDifficulty>(
      "Id | ReleaseConditionCategory | ReleaseConditionQuestId\ntop | 7 | storm");
  commissions.SetDifficulties({New<CommonQuestCommissionState>("top", true)});
  commissions.CommissionDifficultyInfoList[0]->ReleaseConditionText();
  EXPECT_FALSE(*MasterLoading::hasErrors) << "the quest list also comes while the disasters' tables aren't loaded";

  FillTable<MasterQuestCommissionDifficulty>(
      "Id | ReleaseConditionCategory | ReleaseConditionQuestId\ntop | 6 | cup_1");
  commissions.SetDifficulties({New<CommonQuestCommissionState>("top", true)});
  FillTable<MasterQuestBattleArenaNode>("Id | DisplayName\ncup | 風の大会");
  FillTable<MasterQuestBattleArenaQuest>("Id | MasterQuestNodeId | DisplayName\ncup_1 | cup | 一回戦");
  EXPECT_EQ(commissions.CommissionDifficultyInfoList[0]->ReleaseConditionText(),
            "「風の大会」の「一回戦」を\nクリアすると解放されます。");
}

}  // namespace
}  // namespace velden
