#include <gmock/gmock.h>

#include "boot/frame_rate_meter.h"
#include "boot/resolution_chooser.h"
#include "engine/motion/camera.h"
#include "engine/space/view.h"
#include "engine/testing/fake_server.h"
#include "engine/ui/canvas.h"
#include "frame/platform/eco_performance_manager.h"
#include "master/riders/riders.h"
#include "master/testing/fill_table.h"
#include "net/codec/codec.h"
#include "net/connection.h"
#include "net/log_records.h"
#include "state/testing/game.h"
#include "storage/assets/asset_bundle_manager.h"
#include "storage/numbered_settings.h"

namespace velden {
namespace {

using testing::ElementsAre;
using Quality = EcoPerformanceManager::FrameRateQuality;
using Grade = ScreenResolution;

class EcoPerformanceTest : public testing::Test, protected Game {
 protected:
  EcoPerformanceTest() {
    eco->gameObject().KeepAcrossScenes();
    world.scenePath = [](const String& name) { return name; };
  }
  static std::vector<std::int32_t> Stored() {
    auto stored = NumberedSettings::Load("user_eco_setting.dat");
    return stored ? std::vector<std::int32_t>(stored->integers.begin(), stored->integers.end())
                  : std::vector<std::int32_t>();
  }
  static void Store(std::initializer_list<std::int32_t> integers) {
    auto stored = NumberedSettings::Make(0, static_cast<std::int32_t>(integers.size()));
    std::int32_t place = 0;
    for (std::int32_t integer : integers) stored->SetInteger(place++, integer);
    NumberedSettings::Save("user_eco_setting.dat", stored);
  }
  Ptr<EcoPerformanceManager> eco = EcoPerformanceManager::Instance();
};

TEST_F(EcoPerformanceTest, TimesByName) {
  EcoPerformanceStopWatch& watch = eco->StopWatch;
  watch.StartStopWatch("load");
  world.Frame(0.002);
  watch.StartStopWatch("load");
  EXPECT_EQ(watch.EndStopWatch("load"), 20'000);
  EXPECT_EQ(watch.EndStopWatch("load"), 0);
}

TEST_F(EcoPerformanceTest, BeginsInTheMiddleAndKeepsWhatThePlayerChose) {
  eco->LoadSettings();
  EXPECT_EQ(world.targetFrameRate, 30);
  EXPECT_EQ(eco->ScreenResolutionHeight(), 1280);
  EXPECT_FALSE(eco->IsDeviceMeasured());
  EXPECT_THAT(Stored(), ElementsAre()) << "the first save writes it";

  eco->SetFrameRate(Quality::HIGH);
  {
    PerformanceHold hold(Quality::LOW, Grade::VERY_LOW);
    EXPECT_EQ(world.targetFrameRate, 20);
    EXPECT_TRUE(EcoPerformanceManager::IsEcoMode(eco->Resolution));
    eco->SetResolution(Grade::HIGH);
    EXPECT_EQ(eco->Resolution, Grade::VERY_LOW) << "the choice waits";
  }
  EXPECT_EQ(world.targetFrameRate, 60);
  EXPECT_EQ(eco->Resolution, Grade::HIGH);
  eco->Save();
  EXPECT_THAT(Stored(), ElementsAre(0, 3, 0, 0));
}

TEST_F(EcoPerformanceTest, TheNewestHoldCountsAndAnOlderOneComesBackWithItsEnd) {
  eco->LoadSettings();
  std::optional<PerformanceHold> saver(std::in_place, Quality::LOW, Grade::VERY_LOW);
  {
    PerformanceHold film(Quality::HIGH);
    EXPECT_EQ(world.targetFrameRate, 60);
    EXPECT_EQ(eco->Resolution, Grade::VERY_LOW) << "it has no wish for it";
  }
  EXPECT_EQ(world.targetFrameRate, 20);
  EXPECT_EQ(eco->Resolution, Grade::VERY_LOW);

  PerformanceHold measuring(Quality::HIGH, Grade::MIDDLE_HIGH);
  saver.reset();
  EXPECT_EQ(world.targetFrameRate, 60);
  EXPECT_EQ(eco->Resolution, Grade::MIDDLE_HIGH);
}

TEST_F(EcoPerformanceTest, ReadsAnyFile) {
  Store({99, -5});
  eco->LoadSettings();
  EXPECT_EQ(eco->Resolution, Grade::MIDDLE);
  EXPECT_EQ(eco->FrameRate, Quality::MIDDLE);
  EXPECT_EQ(eco->DefaultResolution(), Grade::MIDDLE);
}

TEST_F(EcoPerformanceTest, TellsWhoDrawsUntilTheirSceneEnds) {
  std::vector<std::string> told;
  for (bool isOfScene : {true, false})
    eco->WhenResolutionChanges(
        {[&told, isOfScene](Grade grade) { told.push_back((isOfScene ? "scene " : "run ") + NameOf(grade).str()); },
         isOfScene});
  Interface::SetScreenSize(1080, 2340);
  world.Frame(0.01);
  eco->SetResolution(Grade::LOW);
  EXPECT_THAT(std::exchange(told, {}), ElementsAre("scene LOW", "run LOW"));
  world.LoadScene("Next");
  world.Frame(0.01);
  eco->SetResolution(Grade::MIDDLE);
  EXPECT_THAT(told, ElementsAre("run MIDDLE"));
  EXPECT_EQ(eco->ScreenResolutionWidth(), 590);
}

TEST_F(EcoPerformanceTest, CountsFrames) {
  auto* counter = world.Create<FrameRateMeter>("counter");
  world.Frame(0.01);
  counter->Start(0.5f);
  for (int i = 0; i < 30; ++i) {
    EXPECT_EQ(counter->FrameRate, 0);
    world.Frame(0.5001 / 30);
  }
  EXPECT_EQ(counter->FrameRate, 60);
  for (int i = 0; i < 20; ++i) world.Frame(0.026);
  EXPECT_EQ(counter->FrameRate, 38.5);
  counter->Stop();
  for (int i = 0; i < 20; ++i) world.Frame(1);
  EXPECT_EQ(counter->FrameRate, 38.5);
}

TEST_F(EcoPerformanceTest, AFasterScreenIsNoReasonForAWorsePicture) {
  eco->LoadSettings();
  auto* checker = world.Create<ResolutionChooser>("checker");
  struct {
    float rate;
    Grade grade;
  } cases[] = {{0, Grade::LOW},
               {15, Grade::LOW},
               {15.1f, Grade::MIDDLE_LOW},
               {30, Grade::MIDDLE_LOW},
               {45, Grade::MIDDLE},
               {45.1f, Grade::MIDDLE_HIGH},
               {60, Grade::MIDDLE_HIGH},
               {60.1f, Grade::MIDDLE_HIGH},
               {144, Grade::MIDDLE_HIGH}};
  for (auto& c : cases) {
    checker->ChooseFor(c.rate);
    EXPECT_EQ(eco->Resolution, c.grade) << c.rate;
  }
}

TEST_F(EcoPerformanceTest, MeasuresTheDeviceOnce) {
  FakeServer server;
  server.On("kpi/resolution_auto_set", FakeAnswer{});
  Connection::state->apiHost = server.Url();
  eco->LoadSettings();
  auto* checker = world.Create<ResolutionChooser>("checker");
  AssetBundleManager::readsContent = true;
  FillFromContent<MasterRider, MasterRiderResource>();
  StartedTask measuring = checker->StartTask(checker->MeasureAndChoose());
  for (int i = 0; i < 100 && world.targetFrameRate != 60; ++i) world.Frame(1 / 40.0);
  for (int i = 0; i < 40; ++i) world.Frame(1 / 40.0);
  EXPECT_EQ(eco->Resolution, Grade::MIDDLE_HIGH);
  ASSERT_EQ(Camera::All().size(), 2u) << "each skill has its own";
  std::vector<DrawItem> drawn;
  CollectDrawItems(*Camera::All().back(), View(*Camera::All().back()), drawn);
  std::size_t triangles = 0;
  for (const DrawItem& item : drawn) triangles += item.part.indexCount / 3;
  EXPECT_GT(triangles, 10'000u) << "the riders are in view";

  for (int i = 0; i < 200 && !measuring.IsOver(); ++i) world.Frame(1 / 40.0);
  EXPECT_TRUE(measuring.IsOver());
  EXPECT_EQ(eco->Resolution, Grade::MIDDLE);
  EXPECT_EQ(world.targetFrameRate, 30) << "whatever the device can do";
  EXPECT_TRUE(eco->IsDeviceMeasured());
  EXPECT_THAT(Stored(), ElementsAre(2, 1, 1, 2));
  for (int i = 0; i < 50 && server.calls.empty(); ++i) world.Frame(0.01);
  ASSERT_EQ(server.calls.size(), 1u);
  EXPECT_EQ(Decode<InputKpiResolutionAutoSet>(server.calls[0].body)->Fps, 40u);
  EXPECT_TRUE(Camera::All().empty());
  EXPECT_EQ(MasterRider::Instance().Count() + MasterRiderResource::Instance().Count(), 0);
}

TEST_F(EcoPerformanceTest, WithoutItsRiderTheMeasurementStaysDue) {
  eco->LoadSettings();
  AssetBundleManager::readsContent = true;
  FillFromContent<MasterRiderResource>();
  FillTable<MasterRider>("Id\nrider_nobody");
  auto* checker = world.Create<ResolutionChooser>("checker");
  StartedTask measuring = checker->StartTask(checker->MeasureAndChoose());
  for (int i = 0; i < 20; ++i) world.Frame(1 / 40.0);
  EXPECT_TRUE(measuring.IsOver());
  EXPECT_FALSE(eco->IsDeviceMeasured());
  EXPECT_EQ(eco->Resolution, Grade::MIDDLE);
  EXPECT_EQ(world.targetFrameRate, 30);
}

}  // namespace
}  // namespace velden
