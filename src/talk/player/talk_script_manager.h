// Plays the story's scenes, one script at a time:
//
//   TalkEnd end = co_await TalkScriptManager::Instance()->Play({.file = path});
//
// The player outlives the scenes until DestroyScriptPlayer.
#pragma once
#include "engine/objects/world.h"
#include "frame/platform/eco_performance_manager.h"
#include "talk/player/talk_script_runner.h"
#include "talk/player/talk_speech.h"

namespace velden {

class Light;
struct TalkViewSettings;

VELDEN_ENUM(TalkScriptState, STOP, LOAD_SCRIPT, LOAD_RESOURCE, READY, START, RUNNING, END, PAUSE)
enum class TalkCollaboration { NONE, SHAKE };

struct TalkRequest {
  String file = "";            // the script's path, also if `text` is given
  String text;                 // null: the text of `file`
  bool keepsStreams = false;   // music and ambience go on after the script
  bool showsTips = false;      // until the script begins
  bool waitsForStart = false;  // begins only after StartOnceLoaded
};

struct TalkEnd {
  bool hasFailed = false;  // the script's file or the view could not be read, or another script is playing
  bool wasAuto = false;    // at any time
  bool wasSkipped = false;
  friend bool operator==(const TalkEnd&, const TalkEnd&) = default;
};

class TalkScriptManager : public Component {
 public:
  static Ptr<TalkScriptManager> Instance();  // created if there is none
  static bool Exists();
  void DestroyScriptPlayer();

  // Ends when the script is over and the next one may be played. If the caller is cut off, the script stops, too.
  TaskOf<TalkEnd> Play(TalkRequest request);
  void StartOnceLoaded();                // lets a waiting script begin once it has loaded
  void ReplaceRest(const String& tags);  // cuts the running tags short, and plays these instead of the rest

  // These do nothing before the view has loaded.
  void ForgetAll();  // the backlog, and all that scripts have loaded
  void HideStage();
  void SetCameraDepth(float depth);

  TalkScriptState State() const { return _state; }
  bool HasStopped() const { return _state == TalkScriptState::STOP || _state == TalkScriptState::END; }
  TalkCollaboration Collaboration() const {
    return FileName.Contains("clb_001") ? TalkCollaboration::SHAKE : TalkCollaboration::NONE;
  }

  // These are for tags.
  void StartForcedAuto();
  void PauseSoundsInMenu() { _soundInMenu = SoundInMenu::WILL_PAUSE; }
  void EndExitsAt(TalkPosition position);
  void StopTrustVoiceRequest() { _runner.StopTrustVoiceRequest(); }
  static Color ReadColor(const String& colorStr) { return TalkScriptUtility::ReadColor(colorStr.view()); }

  // These are for the editor.
  void SkipRest();
  void SetAutoPace(TalkAutoPace setting) { _runner.AutoPace = setting; }
  void SetLineNumbersShown(bool isShown) { _runner.ShowsLineNumbers = isShown; }

  Ptr<TalkScriptView> View;  // null until it has loaded
  Ref<TalkViewSettings> ViewSettings;
  TalkScriptVariables Variables;
  TalkSpeech Speech;
  String FileName = "";
  bool KeepsStreams = false;  // music and ambience go on after the script
  String TrustVoiceId = "";   // the trust voice that was started last
  std::int32_t TrustVoiceNo = 0;

  void Update() override;
  void LateUpdate() override;
  void Destroyed() override;

 private:
  friend class TalkScriptRunner;
  enum class SoundInMenu { PLAYS_ON, WILL_PAUSE, IS_PAUSED };
  using TagCall = void (BaseTalkTag::*)();

  Task LoadMasterData();
  Task LoadView();
  Task LoadViewSettings();
  Task LoadBackground();
  struct Run;
  TaskOf<bool> Prepare(TalkRequest request);
  void BeginRunning();
  void RunFrame();
  bool UpdateHoldingTag();
  void EndRun();
  void Call(std::shared_ptr<BaseTalkTag> tag, TagCall call);
  void CallRunningTags(TagCall call);
  void UpdateRunningTags(TagCall call);

  void GatherSceneLights();
  void TurnOnSceneLights();
  void TurnOffSceneLights();

  // The controls: talk_controls.cpp.
  void SetButtonActions();
  void SetAuto(bool isOn);
  void OnClickedAutoButton();
  void EndForcedAuto();
  void OnClickedSkipButton();
  Task AskToSkip();
  void OpenLog();
  void CloseLog();
  void PauseForMenu();
  void ResumeFromMenu();
  void PauseSounds();
  void ResumeSounds();

  TalkScriptRunner _runner{*this};
  TalkScriptState _state = TalkScriptState::STOP;
  TalkEnd _end;            // what Play will return
  StartedTask _viewLoad;   // it has failed if it is over and View is null
  bool _mayStart = false;  // StartOnceLoaded was called

  std::vector<Ptr<Light>> _lightList;
  Action<Scene, Scene> _onSceneLoaded;

  StartedTask _skipQuestion;
  float _fadingTime = 0;  // seconds; it runs down again between fades
  bool _isAutoForced = false, _wasAutoBefore = false;
  std::optional<PerformanceHold> _highFrameRate;  // during forced auto mode
  SoundInMenu _soundInMenu = SoundInMenu::PLAYS_ON;
};

}  // namespace velden
