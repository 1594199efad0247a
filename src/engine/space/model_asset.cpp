#include "engine/space/model_asset.h"

#include <nlohmann/json.hpp>

#include "engine/assets/shipped.h"
#include "engine/motion/camera.h"
#include "engine/objects/templates.h"
#include "engine/objects/world.h"
#include "engine/space/mesh_renderer.h"
#include "engine/space/skinned_mesh_renderer.h"

namespace velden {
namespace {

constinit Global<Func<Ref<const ModelAsset>, const String&>> modelLoader;

String ModelNameOf(const String& path) { return path.Substring(path.LastIndexOf("/") + 1); }

// If the model is broken, logs its name and returns one without nodes.
Ref<const ModelAsset> ReadOrEmpty(const AssetSource& source) {
  Ref<const ModelAsset> model;
  try {
    ReadAsset(source, model);
  } catch (const std::exception& error) {
    Log::Error(Format("{0}: {1}", source.origin, error.what()));
    model = New<ModelAsset>(source.name);
  }
  return model;
}

void ReadNamedModels(const AssetSource& source, const Json& object, TemplateFile& file) {
  if (auto path = object.find("model"); path != object.end() && path->is_string()) {
    String name = ModelNameOf(path->get<std::string>());
    if (std::ranges::none_of(file.models, [&](auto& model) { return model->name == name; }))
      if (Ref<const ModelAsset> model = ReadOrEmpty(source.readNeighbor(name.view()))) file.models.push_back(model);
  }
  if (auto children = object.find("children"); children != object.end() && children->is_object())
    for (const Json& child : *children) ReadNamedModels(source, child, file);
}

Ref<const ModelAsset> FindModel(const String& path, const TemplateFile& file) {
  for (const Ref<const ModelAsset>& model : file.models)
    if (model->name.ToLower() == ModelNameOf(path).ToLower()) return model;
  return *modelLoader ? (*modelLoader)(path) : Shipped::Load<const ModelAsset>(path);
}

void SetLayerBelow(GameObject& object, std::int32_t layer) {
  object.layer = layer;
  for (auto& child : object.children()) SetLayerBelow(*child, layer);
}

}  // namespace

void ModelAsset::Instantiate(GameObject& root) const {
  std::vector<GameObject*> objects;
  auto objectOf = [&](int node) { return node < 0 ? &root : objects[static_cast<std::size_t>(node)]; };
  for (const Node& node : nodes) {
    GameObject* object = objects.emplace_back(objectOf(node.parent)->NewChild(node.name));
    object->layer = root.layer;
    object->transform.isRect = false;
    object->transform.SetPosition(node.position);
    object->transform.rotation = node.rotation;
    object->transform.scale = node.scale;
    object->SetActive(node.isActive);
  }
  for (std::size_t i = 0; i < nodes.size(); ++i) {
    const Node& node = nodes[i];
    if (!node.mesh) continue;
    auto show = [&](auto* renderer) {
      renderer->sharedMesh = node.mesh;
      renderer->SetSharedMaterials(node.materials);
      return renderer;
    };
    if (node.bones.empty()) {
      show(objects[i]->Add<MeshRenderer>());
      continue;
    }
    SkinnedMeshRenderer* skinned = show(objects[i]->Add<SkinnedMeshRenderer>());
    skinned->rootBone = objectOf(node.rootBone);
    for (int bone : node.bones) skinned->bones.push_back(objectOf(bone));
  }
}

Func<Ref<const ModelAsset>, const String&>& ModelAsset::Loader() { return *modelLoader; }

void AddModel(const String& path, const TemplateFile& file, GameObject& object) {
  Ref<const ModelAsset> model = FindModel(path, file);
  if (model && !model->nodes.empty()) return model->Instantiate(object);
  Log::Error(Format("{0}: the model \"{1}\" is missing or broken", file.path, path));
  AddPlaceholderBox(object);
}

void AddPlaceholderBox(GameObject& object) {
  MeshRenderer& box = MeshRenderer::Create("Cube", object, "velden/NewToonShader");
  box.gameObject().name = "Placeholder";
  box.transform().SetPosition({0, 0.5f, 0});
  box.SharedMaterial()->SetColor("_FinalBaseColor", {1, 0, 1});
}

bool ReadLayer(const Json& from, GameObject& object) {
  Layer layer{};
  if (!ReadSetting(from, layer)) return false;
  SetLayerBelow(object, static_cast<std::int32_t>(layer));
  return true;
}

TemplateFile TemplateOfModel(const AssetSource& model) {
  // An instance is named after the last part of its template's path.
  return {model.name, New<Json>(Json{{"model", model.name}}), {ReadOrEmpty(model)}};
}

void ReadModelsBeside(const AssetSource& source, TemplateFile& file) {
  if (source.readNeighbor) ReadNamedModels(source, *file.root, file);
}

}  // namespace velden
