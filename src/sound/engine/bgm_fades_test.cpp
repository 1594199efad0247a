#include "sound/engine/bgm_fades.h"

#include <gmock/gmock.h>

#include "basics/utility.h"
#include "sound/engine/volume_envelope.h"
#include "sound/testing/sound_stage.h"
#include "sound/testing/test_sounds.h"

namespace velden {
namespace {

TEST(BgmFadesTest, MusicFades) {
  SoundStage stage;
  PlayToneAsMusic();
  Ptr fade = stage.world.Create<Utility::BgmFadeOutBehaviour>("");
  fade->FadeOut(1);
  stage.Wait(0.9);
  EXPECT_TRUE(fade);
  stage.Wait(0.2);
  EXPECT_FALSE(fade);
  fade = stage.world.Create<Utility::BgmFadeOutBehaviour>("");
  fade->FadeOut(0);
  stage.Step();
  EXPECT_FALSE(fade);

  int ended = 0;
  stage.world.Create<Utility::BgmVolumeFade>("")->Play(0, -96, 1, false, [&] { ++ended; });
  stage.Wait(0.5);
  EXPECT_NEAR(Audio::GetAudioManager()->GetVolume(0), -6, 0.5);  // half as loud
  stage.Wait(0.6);
  EXPECT_EQ(Audio::GetAudioManager()->GetVolume(0), -96);
  EXPECT_EQ(ended, 1);
}

TEST(VolumeEnvelopeTest, AnEnvelopeShapesASound) {
  SoundStage stage;
  VolumeEnvelope envelope{.attackTime = 0.1f,
                          .decayTime = 0.2f,
                          .releaseTime = 0.5f,
                          .sustainRate = 0.25f,
                          .sustainLevel = 0.5f,
                          .attackSpeed = 10,
                          .decaySpeed = 5,
                          .releaseSpeed = 2};
  auto levelAt = [&](double time) {
    stage.Step(1, time - static_cast<double>(envelope.timer));
    envelope.Update();
    return envelope.envelope;
  };
  EXPECT_NEAR(levelAt(0.05), 0.5, 0.001);
  EXPECT_NEAR(levelAt(0.2), 0.75, 0.001);
  EXPECT_NEAR(levelAt(0.3), 0.5, 0.001);
  EXPECT_NEAR(levelAt(1.3), 0.25, 0.001);
  VolumeEnvelope released = envelope;
  EXPECT_EQ(levelAt(2.4), 0);
  EXPECT_TRUE(envelope.hasEnded);

  envelope = released;
  envelope.StartRelease();
  EXPECT_NEAR(levelAt(0.25), 0.125, 0.001);
  EXPECT_FALSE(envelope.hasEnded);
  EXPECT_EQ(levelAt(0.6), 0);
  EXPECT_TRUE(envelope.hasEnded);
}

}  // namespace
}  // namespace velden
