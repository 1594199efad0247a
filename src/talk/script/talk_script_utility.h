// The talk player's tools that need no world: lenient numbers, colors, tag text and resource paths.
#pragma once
#include <vector>

#include "engine/values/enums.h"
#include "engine/values/vectors.h"

namespace velden {

// Positions, and ways to enter and leave, numbered as in scripts.
struct TalkMovement {
  VELDEN_ENUM_IN(POSITION, LEFT, RIGHT, CENTER)
  VELDEN_ENUM_IN(IN_TYPE, DIRECT, FADE_IN, SLIDE_IN_FROM_RIGHT, SLIDE_IN_FROM_LEFT, SLIDE_IN_FROM_BOTTOM)
  VELDEN_ENUM_IN(OUT_TYPE, DIRECT, FADE_OUT, SLIDE_OUT_TO_RIGHT, SLIDE_OUT_TO_LEFT, SLIDE_OUT_TO_BOTTOM)
  VELDEN_ENUM_IN(IN_OUT_TYPE, DIRECT, FADE)
};
using TalkPosition = TalkMovement::POSITION;

struct TalkScriptUtility {
  VELDEN_ENUM_IN(LIGHT_TYPE, DAY, EVENING, NIGHT)
  VELDEN_ENUM_IN(FigureKind, NONE, RIDER, MONSTER, SILHOUETTE)
  VELDEN_ENUM_IN(BLINK_TYPE, ACTIVE_BLINK, FIXED_OPEN_EYE, FIXED_CLOSE_EYE)

  // Marks in a speaker's name that tell the voice's pitch, with their typing sounds.
  static constexpr std::pair<std::string_view, std::int32_t> TypingSounds[] = {
      {"[高音]", 603}, {"[中音]", 602}, {"[低音]", 601}};

  // The first number anywhere in the text; 0 if there is none. If it is too large, the nearest one that fits.
  static std::int32_t FirstInt(std::string_view text);
  static std::uint32_t FirstUint(std::string_view text);
  static float FirstFloat(std::string_view text);

  static std::string_view CodeOfColorName(std::string_view color);               // "赤色" is "#ff0000"; all else stays
  static std::string_view FindColorCode(std::string_view text, int digits = 6);  // "#ff0000"; empty: there is none
  static Color ReadColor(std::string_view colorStr);                             // a name or six digits, else black
  static Color ReadRgba(std::string_view colorStr);                              // eight digits, else black
  static String ColorCode(Color color);                                          // "#FF0000", without its alpha

  static std::vector<String> SplitParameters(std::string_view tag);  // keyword and arguments, without spaces
  static bool MatchesTag(std::string_view tag, const std::vector<String>& findParams);  // "*" matches anything
  static std::vector<String> SplitTags(std::string_view text);  // after an unclosed "<" the rest is one item
  static String HeaderOf(std::string_view text);

  static String SilhouettePath(const String& id) { return "UI/Talk/" + id; }
  static String ItemEffectPath(const String& id) { return "Effect/ef_ui/" + id; }
  static String BgEffectPath(const String& id) { return "Effect/ef_talk/" + id; }
  static String RiderVoicePath(const String& resourceID);
  static String MonsterVoicePath(const String& resourceID);
  static String TrustVoicePath(const String& resourceID);
  static String GetSePath() { return "Sound/se/demo/se/demo_cmn/snd_se_demo_cmn_srqr"; }
  static String GetBgmPath() { return "Sound/bgm/demo/snd_bgm_demo_stqr"; }
  static String GetEnvPath() { return "Sound/se/demo/se/demo_bg/snd_demo_se_bg_stqr"; }

  // A writer's plain text as a script's body: "【名前】" names the speaker, an empty line waits for a touch, and a line
  // that begins with "//" is dropped. A short pause follows each run of punctuation, unless lines are to stay whole.
  static String ScriptOfPlainText(std::string_view scenarioText, bool pausesAtMarks = true);
};

// A monster as scripts name it: the id of its species, then "(敵)" or "(タヴリン)".
struct TalkMonsterName {
  explicit TalkMonsterName(const String& text);
  String speciesId = "";  // empty without a marker
  bool isEnemy = false;
};

// Where a chapter keeps its own sounds. Any of its scripts' paths tells the chapter.
class ChapterSounds {
 public:
  enum class DataType { BG, SE };
  explicit ChapterSounds(std::string_view scenarioDataPath = "");

  String RootFolder() const;
  String BundlePath(DataType type) const;
  String MusicBundlePath() const;
  String SoundName() const;  // "snd_mainstory_10_001"
  String TablePath(DataType type) const;
  String MusicTablePath() const;

 private:
  String ChapterFolder() const;
  String _storyType = "", _chapter = "", _fixedChapterName = "";
};

// The table of the player's own sounds; a collaboration has its own.
struct TalkPlayerSounds {
  static constexpr auto DefaultTable = "Sound/se/demo/se/demo_call/snd_se_demo_call_srqr";
  static String NameFor(const String& name);  // `name` is a script's file name
  static String TableOf(const String& name);
};

}  // namespace velden
