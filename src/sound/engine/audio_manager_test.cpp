#include <gmock/gmock.h>

#include "engine/audio/audio_mixer.h"
#include "engine/audio/audio_source.h"
#include "engine/audio/audio_system.h"
#include "engine/testing/listening.h"
#include "master/battle/motions.h"
#include "sound/engine/audio_filter.h"
#include "sound/testing/sound_stage.h"
#include "sound/testing/test_sounds.h"

namespace velden {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Snapshot = AudioMixerManager::SNAPSHOT_TYPE;

constexpr auto PlainProgram = R"({"elements": [{"AEGReleaseTime": 200}]})";

class SoundEngineTest : public testing::Test {
 protected:
  static SoundPlayer& Effects(const std::string& rows, const std::string& programs = PlainProgram) {
    return PlayerWith<SoundPlayer>(ToneTable(programs, rows));
  }
  static StreamPlayer& Streams(const std::string& rows) { return PlayerWith<StreamPlayer>(ToneStreams(rows)); }

  // The numbers of the rows that sound, in pool order; negative while they fade out.
  template <class Pool>
  static std::vector<int> Numbers(const Pool& pool) {
    std::vector<int> numbers;
    for (auto& voice : pool)
      if (voice.isInUse)
        numbers.push_back(voice.row->soundNumber * (voice.state == decltype(voice.state)::STOPPING ? -1 : 1));
    return numbers;
  }
  std::vector<int> Sounding() const { return Numbers(engine.SeVoices()); }
  std::vector<int> Streaming() const { return Numbers(engine.StreamVoices()); }
  const AudioSource& FirstSource() const { return *engine.SeVoices()[0].audioSource; }

  SoundStage stage;
  AudioManager& engine = *Audio::GetAudioManager();
};

TEST_F(SoundEngineTest, WithoutADeviceASoundEndsWhenItWouldAlsoOnAnOwnerWithoutASkeleton) {
  SoundPlayer& player = Effects(R"({"reqNo": 1, "delayTime": 500, "pitch": 1200})");
  player.Request(1, {.place = {.owner = stage.world.New("owner"), .follows = true}});
  stage.Wait(0.6);
  engine.PauseAllSe();
  stage.Wait(2);
  engine.ResumeAllSe();
  stage.Wait(0.3);
  EXPECT_TRUE(player.IsSounding(1));
  stage.Wait(0.2);
  EXPECT_FALSE(player.IsSounding(1));
}

TEST_F(SoundEngineTest, ALimitTakesTheOldestOfTheLowestPriority) {
  SoundPlayer& player = Effects(R"({"reqNo": 1, "id01": 0, "limit": 3, "priority": 1},
    {"reqNo": 5, "id01": 0, "limit": 3, "priority": 5}, {"reqNo": 3, "id01": 0, "limit": 3, "priority": 3})");
  for (int number : {1, 5, 3, 3}) player.Request(number);
  EXPECT_THAT(Sounding(), ElementsAre(-1, 5, 3, 3));
  stage.Wait(0.25);
  player.Request(1);
  EXPECT_THAT(Sounding(), ElementsAre(5, 3, 3));
  player.Request(5);
  EXPECT_THAT(Sounding(), ElementsAre(5, 5, -3, 3));
}

TEST_F(SoundEngineTest, BookingAndFlangingKeepASoundFromStartingAgain) {
  SoundPlayer& player = Effects(R"({"reqNo": 1, "bookingTimer": 300}, {"reqNo": 2, "prgNo": 1})",
                                R"({"elements": [{}, {}]}, {"elements": [{"flangingTime": 50}]})");
  auto askForBoth = [&] {
    for (int number : {1, 1, 2, 2}) player.Request(number);
  };
  askForBoth();
  stage.Step();
  askForBoth();
  EXPECT_THAT(Sounding(), ElementsAre(1, 2, 2));
  stage.Wait(0.35);
  askForBoth();
  EXPECT_THAT(Sounding(), ElementsAre(1, 2, 2, 1, 2));
}

TEST_F(SoundEngineTest, ASmartPoolNeverRepeatsItself) {
  SoundPlayer& player = Effects(R"({"reqNo": 1})", R"({"elements": [{"attribute": ["SMART_RANDOM"], "pitch": 0},
    {"attribute": ["SMART_RANDOM"], "pitch": 600}, {"attribute": ["SMART_RANDOM"], "pitch": 1200}]})");
  std::vector<float> pitches;
  for (int i = 0; i < 30; ++i) {
    player.Request(1);
    pitches.push_back(FirstSource().pitch);
    player.Stop(1);
  }
  EXPECT_EQ(std::ranges::adjacent_find(pitches), pitches.end());
  EXPECT_THAT(pitches, testing::IsSupersetOf({1.f, 1.5f, 2.f}));
}

TEST_F(SoundEngineTest, AnElementPlaysWithoutARequestAndABankIsLoadedByItself) {
  Ref<AudioBankAsset> bank = ToneTable(PlainProgram, R"({"reqNo": 1})")->rows[0]->bankAsset.Get();
  engine.PlayElement(bank, bank->buses[0], bank->programs[0].elements[0]);
  EXPECT_EQ(Sounding().size(), 1);
  stage.Wait(0.1);
  EXPECT_TRUE(FirstSource().IsPlaying());

  bool isLoaded = true;
  StartedTask load = engine.StartTask(engine.LoadBank("Sound/banks/none", [&](auto none) { isLoaded = bool(none); }));
  stage.WaitUntil([&] { return load.IsOver(); });
  EXPECT_FALSE(isLoaded);
}

TEST_F(SoundEngineTest, EnvelopesGoByTheGamesTimeAndEndTheirVoice) {
  Effects(R"({"reqNo": 1, "free00": 1})", R"({"elements": [{"attribute": ["AMP_ENVELOPE", "PITCH_ENVELOPE"],
    "AEGAttackTime": 100, "AEGSustainRate": 4096, "PEGRange": 12, "PEGInitialLevel": 127, "PEGAttackTime": 100}]})")
      .Request(1);
  EXPECT_EQ(FirstSource().volume, 0);
  EXPECT_EQ(FirstSource().pitch, 2);
  stage.world.timeScale = 0.5f;
  stage.Wait(0.1);
  EXPECT_NEAR(FirstSource().volume, 0.5, 0.01);
  EXPECT_NEAR(FirstSource().pitch, 1.5, 0.01);
  stage.Wait(2);
  EXPECT_THAT(Sounding(), ElementsAre(1));
  stage.Wait(0.2);
  EXPECT_THAT(Sounding(), IsEmpty());
}

TEST_F(SoundEngineTest, WhatWouldSoundInTheBackgroundIsNotHeardAfterIt) {
  SoundPlayer& player = Effects(R"({"reqNo": 1}, {"reqNo": 2}, {"reqNo": 3, "free00": 1})");
  player.Request(1);
  stage.world.SetPaused(true);
  for (int number : {2, 3}) player.Request(number);
  stage.world.SetPaused(false);
  EXPECT_THAT(Sounding(), ElementsAre(1, 3));  // a loop belongs to what still goes on
}

TEST_F(SoundEngineTest, AttributesChooseVariantsAndNothingIsLeftForTheNextRequest) {
  SoundPlayer& player = Effects(R"({"reqNo": 30, "free15": 2}, {"reqNo": 2130}, {"reqNo": 31, "free15": 1})");
  for (auto [number, level] : {std::pair{30, 1}, {30, 2}, {31, 1}, {99, 1}})
    player.Request(number, {.attribute = EnumSkillAttributeChange::FIRE, .level = level});
  EXPECT_THAT(Sounding(), ElementsAre(2130));
  player.Request(31);
  EXPECT_THAT(Sounding(), ElementsAre(2130, 31));

  StreamPlayer& streams = Streams(R"({"reqNo": 1})");
  streams.PlayMusic(99);
  streams.Request(1);
  EXPECT_EQ(engine.LastMusicNumber, -1);
  EXPECT_FALSE(engine.IsMusicPlaying());
}

TEST_F(SoundEngineTest, IdentitiesSayWhichVoicesACommandReaches) {
  const struct {
    AudioID pattern, voice;
    bool matches;
  } cases[] = {{{0, 1, 5, 0, 0, -1}, {2, 1, 5, 0, 0, 7}, true},  {{0, 1, 5, 0, 0, -1}, {0, 2, 5, 0, 0, 7}, false},
               {{0, 1, 5, 0, 0, 8}, {0, 1, 5, 0, 0, 7}, false},  {{1, 1, -1, 0, 0, 8}, {3, 2, 5, 0, 0, 7}, true},
               {{1, 1, 5, 0, 0, -1}, {0, 1, 5, 0, 0, 7}, false}, {{2, 1, 5, 0, 0, 8}, {1, 2, 5, 0, 0, 7}, false},
               {{3, 1, 5, 0, 0, 7}, {2, 2, 5, 0, 0, 7}, false},  {{4, 1, 5, 0, 0, 7}, {4, 1, 5, 0, 0, 7}, false}};
  for (auto& c : cases) EXPECT_EQ(MatchesId(c.pattern, c.voice), c.matches) << &c - cases;
}

TEST_F(SoundEngineTest, OnePieceOfMusicReplacesAnotherHoweverQuickly) {
  std::string rows;
  for (const char* number : {"1", "2", "3"})
    rows += std::string(R"({"id01": 1, "limit": 1, "free00": 1, "killTime": 500, "reqNo": )") + number +
            R"(, "pitch": )" + number + "},";
  StreamPlayer& music = Streams(rows + R"({"reqNo": 9, "link": 9, "limit": 1})");
  for (int number : {1, 1, 2, 3}) music.PlayMusic(number);
  EXPECT_THAT(Streaming(), ElementsAre(-1, -2, 3));
  stage.Wait(0.6);
  EXPECT_THAT(Streaming(), ElementsAre(3));
  EXPECT_EQ(engine.LastMusicNumber, 3);
  music.Request(9);  // its link leads to itself
  EXPECT_THAT(Streaming(), testing::UnorderedElementsAre(3, 9));
}

TEST_F(SoundEngineTest, MusicThatIsAskedForWhileItFadesOutBeginsAnew) {
  StreamPlayer& music = Streams(R"({"reqNo": 1, "limit": 1, "free00": 1, "killTime": 500})");
  music.PlayMusic(1);
  music.Stop(1);
  music.PlayMusic(1);
  music.PlayMusic(1);
  stage.Wait(0.6);
  EXPECT_THAT(Streaming(), ElementsAre(1));
}

TEST_F(SoundEngineTest, RowsCommandTheStreamsOfTheirIdentity) {
  StreamPlayer& streams = Streams(R"({"reqNo": 1, "free00": 1, "vol": -6},
    {"reqNo": 2, "id01": 1, "command": "PAUSE"}, {"reqNo": 3, "id01": 1, "command": "RESUME"},
    {"reqNo": 4, "id01": 1, "command": "MOVE_VOL_REL", "vol": -14, "time": 100},
    {"reqNo": 5, "id01": 1, "command": "FADE_IN", "time": 200}, {"reqNo": 6, "id01": 1, "command": "STOP"})");
  const AudioSource& first = *engine.StreamVoices()[0].audioSource;
  const AudioSource& second = *engine.StreamVoices()[1].audioSource;
  for (int number : {1, 1, 2, 4}) streams.Request(number);
  stage.Wait(0.2);
  EXPECT_NEAR(first.volume, 0.5, 0.01);  // a paused stream does not fade
  streams.Request(3);
  stage.Wait(0.2);
  EXPECT_NEAR(first.volume, 0.1, 0.001);
  EXPECT_TRUE(first.IsPlaying());
  EXPECT_FALSE(second.IsPlaying());
  streams.Request(5);
  stage.Wait(0.1);
  EXPECT_NEAR(first.volume, 0.5, 0.1);
  streams.Request(6);
  EXPECT_THAT(Streaming(), IsEmpty());
}

TEST_F(SoundEngineTest, CodeMovesTheVolumesOfItsOwnNumbers) {
  StreamPlayer& streams = Streams(R"({"reqNo": 1, "free00": 1, "killTime": 500})");
  streams.Play(1);
  const StreamVoice& stream = engine.StreamVoices()[0];
  EXPECT_TRUE(AudioManager::IsStillPlaying(stream.audioSource));
  auto volumeAfter = [&](void (StreamPlayer::*move)(std::int32_t, std::int32_t, std::int32_t, float, bool),
                         float volume) {
    (streams.*move)(1, -1, 0, volume, /*isLinear=*/true);
    stage.Step();
    return stream.audioSource->volume;
  };
  EXPECT_FLOAT_EQ(volumeAfter(&StreamPlayer::FadeVolumeTo, 0.5f), 0.5f);
  EXPECT_FLOAT_EQ(volumeAfter(&StreamPlayer::ScaleVolume, 0.5f), 0.25f);
  streams.FadeVolumeBy(1, -1, 0, -6, /*isLinear=*/false);
  stage.Step();
  EXPECT_NEAR(stream.audioSource->volume, 0.125, 0.001);
  EXPECT_FALSE(engine.IsStreamStopping(1, stream.audioId));
  streams.Stop(1);
  EXPECT_TRUE(engine.IsStreamStopping(1, stream.audioId));

  SoundPlayer& effects = Effects(R"({"reqNo": 1, "free00": 1})");
  effects.KeyOn(1);
  effects.SetVolume(1, -1, 0.25f, VolumeMove::TO, /*isLinear=*/true);
  EXPECT_FLOAT_EQ(FirstSource().volume, 0.25f);
}

TEST_F(SoundEngineTest, AChangeOfSceneEndsTheMarkedVoicesAlone) {
  StreamPlayer& streams = Streams(R"({"reqNo": 1, "free00": 1}, {"reqNo": 2, "free00": 1, "killTime": 100})");
  streams.Request(2);
  streams.Request(2, 5);
  streams.Request(1);
  streams.Request(1, 5);
  streams.Stop(1);  // free voices that still hold the identity
  SoundPlayer& effects = Effects(R"({"reqNo": 1, "free00": 1, "free02": 1}, {"reqNo": 2, "free00": 1})");
  effects.gameObject().KeepAcrossScenes();
  streams.gameObject().KeepAcrossScenes();
  effects.Request(1);
  effects.Request(2);
  streams.Request(1, 5, /*fadesWithScene=*/true);
  streams.Request(2, 6, /*fadesWithScene=*/true);
  stage.world.LoadScene("Party");
  stage.WaitUntil([&] { return stage.Scene() == "Party"; });
  stage.Wait(0.3);
  EXPECT_THAT(Streaming(), ElementsAre(2, 2));
  EXPECT_THAT(Sounding(), ElementsAre(2));
}

TEST_F(SoundEngineTest, VoicesFadeWithTheirPlayerButForMusicAndWhatSoundsToItsEnd) {
  constexpr auto Rows = R"({"reqNo": 1, "free00": 1}, {"reqNo": 2, "free00": 1, "free02": 2},
                           {"reqNo": 3, "free00": 1}, {"reqNo": 4, "free00": 1})";
  SoundPlayer& effects = Effects(Rows);
  StreamPlayer& streams = Streams(Rows);
  for (int number : {1, 2, 3}) {
    effects.Request(number);
    streams.Request(number);
  }
  streams.PlayMusic(4);
  effects.Pause(3);
  streams.Pause(3);
  effects.gameObject().Destroy();
  streams.gameObject().Destroy();
  stage.Wait(0.1);
  EXPECT_THAT(Sounding(), ElementsAre(-1, 2));
  EXPECT_THAT(Streaming(), ElementsAre(-1, 2, 4));
  stage.Wait(0.5);
  EXPECT_THAT(Sounding(), ElementsAre(2));
  EXPECT_THAT(Streaming(), ElementsAre(2, 4));
}

TEST_F(SoundEngineTest, APausedVoiceDoesNotOutliveItsScene) {
  SoundPlayer& effects = Effects(R"({"reqNo": 1, "free00": 1}, {"reqNo": 2, "free00": 1})");
  StreamPlayer& streams = Streams(R"({"reqNo": 1, "free00": 1})");
  effects.gameObject().KeepAcrossScenes();
  streams.gameObject().KeepAcrossScenes();
  effects.Request(1);
  streams.Request(1);
  engine.PauseAllSe();
  engine.PauseAllStreams();
  effects.Request(2);
  stage.world.LoadScene("Party");
  stage.Step(2);
  EXPECT_THAT(Sounding(), ElementsAre(2));
  EXPECT_THAT(Streaming(), IsEmpty());
}

Task Hum(Ptr<SoundPlayer> player) {
  SoundHold hum(player, 1);
  co_await Seconds(9);
}

TEST_F(SoundEngineTest, AHeldLoopEndsWithItsTaskHoweverThatEnds) {
  SoundPlayer& player = Effects(R"({"reqNo": 1, "free00": 1})");
  auto* owner = stage.world.Create<AudioFilter>("owner");
  owner->StartTask(Hum(&player));
  stage.Step();
  EXPECT_THAT(Sounding(), ElementsAre(1));
  owner->gameObject().SetActive(false);
  EXPECT_THAT(Sounding(), ElementsAre(-1));
}

TEST_F(SoundEngineTest, TheMarkForAChangeOfScenePassesOverFreeVoices) {
  StreamPlayer& streams = Streams(R"({"reqNo": 1, "free00": 1}, {"reqNo": 2, "free00": 1})");
  streams.Request(1);
  streams.Request(1);
  engine.StreamVoices()[0].audioSource->Stop();
  stage.Step();
  engine.SetStreamEndsWithScene(engine.StreamVoices()[1].audioId, true);
  EXPECT_TRUE(engine.StreamVoices()[1].endsWithScene);
}

TEST_F(SoundEngineTest, AnElementWithoutAClipDoesNotPlayTheOneBefore) {
  auto table = ToneTable(R"({"elements": [{"attribute2": ["FILTER"], "filterFreq": 500}]},
                            {"elements": [{"attribute2": ["FILTER"], "filterFreq": 500}]})",
                         R"({"reqNo": 1}, {"reqNo": 2, "prgNo": 1})");
  table->rows[1]->bankAsset.Get()->programs[1].elements[0].clip = {};
  SoundPlayer& player = PlayerWith<SoundPlayer>(table);
  player.Request(1);
  player.Stop(1);
  player.Request(2);
  EXPECT_TRUE(FirstSource().HasEnded());
  EXPECT_EQ(engine.LogEntries().back().errorText, "波形が設定されていません");
}

TEST_F(SoundEngineTest, FiltersShapeATone) {
  using enum AUDIO_FILTER_TYPE;
  const struct {
    AUDIO_FILTER_TYPE type;
    float frequency, gain, factorAt1000;
  } cases[] = {{LOW_PASS_FILTER, 1000, 0, 0.707f},         {LOW_PASS_FILTER, 30000, 0, 1},
               {HIGH_PASS_FILTER, 4000, 0, 0.06f},         {PEAKING_EQ, 1000, -12, 0.251f},
               {LOW_SHELVING_FILTER, 9000, -6, 0.5f},      {HIGH_SHELVING_FILTER, 100, -6, 0.5f},
               {MONOPOLE_LOW_PASS_FILTER, 1000, 0, 0.707f}};
  auto* source = stage.world.Create<AudioSource>("voice");
  auto* filter = source->gameObject().Add<AudioFilter>();
  for (auto& c : cases) {
    source->clip = ToneClip(1000, 0.2, 2);
    filter->Configure({.isOn = true, .FilterType = c.type, .Frequency = c.frequency, .Gain = c.gain});
    filter->UseFilteredClip();
    EXPECT_NEAR(Heard{*source->clip->samples}.Level() / Heard{Tone(1000, 0.2, 2)}.Level(), c.factorAt1000, 0.01)
        << &c - cases;
  }
}

TEST_F(SoundEngineTest, TheMixIsTheLatestWindowsThenTheScenes) {
  AudioMixerManager& mixer = engine.MixerManager();
  auto now = [&] { return mixer.CurrentSnapshot()->name; };
  std::optional<MixHold> below(std::in_place, Snapshot::LOBBY_DETAILS, 0.5f);
  std::optional<MixHold> above(std::in_place, Snapshot::LOBBY_COVERED, 1.f);
  below.reset();
  EXPECT_EQ(now(), "lb_otherwindow_vo_duck");
  mixer.SetSceneSnapshot(Snapshot::GACHA_BASE, 0);
  EXPECT_EQ(now(), "lb_otherwindow_vo_duck");
  above.reset();
  EXPECT_EQ(now(), "gc_Base");
}

class SoundHeardTest : public SoundEngineTest {
 protected:
  SoundHeardTest() { AudioSystem::OpenLoopback(); }
  static float Level() {
    Listen(0.05);
    return Listen(0.05).Level();
  }
};

TEST_F(SoundHeardTest, FadesOfEffectsAreHeardAndShortOnesArrive) {
  SoundPlayer& player = Effects(R"({"reqNo": 1, "free00": 1})", R"({"elements": [{"AEGReleaseTime": 1000}]})");
  player.Request(1);
  float full = Level();
  player.FadeVolume(1, -1, 0, 0.5f, VolumeMove::TIMES, true);
  EXPECT_NEAR(Level() / full, 0.5, 0.01);
  player.KeyOff(1);
  Listen(0.42);
  EXPECT_NEAR(Level() / full, 0.25, 0.02);
  Listen(0.5);
  EXPECT_LT(Level(), 1e-5);
  EXPECT_THAT(Sounding(), IsEmpty());
}

TEST_F(SoundHeardTest, MusicFadesInRealTimeAndASnapshotLowersItUntilItIsTakenBack) {
  stage.world.timeScale = 0;
  PlayToneAsMusic();
  float full = Level();
  std::optional<MixHold> mix(std::in_place, Snapshot::GACHA_DEMO, 0.25f);
  Listen(0.25);
  EXPECT_NEAR(Level() / full, Audio::FromDecibels(-3.2f), 0.01);
  mix.reset();
  Listen(0.25);
  Audio::MainMusicPlayer()->FadeOut(0, -1, 1000);
  Listen(0.42);
  EXPECT_NEAR(Level() / full, 0.5, 0.03);
  Listen(0.5);
  EXPECT_LT(Level(), 1e-5);
}

TEST_F(SoundHeardTest, EachOfThePlayersVolumesReachesItsOwnOutputs) {
  const std::pair<int, int> typeByOutput[] = {{1, 0},  {6, 0},  {2, 2},  {3, 2},  {4, 1}, {5, 1},
                                              {13, 1}, {10, 3}, {11, 3}, {12, 3}, {14, 3}};
  GameObject* outsideBattle = stage.world.New("mo_0001");
  for (auto [output, type] : typeByOutput) {
    Effects(R"({"reqNo": 1, "free00": 1, "free01": )" + std::to_string(output) + "}")
        .Request(1, AUDIO_CATEGORY::NONE, outsideBattle);
    float full = Level();
    engine.SetVolume(type, -20);
    EXPECT_NEAR(Level() / full, 0.1, 0.005) << output;
    engine.SetMuted(type, true);
    engine.SetVolume(type, 0);
    EXPECT_LT(Level(), 1e-5) << output;
    engine.SetMuted(type, false);
    engine.SetVolume(type, 0);
    engine.StopAll();
  }
}

TEST_F(SoundHeardTest, AFilterDoesNotWaitForTheDecoder) {
  auto table = ToneTable(R"({"elements": [{"attribute2": ["FILTER"], "filterType": "HIGH_PASS_FILTER",
                                           "filterFreq": 4000}]})",
                         R"({"reqNo": 1})");
  auto clip = AudioClip::FromOgg("tone", std::make_shared<const std::string>(EncodeOgg(Tone(1000, 1))));
  table->rows[0]->bankAsset.Get()->programs[0].elements[0].clip = clip;
  SoundPlayer& player = PlayerWith<SoundPlayer>(table);
  player.Request(1);
  EXPECT_FALSE(clip->samples);
  float unfiltered = Level();
  player.Stop(1);
  player.Request(1);
  EXPECT_NEAR(Level() / unfiltered, 0.06, 0.01);
}

TEST_F(SoundHeardTest, NoMoreThanAllVoicesSound) {
  SoundPlayer& player = Effects(R"({"reqNo": 1, "vol": -40})");
  player.Request(1);
  float one = Level();
  engine.StopAll();
  for (int i = 0; i < 40; ++i) player.Request(1);
  EXPECT_NEAR(Level() / one, AudioManager::SeVoiceCount, 0.3);
}

TEST_F(SoundHeardTest, AnEnemyIsFadedOutAndGivenBack) {
  GameObject* enemy = stage.world.New("mo_0101");
  enemy->Add<AudioBattleUnitMixerGroup>()->SoundGroup =
      engine.MixerManager().GetAudioMixerGroup(AUDIO_MIXER_GROUP_NAME::ENEMY2_MONSTER);
  Effects(R"({"reqNo": 1, "free00": 1, "free01": 5})").Request(1, AUDIO_CATEGORY::NONE, enemy);
  float full = Level();
  EnemySilencing fade(AudioMixerManager::ENEMY_VOLUME_2, 0.25f);
  for (fade.Start(); !fade.HasEnded(); Listen(1 / 60.0)) fade.Update();
  EXPECT_LT(Level(), 1e-5);
  fade.End();
  EXPECT_NEAR(Level(), full, 0.001);
}

}  // namespace
}  // namespace velden
