// Kinds of quests.
#pragma once
#include "engine/values/enums.h"
#include "master/display_text.h"

namespace velden {

VELDEN_ENUM(EnumQuestCategory, NONE, STORY_QUEST, EVENT_QUEST, DAILY_QUEST, CHALLENGE_QUEST, COMMISSION_QUEST,
            BATTLE_ARENA_QUEST, DRAGON_HEAVEN_DISASTER_QUEST, MAX)

VELDEN_ENUM(EnumQuestDifficulty, NONE, NORMAL, HARD, MANIAC, MAX)
VELDEN_TEXTS(EnumQuestDifficulty, {NONE, "なし"}, {NORMAL, "Normal"}, {HARD, "Hard"}, {MANIAC, "Maniac"})

}  // namespace velden
