#include "engine/objects/template_layers.h"

#include "engine/objects/log.h"

namespace velden::layers {

namespace {
const Json* MemberOf(const Layer& layer, const char* key) {
  if (!layer.pathBelow.empty()) return nullptr;
  auto found = layer.node->find(key);
  return found == layer.node->end() ? nullptr : &*found;
}

const Json* NamedListOf(const Layer& layer, const char* key, const GameObject& object) {
  const Json* list = MemberOf(layer, key);
  if (!list || list->is_object()) return list;
  Report(layer, object, std::string("\"") + key + "\" has a name for each");
  return nullptr;
}

bool IsParameter(const Json& value) {
  if (!value.is_string()) return false;
  auto& text = value.get_ref<const std::string&>();
  return text.size() > 1 && text[0] == '$' && text[1] >= 'a' && text[1] <= 'z';
}

bool HasParameter(const Json& value) {
  return value.is_structured() ? std::any_of(value.begin(), value.end(), HasParameter) : IsParameter(value);
}

void FillIn(Json& value, const Layer& layer, const GameObject& object) {
  if (value.is_structured())
    for (Json& each : value) FillIn(each, layer, object);
  if (!IsParameter(value)) return;
  auto found = layer.parameters->find(std::string_view(value.get_ref<const std::string&>()).substr(1));
  if (found == layer.parameters->end())
    Report(layer, object, "there is no parameter " + Excerpt(value));
  else
    value = *found;
}

// Called for the top layer first, then downwards: a parameter keeps the first value that it gets.
void TakeParameters(const Layer& layer, Json& parameters, const GameObject& object) {
  if (const Json* defaults = NamedListOf(layer, "parameters", object))
    for (auto& [name, value] : defaults->items()) parameters.emplace(name, Json(value));
  if (const Json* given = NamedListOf(layer, "with", object))
    for (auto& [name, written] : given->items())
      if (FilledValue value(written, layer, object); !value.IsLeftOut()) parameters.emplace(name, Json(*value));
}

void ReportUnknownParameters(const Layers& layers, const GameObject& object) {
  for (const Layer& layer : layers) {
    const Json* given = MemberOf(layer, "with");
    if (!given || !given->is_object()) continue;
    for (auto& each : given->items()) {
      auto isDeclaredBy = [&](const Layer& other) {
        const Json* declared = MemberOf(other, "parameters");
        return declared && declared->contains(each.key());
      };
      if (std::ranges::none_of(layers, isDeclaredBy))
        Report(layer, object, "its template has no parameter \"" + each.key() + "\"");
    }
  }
}

// Null takes away what the layers below have.
void AddNamedLayer(NamedLayers& byName, std::string_view name, Layer layer, const GameObject& object) {
  auto known = std::ranges::find(byName, name, [](auto& member) { return std::string_view(member.first); });
  if (layer.node->is_null() && layer.pathBelow.empty()) {
    if (known != byName.end()) byName.erase(known);
  } else if (!layer.node->is_object() && !layer.node->is_null()) {
    Report(layer, object, "\"" + std::string(name) + "\" can't be " + Excerpt(*layer.node));
  } else if (known != byName.end()) {
    known->second.push_back(std::move(layer));
  } else if (layer.pathBelow.empty() || object.Find(name)) {  // a path may lead through the nodes of a model
    byName.push_back({std::string(name), {std::move(layer)}});
  } else {
    Report(layer, object, "there is no part \"" + std::string(name) + "\"");
  }
}

void AddChild(NamedLayers& byName, std::string_view path, Layer layer, const GameObject& object) {
  std::size_t slash = path.find('/');
  layer.pathBelow = slash == path.npos ? "" : path.substr(slash + 1);
  AddNamedLayer(byName, path.substr(0, slash), std::move(layer), object);
}

// Where the name leads: to the path that a lower layer gives it in "slots", or else to itself.
std::string_view PathOf(const std::string& name, std::span<const Layer> below) {
  for (std::size_t i = below.size(); i--;)
    if (const Json* slots = MemberOf(below[i], "slots"))
      if (auto slot = slots->find(name); slot != slots->end() && slot->is_string())
        return slot->get_ref<const std::string&>();
  return name;
}

Layer Within(Layer layer, const Json& node) {
  layer.node = &node;
  return layer;
}
}  // namespace

FilledValue::FilledValue(const Json& written, const Layer& layer, const GameObject& object)
    : _written(written), _isCopied(HasParameter(written)) {
  if (!_isCopied) return;
  _copy = written;
  FillIn(_copy, layer, object);
}

Layer WholeFile(const TemplateFile& file, GameObject& root) {
  return {file.root.get(), &root, New<TemplateFile>(file), New<Json>(Json::object()), {}};
}

void AddBaseTemplates(Layers& layers, GameObject& object) {
  auto topmostWithTemplate =
      std::find_if(layers.rbegin(), layers.rend(), [](auto& layer) { return MemberOf(layer, "template"); });
  bool isWholeFile = layers.front().root == &object;
  if (topmostWithTemplate == layers.rend() && !isWholeFile) return ReportUnknownParameters(layers, object);

  Ref<Json> parameters = isWholeFile ? layers.front().parameters : New<Json>(Json::object());
  for (std::size_t i = layers.size(); i--;) TakeParameters(layers[i], *parameters, object);
  Layer above = topmostWithTemplate == layers.rend() ? layers.front() : *topmostWithTemplate;
  while (const Json* written = MemberOf(above, "template")) {
    FilledValue named(*written, above, object);
    if (!(*named).is_string()) return Report(above, object, "\"template\" is the path of another one");
    if (layers.size() > DeepestTemplate) throw BrokenTemplate("begins as itself");
    TemplateFile file = Templates::Find((*named).get_ref<const std::string&>());
    if (!file.root) {
      Report(above, object, "begins as \"" + file.path.str() + "\", which is not there");
      file = MissingTemplate(file.path);
    }
    above = {file.root.get(), &object, New<TemplateFile>(file), parameters, {}};
    TakeParameters(above, *parameters, object);
    layers.insert(layers.begin(), above);
  }
  ReportUnknownParameters(layers, object);
}

NamedLayers ComponentsOf(const Layers& layers, GameObject& object) {
  NamedLayers byName;
  for (const Layer& layer : layers)
    if (const Json* list = NamedListOf(layer, "components", object))
      for (auto& [type, settings] : list->items()) AddNamedLayer(byName, type, Within(layer, settings), object);
  return byName;
}

NamedLayers ChildrenOf(const Layers& layers, GameObject& object) {
  NamedLayers byName;
  for (std::size_t i = 0; i < layers.size(); ++i) {
    const Layer& layer = layers[i];
    if (!layer.pathBelow.empty()) AddChild(byName, layer.pathBelow, layer, object);
    if (const Json* list = NamedListOf(layer, "children", object))
      for (auto& [name, child] : list->items())
        AddChild(byName, PathOf(name, {layers.data(), i}), Within(layer, child), object);
  }
  return byName;
}

TemplateFile MissingTemplate(const String& path) {
  Json text{{"rect", "stretch"}, {"components", {{"TextElement", {{"text", path.IsNull() ? "?" : path.str()}}}}}};
  return {path, New<Json>(Json{{"rect", {{"size", {340, 340}}}},
                               {"components", {{"Image", {{"color", "#ff00ff"}}}}},
                               {"children", {{"Name", text}}}})};
}

void Report(const Layer& layer, const GameObject& object, const std::string& text) {
  std::string place;
  for (const GameObject* at = &object; at && at != layer.root; at = at->parent())
    place = at->name.str() + (place.empty() ? "" : "/") + place;
  Log::Error(Format("{0}: {1}{2}{3}", layer.file->path, place, place.empty() ? "" : ": ", text));
}

std::string Excerpt(const Json& value) {
  std::string text = value.dump(-1, ' ', false, Json::error_handler_t::replace);
  return text.size() > 60 ? text.substr(0, 60) + "..." : text;
}

}  // namespace velden::layers
