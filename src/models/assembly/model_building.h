// What the factories of riders, monsters, weapons and stages share: loading a model's files, and steps of its set-up.
// A build is a task of its factory's ModelTaskOwner:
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
  Ref<TemplateFile> modelFile;  // null: loading it failed

  // Creates the model, or a placeholder with its name if loading failed. Exceptions from `setUp` are logged.
  GameObject* Assemble(const Action<GameObject&>& setUp) const;
};
template <class Setting>
struct ModelFilesWith : ModelFiles {
  Ref<Setting> setting;

  // Null if the model's file came without settings: then there is to be no model. A placeholder takes default settings.
  Ref<Setting> SettingToBuildWith() const { return setting || modelFile ? setting : New<Setting>(); }
};

// Runs the tasks of one factory, and goes with its scene: a model that is still loading then never completes.
class ModelTaskOwner : public Component {
 public:
  static ModelTaskOwner& Named(const char* name);  // creates it if the scene has none yet
};

struct ModelBuilding_AudioSetting {
  String CommonSoundsPath = "";  // added to the model's own
};

struct ModelBuilding {
  using AudioSetting = ModelBuilding_AudioSetting;

  // Ends in a later frame, even if the files were at hand.
  static TaskOf<Ref<ModelFiles>> LoadFiles(Ptr<ModelTaskOwner> builder, String modelPath, std::uint64_t lifeSpan);
  template <class Setting>
  static TaskOf<Ref<ModelFilesWith<Setting>>> LoadFiles(Ptr<ModelTaskOwner> builder, String modelPath,
                                                        String modelSettingPath, std::uint64_t lifeSpan) {
    auto files = New<ModelFilesWith<Setting>>();
    files->modelPath = modelPath;
    StartedTask model = builder->StartTask(LoadModelFile(files, lifeSpan));
    StartedTask setting = builder->StartTask(LoadSetting(files, modelSettingPath, lifeSpan));
    co_await NextFrame();
    co_await model;
    co_await setting;
    co_return files;
  }

  // Loads an animation with the motions of all its states, so that no frame has to load one when a figure starts to
  // move. A null path loads nothing.
  static Task LoadAnimation(Ptr<ModelTaskOwner> builder, String path);

  static void AddShadow(GameObject& parent, GameObject* shadeBone, Vector3 scale);
  static void AddFade(GameObject& model);  // call it last: what is added to the model later doesn't fade with it

  // model_sounds.cpp
  static void AddSounds(GameObject& model, const String& path, const String& preferredPath,
                        const AudioSetting& audioSetting);  // `preferredPath` is tried first
  static void AddUnitMixerGroup(GameObject& model);

 private:
  static Task LoadModelFile(Ref<ModelFiles> files, std::uint64_t lifeSpan);
  template <class Setting>
  static Task LoadSetting(Ref<ModelFilesWith<Setting>> files, String path, std::uint64_t lifeSpan) {
    files->setting = co_await ResourceLoading::Load<Setting>(path, lifeSpan);
    if (!files->setting) ReportMissingSetting(path);
  }
  static void ReportMissingSetting(const String& path);
};

}  // namespace velden
