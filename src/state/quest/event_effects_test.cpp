#include "state/quest/event_effects.h"

#include "api/party/party.h"
#include "api/quest/events.h"
#include "master/loading.h"
#include "master/quests/event_effects.h"
#include "master/quests/event_points.h"
#include "master/quests/event_quests.h"
#include "master/riders/riders.h"
#include "state/economy/item_info.h"
#include "state/quests_state.h"
#include "state/testing/quest_game.h"

namespace velden {
namespace {

class EventEffectsTest : public QuestGame {
 protected:
  using Effects = EventEffects;
  using Kind = EnumEventSpecialEffectCategory;
  using Who = EnumEventTargetTypeRiderOrTavrin;

  EventEffectsTest() {
    FillTable<MasterRider>("Id | MasterRiderCategoryId\naoi3 | aoi");
    FillTable<MasterRiderCategory>("Id | MasterCityId\naoi | valley\nsuzu | valley");
    FillTable<MasterQuestEventNode>("Id | MasterQuestNodeGroupId\nhunt | fair\nother | なし");
    FillTable<MasterQuestEventQuest>("Id | MasterAddDropRewardId\nrich | extra\npoor | なし");
    FillTable<MasterQuestEventRewardAddDrop>(
        "Id | AddDropEffectId | OrderNum | ItemType | ItemId | Amount\n"
        "extra | effect | 1 | 17 | bread | 2\nextra | effect | 2 | 17 | crumbs | 0\nextra | else | 3 | 17 | tea | 1");
  }
  // For the group of nodes "fair", and the tower "spire".
  void Grant(Who who, const String& id, Kind kind, std::uint32_t value = 0, std::uint64_t start = 0) {
    CommonEventEffect content{.EffectType = static_cast<std::uint32_t>(kind),
                              .Id = "effect",
                              .TargetId = "feather",
                              .Value = value,
                              .StartAt = start,
                              .EndAt = Now};
    auto effect = New<CommonEventSpecialEffect>(
        static_cast<std::uint32_t>(who), id, Array{New<CommonEventTargetQuestInfo>(7u, "fair")},
        Array{New<CommonEventTargetTowerInfo>("spire")}, Array{New<CommonEventEffect>(content)});
    state.quests->eventInfoList.Add(New<CommonEventInfo>(CommonEventInfo{.SpecialEffectListArray = {effect}}));
    Effects::RefreshEffects();
  }
  static Ref<CommonPartyTag> Tag(const String& category, const String& tavrin) {
    return New<CommonPartyTag>(1u, New<CommonPartyRider>(category, 3u, category + "3"),
                               New<CommonPartyTavrin>(CommonPartyTavrin{.TavrinId = tavrin}));
  }
  static std::vector<Kind> Listed(const List<Kind>& kinds) { return {kinds.data(), kinds.dataEnd()}; }
};

TEST_F(EventEffectsTest, ATagBringsTheKindsThatAreInForceWhereItPlays) {
  Grant(Who::RIDER, "aoi3", Kind::DAMAGE_UP);
  Grant(Who::RIDER, "aoi3", Kind::DAMAGE_UP);
  Grant(Who::CITY, "valley", Kind::ADD_DROP);
  Grant(Who::TAVRIN_EGG, "fox", Kind::POINT_INCREASE);
  Grant(Who::RIDER, "suzu3", Kind::PARAMETER_UP, 0, Now + 1);
  EXPECT_EQ(Joined(Effects::RidersWithEffects()), "aoi3");
  EXPECT_EQ(Effects::All().Count(), 4);
  EXPECT_EQ(Effects::OfCities(EVENT_QUEST, "hunt").Count(), 1);
  EXPECT_EQ(Effects::OfCities(EVENT_QUEST, "other").Count(), 0);
  auto kindsAt = [](EnumQuestCategory category, const char* node, const char* quest) {
    return Listed(Effects::KindsForTag(category, node, quest, "aoi3", "fox"));
  };
  using testing::ElementsAre;
  EXPECT_THAT(kindsAt(EVENT_QUEST, "hunt", "rich"), ElementsAre(Kind::POINT_INCREASE, Kind::ADD_DROP, Kind::DAMAGE_UP));
  EXPECT_THAT(kindsAt(EVENT_QUEST, "hunt", "poor"), ElementsAre(Kind::POINT_INCREASE, Kind::DAMAGE_UP));
  EXPECT_THAT(kindsAt(EVENT_QUEST, "other", "rich"), ElementsAre());
  EXPECT_THAT(kindsAt(DAILY_QUEST, "hunt", "rich"), ElementsAre());
  EXPECT_THAT(Listed(Effects::KindsForTagInTower("spire", "aoi3", "owl")), ElementsAre(Kind::DAMAGE_UP));

  Array disaster{New<CommonEventTargetQuestInfo>(10u, "storm")};
  EXPECT_TRUE(Effects::CoversNode(DRAGON_HEAVEN_DISASTER_QUEST, "storm", disaster));
  EXPECT_FALSE(
      Effects::CoversNode(DRAGON_HEAVEN_DISASTER_QUEST, "storm", {New<CommonEventTargetQuestInfo>(7u, "storm")}));
}

TEST_F(EventEffectsTest, APartyEarnsAnEffectOnceForEachTag) {
  Grant(Who::CITY, "valley", Kind::ADD_DROP);
  Grant(Who::CITY, "valley", Kind::POINT_INCREASE, 1000);
  Grant(Who::TAVRIN_EGG, "fox", Kind::POINT_INCREASE, 500);
  auto party = New<CommonPartyInfo>(
      CommonPartyInfo{.TagListArray = {Tag("aoi", "fox"), Tag("なし", "なし"), Tag("suzu", "owl")}});
  auto points = Effects::PointIncreasesFor(EVENT_QUEST, "hunt", party);
  ASSERT_EQ(points.Count(), 1);
  EXPECT_EQ(points[0]->Rate, 2500u);
  auto drops = Effects::AddedDropsFor(EVENT_QUEST, "hunt", "rich", party, false, true);
  ASSERT_EQ(drops[0]->ItemInfoList.Count(), 1);
  EXPECT_EQ(drops[0]->ItemInfoList[0]->Amount, 4u);
  EXPECT_EQ(Effects::ItemsOfAddedDrops(EVENT_QUEST, "rich").Count(), 2);
  EXPECT_TRUE(Effects::ItemsOfAddedDrops(EVENT_QUEST, "poor").IsNull());
  EXPECT_FALSE(*MasterLoading::hasErrors) << "an empty tag asks no table";
}

TEST_F(EventEffectsTest, TextsNameTheEvent) {
  FillTable<MasterEventBase>("Id | DisplayName\nfair | 祭");
  FillTable<MasterEventSpecialEffectDamageUp>("Id | MasterEventBaseId | TargetTowerListId\ntower | fair | spires");
  FillTable<MasterEventSpecialEffectProgressUp>("Id | MasterEventBaseId\nclimb | fair");
  EXPECT_EQ(Effects::EffectText(Kind::DAMAGE_UP, "tower", 1550), "祭の守護竜戦で\n与ダメージが15%増加");
  EXPECT_EQ(Effects::EffectText(Kind::PROGRESS_UP, "climb", 1550), "祭の間、塔の探索で\n1歩の探索率が15.50%増加");
  EXPECT_EQ(Effects::EffectText(Kind::ADD_DROP, "unknown", 0), "");
  String day = Utility::ToDateTime(Now).ToString(Utility::DateTimeFormat);
  EXPECT_EQ(Effects::PeriodText(Now, 0), day + " ～ ") << "it has no end";
}

}  // namespace
}  // namespace velden
