#include "engine/motion/animation.h"

#include <nlohmann/json.hpp>

#include "engine/assets/asset.h"

namespace velden {
namespace {

// Reads one text. Its exceptions say where in the text the fault is.
class AnimationReader {
 public:
  Animation Read(const Json& json) {
    Animation animation;
    for (auto& [name, value] : Members(json, "parameters")) animation.parameters.push_back(ReadParameter(name, value));
    if (json.contains("layers")) {
      for (auto& [name, layer] : Members(json, "layers")) animation.layers.push_back(ReadLayer(name, layer));
    } else {
      animation.layers.push_back(ReadLayer("Base Layer", json));
    }
    for (const MotionLayer& layer : animation.layers) {
      AddTriggers(animation, layer.transitions);
      for (const MotionState& state : layer.states) AddTriggers(animation, state.transitions);
    }
    return animation;
  }
  const std::string& place() const { return _place; }

 private:
  using Items = nlohmann::detail::iteration_proxy<Json::const_iterator>;
  Items Members(const Json& json, const char* name) {
    static const Json none = Json::object();
    if (!json.is_object()) throw std::invalid_argument("an object was expected");
    auto found = json.find(name);
    if (found == json.end()) return none.items();
    _place = name;
    if (!found->is_object()) throw std::invalid_argument("an object was expected");
    return found->items();
  }

  MotionParameter ReadParameter(const std::string& name, const Json& value) {
    _place = name;
    if (value.is_boolean()) return {name, ParameterKind::BOOL, value.get<bool>() ? 1.f : 0.f};
    if (!value.is_number()) throw std::invalid_argument("a parameter begins as a truth value or a number");
    return {name, value.is_number_integer() ? ParameterKind::INTEGER : ParameterKind::FLOAT, value.get<float>()};
  }

  MotionLayer ReadLayer(const std::string& name, const Json& json) {
    MotionLayer layer{.name = name};
    for (auto& [state, value] : Members(json, "states")) layer.states.push_back(ReadState(layer, state, value));
    _place = name;
    if (layer.states.empty()) throw std::invalid_argument("a layer without a state");
    layer.start = json.value("start", layer.states.front().name.str());
    layer.transitions = ReadTransitions(json);
    RequireState(layer, layer.start);
    for (const MotionTransition& transition : layer.transitions) RequireState(layer, transition.to);
    for (const MotionState& state : layer.states)
      for (const MotionTransition& transition : state.transitions) {
        _place = state.name.str();
        RequireState(layer, transition.to);
      }
    return layer;
  }

  MotionState ReadState(const MotionLayer& layer, const std::string& name, const Json& json) {
    MotionState state(layer.name, name);
    for (auto& [path, properties] : Members(json, "tracks")) {
      for (auto& [property, curve] : properties.items()) {
        _place = name + "/" + path + "/" + property;
        state.tracks.push_back({path, property, Curve(curve)});
        state.length = std::max(state.length, state.tracks.back().curve.Length());
      }
    }
    for (auto& [time, event] : Members(json, "events")) {
      _place = name + "/" + time;
      MotionEvent& added = state.events.emplace_back(MotionEvent{0, event.get<std::string>()});
      if (!TryParse(time, added.time) || !(added.time >= 0)) throw std::invalid_argument("that is no time");
      state.length = std::max(state.length, added.time);
    }
    _place = name;
    if (json.contains("clip")) state.clip = json.at("clip").get<std::string>();
    state.length = json.value("length", state.clip.IsNull() ? state.length : 0);
    state.isLoop = json.value("loop", false);
    if (!(state.length >= 0) || (state.isLoop && state.length == 0 && state.clip.IsNull()))
      throw std::invalid_argument("a state can't have this length");
    state.transitions = ReadTransitions(json);
    for (const MotionTransition& transition : state.transitions)
      if (transition.after > 1 && !state.isLoop) throw std::invalid_argument("only a loop has a second pass");
    if (auto then = json.find("then"); then != json.end()) state.transitions.push_back(ReadTransition(*then, 1));
    return state;
  }

  std::vector<MotionTransition> ReadTransitions(const Json& json) {
    std::vector<MotionTransition> transitions;
    for (auto& [conditions, value] : Members(json, "on")) {
      _place = conditions;
      transitions.push_back(ReadTransition(value, 0));
      for (const String& condition : String(conditions).Split("&"))
        transitions.back().conditions.push_back(ReadCondition(condition.Trim()));
    }
    return transitions;
  }

  static MotionTransition ReadTransition(const Json& json, float after) {
    if (json.is_string()) return {.to = json.get<std::string>(), .after = after};
    return {
        .to = json.at("to").get<std::string>(), .after = json.value("after", after), .blend = json.value("blend", 0.f)};
  }

  static MotionCondition ReadCondition(const String& text) {
    if (text.StartsWith("!")) return {text.Substring(1).Trim(), '=', 0};
    std::size_t at = text.view().find_first_of("=<>");
    if (at == std::string_view::npos) return {text, '!', 0};
    float value = 0;
    if (!TryParse(String(text.view().substr(at + 1)).Trim().view(), value))
      throw std::invalid_argument("a number was expected behind the comparison");
    return {String(text.view().substr(0, at)).Trim(), text.view()[at], value};
  }

  static void RequireState(const MotionLayer& layer, const String& state) {
    if (!layer.Find(state.view())) throw std::invalid_argument("there is no state \"" + state.str() + "\"");
  }

  static void AddTriggers(Animation& animation, const std::vector<MotionTransition>& transitions) {
    for (const MotionTransition& transition : transitions)
      for (const MotionCondition& condition : transition.conditions)
        if (std::none_of(animation.parameters.begin(), animation.parameters.end(),
                         [&](const MotionParameter& parameter) { return parameter.name == condition.parameter; }))
          animation.parameters.push_back({condition.parameter, ParameterKind::TRIGGER, 0});
  }

  std::string _place;
};

}  // namespace

MotionState::MotionState(const String& layer, String stateName)
    : name(std::move(stateName)), fullPathHash(static_cast<std::int32_t>(HashOf(Format("{0}.{1}", layer, name)))) {}

const MotionState* MotionLayer::Find(std::string_view state) const {
  for (const MotionState& found : states)
    if (found.name.view() == state) return &found;
  return nullptr;
}

Animation Animation::Read(std::string_view text) {
  AnimationReader reader;
  try {
    return reader.Read(*ParseJson(text));
  } catch (const std::exception& error) {
    if (reader.place().empty()) throw;
    throw std::invalid_argument(reader.place() + ": " + error.what());
  }
}

void ReadAsset(const AssetSource& from, Ref<const Animation>& to) {
  if (from.kind == "animation") to = New<Animation>(Animation::Read(from.bytes));
}

}  // namespace velden
