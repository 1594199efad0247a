// The editor of the party for raids, in the scene "TowerParty".
#pragma once
#include "roster/party/editor/editor_base.h"

namespace velden {

class RaidPartyEditor : public PartyEditorBase {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidPartyEdit";

 private:
  void UpdatePartyList() override;
  void SetUpOwnParts() override { _partyEditType = PartyEditType::RAID; }
  void BeforeShowing() override;
  void AfterShowing() override;
  void RedrawCombatPower() override;
  void RedrawPartyName() override;
  Task FillParty(std::uint32_t setNo) override;
};

}  // namespace velden
