// Which effect stands on each track of an effect timeline, by attribute and level, and where it hangs.
#pragma once
#include "engine/objects/setting_reader.h"
#include "engine/objects/templates.h"
#include "models/render/eff_setting_base.h"

namespace velden {

enum class EnumSkillAttributeChange : std::int32_t;

struct TimelineEffectObject {
  TemplateFile effectPrefab;
  EnumSkillAttributeChange attr{1};  // NORMAL
  std::int32_t lv = 0;

  bool Equals(const TimelineEffectObject& other) const;
};

VELDEN_ENUM(TimelineEffSetting_PARENT_TYPE, MONSTER, RIDER, MAIN_WEAPON, SUB_WEAPON, OM, CAMERA)

struct TimelineEffSetting {
  using PARENT_TYPE = TimelineEffSetting_PARENT_TYPE;
  std::vector<TimelineEffectObject> timelineEffectObjectList;
  String trackName = "", memo = "";
  bool isBase = false;  // the same for every attribute
  PARENT_TYPE parentType = PARENT_TYPE::MONSTER;
  std::int32_t omId = 0, omTrackId = 0;  // with OM: which object model
  EffSettingBase effSettingBase;

  const TemplateFile* GetEffect(EnumSkillAttributeChange attr, std::int32_t lv) const;  // null: none
  bool Equals(const TimelineEffSetting& other) const;                                   // but for omTrackId
};

struct TimelineEffectCreateSettingAsset {
  std::vector<TimelineEffSetting> effSetting;

  const TimelineEffSetting* FindEffectSetting(std::string_view trackName) const;
  bool ContainsTrackName(std::string_view trackName) const { return FindEffectSetting(trackName); }
  int CalcDuplicateIndex(const TimelineEffSetting& setting) const;  // among those of its track
  bool Equals(const TimelineEffectCreateSettingAsset& other) const;
};
bool ReadSetting(const Json& from, TimelineEffectCreateSettingAsset& to);

}  // namespace velden
