#include <gmock/gmock.h>

#include "api/quest/battle_rewards.h"
#include "frame/screens/open_list.h"
#include "frame/testing/game_stage.h"
#include "master/quests/event_effects.h"
#include "master/quests/event_points.h"
#include "master/quests/quest_families.h"
#include "master/testing/links.h"
#include "roster/items/items_received_modal.h"
#include "roster/views/parts/amounts.h"
#include "roster/views/parts/counters.h"
#include "roster/views/parts/reward_list.h"
#include "roster/views/parts/season_pass_slot.h"
#include "state/economy/item_info.h"
#include "state/home/ranking_reward_info.h"
#include "state/quest/event_effects.h"

namespace velden {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsSupersetOf;

class SharedPartsTest : public testing::Test {
 protected:
  using enum EnumItemType;
  SharedPartsTest() { FillAllFromContent(); }
  template <class Part>
  Part& Create(const char* name) {
    GameObject* column = Templates::Create("UI/Kit/Column", stage.canvas);
    column->transform.Stretch();
    return *Templates::Create<Part>(String("UI/Parts/Prefab/") + name, column);
  }
  // For each cell, once all have their pictures.
  std::vector<bool> Marked(const Component& list, const char* mark) {
    auto cells = list.gameObject().GetInChildren<RewardCell>();
    stage.WaitUntil([&] { return std::ranges::all_of(cells, &RewardCell::IsLoaded); });
    std::vector<bool> marked;
    for (auto* cell : cells) marked.push_back(cell->gameObject().FindDeep(mark)->activeInHierarchy());
    return marked;
  }
  static auto Reward(EnumItemType type, const char* id, std::uint32_t amount, std::uint32_t increase = 0) {
    return New<CommonQuestRewardListContent>(static_cast<std::uint32_t>(type), id, amount, increase != 0, increase);
  }
  GameStage stage;
};

TEST_F(SharedPartsTest, QuestRewardsCarryTheirMarks) {
  auto& list = Create<RewardList>("RewardList");
  list.Set({.rewardList = {Reward(RIDER, "rider_kuro", 1), Reward(RIDER_GEM, "rider_aoi", 5, 1550)},
            .orderRewardList = {Reward(ORB, "1", 50)},
            .specialPassRewardList = {Reward(CURRENCY, "クレル", 9)}},
           {.isReceived = true});
  EXPECT_FALSE(stage.IsShown("_getObj")) << "before its picture";
  EXPECT_THAT(Marked(list, "_getObj"), testing::Each(true));
  EXPECT_THAT(Marked(list, "_rareEffectObj"), ElementsAre(true, false, false, false));
  EXPECT_THAT(Marked(list, "_orderMark"), ElementsAre(false, false, true, false));
  EXPECT_THAT(Marked(list, "_passMark"), ElementsAre(false, false, false, true));
  EXPECT_THAT(stage.Texts(), Contains("15%増量"));

  String point = MasterEventPoint::Instance().Records()[0]->Id;
  list.Set(List<Ref<ItemInfo>>{New<ItemInfo>(EVENT_POINT, point, 25u), New<ItemInfo>(ORB, "1", 25u)}, {},
           {New<PointIncrease>(point, 5000u), New<PointIncrease>("1", 5000u)});
  EXPECT_THAT(Marked(list, "_specialEffectController"), ElementsAre(true, false));
  EXPECT_THAT(stage.Texts(), IsSupersetOf({"×38", "50%増量", "×25"}));
}

TEST_F(SharedPartsTest, MissionsAndSeasonPassesFillTheList) {
  auto& list = Create<RewardList>("RewardList");
  list.SetMissionReward(EnumQuestCategory::STORY_QUEST, "kurel_300");
  EXPECT_EQ(Marked(list, "_getObj").size(), 1u);
  EXPECT_THAT(stage.Texts(), Contains("×300"));
  list.SetMissionReward(EnumQuestCategory::BATTLE_ARENA_QUEST, "kurel_300");
  stage.Step();
  EXPECT_TRUE(Marked(list, "_getObj").empty());

  list.SetSeasonPassReward(List<Ref<CommonQuestRewardListContent>>{Reward(ORB, "1", 50), Reward(ORB, "1", 5)}, 1);
  EXPECT_EQ(Marked(list, "_getObj").size(), 2u);
  EXPECT_EQ(list.gameObject().GetInChildren<SeasonPassSlot>().size(), 1u);
}

TEST_F(SharedPartsTest, AnEmblemHasNoStarAndAlwaysTakesATap) {
  auto& list = Create<RewardList>("RewardList");
  list.Set({.rewardList = {Reward(EMBLEM, "tamer", 1)}});
  EXPECT_THAT(Marked(list, "_blockRarity"), ElementsAre(false));
  stage.Tap(*list.gameObject().GetInChildren<RewardCell>().front());
  EXPECT_TRUE(stage.world.Find("ThumbnailDetailModal"));
}

TEST_F(SharedPartsTest, AProgressBeyondItsGoalIsDone) {
  auto& bar = Create<ProgressBar>("ProgressBar");
  for (std::uint32_t clears : {3, 1, 2}) {
    bar.Setup(clears, 2);
    EXPECT_EQ(stage.IsShown("_completeIcon"), clears != 1) << clears;
  }
}

TEST_F(SharedPartsTest, AnItemCounterBeginsAnewWithEverySet) {
  auto& row = Create<ItemCounter>("MaterialRow");
  CommonAllItem bread{static_cast<std::uint32_t>(STAMINA), "stamina_bread", 20};
  int added = 0;
  row.OnPlusButtonClicked = [&] { row.SetAmount(++added); };
  row.Set(bread);
  row.SetMinusButtonInteractable(true);
  row.Set(bread);
  EXPECT_FALSE(stage.Get<Button>("_minusButton").interactable);
  stage.Step();
  stage.Tap("_plusButton");
  EXPECT_EQ(stage.TextOf("_itemAmountText"), "1");
}

TEST_F(SharedPartsTest, ARankShowsTenRewardsAtMost) {
  auto& row = Create<RankingRewardRow>("RankingRewardRow");
  for (auto [given, shown] : {std::pair(12, 10u), {3, 3u}}) {
    RankingRewardInfo info{.Title = "1位", .ItemList = Array<Ref<CommonAllItem>>::OfLength(given)};
    for (int i = 0; i < given; ++i) info.ItemList[i] = New<CommonAllItem>(static_cast<std::uint32_t>(ORB), "1", 5u);
    row.Set(info);
    EXPECT_EQ(Marked(row, "_getObj").size(), shown);
  }
}

TEST_F(SharedPartsTest, SeveralBonusesTakeTurns) {
  using enum EnumEventSpecialEffectCategory;
  auto& badge = Create<EventBonusBadge>("EventBonusBadge");
  auto textsIn = [&](int frames) {
    std::vector<std::string> texts;
    for (int i = 0; i < frames; ++i) {
      stage.Step();
      for (auto& text : stage.Texts())
        if (texts.empty() || texts.back() != text) texts.push_back(text);
    }
    return texts;
  };
  badge.SetEventCategoryList({POINT_INCREASE, PARAMETER_UP, ADD_DROP});
  EXPECT_THAT(textsIn(380), ElementsAre("ドロップ量UP", "全能力値UP", "ドロップ追加", "ドロップ量UP", "全能力値UP"));
  badge.gameObject().SetActive(false);
  badge.gameObject().SetActive(true);
  EXPECT_THAT(textsIn(60), ElementsAre("ドロップ量UP"));
  badge.SetDropFactor(3);
  EXPECT_THAT(textsIn(200), ElementsAre("報酬3倍"));
}

TEST_F(SharedPartsTest, PaidOrbsKeepTheirColorAndLargeAmountsAreCapped) {
  auto& held = Create<HeldAmount>("HeldAmount");
  held.Set(ORB, "1", 1'000'000, true);
  EXPECT_THAT(stage.Texts(), ElementsAre("無償", "999999"));
  float blueOfFree = stage.Get<TextElement>("_typeText").color->b;
  held.Set(ORB, "2", 12, true);
  EXPECT_THAT(stage.Texts(), ElementsAre("有償", "12"));
  EXPECT_NE(stage.Get<TextElement>("_typeText").color->b, blueOfFree);
  held.Set(ZUVE_POINT, "通常", 1'000'000, false);
  EXPECT_THAT(stage.Texts(), ElementsAre("999999+"));
}

TEST_F(SharedPartsTest, ASliderReportsWholeNumbersUnlessThereIsNoChoice) {
  auto& slider = Create<CountSlider>("CountSlider");
  std::vector<std::uint32_t> heard;
  slider.OnSliderValueChanged = [&](std::uint32_t value) { heard.push_back(value); };
  slider.Set(1, 1);
  EXPECT_EQ(slider.Get<Slider>()->NormalizedValue(), 1);
  EXPECT_FALSE(slider.Get<Slider>()->interactable);
  slider.Set(1, 11);
  stage.Step();
  stage.Tap(slider);
  slider.Set(2, 5);
  EXPECT_THAT(heard, ElementsAre(6));
  EXPECT_EQ(slider.NowValue(), 2u);
}

TEST_F(SharedPartsTest, ReceivedRewardsAreMergedAndWaitedFor) {
  Rewards rewards;
  rewards.AddAll(List<Ref<CommonQuestRewardListContent>>{Reward(ORB, "1", 30), Reward(STAMINA, "stamina_bread", 2),
                                                         Reward(NONE, "", 1), Reward(ORB, "1", 20),
                                                         Reward(RIDER_GEM, "rider_mio", 5)});
  StartedTask shown = stage.world.Create<Component>("Screen")->StartTask(ShowReceived(rewards, {.moreFollows = true}));
  stage.Look("items_received");
  EXPECT_EQ(stage.Find("_list").GetInChildren<ItemDetailRow>().size(), 3u);
  EXPECT_THAT(stage.Texts(), IsSupersetOf({"オーブ", "×50", "旅人のパン", "★5ミオの宝珠"}));

  stage.Tap("次へ");
  EXPECT_TRUE(TouchCover::IsUp()) << "a second tap would leave the scene";
  stage.WaitUntil([&] { return shown.IsOver() && !TouchCover::IsUp(); });
  EXPECT_EQ(OpenList::Names(), "");
}

}  // namespace
}  // namespace velden
