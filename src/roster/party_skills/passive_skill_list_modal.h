// The modal that lists the passive skills of a tag and of its party.
#pragma once
#include "api/party/party.h"
#include "engine/objects/templates.h"
#include "frame/screens/modal.h"

namespace velden {

class PassiveSkillPanel;

class PassiveSkillListModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyCharacteristicListModal";

  void Open(const Ref<CommonPartyTag>& tag, const String& partySkillTreeId);  // a friend's tag has no tree
  void Initialize() override { SetUsualCloseAction(); }

 private:
  void CreatePassiveSkillList(const Ref<CommonPartyTag>& tag, const String& partySkillTreeId);
  PassiveSkillPanel& AddPanel();

  Part<GameObject> _passiveSkillListContent{this, "_passiveSkillListContentTransform"};
  Part<GameObject> _emptyNotice{this, "_emptyNotice"};
  std::vector<Ptr<GameObject>> _panels;
};

}  // namespace velden
