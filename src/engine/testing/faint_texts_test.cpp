#include "engine/testing/faint_texts.h"

#include <gmock/gmock.h>

#include "engine/draw/picture.h"
#include "engine/objects/templates.h"
#include "engine/testing/stage.h"

namespace velden {
namespace {

using Gray = std::uint8_t;

// A gray screen, with strokes of another gray in every second column.
Picture Painted(Gray ground, Gray strokes) {
  Picture picture(1080, 1920);
  for (int y = 0; y < picture.height; ++y)
    for (int x = 0; x < picture.width; ++x) std::fill_n(picture.At(x, y), 3, x % 2 ? strokes : ground);
  return picture;
}

TEST(FaintTextsTest, ATextIsHeldAgainstWhatLiesBehindItsStrokes) {
  struct {
    const char *text, *group;
    Gray ground, strokes, opposite;
    bool isFaint;
  } cases[] = {
      {R"({"text": "あ", "color": "#404040"})", "{}", 240, 64, 191, false},
      {R"({"text": "あ", "color": "#404040"})", "{}", 110, 64, 191, true},
      {R"({"text": "あ", "color": "#404040"})", "{}", 150, 64, 191, true},
      {R"({"text": "あ", "color": "#404040", "fontSize": 72})", "{}", 150, 64, 191, false},
      {R"({"text": "あ", "color": "#40404080"})", "{}", 240, 152, 215, true},
      {R"({"text": "あ", "color": "#404040"})", "{}", 70, 250, 250, false},  // another one is seen there
      {R"({"text": "あ", "color": "#404040", "style": {"outlineWidth": 2}})", "{}", 110, 64, 191, false},
      {R"({"text": "あ", "color": "#404040"})", R"({"Button": {"interactable": false}})", 110, 64, 191, false},
      {R"({"text": "あ", "color": "#f0f0f0"})", "{}", 200, 240, 190, false},  // a sparkle lies over it
  };
  for (auto& [text, group, ground, strokes, opposite, isFaint] : cases) {
    Stage stage;
    String content = String(R"({"children": {"G": {"components": GROUP, "children": {
        "T": {"rect": {}, "components": {"TextElement": TEXT}}}}}})");
    content = content.Replace("GROUP", group).Replace("TEXT", text);
    Templates::Create(Templates::Parse("S", content.str()), stage.canvas);
    stage.Step();
    int drawn = 0;
    auto faint = FaintTexts(Painted(ground, strokes), [&] { return Painted(ground, drawn++ ? opposite : ground); });
    EXPECT_THAT(faint, testing::SizeIs(isFaint)) << text << " on " << int{ground};
  }
}

}  // namespace
}  // namespace velden
