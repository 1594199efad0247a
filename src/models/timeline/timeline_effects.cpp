#include "models/timeline/timeline_effects.h"

#include <algorithm>

#include "master/battle/motions.h"

namespace velden {

static bool ReadSetting(const Json& from, TimelineEffectVariant& to) {
  SettingReader reader(from);
  const Json* effect = reader.Take("effectPrefab");
  return (!effect || ReadTemplate(*effect, to.effectTemplate)) &&
         reader.Read("attr", to.attribute).Read("lv", to.level).Done();
}

static bool ReadSetting(const Json& from, TimelineEffect& to) {
  return SettingReader(from)
      .Read("timelineEffectObjectList", to.variants)
      .Read("trackName", to.trackName)
      .Read("memo", to.memo)
      .Read("isBase", to.isForAllAttributes)
      .Read("parentType", to.parentType)
      .Read("omId", to.objectModelId)
      .Read("omTrackId", to.objectModelTrack)
      .Read("effSettingBase", to.anchor)
      .Done();
}

bool ReadSetting(const Json& from, TimelineEffects& to) {
  return SettingReader(from).Read("effSetting", to.effects).Done();
}

bool TimelineEffectVariant::Equals(const TimelineEffectVariant& other) const {
  return effectTemplate.path == other.effectTemplate.path && effectTemplate.root == other.effectTemplate.root &&
         attribute == other.attribute && level == other.level;
}

const TemplateFile* TimelineEffect::GetEffect(EnumSkillAttributeChange attribute, std::int32_t level) const {
  if (isForAllAttributes) attribute = EnumSkillAttributeChange::NORMAL;
  for (const TimelineEffectVariant& variant : variants) {
    if (variant.attribute != attribute || variant.level != level) continue;
    const TemplateFile& effect = variant.effectTemplate;
    return effect.root || !effect.path.IsNullOrEmpty() ? &effect : nullptr;
  }
  return nullptr;
}

bool TimelineEffect::Equals(const TimelineEffect& other) const {
  return std::ranges::equal(variants, other.variants, &TimelineEffectVariant::Equals) && trackName == other.trackName &&
         memo == other.memo && isForAllAttributes == other.isForAllAttributes && parentType == other.parentType &&
         objectModelId == other.objectModelId && anchor.Equals(other.anchor);
}

const TimelineEffect* TimelineEffects::FindEffect(std::string_view trackName) const {
  for (const TimelineEffect& setting : effects)
    if (setting.trackName.view() == trackName) return &setting;
  return nullptr;
}

int TimelineEffects::IndexOnTrack(const TimelineEffect& setting) const {
  int index = 0;
  for (const TimelineEffect& other : effects) {
    if (&other == &setting) return index;
    if (other.trackName == setting.trackName) ++index;
  }
  return 0;
}

bool TimelineEffects::Equals(const TimelineEffects& other) const {
  return std::ranges::equal(effects, other.effects, &TimelineEffect::Equals);
}

}  // namespace velden
