// The learning of a party skill's level: the question where it costs items, the request, the show, the result, and
// the offer to go on with the next level.
//
//   while (info) {
//     LearnedSkill learned = co_await LearnPartySkill(this, info);
//     if (learned.isLearned) Redraw();
//     info = learned.next;
//   }
#pragma once
#include "engine/objects/task.h"
#include "state/roster/party_skill.h"

namespace velden {

struct LearnedSkill {
  bool isLearned = false;
  Ref<PartySkillInfo> next;  // the next level, if the player wants to learn that, too
};
TaskOf<LearnedSkill> LearnPartySkill(Ptr<Component> owner, Ref<PartySkillInfo> info);

}  // namespace velden
