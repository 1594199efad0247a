// A list of party skills as cards: those that are newly available, or those of a gacha's featured riders.
#pragma once
#include "frame/lists/vertical_view.h"
#include "roster/party/party_skill.h"

namespace velden {

struct PartyCharacteristicNewListInfo {
  Ref<PartySkillInfo> SkillInfo;
};

class PartyCharacteristicNewListVerticalViewController : public VerticalViewController<PartyCharacteristicNewListInfo> {
 public:
  void Set(const List<Ref<PartySkillInfo>>& skills);  // that of the canvas it lies on

 private:
  void ComponentCheck(GameObject& cell) override;
};

}  // namespace velden
