#include "state/quest_lookups.h"

#include <gmock/gmock.h>

#include "api/quest/campaigns.h"
#include "master/quests/daily_quests.h"
#include "master/quests/event_quests.h"
#include "master/quests/story_quests.h"
#include "master/testing/fill_table.h"
#include "state/adjust_sdk_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/story_release_notices.h"
#include "state/quests_state.h"
#include "state/story_notices.h"
#include "state/testing/game.h"

namespace velden {
namespace {

using CATEGORY = EnumQuestCategory;
using TAB = EnumQuestListTabType;
using TARGET = EnumCampaignQuestTargetIdType;

class QuestLookupsTest : public testing::Test, protected Game {
 protected:
  void SetUp() override { SetServerTime(50); }

  static Ref<QuestNodeInfo> Node(CATEGORY category, const char* id, std::vector<const char*> quests = {}) {
    auto node = New<QuestNodeInfo>();
    node->QuestCategory = category;
    node->NodeInfo->Id = id;
    node->NodeInfo->NodeGroupId = "group";
    node->NodeInfo->EndDate = 100;
    for (const char* quest : quests)
      node->CommonQuestInfos.Add(New<CommonQuestInfo>(CommonQuestInfo{.MasterQuestId = quest, .OwnEndDate = 100}));
    return node;
  }
  static Ref<QuestListEntry> Entry(std::initializer_list<Ref<QuestNodeInfo>> nodes) {
    auto entry = New<QuestListEntry>();
    entry->NodeList = nodes;
    return entry;
  }
};

TEST_F(QuestLookupsTest, FindsNodesByTabAndId) {
  auto hidden = Node(CATEGORY::DAILY_QUEST, "d", {"d1", "d2"}), open = Node(CATEGORY::DAILY_QUEST, "d");
  hidden->NodeInfo->EndDate = 49;
  hidden->NodeInfo->TabEnum = 3;
  auto first = Entry({Node(CATEGORY::EVENT_QUEST, "d"), hidden}), second = Entry({open});
  first->Group->Id = "group";
  state.quests->dailyQuestList = {first, second};
  open->NodeInfo->TabEnum = 2;
  state.quests->eventQuestList = {second};

  auto node = [](TAB tab, bool onlyOpen) {
    return QuestLookups::FindListedNode(tab, CATEGORY::DAILY_QUEST, "d", onlyOpen);
  };
  EXPECT_EQ(node(TAB::DAILY, false), hidden);
  EXPECT_FALSE(node(TAB::DAILY, true)) << "the first one decides, hidden as it is";
  EXPECT_FALSE(node(TAB::TOWER, false));
  EXPECT_EQ(QuestLookups::FindEntry(TAB::DAILY, CATEGORY::DAILY_QUEST, "d", false), first);
  EXPECT_EQ(QuestLookups::FindGroup(TAB::DAILY, "group", true), first);
  EXPECT_EQ(QuestLookups::TabOfNode(CATEGORY::DAILY_QUEST, "d"), TAB::DAILY);
  EXPECT_EQ(QuestLookups::TabOfNode(CATEGORY::DAILY_QUEST, "x"), TAB::NONE);
  auto quest = [](const char* id) { return QuestLookups::FindQuest(TAB::DAILY, CATEGORY::DAILY_QUEST, "d", id); };
  EXPECT_EQ(quest("d2"), hidden->CommonQuestInfos[1]);
  EXPECT_FALSE(quest("d3"));
  hidden->NodeInfo->IsAlwaysListed = true;
  EXPECT_EQ(node(TAB::DAILY, true), hidden);

  FillTable<MasterQuestStoryQuest>("Id | MasterQuestStoryChapterId\ns1 | chapter");
  FillTable<MasterQuestDailyQuest>("Id | MasterQuestNodeId\nd1 | d");
  EXPECT_EQ(QuestLookups::NodeOfQuest(CATEGORY::STORY_QUEST, "s1"), "chapter");
  EXPECT_EQ(QuestLookups::NodeOfQuest(CATEGORY::DAILY_QUEST, "d1"), "d");
  EXPECT_EQ(QuestLookups::NodeOfQuest(CATEGORY::BATTLE_ARENA_QUEST, "d1"), "");
}

TEST_F(QuestLookupsTest, MarksListsWithPlaysLeft) {
  FillTable<MasterQuestDailyNode>("Id | HasPlayCount\ncounted | 1\nfree | 0");
  auto counted = Node(CATEGORY::DAILY_QUEST, "counted", {"q"}), free = Node(CATEGORY::DAILY_QUEST, "free", {"q"});
  counted->NodeInfo->PlaysLeft = free->NodeInfo->PlaysLeft = 2;
  state.quests->dailyQuestList = {Entry({free})};
  EXPECT_FALSE(QuestLookups::HasDailyPlaysLeft());
  state.quests->dailyQuestList.Add(Entry({counted}));
  EXPECT_TRUE(QuestLookups::HasDailyPlaysLeft());
  EXPECT_FALSE(QuestLookups::HasEventPlaysLeft());
  for (Action<bool> change : {Action<bool>([&](bool is) { counted->NodeInfo->IsLocked = is; }),
                              {[&](bool is) { counted->NodeInfo->PlaysLeft = is ? 0 : 2; }},
                              {[&](bool is) { counted->NodeInfo->EndDate = is ? 49 : 100; }},
                              {[&](bool is) { counted->CommonQuestInfos[0]->IsLocked = is; }},
                              {[&](bool is) { counted->CommonQuestInfos[0]->OwnEndDate = is ? 49 : 100; }}}) {
    change(true);
    EXPECT_FALSE(QuestLookups::HasDailyPlaysLeft());
    change(false);
  }
}

TEST_F(QuestLookupsTest, KnowsWhatACampaignCovers) {
  FillTable<MasterQuestEventNode>("Id | HasPlayCount\nnode | 1");
  auto node = Node(CATEGORY::EVENT_QUEST, "node", {"q1", "q2"}), story = Node(CATEGORY::STORY_QUEST, "node", {"q1"});
  struct Case {
    TARGET type;
    CATEGORY category;
    const char* id;
    bool stamina, anyQuest, q1, plays;
  };
  for (Case c : {Case{TARGET::ALL_QUEST, CATEGORY::NONE, "", true, true, true, true},
                 {TARGET::SINGLE_QUEST, CATEGORY::EVENT_QUEST, "q2", false, true, false, false},
                 {TARGET::QUEST_NODE, CATEGORY::EVENT_QUEST, "node", true, true, true, true},
                 {TARGET::QUEST_NODE_GROUP, CATEGORY::EVENT_QUEST, "group", true, true, true, true},
                 {TARGET::QUEST_NODE, CATEGORY::DAILY_QUEST, "node", false, false, false, false},
                 {TARGET::NONE, CATEGORY::EVENT_QUEST, "node", false, false, false, false}}) {
    auto type = static_cast<std::uint32_t>(c.type), category = static_cast<std::uint32_t>(c.category);
    state.quests->staminaCampaigns = {New<CommonCampaignStamina>(type, category, c.id, 0u, 50u)};
    state.quests->extraPlaysCampaigns = {New<CommonCampaignExtraPlays>(type, category, c.id, 1u, 50u, 99u)};
    SCOPED_TRACE(NameOf(c.type).str());
    EXPECT_EQ(QuestLookups::HasStaminaCampaign(CATEGORY::EVENT_QUEST, "group", "node", "q1"), c.stamina);
    EXPECT_EQ(QuestLookups::HasStaminaCampaign(node, ""), c.anyQuest);
    EXPECT_EQ(QuestLookups::HasStaminaCampaign(node, "q1"), c.q1);
    EXPECT_EQ(QuestLookups::HasExtraPlaysCampaign(node), c.plays);
    EXPECT_FALSE(QuestLookups::HasExtraPlaysCampaign(story));
  }
  state.quests->proficiencyCampaigns = {New<CommonCampaignProficiency>(1u, 0u, "", 1u, 51u, 99u)};
  EXPECT_FALSE(QuestLookups::HasProficiencyCampaign(node, "")) << "it begins in a second";
  state.quests->proficiencyCampaigns = {New<CommonCampaignProficiency>(1u, 0u, "", 1u, 0u, 1ull << 32)};
  EXPECT_TRUE(QuestLookups::HasProficiencyCampaign(node, "")) << "its end needs more than 32 bits";
  EXPECT_FALSE(QuestLookups::HasStaminaCampaign(nullptr, ""));
}

TEST_F(QuestLookupsTest, AnnouncesEachReleaseInTheStoryOnce) {
  FillTable<MasterQuestStoryQuest>(
      "Id | MasterQuestStoryChapterId | QuestDifficulty\n"
      "1h | 第1章 | 2\n1m | 第1章 | 3\n2h | 第2章 | 2");
  auto first = Node(CATEGORY::STORY_QUEST, "第1章", {"1h", "1m"}),
       second = Node(CATEGORY::STORY_QUEST, "第2章", {"2h"});
  first->CommonQuestInfos[1]->IsNew = second->CommonQuestInfos[0]->IsNew = second->NodeInfo->IsNew = true;
  auto next = [] {
    auto found = StoryNotices::FindNewDifficulty();
    if (!found) return std::string("none");
    StoryNotices::MarkDifficultyAsTold(found->chapterIndex, found->difficulty);
    return Format("{0} {1} {2} {3}", found->chapterIndex, NameOf(found->difficulty), found->chapter, found->questId)
        .str();
  };
  auto isChapterTold = [] {
    auto found = StoryNotices::FindNewChapter();
    if (found) StoryNotices::MarkChapterAsTold(*found);
    return found == 1;
  };
  EXPECT_EQ(next(), "none");
  state.quests->mainStoryQuestList = {Entry({first, second})};

  EXPECT_EQ(next(), "0 MANIAC 第1章 1m");
  EXPECT_EQ(next(), "1 HARD 第2章 2h");
  state.storyReleases = New<StoryReleaseNotices>();  // as after a new start
  EXPECT_EQ(next(), "none");

  second->NodeInfo->Id = "序章";
  EXPECT_FALSE(isChapterTold());
  second->NodeInfo->Id = "第2章";
  EXPECT_TRUE(isChapterTold());
  EXPECT_FALSE(isChapterTold());
}

TEST_F(QuestLookupsTest, FollowsTheTrackedStoryQuest) {
  struct Tracking : AdjustSDKManager {
    bool HasTrackingQuestion() const override { return true; }
  };
  FillTable<MasterQuestStoryQuest>("Id | MasterQuestStoryChapterId\nq | 第1章");
  auto chapter = Node(CATEGORY::STORY_QUEST, "第1章", {"q"});
  chapter->NodeInfo->TabEnum = static_cast<std::uint32_t>(TAB::STORY);
  state.quests->mainStoryQuestList = {Entry({chapter})};
  world.Create<Tracking>("Attribution")->_trackingTargetQuestId = "q";
  StoryNotices::NoteClearOfTrackedQuest("q");
  EXPECT_FALSE(StoryNotices::IsTrackedQuestCleared()) << "nobody has looked yet";
  StoryNotices::RefreshTrackedQuest();
  EXPECT_FALSE(StoryNotices::IsTrackedQuestCleared());
  StoryNotices::NoteClearOfTrackedQuest("p");
  EXPECT_FALSE(StoryNotices::IsTrackedQuestCleared());
  StoryNotices::NoteClearOfTrackedQuest("q");
  EXPECT_TRUE(StoryNotices::IsTrackedQuestCleared());
  StoryNotices::RefreshTrackedQuest();
  EXPECT_FALSE(StoryNotices::IsTrackedQuestCleared());
  chapter->CommonQuestInfos[0]->IsClear = true;
  StoryNotices::RefreshTrackedQuest();
  EXPECT_TRUE(StoryNotices::IsTrackedQuestCleared());
}

}  // namespace
}  // namespace velden
