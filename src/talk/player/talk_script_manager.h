// Plays the story's scenes, one script at a time:
//
//   TalkScriptManager::Instance()->StartTalkScriptWithLoadingData(path, Guard(this, [this](TalkEnd end) { ... }));
//
// It outlives the scenes until DestroyTalkScriptObject. Calls made before its own view has loaded wait, in their order.
#pragma once
#include "engine/objects/world.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/popups/loading_disp.h"
#include "talk/player/talk_script_analyzer.h"
#include "talk/player/talk_speech.h"

namespace velden {

class Light;
struct TalkScriptProfiler;

VELDEN_ENUM(TalkScriptState, STOP, LOAD_SCRIPT, LOAD_RESOURCE, READY, START, RUNNING, END, PAUSE)
enum class TalkClbType { NONE, SHAKE };

struct TalkEnd {
  bool hasFailed = false;   // the script's file or the view could not be read
  bool wasAuto = false;     // at some time. Formerly IsStoryAuto.
  bool wasSkipped = false;  // Formerly IsStorySkip.
  friend bool operator==(const TalkEnd&, const TalkEnd&) = default;
};

class TalkScriptManager : public Component {
 public:
  static Ptr<TalkScriptManager> Instance();  // made where there is none
  static bool CheckInstance();
  void DestroyTalkScriptObject();

  void InitializeTalkScript();  // forgets the backlog, and all that scripts have loaded
  void DisplayOff();
  void SetCameraDepth(float depth);

  // The callback comes once, when the player has stopped: it may prepare the next script.
  void PrepareTalkScript(const String& text, Action<TalkEnd> callback);  // refused while a script is running
  void PrepareTalkScriptWithLoadingData(const String& fileName, Action<TalkEnd> callback);
  void StartTalkScript();  // as soon as a script is prepared
  void StartTalkScript(const String& text, Action<TalkEnd> callback);
  void StartTalkScriptWithLoadingData(const String& fileName, Action<TalkEnd> callback,
                                      bool isContinuationAudioStream = false);
  void ForceQuitTalk(const String& LastTag);  // cuts the tags short, and plays this in place of the rest

  TalkScriptState State() const { return _state; }
  bool IsStateEnd() const { return _state == TalkScriptState::STOP || _state == TalkScriptState::END; }
  TalkClbType GetClbType() const { return FileName.Contains("clb_001") ? TalkClbType::SHAKE : TalkClbType::NONE; }

  // For tags.
  void StartForceAuto();
  void RequestBgmStopOnMenu() { _pauseBgmState = PauseBgmOnMenuState::ENABLE_PAUSE; }
  void TerminateSamePositionOutAnimation(TalkPosition position);
  void StopTrustVoiceRequest() { _analyzer.StopTrustVoiceRequest(); }
  static Color ConvertToColor(const String& colorStr) { return TalkScriptUtility::ConvertToColor(colorStr.view()); }

  // For the editor.
  void OnClickedSkipCheckButton();
  void SetTalkScriptAutoDebugSetting(TalkScriptAutoDebugSetting setting) { _analyzer.AutoDebugSetting = setting; }
  void SetViewLineNumber(bool isShown) { _analyzer.IsViewLineNumber = isShown; }

  std::optional<TipsHold> tips;  // until the script starts, or can't
  Ptr<TalkScriptView> View;      // null until it has loaded
  Ref<TalkScriptProfiler> Profile;
  TalkScriptVariables Variables;
  TalkSpeech Speech;
  String FileName = "";
  bool IsContinuationAudioStream = false;  // music and ambience go on after the script
  String _charaId = "";                    // of the trust voice that was started last
  std::int32_t StreamRequestNo = 0;

  void Update() override;
  void LateUpdate() override;
  void Destroyed() override;

 private:
  friend class TalkScriptAnalyzer;
  enum class PauseBgmOnMenuState { IGNORE, ENABLE_PAUSE, PAUSING };
  using TagCall = void (BaseTalkScriptTagAnim::*)();

  Task LoadMasterData();
  Task LoadView();
  Task LoadProfile();
  Task LoadBackground();
  Task LoadScript(String fileName);
  bool IsQueued(Action<> call);
  void Fail();
  void StartStep();
  void RunningStep();
  bool TagStep();
  void EndStep();
  void Call(std::shared_ptr<BaseTalkScriptTagAnim> tag, TagCall call);
  void CallAnimList(TagCall call);
  void UpdateAnimProcess(TagCall call);

  void GetSceneLights();
  void TurnOnSceneLight();
  void TurnOffSceneLight();

  // The controls: talk_controls.cpp.
  void SetButtonActions();
  void SetAuto(bool isOn);
  void OnClickedAutoButton();
  void EndForceAuto();
  void OnClickedSkipButton();
  Task AskToSkip();
  void OpenLog();
  void CloseLog();
  void PauseForMenu();
  void ResumeFromMenu();
  void StartBgmStopOnMenu();
  void EndBgmStopOnMenu();

  TalkScriptAnalyzer _analyzer{*this};
  TalkScriptState _state = TalkScriptState::STOP;
  Action<TalkEnd> _finishCallBack;
  TalkEnd _end;
  std::vector<Action<>> taskStack;  // calls that wait for the view
  Started _masterLoad, _scriptLoad;
  bool _isInstantiate = false;     // the view's load has begun
  bool _isLoadedInstance = false;  // ... and has ended; without a View, it has failed
  bool _isStart = false;           // a start was asked for, and has not happened yet

  std::vector<Ptr<Light>> _lightList;
  Action<Scene, Scene> _onSceneLoaded;

  Started _skipQuestion;
  float _fadingTime = 0;  // seconds; it runs down again between fades
  bool _isForceAuto = false, _savedIsAuto = false;
  std::optional<PerformanceHold> _fast;  // while it plays by itself
  PauseBgmOnMenuState _pauseBgmState = PauseBgmOnMenuState::IGNORE;
};

}  // namespace velden
