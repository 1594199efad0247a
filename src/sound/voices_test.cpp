// What riders and monsters say: who says it, how long it takes, and that nobody repeats himself.
#include <gmock/gmock.h>

#include <set>

#include "engine/assets/content.h"
#include "engine/assets/shipped.h"
#include "engine/audio/audio_mixer.h"
#include "engine/audio/audio_source.h"
#include "master/riders/rider_talk.h"
#include "master/riders/riders.h"
#include "master/system/tutorial.h"
#include "master/testing/links.h"
#include "sound/testing/sound_stage.h"
#include "sound/testing/test_sounds.h"

namespace velden {
namespace {

Ref<AudioRequestTableAsset> CriesOf(std::string_view person) {
  return Shipped::Load<AudioRequestTableAsset>(Format("Sound/voice/pl/vo{0}/snd_plvo{0}_srqr", String(person)));
}

std::set<std::string> People() {
  std::set<std::string> numbers;
  for (auto& rider : MasterRiderCategory::Instance().Records())
    numbers.insert(std::string(rider.ResourceId.view().substr(0, 3)));
  return numbers;
}

TEST(VoicesTest, EveryRiderHasSeveralShortCriesForEachOccasionOfABattle) {
  SoundStage stage;
  FillAllFromContent();
  constexpr int FirstOutsideBattles = 1500;
  constexpr double LongestCry = 1.2;
  std::set<std::string> people = People();
  EXPECT_GE(people.size(), 14u);
  for (const std::string& person : people) {
    auto cries = CriesOf(person);
    ASSERT_TRUE(cries) << person;
    for (auto& row : cries->rows) {
      if (row->soundNumber >= FirstOutsideBattles) continue;
      ASSERT_TRUE(row->Program()) << person << ' ' << row->soundNumber;
      EXPECT_GE(row->Program()->elements.size(), 3u) << person << ' ' << row->note.str();
      for (const AudioBankElement& cry : row->Program()->elements) {
        ASSERT_TRUE(cry.clip.Get()) << person << ' ' << row->note.str();
        EXPECT_LT(cry.clip.Get()->Length(), LongestCry) << person << ' ' << row->note.str();
        EXPECT_TRUE(cry.Has(AUDIO_ATTRIBUTE::SMART_RANDOM)) << person << ' ' << row->note.str();
      }
    }
  }
}

TEST(VoicesTest, NobodySaysTheSameTwiceRunning) {
  SoundStage stage;
  constexpr int MyTurn = SoundNumbers::SndBtlRiderVoice::SND_VO_BTL_CALL_MYTURN, MonsterRoar = 1;
  auto expectVariety = [&](const Ref<AudioRequestTableAsset>& table, int number) {
    auto& player = PlayerWith<SoundPlayer>(table);
    std::set<String> heard;
    String last = "";
    for (int i = 0; i < 20; ++i) {
      player.Request(number);
      String now = "";
      for (const auto& voice : Audio::GetAudioManager()->SeVoices())
        if (voice.isInUse && voice.state == AUDIO_SE_STATE::PLAY && voice.audioSource->clip)
          now = Format("{0} {1}", voice.audioSource->clip->name, ToText(voice.audioSource->clip->firstFrame));
      EXPECT_FALSE(now.IsNullOrEmpty());
      EXPECT_NE(now, last);
      heard.insert(last = now);
      stage.Wait(2);
    }
    EXPECT_GE(heard.size(), 3u);
  };
  expectVariety(CriesOf("001"), MyTurn);
  expectVariety(Shipped::Load<AudioRequestTableAsset>("Sound/se/monster/mo0101/snd_mo0101_srqr"), MonsterRoar);
}

// Faster or slower, a small tavrin squeaks and a large one drones.
TEST(VoicesTest, MonstersCryNearTheirNaturalSpeed) {
  SoundStage stage;
  constexpr int Farthest = 300;
  for (const std::string& path : Content::PathsBelow("Sound/se/monster", ".sounds.json"))
    for (auto& row : Shipped::Load<AudioRequestTableAsset>(path)->rows)
      for (auto& phrase : row->Program()->elements)
        EXPECT_LE(std::abs(row->pitch) + phrase.randomPitchHigh, Farthest) << path << ' ' << row->soundNumber;
}

// The words that are heard are those that are read. After changing a line, run art/voices/record, or give it VoiceId 0.
TEST(VoicesTest, TheLinesAtHomeAreSpokenAsTheyAreWritten) {
  SoundStage stage;
  FillAllFromContent();
  auto expectSpoken = [](const String& path, const String& talk) {
    auto table = Shipped::Load<AudioStreamRequestTableAsset>(path);
    ASSERT_TRUE(table) << path.str();
    for (auto& line : MasterRiderTalkVoice::Instance().GetListOrNone(talk)) {
      if (line.VoiceId == 0) continue;
      auto row = table->FindRow(static_cast<std::int32_t>(line.VoiceId));
      ASSERT_TRUE(row && row->clip.Get()) << path.str() << ' ' << line.VoiceId;
      EXPECT_EQ(row->note, line.Text);
      double perLetter = row->clip.Get()->Length() / line.Text.Length();
      EXPECT_TRUE(perLetter > 0.05 && perLetter < 0.4) << line.Text.str() << ' ' << row->clip.Get()->Length();
    }
  };
  auto folder = [](const String& rider) {
    String number = String(MasterRiderCategory::Instance().Get(rider)->ResourceId.view().substr(0, 3));
    return std::pair(Format("Sound/voice/pl_str/vo{0}/", number), Format("snd_plvo{0}_str_stqr", number));
  };
  for (auto& talk : MasterRiderTalk::Instance().Records()) {
    auto [path, name] = folder(talk.RiderCategoryId);
    expectSpoken(path + name, talk.Voice);
  }
  for (auto& talk : MasterRiderTalkLimitedTalk::Instance().Records())
    expectSpoken(folder(talk.RiderCategoryId).first + talk.VoiceResourcePath, talk.Voice);
}

// Aoi fights, too: she would call out and explain at the same time.
TEST(VoicesTest, RidersAreSilentWhileAGuideExplainsABattle) {
  SoundStage stage;
  auto mixer = Audio::GetAudioMixerManager();
  mixer->SetSceneSnapshot(AudioMixerManager::SNAPSHOT_TYPE::BATTLE_TUTORIAL, 0);
  EXPECT_EQ(mixer->GetAudioMixerGroup(AUDIO_MIXER_GROUP_NAME::VO_UNIT1)->HeardGains().volume, 0);
  EXPECT_GT(mixer->GetAudioMixerGroup(AUDIO_MIXER_GROUP_NAME::TALK)->HeardGains().volume, 0.9f);
}

TEST(VoicesTest, AoiSpeaksHerGuides) {
  SoundStage stage;
  FillAllFromContent();
  auto voices =
      Shipped::Load<AudioRequestTableAsset>("Sound/se/demo/voice/pl/pl001_tutorial/snd_plvo001_tutorial_srqr");
  std::vector<std::string> silent;
  std::size_t spoken = 0;
  for (auto& guide : MasterTutorialExplanation::Instance().Records()) {
    if (guide.Sentence.IsNullOrEmpty()) continue;
    if (std::ranges::any_of(voices->rows, [&](auto& row) { return row->note == guide.Sentence; }))
      ++spoken;
    else
      silent.push_back(guide.Sentence.str());
  }
  EXPECT_LE(silent.size() * 10, spoken) << testing::PrintToString(silent);  // run art/voices/record
}

}  // namespace
}  // namespace velden
