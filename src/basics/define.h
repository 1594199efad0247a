// Numbers and small enumerations that battle, roster, breeding, arena, shop and screens share. What can be tuned from
// the servers lies in the tables MasterConfig and MasterDefine instead.
#pragma once
#include <array>

#include "basics/date_time.h"
#include "basics/scene_names.h"
#include "engine/ui/theme.h"
#include "engine/values/enums.h"
#include "engine/values/vectors.h"

namespace velden {

VELDEN_ENUM(Common_Define_WEAPON_TYPE, NONE = -1, LARGE_SWORD = 0, WEAPON_TYPE_START = 0, SMALL_SWORD = 1, HAMMER = 2,
            LANCE = 3, HEAVY_BOWGUN = 4, LIGHT_BOWGUN = 6, BLADE = 7, SLASH_AXE = 8, GUN_LANCE = 9, BOW = 10,
            TWIN_SWORDS = 11, FLUTE = 12, ROD = 13, CHARGE_AXE = 14, MAX = 15)
VELDEN_ENUM(Common_Define_PARTY_TYPE, NONE = -1, PLAYER = 0, ENEMY = 1, FRIEND = 2, MAX = 3)
VELDEN_ENUM(Common_Define_RIDER_BREED_TYPE, PASSIVE, TRAINING, FIGHT)
VELDEN_ENUM(Common_Define_SKILL_POINT_TYPE, FOREST = 1, DESERT, FROZEN, VOLCANO)
VELDEN_ENUM(Common_Define_BREED_STEP_TYPE, NONE, BLANK, BLUE, RED, GREEN, UNKNOWN, FIX_EVENT_BRANCH,
            PASSIVE_RIDER_BRANCH, FOREST, DESERT, FROZEN, VOLCANO, BATTLE, PASSIVE_RIDER1, PASSIVE_RIDER2,
            PASSIVE_RIDER3, PASSIVE_RIDER4, PASSIVE_RIDER5, PASSIVE_RIDER6, PASSIVE_RIDER7, TRAINING_RIDER1,
            TRAINING_RIDER2, TRAINING_RIDER3, TRAINING_RIDER4, FIGHT_RIDER1, FIGHT_RIDER2, FIGHT_RIDER3, FIGHT_RIDER4)
VELDEN_ENUM(Common_Define_BREED_STEP_EFFECT, NONE, PASSIVE_RIDER_BRANCH, EXP_UP_RANDOM_ONE, EXP_UP_RANDOM_TWO,
            EXP_UP_RANDOM_THREE, EXP_DOWN_RANDOM_ONE, EXP_DOWN_RANDOM_TWO, EXP_DOWN_RANDOM_THREE, VITAL_RECOVER,
            VITAL_CONSUME, BAD_PASSIVE, SKILL_POINT_FOREST, SKILL_POINT_DESERT, SKILL_POINT_FROZEN, SKILL_POINT_VOLCANO)
VELDEN_ENUM(Common_Define_BREED_STEP_EFFECT_LEVEL, NONE, SMALL, MIDDLE, LARGE, BAD_PASSIVE_LONELY,
            BAD_PASSIVE_ONE_TO_ONE, BAD_PASSIVE_INFERIORITY, BAD_PASSIVE_WORRIER, BAD_PASSIVE_EVIL)
// Formerly with PROLOGEU.
VELDEN_ENUM(Common_Define_BREED_EVENT_STATUS, NONE, PROLOGUE, EPILOGUE, TRAINING, STEP_EVENT, FIX_EVENT_BRANCH,
            PASSIVE_RIDER_BRANCH, BATTLE, BATTLE_WIN, BATTLE_LOSE, RESULT)
VELDEN_ENUM(Common_Define_BREED_ITEM, NONE, HAND_SHUFFLE, RED_CHANGE_BLUE)
VELDEN_ENUM(Common_Define_ScreenResolution, NONE = -1, HIGH = 0, MIDDLE_HIGH, MIDDLE, MIDDLE_LOW, LOW, VERY_LOW, NUM,
            USER_OPTION_NUM = 5)
VELDEN_ENUM(Common_Define_SkillType, TAG_SKILL, RIDER_SKILL, TAVRIN_SKILL_1, TAVRIN_SKILL_2, NUM)
VELDEN_ENUM(Common_Define_ActiveSkillSlotType, TAG, RIDER, TAVRIN_1, TAVRIN_2, FREE_1, FREE_2, FREE_3, FREE_4, NUM)
VELDEN_ENUM(Common_Define_PassiveSkillType, RIDER_PASSIVE_SKILL, TAVRIN_PASSIVE_SKILL, TAG_PASSIVE_SKILL,
            LIMITED_TIME_PASSIVE_SKILL, RIDER_COMBAT_POWER_PASSIVE_SKILL, TAVRIN_COMBAT_POWER_PASSIVE_SKILL,
            PARTY_PASSIVE_SKILL, NUM)
VELDEN_ENUM(Common_Define_AnalyticsLogEventName, NONE, LOGIN_SUCCESS, LOADING_START, LOADING_SUCCESS, CURRENT_SCENE,
            STARTUP_START, STARTUP_END, GET_ENDPOINT, NOTICE_INIT, NOTICE_END, NOTICE_EXCEPTION, NUM)
VELDEN_ENUM(Common_Define_TagPassiveSkillType, RIDER, TAVRIN, ENABLE)
// Of the interface's canvases: the higher lies on top.
VELDEN_ENUM(Common_Define_SORTING_ORDER, SORTING_ORDER_BGCANVAS = 0, SORTING_ORDER_CANVAS = 100,
            SORTING_ORDER_HEADERCANVAS = 200, SORTING_ORDER_FOOTERCANVAS = 200, SORTING_ORDER_POPUPCANVAS = 300,
            SORTING_ORDER_POPUPHIGHCANVAS = 400, SORTING_ORDER_TIPSLOADING = 800, SORTING_ORDER_MINILOADING = 801,
            SORTING_ORDER_FADEINOUTCANVAS = 900, SORTING_ORDER_ERROR = 1000)
// DEFAULT: downloaded data; STREAMING: the set that the app ships.
VELDEN_ENUM(Common_Define_LoadType, NONE = -1, DEFAULT = 0, STREAMING = 1, MAX = 2)
VELDEN_ENUM(Common_Define_CampaignType, CAMPAIGN_TYPE_NONE, CAMPAIGN_TYPE_COMMON, CAMPAIGN_TYPE_QUEST_COUNT_ADD,
            CAMPAIGN_TYPE_QUEST_STAMINA, NUM)
VELDEN_ENUM(Common_Define_CHECK_APP_VERSION, NONE, EQUAL, EQUAL_AND_OVER, EQUAL_AND_UNDER, OVER, UNDER)
VELDEN_ENUM(Common_Define_POWER_RANKING_TYPE, ALL, GROUP, GROUP_PRE, FRIEND)

namespace Common {

struct Define {
  using WEAPON_TYPE = Common_Define_WEAPON_TYPE;
  using PARTY_TYPE = Common_Define_PARTY_TYPE;
  using RIDER_BREED_TYPE = Common_Define_RIDER_BREED_TYPE;
  using SKILL_POINT_TYPE = Common_Define_SKILL_POINT_TYPE;
  using BREED_STEP_TYPE = Common_Define_BREED_STEP_TYPE;
  using BREED_STEP_EFFECT = Common_Define_BREED_STEP_EFFECT;
  using BREED_STEP_EFFECT_LEVEL = Common_Define_BREED_STEP_EFFECT_LEVEL;
  using BREED_EVENT_STATUS = Common_Define_BREED_EVENT_STATUS;
  using BREED_ITEM = Common_Define_BREED_ITEM;
  using ScreenResolution = Common_Define_ScreenResolution;
  using SkillType = Common_Define_SkillType;
  using ActiveSkillSlotType = Common_Define_ActiveSkillSlotType;
  using PassiveSkillType = Common_Define_PassiveSkillType;
  using AnalyticsLogEventName = Common_Define_AnalyticsLogEventName;
  using TagPassiveSkillType = Common_Define_TagPassiveSkillType;
  using SORTING_ORDER = Common_Define_SORTING_ORDER;
  using LoadType = Common_Define_LoadType;
  using CampaignType = Common_Define_CampaignType;
  using CHECK_APP_VERSION = Common_Define_CHECK_APP_VERSION;
  using POWER_RANKING_TYPE = Common_Define_POWER_RANKING_TYPE;

  // Where the client lives.
  static constexpr const char* ENVIRONMENT = "Production";
  static constexpr const char* HOST_URL = "https://resource.velden.invalid/DLData/Production";
  static constexpr const char* TUTORIAL_DATA_HASH = "TUTORIAL";
  static constexpr std::array SCREEN_WIDTH{1080, 900, 720, 630, 540, 450};  // by ScreenResolution
  static constexpr std::array SCREEN_HEIGHT{1920, 1600, 1280, 1120, 960, 800};

  // Battle.
  static constexpr int SKL_ACTIVE_MAX_NUM = 4, SKL_ACTIVE_NUM_RIDER = 1, SKL_ACTIVE_NUM_MONSTER = 3,
                       SKL_ACTIVE_STOCK_MAX = 3;
  static constexpr int STATE_CHANGE_LEVEL_MAX = 5, BATTLE_TIME_LINE_NUM = 6, ACTION_GAUGE_MAX = 300;
  static constexpr float CRITICAL_BONUS = 0.5f, ATTR_WEAK_RATE = 1.2f, ATTR_RESIST_RATE = 0.8f;
  static constexpr int HEAL_SUPER_RATE = 70, BUFF_RANK_MAX = 6, BUFF_RANK_MIN = -6, ANOMALY_STATE_MAX = 8;
  static constexpr int PARTY_UNIT_NUM = 3, CHANGE_UNIT_PRIORITY = 100, PARTY_UNIT_ALL_NUM_QUEST = 6,
                       PARTY_UNIT_ALL_NUM_ARENA = 9, PARTY_TAG_MAX = 3, LIFE_MAX = 3;
  static constexpr float GAMESPEED_MAGNI = 1.7f;
  static constexpr std::uint32_t EFFECT_TYPE_MAX = 9, EFFECT_TYPE_NOT_NONE = 8, AUTO_LAP_UNLIMITED = 99999;
  static constexpr std::array<Vector3, 3> PLAYER_UNIT_POS_LIST{{{4, 0, -12}, {0, 0, -10}, {-4, 0, -6.5f}}};
  static constexpr std::array<Vector3, 3> ENEMY_UNIT_POS_LIST{{{-4, 0, 6.5f}, {0, 0, 10}, {4, 0, 12}}};
  static constexpr Vector3 PLAYER_RIDER_OFFSET{2.5f, 0, 1}, ENEMY_RIDER_OFFSET{-2.5f, 0, 1};
  static constexpr std::array BATTLE_RESIDENT_SCENE{SceneName::Battle, SceneName::QuestResult};

  // Riders and tavrins.
  static constexpr int PARAM_LEVEL_MAX = 99, SKILL_POINT_MAX = 999, MAX_RARITY = 3, UNIQUE_RIDER_SEPARATE = 500;
  static constexpr int SKILL_NUM = 4, ABILITY_NUM = 4, CUSTOM_SKILL_NUM = 3, MAX_SKILL_LEVEL = 3;
  static constexpr int BREED_PASSIVE_RIDER_NUM = 7, BREED_TRAINING_RIDER_NUM = 4, BREED_FIGHT_RIDER_NUM = 4,
                       BREED_SCENARIO_RIDER_NUM = 15;
  static constexpr int BREED_VITAL_DEFAULT_MAX = 100, BREED_REST_STEP_NUM = 3, BREED_ITEM_USE_MAX = 2;
  static constexpr std::array BREED_REST_RECOVER_VITAL{30, 60, 100};
  static constexpr int TRAINING_RIDER_STEP_EFFECT_RATE = 5, FIGHT_RIDER_ENCOUNTER_UP_RATE = 15;

  // Arena, tower and the other modes; content-release keys are what the master data calls them.
  static constexpr int ARENA_TICKET_RECOVERY_BASE_HOUR = 0, ARENA_TICKET_RECOVERY_INTERVAL = 12;
  static constexpr std::uint32_t BATTLE_ARENA_TICKET_CONSUME_COUNT = 1;
  static constexpr const char* BATTLE_ARENA_CONTENT_OPEN_KEY = "闘技場";
  static constexpr const char* DRAGON_HEAVEN_DISASTER_CONTENT_OPEN_KEY = "龍天災";
  static constexpr const char* TOWER_CONTENT_OPEN_KEY = "vude";
  static constexpr float ZUVE_POINT_DEFAULT_MAGNIFICATION = 1;
  static constexpr std::uint32_t ZUVE_POINT_DEFAULT_RATE = 10, ZUVE_POINT_MAX = 999999;

  // What a screen shows.
  static constexpr Color PARAM_UP_COLOR = theme::Sky, PARAM_DOWN_COLOR = theme::Crimson;  // on paper
  static constexpr Color PARAM_DEFAULT_COLOR_BLACK{49 / 255.0f, 33 / 255.0f, 14 / 255.0f, 1};
  static constexpr float RATE_100 = 100, RATE_10000 = 10000;
  static constexpr std::uint32_t ORB_DISPLAY_LIMIT = 999999, MAX_PRESENT_BOX = 99;

  // Times on the device's own clock.
  static DateTime UNIX_MIN() { return DateTime::At(1970, 1, 1, 9); }
  static DateTime UNIX_MAX() { return DateTime::At(2038, 1, 1); }
  static constexpr std::int64_t TIME_SPAN_MAX = 100 * 24 * 60 * 60;  // seconds
  static constexpr int DATE_LINE_HOUR = 5;                           // when the game's day begins
};

}  // namespace Common
}  // namespace velden
