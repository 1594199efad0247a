// Screens, parts and effects are created from templates: JSON files in content/, named by their resource path.
//
//   { "template": "UI/Kit/Card",               starts as a copy of that one; what follows is laid over it
//     "with": {"gap": 12, "look": "$look"},    values for the parameters of that template and of those it builds on
//     "parameters": {"look": "card"},          its own parameters with their defaults; "$look" stands for a whole value
//     "slots": {"Body": "Window/Body"},        short names for deep children, for files that build on this one
//     "width": "fill", "height": 180,          in a row or column: a number, "fill" or "fit"; "floating": true
//     "rect": "stretch",                       or {"anchor": "top left", "size": [320, 56], "position": [20, -20]}
//     "active": false,                         also "position", "rotation" and "scale" for what stands in space
//     "model": "Hero/hero_mesh", "layer": "Enemy",   a model's nodes become its children; "children" may add to them
//     "components": {"ShopCell": {"waitTime": 2.5, "_detailButton": "Buttons/Detail", "_newMark": null}},
//     "children": {"_itemNameText": {"rect": "top"}, "Badge": null, "Window/Title": {"active": false}} }
//
// A field that isn't mentioned takes the nearest element with its own name, at any depth of its own template. If there
// is none, a plain stand-in is made. A path starts at the root of the file that contains it, or at any element that a
// field could take. Anchors are "stretch", an edge ("top"), a corner ("top left"), "center", a stretched edge ("stretch
// top") or numbers; the pivot goes with them. A setting whose parameter is null counts as not mentioned. "active" also
// takes a text, and is false if that is empty. content/UI/Kit/README.md shows how to make screens with all this.
#pragma once
#include <typeinfo>

#include "engine/objects/fields.h"

namespace velden {

class World;
struct ModelAsset;
struct Scene;

// A template that has been read, or just its path.
struct TemplateFile {
  String path;
  Ref<const Json> root;
  std::vector<Ref<const ModelAsset>> models{};  // the models it names, as far as they were read together with it
};
TemplateFile PlainTemplate(const char* name);
bool ReadTemplate(const Json& from, TemplateFile& to);

class Templates {
 public:
  // Creates it under `parent`, or as a root of the scene. Every field is set before the first Created call. Never null:
  // if the template is missing or broken, a conspicuous placeholder appears, and the log says which file and where.
  static GameObject* Create(const String& path, GameObject* parent = nullptr) { return Make({path, {}}, parent); }
  static GameObject* Create(const TemplateFile& file, GameObject* parent = nullptr) { return Make(file, parent); }
  // Gives its component T, which is added if the template doesn't list it.
  template <class T>
  static T* Create(const String& path, GameObject* parent = nullptr) {
    return Create<T>(TemplateFile{path, {}}, parent);
  }
  template <class T>
  static T* Create(const TemplateFile& file, GameObject* parent = nullptr) {
    return Make(file, parent, [](GameObject& object) { object.GetOrAdd<T>(); })->template Get<T>();
  }

  // Copies an object as it is now: its components with their fields, and its children. Callbacks
  // stay with the original.
  static GameObject* Copy(const GameObject& object, GameObject* parent);

  // The paths of the plain stand-ins at and below an object: parts that fields asked for and no template laid out.
  static std::vector<std::string> StandInPaths(const GameObject& object);

  static TemplateFile Find(const String& path);  // without a root: it is missing or broken, and the log says so
  static TemplateFile Parse(const String& path, std::string_view text);  // the same

  // Scenes are templates, content/scenes/FOLDER/NAME.json, known by NAME. A scene that lists components is a screen,
  // and gets a canvas of its own. The children of any other scene become roots of the world.
  static void ProvideScenes(World& world);

 private:
  using Prepare = void(GameObject&);
  static GameObject* Make(TemplateFile file, GameObject* parent, Prepare* prepare = nullptr);
  static void CopyObjects(const GameObject& from, GameObject& to);
  static GameObject* NewAsleep(World& world, const String& name, GameObject* parent);
  static void BuildScene(World& world, const Scene& scene);
};

// A field that holds a template, such as for the cells of a list. It is given as a path or written inline.
template <class T>
class Template : public FieldBase {
 public:
  Template(Component* owner, const char* name, const char* path = nullptr)
      : FieldBase(owner, name), file(path ? TemplateFile{path, {}} : PlainTemplate(name)) {}
  T* Create(GameObject* parent = nullptr) const {
    if constexpr (std::is_same_v<T, GameObject>)
      return Templates::Create(file, parent);
    else
      return Templates::Create<T>(file, parent);
  }
  bool Read(const Json& from, GameObject&) override { return ReadTemplate(from, file); }
  void CopyFrom(const FieldBase& original, const CopiedParts&) override {
    file = static_cast<const Template&>(original).file;
  }
  TemplateFile file;
};

// A component that templates know by name. It is a constant in a section of its own, so that no code runs before main.
struct ComponentType {
  const char* name;
  const std::type_info* type;
  std::unique_ptr<Component> (*make)();
};
constexpr const char* NameInTemplates(const char* ofClass, const char* published = nullptr) {
  return published ? published : ofClass;
}
const ComponentType* FindComponentType(std::string_view name);  // null: there is none
const ComponentType* FindComponentType(const Component& component);

}  // namespace velden

// Place it beside the component's code: VELDEN_COMPONENT(ShopCell), or VELDEN_COMPONENT(ShopCell, "ShopItemView") if
// the class is called differently in the code. Templates use the published name.
#define VELDEN_COMPONENT(T, ...)                                                       \
  static constinit const ::velden::ComponentType Type##T{                              \
      ::velden::NameInTemplates(#T __VA_OPT__(, ) __VA_ARGS__), &typeid(T),            \
      []() -> std::unique_ptr<::velden::Component> { return std::make_unique<T>(); }}; \
  [[gnu::section("velden_components"), gnu::used,                                      \
    gnu::retain]] static constinit const ::velden::ComponentType* const Listed##T = &Type##T;
