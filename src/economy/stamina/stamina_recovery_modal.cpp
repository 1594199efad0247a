#include "economy/stamina/stamina_recovery_modal.h"

#include <algorithm>

#include "economy/stamina/parts/recovery_line.h"
#include "engine/ui/canvas.h"
#include "engine/ui/layout.h"
#include "frame/menu/menu_doors.h"
#include "frame/popups/questions.h"
#include "frame/screens/sub_screen.h"
#include "frame/screens/ui_camera.h"
#include "frame/screens/ui_utility.h"
#include "frame/tutorial/help_pages.h"
#include "master/enums/items.h"
#include "master/items/tickets.h"
#include "sound/se.h"
#include "state/holdings.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(StaminaRecoveryModal, "StaminaItemListModalController")
VELDEN_COMPONENT(ExplorationStaminaRecoveryModal, "TowerBreakPowerItemListModalController")
VELDEN_COMPONENT(GuardianStaminaRecoveryModal, "TowerSoulItemListModalController")

Task OpenStaminaRecovery(Ptr<GameObject> parent) {
  SubScreen<StaminaRecoveryModal> list(StaminaRecoveryModal::PREFAB, {.parent = parent});
  list->Open();
  co_await list.Closed();
}

void StaminaRecoveryModal::Open() {
  if (!_pool.Term().IsOpen()) return void(StartTask(TellOfEnd()));
  constexpr float LineHeight = 270, MostLinesSeen = 4;
  auto showOrbs = [this] { _orbAmountText->text = UiUtility::OrbText(Holdings::AllOrbs()); };
  showOrbs();
  _onBelongings = {VeldenManager::state->onBelongings, showOrbs};
  ShowStamina();
  AddLines();
  float lines = std::min<float>(_rows->ChildCount(), MostLinesSeen);
  _list->GetOrAdd<LayoutElement>()->preferredHeight = LineHeight * lines;

  UseUICamera(gameObject());
  ModalOpen();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
}

Task StaminaRecoveryModal::TellOfEnd() {
  co_await TellAndWait("確認", "開催期間が終了しているため、\nスタミナを回復できません。", Se::SND_SYSTEM_CANCEL, {});
  gameObject().Destroy();
}

// An item with a term is listed only while the player holds it.
void StaminaRecoveryModal::AddLines() const {
  auto add = [this] { return Templates::Create<RecoveryLine>("UI/Parts/Prefab/RecoveryLine", _rows.get()); };
  add()->Set(_pool, EnumItemType::ORB, NameOf(EnumOrbType::FREE));
  if (&_pool != &StaminaPool::Quests) add()->SetLikes();
  for (auto& remedy : _pool.Remedies())
    if (Holdings::GetItemAmount(_pool.ItemType, remedy->Id) > 0 || TextOfItemTerm(remedy->End).IsNullOrEmpty())
      add()->Set(_pool, _pool.ItemType, remedy->Id);
}

void StaminaRecoveryModal::ShowStamina() const {
  std::uint32_t now = _pool.Now(), max = _pool.Max();
  _nowStaminaText->text = UiUtility::StaminaText(now, max);
  _maxStaminaText->text = ToText(max);
  _staminaGauge->SetValue(max ? static_cast<float>(now) / static_cast<float>(max) : 0);
  _paceText->SetActive(_pool.Room() > 0);
}

void StaminaRecoveryModal::UpdateFrame() {
  ModalWindow::UpdateFrame();
  ShowStamina();
}

// ---- of a tower

TowerStaminaRecoveryBase::TowerStaminaRecoveryBase(const StaminaPool& pool, EnumTutorialFirstViewScene explanation)
    : StaminaRecoveryModal(pool), _explanation(explanation) {}

ExplorationStaminaRecoveryModal::ExplorationStaminaRecoveryModal()
    : TowerStaminaRecoveryBase(StaminaPool::Exploration, EnumTutorialFirstViewScene::TOWER_STAMINA) {}
GuardianStaminaRecoveryModal::GuardianStaminaRecoveryModal()
    : TowerStaminaRecoveryBase(StaminaPool::GuardianDragons, EnumTutorialFirstViewScene::RAID_STAMINA) {}

void TowerStaminaRecoveryBase::Initialize() {
  StaminaRecoveryModal::Initialize();
  OnClick(_howToButton, &TowerStaminaRecoveryBase::OnClickHowToButton);
}

void TowerStaminaRecoveryBase::OnModalOpenAction() { HelpPages::ShowOnce(_explanation); }

void TowerStaminaRecoveryBase::OnClickHowToButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  HelpPages::Show(_explanation);
}

const DoorWay staminaItems(OpenStaminaItems, OpenStaminaRecovery);

}  // namespace velden
