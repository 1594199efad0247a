#include "engine/objects/templates.h"

#include <gmock/gmock.h>

#include <fstream>

#include "engine/assets/content.h"
#include "engine/objects/world.h"
#include "engine/testing/temporary_folder.h"

namespace velden {
namespace {

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
namespace fs = std::filesystem;

struct Mark : Component {
  Setting<std::int32_t> number{this, "number", 1};
  Setting<Color> color{this, "color"};
};
VELDEN_COMPONENT(Mark)

struct Screen : Component {
  Part<Mark> titleText{this, "_titleText"};
  Part<Mark> named{this, "_named"};
  OptionalPart<Mark> extra{this, "_extra"};
  PartList<Mark> rows{this, "_rows", 1};
  Template<Mark> cell{this, "_cell"};
  Setting<String> caption{this, "caption", "none"};
  int numberAtBirth = 0;
  void Created() override { numberAtBirth = titleText->number; }
};
VELDEN_COMPONENT(Screen)

class TemplatesTest : public testing::Test {
 protected:
  TemplatesTest() {
    Content::SetRoot(folder);
    Log::OnMessage().Add([this](LogKind, const String& text) { heard.push_back(text.str()); });
  }
  ~TemplatesTest() {
    Content::SetRoot(root);
    fs::remove_all(folder);
  }
  void Write(const fs::path& name, std::string_view text) {
    fs::create_directories((folder / name).parent_path());
    std::ofstream(folder / name) << text;
  }
  const fs::path root = Content::Root();
  const TemporaryFolder home;
  const fs::path folder = home.path / "templates";
  World world;
  std::vector<std::string> heard;
};

TEST_F(TemplatesTest, FieldsTakeTheirPartsOrPlainOnes) {
  Write("UI/Shop/Screen.json", R"({
    "rect": "stretch",
    "components": {"Screen": {"_named": "Box/Deep", "caption": "x", "_cell": {"components": {"Mark": {"number": 9}}}}},
    "children": {
      "_titleText": {"rect": {"anchor": "top right", "size": [30, 10], "position": [-5, -5]},
                     "components": {"Mark": {"number": 7, "color": "#ff000080"}}},
      "Box": {"children": {"Deep": {"components": {"Mark": {}}}}},
      "_rows0": {}, "_rows1": {}
    }})");
  auto* screen = Templates::Create<Screen>("ui/shop/Screen");
  GameObject& object = screen->gameObject();
  EXPECT_EQ(screen->numberAtBirth, 7);
  EXPECT_EQ(&screen->titleText->gameObject(), object.Find("_titleText"));
  EXPECT_EQ(screen->titleText->color->a, 128 / 255.0f);
  EXPECT_EQ(&screen->named->gameObject(), object.Find("Box/Deep"));
  EXPECT_FALSE(screen->extra);
  EXPECT_EQ(screen->rows.Count(), 2);
  EXPECT_EQ(screen->caption, String("x"));
  EXPECT_EQ(object.name, String("Screen"));
  const Transform& corner = object.Find("_titleText")->transform;
  EXPECT_EQ(corner.anchorMin, (Vector2{1, 1}));
  EXPECT_EQ(corner.pivot, (Vector2{1, 1}));
  EXPECT_EQ(corner.Size(), (Vector2{30, 10}));

  EXPECT_EQ(screen->cell.Create(&object)->number, 9);
  auto* plain = Templates::Create<Screen>(PlainTemplate("plain"));
  EXPECT_EQ(plain->cell.Create(&plain->gameObject())->number, 1);
  EXPECT_TRUE(plain->titleText && plain->named && !plain->extra && plain->rows.Count() == 1);
  EXPECT_THAT(heard, IsEmpty());
}

TEST_F(TemplatesTest, OneTemplateLiesOverAnother) {
  Write("Window.json", R"({
    "active": false, "components": {"Screen": {"caption": "window", "_named": "Body"}},
    "children": {"Body": {"components": {"Mark": {"number": 1, "color": "#00ff00"}}}, "Shadow": {}}})");
  Write("Shop.json", R"({
    "children": {"Window": {"template": "Window", "active": true,
      "components": {"Screen": {"caption": "shop", "_extra": "Window/Body/New"}},
      "children": {"Body": {"components": {"Mark": {"number": 2}}, "children": {"New": {"components": {"Mark": {}}}}},
                   "Shadow": null}}}})");
  GameObject* window = Templates::Create("Shop")->Find("Window");
  auto* screen = window->Get<Screen>();
  EXPECT_TRUE(window->activeSelf());
  EXPECT_EQ(screen->caption, String("shop"));
  EXPECT_EQ(screen->named->number, 2);
  EXPECT_EQ(screen->named->color, (Color{0, 1, 0, 1}));
  EXPECT_EQ(&screen->extra->gameObject(), window->Find("Body/New"));
  EXPECT_FALSE(window->Find("Shadow"));
  EXPECT_THAT(heard, IsEmpty());
}

TEST_F(TemplatesTest, FieldsLookAtAnyDepthOfTheirOwnTemplateOnly) {
  Write("Cell.json", R"({"children": {"_extra": {"components": {"Mark": {}}}, "_named": {}}})");
  Write("Badge.json", R"({"children": {"value": {"components": {"Mark": {"number": 3}}}}})");
  Write("Shop.json", R"({"components": {"Screen": {}}, "children": {
    "Cell": {"template": "Cell", "children": {"_rows0": {"components": {"Mark": {"number": 2}}}}},
    "Inner": {"components": {"Screen": {"_named": null, "_rows": []}},
              "children": {"_titleText": {"components": {"Mark": {"number": 9}}}}},
    "Body": {"children": {"Row": {"children": {"_titleText": {"template": "Badge"}}}}}}})");
  auto* screen = Templates::Create<Screen>("Shop");
  EXPECT_EQ(screen->titleText->number, 3) << "the nearer one is the inner screen's";
  EXPECT_EQ(screen->rows[0]->number, 2);
  EXPECT_FALSE(screen->extra) << "the cell's own";
  EXPECT_THAT(Templates::StandInPaths(screen->gameObject()), ElementsAre("Shop/_named"));
  EXPECT_THAT(heard, IsEmpty());
}

TEST_F(TemplatesTest, ParametersAndSlotsReachThroughTemplates) {
  Write("Part.json", R"({"parameters": {"number": null, "color": "black"},
                        "components": {"Mark": {"number": "$number", "color": "$color"}}})");
  Write("RedPart.json", R"({"template": "Part", "with": {"color": "#ff0000", "number": 4}})");
  Write("Frame.json", R"({"parameters": {"count": 5}, "slots": {"Body": "Window/Body"}, "children": {
    "Window": {"children": {"Body": {"template": "RedPart", "with": {"number": "$count"}}, "Shadow": {}}},
    "Plain": {"template": "Part"}}})");
  Write("Shop.json", R"({"template": "Frame", "with": {"count": 6}, "children": {
    "Body": {"children": {"New": {"template": "RedPart", "with": {"color": "white 50%"}}}}, "Window/Shadow": null}})");
  GameObject* shop = Templates::Create("Shop");
  auto mark = [&](const char* path) {
    Mark& found = *shop->Find(path)->Get<Mark>();
    return std::pair(found.number.value, found.color.value);
  };
  EXPECT_EQ(mark("Window/Body"), std::pair(6, Color{1, 0, 0, 1}));
  EXPECT_EQ(mark("Window/Body/New"), std::pair(4, Color{1, 1, 1, 0.5f}));
  EXPECT_EQ(mark("Plain"), std::pair(1, Color{0, 0, 0, 1}));
  EXPECT_FALSE(shop->Find("Window/Shadow"));
  EXPECT_THAT(heard, IsEmpty());
}

TEST_F(TemplatesTest, MistakesNameTheirFileAndPlace) {
  Write("Self.json", R"({"template": "Self"})");
  Write("Twins.json", R"({"children": {"a": {"template": "Twins"}, "b": {"template": "Twins"}}})");
  std::string deep;
  for (int i = 0; i < 100'000; ++i) deep += R"({"children":{"a":)";
  const std::tuple<std::string, std::string, std::string> cases[] = {
      {"{\n  \"components\": {", "Bad", "line 2"},
      {"[1, 2]", "Bad", "is an object"},
      {deep, "Bad", "levels inside"},
      {R"({"template": "Self"})", "Bad", "begins as itself"},
      {R"({"children": {"a": {"template": "Twins"}, "b": {"template": "Twins"}}})", "Bad", "contains itself"},
      {R"({"children": {"a": {"template": "None"}}})", "Bad: a", "None"},
      {R"({"children": {"a": {"components": {"Marc": {}}}}})", "Bad: a", "Marc"},
      {R"({"children": {"a": {"components": {"Mark": {"numbr": 1}}}}})", "Bad: a", "numbr"},
      {R"({"children": {"a": {"components": {"Mark": {"number": 1e30}}}}})", "Bad: a", "Mark.number"},
      {R"({"components": {"Screen": {"_named": "Nobody"}}})", "Bad", "Nobody"},
      {R"({"components": {"Screen": {"_named": "."}}})", "Bad", "Screen._named"},
      {R"({"rect": "middle"})", "Bad", "middle"},
      {R"({"rect": {"size": [1, 2, 3]}})", "Bad", "rect"},
      {R"({"rect": {"anchor": [0, 0, 1, "1"]}})", "Bad", "rect"},
      {R"({"children": {"a": 5}})", "Bad", "5"},
      {R"({"components": 5})", "Bad", "components"},
      {R"({"activ": true})", "Bad", "activ"},
      {R"({"children": {"a": {"with": {"labl": 1}}}})", "Bad: a", "labl"},
      {R"({"components": {"Mark": {"number": "$count"}}})", "Bad", "no parameter"},
      {R"({"components": {"Mark": {"color": "inc"}}})", "Bad", "inc"},
      {R"({"components": {"Mark": {"color": "ink 50"}}})", "Bad", "ink 50"},
      {R"({"children": {"Nobody/a": {}}})", "Bad", "Nobody"},
      {R"({"width": "wide"})", "Bad", "wide"},
  };
  for (auto& [text, place, reason] : cases) {
    SCOPED_TRACE(text.substr(0, 80));
    heard.clear();
    TemplateFile file = Templates::Parse("Bad", text);
    if (file.root) Templates::Create(file);
    EXPECT_THAT(heard, testing::Contains(AllOf(HasSubstr(place), HasSubstr(reason))));
  }
  EXPECT_TRUE(Templates::Create("../Bad"));
  EXPECT_THAT(heard, testing::Contains(HasSubstr("../Bad")));
}

TEST_F(TemplatesTest, ScenesAreKnownByName) {
  Write("scenes/Home/HomeTop.json", R"({"children": {
    "Canvas": {"rect": "stretch", "components": {"Screen": {"_named": "Other"}}}, "Other": {"components": {"Mark": {}}}}})");
  Write("scenes/Title/Title.json", R"({"components": {"Screen": {}}})");
  Templates::ProvideScenes(world);
  world.LoadScene("HomeTop");
  world.Frame(0.1);
  EXPECT_EQ(world.activeScene().path, String("scenes/Home/HomeTop.json"));
  EXPECT_EQ(&world.Find("Canvas")->Get<Screen>()->named->gameObject(), world.Find("Other"));
  world.LoadScene("Title");
  world.Frame(0.1);
  EXPECT_TRUE(world.Find("Canvas/Title")->Get<Screen>()->titleText);
  EXPECT_FALSE(world.Find("Other"));
  EXPECT_THAT(heard, IsEmpty());
  Write("scenes/Title/Endless.json", R"({"children": {"a": {"template": "scenes/Title/Endless"}}})");
  world.LoadScene("Endless");
  world.Frame(0.1);
  EXPECT_THAT(std::exchange(heard, {}), ElementsAre(HasSubstr("scenes/Title/Endless")));
  world.LoadScene("Nowhere");
  world.Frame(0.1);
  EXPECT_THAT(heard, ElementsAre(HasSubstr("Nowhere")));
}

}  // namespace
}  // namespace velden
