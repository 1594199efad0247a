// A list of party skills as cards: those that are newly available, or those of a gacha's featured riders.
#pragma once
#include "frame/lists/vertical_list.h"
#include "state/roster/party_skill.h"

namespace velden {

class PartySkillCardList : public VerticalListOf<Ref<PartySkillInfo>> {
 public:
  void Set(const List<Ref<PartySkillInfo>>& skills);

 private:
  void PrepareCell(GameObject& cell) override;
};

}  // namespace velden
