// A list of party skills as cards: those that are newly available, or those of a gacha's featured riders.
#pragma once
#include "frame/lists/vertical_view.h"
#include "roster/party/party_skill.h"

namespace velden {

struct PartyCharacteristicNewListInfo {
  std::int32_t Index = 0;
  Ref<PartySkillInfo> SkillInfo;
  std::int32_t baseOrder = 0;
  bool FooterDisp = true;
};

class PartyCharacteristicNewListVerticalViewController : public VerticalViewController<PartyCharacteristicNewListInfo> {
 public:
  void ClearInfo() { _itemDataList.Clear(); }
  void AddInfo(const PartyCharacteristicNewListInfo& item) { _itemDataList.Add(item); }
  void SetInfo(bool /*footerDisp*/) {}  // TODO: keep the footer's flag.
  void UpdateView() { UpdateItemDataList(); }

 private:
  void ComponentCheck(GameObject& cell) override;
};

}  // namespace velden
