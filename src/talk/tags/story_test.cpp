// Checks that the story's content is complete, and how its scenes look.
#include "engine/testing/album.h"
#include "frame/popups/popup.h"
#include "master/quests/quest_scenarios.h"
#include "master/testing/fill_table.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_loading.h"
#include "talk/effects/effect_presets.h"
#include "talk/script/script_file.h"
#include "talk/testing/talk_stage.h"

namespace velden {
namespace {

constexpr auto Sampler = "Talk/debug/tag_sampler";

class StoryTest : public TalkStage {
 protected:
  StoryTest() {
    FillFromContent<MasterQuestScenario>();
    VeldenManager::state->gameId = "1";
    Album::Open();
  }

  static std::vector<String> Paths() {
    std::vector<String> paths{Sampler};
    for (const auto& scenario : MasterQuestScenario::Instance().AllWhere([](auto&) { return true; }))
      paths.push_back(scenario->ResourcePath);
    return paths;
  }

  static TalkScript Read(const String& path) {
    auto file = ResourceLoading::LoadNow<MasterTalkScriptRecord>(path);
    EXPECT_TRUE(file) << path.view();
    return ReadTalkScript(file ? file->TalkScript.view() : "");
  }

  static std::vector<ScriptItem> TagsOf(const TalkScript& script) {
    std::vector<ScriptItem> items = script.body->items;
    for (auto& [name, body] : script.labels) items.insert(items.end(), body->items.begin(), body->items.end());
    std::erase_if(items, [](const ScriptItem& item) { return !item.isTag; });
    return items;
  }

  // Reads a script by touches, and calls `atSpeech` wherever it waits for one.
  void ReadThrough(const String& path, const Action<>& atSpeech) {
    player->ForgetAll();
    PlayFile(path);
    for (int step = 0; ends.empty() && step < 3000; ++step) {
      if (WaitsForTouch()) atSpeech();
      if (Popup::IsAnyOpen() || View().selectBlock->activeInHierarchy() || stage.IsShown(*View().pageButton)) {
        stage.Wait(0.6);
        if (Popup::IsAnyOpen())
          stage.Tap("OK");
        else if (View().selectBlock->activeInHierarchy())
          stage.Tap(*View().answerButtons[0]);
        else if (stage.IsShown(*View().pageButton))
          stage.Tap(*View().pageButton);
        stage.Wait(0.6);
      } else {
        Touch();
      }
    }
    EXPECT_TRUE(WasPlayed()) << path.view();
  }

  // Where a bone of the figure at this position is drawn, in the canvas's units from the lower left.
  Vector2 OnScreen(const TalkStand& stand, const char* bone) const {
    Vector3 seen =
        stand.camera->Get<Camera>()->WorldToViewport(stand.anchor->FindDeep(bone)->transform.WorldPosition());
    const Transform& picture = stand.panel->rawImage->transform();
    Rect rect = picture.LocalRect();
    return Interface::ToScreen(picture, {rect.x + seen.x * rect.width, rect.y + seen.y * rect.height});
  }
};

// Publishing can't check this: a script names a preset, but its header names the preset's templates.
TEST_F(StoryTest, TheEffectsOfFiguresAreDeclared) {
  for (const String& path : Paths()) {
    TalkScript script = Read(path);
    for (const ScriptItem& tag : TagsOf(script)) {
      if (tag.keyword != "characterEffectStart" && tag.keyword != "monsterEffectStart") continue;
      auto preset = ResolveTalkEffectPreset(tag.keyword[0] == 'c' ? "pl_001_001" : "mo_0001_D", tag.Arguments()[1]);
      EXPECT_FALSE(preset.TalkEffectParameters.empty()) << path.view() << ":" << tag.line;
      for (const TalkEffectParameter& effect : preset.TalkEffectParameters) {
        String entry = Format("<effect,{0}>", TalkEffectFiles::TemplatePathOf(effect));
        EXPECT_TRUE(std::ranges::count(script.resources, entry.view(), &ScriptItem::text))
            << path.view() << ":" << tag.line;
      }
    }
  }
}

// scripts/album leaves a picture of every speech in build/album/strips/.
TEST_F(StoryTest, EveryHeadIsOnTheScreenAndAboveTheWindow) {
  for (const String& path : Paths()) {
    int number = 1000;
    ReadThrough(path, [&] {
      stage.Wait(0.4);
      SCOPED_TRACE(path.str() + ": " + Text().str());
      const Transform& window = View().talkWindowAnimator->transform();
      float windowTop = Interface::ToScreen(window, {0, window.LocalRect().y + window.LocalRect().height}).y;
      for (TalkPosition position : {TalkPosition::LEFT, TalkPosition::RIGHT, TalkPosition::CENTER}) {
        const TalkStand& stand = *View().StandAt(position);
        if (!stand.anchor->FindDeep("_j004")) continue;
        Vector2 neck = OnScreen(stand, "_j004");
        EXPECT_TRUE((Rect{100, windowTop + 100, 880, 1000}).Contains(neck)) << neck.x << ", " << neck.y;
      }
      Interface::SetScreenSize(360, 640);
      Album::TakePicture("frames/" + path.str().substr(path.view().rfind('/') + 1) + "." +
                         std::to_string(number++).substr(1));
      Interface::SetScreenSize(1080, 1920);
    });
  }
  EXPECT_EQ(stage.Logged(LogKind::WARNING), std::vector<std::string>{});
  EXPECT_EQ(stage.Logged(LogKind::ERROR), std::vector<std::string>{});
  for (const std::string& line : stage.Logged(LogKind::DEBUG)) EXPECT_FALSE(line.starts_with("sound warning")) << line;
}

TEST_F(StoryTest, AnswersLeaveTheFaceOfWhoAsksFree) {
  Play(Header("<chara,suzu><sprite,bg,村_昼>", "<camera,0>") +
       "<label,a>A</label><bg,村_昼><charaIn,suzu,2><talkHeader,スズ,1,3>ねえ、きみならなんて呼ぶ？"
       "<choice><answer,a>もうすぐ朝</answer><answer,a>おかえり</answer><answer,a>焼きたてパン</answer></choice>");
  WaitUntil([this] { return View().selectBlock->activeInHierarchy(); });
  stage.Look("talk_answers");
  const Transform& first = View().answerButtons[0]->transform();
  float top = Interface::ToScreen(first, {0, first.LocalRect().y + first.LocalRect().height}).y;
  EXPECT_GT(OnScreen(*View().StandAt(TalkPosition::CENTER), "_j004").y, top);
}

TEST_F(StoryTest, OneTwoAndThreeAreFramedAndFaceEachOther) {
  Play(Header("<chara,aoi><chara,mio><chara,gaku><sprite,bg,村_昼>", "<camera,0>") +
       "<bg,村_昼><charaIn,aoi,2><talkHeader,アオイ,1,3>ひとり。<touch>"
       "<cameraType,1><charaOut,2><charaIn,aoi,0><charaIn,mio,1><talkHeader,ミオ,1,2>ふたり。<touch>"
       "<cameraType,2><charaIn,gaku,2><talkHeader,ガク,1,3>三人。<touch>");
  for (const char* name : {"talk_one", "talk_two", "talk_three"}) {
    WaitForTouch();
    stage.Look(name);
    if (name != std::string("talk_three")) Touch();
  }
  for (TalkPosition side : {TalkPosition::LEFT, TalkPosition::RIGHT}) {
    const TalkStand& stand = *View().StandAt(side);
    Vector3 ahead = stand.anchor->Child(0)->transform.ToWorld({0, 0, 1});
    float turn = stand.camera->Get<Camera>()->WorldToViewport(ahead).x - 0.5f;
    EXPECT_GT(side == TalkPosition::LEFT ? turn : -turn, 0.05f);
  }
}

}  // namespace
}  // namespace velden
