// Mistakes that are easily made with the kit. Each must fail the screen's Look.
#include <gtest/gtest-spi.h>

#include "engine/objects/templates.h"
#include "engine/testing/stage.h"
#include "engine/ui/text_element.h"
#include "frame/resources/message.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

void ShowInKit(Stage& stage, const std::string& body) {
  std::string text = R"({"template": "UI/Kit/Screen", "children": {"Body": {"children": {)" + body + "}}}}";
  Templates::Create(Templates::Parse("Careless", text), stage.canvas);
}

// `count` elements of one template, named A, B and so on.
std::string SeveralOf(int count, const std::string& element) {
  std::string all;
  for (int i = 0; i < count; ++i)
    all += Format("{0}\"{1}\": {2}", i ? "," : "", std::string(1, 'A' + i), element).str();
  return all;
}

TEST(CarelessScreenTest, ALookFindsEachMistake) {
  const std::string button = R"({"template": "UI/Kit/Button", "with": {"label": "はい"}})";
  std::string story;
  for (int i = 0; i < 40; ++i) story += "とても長い話がつづきます。";
  auto withStory = [&](const std::string& kit, const std::string& parameter, const std::string& more = "") {
    return R"("A": {"template": "UI/Kit/)" + kit + R"(", "with": {")" + parameter + R"(": ")" + story + "\"}" + more +
           "}";
  };
  struct {
    std::string body, fault;
  } cases[] = {
      {SeveralOf(24, button), "X reaches beyond the screen"},
      {R"("Row": {"template": "UI/Kit/Row", "children": {)" + SeveralOf(6, button) + "}}", "reaches beyond the screen"},
      {SeveralOf(2, R"({"template": "UI/Kit/Button", "floating": true, "rect": {"size": [400, 120]}})"), "B overlaps"},
      {withStory("Button", "label"), "doesn't fit"},
      {withStory("Label", "text"), "doesn't fit"},
      {withStory("Value", "label"), "doesn't fit"},
      {withStory("Text", "text", R"(, "height": 100)"), "doesn't fit"},
      {R"("A": {"template": "UI/Kit/Text", "with": {"text": "たまご🥚"}})", "characters that no font has: 🥚"},
      {R"("A": {"template": "UI/Kit/Icon", "with": {"sprite": "UI/Icon/Atlas/nothing"}})", "there is no sprite"},
      {R"("A": {"template": "UI/Kit/Buton"})", "there is no template"},
  };
  for (auto& each : cases) {
    SCOPED_TRACE(each.body.substr(0, 100));
    Stage stage;
    ShowInKit(stage, each.body);
    EXPECT_NONFATAL_FAILURE(stage.Look("careless"), each.fault);
  }
}

TEST(CarelessScreenTest, ALookFindsAMissingMessage) {
  Stage stage;
  ShowInKit(stage, R"("A": {"template": "UI/Kit/Text"})");
  stage.Look("careless");
  stage.Get<TextElement>("A").text = Message::Get(MessageSheet::COMMON, "NO_SUCH_KEY");
  EXPECT_NONFATAL_FAILURE(stage.Look("careless"), "COMMON:NO_SUCH_KEY");
}

TEST(CarelessScreenTest, ALookFindsASpriteThatCodeAskedForInVain) {
  for (const char* path : {"UI/Icon/Atlas/nothing", "UI/Nowhere/Atlas/nothing", "UI/Nowhere/Image/nothing"}) {
    SCOPED_TRACE(path);
    Stage stage;
    ResourceLoading::FetchSprite(path, [](Ref<Sprite>) {});
    EXPECT_NONFATAL_FAILURE(stage.Look("careless"), "there is no sprite");
    stage.canvas->Add<Component>()->StartTask(ResourceLoading::LoadSprite(path).IgnoringResult());
    EXPECT_NONFATAL_FAILURE(stage.Look("careless"), "there is no sprite");
  }
}

}  // namespace
}  // namespace velden
