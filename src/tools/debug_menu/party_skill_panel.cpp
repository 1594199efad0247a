// Sets the player's party skills to a level, on the servers.
#include <algorithm>

#include "api/party/party_skill_request.h"
#include "engine/objects/log.h"
#include "engine/ui/input/dropdown.h"
#include "engine/ui/input/input_field.h"
#include "frame/screens/send_change.h"
#include "state/roster/party_skill.h"
#include "state/roster/party_skill_mark.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "tools/debug_menu/debug_menu.h"

namespace velden {

class DebugPartySkillPanel : public Component {
  static constexpr std::int32_t HighestLevel = 99;

  void Created() override {
    _inputLVText->onEndEdit.Add([this](const String& text) { ReadLevel(text); });
    OnClick(_changeButton, &DebugPartySkillPanel::Change);
  }
  void Enabled() override {
    _treeIds = {"なし"};
    std::vector<String> names = {"なし"};
    for (auto& tree : VeldenManager::state->roster->partySkillTrees) {
      auto first = PartySkill::SkillAtLevel(tree->MasterPartySkillTreeId, 1, /*withConditions=*/false);
      _treeIds.push_back(tree->MasterPartySkillTreeId);
      names.push_back(first ? first->DisplayName : tree->MasterPartySkillTreeId);
    }
    _dropdownSkill->SetOptions(Array<String>(std::move(names)));
    _dropdownSkill->SetValue(0);
    ReadLevel("0");
  }
  void ReadLevel(const String& text) {
    if (!TryParse(text.view(), _level)) _level = 0;
    _level = std::clamp(_level, 0, HighestLevel);
    _inputLVText->SetTextWithoutNotify(ToText(_level));
  }
  Task Change() {
    ReadLevel(_inputLVText->Text());
    const String& id = _treeIds.at(_dropdownSkill->Value());
    PartySkillRequest skills;
    auto change = skills.SetLevelForDebug(id, _level, /*isAll=*/_dropdownSkill->Value() == 0);
    if (!co_await SendChange({change}, Refresh().Then(skills.Skills()))) co_return;
    Log::Debug("パーティ特性レベル変更完了！！！！！！！！！！！！");
    if (_level == 0) PartySkillMark::Instance()->Delete();
  }

  Part<Dropdown> _dropdownSkill{this, "_dropdownSkill"};
  Part<InputField> _inputLVText{this, "_inputLVText"};
  Part<Button> _changeButton{this, "_changeButton"};
  std::vector<String> _treeIds;
  std::int32_t _level = 0;
};
VELDEN_COMPONENT(DebugPartySkillPanel, "DebugPartySkillController")

}  // namespace velden
