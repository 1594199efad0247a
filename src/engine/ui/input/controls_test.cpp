#include <gmock/gmock.h>

#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/testing/stage.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/dropdown.h"
#include "engine/ui/input/slider.h"
#include "engine/ui/input/toggle.h"

namespace velden {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

class ControlsTest : public testing::Test {
 protected:
  template <class T>
  T* New(const char* name, Vector2 place = {}, Vector2 size = {300, 60}) {
    GameObject* object = stage.canvas->NewChild(name);
    object->transform.anchoredPosition = place;
    object->transform.sizeDelta = size;
    return object->Add<T>();
  }
  Stage stage;
};

TEST_F(ControlsTest, AButtonWithoutATemplateCanBeReadAndPressed) {
  int clicks = 0;
  New<Button>("_okButton")->onClick.Add([&] { ++clicks; });
  EXPECT_THAT(stage.Texts(), ElementsAre("okButton"));
  stage.Tap("_okButton");
  stage.Tap("okButton");  // found by its label
  EXPECT_EQ(clicks, 2);
}

TEST_F(ControlsTest, AnImageThatBecomesAButtonKeepsItsLook) {
  Image* image = New<Image>("Banner");
  Button* button = image->gameObject().Add<Button>();
  EXPECT_EQ(button->targetGraphic.get(), image);
  EXPECT_THAT(stage.Texts(), IsEmpty());
}

TEST_F(ControlsTest, ABarredButtonShowsItAndDoesNothing) {
  Button* button = New<Button>("Buy");
  int clicks = 0;
  button->onClick.Add([&] { ++clicks; });
  auto* group = stage.canvas->Add<CanvasGroup>();
  struct {
    bool interactable, groupInteractable;
  } cases[] = {{false, true}, {true, false}, {false, false}};
  for (auto& [own, above] : cases) {
    button->interactable = own;
    group->interactable = above;
    stage.Tap("Buy");
    EXPECT_EQ(button->state(), SelectableState::DISABLED);
    EXPECT_EQ(clicks, 0);
  }
  button->interactable = true;
  group->interactable = true;
  stage.Tap("Buy");
  EXPECT_EQ(clicks, 1);
}

TEST_F(ControlsTest, AStateFadesInAndOut) {
  Button* button = New<Button>("Buy");
  stage.Press("Buy");
  EXPECT_EQ(button->state(), SelectableState::PRESSED);
  float first = button->targetGraphic->stateColor.r;
  EXPECT_LT(first, 1);
  EXPECT_GT(first, button->pressedColor->r);
  stage.world.timeScale = 0;  // buttons must react even while the game is frozen
  stage.Wait(0.2);
  EXPECT_EQ(button->targetGraphic->stateColor, button->pressedColor.value);
  stage.Release();
  stage.Wait(0.2);
  EXPECT_EQ(button->targetGraphic->stateColor, Color());
}

TEST_F(ControlsTest, APressedSpriteGivesWayToTheImagesOwnAlsoToANewOne) {
  Button* button = New<Button>("Buy");
  auto* image = button->Get<Image>();
  auto up = velden::New<Sprite>(), down = velden::New<Sprite>(), sold = velden::New<Sprite>();
  button->transition = SelectableTransition::SPRITE;
  button->pressedSprite = down;
  image->sprite = up;
  stage.Press("Buy");
  EXPECT_EQ(image->sprite, down);
  stage.Release();
  stage.Step();
  EXPECT_EQ(image->sprite, up);
  stage.Press("Buy");
  image->sprite = sold;
  stage.Release();
  stage.Step();
  EXPECT_EQ(image->sprite, sold);
}

TEST_F(ControlsTest, AStateMayBeAnAnimation) {
  Button* button = New<Button>("Buy");
  auto* animator = button->gameObject().Add<Animator>();
  button->transition = SelectableTransition::ANIMATION;
  stage.Press("Buy");
  stage.Step();
  EXPECT_TRUE(animator->IsIn("Pressed"));
  button->interactable = false;
  stage.Step(2);
  EXPECT_TRUE(animator->IsIn("Disabled"));
}

TEST_F(ControlsTest, ATemplatesLookIsNotAddedTo) {
  Templates::Create(Templates::Parse("test", R"({
    "components": {"Image": {}, "Toggle": {"isOn": true, "checkmark": "Mark", "transition": "NONE"}},
    "children": {"Mark": {"components": {"Image": {}}}, "Text": {"components": {"TextElement": {"text": "音楽"}}}}
  })"),
                    stage.canvas)
      ->name = "Music";
  EXPECT_THAT(stage.Texts(), ElementsAre("音楽"));
  EXPECT_TRUE(stage.Get<Image>("Mark").enabled());
  stage.Tap("Music");
  EXPECT_FALSE(stage.Get<Toggle>("Music").IsOn());
  EXPECT_FALSE(stage.Get<Toggle>("Music").checkmark->enabled());
}

TEST_F(ControlsTest, AToggleTellsEveryChangeOnce) {
  Toggle* toggle = New<Toggle>("Sound");
  std::vector<bool> told;
  toggle->onValueChanged.Add([&](bool on) { told.push_back(on); });
  stage.Tap("Sound");
  EXPECT_TRUE(toggle->IsOn());
  EXPECT_TRUE(toggle->checkmark->enabled());
  toggle->SetIsOn(true);
  toggle->SetIsOn(false);
  toggle->SetIsOnWithoutNotify(true);
  EXPECT_THAT(told, ElementsAre(true, false));
}

TEST_F(ControlsTest, OfAGroupsTogglesOneIsOn) {
  auto* group = New<ToggleGroup>("Tabs");
  std::vector<std::string> told;
  std::vector<Toggle*> tabs;
  for (const char* name : {"A", "B"}) {
    Toggle* tab = New<Toggle>(name, {0, 100.0f * static_cast<float>(tabs.size())});
    tab->group.Set(group);
    tab->onValueChanged.Add([&told, name](bool on) { told.push_back(std::string(name) + (on ? " on" : " off")); });
    tabs.push_back(tab);
  }
  stage.Tap(*tabs[0]);
  stage.Tap(*tabs[1]);
  stage.Tap(*tabs[1]);  // the last toggle can't be switched off
  EXPECT_THAT(told, ElementsAre("A on", "A off", "B on"));
  EXPECT_EQ(group->Active(), tabs[1]);
  group->allowSwitchOff = true;
  stage.Tap(*tabs[1]);
  EXPECT_EQ(group->Active(), nullptr);
}

TEST_F(ControlsTest, ASliderFollowsTheFingerWithinItsRange) {
  Slider* slider = New<Slider>("Volume", {0, 0}, {200, 40});
  slider->maxValue = 10;
  slider->wholeNumbers = true;
  std::vector<float> told;
  slider->onValueChanged.Add([&](float value) { told.push_back(value); });
  stage.Step();
  stage.Press("Volume");
  stage.Move({62, 0});
  stage.Move({500, 0});
  stage.Release();
  EXPECT_THAT(told, ElementsAre(5, 8, 10));
  slider->SetValue(-3);
  EXPECT_EQ(slider->Value(), 0);
  stage.Step();
  EXPECT_EQ(slider->fill->transform().Size().x, 0);
  slider->minValue = 2;
  EXPECT_EQ(slider->Value(), 2);
}

TEST_F(ControlsTest, AFillThatHasHardlyBegunIsAsLongAsThick) {
  Slider* slider = New<Slider>("Progress", {0, 0}, {200, 40});
  for (auto [value, size] : {std::pair{0.05f, Vector2{40, 40}}, {0.5f, {100, 40}}, {0.0f, {0, 40}}}) {
    slider->SetValue(value);
    stage.Step();
    EXPECT_EQ(slider->fill->transform().Size(), size) << value;
  }
}

TEST_F(ControlsTest, AHandleDoesNotJumpUnderTheFinger) {
  auto* bar = New<Scrollbar>("Bar", {0, 0}, {40, 200});
  bar->direction = TrackDirection::TOP_TO_BOTTOM;
  bar->SetWithoutNotify(0, 0.5f);
  stage.Step();
  stage.PressAt(stage.MiddleOf("Bar") + Vector2{0, 20});  // on the handle, off its middle
  EXPECT_EQ(bar->Value(), 0);
  stage.Move({0, -50});
  EXPECT_FLOAT_EQ(bar->Value(), 0.5f);
}

TEST_F(ControlsTest, ADropdownOffersItsOptionsAboveAllElse) {
  Dropdown* dropdown = New<Dropdown>("Kind", {0, 200});
  New<Button>("Below", {0, 130});
  std::vector<int> told;
  dropdown->onValueChanged.Add([&](int value) { told.push_back(value); });
  dropdown->SetValue(2);  // there is nothing to choose yet
  dropdown->SetOptions({"火", "水", "風"});
  EXPECT_EQ(stage.TextOf("Kind"), "火");

  stage.Tap("Kind");
  stage.Tap("Item 1: 水");
  stage.Step();
  EXPECT_FALSE(dropdown->IsShown());
  EXPECT_EQ(stage.TextOf("Kind"), "水");
  dropdown->SetValue(9);
  EXPECT_EQ(stage.TextOf("Kind"), "風");

  stage.Tap("Kind");
  stage.PressAt({5, 5});  // beside it
  stage.Release();
  EXPECT_FALSE(dropdown->IsShown());
  dropdown->SetOptions({"雷"});
  EXPECT_EQ(dropdown->Value(), 2);  // the index is kept
  EXPECT_THAT(told, ElementsAre(1, 2));
  EXPECT_THAT(stage.Texts(), Not(Contains("水")));
  dropdown->Show();  // the world may end with an open list
}

}  // namespace
}  // namespace velden
