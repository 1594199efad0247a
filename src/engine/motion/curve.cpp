#include "engine/motion/curve.h"

#include <nlohmann/json.hpp>

#include "engine/motion/eased.h"

namespace velden {
namespace {

MotionValue ReadMotionValue(const Json& json) {
  MotionValue value;
  if (json.is_boolean()) {
    value.numbers[0] = json.get<bool>();
    value.count = 1;
  } else if (json.is_number()) {
    value.numbers[0] = json.get<float>();
    value.count = 1;
  } else if (json.is_string()) {
    value.text = json.get_ref<const std::string&>();
    if (Color color; value.text.StartsWith("#") && ReadSetting(json, color)) {
      value.numbers = {color.r, color.g, color.b, color.a};
      value.count = 4;
    }
  } else if (json.is_array() && !json.empty() && json.size() <= value.numbers.size()) {
    for (const Json& number : json) {
      if (!number.is_number()) throw std::invalid_argument("a list of numbers was expected");
      value.numbers[value.count++] = number.get<float>();
    }
  } else {
    throw std::invalid_argument("neither a number, a text nor a list of up to four numbers");
  }
  return value;
}

float EasedBy(Ease ease, float part) {
  switch (ease) {
    case Ease::LINEAR:
      return part;
    case Ease::IN:
      return part * part;
    case Ease::OUT:
      return part * (2 - part);
    case Ease::SOFT:
      return Eased(part);
    case Ease::STEP:
      return 0;
  }
  return part;
}

}  // namespace

MotionValue Mix(const MotionValue& from, const MotionValue& to, float part) {
  MotionValue mixed = to;
  if (part < 1) mixed.text = from.text;
  for (std::size_t i = 0; i < mixed.numbers.size(); ++i)
    mixed.numbers[i] = from.numbers[i] + (to.numbers[i] - from.numbers[i]) * part;
  return mixed;
}

Curve::Curve(const Json& json) {
  if (!json.is_object()) {
    _keys.push_back({0, ReadMotionValue(json)});
    return;
  }
  for (auto& [name, value] : json.items()) {
    if (name == "ease") {
      if (!ReadSetting(value, _ease)) throw std::invalid_argument("there is no such ease");
      continue;
    }
    float time = 0;
    if (!TryParse(name, time) || !(time >= 0 && time < 3600))
      throw std::invalid_argument("\"" + name + "\" is no time");
    if (!_keys.empty() && time <= _keys.back().time) throw std::invalid_argument("the times do not go up");
    _keys.push_back({time, ReadMotionValue(value)});
    if (value.is_boolean()) _ease = Ease::STEP;
    if (_keys.back().value.count != _keys.front().value.count)
      throw std::invalid_argument("the values are not of one kind");
  }
  if (_keys.empty()) throw std::invalid_argument("a curve without a value");
}

MotionValue Curve::At(float time) const {
  std::size_t next = 0;
  while (next < _keys.size() && _keys[next].time <= time) ++next;
  if (next == 0) return _keys.front().value;
  if (next == _keys.size()) return _keys.back().value;
  const Key &from = _keys[next - 1], &to = _keys[next];
  return Mix(from.value, to.value, EasedBy(_ease, (time - from.time) / (to.time - from.time)));
}

bool ReadSetting(const Json& from, Ref<const Curve>& to) {
  to = New<Curve>(from);
  return true;
}

}  // namespace velden
