#include "modes/raid/enemy/boss_detail_modal.h"

#include "api/shared/item.h"
#include "api/tower/raid_groups.h"
#include "master/raid/guardian_dragons.h"
#include "master/tavrins/tavrins.h"
#include "modes/raid/dragon_rows.h"
#include "sound/se.h"
#include "state/modes/tower_floors.h"

namespace velden {

VELDEN_COMPONENT(RaidBossDetailModal, "RaidEnemyInfoModalController")

void RaidBossDetailModal::Initialize() {
  SetUsualCloseAction();
  _tabs->onSelected.Add(Guard(this, [this](int tab) {
    if (_panels[tab]->activeSelf()) return;
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    ShowTab(tab);
  }));
}

void RaidBossDetailModal::Open(bool isSolo) {
  auto boss = TowerFloors::GetRaidBossInfo(isSolo);
  if (!boss) return gameObject().Destroy();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  for (auto& panel : _panels) panel->SetActive(true);  // lists can only be filled once they have been active
  ShowBoss(*boss);
  ShowRewards(isSolo ? Array<Ref<CommonAllItem>>::Empty() : DefeatRewardsOf(*boss));
  ShowTab(INFO);
  ModalOpen();
}

void RaidBossDetailModal::ShowTab(int tab) {
  for (int i = 0; i < TAB_COUNT; ++i) _panels[i]->SetActive(i == tab);
}

void RaidBossDetailModal::ShowBoss(const CommonRaidBossInfo& boss) {
  auto species = SpeciesOfDragon(boss);
  _nameText->text = species ? species->DisplayName : "";
  _levelText->text = Format("Lv.{0}", boss.RaidBossLevel);
  if (species) _enemyThumbnail->ShowTag(nullptr, species);
  FillHpGauge(*_hpSlider, *_hpText, boss.CurrentHp, boss.MaxHp);

  auto row = DragonRowOf(boss);
  if (!row) return _passives->Clear();
  QuestEnemy dragon(*row);
  if (!dragon.record) return _passives->Clear();
  ShowResistances(*_resistances, dragon);
  _passives->Set(*dragon.record);
}

void RaidBossDetailModal::ShowRewards(const Array<Ref<CommonAllItem>>& rewards) const {
  _noReward->SetActive(rewards.Length() == 0);
  _rewards->gameObject().SetActive(rewards.Length() > 0);
  _rewards->SetRaidDefeatReward(rewards);
}

}  // namespace velden
