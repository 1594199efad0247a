// What riders, tavrins, enemies and skills have in common.
#pragma once
#include "basics/display_text.h"
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(EnumAttribute, NONE, NORMAL, FIRE, WATER, THUNDER, ICE, DRAGON, MAX)
VELDEN_TEXTS(EnumAttribute, {NONE, "なし"}, {NORMAL, "無"}, {FIRE, "火"}, {WATER, "水"}, {THUNDER, "雷"}, {ICE, "氷"},
             {DRAGON, "龍"})

// The art of a character: NONE, NORMAL and MAX have no folder of their own.
VELDEN_ENUM(EnumMonsterColorAttribute, NONE, NORMAL, FIRE, WATER, THUNDER, ICE, DRAGON, MAX)

VELDEN_ENUM(EnumRoleType, NONE, ATTACK, DEFENCE, HEAL, SUPPORT, MAX)
VELDEN_TEXTS(EnumRoleType, {NONE, "なし"}, {ATTACK, "攻撃型"}, {DEFENCE, "防御型"}, {HEAL, "回復型"},
             {SUPPORT, "支援型"})

VELDEN_ENUM(EnumParameterType, NONE, ATTACK, DEFENSE, INTELLIGENCE, SPEED, HIT, HP, MAX)
VELDEN_TEXTS(EnumParameterType, {NONE, "なし"}, {ATTACK, "攻撃"}, {DEFENSE, "防御"}, {INTELLIGENCE, "賢さ"},
             {SPEED, "速さ"}, {HIT, "命中"}, {HP, "HP"})

VELDEN_ENUM(EnumBattleAnomaly, NONE, POISON = 1000, BURN = 1010, LACERATION = 1020, BLAST = 2000, PARALYSIS = 3000,
            SLEEP = 3010, FLASH = 4000, FROSTBITE = 5000, SOAKING = 5010, MARKING = 6000, MAX = 11)
VELDEN_TEXTS(EnumBattleAnomaly, {NONE, "なし"}, {POISON, "毒"}, {BURN, "火傷"}, {LACERATION, "裂傷"},
             {BLAST, "爆破やられ"}, {PARALYSIS, "麻痺"}, {SLEEP, "睡眠"}, {FLASH, "閃光"}, {FROSTBITE, "氷雪やられ"},
             {SOAKING, "ずぶ濡れ"}, {MARKING, "ターゲット状態"})

}  // namespace velden
