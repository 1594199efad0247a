// Which effect stands on each track of an effect timeline, by attribute and level, and where it hangs.
#pragma once
#include "engine/objects/setting_reader.h"
#include "engine/objects/templates.h"
#include "models/render/effect_anchor.h"

namespace velden {

enum class EnumSkillAttributeChange : std::int32_t;

struct TimelineEffectVariant {
  TemplateFile effectPrefab;
  EnumSkillAttributeChange attr{1};  // NORMAL
  std::int32_t lv = 0;

  bool Equals(const TimelineEffectVariant& other) const;
};

VELDEN_ENUM(TimelineEffect_PARENT_TYPE, MONSTER, RIDER, MAIN_WEAPON, SUB_WEAPON, OM, CAMERA)

struct TimelineEffect {
  using PARENT_TYPE = TimelineEffect_PARENT_TYPE;
  std::vector<TimelineEffectVariant> timelineEffectObjectList;
  String trackName = "", memo = "";
  bool isBase = false;  // the same for every attribute
  PARENT_TYPE parentType = PARENT_TYPE::MONSTER;
  std::int32_t omId = 0, omTrackId = 0;  // with OM: which object model
  EffectAnchor anchor;

  const TemplateFile* GetEffect(EnumSkillAttributeChange attr, std::int32_t lv) const;  // null: none
  bool Equals(const TimelineEffect& other) const;                                       // but for omTrackId
};

struct TimelineEffects {
  std::vector<TimelineEffect> effSetting;

  const TimelineEffect* FindEffectSetting(std::string_view trackName) const;
  bool ContainsTrackName(std::string_view trackName) const { return FindEffectSetting(trackName); }
  int CalcDuplicateIndex(const TimelineEffect& setting) const;  // among those of its track
  bool Equals(const TimelineEffects& other) const;
};
bool ReadSetting(const Json& from, TimelineEffects& to);

}  // namespace velden
