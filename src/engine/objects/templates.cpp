#include "engine/objects/templates.h"

#include <nlohmann/json.hpp>
#include <unordered_map>

#include "engine/assets/content.h"
#include "engine/objects/template_layers.h"
#include "engine/objects/template_watch.h"
#include "engine/objects/world.h"
#include "engine/space/model_asset.h"
#include "engine/ui/layout.h"

// Both are null if no component is listed.
extern "C" const velden::ComponentType* const __start_velden_components[] __attribute__((weak));
extern "C" const velden::ComponentType* const __stop_velden_components[] __attribute__((weak));

namespace velden {

namespace {
using namespace layers;

constexpr int MostTemplateObjects = 20'000;

class TemplateBuilder {
 public:
  void Run(GameObject& object, const TemplateFile& file) {
    Build(object, {WholeFile(file, object)}, 0);
    SetFields();
  }

 private:
  struct MadeComponent {
    Component* component;
    std::string type;
    Layers settings;
  };
  void Build(GameObject& object, Layers layers, int depth);
  void SetFields();  // called when all objects exist, because paths lead to them
  static void ApplyOwnSettings(GameObject& object, const Layers& layers);
  static void SetField(const MadeComponent& made, const std::string& key, const Json& value, const Layer& layer);

  std::vector<MadeComponent> _madeComponents;
  int _objectCount = 0;
};

// Reads "top left" or "stretch top". An axis that no word names is stretched if there is a "stretch", or else centered.
bool ReadAnchors(const Json& from, Transform& to) {
  to.anchorMin = to.anchorMax = to.pivot = {0.5f, 0.5f};
  if (from.is_array()) {
    Vector2 corners[2];
    if (from.size() == 2) return ReadSetting(from, to.anchorMin) && ReadSetting(from, to.anchorMax);
    for (std::size_t i = 0; from.size() == 4 && i < 4; ++i)
      if (!ReadSetting(from[i], i % 2 ? corners[i / 2].y : corners[i / 2].x)) return false;
    to.anchorMin = corners[0];
    to.anchorMax = corners[1];
    return from.size() == 4;
  }
  if (!from.is_string()) return false;
  bool isStretched = false, isSet[2] = {};
  for (const String& word : String(from.get_ref<const std::string&>()).Split(" ")) {
    auto pin = [&](float Vector2::* axis, float at) {
      to.anchorMin.*axis = to.anchorMax.*axis = to.pivot.*axis = at;
      isSet[axis == &Vector2::y] = true;
    };
    if (word == "left")
      pin(&Vector2::x, 0);
    else if (word == "right")
      pin(&Vector2::x, 1);
    else if (word == "bottom")
      pin(&Vector2::y, 0);
    else if (word == "top")
      pin(&Vector2::y, 1);
    else if (word == "stretch")
      isStretched = true;
    else if (word != "center")
      return false;
  }
  if (isStretched && !isSet[0]) {
    to.anchorMin.x = 0;
    to.anchorMax.x = 1;
  }
  if (isStretched && !isSet[1]) {
    to.anchorMin.y = 0;
    to.anchorMax.y = 1;
  }
  return true;
}

bool ReadMargins(const Json& from, Transform& to) {  // left, top, right, bottom
  if (!from.is_array() || from.size() != 4) return false;
  float margins[4];
  for (std::size_t i = 0; i < 4; ++i)
    if (!ReadSetting(from[i], margins[i])) return false;
  auto [left, top, right, bottom] = margins;
  if (to.anchorMin.x != to.anchorMax.x) {
    to.sizeDelta.x = -left - right;
    to.anchoredPosition.x = left + to.sizeDelta.x * to.pivot.x;
  }
  if (to.anchorMin.y != to.anchorMax.y) {
    to.sizeDelta.y = -top - bottom;
    to.anchoredPosition.y = bottom + to.sizeDelta.y * to.pivot.y;
  }
  return true;
}

// If the rectangle is stretched, its size says how much larger it is than the area it fills.
bool ReadRect(const Json& from, Transform& to) {
  to.isRect = true;
  if (!from.is_object() && !ReadAnchors(from, to)) return false;
  if (from.is_object() && !ReadAnchors(from.value("anchor", Json("center")), to)) return false;
  to.anchoredPosition = {};
  to.sizeDelta = {to.anchorMin.x == to.anchorMax.x ? 100.0f : 0, to.anchorMin.y == to.anchorMax.y ? 100.0f : 0};
  if (!from.is_object()) return true;
  for (auto& [key, value] : from.items()) {
    bool isRead = key == "anchor" || (key == "pivot" && ReadSetting(value, to.pivot)) ||
                  (key == "size" && ReadSetting(value, to.sizeDelta)) ||
                  (key == "position" && ReadSetting(value, to.anchoredPosition)) || key == "margins";
    if (!isRead) return false;
  }
  auto margins = from.find("margins");
  return margins == from.end() || ReadMargins(*margins, to);
}

bool ReadOwnSetting(const std::string& key, const Json& value, GameObject& object) {
  Transform& transform = object.transform;
  Vector3 numbers;
  if (key == "rect") return ReadRect(value, transform);
  if (key == "scale") return ReadSetting(value, transform.scale);
  if (key == "position") {
    if (!ReadSetting(value, numbers)) return false;
    transform.SetPosition(numbers);
    return true;
  }
  if (key == "rotation") {
    if (!ReadSetting(value, numbers)) return false;
    transform.rotation = Quaternion::FromEuler(numbers);
    return true;
  }
  if (key == "active") {
    if (!value.is_boolean() && !value.is_string()) return false;
    object.SetActive(value.is_boolean() ? value.get<bool>() : value != "");
    return true;
  }
  if (key == "layer") return ReadLayer(value, object);
  return key == "model" && value.is_string();
}

// Adds the model that the last layer names. Models of earlier layers are ignored.
void AddNamedModel(GameObject& object, const Layers& layers) {
  for (auto layer = layers.rbegin(); layer != layers.rend(); ++layer) {
    if (!layer->pathBelow.empty() || !layer->node->contains("model")) continue;
    FilledValue model(layer->node->at("model"), *layer, object);
    if ((*model).is_string()) return AddModel((*model).get_ref<const std::string&>(), *layer->file, object);
  }
}

bool IsLayoutKey(std::string_view key) { return key == "width" || key == "height" || key == "floating"; }
bool IsStructureKey(std::string_view key) {
  return key == "template" || key == "with" || key == "parameters" || key == "slots" || key == "components" ||
         key == "children";
}

// Rectangles are applied first, so "width" and "height" work with the anchors of any later file, unless that file gives
// a size too.
void TemplateBuilder::ApplyOwnSettings(GameObject& object, const Layers& layers) {
  const Layer* sized = layers.data();
  bool isAnchored = false;
  auto read = [&](const Layer& layer, bool isLayout) {
    if (!layer.pathBelow.empty()) return;
    for (auto& [key, written] : layer.node->items()) {
      if (IsStructureKey(key) || IsLayoutKey(key) != isLayout) continue;
      FilledValue value(written, layer, object);
      if (value.IsLeftOut()) continue;
      if (isLayout && key != "floating" && &layer < sized) continue;
      if (!(isLayout ? ReadLayout(key, *value, object, isAnchored) : ReadOwnSetting(key, *value, object)))
        Report(layer, object, "\"" + key + "\" can't be " + Excerpt(*value));
      if (key != "rect") continue;
      isAnchored = true;
      if ((*value).contains("size")) sized = &layer;
    }
  };
  for (const Layer& layer : layers) read(layer, false);
  for (const Layer& layer : layers) read(layer, true);
}

void TemplateBuilder::Build(GameObject& object, Layers layers, int depth) {
  if (depth > DeepestTemplate || ++_objectCount > MostTemplateObjects) throw BrokenTemplate("contains itself");
  AddBaseTemplates(layers, object);
  if (auto& watchers = OnTemplateUsed(); !watchers.IsEmpty())
    for (const Layer& layer : layers)
      if (layer.root == &object) watchers.Invoke(layer.file->path, object);
  for (auto& [type, settings] : ComponentsOf(layers, object)) {
    const ComponentType* known = FindComponentType(type);
    if (!known) {
      Report(settings.back(), object, "there is no component \"" + type + "\"");
      continue;
    }
    auto component = known->make();
    _madeComponents.push_back({component.get(), type, std::move(settings)});
    object.Adopt(std::move(component));
  }
  ApplyOwnSettings(object, layers);
  AddNamedModel(object, layers);
  for (auto& [name, child] : ChildrenOf(layers, object)) {
    GameObject* made = object.Find(name);  // it may be a node of the object's model
    if (!made) {
      made = object.NewChild(name);
      made->layer = object.layer;
    }
    made->templateDepth = 1;
    for (const GameObject* above = &object; above != child.back().root; above = above->parent()) ++made->templateDepth;
    Build(*made, std::move(child), depth + 1);
  }
}

void TemplateBuilder::SetFields() {
  for (const MadeComponent& made : _madeComponents) {
    std::vector<std::string_view> done;
    for (std::size_t i = made.settings.size(); i--;)
      for (auto& [key, written] : made.settings[i].node->items()) {
        if (std::ranges::find(done, key) != done.end()) continue;
        FilledValue value(written, made.settings[i], made.component->gameObject());
        if (value.IsLeftOut()) continue;
        done.push_back(key);
        SetField(made, key, *value, made.settings[i]);
      }
  }
}

void TemplateBuilder::SetField(const MadeComponent& made, const std::string& key, const Json& value,
                               const Layer& layer) {
  GameObject& object = made.component->gameObject();
  FieldBase* field = made.component->fields;
  while (field && key != field->name) field = field->next;
  if (!field) return Report(layer, object, made.type + " has no \"" + key + "\"");
  try {
    if (field->Read(value, *layer.root)) return;
    Report(layer, object, made.type + "." + key + " can't be " + Excerpt(value));
  } catch (const std::exception& error) {
    Report(layer, object, made.type + "." + key + ": " + error.what());
  }
}

struct TemplateCache {
  std::unordered_map<std::string, TemplateFile> files;
  Event<const String&, GameObject&> onUsed;
};
constinit Global<TemplateCache> templateCache;
}  // namespace

Event<const String&, GameObject&>& OnTemplateUsed() { return templateCache->onUsed; }

GameObject* Templates::Make(TemplateFile file, GameObject* parent, Prepare* prepare) {
  String name = file.path.Substring(file.path.LastIndexOf("/") + 1);
  if (!file.root) file = Find(file.path);
  if (!file.root) file = MissingTemplate(file.path);
  GameObject* object = NewAsleep(parent ? parent->world() : World::Current(), name, parent);
  if (object->transform.isRect) object->transform.Stretch();
  try {
    TemplateBuilder().Run(*object, file);
  } catch (const BrokenTemplate& error) {
    Log::Error(Format("{0}: {1}", file.path, error.what()));
    object->_children.clear();
    object->_components.clear();
    TemplateBuilder().Run(*object, MissingTemplate(file.path));
  }
  if (prepare) prepare(*object);
  object->FillFields(file.path);
  object->Wake();
  return object;
}

GameObject* Templates::NewAsleep(World& world, const String& name, GameObject* parent) {
  GameObject* object = parent ? parent->NewChild(name) : world.New(name);
  object->_awake = object->_active = false;
  return object;
}

std::vector<std::string> Templates::StandInPaths(const GameObject& object) {
  if (object.isStandIn) return {object.Path().str()};
  std::vector<std::string> paths;
  for (auto& child : object.children())
    for (std::string& path : StandInPaths(*child)) paths.push_back(std::move(path));
  return paths;
}

TemplateFile Templates::Find(const String& path) {
  auto& files = templateCache->files;
  auto known = files.find(path.str());
  if (known != files.end()) return known->second;
  auto text = Content::Read(path.str() + ".json");
  if (!text && !Content::Locate(path.str() + ".glb").empty()) text = Json{{"model", path.str()}}.dump();
  if (!text) {
    Log::Error(Format("there is no template \"{0}\"", path));
    return {path, {}};
  }
  TemplateFile file = Parse(path, *text);
  if (file.root) files[path.str()] = file;
  return file;
}

TemplateFile Templates::Parse(const String& path, std::string_view text) {
  try {
    Ref<const Json> root = ParseJson(text);
    if (root->is_object()) return {path, root};
    Log::Error(Format("{0}: a template is an object", path));
  } catch (const std::exception& error) {  // the error says line and column
    Log::Error(Format("{0}: {1}", path, error.what()));
  }
  return {path, {}};
}

TemplateFile PlainTemplate(const char* name) {
  static const Ref<const Json> plain = ParseJson(R"({"rect": {"size": [460, 80]}})");
  return {name, plain};
}

bool ReadTemplate(const Json& from, TemplateFile& to) {
  if (from.is_string())
    to = {from.get_ref<const std::string&>(), {}};
  else if (from.is_object())
    to.root = New<Json>(from);
  return from.is_string() || from.is_object();
}

void Templates::ProvideScenes(World& world) {
  world.scenePath = [](const String& name) -> String {
    for (const std::string& folder : Content::NamesIn("scenes")) {
      String path = Format("scenes/{0}/{1}.json", folder, name);
      if (!Content::Locate(path.view()).empty()) return path;
    }
    return nullptr;
  };
  world.buildScene = BuildScene;
}

void Templates::BuildScene(World& world, const Scene& scene) {
  TemplateFile file = Find(scene.path.Replace(".json", ""));
  if (!file.root) file = MissingTemplate(file.path);
  if (file.root->contains("components")) {
    GameObject* canvas = NewAsleep(world, "Canvas", nullptr);
    canvas->transform.isRect = true;
    if (auto type = FindComponentType("Canvas")) canvas->Adopt(type->make());
    canvas->Wake();
    Make(file, canvas);
    return;
  }
  GameObject* holder = NewAsleep(world, scene.name, nullptr);
  holder->Destroy();
  try {
    TemplateBuilder().Run(*holder, file);
  } catch (const BrokenTemplate& error) {
    return Log::Error(Format("{0}: {1}", scene.path, error.what()));
  }
  holder->FillFields(scene.path);
  std::vector<GameObject*> roots;
  while (holder->ChildCount() > 0) {
    roots.push_back(holder->Child(0));
    roots.back()->SetParent(nullptr);
  }
  for (GameObject* root : roots) root->Wake();
}

const ComponentType* FindComponentType(std::string_view name) {
  static const auto types = [] {
    std::unordered_map<std::string_view, const ComponentType*> all;
    for (auto type = __start_velden_components; type != __stop_velden_components; ++type) all[(*type)->name] = *type;
    return all;
  }();
  auto found = types.find(name);
  return found == types.end() ? nullptr : found->second;
}

const ComponentType* FindComponentType(const Component& component) {
  for (auto type = __start_velden_components; type != __stop_velden_components; ++type)
    if (*(*type)->type == typeid(component)) return *type;
  return nullptr;
}

}  // namespace velden
