// The states of an animator and the transitions between them, as a file "popup.animation.json" lists them:
//
//   {"start": "Wait",
//    "on": {"In": "In", "Out": "Out"},                        from any state, by trigger or parameter
//    "states": {
//      "Wait": {"tracks": {"": {"alpha": 0}}},
//      "In":   {"tracks": {"": {"alpha": {"0": 0, "0.2": 1}}, "Window/Title": {"move": {"0": [0, 20], "0.2": [0, 0]}}},
//               "then": "Stay"},
//      "Stay": {"length": 2, "loop": true, "events": {"0.5": "blink"}, "tracks": ...,
//               "on": {"Hurry & Count > 2": {"to": "Out", "after": 0.5, "blend": 0.1}}}}}
//
// "on" says what must be true: a trigger, a true parameter ("!Name": a false one) or a comparison. "after" waits for a
// part of the state; "blend" is the time, in seconds, in which the old values give way. "parameters" holds the
// first value of each parameter that isn't a trigger. Several layers, each with the members above, are listed by name
// in "layers".
// A state with "clip": "Hero/motions#wait" plays that clip on the bones. It is as long as the clip unless it has a
// "length".
#pragma once
#include "engine/motion/curve.h"

namespace velden {

struct AssetSource;

enum class ParameterKind : std::uint8_t { TRIGGER, BOOL, INTEGER, FLOAT };
struct MotionParameter {
  String name;
  ParameterKind kind = ParameterKind::TRIGGER;
  float value = 0;
};

struct MotionCondition {
  String parameter;
  char comparison;  // '=', '!', '<' or '>'
  float value;
};

struct MotionTransition {
  String to;
  std::vector<MotionCondition> conditions;
  float after = 0;  // passes of the state
  float blend = 0;  // seconds
};

struct MotionTrack {
  String path;  // starting at the animator; empty: its own object
  String property;
  Curve curve;
};

struct MotionEvent {
  float time;
  String name;
};

struct MotionState {
  MotionState(const String& layer, String name);

  String name;
  std::int32_t fullPathHash;  // hash of "Layer.Name"
  float length = 0;           // seconds; by default that of its longest track; 0 with a clip: the clip's
  bool isLoop = false;
  String clip;  // for MotionClip::Load; null: none
  std::vector<MotionTrack> tracks;
  std::vector<MotionEvent> events;
  std::vector<MotionTransition> transitions;
};

struct MotionLayer {
  String name;
  String start;
  std::vector<MotionState> states;
  std::vector<MotionTransition> transitions;  // from any state

  const MotionState* Find(std::string_view state) const;
};

struct Animation {
  std::vector<MotionParameter> parameters;
  std::vector<MotionLayer> layers;

  static Animation Read(std::string_view text);  // throws if it is broken, and says where
};

// "popup.animation.json"
void ReadAsset(const AssetSource& from, Ref<const Animation>& to);

}  // namespace velden
