#include <gmock/gmock.h>

#include "engine/assets/shipped.h"
#include "frame/testing/game_stage.h"
#include "master/battle/motions.h"
#include "models/character/model_states.h"
#include "models/sound/audio_timeline_player.h"
#include "models/sound/screen_sounds.h"
#include "models/timeline/staged_action.h"
#include "models/timeline/staged_action_asset.h"
#include "sound/testing/test_sounds.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class TimelineSoundTest : public testing::Test {
 protected:
  static GameObject* WithSounds(GameObject* model, const char* set) {
    auto* player = model->Add<SoundPlayer>();
    player->SetSounds(Shipped::Load<ModelSounds>(String("Sound/SrqrSetting/") + set));
    player->RegisterTables();
    return model;
  }
  // An action of one second with these sound clips.
  static StagedAction& Play(const std::string& clips, const TimelineCast& cast) {
    Ref<StagedActionAsset> asset;
    ReadAsset({"tl_test", "action", "a test",
               R"({"motTimelineAsset": {"duration": 1, "tracks": [
      {"name": "ライダー"}, {"name": "サウンド用タイムライン", "clips": [{"start": 0, "duration": 1, "control": {}}]}]},
      "snTimelineAsset": {"duration": 1, "tracks": [{"name": "SE", "clips": [)" +
                   clips + "]}]}}"},
              asset);
    StagedAction* info = StagedActions::CreateAction(asset, cast);
    info->Play();
    return *info;
  }

  GameStage stage;
  GameObject* rider = WithSounds(stage.world.New("pl_001_001"), "Rider/pl_001_001/pl_001_001");
  GameObject* weapon = WithSounds(rider->NewChild("one001"), "Weapon/one/one001/one001");
  GameObject* monster = WithSounds(stage.world.New("mo_0001_D"), "Monster/mo_0001/mo_0001");
};

TEST_F(TimelineSoundTest, EachCategoryFindsItsModelOnceInEachPass) {
  Audio::GetAudioManager()->FootstepsType = FOOTSTEPS_TYPE::FS_02_LAWN;
  const char* clips = R"({"start": 0.2, "modelSound": [{"playCategory": "WEAPON", "reqNo": 1},
    {"playCategory": "MONSTER", "reqNo": 2}, {"playCategory": "COMMON", "reqNo": 3, "isMute": true}]},
    {"start": 0.6, "modelSound": [{"playCategory": "RIDER_FOOTSTEPS", "reqNo": 10}]})";
  Play(clips, {.rider = rider, .wrapMode = TimelineWrap::LOOP});
  Play(clips, {.rider = rider, .isMute = true, .wrapMode = TimelineWrap::LOOP});
  stage.Wait(0.5);
  EXPECT_THAT(stage.TakeSounds(), ElementsAre("one001 1"));
  stage.Wait(0.3);
  EXPECT_EQ(Audio::GetAudioManager()->LogEntries().back().soundNumber, 11);
  stage.Wait(0.6);
  EXPECT_THAT(stage.TakeSounds(), ElementsAre("pl_001_001 10", "one001 1"));
}

TEST_F(TimelineSoundTest, ASoundMayBelongToOneLookOfItsModelAndBeFadedOutByItsTrack) {
  auto set = New<ModelSounds>();
  set->SetTable(AUDIO_CATEGORY::MONSTER, ToneTable(R"({"elements": [{}]})", R"({"reqNo": 1, "free00": 1})"));
  auto* player = monster->Get<SoundPlayer>();
  player->SetSounds(set);
  player->RegisterTables();
  monster->Add<ModelStates>()->StateIndex = 0;
  auto& action = Play(R"({"start": 0, "modelSound": [{"playCategory": "MONSTER", "reqNo": 1},
    {"playCategory": "MONSTER", "reqNo": 2, "playStateName": "怒り"}]})",
                      {.rider = rider, .monster = monster});
  stage.Wait(0.2);
  EXPECT_THAT(stage.TakeSounds(), ElementsAre("mo_0001_D 1"));
  for (const char* track : {"Other", "SE"}) {
    EXPECT_TRUE(player->IsSounding(1, AUDIO_CATEGORY::MONSTER));
    action.gameObject().GetInChildren<AudioTimelinePlayer>().front()->FadeOutTrack(track);
    stage.Step(2);
  }
  EXPECT_FALSE(player->IsSounding(1, AUDIO_CATEGORY::MONSTER));
}

TEST_F(TimelineSoundTest, TheGamesOwnSkillIsHeardInItsAttribute) {
  auto skill = Shipped::Load<StagedActionAsset>("Monster/mo_0001/data/timeline/waza/m_1011/tl_mo_0001_waza_m_1011");
  StagedActions::CreateAction(skill, {.monster = monster, .attribute = EnumSkillAttributeChange::FIRE})->Play();
  stage.Wait(2);
  EXPECT_THAT(stage.TakeSounds(), ElementsAre("mo_0001_D 1", "mo_0001_D 2", "mo_0001_D 2", "mo_0001_D 8"));
  EXPECT_EQ(Audio::GetAudioManager()->LogEntries().back().audioID.id01, 2008);
}

TEST_F(TimelineSoundTest, AScreensClipIsHeardOnceInAPlayOrByItsTimeInEachPass) {
  for (bool isByTime : {false, true}) {
    auto* timeline = stage.world.Create<TimelinePlayer>("screen");
    timeline->Stop();
    timeline->gameObject().Add<SoundPlayer>();
    timeline->gameObject().Add<TimelineSoundSettings>()->hearsClipsByTime = isByTime;
    timeline->wrap = TimelineWrap::LOOP;
    timeline->SetAsset(TimelineAsset::Parse(
        R"({"duration": 1, "tracks": [{"clips": [{"start": 0.5, "sound": [{"reqNo": 4}, {"reqNo": 5, "isMute": true}]}]}]})"));
    timeline->Play();
    stage.Wait(0.4);
    EXPECT_THAT(stage.TakeSounds(), IsEmpty());
    stage.Wait(1.3);
    EXPECT_EQ(stage.TakeSounds(), std::vector<std::string>(isByTime ? 2 : 1, "screen 4"));
    timeline->gameObject().Destroy();
  }
}

}  // namespace
}  // namespace velden
