#include <gmock/gmock.h>

#include <filesystem>

#include "engine/assets/content.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "engine/platform/worker.h"
#include "engine/ui/player_text.h"
#include "master/system/resource_images.h"
#include "sound/engine/audio_manager.h"
#include "state/velden_manager.h"
#include "talk/player/talk_script_manager.h"
#include "talk/view/talk_script_view.h"
#include "tools/editor/pages/script_tools.h"
#include "tools/editor/pages/tool_page.h"
#include "tools/editor/script_files.h"
#include "tools/editor/tag_search.h"
#include "tools/editor/testing/editor_test.h"
#include "tools/editor/window/tag_sound_player.h"

namespace velden {
namespace {

class TalkScriptEditorTest : public EditorTest {
 protected:
  void PlayTo(const Func<bool>& condition) {
    stage.WaitUntil(
        [&] {
          Worker::WaitForAll();
          return condition();
        },
        30);
  }
};

TEST_F(TalkScriptEditorTest, ATagIsAddedChangedAndTakenBack) {
  stage.Tap("一定時間待機");
  EXPECT_EQ(editor().Script().ExportBody(), "<fadeIn, #000000, 1.0><wait, 0.2>");
  stage.Tap("_paramView/_input");
  stage.Type("5");
  stage.PressKey(KeyCommand::ENTER);
  EXPECT_EQ(editor().Script().ExportBody(), "<fadeIn, #000000, 1.0><wait, 5>");
  stage.Look("editor_first");
  editor().AddJumpLabelButton();
  stage.Find("ジャンプラベル").GetInParents<Button>()->onClick.Invoke();
  EXPECT_THAT(Body(), testing::EndsWith("<wait, 5><label, labelName></label>"));
  std::string text = Content::Read("Talk/story/100/mainstory_000_000_0010.talk").value();
  editor().Edit([&](EditedScript& script) { script.Open(text); });
  stage.Wait(0.1);
  EXPECT_LT(stage.world.FindAll<TagRowCell>().size(), 40u);  // of 196 rows
}

TEST_F(TalkScriptEditorTest, WorkIsSavedUnderANameAndNeverLostUnasked) {
  std::filesystem::remove_all(ScriptFiles::WritersFolder().str());
  AddTag("タッチ待機");
  EXPECT_FALSE(Platform::Current().mayClose());
  stage.Step();
  stage.Tap("Dialog/_no");
  stage.Tap("_newButton");
  stage.Tap("Dialog/_no");
  EXPECT_EQ(editor().Script().Count(), 2);

  auto saveAs = [&](const char* name, std::initializer_list<const char*> answers) {
    stage.Tap("_saveButton");
    stage.Get<InputField>("Dialog/_input").SetText(name);
    stage.Tap("Dialog/_yes");
    for (const char* answer : answers) {
      stage.Step();
      stage.Tap(Format("Dialog/{0}", answer));
    }
  };
  saveAs("../out", {"_yes"});
  EXPECT_TRUE(editor().Script().IsDirty());
  saveAs("in/first.bytes", {"_yes"});
  EXPECT_EQ(editor().Script().fileName, "in/first");
  EXPECT_FALSE(editor().Script().IsDirty());
  EXPECT_TRUE(Platform::Current().mayClose());
  stage.Tap("_newButton");
  EXPECT_EQ(editor().Script().Count(), 8);
  saveAs("in/first", {"_no"});  // it would replace the other one
  EXPECT_THAT(*ScriptFiles::Load(ScriptFiles::PathOf("in/first")).text, testing::EndsWith("1.0><touch>"));

  // Its header names the sounds of its own chapter.
  Open("<chapterLimitedSound, , 0>");
  saveAs("mainstory_1_2", {"_yes"});
  EXPECT_EQ(*ScriptFiles::Load(ScriptFiles::PathOf("mainstory_1_2")).text, editor().Script().ExportText().str());
  stage.Tap("_exportButton");
  stage.Get<InputField>("Dialog/_input").SetText("mainstory_1_3");
  stage.Tap("Dialog/_yes");
  stage.Step();
  EXPECT_THAT(*ScriptFiles::Load(ScriptFiles::PathOf("mainstory_1_3", ScriptFiles::PLAIN)).text,
              testing::HasSubstr("<sound, chapterLimited,Talk/mainstory_1_3>"));
}

TEST_F(TalkScriptEditorTest, APreviewPlaysTheScriptAndTheEditorComesBackHoweverItEnds) {
  std::vector<std::pair<int, int>> sizes;
  Platform::Current().desktop.resizeWindow = [&](int width, int height) { sizes.emplace_back(width, height); };
  Platform::Current().desktop.keepWindowSize = [&]() -> Action<> { return [&] { sizes.emplace_back(1300, 1100); }; };
  editor().preferences.useShortCut = true;
  auto hasEnded = [this] { return editor().IsActive; };

  stage.Tap("左・基本会話セット");
  stage.Tap("4:");
  stage.Tap("_paramView/_input");
  stage.Type("[Player]、おはよう");
  stage.PressKeys(Keyboard::F3);
  auto player = TalkScriptManager::Instance();
  PlayTo([&] { return player->View && player->View->talkText->text == "ＴＥＳＴＵＳＥＲ０１、おはよう"; });
  EXPECT_FALSE(stage.IsShown("_mainEditor"));
  stage.Tap("プレビュー終了");
  PlayTo(hasEnded);
  stage.Step();
  EXPECT_TRUE(stage.IsShown("_mainEditor"));
  EXPECT_THAT(sizes, testing::ElementsAre(std::pair(1080, 1920), std::pair(1300, 1100))) << "as it was drawn";
  stage.PressKeys('Z', {Keyboard::CONTROL});
  EXPECT_THAT(Body(), testing::EndsWith(",1,0><touch>"));

  ReplaceFile(Format("{0}/{1}", Platform::Current().paths.persistent, editor().UserNameFile), "\xEF\xBB\xBF");
  EXPECT_TRUE(editor().TryLoadUserName());
  EXPECT_EQ(VeldenManager::state->_playerName, "ＴＥＳＴＵＳＥＲ０１") << "an emptied file names nobody";

  // Ended while the log is open, before it has begun to run, by itself, and by a player that is gone.
  stage.Tap("_previewButton");
  PlayTo([&] { return player->State() == TalkScriptState::RUNNING && player->View->fullScreenAnimator->IsIn("Wait"); });
  stage.Tap("logButton");
  EXPECT_EQ(player->State(), TalkScriptState::PAUSE);
  stage.Tap("プレビュー終了");
  PlayTo(hasEnded);
  stage.Step();
  stage.Tap("_previewButton");
  editor().OnClickedEndPreview();
  PlayTo(hasEnded);
  Open("<prologue, one, two, three, , , , >");
  stage.Tap("_previewButton");
  PlayTo([&] { return player->State() == TalkScriptState::RUNNING; });
  stage.Wait(1);
  stage.Tap("プレビュー終了");  // a page that waits for its button
  PlayTo(hasEnded);
  stage.Step();
  Open("<header><resources></resources></header><fadeIn, #000000, 1.0>");
  stage.Tap("_previewButton");
  PlayTo(hasEnded);
  stage.Step();
  EXPECT_EQ(player->Variables.cameraType, TalkScriptVariables::CAMERA_TYPE::SINGLE)
      << "as in the game, if none is named";
  EXPECT_EQ(editor().Script().settings.camera, 0);
  EXPECT_TRUE(TouchCover::IsUp()) << "who reads on by touching adds no rows";
  stage.Wait(1.2);
  stage.Tap("_previewButton");
  player->DestroyScriptPlayer();
  PlayTo(hasEnded);
}

TEST_F(TalkScriptEditorTest, PlayingFromARowFarDownBeginsSoon) {
  std::string body = "<fadeIn, #000000, 1><charaIn, aoi, 0, 1, 1, 1>";
  for (int i = 0; i < 400; ++i)
    body += Format("<charaPriority, 0, {0}><charaFace, 0, {0}><talkHeader, アオイ, 1, 1, {0}>{1}<touch><talkHeaderOff>",
                   i % 3, i)
                .view();
  Open((body + "<talkHeader, アオイ, 1, 1, 2>ここから").c_str());
  editor().SelectRow(editor().Script().Count() - 1);
  stage.Tap("_previewFromSelectedButton");
  double begun = stage.world.time;
  auto player = TalkScriptManager::Instance();
  PlayTo([&] { return player->View && player->View->talkText->text == "ここから"; });
  EXPECT_LT(stage.world.time - begun, 3);
  stage.Tap("プレビュー終了");
  PlayTo([this] { return editor().IsActive; });
}

TEST_F(TalkScriptEditorTest, KeysBelongToWhatHasTheFocus) {
  Open("<touch>one<wait, 1>two<touch>");
  auto selected = [this] { return editor().Script().selected; };
  stage.PressKeys(Keyboard::DOWN);
  EXPECT_EQ(selected(), 1);
  stage.PressKeys('C', {Keyboard::CONTROL});
  stage.PressKeys(Keyboard::DELETE);
  EXPECT_EQ(editor().Script().Count(), 5) << "the shortcuts are off";

  editor().preferences.useShortCut = true;
  stage.PressKeys('C', {Keyboard::CONTROL});
  stage.PressKeys(Keyboard::RIGHT);
  EXPECT_EQ(selected(), 4);
  stage.PressKeys('V', {Keyboard::CONTROL});
  EXPECT_EQ(Body(), "<touch>one<wait, 1>two<touch>one");
  stage.PressKeys(Keyboard::UP, {Keyboard::CONTROL});
  EXPECT_EQ(selected(), 0);
  stage.PressKeys(Keyboard::DELETE);
  for (int i = 0; i < 2; ++i) stage.PressKeys('Z', {Keyboard::CONTROL, Keyboard::SHIFT});
  EXPECT_EQ(Body(), "<touch>one<wait, 1>two<touch>");

  stage.Tap("1:");
  stage.Tap("_paramView/_input");
  for (int key : {Keyboard::DELETE, Keyboard::DOWN, Keyboard::LEFT, Keyboard::UP}) stage.PressKeys(key);
  EXPECT_EQ(selected(), 1);
  EXPECT_EQ(editor().Script().Count(), 5);
  stage.Type("!");
  EXPECT_TRUE(!Platform::Current().mayClose()) << "what is being typed is work as well";
  stage.Step();
  stage.PressKeys(Keyboard::ESCAPE);  // closes the question, and asks no other
  stage.Step(2);
  EXPECT_FALSE(stage.IsShown("Dialog"));

  for (const char* area : {"_toolListMark", "_toolMainMark", "_tagListMark"}) {
    stage.PressKeys(Keyboard::TAB);
    EXPECT_EQ(stage.Get<Image>(area).color.value.r, 1) << area;
    stage.PressKeys(Keyboard::RIGHT);  // only among the tool bar's buttons does it lead to the next page
    auto tool = stage.Get<ToolPages>("_toolManager").ToolType;
    EXPECT_EQ(tool, ToolPages::TOOL_TYPE::STANDARD) << area;
  }
}

TEST_F(TalkScriptEditorTest, EveryKindOfArgumentHasItsControl) {
  Open(
      "<talkHeader, アオイ, 1,1, 0, 44, 0, #FFFFFF,#88735d,010,1,0><image, ><choice></choice><randomGoto, a, 1>"
      "<charaIn, suzu, 0>");
  stage.Tap("0:");
  stage.Look("editor_talkHeader");
  stage.Get<Toggle>("_right").SetIsOn(true);
  EXPECT_THAT(Body(), testing::HasSubstr(",011,"));

  stage.Tap("1:");
  stage.Tap("_reference");
  stage.Step(2);
  stage.Look("editor_pictures");
  String id = MasterResourceImageItem::Instance().Records()[0]->Id;
  stage.Tap(id);
  stage.Tap("_resourceFileExplorer/_openButton");
  stage.Step(2);
  EXPECT_THAT(Body(), testing::HasSubstr(Format("<image, {0}>", id).str()));

  stage.Tap("2:");
  auto fields = stage.Find("_answers").GetInChildren<InputField>();
  fields[0]->ActivateInputField();
  stage.Type("a,<>");
  fields[1]->ActivateInputField();
  EXPECT_EQ(fields[0]->Text(), "a") << "an answer that isn't finished stays on the screen";
  stage.Type("は い");
  stage.PressKey(KeyCommand::ENTER);
  EXPECT_THAT(Body(), testing::HasSubstr("<choice><answer,a>は い</answer></choice>"));
  stage.Look("editor_answers");

  stage.Tap("3:");
  stage.Tap("_paramView/_addButton");
  fields = stage.Find("_listTransform").GetInChildren<InputField>();
  ASSERT_EQ(fields.size(), 4u);
  for (int i : {2, 3}) {
    fields[i]->ActivateInputField();
    stage.Type("5");
  }
  stage.PressKey(KeyCommand::ENTER);
  EXPECT_THAT(Body(), testing::HasSubstr("<randomGoto, a, 1, 5, 5>"));
  stage.Tap("_deleteButton");
  EXPECT_THAT(Body(), testing::HasSubstr("<randomGoto, a, 1>"));

  stage.Tap("4:");
  stage.Look("editor_charaIn");
  stage.Tap("_rightDropDown");  // those who speak
  stage.PressKeys(Keyboard::DOWN);
  EXPECT_THAT(Body(), testing::HasSubstr("suzu"));
  stage.PressKeys(Keyboard::ENTER);
  stage.Step(2);
  EXPECT_THAT(Body(), testing::HasSubstr("<charaIn, aoi, 0>"));
}

TEST_F(TalkScriptEditorTest, LookingThroughFieldsChangesNothing) {
  constexpr auto Script =
      "<wait><bg,x,1><color><choice>\n<answer, a>はい</answer>\n<answer, b></answer></choice><randomGoto,a><fadeIn>"
      "<prologue,一  二><talkHeader, アオイ><chapterLimitedSound>";
  Open(Script);
  for (int row = 0; row < editor().Script().Count(); ++row) {
    editor().SelectRow(row);
    stage.Step(2);
    for (InputField* field : stage.Find("_paramView").GetInChildren<InputField>()) {
      field->ActivateInputField();
      stage.Step();
      field->DeactivateInputField();
      stage.Step();
    }
    EXPECT_EQ(Body(), Script) << row;
  }
  EXPECT_TRUE(editor().Script().Done().empty());

  Open("<choice><answer,a>1</answer><answer,b>2</answer><answer,c>3</answer><answer,d>4</answer></choice>");
  stage.Find("_paramView").GetInChildren<InputField>()[1]->ActivateInputField();
  stage.Type("1");
  stage.PressKey(KeyCommand::ENTER);
  EXPECT_EQ(Body(),
            "<choice><answer,a>11</answer><answer,b>2</answer><answer,c>3</answer><answer,d>4</answer></choice>");
}

TEST_F(TalkScriptEditorTest, WhateverIsDoneToControlsCanBeTakenBack) {
  std::string text = Content::Read("Talk/debug/tag_sampler.talk").value();
  editor().Edit([&](EditedScript& script) { script.Open(text); });
  std::string first = Body();
  Random chance;
  chance.Seed(35);
  auto any = [&](auto& list) { return list[chance.Next() % std::size(list)]; };
  constexpr const char* Words[] = {"あ", "5", " ", "<", "ー,", "1.5", "\n"};
  for (int i = 0; i < 150; ++i) {
    editor().SelectRow(static_cast<int>(chance.Next() % editor().Script().Count()));
    stage.Step();
    auto controls = stage.Find("_paramView").GetInChildren<Selectable>();
    if (controls.empty()) continue;
    Selectable* control = any(controls);
    if (auto* toggle = dynamic_cast<Toggle*>(control)) toggle->SetIsOn(!toggle->IsOn());
    if (auto* list = dynamic_cast<Dropdown*>(control))
      list->SetValue(static_cast<int>(chance.Next() % list->Options().Length()));
    if (auto* field = dynamic_cast<InputField*>(control)) {
      field->ActivateInputField();
      if (chance.Next() % 2) stage.PressKey(KeyCommand::BACKSPACE);
      stage.Type(any(Words));
      field->DeactivateInputField();
    }
    stage.Step();
  }
  std::string last = Body();
  EXPECT_GT(editor().Script().Done().size(), 50u);
  EditedScript again;  // also with the new header
  again.Open(editor().Script().ExportText().view());
  EXPECT_EQ(again.ExportBody().str(), last);
  EXPECT_EQ(again.Count(), editor().Script().Count());
  while (!editor().Script().Done().empty()) editor().Undo();
  EXPECT_EQ(Body(), first);
  while (!editor().Script().Undone().empty()) editor().Redo();
  EXPECT_EQ(Body(), last);
}

TEST_F(TalkScriptEditorTest, AFieldShowsWhatTheScriptHas) {
  Open("<bg, , 0, 2.0><goto, one><chapterLimitedSound, , 0><prologue, あ, , , 1, 1, 1, ><randomGoto, a>");
  auto type = [this](const char* text) {
    stage.PressKey(KeyCommand::BACKSPACE);
    stage.Type(text);
    stage.PressKey(KeyCommand::ENTER);
  };
  auto fields = [this] { return stage.Find("_paramView").GetInChildren<InputField>(); };
  auto lists = [this] { return stage.Find("_paramView").GetInChildren<Dropdown>(); };
  stage.Tap("0:");
  EXPECT_EQ(fields().size(), 2u) << "only a fade has colors";
  lists()[0]->SetValue(1);
  stage.Step(2);
  EXPECT_EQ(fields().size(), 4u);
  stage.Look("editor_bg");
  fields()[2]->ActivateInputField();
  for (int i = 0; i < 3; ++i) stage.PressKey(KeyCommand::BACKSPACE);
  stage.PressKey(KeyCommand::ENTER);
  EXPECT_EQ(fields()[2]->Text(), "1.0");
  fields()[2]->ActivateInputField();
  type("x5");
  EXPECT_THAT(Body(), testing::StartsWith("<bg, , 1, 5>"));

  stage.Tap("1:");
  fields()[0]->ActivateInputField();
  type("<!");
  EXPECT_THAT(Body(), testing::HasSubstr("<goto, on!>"));
  stage.Tap("2:");
  EXPECT_EQ(lists()[0]->captionText->text, "データが存在しません。");
  stage.Tap("3:");
  fields()[0]->ActivateInputField();
  stage.Type("い\n\nう\nえ\nお");
  stage.Step(2);
  stage.Look("editor_prologue");
  stage.Tap("4:");
  EXPECT_THAT(Body(), testing::HasSubstr("<prologue, あい\n\nう\nえ\nお, , ,"));
  stage.Tap("_paramView/_addButton");
  fields()[2]->ActivateInputField();
  stage.Type("b");
  stage.PressKey(KeyCommand::ENTER);
  EXPECT_THAT(Body(), testing::EndsWith("<randomGoto, a, , b, >"));

  Open("<talkHeader, アオイ, 1, 1, 0, 44, 0, #FFFFFF, #88735d, 000, , 603><charaIn, suzu>");
  EXPECT_FALSE(stage.Find("_paramView").GetInChildren<Toggle>().back()->IsOn()) << "the player makes no typing sound";
  stage.Tap("1:");
  EXPECT_EQ(lists().back()->captionText->text, "なし") << "no effect";

  Open("一\r\n二<touch>");
  fields()[0]->ActivateInputField();
  fields()[0]->DeactivateInputField();
  EXPECT_EQ(Body(), "一\r\n二<touch>");
  fields()[0]->ActivateInputField();
  for (int i = 0; i < 2; ++i) stage.PressKey(KeyCommand::BACKSPACE);
  stage.PressKey(KeyCommand::BACK);
  EXPECT_EQ(Body(), "一<touch>") << "a line break goes at once";
}

TEST_F(TalkScriptEditorTest, ThePagesFindFilterAndTakeBack) {
  Open("<touch>one<wait, 1>two<touch>");
  stage.Tap("検索");
  stage.Type("待機");
  stage.Tap("_downButton");
  EXPECT_EQ(editor().Script().selected, 2);
  stage.Look("editor_search");

  for (int i = 0; i < 2; ++i) stage.Tap("_downButton");
  EXPECT_THAT(stage.TextOf("_resultText").str(), testing::HasSubstr("ありません"));

  stage.Tap("絞込");
  stage.Type("<b>タッチ</b>");
  stage.Tap("_addButton");
  stage.Step(2);
  EXPECT_EQ(stage.TextOf("_words/Text"), PlainText("<b>タッチ</b>"));
  EXPECT_EQ(stage.TextOf("_hiddenText"), "絞り込み中 : 0 / 5 行");
  stage.Tap("_allDeleteButton");
  stage.PressKey(KeyCommand::SELECT_ALL);
  stage.Get<InputField>("_pages/_inputField").SetText("");
  stage.Get<InputField>("_pages/_inputField").ActivateInputField();
  stage.Type("タッチ");
  stage.Tap("_addButton");
  stage.Step(2);
  EXPECT_EQ(stage.world.FindAll<TagRowCell>().size(), 2u);
  stage.Tap("含む");
  stage.Step(2);
  EXPECT_EQ(stage.world.FindAll<TagRowCell>().size(), 3u);
  stage.Look("editor_filter");
  stage.Tap("_words/ButtonB");
  stage.Step(2);
  EXPECT_EQ(stage.world.FindAll<TagRowCell>().size(), 5u);

  stage.Tap("履歴");
  for (int i = 0; i < 3; ++i) AddTag("タッチ待機");
  stage.Step(2);
  stage.Look("editor_history");
  stage.Tap(*stage.Find("_list").GetInChildren<Button>().front());  // the oldest: it stays
  EXPECT_EQ(editor().Script().Count(), 6);
  stage.Step(2);
  stage.Tap("_changeButton");
  stage.Step(2);
  stage.Tap(*stage.Find("_list").GetInChildren<Button>().front());
  EXPECT_EQ(editor().Script().Count(), 7);

  // Whatever was done meanwhile, it opens with the list of the last step.
  stage.Tap("編集");
  editor().Undo();
  stage.Tap("履歴");
  stage.Step(2);
  EXPECT_TRUE(stage.IsShown("履歴(戻る)"));

  stage.Tap("絞込");
  stage.Tap("_addButton");
  stage.Step(2);
  EXPECT_TRUE(stage.IsShown("_words/Text"));
  Open("<touch>one");
  EXPECT_FALSE(stage.IsShown("_words/Text")) << "all its rows are on display";
}

TEST_F(TalkScriptEditorTest, SettingsAreSeenAtOnceAndKeptWhenConfirmed) {
  auto type = [this](const char* field, const char* text) {
    auto& input = stage.Get<InputField>(field);
    input.ActivateInputField();
    input.SetText(text);
    stage.PressKey(KeyCommand::ENTER);
  };
  auto isGreen = [this] { return editor().ColorOf(TagType::Wait) == Color{0, 1, 0, 1}; };
  stage.Tap("_settingButton");
  stage.Step(2);
  type("待機タグ", "#00FF00FF");
  EXPECT_TRUE(isGreen());
  stage.Look("editor_settings");
  stage.Tap("_screenSizeChangePanel/_cancelButton");
  EXPECT_FALSE(isGreen());

  stage.Tap("_settingButton");
  type("待機タグ", "#00FF00FF");
  type("_screenSizeX", "1280");
  EXPECT_EQ(stage.Get<InputField>("_screenSizeY").Text(), "960");
  type("_previewSizeX", "");
  type("_previewSizeY", "2147483647");
  stage.Tap("_useShortCut");
  stage.Tap("_okButton");
  EXPECT_TRUE(isGreen());
  EditorPreference kept = EditorPreference::Load();
  EXPECT_EQ(kept.screenSizeY, 960);
  EXPECT_EQ(kept.previewSizeX, 1080) << "it was cleared";
  EXPECT_EQ(kept.previewSizeY, 8192);
  EXPECT_TRUE(kept.useShortCut);

  stage.Tap("_settingButton");
  type("_screenSizeX", "");
  stage.Tap("_okButton");
  kept = EditorPreference::Load();
  EXPECT_EQ(std::pair(kept.screenSizeX, kept.screenSizeY), std::pair(1280, 960));
}

TEST_F(TalkScriptEditorTest, AScriptIsSavedWhereItLiesAndAFailureIsTold) {
  String folder = Platform::Current().paths.persistent + "/elsewhere", path = folder + "/one.talk";
  ASSERT_EQ(ScriptFiles::Save(path, "<header></header>\n<wait,1>\n<touch>\n"), "");
  editor().preferences.useShortCut = true;
  editor().StartTask(editor().OpenScript(path));
  stage.Step(2);
  AddTag("タッチ待機");
  stage.PressKeys('S', {Keyboard::CONTROL});
  EXPECT_THAT(*ScriptFiles::Load(path).text, testing::EndsWith("<wait,1><touch>\n<touch>\n"));
  EXPECT_FALSE(editor().Script().IsDirty());

  std::filesystem::remove_all(folder.str());
  ASSERT_EQ(ScriptFiles::Save(folder, "a file in the folder's place"), "");
  AddTag("タッチ待機");
  stage.PressKeys('S', {Keyboard::CONTROL});
  stage.Step();
  EXPECT_THAT(stage.TextOf("Dialog/_text").str(), testing::StartsWith("失敗"));
  EXPECT_GT(stage.Get<Button>("_saveButton").label->color->r, 0.8f) << "there is still work to save";
  stage.Tap("Dialog/_yes");
  stage.Step();
  EXPECT_FALSE(Platform::Current().mayClose());
}

TEST_F(TalkScriptEditorTest, TheGamesScriptsAreOpenedAndSearched) {
  stage.Tap("_openButton");
  stage.Step();
  stage.Tap("_fileExplorer/_openButton");  // nothing is chosen
  stage.Step();
  stage.Tap("Dialog/_yes");
  stage.Step();
  stage.Tap("_openButton");
  for (const char* step : {"ゲームのスクリプト", "debug", "tag_sampler.talk", "_fileExplorer/_openButton"}) {
    stage.Step();
    stage.Tap(step);
  }
  stage.Step(2);
  EXPECT_EQ(editor().Script().fileName, "debug/tag_sampler");
  EXPECT_EQ(editor().Script().ExportText().str(), Content::Read("Talk/debug/tag_sampler.talk").value());
  stage.Look("editor_opened");

  stage.Tap("_searchButton");
  stage.Step();
  stage.Get<InputField>("Dialog/_input").SetText("<vignette>");
  stage.Tap("Dialog/_yes");
  stage.WaitUntil([this] { return stage.IsShown("Dialog"); });
  int first = RowsWith(editor().Script(), "<vignette>").at(0);
  EXPECT_THAT(stage.TextOf("Dialog/_text").str(),
              testing::HasSubstr(Format("debug/tag_sampler.talk : {0},", first).str()));
  EXPECT_TRUE(editor().IsActive);
}

TEST_F(TalkScriptEditorTest, SoundsAreHeardInTheirRowsAndPutIntoTheScript) {
  std::string text = Content::Read("Talk/story/100/mainstory_000_002_0030.talk").value();
  editor().Edit([&](EditedScript& script) {
    script.Open(text);
    script.fileName = "story/100/mainstory_000_002_0030";
  });
  stage.Step();
  const auto& rows = editor().Script().rows();
  auto rowOf = [&](const char* keyword) {
    return static_cast<int>(std::ranges::find(rows, keyword, &ScriptRow::Keyword) - rows.begin());
  };
  for (const char* keyword : {"chapterLimitedSound", "chapterLimitedSoundFadeIn", "charaVoice", "ENVFadeIn"}) {
    editor().JumpToRow(rowOf(keyword));
    stage.Step();
    TagSound sound = PanelOf(*(rows.begin() + rowOf(keyword))).sound(rows[rowOf(keyword)]).value();
    for (bool plays : {true, false}) {
      for (auto* cell : stage.world.FindAll<TagRowCell>())
        if (cell->gameObject().Find("Caption")->Get<TextElement>()->text.value == CaptionOf(rows[rowOf(keyword)]))
          stage.Tap(*cell->gameObject().Find("Sound"));
      stage.WaitUntil([&] { return TagSoundPlayer::Instance().IsPlaying(sound) == plays; });
    }
  }

  stage.Tap("音");
  stage.Step(2);
  auto choose = [&](const char* list, int option) { stage.Get<Dropdown>(Format("Sound0/{0}", list)).SetValue(option); };
  auto options = [&](const char* list) { return stage.Get<Dropdown>(Format("Sound0/{0}", list)).Options().Length(); };
  choose("DropdownTag", 4);
  stage.Step(2);
  int all = options("DropdownCategory");
  stage.Tap("Sound0/Filter");
  EXPECT_LT(options("DropdownCategory"), all);
  EXPECT_GT(options("DropdownCategory"), 0);
  int count = editor().Script().Count();
  stage.Tap("Sound0/Add");  // where?
  EXPECT_EQ(editor().Script().Count(), count);
  stage.Get<InputField>("Sound0/Input").SetText("5");
  stage.Tap("Sound0/Add");
  EXPECT_EQ(rows.at(6).Keyword(), "charaVoice");
  EXPECT_EQ(editor().Script().selected, 6);

  choose("DropdownTag", 8);
  EXPECT_GT(options("DropdownCategory"), 0);
  editor().Edit([](EditedScript& script) { script.fileName = "another"; });
  editor().SelectRow(0);
  stage.Step(2);
  EXPECT_EQ(options("DropdownCategory"), 0) << "it has no chapter";

  TagSound music = *PanelOfKeyword("BGMFadeIn").sound({.text = "<BGMFadeIn, 20, 0>"});
  TagSoundPlayer::Instance().Play(music);
  TagSoundPlayer::Instance().StopStreams();
  stage.Wait(0.5);
  EXPECT_FALSE(TagSoundPlayer::Instance().IsPlaying(music)) << "it was stopped while its table was read";

  // A row's stream plays on beside the page's, and goes with its row.
  int streams = rowOf("ENVFadeIn");
  TagSound stream = PanelOf(rows[streams]).sound(rows[streams]).value();
  TagSoundPlayer::Instance().Play(stream, rows[streams].id);
  stage.WaitUntil([&] { return TagSoundPlayer::Instance().IsPlaying(stream); });
  TagSoundPlayer::Instance().Play(music);
  stage.WaitUntil([&] { return TagSoundPlayer::Instance().IsPlaying(music); });
  stage.Tap("Sound0/Stop");
  stage.WaitUntil([&] { return !TagSoundPlayer::Instance().IsPlaying(music); });
  EXPECT_TRUE(TagSoundPlayer::Instance().IsPlaying(stream));
  editor().Edit([&](EditedScript& script) { script.Remove(streams); });
  stage.WaitUntil([&] { return !TagSoundPlayer::Instance().IsPlaying(stream); });

  editor().Edit([&](EditedScript& script) {
    script.Open("<charaIn,aoi,1><BGMFadeIn,20,500><ENVFadeIn,11><charaVoice,001_001,1>");
  });
  stage.Step();
  stage.Tap(*stage.world.FindAll<TagSoundButton>().front());
  stage.Look("editor_sounds");

  Open("<touch>");
  TagSoundPlayer::Instance().Play(music);
  stage.WaitUntil([&] { return TagSoundPlayer::Instance().IsPlaying(music); });
  stage.Tap("_previewButton");
  stage.WaitUntil([&] { return !TagSoundPlayer::Instance().IsPlaying(music); });  // nobody could stop it now

  TagSoundPlayer::Instance().Play(music);
  stage.WaitUntil([&] { return TagSoundPlayer::Instance().IsPlaying(music); });
  editor().gameObject().Destroy();
  const auto& heard = Audio::GetAudioManager()->StreamVoices();
  stage.WaitUntil([&] { return std::ranges::none_of(heard, &StreamVoice::isInUse); });
}

}  // namespace
}  // namespace velden
