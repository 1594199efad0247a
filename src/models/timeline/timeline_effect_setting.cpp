#include "models/timeline/timeline_effect_setting.h"

#include <algorithm>

#include "master/battle/motions.h"

namespace velden {

static bool ReadSetting(const Json& from, TimelineEffectVariant& to) {
  SettingReader reader(from);
  const Json* effect = reader.Take("effectPrefab");
  return (!effect || ReadTemplate(*effect, to.effectPrefab)) && reader.Read("attr", to.attr).Read("lv", to.lv).Done();
}

static bool ReadSetting(const Json& from, TimelineEffect& to) {
  return SettingReader(from)
      .Read("timelineEffectObjectList", to.timelineEffectObjectList)
      .Read("trackName", to.trackName)
      .Read("memo", to.memo)
      .Read("isBase", to.isBase)
      .Read("parentType", to.parentType)
      .Read("omId", to.omId)
      .Read("omTrackId", to.omTrackId)
      .Read("anchor", to.anchor)
      .Done();
}

bool ReadSetting(const Json& from, TimelineEffects& to) {
  return SettingReader(from).Read("effSetting", to.effSetting).Done();
}

bool TimelineEffectVariant::Equals(const TimelineEffectVariant& other) const {
  return effectPrefab.path == other.effectPrefab.path && effectPrefab.root == other.effectPrefab.root &&
         attr == other.attr && lv == other.lv;
}

const TemplateFile* TimelineEffect::GetEffect(EnumSkillAttributeChange attr, std::int32_t lv) const {
  if (isBase) attr = EnumSkillAttributeChange::NORMAL;
  for (const TimelineEffectVariant& variant : timelineEffectObjectList) {
    if (variant.attr != attr || variant.lv != lv) continue;
    const TemplateFile& effect = variant.effectPrefab;
    return effect.root || !effect.path.IsNullOrEmpty() ? &effect : nullptr;
  }
  return nullptr;
}

bool TimelineEffect::Equals(const TimelineEffect& other) const {
  return std::ranges::equal(timelineEffectObjectList, other.timelineEffectObjectList, &TimelineEffectVariant::Equals) &&
         trackName == other.trackName && memo == other.memo && isBase == other.isBase &&
         parentType == other.parentType && omId == other.omId && anchor.Equals(other.anchor);
}

const TimelineEffect* TimelineEffects::FindEffectSetting(std::string_view trackName) const {
  for (const TimelineEffect& setting : effSetting)
    if (setting.trackName.view() == trackName) return &setting;
  return nullptr;
}

int TimelineEffects::CalcDuplicateIndex(const TimelineEffect& setting) const {
  int index = 0;
  for (const TimelineEffect& other : effSetting) {
    if (&other == &setting) return index;
    if (other.trackName == setting.trackName) ++index;
  }
  return 0;
}

bool TimelineEffects::Equals(const TimelineEffects& other) const {
  return std::ranges::equal(effSetting, other.effSetting, &TimelineEffect::Equals);
}

}  // namespace velden
