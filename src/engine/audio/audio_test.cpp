#include <gtest/gtest.h>

#include "engine/audio/audio_mixer.h"
#include "engine/audio/audio_source.h"
#include "engine/audio/audio_system.h"
#include "engine/objects/world.h"
#include "engine/testing/listening.h"

namespace velden {
namespace {

Ref<AudioClip> OggClip(std::string bytes) {
  return AudioClip::FromOgg("clip", std::make_shared<const std::string>(std::move(bytes)));
}
const std::string& LongTone() {
  static const std::string bytes = EncodeOgg(Tone(440, 7));
  return bytes;
}

// With a device and without.
class AudioTiming : public testing::TestWithParam<bool> {
 protected:
  AudioTiming() {
    if (GetParam()) AudioSystem::OpenLoopback();
  }
  void Pass(double seconds) {
    if (GetParam())
      Listen(seconds);
    else
      for (long frames = std::lround(seconds * 60); frames > 0; --frames) world.Frame(1 / 60.0);
  }
  World world;
  AudioSource* source = world.Create<AudioSource>("source");
};
INSTANTIATE_TEST_SUITE_P(Audio, AudioTiming, testing::Bool());

TEST_P(AudioTiming, ASoundEndsAfterItsDelayPausesAndLengthAtItsPitch) {
  world.timeScale = 0;
  source->clip = OggClip(EncodeOgg(Tone(440, 2)));
  source->pitch = 2;
  source->Play(0.5);
  Pass(0.4);
  EXPECT_TRUE(source->IsPlaying());
  EXPECT_EQ(source->Time(), 0);
  Pass(0.6);
  source->Pause();
  Pass(3);
  EXPECT_FALSE(source->HasEnded());
  EXPECT_NEAR(source->Time(), 1, 0.1);
  source->Resume();
  Pass(0.4);
  EXPECT_FALSE(source->HasEnded());
  Pass(0.2);
  EXPECT_TRUE(source->HasEnded());
}

TEST_P(AudioTiming, AStreamLoopsSeeksAndEnds) {
  source->clip = OggClip(LongTone());
  ASSERT_TRUE(source->clip->IsStreamed());
  source->loop = true;
  source->Play();
  Pass(8);
  EXPECT_NEAR(source->Time(), 1, 0.05);
  source->loop = false;
  source->SetTime(6);
  Pass(0.9);
  EXPECT_NEAR(source->Time(), 6.9, 0.05);
  Pass(0.2);
  EXPECT_TRUE(source->HasEnded());
}

TEST_P(AudioTiming, ALoopMayBeginAfterAnIntroduction) {
  source->clip = OggClip(EncodeOgg(Tone(440, 7), 1, "144000"));
  source->loop = true;
  source->Play();
  Pass(8);
  EXPECT_NEAR(source->Time(), 4, 0.05);
  Pass(4);
  EXPECT_NEAR(source->Time(), 4, 0.05);
  for (const char* absurd : {"-3", "335999", "336000", "99999999999999999999", "soon"})
    EXPECT_EQ(OggClip(EncodeOgg(Tone(440, 7), 1, absurd))->loopStart, 0) << absurd;
}

class AudioHeard : public testing::Test {
 protected:
  AudioHeard() { AudioSystem::OpenLoopback(); }
  void Loop(Ref<AudioClip> clip) {
    source->clip = std::move(clip);
    source->loop = true;
    source->Play();
  }
  static Heard Settled() {
    Listen(0.1);
    return Listen(0.1);
  }
  World world;
  AudioSource* source = world.Create<AudioSource>("source");
};

TEST_F(AudioHeard, VolumePitchAndPan) {
  for (int channels : {1, 2}) {
    source->volume = 0.25f;
    source->pitch = 1;
    source->pan = 0;
    Loop(ToneClip(1000, 1, channels));
    Heard plain = Settled();
    EXPECT_GT(plain.Level(), 0.04);
    EXPECT_NEAR(plain.Level(0), plain.Level(1), 0.001);
    source->volume = 1.5f;
    source->pitch = 1.5f;
    Heard loud = Settled();
    EXPECT_NEAR(loud.Level() / plain.Level(), 6, 0.2);
    EXPECT_NEAR(loud.Hertz(), 1500, 20);
    source->volume = 0.25f;
    source->pan = -1;
    Heard left = Settled();
    EXPECT_GT(left.Level(0), 10 * left.Level(1));
  }
}

TEST_F(AudioHeard, AStreamHasNoGapAtItsLoopAndGoesOnAfterRunningDry) {
  Loop(OggClip(EncodeOgg(Tone(440, 7), 1, "48000")));
  float level = Settled().Level();
  Listen(6.5);
  for (int frame = 0; frame < 40; ++frame) EXPECT_NEAR(Listen(1 / 60.0).Level(), level, level / 10);
  AudioSystem::Render(6 * AudioSystem::LoopbackSampleRate);
  EXPECT_NEAR(Settled().Level(), level, level / 10);
}

TEST_F(AudioHeard, APartOfARecordingIsHeardAlone) {
  std::vector<float> recorded = Tone(440, 4), second = Tone(1000, 4);
  recorded.insert(recorded.end(), second.begin(), second.end());
  Ref<AudioClip> recording = OggClip(EncodeOgg(recorded));
  source->clip = AudioClip::PartOf(*recording, 4500, 5000);
  source->Play();
  EXPECT_NEAR(Settled().Hertz(), 1000, 20);
  const std::vector<float>& samples = *source->clip->samples;
  for (std::size_t i = 0; i < 10; ++i)
    EXPECT_TRUE(std::abs(samples[i]) < 0.05f && std::abs(samples.end()[-1 - i]) < 0.05f) << i;
  auto* other = world.Create<AudioSource>("other");
  other->clip = source->clip;
  other->Play();
  source->Stop();
  EXPECT_NEAR(Settled().Hertz(), 1000, 20);
  Listen(0.5);
  EXPECT_TRUE(other->HasEnded());
  EXPECT_FALSE(source->clip->samples);  // its samples aren't kept: those of hundreds of lines would fill the memory
  source->Play();
  world.Frame(0.01);
  source->Stop();  // while a worker is decoding it
  Settled();
  EXPECT_FALSE(source->clip->samples);
  source->Play();
  EXPECT_NEAR(Settled().Hertz(), 1000, 20);

  EXPECT_TRUE(AudioClip::PartOf(*recording, 0, 8000));
  for (auto [start, end] : {std::pair(0, 8001), {-1, 10}, {10, 10}, {20, 10}, {9000, 9100}})
    EXPECT_FALSE(AudioClip::PartOf(*recording, start, end)) << start;
}

TEST_F(AudioHeard, SnapshotsBlendAndExposedVolumesHoldOverThem) {
  AudioMixer mixer(R"({"groups": {"Master": {"Option": {"Music": {}}}}, "exposed": {"Volume": "Option"},
    "snapshots": {"base": {}, "low": {"Option": -12, "Music": -8}, "dull": {"Music": {"treble": -30}}}})");
  source->output = mixer.GroupsWithin("Master").at(2);
  Loop(ToneClip(10000, 1));
  float full = Settled().Level();
  mixer.TransitionTo(*mixer.FindSnapshot("low"), 1);
  Listen(0.45);
  EXPECT_NEAR(Listen(0.1).Level() / full, 0.316, 0.03);
  Listen(0.5);
  EXPECT_NEAR(Settled().Level() / full, 0.1, 0.005);
  mixer.SetVolume("Volume", -80);
  EXPECT_LT(Settled().Level(), 1e-6);
  mixer.ReleaseVolume("Volume");
  EXPECT_EQ(mixer.VolumeOf("Volume"), -12);
  mixer.TransitionTo(*mixer.FindSnapshot("dull"), 0);
  EXPECT_LT(Settled().Level() / full, 0.2);
}

TEST_F(AudioHeard, ABrokenSoundIsRefusedOrLoggedAndEnds) {
  EXPECT_THROW(OggClip("OggS and no more"), std::runtime_error);
  EXPECT_THROW(OggClip(EncodeOgg(Tone(440, 0.1, 3), 3)), std::runtime_error);

  int errors = 0;
  Log::OnMessage().Add([&](LogKind kind, const String&) { errors += kind == LogKind::ERROR; });
  std::string bytes = LongTone();
  bytes[bytes.size() * 3 / 4] ^= 1;
  Loop(OggClip(bytes));
  Listen(7);
  EXPECT_TRUE(source->HasEnded());
  EXPECT_EQ(errors, 1);
}

TEST(AudioDeviceTest, SoundComesBackWithADeviceThatWasAwayForAWhile) {
  setenv("ALSOFT_DRIVERS", "null", true);
  World world;
  AudioSystem::OpenDevice();
  ASSERT_TRUE(AudioSystem::HasDevice());
  std::vector<bool> told;
  AudioSystem::OnDeviceChanged().Add([&](bool isThere) { told.push_back(isThere); });
  auto* source = world.Create<AudioSource>("source");
  source->clip = OggClip(LongTone());
  source->loop = true;
  source->Play();
  auto pass = [&](int seconds) {
    for (int frame = 0; frame < seconds * 60; ++frame) world.Frame(1 / 60.0);
  };
  AudioSystem::SetUnplugged(true);
  pass(3);
  EXPECT_FALSE(AudioSystem::HasDevice());
  EXPECT_TRUE(source->IsPlaying());
  AudioSystem::SetUnplugged(false);
  pass(2);
  EXPECT_TRUE(AudioSystem::HasDevice());
  EXPECT_TRUE(source->IsPlaying());
  EXPECT_EQ(told, (std::vector{false, true}));
}

}  // namespace
}  // namespace velden
