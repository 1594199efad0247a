#include <gmock/gmock.h>

#include "engine/assets/content.h"
#include "engine/draw/picture.h"
#include "engine/motion/animator.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/scroll_rect.h"
#include "engine/ui/theme.h"
#include "frame/kit/pager.h"
#include "frame/kit/tab_bar.h"
#include "frame/lists/vertical_list.h"
#include "frame/testing/game_stage.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class KitTest : public testing::Test {
 protected:
  ~KitTest() { EXPECT_THAT(stage.Logged(LogKind::ERROR), IsEmpty()); }
  GameObject& Make(const char* text) {
    GameObject* made = Templates::Create(Templates::Parse("Made", text), stage.canvas);
    stage.Step(3);
    return *made;
  }
  Vector2 SizeOf(const char* name) { return stage.Find(name).transform.Size(); }
  GameStage stage;
};

TEST_F(KitTest, RowsAndColumnsShareTheirRoom) {
  Make(R"({"template": "UI/Kit/Column", "with": {"padding": [40, 10], "gap": 0}, "children": {
    "Row": {"template": "UI/Kit/Row", "with": {"gap": 10}, "children": {
      "Button": {"template": "UI/Kit/Button", "width": 300},
      "Own": {"rect": {"size": [180, 150]}},
      "Half": {"width": "fill"}, "Other": {"width": "fill"},
      "Badge": {"template": "UI/Kit/Badge"}}},
    "Text": {"template": "UI/Kit/Text", "with": {"text": "一"}},
    "Tag": {"template": "UI/Kit/Tag", "with": {"text": "一"}},
    "Rest": {"template": "UI/Kit/Space"}}})");
  EXPECT_EQ(SizeOf("Row"), (Vector2{1000, 150}));
  EXPECT_EQ(SizeOf("Button"), (Vector2{300, 128}));
  EXPECT_EQ(SizeOf("Own"), (Vector2{180, 150}));
  EXPECT_EQ(SizeOf("Half").x, (1000 - 300 - 180 - 30) / 2);
  EXPECT_EQ(SizeOf("Text").x, 1000);
  EXPECT_LT(SizeOf("Tag").x, 100);
  EXPECT_NEAR(SizeOf("Rest").y, 1900 - 150 - SizeOf("Text").y - SizeOf("Tag").y, 0.01);
}

struct KitNumbers : VerticalListOf<int> {
  struct Cell : ListCellOf<int> {
    void ShowItem(const int&) override {}
  };
  void PrepareCell(GameObject& cell) override { cell.GetOrAdd<Cell>(); }
  void Initialize() override {
    VerticalList::Initialize();
    Fill(count);
  }
  void Fill(int items) {
    _itemDataList.Clear();
    for (int i = 0; i < items; ++i) _itemDataList.Add(i);
    RefreshItems();
  }
  Setting<std::int32_t> count{this, "count"};
};
VELDEN_COMPONENT(KitNumbers)

TEST_F(KitTest, AListFilledBeforeItHasItsSizeFitsItsModalAndSaysWhenItIsEmpty) {
  GameObject& modal = Make(R"({"template": "UI/Kit/Modal", "children": {"Body": {"children": {
    "List": {"template": "UI/Kit/List", "with": {"empty": "なし"}, "components": {
      "KitNumbers": {"count": 100, "_baseCellPrefabBase": {"template": "UI/Kit/Card", "height": 200}}}}}}}})");
  modal.Get<Animator>()->SetTrigger("In");
  stage.Wait(0.5);
  EXPECT_EQ(SizeOf("Window"), (Vector2{1020, 1700}));
  auto cells = stage.Find("List").GetInChildren<ListCell>();
  EXPECT_GE(cells.size() * 200, SizeOf("List").y);
  for (ListCell* cell : cells) EXPECT_EQ(cell->transform().Size(), (Vector2{950, 200}));
  EXPECT_TRUE(stage.IsShown("Bar"));
  EXPECT_FALSE(stage.IsShown("なし"));

  stage.Get<KitNumbers>("List").Fill(0);
  stage.Step(2);
  EXPECT_FALSE(stage.IsShown("Bar"));
  EXPECT_TRUE(stage.IsShown("なし"));
}

TEST_F(KitTest, AListThatFitsMakesItsModalAsHighAsItsRowsNeedAndNoHigherThanTheScreen) {
  GameObject& modal = Make(R"({"template": "UI/Kit/Modal", "children": {"Body": {"children": {
    "Words": {"template": "UI/Kit/Message", "with": {"text": "一\n二"}},
    "List": {"template": "UI/Kit/List", "with": {"empty": "なし"}, "height": "fit", "components": {
      "KitNumbers": {"count": 2, "_baseCellPrefabBase": {"template": "UI/Kit/Card", "height": 200}}}}}}}})");
  modal.Get<Animator>()->SetTrigger("In");
  stage.Wait(0.5);
  float words = SizeOf("Words").y, others = SizeOf("Window").y - 400;
  EXPECT_EQ(SizeOf("List").y, 400);
  EXPECT_FALSE(stage.IsShown("Bar"));

  stage.Get<KitNumbers>("List").Fill(100);
  stage.Step(3);
  EXPECT_EQ(SizeOf("Window").y, 1700);
  EXPECT_EQ(SizeOf("List").y, 1700 - others);
  EXPECT_EQ(SizeOf("Words").y, words) << "only the list gives way";
  EXPECT_TRUE(stage.IsShown("Bar"));

  stage.Get<KitNumbers>("List").Fill(0);
  stage.Step(3);
  EXPECT_TRUE(stage.IsShown("なし"));
  EXPECT_GE(SizeOf("List").y, SizeOf("Empty").y);
}

TEST_F(KitTest, TabsTellEachChangeOnce) {
  auto* tabs = Make(R"({"template": "UI/Kit/Tabs", "with": {"labels": ["一", "二", "三"]}})").Get<TabBar>();
  std::vector<int> told;
  tabs->onSelected.Add([&](int index) { told.push_back(index); });
  for (const char* tab : {"一", "三", "三", "一"}) stage.Tap(tab);
  tabs->Select(1);
  EXPECT_THAT(told, ElementsAre(2, 0, 1));
  EXPECT_FALSE(tabs->Tab(0).IsOn());
}

TEST_F(KitTest, APagerLeadsToItsFourPagesAndKeepsWithinItsList) {
  auto* pager = Make(R"({"template": "UI/Kit/Pager"})").Get<Pager>();
  std::vector<std::uint32_t> asked;
  pager->onTurn.Add([&](std::uint32_t page) { asked.push_back(page); });
  auto tapAll = [&] {
    asked.clear();
    for (const char* button : {"_firstButton", "_previousButton", "_nextButton", "_lastButton"}) stage.Tap(button);
    return asked;
  };
  EXPECT_THAT(tapAll(), IsEmpty());
  pager->Show(3, 5);
  EXPECT_THAT(tapAll(), ElementsAre(1, 2, 4, 5)) << "it stays on its page until another one has come";
  pager->Show(5, 2);
  EXPECT_THAT(tapAll(), ElementsAre(1, 1));
  EXPECT_EQ(stage.TextOf("_currentPageText"), "2");

  List<int> last = pager->ShowItemsOf(3, List<int>{1, 2, 3, 4, 5}, 2);
  EXPECT_TRUE(last.Count() == 1 && last[0] == 5);
  EXPECT_EQ(pager->ShowItemsOf(1, List<int>::Empty(), 2).Count(), 0);
  EXPECT_EQ(stage.TextOf("_lastPageText"), "1");
}

// The colors down the middle of a surface, without its rim.
std::vector<Color> ColorsOf(const char* surface) {
  auto picture = Picture::Decode(*Content::Read(Format("UI/Common/Atlas/{0}.png", surface).view()));
  std::vector<Color> colors;
  for (int y = picture->height * 3 / 10; y < picture->height * 8 / 10; ++y) {
    const std::uint8_t* pixel = picture->At(picture->width / 2, y);
    colors.push_back({pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f, 1});
  }
  return colors;
}

TEST(KitColors, TextsCanBeReadOnEverySurfaceThatIsMadeForThem) {
  const struct {
    std::vector<const char*> surfaces;
    std::vector<std::string_view> texts;
  } pairs[] = {
      {{"window.64", "card.32", "field.32", "input.32", "button_quiet.42"},
       {"ink", "faintInk", "navy", "crimson", "darkAmber", "jade", "sky", "violet", "darkGold"}},
      {{"panel.32"}, {"cream", "sand", "gold", "lightGold", "amber", "lightJade", "lightCrimson", "lightSky"}},
      {{"title.130-24-130-48", "tab.28"}, {"cream", "lightGold", "white"}},
  };
  constexpr float Enough = 4.5f;
  auto named = [](std::string_view name) {
    Color color;
    EXPECT_TRUE(theme::ReadColor(name, color)) << name;
    return color;
  };
  for (auto& [surfaces, texts] : pairs)
    for (const char* surface : surfaces)
      for (const Color& ground : ColorsOf(surface))
        for (std::string_view text : texts)
          ASSERT_GE(theme::Contrast(named(text), ground), Enough) << text << " on " << surface;
  for (const char* tag : {"navy", "crimson", "darkAmber", "jade", "sky", "violet", "darkGold", "faintInk"})
    EXPECT_GE(theme::Contrast(named("white"), named(tag)), Enough) << "white on a tag of " << tag;
}

struct KitClicker : Component {
  Task Work() {
    ++started;
    co_await Seconds(1);
  }
  int started = 0;
};

TEST_F(KitTest, AClickStartsNoSecondTaskAndEndsWithItsOwner) {
  Button* button = Make(R"({"template": "UI/Kit/Button"})").Get<Button>();
  auto* clicker = stage.world.Create<KitClicker>("Clicker");
  int clicks = 0;
  clicker->OnClick(button, &KitClicker::Work);
  clicker->OnClick(button, [&] { ++clicks; });
  stage.Tap(*button);
  stage.Tap(*button);
  EXPECT_EQ(clicker->started, 1);
  stage.Wait(1.1);
  stage.Tap(*button);
  EXPECT_EQ(clicker->started, 2);
  clicker->StopTasks();
  stage.Tap(*button);
  EXPECT_EQ(clicker->started, 3) << "a task that was cut off holds nothing up";
  clicker->gameObject().Destroy();
  stage.Step();
  stage.Tap(*button);
  EXPECT_EQ(clicks, 4);
}

}  // namespace
}  // namespace velden
