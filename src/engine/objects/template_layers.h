// How template files lie over each other: what they begin as, their parameters and their slots. For templates.cpp.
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
  GameObject* root;  // where the file's own paths begin
  Ref<const TemplateFile> file;
  Ref<Json> parameters;        // by name; shared by all the files that `root` begins as
  std::string_view pathBelow;  // not empty: `node` is not about this object, but about the one at this path below it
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
  bool IsLeftOut() const { return _isCopied && _copy.is_null(); }  // it is a parameter that is null

 private:
  const Json& _written;
  Json _copy;
  bool _isCopied;
};

TemplateFile MissingTemplate(const String& path);  // the placeholder for a missing template
void Report(const Layer& layer, const GameObject& object, const std::string& text);
std::string Excerpt(const Json& value);

}  // namespace velden::layers
