// Party skills: their levels, and learning the next one: free if its conditions are met, else for learning items.
#include "master/party_skills/party_skills.h"

#include "api/party/party_skills.h"
#include "sandbox/player/roster.h"
#include "sandbox/rule.h"
#include "state/roster/party_skill.h"

namespace velden::sandbox {

VELDEN_RULE(PartySkillList) {
  for (auto& tree : MasterPartySkillTree::Instance().Records()) {
    auto learned = FindById(player.partySkills, &LearnedPartySkill::id, tree.Id);
    Append(out.PartySkillInfoListArray, {tree.Id, learned ? learned->level : 0, tree.StartDate});
  }
}

VELDEN_RULE(PartySkillLearn) {
  const String& id = in.MasterPartySkillTreeId;
  Require(MasterPartySkillTree::Instance().Get(id)->StartDate < Now(), "そのパーティ特性は、まだ修得できません。");
  auto known = FindById(player.partySkills, &LearnedPartySkill::id, id);
  LearnedPartySkill& skill = known ? *known : Append(player.partySkills, {id, 0});
  Require(in.ToLevel == skill.level + 1 && in.ToLevel <= PartySkill::GetPartySkillMaxLevel(id),
          "そのLvは修得できません。");

  auto level = PartySkill::SkillAtLevel(id, in.ToLevel, /*withConditions=*/true);
  if (!level->AreConditionsMet) {
    Require(in.PaysWithItems, "修得条件を満たしていません。");
    player.Take({{EnumItemType::MISC, PartySkill::GetLearnItemId(), level->ItemsForUnmetConditions}});
  }
  skill.level = in.ToLevel;
}

VELDEN_RULE(PartySkillDebugLevel) {
  Require(in.IsAll || MasterPartySkillTree::Instance().ContainsKey(in.MasterPartySkillTreeId),
          "そのパーティ特性は、ありません。");
  for (auto& tree : MasterPartySkillTree::Instance().Records()) {
    if (!in.IsAll && tree.Id != in.MasterPartySkillTreeId) continue;
    player.partySkills.RemoveAll([&](const auto& known) { return known->id == tree.Id; });
    std::uint32_t level = std::min(in.ToLevel, PartySkill::GetPartySkillMaxLevel(tree.Id));
    if (level > 0) Append(player.partySkills, {tree.Id, level});
  }
}

}  // namespace velden::sandbox
