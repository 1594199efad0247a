// What the active events do for a party in a quest. An effect counts once for each tag that has it.
#pragma once
#include "api/quest/battle_start.h"
#include "master/quests/quest_families.h"
#include "sandbox/player/player.h"

namespace velden::sandbox {

using TagEffects = Array<Ref<CommonQuestTagEffects>>;

TagEffects EventEffectsOn(const Player& player, const Ref<Party>& party, const QuestRow& quest);
std::uint32_t PointIncreaseOf(const TagEffects& effects, const Item& drop);  // how much more of it drops, per 10,000
// What explorers add to a step up a tower, per 10,000 of a floor. Each effect counts once.
std::uint32_t ProgressBonusIn(const String& towerId, const Player& player, const Records<Tag>& explorers);

Items AddedDrops(const TagEffects& effects, const QuestRow& quest);  // what the effects add to one play's drops

}  // namespace velden::sandbox
