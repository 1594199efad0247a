#include "combat/logs/battle_log_parts.h"

#include "combat/skills/passive_skill.h"
#include "combat/units/unit_player.h"
#include "master/battle/passive_effects.h"
#include "state/quest/quest_manager.h"

namespace velden {

Array<Ref<CommonPartyFreeSkill>> PaddedFreeSkills(const CommonPartyTag& tag) {
  constexpr std::uint32_t LoggedFreeSkillCount = 4, UnreleasedSkillType = 4;
  auto skills = List<Ref<CommonPartyFreeSkill>>::Empty();
  if (!tag.FreeSkillListArray.IsNull()) skills.AddRange(tag.FreeSkillListArray);
  for (auto slot = static_cast<std::uint32_t>(skills.Count()) + 1; slot <= LoggedFreeSkillCount; ++slot)
    skills.Add(New<CommonPartyFreeSkill>(slot, UnreleasedSkillType, "未開放"));
  return skills.ToArray();
}

std::uint32_t MaxSpFromPassives(const UnitPlayer& unit) {
  std::uint32_t sum = 0;
  for (const auto& skill : unit.PassiveSkillList)
    sum += skill->SumOfEffect(EnumBattleEffectPassiveSkillEffect::SP_MAX_UP);
  return sum;
}

bool IsLapRunning() {
  Ptr<QuestManager> quest = QuestManager::Current();
  return quest && quest->IsAutoLap;
}

}  // namespace velden
