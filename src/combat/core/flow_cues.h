// What the conductor shows of the load, the waves and turns, the choice of an action, and the endings.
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

// A point in the battle at which the screen, the music or the models change. If the conductor waits for what a moment
// starts, its line names the busy lane.
struct Moment {
  enum Kind {
    UNITS_BUILT,  // LOADING: models, stage and sounds; after a wave, the new enemies and their stage
    LOADED,       // the stage's music begins
    OPENING,      // the first shot has begun: the tips close
    RAID_TOTAL_DAMAGE,
    RAID_BOSS_APPEARS,  // `unit` makes its entrance, with the warning's sound mix, if it is in its waiting motion
    QUEST_START,        // BANNER; the view closes it
    BOSS_WAVE,          // BANNER; `unit`, unless null, makes its entrance, with the warning's sound mix
    BOSS_WAVE_END,
    WAVE_BEGINS,      // the head menu and the units' icons appear
    TURN_POPS_END,    // the pops of the turn's start disappear
    GAUGES_END,       // the damage gauges disappear
    TURNS_OVER,       // BANNER, with the music of defeat
    ACTION_BEGINS,    // of `unit`; the head menu appears
    HELD_POPS,        // shows the pops that were held back for WITH_DAMAGE
    MESSAGE_END,      // the message window closes
    ACTION_ENDS,      // the hit effects disappear
    NEXT_UNIT,        // the turn order moves on
    COMMAND_CALL,     // the player is to choose for `unit`: a sound, then its tavrin's cries until he has chosen
    COMMAND_SHOWN,    // the shot of the choice has begun: the skills and the enemies' gauges appear
    CHOICE_BY_AUTO,   // AUTO or a lap takes over the choice: the cockpit closes
    TARGET_CHOSEN,    // the skill's detail closes
    TARGET_CANCELED,  // the selection closes
    CHOICE_END,       // the selection and the memory stone close
    WAVE_ENDS,        // the head menu closes
    WIPE_IN,          // BANNER, until the screen is covered
    WAVE_GONE,        // the cockpit and the turn order close
    ENEMIES_GO,       // they are about to be destroyed: the view lets go of them and of the last timeline
    WIPE_OUT,         // BANNER
    ENEMIES_DOWN,  // the interface closes, the music of victory begins; `unit`, unless null, is the last enemy to fall
    BOSS_DEFEAT,   // TIMELINE and BANNER: `unit` escapes or is slain, as the quest says
    PARTY_WINS,
    QUEST_CLEAR,       // BANNER
    PERFORMANCE_STOP,  // a retire breaks off a skill's timeline, its fades and the dimming of the stage
    RETIRING,          // the interface closes, the music of defeat begins
    PARTY_DOWN,        // likewise; `unit` falls last
    TIME_UP,           // the interface closes
    LOSE_POSE,         // all units are shown; `unit`, unless null, lies dead
    QUEST_FAILED,      // BANNER
    FAILED_RESULT,     // takes over from the conductor
    RAID_SMOKE,        // BANNER, with the line RAID_FAIL
    RAID_SMOKE_STAYS,  // the smoke no longer follows the camera
    WIN_SCREENSHOT,
    LEAVING,  // the player's own resolution and frame rate are back
  };
  Kind kind;
  const BaseBattleUnit* unit = nullptr;
};

struct TurnNumbers {
  int wave, waveCount, turn;
  EnumBattleBlockType blockType;
};

// Lane::BANNER is busy until the announcement has gone, or with `areTurnsOver` until it has come in.
struct TurnAnnouncement {
  TurnNumbers numbers;
  bool areTurnsOver = false;
};

// Shows the gauges at a turn's start, with the pops in each unit's EventBonus.PendingPops, which is then emptied.
struct TurnGauges {
  UnitList units;
};

// Shows the turn order (Lane::BANNER), and redraws the status icons.
struct ActionOrder {
  TurnNumbers numbers;
};

struct RiderVoice {
  enum Number { START_STRONG = 1, START_WEAK = 2, ALL_DOWN = 21, MY_TURN = 104 };
  const BaseBattleUnit* unit;
  int number;
};

// Shows the line that says why, with a charm's effect, and the sound of the reason if it has one.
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

// Sets the head menu's buttons and the speed of the battle.
struct Controls {
  AUTO_TYPE autoType;
  SPEED_TYPE speed;
  bool isAutoLap, isRetiring;
};

// Stops time and the sound effects, or lets them go on.
struct Halt {
  bool isHalted, isMenuOpen = false;  // the menu has the player's own resolution and frame rate
};

// The app has gone to the background: the pause screen opens.
struct OpenPause {
  bool closesMenu;
};

}  // namespace cue
}  // namespace velden
