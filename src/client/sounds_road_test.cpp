// The sounds of a scene end with it.
#include <gmock/gmock.h>

#include "client/testing/raid_ways.h"
#include "client/testing/sound_watch.h"
#include "economy/stamina/parts/stamina_pool.h"
#include "frame/scenes/scene_opening.h"
#include "sound/audio.h"

namespace velden {
namespace {

using testing::IsEmpty;

class SoundsRoad : public RaidWays {
 protected:
  static bool IsLanternHumming() {
    return Audio::TowerSoundPlayer()->IsSounding(SoundNumbers::SndTower::SND_TOWER_LANTERN_PUSHLOOP);
  }
  static std::uint64_t LatestMusicOrder() {  // the number of the piece that began last
    std::uint64_t latest = 0;
    for (auto& voice : Audio::GetAudioManager()->StreamVoices())
      if (voice.isInUse && voice.isBgm) latest = std::max(latest, voice.startOrder);
    return latest;
  }
};

TEST_F(SoundsRoad, TheLanternFallsSilentWhenAnErrorEndsTheWalk) {
  StartInTower(5, 0, [](auto&, auto&) {});
  SoundWatch watch;
  Touch("_crossingButton");
  WaitUntil(IsLanternHumming);
  app->server.OnOthers([&](const FakeCall& call) {
    if (!call.path.ends_with("tower/stamina/buy")) return app->server.Answer(call);
    return FakeAnswer{.status = 400, .body = R"({"code": 1, "name": "エラー", "message": "だめ", "action": 4})"};
  });
  SpendWithoutButton(StaminaPool::Exploration.Buy(1));
  Touch("タイトル");
  WaitForScene("Title");
  app->stage.Wait(2);
  EXPECT_THAT(watch.Faults(), IsEmpty());
  EXPECT_TRUE(IsMusicPlaying("title"));
  Touch("画面をタッチしてスタート");
  WaitForScene("Home");
  app->stage.Wait(2);
  EXPECT_THAT(watch.Faults(), IsEmpty());
  EXPECT_TRUE(IsMusicPlaying("home"));
}

TEST_F(SoundsRoad, TheTowersMusicBeginsWithItsSceneAndPlaysOnThroughTheOthers) {
  StartInTower(5, 0, [](auto&, auto&) {});
  WaitFor("_crossingButton");
  const std::uint64_t piece = LatestMusicOrder();
  EXPECT_TRUE(IsMusicPlaying("map"));
  for (const char* scene : {"TowerLog", "TowerRanking"}) {
    LoadScene(nullptr, scene, {.isInHistory = true});
    WaitForScene(scene);
    app->stage.Wait(2);
    app->stage.PressBack();
    WaitForScene("Tower");
    WaitFor("_crossingButton");
    app->stage.Wait(2);
    EXPECT_EQ(LatestMusicOrder(), piece) << scene;
  }
}

}  // namespace
}  // namespace velden
