// Numbers of the system that nothing reads: changing them has no effect. The ones in use are in the tables MasterConfig
// and MasterDefine, or beside the code that uses them.
#pragma once
#include <array>

#include "engine/values/enums.h"
#include "engine/values/vectors.h"

namespace velden {

namespace Common {

struct SettledNumbers {
  VELDEN_ENUM_IN(RIDER_BREED_TYPE, PASSIVE, TRAINING, FIGHT)
  VELDEN_ENUM_IN(SKILL_POINT_TYPE, FOREST = 1, DESERT, FROZEN, VOLCANO)
  VELDEN_ENUM_IN(BREED_STEP_TYPE, NONE, BLANK, BLUE, RED, GREEN, UNKNOWN, FIX_EVENT_BRANCH, PASSIVE_RIDER_BRANCH,
                 FOREST, DESERT, FROZEN, VOLCANO, BATTLE, PASSIVE_RIDER1, PASSIVE_RIDER2, PASSIVE_RIDER3,
                 PASSIVE_RIDER4, PASSIVE_RIDER5, PASSIVE_RIDER6, PASSIVE_RIDER7, TRAINING_RIDER1, TRAINING_RIDER2,
                 TRAINING_RIDER3, TRAINING_RIDER4, FIGHT_RIDER1, FIGHT_RIDER2, FIGHT_RIDER3, FIGHT_RIDER4)
  VELDEN_ENUM_IN(BREED_STEP_EFFECT, NONE, PASSIVE_RIDER_BRANCH, EXP_UP_RANDOM_ONE, EXP_UP_RANDOM_TWO,
                 EXP_UP_RANDOM_THREE, EXP_DOWN_RANDOM_ONE, EXP_DOWN_RANDOM_TWO, EXP_DOWN_RANDOM_THREE, VITAL_RECOVER,
                 VITAL_CONSUME, BAD_PASSIVE, SKILL_POINT_FOREST, SKILL_POINT_DESERT, SKILL_POINT_FROZEN,
                 SKILL_POINT_VOLCANO)
  VELDEN_ENUM_IN(BREED_STEP_EFFECT_LEVEL, NONE, SMALL, MIDDLE, LARGE, BAD_PASSIVE_LONELY, BAD_PASSIVE_ONE_TO_ONE,
                 BAD_PASSIVE_INFERIORITY, BAD_PASSIVE_WORRIER, BAD_PASSIVE_EVIL)
  VELDEN_ENUM_IN(BREED_EVENT_STATUS, NONE, PROLOGUE, EPILOGUE, TRAINING, STEP_EVENT, FIX_EVENT_BRANCH,
                 PASSIVE_RIDER_BRANCH, BATTLE, BATTLE_WIN, BATTLE_LOSE, RESULT)
  VELDEN_ENUM_IN(BREED_ITEM, NONE, HAND_SHUFFLE, RED_CHANGE_BLUE)
  // Of the interface's canvases: the higher lies on top.
  VELDEN_ENUM_IN(SORTING_ORDER, SORTING_ORDER_BGCANVAS = 0, SORTING_ORDER_CANVAS = 100,
                 SORTING_ORDER_HEADERCANVAS = 200, SORTING_ORDER_FOOTERCANVAS = 200, SORTING_ORDER_POPUPCANVAS = 300,
                 SORTING_ORDER_POPUPHIGHCANVAS = 400, SORTING_ORDER_TIPSLOADING = 800, SORTING_ORDER_MINILOADING = 801,
                 SORTING_ORDER_FADEINOUTCANVAS = 900, SORTING_ORDER_ERROR = 1000)

  // Battle.
  static constexpr int SklActiveMaxNum = 4, SklActiveNumRider = 1, SklActiveNumMonster = 3, SklActiveStockMax = 3;
  static constexpr int StateChangeLevelMax = 5, BattleTimeLineNum = 6, ActionGaugeMax = 300;
  static constexpr float CriticalBonus = 0.5f, AttrWeakRate = 1.2f, AttrResistRate = 0.8f;
  static constexpr int HealSuperRate = 70, BuffRankMax = 6, BuffRankMin = -6, AnomalyStateMax = 8;
  static constexpr int PartyUnitNum = 3, ChangeUnitPriority = 100, PartyUnitAllNumQuest = 6, PartyUnitAllNumArena = 9,
                       LifeMax = 3;
  static constexpr float GamespeedMagni = 1.7f;
  static constexpr std::uint32_t EffectTypeMax = 9, EffectTypeNotNone = 8;
  static constexpr std::array<Vector3, 3> PlayerUnitPosList{{{4, 0, -12}, {0, 0, -10}, {-4, 0, -6.5f}}};
  static constexpr std::array<Vector3, 3> EnemyUnitPosList{{{-4, 0, 6.5f}, {0, 0, 10}, {4, 0, 12}}};
  static constexpr Vector3 PlayerRiderOffset{2.5f, 0, 1}, ENEMY_RIDER_OFFSET{-2.5f, 0, 1};

  // Riders and tavrins.
  static constexpr int ParamLevelMax = 99, SkillPointMax = 999, MaxRarity = 3, UniqueRiderSeparate = 500;
  static constexpr int SkillNum = 4, AbilityNum = 4, CustomSkillNum = 3, MaxSkillLevel = 3;
  static constexpr int BreedPassiveRiderNum = 7, BreedTrainingRiderNum = 4, BreedFightRiderNum = 4,
                       BreedScenarioRiderNum = 15;
  static constexpr int BreedVitalDefaultMax = 100, BreedRestStepNum = 3, BreedItemUseMax = 2;
  static constexpr std::array BreedRestRecoverVital{30, 60, 100};
  static constexpr int TrainingRiderStepEffectRate = 5, FightRiderEncounterUpRate = 15;

  // Arena, shop and screens.
  static constexpr int ArenaTicketRecoveryBaseHour = 0, ArenaTicketRecoveryInterval = 12;
  static constexpr float ZuvePointDefaultMagnification = 1, Rate100 = 100, Rate10000 = 10000;
  static constexpr std::int64_t TimeSpanMax = 100 * 24 * 60 * 60;  // seconds
};

}  // namespace Common
}  // namespace velden
