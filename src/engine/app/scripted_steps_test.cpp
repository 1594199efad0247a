#include "engine/app/scripted_steps.h"

#include <gmock/gmock.h>

#include "engine/app/finder.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/input_field.h"
#include "engine/ui/input_dispatcher.h"

namespace velden {
namespace {

class ScriptedStepsTest : public testing::Test {
 protected:
  ScriptedStepsTest() {
    Log::OnMessage().Add([this](LogKind, const String& text) { log += text.str(); });
    canvas->Add<Canvas>();
  }
  // Plays all steps as the app would. Returns the names of the pictures.
  std::vector<std::string> Play(const char* text, int frames = 100) {
    steps = ScriptedSteps::Start(text);
    std::vector<std::string> pictures;
    while (frames-- > 0 && !steps->IsOver()) {
      FrameInput input;
      steps->AddInputTo(input);
      Input::Feed(input);
      world.Frame(0.5);
      if (String picture = steps->TakePicturePath(); !picture.IsNull()) pictures.push_back(picture.str());
    }
    return pictures;
  }
  World world;
  GameObject* canvas = world.New("Canvas");
  ScriptedSteps* steps = nullptr;
  std::string log;
};

TEST_F(ScriptedStepsTest, PlayTheApp) {
  auto* button = canvas->NewChild("Buttons")->NewChild("OK")->Add<Button>();
  auto* field = canvas->NewChild("Field")->Add<InputField>();
  field->transform().anchoredPosition = {0, 300};
  canvas->Find("Buttons")->SetActive(false);
  int taps = 0;
  button->onClick.Add([&] { ++taps; });
  struct Opener : Component {  // the button comes later, and the steps wait for it
    void Update() override {
      if (gameObject().world().frame == 5) gameObject().Find("Buttons")->SetActive(true);
    }
  };
  canvas->Add<Opener>();
  EXPECT_THAT(Play("# opens\nsave a.png\ntap Buttons/OK\n\ntap Field\ntype りんご\nwait 2\nsave b c.png\nquit\ntap OK"),
              testing::ElementsAre("a.png", "b c.png"));
  EXPECT_EQ(taps, 1);
  EXPECT_EQ(field->Text(), "りんご");
  EXPECT_TRUE(steps->IsOver());
  EXPECT_FALSE(steps->HasFailed()) << log;
}

TEST_F(ScriptedStepsTest, SayWhatCanNotBeDone) {
  canvas->NewChild("Below")->Add<Button>();
  canvas->NewChild("Above")->Add<Button>();
  const std::pair<const char*, const char*> cases[] = {
      {"tap Nothing", "it is not there"},  {"tap Below", "it is covered by Canvas/Above"},
      {"wait long", "a number of frames"}, {"drag Above 10", "two numbers"},
      {"jump", "expected: tap"},
  };
  for (auto& [text, reason] : cases) {
    log.clear();
    Play(text);
    EXPECT_TRUE(steps->HasFailed()) << text;
    EXPECT_THAT(log, testing::HasSubstr(reason)) << text;
  }
}

}  // namespace
}  // namespace velden
