// How template files are laid over each other: their base templates, parameters and slots. For templates.cpp.
#pragma once
#include <nlohmann/json.hpp>

#include "engine/objects/templates.h"

namespace velden::layers {

constexpr int DeepestTemplate = 100;

struct BrokenTemplate : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// What one file says of an object, or of a component. The last layer wins.
struct Layer {
  const Json* node;
  GameObject* root;  // the file's own paths start here
  Ref<const TemplateFile> file;
  Ref<Json> parameters;        // by name; shared by all the base templates of `root`
  std::string_view pathBelow;  // if not empty, `node` is about the object at this path below, not about this one
};
using Layers = std::vector<Layer>;
using NamedLayers = std::vector<std::pair<std::string, Layers>>;  // in the order in which they were first named

Layer WholeFile(const TemplateFile& file, GameObject& root);
void AddBaseTemplates(Layers& layers, GameObject& object);  // adds the base templates, with their parameters resolved
NamedLayers ComponentsOf(const Layers& layers, GameObject& object);
NamedLayers ChildrenOf(const Layers& layers, GameObject& object);

// A value of a layer, with each "$name" in it replaced by that parameter.
class FilledValue {
 public:
  FilledValue(const Json& written, const Layer& layer, const GameObject& object);
  const Json& operator*() const { return _isCopied ? _copy : _written; }
  bool IsLeftOut() const { return _isCopied && _copy.is_null(); }  // its parameter is null

 private:
  const Json& _written;
  Json _copy;
  bool _isCopied;
};

TemplateFile MissingTemplate(const String& path);  // the placeholder for a missing template
void Report(const Layer& layer, const GameObject& object, const std::string& text);
std::string Excerpt(const Json& value);

}  // namespace velden::layers
