// The texts in the row of a build-up's step.
#pragma once
#include <optional>

#include "engine/values/string.h"

namespace velden {

struct BuildupStep;

String LevelTextOf(const BuildupStep& step);                     // "41", or the range that it opens
String GainTextOf(const BuildupStep& step, std::uint32_t gain);  // "+12"; a tavrin's "+3%"; "-" for none
String LockReasonOf(const BuildupStep& step);                    // empty unless a cap locks it

struct SkillPreview {
  String name, iconPath;
  bool isActiveSkill = false, needsCombatPower = false;
  std::uint32_t attribute = 0;  // EnumAttribute
};
// The skill that a level-up's step teaches: an active one before a passive one.
std::optional<SkillPreview> SkillPreviewOf(const BuildupStep& step);

}  // namespace velden
