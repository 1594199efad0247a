// What is wrong with a script, worded for the publisher's log and for writers.
#pragma once
#include "engine/values/string.h"

namespace velden {

enum class ScriptProblem : std::uint8_t {
  UNKNOWN_TAG,
  OPEN_BRACKET,
  OPEN_BLOCK,
  SECOND_HEADER,
  SECOND_LABEL,
  OPEN_ANSWER,
  NO_ANSWERS,
  SURPLUS_ANSWERS,
  UNKNOWN_LABEL,
  NEVER_READ,
  NOT_IN_HEADER,
  UNKNOWN_RIDER,
  UNKNOWN_MONSTER,
  UNKNOWN_PICTURE,
  UNKNOWN_SOUND,
  UNKNOWN_EFFECT,
  NOTHING_CHOSEN,
  NO_TITLE,
  NO_NUMBER,
  NO_COLOR,
  NO_CAMERA,
  NOBODY_THERE,
  NEVER_ENTERS,
  UNKNOWN_MARKER,
  LONG_SPEECH
};

struct ScriptFault {
  std::int32_t line;
  ScriptProblem problem;
  String name = "";  // what the fault is about

  String What() const;
  String WhatForWriters() const;
};

}  // namespace velden
