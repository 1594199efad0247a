#include "frame/input/toggles.h"

#include <gmock/gmock.h>

#include "engine/objects/templates.h"
#include "engine/testing/stage.h"
#include "engine/ui/image.h"
#include "sound/audio.h"

namespace velden {
namespace {

using testing::ElementsAre;

GameObject* MakeToggle(Stage& stage, const char* text) {
  return Templates::Create(Templates::Parse("test", text), stage.canvas);
}

TEST(TogglesTest, ASlideToggleSoundsOnlyWhenThePlayerChangesIt) {
  Stage stage;
  auto* toggle = MakeToggle(stage, R"({"components": {"UiSlideToggleBaseController": {}}})")->Get<SlideSwitch>();
  std::vector<bool> told;
  toggle->WhenSwitched([&](bool on) { told.push_back(on); });
  int sounds = Audio::RequestedSounds().Count();
  toggle->SetIsOnSilently(true);
  EXPECT_EQ(stage.TextOf("_dispText"), "ON");
  EXPECT_EQ(stage.Get<Slider>("_slider").Value(), 1);
  EXPECT_EQ(Audio::RequestedSounds().Count(), sounds);
  toggle->SetIsOn(true);
  stage.Tap("_toggle");
  EXPECT_EQ(stage.TextOf("_dispText"), "OFF");
  EXPECT_EQ(stage.Get<Slider>("_slider").Value(), 0);
  ASSERT_EQ(Audio::RequestedSounds().Count(), sounds + 1);
  EXPECT_EQ(Audio::RequestedSounds()[sounds], "SeSystemRequest 4");
  EXPECT_THAT(told, ElementsAre(true, false));
}

TEST(TogglesTest, ASlideToggleMayLackItsSwitch) {
  Stage stage;
  auto* toggle =
      MakeToggle(stage, R"({"components": {"UiSlideToggleBaseController": {"_toggle": null}}})")->Get<SlideSwitch>();
  toggle->WhenSwitched([](bool) {});
  toggle->SetIsOnSilently(true);
  EXPECT_FALSE(toggle->isOn());
}

TEST(TogglesTest, OthersFollowTheToggleBesideThem) {
  Stage stage;
  GameObject* object = MakeToggle(stage, R"({
    "components": {
      "Toggle": {"isOn": true},
      "ToggleColor": {"targetGraphics": ["Mark", "Text"], "onColor": "#ff0000", "offColor": "#0000ff"},
      "ToggleObject": {"onObject": "On", "offObject": "Off"},
      "ToggleImage": {"offGraphic": "Shade"},
      "ToggleTextColorChange": {"_text": "Name", "_offColor": "#00ff00"}
    },
    "children": {
      "Mark": {"components": {"Image": {}}}, "Text": {"components": {"TextElement": {}}},
      "On": {}, "Off": {},
      "Shade": {"components": {"Image": {}}}, "Name": {"components": {"TextElement": {}}}
    }
  })");
  auto& toggle = *object->Get<Toggle>();
  auto expect = [&](bool isOn) {
    for (const char* name : {"Mark", "Text"})
      EXPECT_EQ(object->Find(name)->Get<Graphic>()->color.value, isOn ? (Color{1, 0, 0, 1}) : (Color{0, 0, 1, 1}));
    EXPECT_EQ(object->Find("On")->activeSelf(), isOn);
    EXPECT_EQ(object->Find("Off")->activeSelf(), !isOn);
    EXPECT_EQ(object->Find("Shade")->Get<Image>()->enabled(), !isOn);
    EXPECT_EQ(object->Find("Name")->Get<Graphic>()->color.value,
              isOn ? (Color{1, 228 / 255.0f, 0, 1}) : (Color{0, 1, 0, 1}));
  };
  stage.Step();
  expect(true);
  toggle.SetIsOn(false);
  stage.Step();
  expect(false);
  toggle.SetIsOnWithoutNotify(true);  // only who looks each frame notices
  stage.Step();
  EXPECT_FALSE(object->Find("On")->activeSelf());
  object->Get<ToggleColor>()->Refresh();
  object->Get<ToggleObject>()->Refresh();
  object->Get<ToggleImage>()->Refresh();
  expect(true);
  object->Get<ToggleTextColor>()->ResetColor();
  EXPECT_EQ(object->Find("Name")->Get<Graphic>()->color.value, (Color{0, 1, 0, 1}));
}

}  // namespace
}  // namespace velden
