#include <gmock/gmock.h>

#include <filesystem>

#include "engine/assets/shipped.h"
#include "engine/objects/templates.h"
#include "frame/resources/message.h"
#include "frame/settings/sound_settings_panel.h"
#include "frame/testing/game_stage.h"
#include "storage/local_record.h"
#include "storage/local_save_manager.h"
#include "storage/records/home_records.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Sound = Audio;

class SoundSettingTest : public testing::Test {
 protected:
  SoundSettingTest() {
    std::filesystem::create_directories(LocalSaveManager::SavePath().str());
    Message::SetMessageAsset(MessageSheet::OPTION, Shipped::Load<MessageAsset>("message/jpn/OPTION_msg"));
  }
  void Open() {
    panel.Init();
    stage.Step(3);
    stage.TakeSounds();
  }
  float Volume(int type) const { return Sound::GetAudioManager()->GetVolume(type); }
  GameStage stage;
  GameObject* screen = Templates::Create("UI/Kit/Screen", stage.canvas);
  SoundSettingsPanel& panel =
      *Templates::Create<SoundSettingsPanel>("UI/Option/Prefab/SoundSetting", screen->FindDeep("Body"));
};

TEST_F(SoundSettingTest, ChangesAreHeardAtOnceAndSavedOrTakenBack) {
  SaveLocal(OptionLocalData{.VolumeBGM = -4, .VolumeVoice = -20, .IsMuteSE = true});
  Open();
  Open();
  stage.Look("sound_setting");
  EXPECT_EQ(panel.DecibelsOf(SoundSettingsPanel::BGM), -3);
  EXPECT_FALSE(panel.HasChanged());

  stage.Tap("_soundSettingSlider1");
  EXPECT_EQ(Volume(AudioMixerManager::VOLUME_TYPE_VOICE), -9);
  stage.Tap("_soundMuteSettingToggle2");
  stage.Tap("_soundMuteSettingToggle3");
  stage.Tap("_soundSettingSlider0");
  EXPECT_THAT(stage.TakeSounds(), ElementsAre("OptionSeAudioObject 1", "OptionSeAudioObject 2"));
  EXPECT_EQ(Volume(AudioMixerManager::VOLUME_TYPE_SYSTEM), -80);
  EXPECT_TRUE(panel.HasChanged());

  panel.Save();
  auto saved = LoadLocal<OptionLocalData>();
  EXPECT_TRUE(saved->VolumeVoice == -9 && saved->VolumeSE == -3 && saved->IsMuteSystem && !saved->IsMuteSE);
  panel.TakeBack();
  EXPECT_EQ(Volume(AudioMixerManager::VOLUME_TYPE_VOICE), -20);
  EXPECT_EQ(Volume(AudioMixerManager::VOLUME_TYPE_SE), -80);
  EXPECT_THAT(stage.TakeSounds(), IsEmpty());
}

TEST_F(SoundSettingTest, MovingAMutedSliderUnmutesItSilently) {
  SaveLocal(OptionLocalData{.IsMuteSE = true});
  Open();
  stage.Get<Slider>("_soundSettingSlider2").SetValue(3);
  EXPECT_EQ(Volume(AudioMixerManager::VOLUME_TYPE_SE), -20);
  EXPECT_THAT(stage.TakeSounds(), IsEmpty());
  EXPECT_TRUE(panel.DiffersFromDefaults());
  panel.ChooseDefaults();
  EXPECT_FALSE(panel.DiffersFromDefaults());
}

}  // namespace
}  // namespace velden
