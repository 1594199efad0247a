// What the conductor has to show of the load, the waves and turns, the choice of an action, and the endings.
#pragma once
#include "combat/core/fixed_list.h"
#include "combat/core/kinds.h"
#include "combat/core/shots.h"

namespace velden {

class BattleActiveSkillBase;
enum class EnumBattleBlockType : std::int32_t;

namespace cue {

// The view plays a shot as soon as it can. Lane::CAMERA is busy until it begins, Lane::SHOT until it has ended.
struct Shot {
  SHOT_TYPE type;
  int subject = 0;  // whom it shows: a DAMAGE_CAMERA; for TARGET_SELECT 0: the player's side, 1: the enemies, 2: both
  bool isForced = false;
};

// A point of the battle's course at which the screen, the music or the models change. Where the conductor waits for
// what it starts, the lane is named.
struct Moment {
  enum Kind {
    UNITS_BUILT,  // LOADING: models, stage and sounds; after a wave, the new enemies and their stage
    LOADED,       // the stage's music begins
    OPENING,      // the first shot has begun: the tips go, and an auto lap's screen saver comes
    RAID_TOTAL_DAMAGE,
    RAID_BOSS_APPEARS,  // `unit`; the warning, if it stands waiting
    QUEST_START,        // BANNER; the view closes it
    BOSS_WAVE,          // BANNER; with `unit`, that boss appears to the sound of the warning
    BOSS_WAVE_END,
    WAVE_BEGINS,      // the head menu and the units' icons
    TURN_POPS_END,    // the pops of the turn's start go
    GAUGES_END,       // the damage gauges go
    TURNS_OVER,       // BANNER, with the music of defeat
    ACTION_BEGINS,    // `unit`; the head menu
    HELD_POPS,        // the passives' pops that were kept for WITH_DAMAGE
    MESSAGE_END,      // the message window closes
    ACTION_ENDS,      // the hit effects go
    NEXT_UNIT,        // the order's strip moves on
    COMMAND_CALL,     // the player is to choose for `unit`: a sound, then its tavrin's cries until he has chosen
    COMMAND_SHOWN,    // the shot of the choice has begun: the gauges are those of an action
    CHOICE_BY_AUTO,   // AUTO or a lap takes the choice over: the cockpit goes
    TARGET_CHOSEN,    // the skill's detail closes
    TARGET_CANCELED,  // the selection closes
    CHOICE_END,       // the selection closes, and the memory stone goes
    WAVE_ENDS,        // the head menu goes
    WIPE_IN,          // BANNER, until the screen is covered
    WAVE_GONE,        // the cockpit and the order's strip go
    ENEMIES_GO,       // they are about to be destroyed: the view lets go of them and of the last timeline
    WIPE_OUT,         // BANNER
    ENEMIES_DOWN,     // the interface goes, the music of victory; `unit`, unless null, is the enemy that falls last
    BOSS_DEFEAT,      // TIMELINE and BANNER: `unit` escapes or is slain, as the quest says
    PARTY_WINS,
    QUEST_CLEAR,       // BANNER
    PERFORMANCE_STOP,  // a retire breaks off a skill's timeline, its fades and the dimming of the stage
    RETIRING,          // the interface goes, the music of defeat
    PARTY_DOWN,        // likewise, and the screen saver goes; `unit` falls last
    TIME_UP,           // the interface and the screen saver go
    LOSE_POSE,         // all units are shown; `unit`, unless null, lies dead
    QUEST_FAILED,      // BANNER
    FAILED_RESULT,     // takes over from the conductor
    RAID_SMOKE,        // BANNER, with the line RAID_FAIL
    RAID_SMOKE_STAYS,  // into the result scene
    WIN_SCREENSHOT,
    LEAVING,  // resolution and frame rate are the player's own again
  };
  Kind kind;
  const BaseBattleUnit* unit = nullptr;
};

struct TurnNumbers {
  int wave, waveCount, turn;
  EnumBattleBlockType blockType;
};

// Lane::BANNER: until it has gone, or with `areTurnsOver` until it has come.
struct TurnAnnouncement {
  TurnNumbers numbers;
  bool areTurnsOver = false;
};

// The gauges of a turn's start, with the pops of each unit's EventBonus.PendingPops, which is emptied afterwards.
struct TurnGauges {
  UnitList units;
};

// The strip of the turn's order comes in (Lane::BANNER), and the status icons are renewed.
struct ActionOrder {
  TurnNumbers numbers;
};

struct RiderVoice {
  enum Number { START_STRONG = 1, START_WEAK = 2, ALL_DOWN = 21, MY_TURN = 104 };
  const BaseBattleUnit* unit;
  int number;
};

// The line that says why, with a charm's effect or else the sound of a lost turn.
struct CannotAct {
  const BaseBattleUnit* unit;
  HINDRANCE reason;
};

// The player is asked. The answers come through the conductor's button handlers.
struct SkillSelect {
  const BaseBattleUnit* unit;
};
struct TargetSelect {
  const BaseBattleUnit* unit;
  const BattleActiveSkillBase* skill;
};

// The head menu's buttons and the speed of time follow these.
struct Controls {
  AUTO_TYPE autoType;
  SPEED_TYPE speed;
  bool isAutoLap, isRetiring;
};

// Time and the sound effects stand still, or go on.
struct Halt {
  bool isHalted, isMenuOpen = false;  // in the menu the player's own resolution and frame rate hold
};

// The app has gone to the background: the pause screen opens.
struct OpenPause {
  bool closesMenu;
};

}  // namespace cue
}  // namespace velden
