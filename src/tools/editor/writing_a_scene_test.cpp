// A writer makes a scene, entirely with keys and clicks, from the first row until it ends in the game's own player.
#include <gmock/gmock.h>

#include "engine/platform/platform.h"
#include "engine/platform/worker.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/scroll_rect.h"
#include "talk/player/talk_script_manager.h"
#include "talk/view/talk_script_view.h"
#include "tools/editor/script_preview.h"
#include "tools/editor/tag_panel.h"
#include "tools/editor/testing/editor_test.h"

namespace velden {
namespace {

class WritingAScene : public EditorTest {
 protected:
  void Write(const std::string& text) {  // into the row's first field
    stage.Tap(*stage.Find("_paramView").GetInChildren<InputField>()[0]);
    stage.PressKey(KeyCommand::SELECT_ALL);
    stage.Type(text);
    stage.PressKey(KeyCommand::ENTER, /*isShiftHeld=*/true);
    stage.Step(2);
  }
  void Add(const char* name) {
    auto* scroll = stage.Find("_tagList").Get<ScrollRect>();
    for (Button* button : scroll->gameObject().GetInChildren<Button>())
      if (button->label->text == name) scroll->Reveal(button->transform());
    stage.Step(2);
    AddTag(name);
    stage.Step(2);
  }
  void Choose(int list, const char* option) {
    stage.Tap(*stage.Find("_paramView").GetInChildren<Dropdown>()[list]);
    stage.Step(2);
    stage.Tap(option);
    stage.Step(2);
  }
};

TEST_F(WritingAScene, WhoeverSpeaksHasHisOwnTypingSound) {
  constexpr auto Old = "<talkHeader,クロ,1,0,0,44,0,#FFFFFF,#88735d,000,1,0>";
  auto sounds = [this] {
    std::vector<std::string> all;
    for (const ScriptRow& row : editor().Script().rows())
      if (row.Keyword() == "talkHeader") all.push_back((ValueOf(row, 0) + ValueOf(row, 10)).str());
    return all;
  };
  Open(Old);
  EXPECT_EQ(Body(), Old) << "what is opened stays as it was written";
  Platform::Current().SetClipboardText("【アオイ】\n鐘の音を聞きたいの。\n");
  editor().ConvertClipboard();
  editor().PasteFromClipboard();
  stage.Step(2);
  Add("会話テキスト");
  Write("<talkHeader,クロ>足をぬらすぞ。");
  EXPECT_THAT(sounds(), testing::ElementsAre("クロ0", "アオイ603", "クロ601"));
}

TEST_F(WritingAScene, IsDoneByKeysAndClicks) {
  stage.Tap("_settingButton");
  stage.Step(2);
  stage.Tap("_useShortCut");
  stage.Tap("_okButton");
  stage.Step(2);
  EXPECT_TRUE(stage.IsShown("再生 F3"));

  stage.Tap("_newButton");
  stage.Step(2);
  EXPECT_THAT(FaultsOf(editor().Script()).message.str(), testing::HasSubstr("タイトルが入力されていません"));
  stage.Tap("_talkScriptTitle");
  stage.PressKey(KeyCommand::SELECT_ALL);
  stage.Type("灯台");
  stage.PressKey(KeyCommand::ENTER);
  for (const char* row : {"3:", "7:"}) {  // the title's background, and the scene's
    stage.Tap(row);
    stage.Step(2);
    stage.Tap("_reference");
    stage.Step(2);
    stage.Look("writing_pictures");
    for (int i = 0; i < 2; ++i) stage.Tap("港_夕");
    stage.Step(2);
  }
  stage.Tap("6:");
  stage.Step(2);
  Choose(0, "平穏");
  stage.Tap("7:");
  for (int i = 0; i < 2; ++i) Add("キャラクター登場");
  Choose(0, "クロ");
  Choose(2, "右");
  Add("左・基本会話セット");
  Write("灯台の明かりが、\n消えている……。");
  stage.PressKeys(Keyboard::DOWN, {Keyboard::CONTROL});

  // The rest of the scene comes from a text, and its branches are typed.
  Platform::Current().SetClipboardText(
      "【クロ】\n足をぬらすぞ。\n\n本当に行くのか。\n\n【アオイ】\n鐘の音を聞きたいの。\n");
  stage.PressKeys(Keyboard::F3, {Keyboard::CONTROL});
  stage.PressKeys(Keyboard::F2, {Keyboard::CONTROL});
  stage.Step(2);
  Add("会話テキスト");
  Write(
      "<touch><label,ask><talkHeader,クロ>もう一度言ってくれ。<touch><goto,question></label>"
      "<label,go><talkHeader,アオイ>行こう！<touch><goto,rest></label>"
      "<label,rest><talkHeader,クロ>……待て、俺も行く。<touch><BGMFadeOut,1><fadeOut,#000000,2.0></label>"
      "<label,question><choice><answer,go>行く</answer><answer,ask>もう一度きく</answer></choice></label>"
      "<goto,question>");
  stage.Look("writing_scene");
  EXPECT_GE(editor().Script().Count(), 30);
  EXPECT_EQ(FaultsOf(editor().Script()).message, "");
  EXPECT_TRUE(stage.IsShown("　選択肢 : 行く → go　もう一度きく → ask"));

  stage.PressKeys('S', {Keyboard::CONTROL});
  stage.Step(2);
  stage.Type("lighthouse");  // in place of the proposed name
  stage.PressKeys(Keyboard::ENTER);
  stage.Step(2);
  stage.Look("writing_saved");
  stage.PressKeys(Keyboard::ENTER);
  stage.Step(2);
  std::string written = Body();
  stage.Tap("_newButton");
  stage.Step(2);
  stage.Tap("_openButton");
  stage.Step(2);
  for (int i = 0; i < 2; ++i) stage.Tap("lighthouse.bytes");
  stage.Step(2);
  EXPECT_EQ(Body(), written);

  stage.PressKeys(Keyboard::F3);
  auto player = TalkScriptManager::Instance();
  std::vector<std::string> speeches;
  int answered = 0;
  auto playOn = [&] {
    Worker::WaitForAll();
    if (!player->View || player->State() != TalkScriptState::RUNNING) return editor().IsActive;
    TalkScriptView& view = *player->View;
    if (std::string text = view.Text().Trim().str(); speeches.empty() || speeches.back() != text) {
      if (!speeches.empty() && text.starts_with(speeches.back())) speeches.pop_back();  // it is still being typed
      speeches.push_back(text);
    }
    auto press = [&](GameObject& there) {
      stage.PressAt(stage.MiddleOf(there));
      stage.Release();
    };
    auto answers = view.selectBlock->GetInChildren<Button>();
    if (view.pageButtonAnimator->IsActive() && view.pageButtonAnimator->IsIn("Stay"))
      press(view.pageButton->gameObject());
    else if (!answers.empty() && view.selectBlock->Get<CanvasGroup>()->blocksRaycasts)
      press(answers[answered++ == 0 ? 1 : 0]->gameObject());  // first asks again, then goes
    else
      view.OnClickedTouch();
    return editor().IsActive;
  };
  stage.WaitUntil(playOn, 200);
  EXPECT_THAT(speeches, testing::IsSupersetOf({"灯台の明かりが、\n消えている……。", "足をぬらすぞ。",
                                               "もう一度言ってくれ。", "行こう！", "……待て、俺も行く。"}));
  EXPECT_EQ(answered, 2);
}

}  // namespace
}  // namespace velden
