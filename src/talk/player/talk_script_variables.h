// The working state of the talk player, which the runner and the tags read and write directly.
#pragma once
#include <memory>

#include "engine/objects/game_object.h"
#include "frame/lists/list_by_id.h"
#include "talk/script/script_reader.h"
#include "talk/script/talk_script_utility.h"
#include "talk/tags/talk_character_list.h"

namespace velden {

class SoundPlayer;
class StreamPlayer;
class BaseTalkTag;
class TalkLogEntry;
class TalkScriptView;
struct Sprite;
struct TemplateFile;

// Numbers in the table of the player's own sounds.
enum class TalkSe : std::int32_t {
  PAGE_LINE = 1,
  TITLE = 101,
  TITLE_STOP,
  DECIDE = 201,
  CANCEL,
  MENU_BUTTON = 204,
  AUTO_BUTTON,
  MENU_OPEN,
  NEXT_PAGE,
};

struct TalkScriptVariables {
  VELDEN_ENUM_IN(CAMERA_TYPE, SINGLE, DOUBLE, TRIPLE)         // how many characters share the screen
  VELDEN_ENUM_IN(SpeakerPosition, NONE, LEFT, RIGHT, CENTER)  // who speaks; a TalkPosition plus 1

  static constexpr float DefaultFontSize = 30;
  static constexpr Color DefaultTalkerNameColor{1, 1, 1, 1};
  static constexpr float DefaultMessageSpeed = 0.05f;  // seconds per character
  static constexpr float FastAutoWaitTime = 1.5f, FastAutoSpeed = 3, FastAutoAnimSpeed = 3, FastAutoTextSpeed = 0.3f;
  // Placeholders in scripts for names and figures that the game fills in.
  static constexpr auto PlayerNamePlaceholder = "[Player]", UnitNamePlaceholder = "[BreedUnit]";
  static constexpr auto RiderPlaceholder = "[Rider]", TavrinPlaceholder = "[Monster]",
                        BackgroundPlaceholder = "[BreedBG]";
  static constexpr auto DefaultString = "default";

  void ResetForScripts(TalkScriptView& view);  // call it before a series of scripts
  void ResetForScript();                       // call it before each script
  void PlayTalkSe(TalkSe se) const;            // silent if the header names no such table

  // The script. A header's settings stay until another header or a tag changes them.
  ScriptQueue talkScript;
  std::map<String, Ref<const ScriptBlock>> labelBodies;
  CAMERA_TYPE cameraType = CAMERA_TYPE::SINGLE;
  String title;
  bool startsCovered = false;  // the run starts under the black cover

  // What headers have loaded.
  Ref<Sprite> prologueEpilogueBg;
  TalkCharacterList riderList, monsterList;
  ListById<Ref<Sprite>> silhouetteSprites, backgroundSprites, itemSprites, image2dSprites, crystalSprites;
  ListById<Ref<TemplateFile>> itemEffects, backgroundEffects;
  // Null if the header doesn't name them, and after the talk's sounds were stopped.
  Ptr<StreamPlayer> musicPlayer, ambiencePlayer, chapterAmbience, chapterMusic;
  Ptr<SoundPlayer> effectPlayer, scriptPlayerSounds;  // the second has the player's own: buttons and pages
  ListById<Ptr<SoundPlayer>> characterVoiceList, monsterSoundList, chapterLimitedSoundList;
  ListById<Ptr<StreamPlayer>> trustVoiceList;

  // The running tags.
  std::shared_ptr<BaseTalkTag> currentTag;
  std::vector<std::shared_ptr<BaseTalkTag>> runningTags;   // finished ones are null until they are removed
  std::vector<std::shared_ptr<BaseTalkTag>> finishedTags;  // kept alive until the frame's end

  bool isAuto = false;     // TalkScriptManager::SetAuto switches it
  bool isSkipped = false;  // a skip was confirmed
  float deltaTime = 0;     // the frame's time, multiplied by `timeScale`
  float timeScale = 1, animationTimeScale = 1;

  // The text window.
  float messageSpeed = DefaultMessageSpeed;
  String textColor = DefaultString;
  std::int32_t windowType = 0;
  SpeakerPosition speakerPosition = SpeakerPosition::NONE;
  std::int32_t messageSoundId = 0;
  std::vector<Ptr<TalkLogEntry>> logList;

  // For the tag "levelUp". Set them before playing a script that uses it.
  String trustRiderName;
  std::uint32_t trustLevel = 0;
};

}  // namespace velden
