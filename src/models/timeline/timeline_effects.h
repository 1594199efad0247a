// Which effect is on each track of an effect timeline, by attribute and level, and where it is attached.
#pragma once
#include "engine/objects/setting_reader.h"
#include "engine/objects/templates.h"
#include "models/render/effect_anchor.h"

namespace velden {

enum class EnumSkillAttributeChange : std::int32_t;

struct TimelineEffectVariant {
  TemplateFile effectTemplate;
  EnumSkillAttributeChange attribute{1};  // NORMAL
  std::int32_t level = 0;

  bool Equals(const TimelineEffectVariant& other) const;
};

struct TimelineEffect {
  VELDEN_ENUM_IN(PARENT_TYPE, MONSTER, RIDER, MAIN_WEAPON, SUB_WEAPON, OBJECT_MODEL, CAMERA)
  std::vector<TimelineEffectVariant> variants;
  String trackName = "", memo = "";
  bool isForAllAttributes = false;  // the same for every attribute
  PARENT_TYPE parentType = PARENT_TYPE::MONSTER;
  std::int32_t objectModelId = 0, objectModelTrack = 0;  // with OBJECT_MODEL: which object model
  EffectAnchor anchor;

  const TemplateFile* GetEffect(EnumSkillAttributeChange attribute, std::int32_t level) const;  // null: none
  bool Equals(const TimelineEffect& other) const;  // ignores objectModelTrack
};

struct TimelineEffects {
  std::vector<TimelineEffect> effects;

  const TimelineEffect* FindEffect(std::string_view trackName) const;
  bool HasTrack(std::string_view trackName) const { return FindEffect(trackName); }
  int IndexOnTrack(const TimelineEffect& setting) const;  // among those of its track
  bool Equals(const TimelineEffects& other) const;
};
bool ReadSetting(const Json& from, TimelineEffects& to);

}  // namespace velden
