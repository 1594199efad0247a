// What the conductor has to show from the announcement of an attack to the end of an action.
#pragma once
#include "combat/core/fixed_list.h"
#include "combat/core/kinds.h"
#include "combat/core/shots.h"
#include "engine/values/string.h"

namespace velden {

class BattleActiveSkillBase;
class BattlePassiveSkill;
struct ActiveEffect;
struct ReceivedHit;
struct HpSpChange;
enum class SkillEffectKind : std::int32_t;
enum class CHANGE_TYPE;
enum class EnumAttribute : std::int32_t;
enum class EnumBattleAnomaly : std::int32_t;
enum class EnumBattleEffectActiveSkillEffect : std::int32_t;
enum class EnumParameterType : std::int32_t;
enum class BattleAnnouncement : std::int32_t;
enum class UNIT_STATUS : std::uint32_t;

enum class PLAY_TIMELINE_TYPE {
  SKILL,
  RIDER_RIDE_CUTIN,
  MONSTER_TAG_CUTIN,
  DRAGON_DEFEAT,
  DRAGON_DEFEAT_IN_CHANGED_FORM
};

namespace cue {

// Like Moment, but within one action. Where the conductor waits for what a moment starts, the Lane that is busy until
// then is named.
struct ActionMoment {
  enum Kind {
    MEMORY_STONE_SCENE,      // TIMELINE until the scene's second line is due, BANNER until the scene has ended
    MEMORY_STONE_SCENE_END,  // the scene is stopped
    MEMORY_STONE_GLOW,       // TIMELINE: the stone shines on `unit`
    MEMORY_STONE_GLOW_END,
    ATTACK_SOUND,     // of the plain attack of `unit`, by its side
    TAG_FADE_IN,      // BANNER
    SKILL_LABEL,      // the field's camera goes off; the label of the skill of `unit`, whose button ends the TIMELINE
    FIELD_RESTORED,   // camera, order's strip, head menu and the stage's color are back; label and timeline go
    TIMELINE_END,     // it is released
    DAMAGE_BEGINS,    // the mixer is that of the field again
    SPECIAL_POPS,     // the passives' pops that were kept for WITH_DAMAGE_SPECIAL
    ANOMALY_CHANGED,  // the ailments' icons, and who cannot act in the order's strip
    STUN_GAUGES,      // GAUGE: they fill by each unit's PendingStun
    FALLEN_LEAVE,     // the order's strip drops the dead; `unit` is acting
  };
  Kind kind;
  const BaseBattleUnit* unit = nullptr;
};

// A staged scene, with its sounds, in the place of the field and the interface. Lane::LOADING is busy until it begins,
// Lane::TIMELINE until the battle may go on. That of a tag skill dims the stage and ends the TAG_FADE_IN.
struct Timeline {
  const BaseBattleUnit* unit;
  PLAY_TIMELINE_TYPE type;
};

// ---- Gauges

// The shot of those who are hit. Unless the screen shows it already, the camera moves there, and the gauges are hidden
// meanwhile.
struct DamageShot {
  DAMAGE_CAMERA camera;
};

// The gauges of the units in this shot are shown.
struct Gauges {
  DAMAGE_CAMERA camera;
};

// Lane::HIT is busy for so long.
struct HitPause {
  float seconds;
};

struct GaugeValues {
  int hp, sp, spAboveMax;
  bool operator==(const GaugeValues&) const = default;
};

// A record has been applied: its number and the gauge's move (Lane::GAUGE). `record` lasts only while it is shown.
struct Hit {
  const BaseBattleUnit* unit;
  const ReceivedHit* record;
  GaugeValues before, after;
  const BaseBattleUnit* actingUnit;  // for the hit effect; null: none
};
struct GaugeChange {
  const BaseBattleUnit* unit;
  const HpSpChange* record;
  GaugeValues before, after;
  bool isTurnStart;
};

// A text in the place of a number.
struct RankText {
  const BaseBattleUnit* unit;
  EnumParameterType parameter;
  bool isUp, isTurnStart;
};

// ---- Effects and voices

struct SkillTypeEffect {
  const BaseBattleUnit* unit;
  SkillEffectKind kind;
};

// An effect of a skill takes hold: the figure and sound of its kind, and a rank's text.
struct EffectBegun {
  const BaseBattleUnit* unit;
  const ActiveEffect* effect;
  float delay;  // seconds
};

// An ailment or a quasi-ailment has taken hold: its effect and its sound; of an ailment also the text. Voice and motion
// have cues of their own.
struct AnomalyBegun {
  const BaseBattleUnit* unit;
  EnumBattleAnomaly anomaly;
};
struct QuasiAnomalyBegun {
  const BaseBattleUnit* unit;
  UNIT_STATUS status;
};

// Only of a unit with a rider.
struct ReactionVoice {
  enum Number {
    SILENT = 0,
    EVASION = 201,
    CURE_OTHER = 202,
    CURE_SELF = 203,
    RESURRECTION = 204,
    MISS = 205,
    DAMAGE_S = 561,
    DAMAGE_M = 562,
    DAMAGE_L = 563,
    BADSTATE = 591,
    DIE = 601
  };
  const BaseBattleUnit* unit;
  Number number;
  float delay = 0;  // seconds
};

// ---- Lines. Each opens the message window (Lane::MESSAGE). `units` are named as seen from `actingUnit`; without one,
// the only unit goes by its tag's name.

// Of the sheet BATTLE_ANNOUNCE. It names the owner of `skill` and the skill, or else the tag, or else the memory stone.
struct UnitLine {
  BattleAnnouncement key;
  const BaseBattleUnit* unit = nullptr;
  const BattleActiveSkillBase* skill = nullptr;
};
struct GroupLine {
  BattleAnnouncement key;
  const BaseBattleUnit* actingUnit;
  UnitList units;
};

// Of the sheet BATTLE_ACTIVE_EFC, for a change that no effect at hand has made.
struct ChangeLine {
  EnumBattleEffectActiveSkillEffect key;
  const BaseBattleUnit* actingUnit;
  UnitList units;
  EnumParameterType parameter{};  // of a rank
};

// The effect's own text. Units that run away do so with a sound.
struct EffectLine {
  EFFECT_OUTCOME outcome;
  const ActiveEffect* effect;
  const BaseBattleUnit* actingUnit;
  UnitList units;
};

struct AnomalyLine {
  EnumBattleAnomaly anomaly;
  CHANGE_TYPE change;
  const BaseBattleUnit* actingUnit;
  UnitList units;
  bool isByDamage = false;  // a hit has ended it
};
struct QuasiAnomalyLine {
  UNIT_STATUS status;
  CHANGE_TYPE change;
  const BaseBattleUnit* actingUnit;
  UnitList units;
};

// With the ailment's sound.
struct AnomalyDamageLine {
  const BaseBattleUnit* unit;
  EnumBattleAnomaly anomaly;
  int damage;
};
struct SlipDamageLine {
  EnumAttribute attribute;
  const BaseBattleUnit* actingUnit;
  UnitList units;
};

// Who sets blasts off, and by what. Either may be null.
struct BlastLine {
  const BaseBattleUnit* unit;
  const BattlePassiveSkill* skill;
};

struct FormLine {
  const BaseBattleUnit* unit;
  CHANGE_TYPE change;
  String formName;
};

}  // namespace cue
}  // namespace velden
