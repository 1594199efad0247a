#include <gmock/gmock.h>

#include "engine/objects/completes.h"
#include "engine/objects/fields.h"
#include "engine/objects/world.h"

namespace velden {
namespace {

using testing::ElementsAre;

// Notes what the engine calls, in order.
struct Diary : Component {
  static inline std::vector<std::string> entries;
  void Note(const char* what) { entries.push_back(gameObject().name.str() + " " + what); }
  void Created() override { Note("created"); }
  void Enabled() override { Note("enabled"); }
  void FirstFrame() override { Note("first"); }
  void Update() override {
    Note("update");
    if (failing) throw std::runtime_error("no luck");
  }
  void Animate() override { Note("animate"); }
  void LateUpdate() override { Note("late"); }
  void Disabled() override { Note("disabled"); }
  void Destroyed() override { Note("destroyed"); }

  Task Steps(int count) {
    for (int i = 0; i < count; ++i) {
      Note("step");
      co_await NextFrame();
    }
    Note("done");
  }
  Task WaitFor(StartedTask other) {
    co_await other;
    Note("went on");
  }
  Task WaitForEndOf(StartedTask other) {
    co_await other.AnyEnd();
    Note("went on");
  }
  Task SeeThrough(Task other) { Note(co_await Completes(this, std::move(other)) ? "saw its end" : "saw it fail"); }
  struct Hold {
    Diary* diary;
    ~Hold() { diary->Note("let go"); }
  };
  Task Holding(Ptr<GameObject> also) {
    Hold hold{this};
    while (also) co_await NextFrame();
    Note("never with its object gone");
  }
  Task SwitchingOff(int framesBefore) {
    for (int i = 0; i < framesBefore; ++i) co_await NextFrame();
    Hold hold{this};
    gameObject().SetActive(false);
    co_await NextFrame();
    Note("never on an object that is off");
  }
  Task Failing() {
    co_await NextFrame();
    throw std::runtime_error("inner");
  }
  Task Catching() {
    try {
      co_await Failing();
    } catch (const std::exception& error) {
      Note(error.what());
    }
  }
  bool failing = false;
};

class ObjectsTest : public testing::Test {
 protected:
  ObjectsTest() { Diary::entries.clear(); }
  std::vector<std::string> Said() { return std::exchange(Diary::entries, {}); }
  World world;
};

TEST_F(ObjectsTest, FrameKeepsItsOrder) {
  auto* diary = world.Create<Diary>("a");
  world.Post([&] { diary->Note("posted"); });
  diary->StartTask(diary->Steps(1));
  world.Frame(0.1);
  EXPECT_THAT(Said(), ElementsAre("a created", "a enabled", "a step", "a posted", "a first", "a update", "a done",
                                  "a animate", "a late"));
  diary->gameObject().Destroy();
  world.Frame(0.1);
  EXPECT_THAT(Said(), ElementsAre("a update", "a animate", "a late", "a disabled", "a destroyed"));
}

TEST_F(ObjectsTest, OneThatThrowsDoesNotStopTheOthers) {
  std::vector<std::string> heard;
  Log::OnMessage().Add([&](LogKind, const String& text) { heard.push_back(text.str()); });
  world.Create<Diary>("a")->failing = true;
  world.Create<Diary>("b");
  world.Frame(0.1);
  Said();
  world.Frame(0.1);
  EXPECT_THAT(Said(), ElementsAre("a update", "b update", "a animate", "b animate", "a late", "b late"));
  EXPECT_THAT(heard, ElementsAre(testing::StartsWith("a: Diary update: no luck\n  at "),
                                 testing::StartsWith("a: Diary update: no luck\n  at ")));
}

TEST_F(ObjectsTest, SwitchedOffObjectsRestAndTheirTasksEnd) {
  auto* outer = world.New("outer");
  auto* diary = outer->NewChild("a")->Add<Diary>();
  world.Frame(0.1);
  diary->StartTask(diary->Holding(&diary->gameObject()));
  Said();
  outer->SetActive(false);
  world.Frame(0.1);
  EXPECT_THAT(Said(), ElementsAre("a let go", "a disabled"));
  outer->SetActive(true);
  world.Frame(0.1);
  EXPECT_THAT(Said(), ElementsAre("a enabled", "a update", "a animate", "a late"));
}

TEST_F(ObjectsTest, ATaskEndsWithTheStepInWhichItSwitchesItsObjectOff) {
  for (int framesBefore : {0, 1}) {
    auto* diary = world.Create<Diary>("a");
    StartedTask run = diary->StartTask(diary->SwitchingOff(framesBefore));
    for (int i = 0; i < framesBefore; ++i) world.Frame(0.1);
    Said();
    EXPECT_TRUE(run.IsOver()) << framesBefore;
    world.Frame(0.1);
    EXPECT_THAT(Said(), ElementsAre()) << framesBefore;
  }
}

TEST_F(ObjectsTest, WaitingForAnotherTaskGoesOnInTheSameFrame) {
  auto* diary = world.Create<Diary>("a");
  diary->SetEnabled(false);
  Said();
  StartedTask first = diary->StartTask(diary->Steps(2));
  diary->StartTask(diary->WaitFor(first));
  world.Frame(0.1);
  world.Frame(0.1);
  EXPECT_THAT(Said(), ElementsAre("a step", "a step", "a done", "a went on"));
}

TEST_F(ObjectsTest, ATaskCutOffCutsOffWhatWaitsForIt) {
  auto* diary = world.Create<Diary>("a");
  auto* other = world.Create<Diary>("b");
  diary->SetEnabled(false);
  other->SetEnabled(false);
  StartedTask first = diary->StartTask(diary->Holding(&diary->gameObject()));
  StartedTask second = other->StartTask(other->WaitFor(first));
  Said();
  first.Stop();
  EXPECT_TRUE(second.IsOver());
  EXPECT_THAT(Said(), ElementsAre("a let go"));
}

TEST_F(ObjectsTest, WhatWaitsForATasksEndGoesOnAlsoWhereItFails) {
  auto* diary = world.Create<Diary>("a");
  diary->SetEnabled(false);
  Said();
  diary->StartTask(diary->WaitForEndOf(diary->StartTask(diary->Failing())));
  EXPECT_THAT(Said(), ElementsAre());
  world.Frame(0.1);
  EXPECT_THAT(Said(), ElementsAre("a went on"));
  diary->StartTask(diary->SeeThrough(diary->Failing()));
  diary->StartTask(diary->SeeThrough(diary->Steps(0)));
  world.Frame(0.1);
  EXPECT_THAT(Said(), testing::UnorderedElementsAre("a done", "a saw it fail", "a saw its end"));
}

TEST_F(ObjectsTest, ATaskThatCantBeginIsCutOff) {
  auto* off = world.Create<Diary>("off");
  auto* other = world.Create<Diary>("other");
  off->gameObject().SetActive(false);
  Said();
  StartedTask second = other->StartTask(other->WaitFor(off->StartTask(off->Steps(1))));
  EXPECT_TRUE(second.IsOver());
  EXPECT_THAT(Said(), ElementsAre()) << "nothing was done that could be waited for";
}

TEST_F(ObjectsTest, ATaskEndsWithTheObjectWhoseMemberItIs) {
  auto* holder = world.Create<Diary>("holder");
  auto* runner = world.Create<Diary>("runner");
  Ptr<GameObject> gone = &holder->gameObject();
  StartedTask run = runner->StartTask(holder->Steps(100));
  world.Frame(0.1);
  holder->gameObject().Destroy();
  world.Frame(0.1);
  EXPECT_FALSE(gone);
  EXPECT_THROW(gone->SetActive(true), NullReference);
  Said();
  world.Frame(0.1);
  EXPECT_TRUE(run.IsOver());
  EXPECT_THAT(Said(), ElementsAre("runner update", "runner animate", "runner late"));
}

Task CountFrames(Ref<int> frames) {
  for (;; co_await NextFrame()) ++*frames;
}
struct LateStarter : Component {
  void Destroyed() override { StartTask(CountFrames(frames)); }
  Ref<int> frames = New<int>(0);
};
TEST_F(ObjectsTest, ATaskBegunInAnEndCallDoesNotOutliveIt) {
  auto* starter = world.Create<LateStarter>("a");
  Ref<int> frames = starter->frames;
  starter->gameObject().Destroy();
  for (int i = 0; i < 3; ++i) world.Frame(0.1);
  EXPECT_EQ(*frames, 1);
}

TEST_F(ObjectsTest, AnInnerFailureIsThrownWhereItIsWaitedFor) {
  auto* diary = world.Create<Diary>("a");
  diary->SetEnabled(false);
  Said();
  diary->StartTask(diary->Catching());
  world.Frame(0.1);
  EXPECT_THAT(Said(), ElementsAre("a inner"));
}

TEST_F(ObjectsTest, ASceneChangeWaitsForTheNextFrame) {
  world.buildScene = [](World& w, const Scene& scene) { w.New(scene.name + "Root"); };
  std::string changes;
  world.onActiveSceneChanged.Add([&](Scene from, Scene to) { changes += from.name.str() + ">" + to.name.str() + " "; });
  world.New("kept")->KeepAcrossScenes();
  world.LoadScene("Title");
  EXPECT_FALSE(world.Find("TitleRoot"));
  world.Frame(0.1);
  world.LoadScene("Home");
  EXPECT_TRUE(world.Find("TitleRoot"));
  world.Frame(0.1);
  EXPECT_TRUE(world.Find("kept") && world.Find("HomeRoot") && !world.Find("TitleRoot"));
  EXPECT_EQ(changes, ">Title Title>Home ");
}

TEST_F(ObjectsTest, TimeStandsStillForGameTimeOnly) {
  world.timeScale = 0;
  world.Frame(0.5);
  EXPECT_EQ(world.time, 0);
  EXPECT_EQ(world.unscaledTime, 0.5);
}

struct Named : Component {
  Part<Diary> part{this, "_part"};
  OptionalPart<Diary> missing{this, "_missing"};
  PartList<Diary> rows{this, "_rows", 2};
};
TEST_F(ObjectsTest, PartsThatNoTemplateGivesAreCreated) {
  auto* named = world.Create<Named>("n");
  EXPECT_EQ(named->part->gameObject().name, "_part");
  EXPECT_EQ(named->rows[1]->gameObject().name, "_rows1");
  EXPECT_FALSE(named->missing);
  EXPECT_THROW(named->missing->Note("x"), NullReference);
}

TEST_F(ObjectsTest, RectanglesFollowTheirAnchors) {
  auto* outer = world.New("outer");
  outer->transform.isRect = true;
  outer->transform.sizeDelta = {200, 100};
  auto& inner = outer->NewChild("inner")->transform;
  inner.Stretch(10, 20, 30, 40);
  EXPECT_EQ(inner.Size(), (Vector2{170, 30}));
  EXPECT_EQ(inner.Position(), (Vector3{-5, 5, 0}));
  inner.pivot = {0, 0};
  inner.Stretch(10, 20, 30, 40);
  EXPECT_EQ(inner.Position(), (Vector3{-90, -10, 0}));
  inner.SetSize({50, 50});
  EXPECT_EQ(inner.Size(), (Vector2{50, 50}));
  inner.SetPosition({1, 2, 3});
  EXPECT_EQ(inner.Position(), (Vector3{1, 2, 3}));
}

struct Counter {
  int value = 0;
};
constinit Global<Counter> counter;
TEST(GlobalTest, IsFreshInEachWorld) {
  for (int i = 0; i < 2; ++i) {
    World world;
    EXPECT_EQ(++counter->value, 1);
  }
}

TEST(Objects, WhatHasHadItsEndCallIsNotSwitchedOnAgain) {
  struct Lamp : Component {
    void Enabled() override { ++*switchedOn; }
    Ref<int> switchedOn = New<int>(0);
  };
  struct Switch : Component {
    void Disabled() override { lamp->SetActive(true); }
    Ptr<GameObject> lamp;
  };
  World world;
  auto* lamp = world.Create<Lamp>("Lamp");
  Ref<int> switchedOn = lamp->switchedOn;
  world.Create<Switch>("Switch")->lamp = &lamp->gameObject();
  world.LoadScene("Next");
  world.Frame(0.1);
  EXPECT_EQ(*switchedOn, 1);
}

}  // namespace
}  // namespace velden
