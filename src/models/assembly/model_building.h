// What the factories of riders, monsters, weapons and stages share: loading a model's files, and steps of its set-up.
// A build is a task on the ModelBuilder of its factory:
//
//   auto files = co_await ModelBuilding::LoadFiles(builder, path, lifeSpan);
//   handle->Complete(files->Assemble([](GameObject& model) { ... }));
#pragma once
#include "engine/objects/templates.h"
#include "storage/assets/resource_loading.h"

namespace velden {

// The base of a model's settings, "NAME_ms.model.json".
struct ModelSettingBase {
  String soundAsset = "";  // the path of its sound settings
};

struct ModelFiles {
  String modelPath;
  Ref<TemplateFile> modelFile;  // null: it failed

  // Creates the model, or a placeholder of its name where the file failed. What `setUp` throws is logged.
  GameObject* Assemble(const Action<GameObject&>& setUp) const;
};
template <class Setting>
struct ModelFilesWith : ModelFiles {
  Ref<Setting> asset;

  // Null: there is to be no model, for its file has come without settings. A placeholder takes the default ones.
  Ref<Setting> SettingToBuildWith() const { return asset || modelFile ? asset : New<Setting>(); }
};

// Runs the tasks of one factory, and goes with its scene: a model that is still loading then never completes.
class ModelBuilder : public Component {
 public:
  static ModelBuilder& Named(const char* name);  // made where the scene has none yet
};

struct ModelCreateBase_AudioSetting {
  String CommonSoundsPath = "";  // joins the model's own
};

struct ModelBuilding {
  using AudioSetting = ModelCreateBase_AudioSetting;

  // The files are there in a later frame, also those that were at hand.
  static TaskOf<Ref<ModelFiles>> LoadFiles(Ptr<ModelBuilder> builder, String modelPath, std::uint64_t lifeSpan);
  template <class Setting>
  static TaskOf<Ref<ModelFilesWith<Setting>>> LoadFiles(Ptr<ModelBuilder> builder, String modelPath,
                                                        String modelSettingPath, std::uint64_t lifeSpan) {
    auto files = New<ModelFilesWith<Setting>>();
    files->modelPath = modelPath;
    Started model = builder->StartTask(LoadModelFile(files, lifeSpan));
    Started setting = builder->StartTask(LoadSetting(files, modelSettingPath, lifeSpan));
    co_await NextFrame();
    co_await model;
    co_await setting;
    co_return files;
  }

  // An animation with the motions of all its states: a figure that began to move would read them in that frame. A null
  // path names none.
  static Task LoadAnimation(Ptr<ModelBuilder> builder, String path);

  static void AddShadow(GameObject& parentObj, GameObject* shadeBone, Vector3 scale);
  static void AddFade(GameObject& model);  // last: its fades cover what hangs on it by now

  // model_sounds.cpp
  static void AddSounds(GameObject& model, const String& path, const String& offsetPath,
                        const AudioSetting& audioSetting);  // `offsetPath` is tried first
  static void AddUnitMixerGroup(GameObject& model);

 private:
  static Task LoadModelFile(Ref<ModelFiles> files, std::uint64_t lifeSpan);
  template <class Setting>
  static Task LoadSetting(Ref<ModelFilesWith<Setting>> files, String path, std::uint64_t lifeSpan) {
    files->asset = co_await ResourceLoading::Load<Setting>(path, lifeSpan);
    if (!files->asset) ReportMissingSetting(path);
  }
  static void ReportMissingSetting(const String& path);
};

}  // namespace velden
