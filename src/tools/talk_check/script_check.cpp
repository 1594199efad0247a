#include "tools/talk_check/script_check.h"

#include "basics/id.h"
#include "engine/assets/content.h"
#include "engine/objects/log.h"
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/input_field.h"
#include "engine/ui/player_text.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "talk/player/talk_scene_data.h"
#include "talk/player/talk_script_manager.h"
#include "talk/view/talk_script_view.h"
#include "tools/talk_check/talk_check_scene.h"

namespace velden {

VELDEN_COMPONENT(SpeechCounter, "TalkScriptDebugLineViewer")

SpeechCounter& SpeechCounter::Instantiate() {
  return *Templates::Create<SpeechCounter>("UI/Developer/TalkCheck/LineViewer", nullptr);
}

void SpeechCounter::Created() { Show(); }
void SpeechCounter::Setup(int speeches) {
  _speeches = speeches;
  Show();
}
void SpeechCounter::CountSpeech() {
  ++_speech;
  Show();
}
void SpeechCounter::Show() { _line->text = Format("{0} / {1}", _speech, _speeches); }

class ScriptCheckScene : public TalkCheckScene {
  static constexpr auto Script = "Talk/rider/1003/200301201";

  void Created() override {
    TalkCheckScene::Created();
    OnClick(_startButton, &ScriptCheckScene::PlayScript);
    OnClick(_backButton, [] { TalkScriptManager::Instance()->ReplaceRest("<goto, end>"); });
  }
  void Destroyed() override {
    RestoreTalkData();
    TalkCheckScene::Destroyed();
  }

  Task PlayScript() {
    auto player = TalkScriptManager::Instance();
    while (!player->View) co_await NextFrame();
    TalkSceneData& data = *VeldenManager::state->quests->talkData;
    _talkDataBefore = data;
    data.SetTalkParameters({"風見", "ハル", "テスト", "テスト12"});
    data.BreedTavrinResourceID = "0002_D";
    data.BreedBgPath = "UI/Talk/Bg/100/st_010_001_01";
    std::string text = Content::Read(std::string(Script) + ".talk").value_or("");
    int speeches = 0;
    for (const String& item : TalkScriptUtility::SplitTags(text)) speeches += item.StartsWith("<talkHeader,");
    _speechCounter = &SpeechCounter::Instantiate();
    _speechCounter->Setup(speeches);
    _speechCounter->CountSpeech();
    _isSpeaking = false;
    player->ForgetAll();
    player->SetCameraDepth(1);
    co_await player->Play({.file = Script}).IgnoringResult();
    player->SetCameraDepth(-0.5f);
    player->HideStage();
    RestoreTalkData();
  }
  void RestoreTalkData() {  // the game's talks have their own
    if (_talkDataBefore) *VeldenManager::state->quests->talkData = *std::exchange(_talkDataBefore, std::nullopt);
    if (_speechCounter) std::exchange(_speechCounter, nullptr)->gameObject().Destroy();
  }
  void Update() override {
    if (!_speechCounter || !TalkScriptManager::Instance()->View) return;
    // A speech appears letter by letter; line breaks between tags don't count as speeches.
    bool isSpeaking =
        TalkScriptManager::Instance()->View->Text().view().find_first_not_of("\r\n ") != std::string::npos;
    if (!std::exchange(_isSpeaking, isSpeaking) && isSpeaking) _speechCounter->CountSpeech();
  }

  Part<Button> _startButton{this, "_startButton"}, _backButton{this, "_backButton"};
  std::optional<TalkSceneData> _talkDataBefore;  // the game's data, while the sample names replace it
  Ptr<SpeechCounter> _speechCounter;
  bool _isSpeaking = false;
};
VELDEN_COMPONENT(ScriptCheckScene, "TalkScriptCheckController")

VELDEN_COMPONENT(TrustCheckWindow, "TalkTrustCheckController")

String SampleTalkScript() {
  std::string resources, body;
  auto add = [&](const char* kind, const String& name, const char* in, const char* out) {
    resources += Format("<{0},{1}>\r\n", kind, name).view();
    body += Format("<{0},{1},2,0,1,1><touch>\r\n<{2},2,0,1,1>\r\n", in, name, out).view();
  };
  for (auto& rider : MasterRiderResource::Instance().Records())
    if (IsId(rider.Id)) add("chara", rider.Id, "charaIn", "charaOut");
  for (auto& tavrin : MasterTavrinCategory::Instance().Records())
    if (tavrin.ResourceId != "0") add("monster", tavrin.Id + "(タヴリン)", "monsterIn", "monsterOut");
  return Format(
      "<header>\r\n<resources>\r\n{0}</resources>\r\n<fullscreen-transparence>\r\n</header>\r\n{1}<fadeOut, "
      "#000000>",
      resources, body);
}

class TalkTestScene : public TalkCheckScene {
  void Created() override {
    TalkCheckScene::Created();
    OnClick(_initButton, [] { TalkScriptManager::Instance()->ForgetAll(); });
    OnClick(_prepareButton, [this] { Prepare({.text = SampleTalkScript(), .waitsForStart = true}); });
    OnClick(_prepareFileButton, [this] { Prepare({.file = _input->Text().Trim(), .waitsForStart = true}); });
    OnClick(_startButton, [] { TalkScriptManager::Instance()->StartOnceLoaded(); });
    OnClick(_backButton, [this] { LoadScene(this, SceneName::Home, {.isInHistory = true}); });
  }
  void Prepare(TalkRequest request) {
    _run.Stop();
    _run = StartTask(Play(request));
  }
  Task Play(TalkRequest request) {
    auto player = TalkScriptManager::Instance();
    TalkEnd end = co_await player->Play(request);
    player->HideStage();
    if (end.hasFailed) Tell("確認", Format("「{0}」というスクリプトはありません。", PlainText(request.file)));
  }

  StartedTask _run;
  Part<InputField> _input{this, "input"};
  Part<Button> _initButton{this, "_initButton"}, _prepareButton{this, "_prepareButton"},
      _prepareFileButton{this, "_prepareFileButton"}, _startButton{this, "_startButton"},
      _backButton{this, "_backButton"};
};
VELDEN_COMPONENT(TalkTestScene, "TestTalkScriptController")

}  // namespace velden
