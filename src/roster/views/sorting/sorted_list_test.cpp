#include "roster/views/sorting/sorted_list.h"

#include <gmock/gmock.h>

#include "frame/testing/game_stage.h"
#include "roster/views/sorting/sort_modal.h"

namespace velden {
namespace {

struct Beast {
  String id;
  int level, rarity;
  bool flies;
};

class SortedListTest : public testing::Test {
 protected:
  using enum SortType;

  void Offer(bool isOneAtATime) {
    list.emplace(SortOffer{KeptSorting::SELECT_TAVRIN, SORT_RARITY, isOneAtATime});
    list->SortBy(SORT_LEVEL, [](auto& beast) { return Descending(beast.level); });
    list->SortBy(SORT_RARITY, [](auto& beast) { return std::tuple(Descending(beast.rarity), beast.id.view()); });
    list->FilterBy("★5", [](auto& beast) { return beast.rarity == 5; }, {.isOnByDefault = isOneAtATime});
    list->FilterBy("★3", [](auto& beast) { return beast.rarity == 3; });
    list->FilterBy("飛行", [](auto& beast) { return beast.flies; }, {.kind = 1});
    list->IdentifyBy([](auto& beast) { return beast.id; });
    list->Set(List<Beast>{{"a", 1, 3, true}, {"b", 9, 4, true}, {"c", 5, 5, false}, {"d", 7, 5, true}});
    auto redraw = [this] {
      shown.clear();
      for (auto& beast : list->Shown()) shown += beast.id.view();
    };
    bar->Bind(*list, redraw, rows);
  }
  void Choose(std::initializer_list<const char*> touches) {
    stage.Step();
    stage.Tap("_sortButton");
    stage.Wait(1);
    for (std::string touch : touches) {
      stage.Tap(("Window/" + touch).c_str());
      stage.Step();
    }
    stage.Tap("_buttonClose");
    stage.Wait(1);
  }

  GameStage stage;
  std::optional<SortedList<Beast>> list;
  GameObject* body = Templates::Create("UI/Kit/Screen", stage.canvas)->FindDeep("Body");
  SortBar* bar = Templates::Create<SortBar>("UI/Sorting/Prefab/SortBar", body);
  GameObject& rows = *Templates::Create("UI/Kit/List", body);
  std::string shown;
};

TEST_F(SortedListTest, FiltersOfOneKindWidenAndThoseOfAnotherNarrow) {
  Offer(false);
  EXPECT_EQ(shown, "cdba");
  Choose({"レベル", "★5", "★3"});
  EXPECT_EQ(shown, "dca");
  Choose({"飛行"});
  EXPECT_EQ(shown, "da");

  Offer(false);
  EXPECT_EQ(shown, "da");
  EXPECT_EQ(stage.TextOf("_textSort"), "レベル");
  EXPECT_EQ(stage.TextOf("_textFilter"), "ON");
  Choose({"_btnReset"});
  EXPECT_EQ(shown, "cdba");
  EXPECT_EQ(stage.TextOf("_textFilter"), "OFF");
}

TEST_F(SortedListTest, AnEmptyListTellsWhetherThereIsNothingOrItIsHidden) {
  auto& notice = ComponentOfPart<TextElement>(rows.FindDeep("Empty"))->text;
  notice = "いません";
  Offer(false);
  Choose({"★3", "飛行"});
  list->Set(List<Beast>{{"c", 5, 5, false}});
  EXPECT_EQ(list->Shown().Count(), 0);
  EXPECT_EQ(notice, "フィルターの条件に\n合うものがありません");
  list->Set(List<Beast>::Empty());
  bar->Refresh();
  EXPECT_EQ(notice, "いません");
}

TEST_F(SortedListTest, ExclusiveFiltersTakeTurnsAndResetToTheirDefault) {
  Offer(true);
  Choose({"★3"});
  EXPECT_EQ(shown, "a");
  Choose({"_btnReset"});
  EXPECT_EQ(shown, "cd");
  Choose({"_btnReset"});
  EXPECT_EQ(shown, "cd");

  list->SaveSortAndFilter(SORT_NAME, list->GetFilterList());
  EXPECT_EQ(list->GetSortType(), SORT_RARITY);
}

TEST_F(SortedListTest, TheSelectionFollowsItsIdThroughARefresh) {
  Offer(false);
  const Beast flier{"d", 8, 5, true};
  list->Select(flier);
  list->Set(List<Beast>{{"a", 2, 3, true}, flier});
  EXPECT_TRUE(list->IsSelected(flier));
  list->Set(List<Beast>{{"a", 2, 3, true}});
  EXPECT_FALSE(list->IsSelected(flier));
}

TEST_F(SortedListTest, ALongListAsksOnceForEachKeyAndKeepsTheOrderOfEqualOnes) {
  constexpr int Count = 2000, Levels = 7;
  auto beasts = List<Beast>::Empty();
  for (int i = 0; i < Count; ++i) beasts.Add({ToText(i), i % Levels, 3, false});
  int asked = 0;
  list.emplace(SortOffer{KeptSorting::SELECT_TAVRIN, SORT_LEVEL});
  list->SortBy(SORT_LEVEL, [&](auto& beast) {
    ++asked;
    return Descending(beast.level);
  });
  list->Set(beasts);

  List<Beast> sorted = list->Shown();
  EXPECT_EQ(asked, Count);
  ASSERT_EQ(sorted.Count(), Count);
  EXPECT_EQ(sorted[0].id, "6");
  EXPECT_EQ(sorted[1].id, "13");
  EXPECT_EQ(sorted[Count - 1].id, "1995");
}

}  // namespace
}  // namespace velden
