#include "roster/party_skills/party_skill_levels_modal.h"

#include "frame/screens/sub_screen.h"
#include "roster/party_skills/cards_modal.h"
#include "roster/party_skills/learn_flow.h"
#include "roster/party_skills/learn_lists.h"

namespace velden {

class PartySkillLevelsModal : public PartySkillCardsModal {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/PartySkillLevelsModal";

  void Open(const PartySkillInfo& info) {
    _treeId = info.MasterPartySkillTreeId;
    OpenWith(Format("【{0}】の詳細", info.DisplayName), _levelList->gameObject());
    RefreshDisplay();
  }

 private:
  void RefreshDisplay() {
    _levelList->ClearEntries();
    for (std::uint32_t level = 1, last = PartySkill::GetPartySkillMaxLevel(_treeId); level <= last; ++level) {
      auto info = PartySkill::SkillAtLevel(_treeId, level, /*withConditions=*/true);
      if (!info) continue;
      auto learn = Guard(this, [this, info] {
        if (_learning.IsOver()) _learning = StartTask(LearnPartySkill(info, [this] { RefreshDisplay(); }));
      });
      _levelList->AddEntry({.SkillInfo = info, .MarksLearned = true, .OnLearn = learn});
    }
    _levelList->ShowFromTop();
  }

  Part<PartySkillLearnList> _levelList{this, "_verticalController"};
  StartedTask _learning;
  String _treeId;
};
VELDEN_COMPONENT(PartySkillLevelsModal, "BuildupCharacteristicAcquiredListModalController")

TaskOf<bool> ShowPartySkillLevels(Ref<PartySkillInfo> info) {
  using Modal = PartySkillLevelsModal;
  std::uint32_t before = PartySkill::GetPartySkillLevel(info->MasterPartySkillTreeId);
  SubScreen<Modal> modal(Modal::PREFAB);
  modal->Open(*info);
  co_await modal.Closed();
  co_return PartySkill::GetPartySkillLevel(info->MasterPartySkillTreeId) != before;
}

}  // namespace velden
