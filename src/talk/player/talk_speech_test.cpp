// Each recorded line is played with its text, while the mouth moves. A text without a recording does no harm.
#include <gmock/gmock.h>

#include "engine/assets/content.h"
#include "engine/assets/shipped.h"
#include "master/riders/riders.h"
#include "master/testing/fill_table.h"
#include "models/character/rider_face.h"
#include "sound/audio_access.h"
#include "sound/data/audio_tables.h"
#include "sound/engine/audio_manager.h"
#include "sound/engine/audio_mixer_manager.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "talk/player/talk_scene_data.h"
#include "talk/script/script_reader.h"
#include "talk/testing/talk_stage.h"

namespace velden {
namespace {

constexpr std::string_view ScriptEnding = ".talk";

TEST(SpeechContentTest, TheStoryIsSpokenAsItIsWritten) {
  World world;
  FillFromContent<MasterRiderCategory>();
  std::vector<std::string> silent;
  std::size_t spoken = 0;
  for (const std::string& path : Content::PathsBelow("Talk", ScriptEnding)) {
    Ref<AudioStreamRequestTableAsset> table;
    if (String name = TalkSpeech::TableOf(path); !Content::Locate(name.str() + ".streams.json").empty())
      table = Shipped::Load<AudioStreamRequestTableAsset>(name);
    TalkScript script = ReadTalkScript(Content::Read(path + std::string(ScriptEnding)).value());
    std::vector<Ref<const ScriptBlock>> blocks{script.body};
    for (auto& [name, block] : script.labels) blocks.push_back(block);
    String speaker = "";
    for (auto& block : blocks) {
      if (!block) continue;
      for (const ScriptItem& item : block->items) {
        if (item.keyword == "talkHeader") speaker = item.Arguments().front();
        String text = String(item.text).Trim();
        bool isRider = std::ranges::any_of(MasterRiderCategory::Instance().Records(),
                                           [&](auto& rider) { return rider.DisplayName == speaker; });
        bool isDots = text.Replace("…", "").Replace("。", "").IsNullOrEmpty();
        if (item.isTag || !isRider || isDots || text.Contains("[")) continue;
        bool isSpoken = table && std::ranges::any_of(table->rows, [&](auto& row) {
                          return row->note == text && row->comment == speaker && row->clip.Get();
                        });
        if (isSpoken)
          ++spoken;
        else
          silent.push_back(path + ": " + text.str());
      }
    }
  }
  // A writer's newest lines may not be recorded yet: run art/voices/record.
  EXPECT_LT(silent.size() * 10, spoken) << testing::PrintToString(silent);
}

class TalkSpeechTest : public TalkStage {
 protected:
  static constexpr auto Scene = "Talk/event/100/eventstory_003_0010";

  void WaitForSpeech() {
    WaitUntil([this] {
      if (!player->Speech.IsSpeaking() && WaitsForTouch()) Touch();
      return player->Speech.IsSpeaking();
    });
  }
  bool IsLipMoving() {
    auto faces = View().characterPosLeft->GetInChildren<RiderFace>();
    for (GameObject* stand : {&*View().characterPosRight, &*View().characterPosCenter})
      for (RiderFace* face : stand->GetInChildren<RiderFace>()) faces.push_back(face);
    return std::ranges::any_of(faces, [](RiderFace* face) { return face->IsLipSyncing(); });
  }
};

TEST_F(TalkSpeechTest, AVoiceIsHeardInPlaceOfTypingAndMovesTheMouthToItsEnd) {
  PlayFile(Scene);
  WaitForSpeech();
  stage.TakeSounds();
  WaitForTouch();
  EXPECT_THAT(stage.TakeSounds(), testing::IsEmpty());
  EXPECT_TRUE(player->Speech.IsSpeaking() && IsLipMoving());
  WaitUntil([this] { return !player->Speech.IsSpeaking(); });
  stage.Step(2);
  EXPECT_FALSE(IsLipMoving());
}

TEST_F(TalkSpeechTest, AWritersPreviewIsSpokenLikeTheGame) {
  Play({.file = Scene, .text = Content::Read(Scene + std::string(ScriptEnding)).value()});
  WaitForSpeech();
}

TEST_F(TalkSpeechTest, ATouchGoesOnAndEndsTheVoice) {
  PlayFile(Scene);
  WaitForSpeech();
  WaitForTouch();
  EXPECT_TRUE(player->Speech.IsSpeaking());
  Touch();
  stage.Wait(0.3);
  EXPECT_THAT(stage.TakeSounds(), testing::Contains(testing::StartsWith("SpeechObject stop")));
}

TEST_F(TalkSpeechTest, AutomaticReadingHearsALineOut) {
  VeldenManager::state->quests->talkData->IsAuto = true;
  PlayFile(Scene);
  WaitUntil([this] { return player->Speech.IsSpeaking(); });
  String text = "";
  WaitUntil([&] { return std::exchange(text, Text()) == Text() && !Text().IsNullOrEmpty(); });
  while (player->Speech.IsSpeaking()) {
    EXPECT_TRUE(Text().StartsWith(text.view()));
    stage.Step();
  }
}

TEST_F(TalkSpeechTest, ALineIsHeardOutAlsoWhereAutomaticReadingBeginsOrEndsWithinIt) {
  PlayFile(Scene);
  WaitForSpeech();
  WaitForTouch();
  String text = Text();
  stage.TakeSounds();
  stage.Tap(*View().autoButton);
  ASSERT_TRUE(Variables().isAuto && player->Speech.IsSpeaking());
  EXPECT_EQ(Text(), text);
  stage.Tap(*View().autoButton);
  WaitUntil([this] { return !player->Speech.IsSpeaking(); });
  stage.Wait(3);
  EXPECT_THAT(stage.TakeSounds(), testing::Not(testing::Contains(testing::StartsWith("SpeechObject stop"))));
  EXPECT_TRUE(WaitsForTouch());
  EXPECT_EQ(Text(), text);
}

TEST_F(TalkSpeechTest, ALineWaitsWhileTheLogIsOpen) {
  PlayFile(Scene);
  WaitForSpeech();
  stage.Tap(*View().logButton);
  stage.Wait(10);
  EXPECT_TRUE(player->Speech.IsSpeaking());
  stage.Tap(*View().logEndButton);
  WaitUntil([this] { return !player->Speech.IsSpeaking(); });
}

TEST_F(TalkSpeechTest, WhileVoicesAreMutedTextsAreTypedAsEver) {
  Audio::GetAudioManager()->SetMuted(AudioMixerManager::VOLUME_TYPE_VOICE, true);
  PlayFile(Scene);
  for (int i = 0; i < 3; ++i) {
    WaitForTouch();
    EXPECT_FALSE(player->Speech.IsSpeaking());
    Touch();
  }
  EXPECT_THAT(stage.TakeSounds(), testing::Not(testing::Contains(testing::StartsWith("SpeechObject"))));
}

TEST_F(TalkSpeechTest, ATextWithoutARecordingIsTypedAsEver) {
  Play(Header("<sound,spse,spse>") +
       "<talkHeader,アオイ,1,1,0,44,0,#FFFFFF,#CA5534,000,1,603>まだ録音していない。<touch>");
  WaitForTouch();
  EXPECT_FALSE(player->Speech.IsSpeaking());
  EXPECT_THAT(stage.TakeSounds(), testing::Contains(testing::EndsWith(" 603")));
  Touch();
  WaitForEnd();
}

}  // namespace
}  // namespace velden
