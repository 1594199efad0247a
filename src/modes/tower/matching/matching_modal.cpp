#include "modes/tower/matching/matching_modal.h"

#include "api/tower/raid_groups.h"
#include "engine/objects/templates.h"
#include "home/menu/global_menu.h"
#include "master/raid/guardian_dragons.h"
#include "modes/tower/tower_common.h"
#include "sound/se.h"
#include "ui_parts/social/user_row.h"

namespace velden {

class RaidGroupMemberCell : public TableViewCellBase<Ref<CommonRaidDamageRankingSummary>> {
  void UpdateItemData(const Ref<CommonRaidDamageRankingSummary>& member) override {
    auto* row = Get<Package128Controller>();
    row->ResetLoading();
    row->SetInfo(member);
  }
};
VELDEN_COMPONENT(RaidGroupMemberCell)
VELDEN_COMPONENT(RaidGroupMemberList)
VELDEN_COMPONENT(TowerRefreshMatchingModalController)

void RaidGroupMemberList::Set(const Array<Ref<CommonRaidDamageRankingSummary>>& members) {
  _itemDataList.Clear();
  if (!members.IsNull()) _itemDataList.AddRange(members);
  _itemDataList.Sort([](auto& a, auto& b) { return a->DefeatNum > b->DefeatNum; });
  ResetScrollBarValue();
  UpdateItemDataList();
}

void RaidGroupMemberList::ComponentCheck(GameObject& cell) { cell.GetOrAdd<RaidGroupMemberCell>(); }

void TowerRefreshMatchingModalController::Initialize() {
  SetUsualCloseAction();
  OnClick(raidBattleButton, [this] {
    _isOk = true;
    GlobalMenuController::Instance()->BackButtonExecute();
  });
}

void TowerRefreshMatchingModalController::Set(const Ref<CommonRaidGroupInfo>& groupInfo) {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ShowBoss();
  _rankingVerticalController->Set(groupInfo->MembersArray);
  ModalOpen();
}

void TowerRefreshMatchingModalController::ShowBoss() const {
  auto boss = TowerCommon::GetRaidBossInfo(/*isSolo=*/false);
  auto dragon = boss ? TowerCommon::GetTowerGurdianRecord(boss->MasterRaidBossId, boss->RaidBossLevel) : nullptr;
  _bossBlock->SetActive(static_cast<bool>(dragon));
  if (!dragon) return;
  _bossNameText->text = Format("{0}　Lv.{1}", dragon->DisplayName, boss->RaidBossLevel);
  _bossHpSlider->maxValue = static_cast<float>(boss->MaxHp);
  _bossHpSlider->SetValue(static_cast<float>(boss->CurrentHp));
}

void TowerRefreshMatchingModalController::UpdateFrame() {
  VeldenModalBaseController::UpdateFrame();
  uiParts047Controller->Set(TowerCommon::RaidButtleRemainTime());
}

void TowerRefreshMatchingModalController::CloseWithSound() {
  PlaySe(_isOk ? Se::SND_SYSTEM_KETTEI : Se::SND_SYSTEM_CANCEL);
  ModalClose();
}

void TowerRefreshMatchingModalController::OnModalCloseAction() {
  VeldenModalBaseController::OnModalCloseAction();
  if (auto& chosen = _isOk ? OnOkAction : OnCloseAction) chosen();
}

}  // namespace velden
