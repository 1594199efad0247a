#include "talk/player/talk_script_manager.h"

#include "engine/space/lighting.h"
#include "frame/popups/loading_holds.h"
#include "master/items/emblems.h"
#include "master/loading.h"
#include "master/system/resource_images.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_loading.h"
#include "talk/player/talk_scene_data.h"
#include "talk/player/talk_view_settings.h"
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
  if (Table::Instance().Count() == 0) loads.Add(MasterLoading::LoadTable(Table::TableName));
  if constexpr (sizeof...(More) > 0) AddMissingTables<More...>(loads);
}
}  // namespace

Ptr<TalkScriptManager> TalkScriptManager::Instance() {
  if (talkPlayer->player) return talkPlayer->player;
  auto* player = World::Current().Create<TalkScriptManager>("TalkScriptManager");
  talkPlayer->player = player;
  player->gameObject().KeepAcrossScenes();
  player->_viewLoad = player->StartTask(player->LoadView());
  return player;
}

bool TalkScriptManager::Exists() { return bool(talkPlayer->player); }

void TalkScriptManager::DestroyScriptPlayer() {
  TurnOnSceneLights();
  EndRun();
  StopTasks();
  gameObject().Destroy();
  if (talkPlayer->player == this) talkPlayer->player = nullptr;
}

void TalkScriptManager::Destroyed() { gameObject().world().onActiveSceneChanged.Remove(_onSceneLoaded); }

Task TalkScriptManager::LoadMasterData() {
  Tasks loads;
  AddMissingTables<MasterResourceImageBackground, MasterResourceImageItem, MasterResourceImage2d>(loads);
  if (!IsInTutorial()) AddMissingTables<MasterItemEmblem>(loads);
  co_await MasterLoading::LoadTables(this, std::move(loads));
}

Task TalkScriptManager::LoadView() {
  StartedTask tables = StartTask(LoadMasterData()), settings = StartTask(LoadViewSettings()),
              background = StartTask(LoadBackground());
  auto file = co_await ResourceLoading::Load<TemplateFile>("UI/Talk/Prefab/TalkScriptObject");
  for (StartedTask load : {tables, settings, background}) co_await load;
  if (!file || !ViewSettings) co_return Log::Error("ロード失敗 : TalkScriptObject");
  View = Templates::Create<TalkScriptView>(*file, &gameObject());
  View->gameObject().name = "TalkScriptObject";
  ForgetAll();
}

Task TalkScriptManager::LoadViewSettings() {
  ViewSettings = co_await ResourceLoading::Load<TalkViewSettings>("UI/Talk/ScriptableObject/TalkScriptProfiler");
}

Task TalkScriptManager::LoadBackground() {
  Variables.prologueEpilogueBg = co_await ResourceLoading::LoadSprite("UI/Talk/Bg/100/pr1", LifeSpan::FOREVER);
}

void TalkScriptManager::ForgetAll() {
  if (!View) return;
  HideStage();
  Variables.ResetForScripts(*View);
  View->ResetForScripts(*this);
  SetButtonActions();
}

void TalkScriptManager::HideStage() {
  if (!View) return;
  TurnOnSceneLights();
  View->Hide();
}

void TalkScriptManager::SetCameraDepth(float depth) {
  if (!View) return;
  View->talkCamera->depth = depth;
  View->backgroundCamera->depth = depth - 0.1f;
}

// Stops the player in any case, however the task ends.
struct TalkScriptManager::Run {
  explicit Run(TalkScriptManager& player) : _scriptPlayer(&player) {}
  Run(const Run&) = delete;
  ~Run() {
    if (_scriptPlayer) _scriptPlayer->EndRun();
  }
  Ptr<TalkScriptManager> _scriptPlayer;
};

TaskOf<TalkEnd> TalkScriptManager::Play(TalkRequest request) {
  if (_state != TalkScriptState::STOP) {
    Log::Debug("他のスクリプト実行中 state = " + NameOf(_state));
    co_return TalkEnd{.hasFailed = true};
  }
  Run run(*this);
  std::optional<TipsHold> tips;
  if (request.showsTips) tips.emplace();
  if (!co_await Prepare(request)) co_return TalkEnd{.hasFailed = true};

  _state = TalkScriptState::READY;
  while (request.waitsForStart && !_mayStart) co_await NextFrame();
  _state = TalkScriptState::START;
  while (_state == TalkScriptState::START) co_await NextFrame();
  tips.reset();
  while (_state != TalkScriptState::END) co_await NextFrame();
  co_return _end;
}

TaskOf<bool> TalkScriptManager::Prepare(TalkRequest request) {
  _state = TalkScriptState::LOAD_SCRIPT;
  _end = {};
  FileName = request.file;
  KeepsStreams = request.keepsStreams;
  co_await _viewLoad.AnyEnd();
  if (!View) co_return false;
  if (request.text.IsNull()) {
    auto record = co_await ResourceLoading::Load<MasterTalkScriptRecord>(request.file);
    if (!record || record->TalkScript.IsNull()) {
      Log::Error("ロード失敗 : " + request.file);
      co_return false;
    }
    Log::Debug("スクリプト読み込み完了\n" + request.file);
    request.text = record->TalkScript;
  }
  Speech.Load(request.file, *View->soundObjects);
  _runner.SetScript(request.text.view());
  Variables.ResetForScript();
  View->ResetForScript();
  _state = TalkScriptState::LOAD_RESOURCE;
  _fadingTime = 0;
  TrustVoiceId = "";
  while (_runner.IsLoading()) co_await NextFrame();
  co_return true;
}

void TalkScriptManager::StartOnceLoaded() { _mayStart = true; }

void TalkScriptManager::ReplaceRest(const String& tags) {
  _skipQuestion.Stop();
  CloseLog();
  ResumeFromMenu();
  CallRunningTags(&BaseTalkTag::JumpToEnd);
  Call(Variables.currentTag, &BaseTalkTag::JumpToEnd);
  Variables.talkScript.Replace(ReadScriptBlock(tags));
}

void TalkScriptManager::EndExitsAt(TalkPosition position) {
  for (std::size_t i = 0; i < Variables.runningTags.size(); ++i)
    if (TalkTagPtr tag = Variables.runningTags[i]; tag && tag->ExitPosition() == position)
      Call(tag, &BaseTalkTag::JumpToEnd);
}

void TalkScriptManager::Update() {
  if (_state == TalkScriptState::START)
    BeginRunning();
  else if (_state == TalkScriptState::RUNNING)
    RunFrame();
  if (View) View->ForgetTouch();
}

void TalkScriptManager::LateUpdate() {
  if (_state == TalkScriptState::RUNNING) {
    UpdateRunningTags(&BaseTalkTag::LateUpdateBeside);
    Call(Variables.currentTag, &BaseTalkTag::LateUpdateHolding);
  }
  Variables.finishedTags.clear();
}

void TalkScriptManager::BeginRunning() {
  if (!_onSceneLoaded) {
    _onSceneLoaded = [this](Scene, Scene) {
      GatherSceneLights();
      if (View->isShown)
        TurnOffSceneLights();
      else
        TurnOnSceneLights();
    };
    gameObject().world().onActiveSceneChanged.Add(_onSceneLoaded);
  }
  GatherSceneLights();
  TurnOffSceneLights();
  View->Show();
  _runner.ApplyCover();
  _state = TalkScriptState::RUNNING;
  View->ShowAuto(false);
  if (VeldenManager::state->quests->talkData->IsAuto) SetAuto(true);
  RunFrame();
}

void TalkScriptManager::RunFrame() {
  if (gameObject().world().isPaused()) return;  // nobody is there to read
  float frameTime = gameObject().world().deltaTime;
  _fadingTime = std::max(0.f, _fadingTime + (View->IsFading() ? frameTime : -frameTime));
  Variables.deltaTime = frameTime * Variables.timeScale;
  Speech.Update();
  UpdateRunningTags(&BaseTalkTag::UpdateBeside);
  if (UpdateHoldingTag() && !_runner.ReadUntilHeld()) _state = TalkScriptState::END;
}

// Gives true if the runner may read on.
bool TalkScriptManager::UpdateHoldingTag() {
  TalkTagPtr tag = Variables.currentTag;
  if (!tag) return true;
  if (View->WasTouched && !Variables.isAuto) {
    if (dynamic_cast<TalkTagTouchWait*>(tag.get())) Variables.PlayTalkSe(TalkSe::NEXT_PAGE);
    Call(tag, &BaseTalkTag::JumpToEnd);
    if (!Variables.currentTag) return true;
  } else if (View->WasTouched && !_isAutoForced) {
    SetAuto(false);
    if (dynamic_cast<TalkTagWait*>(Variables.currentTag.get()))
      Variables.talkScript.PutInFront(ReadScriptBlock("<touch>"));
  }
  Call(Variables.currentTag, &BaseTalkTag::UpdateHolding);
  return false;
}

void TalkScriptManager::EndRun() {
  if (_state == TalkScriptState::STOP) return;  // the music that plays now belongs to the next scene
  ResumeFromMenu();
  EndForcedAuto();
  Variables.timeScale = Variables.animationTimeScale = 1;
  _skipQuestion.Stop();
  Speech.Stop();
  _runner.StopTrustVoiceRequest();
  _runner.StopAllSound();
  _state = TalkScriptState::STOP;
  _mayStart = false;
}

void TalkScriptManager::Call(TalkTagPtr tag, TagCall call) {
  if (!tag) return;
  try {
    (*tag.*call)();
  } catch (...) {
    LogCaught("tag");
    tag->BaseTalkTag::ReleaseScript();
    tag->BaseTalkTag::EndBeside();
  }
}

// Goes by index, because a call may add to the list.
void TalkScriptManager::CallRunningTags(TagCall call) {
  for (std::size_t i = 0; i < Variables.runningTags.size(); ++i) Call(Variables.runningTags[i], call);
}

void TalkScriptManager::UpdateRunningTags(TagCall call) {
  CallRunningTags(call);
  std::erase(Variables.runningTags, nullptr);
}

void TalkScriptManager::GatherSceneLights() {
  std::vector<Light*> lights = gameObject().world().FindAll<Light>();
  _lightList.assign(lights.begin(), lights.end());
}

void TalkScriptManager::TurnOffSceneLights() {
  for (auto& light : _lightList)
    if (light) light->SetEnabled(false);
  View->SetLight(true);
}

void TalkScriptManager::TurnOnSceneLights() {
  if (!View) return;
  for (auto& light : _lightList)
    if (light) light->SetEnabled(true);
  View->SetLight(false);
}

}  // namespace velden
