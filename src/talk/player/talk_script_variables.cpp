#include "talk/player/talk_script_variables.h"

#include "basics/children.h"
#include "engine/objects/world.h"
#include "sound/players/sound_player.h"
#include "talk/view/talk_script_view.h"

namespace velden {

void TalkScriptVariables::ResetForScripts(TalkScriptView& view) {
  for (auto& entry : std::exchange(logList, {}))
    if (entry) entry->gameObject().Destroy();
  for (TalkCharacterList* characters : {&riderList, &monsterList}) characters->DestroyAll();
  for (auto* sprites : {&backgroundSprites, &itemSprites, &image2dSprites, &crystalSprites}) sprites->Clear();
  labelBodies.clear();
  itemEffects.Clear();
  backgroundEffects.Clear();
  DestroyChildren(*view.itemEffectBlock);
  if (view.effectCanvas) DestroyChildren(*view.effectCanvas);
  view.DestroySoundObjects({.keepsStreams = false});
  runningTags.clear();
  ResetForScript();
}

void TalkScriptVariables::ResetForScript() {
  isAuto = isSkipped = false;
  timeScale = animationTimeScale = 1;
  deltaTime = World::Current().deltaTime;
  if (currentTag) finishedTags.push_back(std::move(currentTag));
  messageSpeed = DefaultMessageSpeed;
  windowType = 0;
  textColor = DefaultString;
}

void TalkScriptVariables::PlayTalkSe(TalkSe se) const {
  if (scriptPlayerSounds) scriptPlayerSounds->Request(static_cast<std::int32_t>(se));
}

}  // namespace velden
