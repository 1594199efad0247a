// The names that writers choose from, taken from the game's tables and sounds. They are read once, when the editor
// starts; a chapter's own sounds are read again for each script.
#pragma once
#include <array>

#include "engine/objects/world.h"
#include "talk/script/script_figures.h"
#include "tools/editor/tag_panel.h"

namespace velden {

struct SoundOwner {
  String name = "", id = "";  // as shown, and as written
  std::vector<ParamChoice> sounds;
  String table = "";  // the sounds' table

  // Whether a script means this owner. It may write "001_001" for "001", and leave out the ending of a chapter's
  // sounds.
  bool IsCalled(const String& written) const;
};

struct TalkScriptEditorLists {
  static constinit Global<TalkScriptEditorLists> state;
  static constexpr auto CommonBgmTable = "Sound/bgm/common/snd_bgm_com_stqr";

  std::vector<ParamChoice> characters, monsters, silhouettes, itemEffects, bgEffects, emblems;
  std::vector<ParamChoice> bgm, commonBgm, se, spse, env;
  std::vector<ParamChoice> riderEffects, monsterEffects;  // scripts have their numbers in the list
  std::vector<ParamChoice> messageSounds, labelColors;    // each for a talker
  std::vector<SoundOwner> characterVoices, trustVoices, monsterSounds, chapterSounds, chapterFadeSounds;

  String spseTable = "";  // for the open script: a collaboration has its own

  void Load();
  bool LoadSoundsOf(const String& scriptName);  // false: they are loaded already
  const String& ScriptOfSounds() const { return _scriptName; }

  // The riders or monsters who speak in the script, in the order of their first speeches.
  static std::vector<ParamChoice> SpeakersAmong(const std::vector<ParamChoice>& units,
                                                const std::vector<ScriptRow>& rows);

  struct Figure {
    String rider = "";    // his name; empty: he isn't a rider, and doesn't move his lips
    String spokeAs = "";  // the name in his last speech, or else his own
  };
  using Stage = std::array<Figure, std::size(PlaceNames)>;
  static Stage StageBehind(std::span<const ScriptRow> rows);

  // "001_001" for "aoi", "0001" for "homura(タヴリン)"; empty: nobody has this name.
  static String RiderModelOf(const String& name);
  static String MonsterModelOf(const String& name);
  static String DisplayNameOf(const String& unit);           // the name of a rider or monster in scripts
  static std::int32_t MessageSoundOf(const String& talker);  // the number of his typing sound; 0: he has none
  static String LabelColorOf(const String& talker);          // empty: he has none of his own

 private:
  String _scriptName;
};

}  // namespace velden
