// What the conductor shows from the announcement of an attack to the end of an action.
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

// Like Moment, but within one action. If the conductor waits for what a moment starts, its line names the Lane that is
// busy until then.
struct ActionMoment {
  enum Kind {
    MEMORY_STONE_SCENE,      // TIMELINE is busy until the scene's second line is due, BANNER until the scene has ended
    MEMORY_STONE_SCENE_END,  // the scene is stopped
    MEMORY_STONE_GLOW,       // TIMELINE: the stone shines on `unit`
    MEMORY_STONE_GLOW_END,
    ATTACK_SOUND,     // for a plain attack of `unit`; each side has its own
    TAG_FADE_IN,      // BANNER
    SKILL_LABEL,      // shows the skill of `unit`, with a button that ends the TIMELINE
    FIELD_RESTORED,   // camera, turn order, head menu and the stage's color are back; label and timeline go
    TIMELINE_END,     // the timeline is released
    DAMAGE_BEGINS,    // the sound mix is the field's again
    SPECIAL_POPS,     // shows the pops that were held back for WITH_DAMAGE_SPECIAL
    ANOMALY_CHANGED,  // redraws the ailments' icons, and marks in the turn order who cannot act
    STUN_GAUGES,      // GAUGE: they fill by each unit's PendingStun
    FALLEN_LEAVE,     // the dead leave the turn order; `unit` is acting
  };
  Kind kind;
  const BaseBattleUnit* unit = nullptr;
};

// A staged scene with its sounds, in place of the field and the interface. Lane::LOADING is busy until it begins,
// Lane::TIMELINE until the battle may go on. A tag skill's scene dims the stage and ends the TAG_FADE_IN.
struct Timeline {
  const BaseBattleUnit* unit;
  PLAY_TIMELINE_TYPE type;
};

// ---- Gauges

// Moves the camera to the units that are hit, and hides the gauges meanwhile. Does nothing if the screen shows this
// shot already.
struct DamageShot {
  DAMAGE_CAMERA camera;
};

// Shows the gauges of the units in this shot.
struct Gauges {
  DAMAGE_CAMERA camera;
};

// Keeps Lane::HIT busy for this long.
struct HitPause {
  float seconds;
};

struct GaugeValues {
  int hp, sp, spAboveMax;
  bool operator==(const GaugeValues&) const = default;
};

// A record has been applied: shows its number and moves the gauge (Lane::GAUGE). `record` is valid only during Show.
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

// Shows a text instead of a number.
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

// A skill's effect takes hold: shows the visual effect and sound of its kind, and the text of a rank.
struct EffectBegun {
  const BaseBattleUnit* unit;
  const ActiveEffect* effect;
  float delay;  // seconds
};

// An ailment or quasi-ailment has taken hold: shows its effect with its sound, and the text of an ailment. Voice and
// motion have cues of their own.
struct AnomalyBegun {
  const BaseBattleUnit* unit;
  EnumBattleAnomaly anomaly;
};
struct QuasiAnomalyBegun {
  const BaseBattleUnit* unit;
  UNIT_STATUS status;
};

// Only for units with a rider.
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

// ---- Lines. Each opens the message window (Lane::MESSAGE). Several `units` go by the name of one of them, which may
// depend on `actingUnit` (ColoredSharedName).

// From the sheet BATTLE_ANNOUNCE. It names the owner of `skill` and the skill, or else the tag, or else the memory
// stone.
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

// From the sheet BATTLE_ACTIVE_EFC, for a change without an ActiveEffect.
struct ChangeLine {
  EnumBattleEffectActiveSkillEffect key;
  const BaseBattleUnit* actingUnit;
  UnitList units;
  EnumParameterType parameter{};  // if a rank changes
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

// Comes with the ailment's sound.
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

// Who sets off the blasts, and with which skill. Either may be null.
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
