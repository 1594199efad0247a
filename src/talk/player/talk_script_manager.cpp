#include "talk/player/talk_script_manager.h"

#include "engine/space/lighting.h"
#include "master/items/emblems.h"
#include "master/loading.h"
#include "master/system/resource_images.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "storage/assets/res_life_span_setting.h"
#include "storage/assets/resource_loading.h"
#include "talk/effects/effect_loader.h"
#include "talk/player/talk_scene_data.h"
#include "talk/player/talk_script_profiler.h"
#include "talk/script/script_file.h"
#include "talk/text/flow_tags.h"

namespace velden {

namespace {
struct TalkPlayerInstance {
  Ptr<TalkScriptManager> player;
};
constinit Global<TalkPlayerInstance> talkPlayer;

template <class Table, class... More>
void AddMissingTables(Tasks& loads) {
  if (Table::Instance().Count() == 0) loads.Add(MasterLoading::MstDataLoad(Table::TableName));
  if constexpr (sizeof...(More) > 0) AddMissingTables<More...>(loads);
}
}  // namespace

Ptr<TalkScriptManager> TalkScriptManager::Instance() {
  if (talkPlayer->player) return talkPlayer->player;
  auto* player = World::Current().Create<TalkScriptManager>("TalkScriptManager");
  talkPlayer->player = player;
  player->gameObject().KeepAcrossScenes();
  player->_masterLoad = player->StartTask(player->LoadMasterData());
  return player;
}

bool TalkScriptManager::CheckInstance() { return bool(talkPlayer->player); }

void TalkScriptManager::DestroyTalkScriptObject() {
  TurnOnSceneLight();
  EndBgmStopOnMenu();
  EndForceAuto();
  Speech.Stop();
  _state = TalkScriptState::STOP;
  StopTasks();
  gameObject().Destroy();
  if (talkPlayer->player == this) talkPlayer->player = nullptr;
}

void TalkScriptManager::Destroyed() { gameObject().world().onActiveSceneChanged.Remove(_onSceneLoaded); }

Task TalkScriptManager::LoadMasterData() {
  Tasks loads;
  AddMissingTables<MasterResourceImageBackground, MasterResourceImageItem, MasterResourceImage2d>(loads);
  if (!IsInTutorial()) AddMissingTables<MasterItemEmblem>(loads);
  co_await MasterLoading::ParallelMasterLoad(this, std::move(loads));
}

Task TalkScriptManager::LoadView() {
  NextFrame next;  // its callers go on first, also where all is at hand
  Started profile = StartTask(LoadProfile()), background = StartTask(LoadBackground());
  auto file = co_await ResourceLoading::Load<TemplateFile>("UI/Talk/Prefab/TalkScriptObject");
  co_await _masterLoad;
  co_await profile;
  co_await background;
  co_await next;

  if (file && Profile) {
    View = Templates::Create<TalkScriptView>(*file, &gameObject());
    View->gameObject().name = "TalkScriptObject";
  } else {
    Log::Error("ロード失敗 : TalkScriptObject");
  }
  _isLoadedInstance = true;
  InitializeTalkScript();
  for (auto& call : std::exchange(taskStack, {})) call();
}

Task TalkScriptManager::LoadProfile() {
  Profile = co_await ResourceLoading::Load<TalkScriptProfiler>("UI/Talk/ScriptableObject/TalkScriptProfiler");
}

Task TalkScriptManager::LoadBackground() {
  Variables.prologueEpilogueBg =
      co_await ResourceLoading::LoadSprite("UI/Talk/Bg/100/pr1", ResLifeSpanSetting::RESIDENT);
}

bool TalkScriptManager::IsQueued(Action<> call) {
  if (_isLoadedInstance) return false;
  taskStack.push_back(std::move(call));
  if (!std::exchange(_isInstantiate, true)) StartTask(LoadView());
  return true;
}

void TalkScriptManager::InitializeTalkScript() {
  if (IsQueued([this] { InitializeTalkScript(); }) || !View) return;
  DisplayOff();
  Variables.InitVariables(*View);
  View->InitTalkScriptView(*this);
  SetButtonActions();
}

void TalkScriptManager::DisplayOff() {
  if (IsQueued([this] { DisplayOff(); }) || !View) return;
  TurnOnSceneLight();
  View->Off();
}

void TalkScriptManager::SetCameraDepth(float depth) {
  if (IsQueued([this, depth] { SetCameraDepth(depth); }) || !View) return;
  View->talkCamera->depth = depth;
  View->talkBGCamera->depth = depth - 0.1f;
}

void TalkScriptManager::PrepareTalkScript(const String& text, Action<TalkEnd> callback) {
  if (IsQueued([=, this] { PrepareTalkScript(text, callback); })) return;
  if (_state == TalkScriptState::RUNNING) return Log::Debug("他のスクリプト実行中 state = " + NameOf(_state));
  _finishCallBack = std::move(callback);
  if (!View) return Fail();
  if (_state == TalkScriptState::PAUSE) ResumeFromMenu();
  _skipQuestion.Stop();
  EndForceAuto();
  _analyzer.SetUpAnalyzer(text.view());
  Variables.InitPhase();
  View->InitPhase();
  _state = TalkScriptState::LOAD_RESOURCE;
  _end = {};
  _fadingTime = 0;
  _charaId = "";
}

void TalkScriptManager::PrepareTalkScriptWithLoadingData(const String& fileName, Action<TalkEnd> callback) {
  if (IsQueued([=, this] { PrepareTalkScriptWithLoadingData(fileName, callback); })) return;
  _finishCallBack = std::move(callback);
  _scriptLoad.Stop();
  if (_state == TalkScriptState::PAUSE) ResumeFromMenu();
  if (fileName.IsNullOrEmpty() || !View) return Fail();
  _state = TalkScriptState::LOAD_SCRIPT;
  _scriptLoad = StartTask(LoadScript(fileName));
}

Task TalkScriptManager::LoadScript(String fileName) {
  auto record = co_await ResourceLoading::Load<MasterTalkScriptRecord>(fileName);
  if (_state != TalkScriptState::LOAD_SCRIPT) co_return;  // a text was prepared meanwhile
  if (record && !record->TalkScript.IsNull()) {
    Log::Debug("スクリプト読み込み完了\n" + fileName);
    PrepareTalkScript(record->TalkScript, _finishCallBack);
    Speech.Load(fileName, *View->soundPos);
  } else {
    Log::Error("ロード失敗 : " + fileName);
    DisplayOff();
    Fail();
  }
}

void TalkScriptManager::Fail() {
  _end = {.hasFailed = true};
  _state = TalkScriptState::END;
}

void TalkScriptManager::StartTalkScript() {
  if (IsQueued([this] { StartTalkScript(); })) return;
  _isStart = _state != TalkScriptState::READY;
  if (_state == TalkScriptState::READY) _state = TalkScriptState::START;
}

void TalkScriptManager::StartTalkScript(const String& text, Action<TalkEnd> callback) {
  PrepareTalkScript(text, std::move(callback));
  StartTalkScript();
}

void TalkScriptManager::StartTalkScriptWithLoadingData(const String& fileName, Action<TalkEnd> callback,
                                                       bool isContinuationAudioStream) {
  FileName = fileName;
  IsContinuationAudioStream = isContinuationAudioStream;
  PrepareTalkScriptWithLoadingData(fileName, std::move(callback));
  StartTalkScript();
}

void TalkScriptManager::ForceQuitTalk(const String& LastTag) {
  _skipQuestion.Stop();
  CloseLog();
  ResumeFromMenu();
  CallAnimList(&BaseTalkScriptTagAnim::InterruptEnd);
  Call(Variables.currentProcessingTag, &BaseTalkScriptTagAnim::InterruptEnd);
  Variables.talkScript.Replace(ReadScriptBlock(LastTag));
}

void TalkScriptManager::TerminateSamePositionOutAnimation(TalkPosition position) {
  for (std::size_t i = 0; i < Variables.processingAnimList.size(); ++i)
    if (TalkTagPtr tag = Variables.processingAnimList[i]; tag && tag->GetOutPos() == position)
      Call(tag, &BaseTalkScriptTagAnim::InterruptEnd);
}

void TalkScriptManager::Update() {
  switch (_state) {
    case TalkScriptState::STOP:
    case TalkScriptState::LOAD_SCRIPT:
    case TalkScriptState::READY:
    case TalkScriptState::PAUSE:
      break;
    case TalkScriptState::LOAD_RESOURCE:
      if (Variables.loadResourceQueue.empty() && !TalkEffectLoader::IsResourceLoading())
        _state = std::exchange(_isStart, false) ? TalkScriptState::START : TalkScriptState::READY;
      break;
    case TalkScriptState::START:
      StartStep();
      break;
    case TalkScriptState::RUNNING:
      RunningStep();
      break;
    case TalkScriptState::END:
      EndStep();
      break;
  }
  if (View) View->ResetTouchTrigger();
}

void TalkScriptManager::LateUpdate() {
  if (_state == TalkScriptState::RUNNING) {
    UpdateAnimProcess(&BaseTalkScriptTagAnim::DoLateUpdateAnimProcess);
    Call(Variables.currentProcessingTag, &BaseTalkScriptTagAnim::DoLateUpdateTagProcess);
  }
  Variables.finishedTags.clear();
}

void TalkScriptManager::StartStep() {
  tips.reset();
  if (!_onSceneLoaded) {
    _onSceneLoaded = [this](Scene, Scene) {
      GetSceneLights();
      if (View->isViewOn)
        TurnOffSceneLight();
      else
        TurnOnSceneLight();
    };
    gameObject().world().onActiveSceneChanged.Add(_onSceneLoaded);
  }
  GetSceneLights();
  TurnOffSceneLight();
  View->On();
  _analyzer.HeaderSettingApply();
  _state = TalkScriptState::RUNNING;
  View->ShowAuto(false);
  if (VeldenManager::state->quests->talkData->IsAuto) SetAuto(true);
  RunningStep();
}

void TalkScriptManager::RunningStep() {
  if (gameObject().world().isPaused()) return;  // nobody is there to read
  float frameTime = gameObject().world().deltaTime;
  _fadingTime = std::max(0.f, _fadingTime + (View->IsFading() ? frameTime : -frameTime));
  Variables.deltaTime = frameTime * Variables.timeScale;
  Speech.Update();
  UpdateAnimProcess(&BaseTalkScriptTagAnim::DoUpdateAnimProcess);
  if (TagStep() && _analyzer.AnalyzeScript()) _state = TalkScriptState::END;
}

// True: the analyzer may read on.
bool TalkScriptManager::TagStep() {
  TalkTagPtr tag = Variables.currentProcessingTag;
  if (!tag) return true;
  if (View->TouchTrigger && !Variables.isAuto) {
    if (dynamic_cast<TalkTagAnimTouchWait*>(tag.get())) Variables.RequestSpSe(TalkSe::NEXT_PAGE);
    Call(tag, &BaseTalkScriptTagAnim::InterruptEnd);
    if (!Variables.currentProcessingTag) return true;
  } else if (View->TouchTrigger && !_isForceAuto) {
    SetAuto(false);
    if (dynamic_cast<TalkTagAnimWait*>(Variables.currentProcessingTag.get()))
      Variables.talkScript.PutInFront(ReadScriptBlock("<touch>"));
  }
  Call(Variables.currentProcessingTag, &BaseTalkScriptTagAnim::DoUpdateTagProcess);
  return false;
}

// The callback comes last: what it prepares or opens is its own.
void TalkScriptManager::EndStep() {
  tips.reset();
  EndForceAuto();
  Variables.timeScale = Variables.animTimeScale = 1;
  if (!_end.hasFailed) VeldenManager::state->quests->talkData->IsAuto = Variables.isAuto;
  _skipQuestion.Stop();
  Speech.Stop();
  _analyzer.StopTrustVoiceRequest();
  _analyzer.StopAllSound();
  _state = TalkScriptState::STOP;
  _isStart = false;
  if (auto callback = std::exchange(_finishCallBack, {})) callback(_end);
}

void TalkScriptManager::Call(TalkTagPtr tag, TagCall call) {
  if (!tag) return;
  try {
    (*tag.*call)();
  } catch (...) {
    LogCaught("tag");
    tag->BaseTalkScriptTagAnim::FinishTagProcess();
    tag->BaseTalkScriptTagAnim::FinishAnimProcess();
  }
}

// By index: a call may add to the list.
void TalkScriptManager::CallAnimList(TagCall call) {
  for (std::size_t i = 0; i < Variables.processingAnimList.size(); ++i) Call(Variables.processingAnimList[i], call);
}

void TalkScriptManager::UpdateAnimProcess(TagCall call) {
  CallAnimList(call);
  std::erase(Variables.processingAnimList, nullptr);
}

void TalkScriptManager::GetSceneLights() {
  std::vector<Light*> lights = gameObject().world().FindAll<Light>();
  _lightList.assign(lights.begin(), lights.end());
}

void TalkScriptManager::TurnOffSceneLight() {
  for (auto& light : _lightList)
    if (light) light->SetEnabled(false);
  View->SetLight(true);
}

void TalkScriptManager::TurnOnSceneLight() {
  if (!View) return;
  for (auto& light : _lightList)
    if (light) light->SetEnabled(true);
  View->SetLight(false);
}

}  // namespace velden
