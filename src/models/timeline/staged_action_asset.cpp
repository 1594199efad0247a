#include "models/timeline/staged_action_asset.h"

#include "engine/assets/asset.h"
#include "models/timeline/timeline_effects.h"

namespace velden {

static void ReadEffectSettings(SettingReader& reader, const char* playerName, const char* enemyName,
                               Ref<const TimelineEffects>& player, Ref<const TimelineEffects>& enemy) {
  reader.Read(playerName, player);
  const Json* given = reader.Take(enemyName);
  if (String word; given && ReadSetting(*given, word) && word == "same")
    enemy = player;
  else
    reader.Read(enemyName, enemy);
}

void ReadAsset(const AssetSource& from, Ref<StagedActionAsset>& to) {
  if (from.kind != "action") return;
  Ref<const Json> json = ParseJson(from.bytes);
  auto action = New<StagedActionAsset>();
  action->name = from.name;
  Ref<TimelineAsset> motion;
  std::vector<String> objectModels;
  SettingReader reader(*json);
  reader.Read("motTimelineAsset", motion).Read("objectModelList", objectModels);
  reader.Read("efTimelineAsset", action->effectTimeline).Read("efTimelineAssetTag", action->tagEffectTimeline);
  reader.Read("snTimelineAsset", action->soundTimeline).Read("snTimelineAssetTag", action->tagSoundTimeline);
  ReadEffectSettings(reader, "plEffectSettingAsset", "emEffectSettingAsset", action->playerEffects,
                     action->enemyEffects);
  ReadEffectSettings(reader, "plEffectSettingAssetTag", "emEffectSettingAssetTag", action->tagPlayerEffects,
                     action->tagEnemyEffects);
  reader.Done();
  if (motion && motion->name.IsNullOrEmpty()) motion->name = action->name;
  action->motionTimeline = motion;
  for (const String& path : objectModels) action->objectModelList.push_back({path, {}});
  to = action;
}

}  // namespace velden
