// A staged action: its motion, effect and sound timelines, and what they need.
//
// The file "NAME.action.json" has the members below, each with its timeline or setting inside, under their published
// names ("motTimelineAsset"). The motion timeline takes the action's name unless it has its own.
// If the enemy's effects are the same as the player's, they are just "same".
#pragma once
#include "engine/motion/timeline.h"
#include "engine/objects/templates.h"

namespace velden {

struct TimelineEffects;

struct StagedActionAsset {
  String name = "";  // "_mo_" or "_pl_" in it says whose action it is
  Ref<const TimelineAsset> motionTimeline, effectTimeline, soundTimeline;
  std::vector<TemplateFile> objectModelList;  // by path, for the tracks "om010_tr1"
  Ref<const TimelineEffects> playerEffects, enemyEffects;
  // Of a tag's action.
  Ref<const TimelineAsset> tagEffectTimeline;
  Ref<const TimelineEffects> tagPlayerEffects, tagEnemyEffects;
  Ref<const TimelineAsset> tagSoundTimeline;
};
void ReadAsset(const AssetSource& from, Ref<StagedActionAsset>& to);

}  // namespace velden
