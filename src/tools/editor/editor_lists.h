// The names that writers choose from: who and what there is in the game's tables and sounds. Read once, when the editor
// begins; the chapter's own sounds anew for each script.
#pragma once
#include "engine/objects/world.h"
#include "tools/editor/tag_panel.h"

namespace velden {

struct SoundOwner {
  String name = "", id = "";  // as shown, and as written
  std::vector<ParamChoice> sounds;
};

struct TalkScriptEditorLists {
  static constinit Global<TalkScriptEditorLists> state;

  std::vector<ParamChoice> characters, monsters, silhouettes, itemEffects, bgEffects, emblems;
  std::vector<ParamChoice> bgm, se, spse, env;
  std::vector<ParamChoice> riderEffects, monsterEffects;  // written as their places
  std::vector<SoundOwner> characterVoices, trustVoices, monsterSounds, chapterSounds, chapterFadeSounds;

  // TODO: read them.
  static Task Load();
};

}  // namespace velden
