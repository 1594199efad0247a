// Kinds of skills, and whom they strike.
#pragma once
#include "basics/display_text.h"
#include "engine/values/enums.h"

namespace velden {

VELDEN_ENUM(EnumBattleSkillType, NONE, DAMAGE, BUFF, DEBUFF, HEAL, SP_HEAL, FIXED_DAMAGE, BUFF_HEAL, NO_MOTION, MAX)
VELDEN_TEXTS(EnumBattleSkillType, {NONE, "なし"}, {DAMAGE, "ダメージ"}, {BUFF, "能力アップ"}, {DEBUFF, "能力ダウン"},
             {HEAL, "回復"}, {SP_HEAL, "回復"}, {FIXED_DAMAGE, "固定ダメージ"}, {BUFF_HEAL, "回復"},
             {NO_MOTION, "演出なし"})

VELDEN_ENUM(EnumBattleSkillRange, NONE, SHORT, LONG, MAX)
VELDEN_TEXTS(EnumBattleSkillRange, {NONE, "なし"}, {SHORT, "近距離"}, {LONG, "遠距離"})

// ENEMY is the side that opposes the acting unit, PLAYER its own.
VELDEN_ENUM(EnumBattleSkillTarget, NONE, SELF, ENEMY_ONE, ENEMY_ALL, ENEMY_RANDOM, PLAYER_ONE, PLAYER_ALL,
            PLAYER_RANDOM, ENEMY_AND_PLAYER_ALL, ENEMY_ONE_LEFT, ENEMY_ONE_CENTER, ENEMY_ONE_RIGHT, MAX)
VELDEN_TEXTS(EnumBattleSkillTarget, {NONE, "なし"}, {SELF, "自身"}, {ENEMY_ONE, "敵単体"}, {ENEMY_ALL, "敵全体"},
             {ENEMY_RANDOM, "敵ランダム"}, {PLAYER_ONE, "味方単体"}, {PLAYER_ALL, "味方全体"},
             {PLAYER_RANDOM, "味方ランダム"}, {ENEMY_AND_PLAYER_ALL, "敵味方全体"}, {ENEMY_ONE_LEFT, "敵単体(左)"},
             {ENEMY_ONE_CENTER, "敵単体(中)"}, {ENEMY_ONE_RIGHT, "敵単体(右)"})

// Tells which table an active skill's id belongs to.
VELDEN_ENUM(EnumBattleActiveSkillType, TAG, RIDER, TAVRIN, ATTACK, NONE, MAX)
VELDEN_TEXTS(EnumBattleActiveSkillType, {TAG, "タッグ技"}, {RIDER, "ライダー技"}, {TAVRIN, "タヴリン技"},
             {ATTACK, "たたかう"}, {NONE, "なし"})

// The frame around the skill's name in battle.
VELDEN_ENUM(EnumBattleSkillLabel, SILVER_DEFAULT = 1, GOLD_LIMIT_BREAK = 2, MAX = 2)

// Tells which table a passive skill's id belongs to. A tag skill works once rider and tavrin have both learned it, one
// of COMBAT_POWER while the party is as strong as the quest recommends.
VELDEN_ENUM(EnumBattlePassiveSkillTypeRider, NONE, NORMAL, TAG, COMBAT_POWER, MAX)
VELDEN_ENUM(EnumBattlePassiveSkillTypeTavrin, NONE, NORMAL, TAG, COMBAT_POWER, MAX)

VELDEN_ENUM(EnumBattleTiming, NONE, BATTLE_START, TURN_START, TURN_END, WAVE_START, WAVE_END, BEFORE_UNIT_ACTION,
            AFTER_UNIT_ACTION, AFTER_DAMAGE, ALL, IMMEDIATELY, AFTER_ALL_UNIT_ACTION, AFTER_UNIT_DEAD, MAX)
VELDEN_TEXTS(EnumBattleTiming, {NONE, "なし"}, {BATTLE_START, "バトル開始時"}, {TURN_START, "ターン開始時"},
             {TURN_END, "ターン終了時"}, {WAVE_START, "ウェーブ開始時"}, {WAVE_END, "ウェーブ終了時"},
             {BEFORE_UNIT_ACTION, "行動開始前"}, {AFTER_UNIT_ACTION, "行動終了後"}, {AFTER_DAMAGE, "ダメージ処理後"},
             {ALL, "全てのタイミング"}, {IMMEDIATELY, "即時"}, {AFTER_ALL_UNIT_ACTION, "全ユニットの行動終了後"},
             {AFTER_UNIT_DEAD, "死亡時"}, {MAX, "なし"})

}  // namespace velden
