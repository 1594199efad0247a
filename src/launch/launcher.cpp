#include "launch/launcher.h"

#include <algorithm>
#include <cstdlib>
#include <filesystem>

#include "basics/kept_objects.h"
#include "combat/resume/battle_interruption_manager.h"
#include "engine/motion/camera.h"
#include "engine/motion/motion_clip.h"
#include "engine/platform/platform.h"
#include "engine/space/model_asset.h"
#include "engine/ui/input_dispatcher.h"
#include "frame/input/input_locks.h"
#include "frame/platform/achievements.h"
#include "frame/platform/analytics.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/platform/web_view_manager.h"
#include "frame/scenes/application_pause_manager.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/tutorial/tutorial_manager.h"
#include "launch/identifier_manager.h"
#include "models/chain/swinging_chain_manager.h"
#include "models/render/light_manager.h"
#include "net/log_request.h"
#include "net/web_request_manager.h"
#include "players/friends/friend_manager.h"
#include "sound/sound_options.h"
#include "state/home/notification_manager.h"
#include "state/sort_filter_manager.h"
#include "storage/assets/resource_loading.h"
#include "storage/assets/resource_manager.h"
#include "storage/local_save_manager.h"

namespace velden {

constinit Global<LaunchState> Launcher::state;

namespace {

template <class... T>
GameObject& MakeManager(const char* name) {
  GameObject* object = World::Current().New(name);
  object->KeepAcrossScenes();
  (object->Add<T>(), ...);
  return *object;
}

GameObject& MakeFromTemplate(const char* path) {
  GameObject* object = Templates::Create(path);
  object->KeepAcrossScenes();
  return *object;
}

void MakeUICamera() {
  auto* camera = MakeManager<Camera>("UICamera").Get<Camera>();
  camera->clear = CameraClear::DEPTH;
  camera->isOrthographic = true;
  camera->cullingMask = 1 << static_cast<std::int32_t>(Layer::UI);
  camera->depth = 1.3f;
}

void MakeAllThatStays() {
  MakeManager<ResourceManager>("ResourceManager");
  ModelAsset::Loader() = [](const String& path) { return ResourceLoading::LoadNow<const ModelAsset>(path); };
  ModelAsset::ClipsLoader() = [](const String& path) { return ResourceLoading::LoadNow<const MotionClips>(path); };
  for (const char* sound : {"Sound/AudioManager", "Sound/BgmMainRequest", "Sound/SeSystemRequest"})
    MakeFromTemplate(sound);
  MakeManager<LastingInputLocks>("EventSystemManager");
  MakeManager<ApplicationPauseManager>("ApplicationPauseManager");
  MakeUICamera();
  InputDispatcher::SetMultiTouch(false);
  TouchCover::SetCover(&MakeFromTemplate("UI/Common/Prefab/TouchInvalidCanvas"));
  MakeFromTemplate("Effect/Common/TouchEffect");
  MakeManager<KeptObjects>("KeptObjects");
  MakeFromTemplate("UI/Common/Prefab/FadeInOutCanvas");
  MakeManager<SwingingChainBeginUpdater, SwingingChainEndUpdater, SwingingChainManager>("SwingingChainManager");
  MakeManager<EcoPerformanceManager>("EcoPerformanceManager");
  MakeManager<TutorialManager>("TutorialManager");
  MakeManager<SortFilterManager>("SortFilterManager");
  MakeManager<LightManager>("LightManager");
  MakeManager<Achievements>("Achievements");
  MakeFromTemplate("UI/Loading/Prefab/LoadingDisp");
  MakeManager<WebViewManager>("WebViewManager");
  MakeManager<NotificationManager>("NotificationManager");
  MakeManager<IdentifierManager>("IdentifierManager");
  MakeManager<AnalyticsManager>("AnalyticsManager");
  MakeManager<BattleInterruptionManager>("BattleInterruptionManager");
  MakeManager<FriendManager>("FriendManager");
  MakeManager<OpenList>("OpenList");
}

void MakeSaveFolders() {
  AppPaths& paths = Platform::Current().paths;
  for (const String& home : {paths.persistent, paths.cache}) {
    std::error_code error;
    std::filesystem::create_directories((home + "/" + LocalSaveManager::UserSaveFolderName).str(), error);
    if (error) Log::Warning(Format("can't make the save folder in {0}: {1}", home, error.message()));
  }
}

bool IsForDevelopers(const Scene& scene) {
  return scene.path.IsNullOrEmpty() || scene.name == "ApiTest" || scene.name == "AudioCheck" ||
         scene.path.Contains("Editor") || scene.path.Contains("DesignCheck");
}

}  // namespace

void Launcher::Launch(const String& firstScene) {
  World& world = World::Current();
  world.onActiveSceneChanged.Add([](const Scene&, const Scene&) {
    if (!state->isInitialized) Init();
  });
  world.LoadScene(firstScene);
}

void Launcher::Init() {
  if (!state->hasDebugTools && !std::getenv("VELDEN_LOG")) Log::SetEnabled(false);
  MakeSaveFolders();  // some managers read their files right away
  MakeAllThatStays();
  if (!IsForDevelopers(World::Current().activeScene())) {
    LoadScene(nullptr, SceneName::Startup, {.fades = false});
  }
  if (!state->isInitialized) Log::OnMessage().Add(ReportException);
  if (state->onLaunched) state->onLaunched();
  state->isInitialized = true;
}

void Launcher::ReportException(LogKind type, const String& message) {
  if (type != LogKind::EXCEPTION) return;
  const String& scene = World::Current().activeScene().name;
  if (scene == SceneName::Startup) return;
  Array<String> parts = message.Split(Log::TraceMark);
  String text =
      Format("[Scene]{0} [condition]{1} [stackTrack]{2}", scene, parts[0], parts.Length() > 1 ? parts[1] : "");
  auto& known = state->reportedExceptions;
  if (std::ranges::count(known, text)) return;
  known.push_back(text);  // before it is sent, as sending can cause the next exception
  if (known.size() > MostReportedExceptions) known.pop_front();
  WebRequestManager::SendLogs({LogRequest::KpiClientFreeLog(FreeLogKind::EXCEPTION_LOG, text)});
}

Task Launcher::ApplySavedSound() {
  co_await NextFrame();
  ApplySoundOptions();
}

}  // namespace velden
