#include "models/assembly/model_building.h"

#include <set>

#include "engine/motion/animation.h"
#include "engine/motion/motion_clip.h"
#include "engine/objects/world.h"
#include "engine/space/mesh_renderer.h"
#include "engine/space/particle_renderer.h"
#include "engine/space/skinned_mesh_renderer.h"
#include "models/character/blob_shadow.h"
#include "models/character/model_fade.h"
#include "models/render/space_placeholder.h"

namespace velden {

static constinit Global<std::vector<Ptr<ModelTaskOwner>>> modelBuilders;

GameObject* ModelFiles::Assemble(const Action<GameObject&>& setUp) const {
  GameObject* model = modelFile ? CreateInSpace(*modelFile) : CreatePlaceholder(modelPath);
  model->name = ResourceLoading::GetAssetName(modelPath);  // motions and weapons are known by it
  try {
    if (setUp) setUp(*model);
  } catch (const std::exception& error) {
    Log::Exception(Format("{0}: {1}", modelPath, error.what()));
  }
  return model;
}

ModelTaskOwner& ModelTaskOwner::Named(const char* name) {
  auto& builders = *modelBuilders;
  std::erase_if(builders, [](auto& builder) { return !builder || builder->gameObject().IsDoomed(); });
  for (const Ptr<ModelTaskOwner>& builder : builders)
    if (builder->gameObject().name == name) return *builder;
  return *builders.emplace_back(World::Current().Create<ModelTaskOwner>(name));
}

TaskOf<Ref<ModelFiles>> ModelBuilding::LoadFiles(Ptr<ModelTaskOwner> builder, String modelPath,
                                                 std::uint64_t lifeSpan) {
  auto files = New<ModelFiles>();
  files->modelPath = modelPath;
  StartedTask model = builder->StartTask(LoadModelFile(files, lifeSpan));
  co_await NextFrame();
  co_await model;
  co_return files;
}

Task ModelBuilding::LoadModelFile(Ref<ModelFiles> files, std::uint64_t lifeSpan) {
  auto file = co_await ResourceLoading::Load<TemplateFile>(files->modelPath, lifeSpan);
  if (file && file->root)
    files->modelFile = file;
  else
    Log::Debug("モデルが読み込めませんでした\n" + files->modelPath);
}

Task ModelBuilding::LoadAnimation(Ptr<ModelTaskOwner> builder, String path) {
  if (path.IsNull()) co_return;
  auto animation = co_await ResourceLoading::Load<const Animation>(path);
  if (!animation) co_return;
  std::set<std::string_view> files;
  for (const MotionLayer& layer : animation->layers)
    for (const MotionState& state : layer.states)
      if (!state.clip.IsNullOrEmpty()) files.insert(state.clip.view().substr(0, state.clip.view().find('#')));
  auto paths = List<String>::Empty();
  for (std::string_view file : files) paths.Add(file);
  co_await ResourceLoading::LoadAll<const MotionClips>(builder, paths).IgnoringResult();
}

void ModelBuilding::ReportMissingSetting(const String& path) {
  Log::Debug("設定ファイルが読み込めませんでした\n" + path);
}

void ModelBuilding::AddShadow(GameObject& parent, GameObject* shadeBone, Vector3 scale) {
  Ref<TemplateFile> file = ResourceLoading::LoadNow<TemplateFile>("Shadow/Shadow");
  if (!file) {
    Log::Debug("影が読み込めませんでした");
    return;
  }
  auto* shadow = Templates::Create<BlobShadow>(*file, &parent);
  shadow->gameObject().name = "Shadow";
  shadow->transform().scale = scale;
  shadow->transform().SetPosition({});
  shadow->transform().rotation = {};
  shadow->chaseBone.Set(shadeBone);
}

void ModelBuilding::AddFade(GameObject& model) {
  auto* fade = model.Add<ModelFade>();
  fade->Setup(model.GetInChildren<SkinnedMeshRenderer>(/*inactiveToo=*/true),
              model.GetInChildren<MeshRenderer>(/*inactiveToo=*/true));
  auto particles = model.GetInChildren<ParticleRenderer>(/*inactiveToo=*/true);
  fade->AddParticles({particles.begin(), particles.end()});
}

}  // namespace velden
