// Every script of the content is sound, and plays to its end by touch, automatically and by skipping.
#include <gmock/gmock.h>

#include <set>

#include "engine/assets/content.h"
#include "frame/popups/popup.h"
#include "master/quests/quest_scenarios.h"
#include "master/testing/fill_table.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "talk/player/talk_scene_data.h"
#include "talk/script/script_content.h"
#include "talk/script/script_file.h"
#include "talk/testing/talk_stage.h"

namespace velden {
namespace {

constexpr std::string_view ScriptEnding = ".talk";
constexpr double LongestScene = 600;

class ContentScripts : public TalkStage {
 protected:
  // Presses the buttons that even auto mode waits for.
  void Answer(int pick) {
    if (Popup::IsAnyOpen()) return PressAtMiddleOf(*Popup::Top()->FindDeep("_button1"));
    if (View().pageButtonAnimator->IsActive() && View().pageButtonAnimator->IsIn("Stay"))
      PressAtMiddleOf(View().pageButton->gameObject());
    auto answers = View().selectBlock->GetInChildren<Button>();
    if (!answers.empty() && View().selectBlock->Get<CanvasGroup>()->blocksRaycasts)
      PressAtMiddleOf(answers[pick % answers.size()]->gameObject());
  }

  template <class Act>
  void PlayEach(Act act) {
    for (const std::string& path : Content::PathsBelow("Talk", ScriptEnding)) {
      SCOPED_TRACE(path);
      player->ForgetAll();
      PlayFile(path);
      for (double end = stage.world.time + LongestScene; ends.empty() && stage.world.time < end;) {
        act();
        stage.Step(2, 0.1);
      }
      ASSERT_TRUE(WasPlayed());
    }
    EXPECT_THAT(stage.Logged(LogKind::WARNING), testing::IsEmpty());
    EXPECT_THAT(stage.Logged(LogKind::ERROR), testing::IsEmpty());
  }

 private:
  void PressAtMiddleOf(GameObject& button) {
    stage.PressAt(stage.MiddleOf(button));
    stage.Release();
  }
};

TEST_F(ContentScripts, AreThereForEveryScenarioAndUseEveryTag) {
  std::set<std::string> keywords;
  std::vector<std::string> paths = Content::PathsBelow("Talk", ScriptEnding);
  for (const std::string& path : paths) {
    std::string text = Content::Read(path + std::string(ScriptEnding)).value();
    for (const auto& faults : {CheckTalkScript(text), CheckTalkContent(text, path)})
      for (const ScriptFault& fault : faults) ADD_FAILURE() << path << ":" << fault.line << ": " << fault.What().view();
    for (const String& item : TalkScriptUtility::SplitTags(text))
      if (item.StartsWith("<")) keywords.insert(TalkScriptUtility::SplitParameters(item.view()).front().str());
  }
  FillFromContent<MasterQuestScenario>();
  for (auto& scenario : MasterQuestScenario::Instance().Records())
    EXPECT_THAT(paths, testing::Contains(scenario.ResourcePath.str()));
  EXPECT_FALSE(AllTagKinds().empty());
  for (const TagKind* kind : AllTagKinds()) EXPECT_TRUE(keywords.contains(std::string(kind->Keyword()))) << kind->form;
}

TEST_F(ContentScripts, AreToldOfNamesThatTheContentLacksAndOfSpeechesThatAreTooLong) {
  std::string line = "二十の文字でちょうど一行になる長い台本。\n";
  std::string script =
      "<charaIn,aoi,0><charaIn,nobody,0><bg,村_昼,0>\n<bg,nowhere,0><se,1><se,9999>\n"
      "<monsterIn,homura(敵),0><BGMFadeIn,9999,0><bgEffectStart,ef_rain,0><itemEffectStart,ef_rain,0>"
      "<talkHeader,アオイ>" +
      line + line + line + "<touch><talkHeader,アオイ>" + line + line + line + line + line;
  std::vector<std::string> faults;
  for (const ScriptFault& fault : CheckTalkContent(script, "scene"))
    faults.push_back(Format("{0}: {1}", fault.line, fault.What()).str());
  EXPECT_THAT(faults, testing::ElementsAre("1: there is no rider \"nobody\"", "2: there is no picture \"nowhere\"",
                                           "2: there is no sound 9999", "3: there is no sound 9999",
                                           "3: there is no effect \"ef_rain\"",
                                           testing::StartsWith("6: the window is too small for")));
  auto soundFaults = [](const std::string& tag) {
    std::string told;
    for (const ScriptFault& fault : CheckTalkContent(tag, "story/mainstory_000_002_0030")) told += fault.What().str();
    return told;
  };
  for (auto [sound, number] : {std::pair("<chapterLimitedSound,snd_mainstory_00_002,", "1>"),
                               std::pair("<chapterLimitedSoundFadeIn,snd_mainstory_00_002_demo,", "10>"),
                               std::pair("<chapterLimitedSoundFadeIn,snd_mainstory_00_002_demo_sp,", "10>")}) {
    EXPECT_EQ(soundFaults(std::string(sound) + number), "") << sound;
    EXPECT_EQ(soundFaults(std::string(sound) + "9999>"), "there is no sound 9999") << sound;
  }
  EXPECT_THAT(soundFaults("<BGMFadeIn,0,500>"), testing::HasSubstr("nothing to show or to play")) << "it is a fade-out";
  Play(Header() + "<talkHeader>あ<touch>");
  EXPECT_EQ(View().talkText->transform().Size(), TalkContentCheck::SpeechArea);
}

TEST_F(ContentScripts, PlayByTouch) {
  PlayEach([this] {
    Answer(0);
    Touch();
  });
}

TEST_F(ContentScripts, PlayAutomatically) {
  VeldenManager::state->quests->talkData->IsAuto = true;
  PlayEach([this] { Answer(1); });
}

TEST_F(ContentScripts, CanBeSkipped) {
  PlayEach([this] {
    Answer(0);
    if (!Variables().isSkipped && !Text().IsNullOrEmpty() && !Popup::IsAnyOpen()) stage.PressBack();
    if (player->HasStopped()) EXPECT_TRUE(Variables().isSkipped);
  });
}

}  // namespace
}  // namespace velden
