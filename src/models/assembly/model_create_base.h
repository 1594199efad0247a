// What the factories of riders, monsters, weapons and stages share: loading a model's files, and steps of its set-up.
//
//   auto& controller = ModelCreateController::Named("StageModelCreateController");
//   auto files = ModelCreateBase::CreateModelBase(path, controller, resLifeSpanFlag);
//   controller.CoroutineWaitActionStart(files->coroutines, [=] {
//     handle->SetCompleteInformation(files->Assemble([](GameObject& model) { ... }));
//   });
#pragma once
#include "engine/objects/templates.h"
#include "storage/assets/resource_loading.h"

namespace velden {

// The base of a model's settings, "NAME_ms.model.json".
struct ModelSettingBase {
  String soundAsset = "";  // the path of its sound settings
};

// The files of one build, as they arrive.
struct ModelLoadInfo {
  String fbxPath;
  Ref<TemplateFile> fbx;  // null: not yet, or it failed
  std::vector<Started> coroutines;

  // Creates the model, or a placeholder of its name where the file failed. What `setUp` throws is logged.
  GameObject* Assemble(const Action<GameObject&>& setUp) const;
};
template <class Setting>
struct ModelLoadInfoWith : ModelLoadInfo {
  Ref<Setting> asset;

  // Null: there is to be no model, for its file has come without settings. A placeholder takes the default ones.
  Ref<Setting> SettingToBuildWith() const { return asset || fbx ? asset : New<Setting>(); }
};

// Runs the tasks of one factory, and goes with its scene: a model that is still loading then never completes.
class ModelCreateController : public Component {
 public:
  static ModelCreateController& Named(const char* name);  // made where the scene has none yet

  // `compAction` follows the last of the tasks, in a later frame; at once where there is none.
  void CoroutineWaitActionStart(std::vector<Started> coroutineList, Action<> compAction);

 private:
  static Task CoroutineWaitAction(std::vector<Started> coroutineList, Action<> compAction);
};

struct ModelCreateBase_AudioSetting {
  String CommonSeName = "";  // the path of a table of sounds that joins the model's own
};

struct ModelCreateBase {
  using AudioSetting = ModelCreateBase_AudioSetting;

  static Ref<ModelLoadInfo> CreateModelBase(const String& fbxPath, ModelCreateController& controller,
                                            std::uint64_t resLifeSpanFlag);
  template <class Setting>
  static Ref<ModelLoadInfoWith<Setting>> CreateModelBase(const String& fbxPath, const String& modelSettingPath,
                                                         ModelCreateController& controller,
                                                         std::uint64_t resLifeSpanFlag) {
    auto info = New<ModelLoadInfoWith<Setting>>();
    info->fbxPath = fbxPath;
    info->coroutines = {controller.StartTask(LoadModelFile(info, resLifeSpanFlag)),
                        controller.StartTask(LoadSetting(info, modelSettingPath, resLifeSpanFlag))};
    return info;
  }

  // An animation with the motions of all its states: a figure that began to move would read them in that frame.
  static Task LoadAnimation(Ptr<ModelCreateController> controller, String path);

  static void ShadeSetting(GameObject& parentObj, GameObject* shadeBone, Vector3 scale);
  static void TransparentSetting(GameObject& model);  // last: its fades cover what hangs on it by now

  // model_sounds.cpp
  static void AudioRequestSetting(GameObject& componentTarget, const String& path, const String& offsetPath,
                                  const AudioSetting& audioSetting);  // `offsetPath` is tried first
  static void AudioBattleUnitMixerGroupSetting(GameObject& model);

 private:
  static Task LoadModelFile(Ref<ModelLoadInfo> info, std::uint64_t resLifeSpanFlag);
  template <class Setting>
  static Task LoadSetting(Ref<ModelLoadInfoWith<Setting>> info, String path, std::uint64_t resLifeSpanFlag) {
    info->asset = co_await ResourceLoading::Load<Setting>(path, resLifeSpanFlag);
    if (!info->asset) ReportMissingSetting(path);
  }
  static void ReportMissingSetting(const String& path);
};

}  // namespace velden
