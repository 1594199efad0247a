#include "modes/raid/parts/boss_panel.h"

#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_groups.h"
#include "engine/objects/templates.h"
#include "master/raid/guardian_dragons.h"
#include "master/tavrins/tavrins.h"
#include "state/modes/tower_floors.h"
#include "state/modes/tower_schedule.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(RaidBossName)
VELDEN_COMPONENT(RaidBossPanel)
VELDEN_COMPONENT(RaidButton)

namespace {

void FillGauge(Slider& gauge, std::uint32_t amount, std::uint32_t most) {
  gauge.gameObject().SetActive(true);
  gauge.maxValue = static_cast<float>(most);
  gauge.SetValue(static_cast<float>(amount));
}

}  // namespace

void RaidBossName::Set(const MasterTavrinCategoryRecord& dragon, std::uint32_t level) const {
  _bossName->text = dragon.DisplayName;
  _bossLevel->text = Format("Lv.{0}", level);
}

// ---- the panel

void RaidBossPanel::ShowDragon(const Dragon& dragon, std::uint32_t level) {
  if (!dragon) return;
  _face.Load(_image, ResourceCommon::GetEnemyFacePath(dragon));
  _raidBossName->Set(*dragon, level);
}

void RaidBossPanel::ShowHp(std::uint32_t hp, std::uint32_t before, std::uint32_t maxHp) const {
  FillGauge(*_hpSliderBeforeBattle, before, maxHp);
  FillGauge(*_hpSliderFront, hp, maxHp);
  _hpSliderFront->gameObject().SetActive(hp > 0);
  _ownDamageSlider->gameObject().SetActive(false);
  _hpText->text = Format("{0}/{1}", hp, maxHp);
}

void RaidBossPanel::Set(const CommonRaidBossInfo& boss, const Dragon& dragon) {
  ShowDragon(dragon, boss.RaidBossLevel);
  ShowHp(boss.CurrentHp, boss.CurrentHp, boss.MaxHp);
}

void RaidBossPanel::Set(const OutputRaidBattleEnd& battle, const Dragon& dragon) {
  ShowDragon(dragon, battle.RaidBossLevel);
  ShowHp(battle.BeforeHp - std::min(battle.BeforeHp, battle.Damage), battle.BeforeHp, battle.MaxHp);
}

void RaidBossPanel::SetDefeated(const CommonRaidBossInfo& boss, const Dragon& dragon, std::uint32_t ownDamage) {
  ShowDragon(dragon, boss.RaidBossLevel);
  _hpSliderFront->gameObject().SetActive(false);
  _hpSliderBeforeBattle->gameObject().SetActive(false);
  _hpText->gameObject().SetActive(false);
  FillGauge(*_ownDamageSlider, ownDamage, boss.MaxHp);
}

// ---- the button

void RaidButton::Set(const Ref<CommonRaidBossInfo>& boss) {
  _boss = boss;
  if (!boss) {
    _face.Cancel();
    for (GameObject* part : {&_atlas->gameObject(), &_slider->gameObject(), &*_encounteredFace,
                             &*_encounteredParameters, &*_groupTimeBlock})
      part->SetActive(false);
    _notEncounteredBlock->SetActive(true);
    _levelText->text = "";
    return;
  }
  auto row = TowerFloors::DragonAtLevel(boss->MasterRaidBossId, boss->RaidBossLevel);
  auto dragon = row ? MasterTavrinCategory::Instance().Find(row->TavrinCategory) : nullptr;
  if (!dragon) return;
  _atlas->gameObject().SetActive(false);
  _face.Load(_atlas, ResourceCommon::GetEnemyFacePath(dragon));
  _encounteredFace->SetActive(true);
  _encounteredParameters->SetActive(true);
  _notEncounteredBlock->SetActive(false);
  _levelText->text = Format("Lv.{0}", boss->RaidBossLevel);
  FillGauge(*_slider, boss->CurrentHp, std::max(boss->MaxHp, 1u));
}

void RaidButton::Update() {
  bool hasGroup = _boss && TowerCommon::state->RaidGroups.Count();
  _groupTimeBlock->SetActive(hasGroup);
  if (hasGroup) _groupTimeText->text = TowerSchedule::GroupCountdown();
}

}  // namespace velden
