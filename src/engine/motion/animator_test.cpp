#include "engine/motion/animator.h"

#include <gmock/gmock.h>

#include "engine/assets/content.h"
#include "engine/assets/shipped.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"

namespace velden {
namespace {

using testing::ElementsAre;

class AnimatorTest : public testing::Test {
 protected:
  Animator& Animated(const char* text = nullptr) {
    GameObject* window = world.New("Window");
    window->transform.isRect = true;
    auto* animator = window->Add<Animator>();
    if (!text) return *animator;
    animator->SetAnimation(New<Animation>(Animation::Read(text)));
    return *animator;
  }
  // The states that the updates of the next frames see.
  std::vector<std::string> Seen(Animator& animator, int frames, double seconds = 0.1) {
    std::vector<std::string> seen;
    for (int i = 0; i < frames; ++i) {
      world.Frame(seconds);
      seen.push_back(animator.CurrentState().name.str());
    }
    return seen;
  }
  World world;
};

TEST_F(AnimatorTest, WithoutAnimationWalksByTheUsualNames) {
  Animator& animator = Animated();
  EXPECT_TRUE(animator.IsIn("Wait"));
  animator.SetTrigger("In");
  EXPECT_THAT(Seen(animator, 3), ElementsAre("In", "Stay", "Stay"));
  animator.SetTrigger("Out");
  EXPECT_THAT(Seen(animator, 3), ElementsAre("Out", "Wait", "Wait"));
  animator.SetTrigger("LongPress");
  animator.ResetTriggers();
  animator.SetBool("Disable", true);
  EXPECT_THAT(Seen(animator, 1), ElementsAre("Wait"));
  animator.Play("TumbLongPress");
  EXPECT_TRUE(animator.IsIn("TumbLongPress"));
  EXPECT_EQ(animator.CurrentState().normalizedTime, 1);
  EXPECT_THAT(Seen(animator, 2), ElementsAre("TumbLongPress", "TumbLongPress"));
  EXPECT_EQ(animator.Parameter("Disable"), 1);
}

constexpr const char* WindowAnimation = R"({
  "start": "Wait",
  "parameters": {"Locked": true, "Count": 0},
  "on": {"In": "In", "Out & !Locked": "Out", "Count > 2": {"to": "Full", "blend": 0.5}},
  "states": {
    "Wait": {"tracks": {"": {"alpha": 0}}},
    "In": {"tracks": {"": {"alpha": {"0": 0, "1": 1, "ease": "LINEAR"}, "move": {"0": [0, 40], "1": [0, 0], "ease": "LINEAR"}},
                      "Title": {"active": {"0": false, "0.5": true}, "sprite": {"0": "first", "0.5": "second"}}},
           "events": {"0": "begins", "0.5": "half", "1": "ends"}, "then": "Stay"},
    "Stay": {"length": 0.5, "loop": true, "events": {"0.2": "blink"}},
    "Out": {"tracks": {"": {"alpha": {"0": 1, "1": 0}}}, "then": "Wait"},
    "Full": {"tracks": {"": {"scale": 2, "rotation": 90}}}
  }})";

TEST_F(AnimatorTest, MovesPropertiesAndCallsEventsInTime) {
  Animator& animator = Animated(WindowAnimation);
  GameObject& window = animator.gameObject();
  GameObject* title = window.NewChild("Title");
  auto* picture = title->Add<Image>();
  std::vector<std::string> events;
  animator.onEvent.Add([&](const String& name) { events.push_back(name.str()); });
  auto* group = window.Get<CanvasGroup>();
  ASSERT_TRUE(group);
  EXPECT_EQ(group->alpha, 0) << "shown as it starts, before the first frame";

  window.transform.anchoredPosition = {5, 100};
  animator.SetTrigger("In");
  world.Frame(0.25);  // enters
  world.Frame(0.25);
  EXPECT_FLOAT_EQ(group->alpha, 0.25f);
  EXPECT_EQ(window.transform.anchoredPosition, (Vector2{5, 130}));
  EXPECT_FALSE(title->activeSelf());
  EXPECT_EQ(picture->spritePath.value, "first");
  window.transform.anchoredPosition += {10, 0};  // moved by somebody else meanwhile
  world.Frame(0.25);
  EXPECT_TRUE(title->activeSelf());
  EXPECT_EQ(picture->spritePath.value, "second");
  EXPECT_TRUE(picture->sprite);
  EXPECT_FLOAT_EQ(animator.CurrentState().normalizedTime, 0.5f);
  world.Frame(0.75);
  EXPECT_TRUE(animator.IsIn("Stay"));
  EXPECT_EQ(group->alpha, 1) << "the end, though no frame met it";
  EXPECT_THAT(events, ElementsAre("begins", "half", "ends"));
  world.Frame(0.25);
  world.Frame(0.5);
  world.Frame(0.1);
  EXPECT_THAT(events, ElementsAre("begins", "half", "ends", "blink", "blink"));
}

TEST_F(AnimatorTest, FollowsConditions) {
  Animator& animator = Animated(WindowAnimation);
  animator.SetTrigger("Out");
  EXPECT_THAT(Seen(animator, 1), ElementsAre("Wait")) << "locked";
  animator.SetBool("Locked", false);
  EXPECT_THAT(Seen(animator, 1), ElementsAre("Out")) << "the trigger had waited";
  animator.SetInteger("Count", 3);
  EXPECT_THAT(Seen(animator, 2), ElementsAre("Full", "Full"));
}

TEST_F(AnimatorTest, BlendsFromWhereItWas) {
  Animator& animator = Animated(WindowAnimation);
  Transform& place = animator.transform();
  place.rotation = Quaternion::FromEuler({0, 0, -30});
  animator.SetInteger("Count", 3);
  world.Frame(0.25);
  EXPECT_TRUE(animator.IsInTransition());
  world.Frame(0.25);
  EXPECT_NEAR(place.scale.x, 1.5, 0.001);
  EXPECT_NEAR(place.rotation.ToEuler().z, 30, 0.001) << "the short way round";
  world.Frame(0.5);
  EXPECT_FALSE(animator.IsInTransition());
  EXPECT_EQ(place.scale, (Vector3{2, 2, 2}));
  place.scale = {1, 1, 1};  // the animation stands still, so the element's owner may set it
  world.Frame(0.1);
  EXPECT_EQ(place.scale, (Vector3{1, 1, 1}));
}

TEST_F(AnimatorTest, ListenersMayPlayOn) {
  Animator& animator = Animated(WindowAnimation);
  animator.onEvent.Add([&](const String& name) {
    if (name == "half") animator.SetAnimation(nullptr);
    if (name == "begins") animator.gameObject().SetActive(false);
  });
  animator.Play("In");
  world.Frame(0.1);
  EXPECT_FALSE(animator.gameObject().activeSelf());
  animator.gameObject().SetActive(true);
  animator.Play("In", 0, 0.25f);
  world.Frame(0.5);
  EXPECT_THAT(Seen(animator, 1), ElementsAre("Wait"));
}

TEST_F(AnimatorTest, StandsInTemplates) {
  GameObject* window = Templates::Create(
      Templates::Parse("Popup", R"({"components": {"Animator": {"animation": "animations/popup"}}})"));
  EXPECT_EQ(window->Get<CanvasGroup>()->alpha, 0);
  window->Get<Animator>()->SetTrigger("In");
  world.Frame(0);
  world.Frame(0.3);
  EXPECT_EQ(window->Get<CanvasGroup>()->alpha, 1);
}

TEST_F(AnimatorTest, KeepsItsOwnTime) {
  Animator& animator = Animated(WindowAnimation);
  world.timeScale = 0;
  animator.Play("In");
  world.Frame(0.5);
  EXPECT_EQ(animator.CurrentState().normalizedTime, 0);
  animator.isUnscaledTime = true;
  animator.speed = 0.5;
  world.Frame(0.5);
  EXPECT_FLOAT_EQ(animator.CurrentState().normalizedTime, 0.25f);
  animator.Advance(0.25);
  EXPECT_FLOAT_EQ(animator.CurrentState().normalizedTime, 0.5f);
  animator.gameObject().SetActive(false);
  animator.gameObject().SetActive(true);
  EXPECT_TRUE(animator.IsIn("Wait"));
  EXPECT_EQ(animator.Get<CanvasGroup>()->alpha, 0);
}

TEST_F(AnimatorTest, ALoopKeepsItsPaceForAWeek) {
  Animator& animator = Animated(R"({"states": {"Wait": {"length": 4, "loop": true, "events": {"1": "blink"},
                                     "tracks": {"": {"alpha": {"0": 0, "4": 1, "ease": "LINEAR"}}}}}})");
  int blinks = 0;
  animator.onEvent.Add([&](const String&) { ++blinks; });
  constexpr float Day = 86'400;
  for (int day = 1; day <= 7; ++day) {
    animator.Advance(Day);
    blinks = 0;
    for (int frame = 0; frame < 120; ++frame) world.Frame(1.0 / 60);
    EXPECT_NEAR(animator.Get<CanvasGroup>()->alpha, 0.5, 0.01) << "on day " << day;
    EXPECT_EQ(blinks, 1) << "on day " << day;
    animator.Advance(2);
  }
}

TEST_F(AnimatorTest, BrokenTextsSayWhere) {
  const std::pair<const char*, const char*> cases[] = {
      {R"({"states": )", "parse error"},
      {R"([])", "an object"},
      {R"({"states": {}})", "without a state"},
      {R"({"states": {"In": {"then": "Stay"}}})", "In: there is no state \"Stay\""},
      {R"({"start": "X", "states": {"In": {}}})", "no state \"X\""},
      {R"({"states": {"In": {"tracks": {"A/B": {"alpha": {"x": 1}}}}}})", "In/A/B/alpha: \"x\" is no time"},
      {R"({"states": {"In": {"tracks": {"": {"alpha": {"1": 1, "0": 1}}}}}})", "the times do not go up"},
      {R"({"states": {"In": {"tracks": {"": {"alpha": {"0": 1, "1": [1, 2]}}}}}})", "not of one kind"},
      {R"({"states": {"In": {"tracks": {"": {"alpha": {}}}}}})", "without a value"},
      {R"({"states": {"In": {"loop": true}}})", "this length"},
      {R"({"states": {"In": {"on": {"Count > x": "In"}}}})", "a number"},
      {R"({"states": {"In": {"length": "long"}}})", "In"},
      {R"({"states": {"In": {"tracks": 3}}})", "an object"},
  };
  for (auto& [text, reason] : cases) {
    try {
      Animation::Read(text);
      ADD_FAILURE() << text;
    } catch (const std::exception& error) {
      EXPECT_THAT(error.what(), testing::HasSubstr(reason)) << text;
    }
  }
  std::string log;
  Log::OnMessage().Add([&](LogKind, const String& line) { log = line.str(); });
  Animator& animator = Animated();
  animator.gameObject().SetActive(false);
  animator.animation = "there/is/none";
  animator.gameObject().SetActive(true);
  EXPECT_THAT(log, testing::HasSubstr("there/is/none"));
  EXPECT_TRUE(animator.IsIn("Wait")) << "as if it had none";
}

// Whoever opens something waits for these states.
TEST_F(AnimatorTest, ShippedAnimationsComeAndGo) {
  for (std::string file : {"popup", "modal", "screen", "appear"}) {
    Animator& animator = Animated();
    animator.SetAnimation(Shipped::Load<const Animation>("animations/" + file));
    GameObject& window = animator.gameObject();
    for (int round = 0; round < 2; ++round) {
      animator.SetTrigger("In");
      for (int i = 0; i < 30; ++i) world.Frame(1.0 / 60);
      EXPECT_TRUE(animator.IsIn("Stay")) << file;
      EXPECT_EQ(window.Get<CanvasGroup>()->alpha, 1) << file;
      EXPECT_EQ(window.transform.anchoredPosition, Vector2()) << file;
      animator.SetTrigger("Out");
      for (int i = 0; i < 30; ++i) world.Frame(1.0 / 60);
      EXPECT_TRUE(animator.IsIn("Wait")) << file;
      EXPECT_EQ(window.Get<CanvasGroup>()->alpha, 0) << file;
    }
  }
}

}  // namespace
}  // namespace velden
