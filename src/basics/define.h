// Numbers and small enumerations that battle, roster, arena, shop and screens share. What the servers can tune is in
// the tables MasterConfig and MasterDefine instead.
#pragma once
#include <array>

#include "basics/date_time.h"
#include "basics/scene_names.h"
#include "engine/ui/theme.h"
#include "engine/values/enums.h"
#include "engine/values/vectors.h"

namespace velden {

VELDEN_ENUM(WeaponKind, NONE = -1, LARGE_SWORD = 0, WEAPON_TYPE_START = 0, SMALL_SWORD = 1, HAMMER = 2, LANCE = 3,
            HEAVY_BOWGUN = 4, LIGHT_BOWGUN = 6, BLADE = 7, SLASH_AXE = 8, GUN_LANCE = 9, BOW = 10, TWIN_SWORDS = 11,
            FLUTE = 12, ROD = 13, CHARGE_AXE = 14, MAX = 15)
VELDEN_ENUM(PartySide, NONE = -1, PLAYER = 0, ENEMY = 1, FRIEND = 2, MAX = 3)
VELDEN_ENUM(ScreenResolution, NONE = -1, HIGH = 0, MIDDLE_HIGH, MIDDLE, MIDDLE_LOW, LOW, VERY_LOW, COUNT,
            USER_OPTION_COUNT = 5)
VELDEN_ENUM(CardSkill, TAG_SKILL, RIDER_SKILL, TAVRIN_SKILL_1, TAVRIN_SKILL_2, COUNT)
VELDEN_ENUM(ActiveSkillSlot, TAG, RIDER, TAVRIN_1, TAVRIN_2, FREE_1, FREE_2, FREE_3, FREE_4, COUNT)
VELDEN_ENUM(PassiveSource, RIDER_PASSIVE_SKILL, TAVRIN_PASSIVE_SKILL, TAG_PASSIVE_SKILL, LIMITED_TIME_PASSIVE_SKILL,
            RIDER_COMBAT_POWER_PASSIVE_SKILL, TAVRIN_COMBAT_POWER_PASSIVE_SKILL, PARTY_PASSIVE_SKILL, COUNT)
VELDEN_ENUM(TrackedEvent, NONE, LOGIN_SUCCESS, LOADING_START, LOADING_SUCCESS, CURRENT_SCENE, STARTUP_START,
            STARTUP_END, GET_ENDPOINT, NOTICE_INIT, NOTICE_END, NOTICE_EXCEPTION, COUNT)
VELDEN_ENUM(TagPassiveKind, RIDER, TAVRIN, IN_FORCE)
VELDEN_ENUM(ContentSource, NONE = -1, DOWNLOADED = 0, SHIPPED = 1, MAX = 2)
VELDEN_ENUM(QuestCampaign, NONE, PLAYS_AND_STAMINA, MORE_PLAYS, LESS_STAMINA, COUNT)
VELDEN_ENUM(VersionComparison, NONE, EQUAL, AT_LEAST, AT_MOST, OVER, UNDER)
VELDEN_ENUM(PowerRankingKind, ALL, GROUP, GROUP_PREVIOUS, FRIEND)

namespace Common {

struct Define {
  // The servers' environment, and the host of the endpoint files.
  static constexpr const char* Environment = "Production";
  static constexpr const char* EndpointFilesUrl = "https://resource.velden.invalid/DLData/Production";
  static constexpr const char* TutorialDataHash = "TUTORIAL";
  static constexpr std::array ScreenWidths{1080, 900, 720, 630, 540, 450};  // by ScreenResolution
  static constexpr std::array ScreenHeights{1920, 1600, 1280, 1120, 960, 800};

  // Battle.
  static constexpr int MaxTagsInParty = 3;
  static constexpr std::uint32_t AutoLapUnlimited = 99999;
  static constexpr std::array BattleSoundScenes{SceneName::Battle, SceneName::QuestResult};

  // Arena, tower and the other modes. Tables use these keys to say when a mode opens.
  static constexpr std::uint32_t ArenaTicketsPerBattle = 1;
  static constexpr const char* BattleArenaContentOpenKey = "闘技場";
  static constexpr const char* BlessingContentOpenKey = "加護";
  static constexpr const char* DisasterContentOpenKey = "龍天災";
  static constexpr const char* TowerContentOpenKey = "vude";
  static constexpr std::uint32_t ZuvePointDefaultRate = 10, MaxZuvePoints = 999999;

  // What a screen shows.
  static constexpr Color BetterColor = theme::Sky, WorseColor = theme::Crimson;  // on panels that look like paper
  static constexpr Color UnchangedColor{49 / 255.0f, 33 / 255.0f, 14 / 255.0f, 1};
  static constexpr std::uint32_t MaxShownOrbs = 999999, MaxShownPresents = 99;

  // The dates that mean "no start" and "no end", on the device's own clock.
  static DateTime NoStart() { return DateTime::At(1970, 1, 1, 9); }
  static DateTime NoEnd() { return DateTime::At(2038, 1, 1); }
  static constexpr int DawnHour = 5;  // when the game's day begins
};

}  // namespace Common
}  // namespace velden
