#include "economy/stamina/stamina_use_modals.h"

#include "economy/stamina/parts/recovery_line.h"
#include "frame/popups/questions.h"
#include "frame/screens/open_list.h"
#include "frame/screens/send_change.h"
#include "frame/screens/ui_utility.h"
#include "master/items/tickets.h"
#include "master/system/constants.h"
#include "sound/se.h"
#include "state/economy/zuve_points.h"
#include "state/holdings.h"

namespace velden {

VELDEN_COMPONENT(StaminaItemUseModal, "StaminaItemUseModalController")
VELDEN_COMPONENT(StaminaOrbUseModal, "StaminaOrbUseModalController")
VELDEN_COMPONENT(ExplorationStaminaItemModal, "TowerBreakPowerItemUseModalController")
VELDEN_COMPONENT(ExplorationStaminaOrbModal, "TowerBreakPowerOrbUseModalController")
VELDEN_COMPONENT(GuardianStaminaItemModal, "TowerSoulItemUseModalController")
VELDEN_COMPONENT(GuardianStaminaOrbModal, "TowerSoulOrbUseModalController")

void StaminaUseModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_useButton, &StaminaUseModal::Recover);
}

void StaminaUseModal::Show() {
  ShowStamina();
  ModalOpen();
}

void StaminaUseModal::ChooseAmount(std::uint32_t amount) {
  _amount = amount;
  ShowStamina();
}

std::uint32_t StaminaUseModal::Gain() const {
  return static_cast<std::uint32_t>(std::min<std::uint64_t>(std::uint64_t{_amount} * StaminaPerUse(), _pool.Room()));
}

void StaminaUseModal::ShowStamina() const {
  std::int64_t now = _pool.Now();
  _beforeStaminaText->text = UiUtility::StaminaText(now);
  _afterStaminaText->text = UiUtility::StaminaText(now + Gain());
}

void StaminaUseModal::UpdateFrame() {
  ModalWindow::UpdateFrame();
  if (!_isPaid) ShowStamina();
}

Task StaminaUseModal::Recover() {
  if (_isPaid) co_return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  _isPaid = true;
  Refresh refresh =
      Refresh().Resources({.BoxItem = true, .BoxEmblem = true, .GameMissionInfo = true, .NewPresent = true});
  std::uint32_t points = Gain(), held = Held();
  RunOutcome outcome = co_await SendChange({RecoveryRequest()}, refresh.IfFailed(Refresh().Then(_pool.Fetch())),
                                           Offer{.window = Term()});
  if (outcome.leadsToTitle) co_return;
  _isPaid = outcome || Held() < held;  // if only the answer was lost, it is paid for, and isn't offered again
  if (!_isPaid) {
    if (!Term().IsOpen()) OpenList::Leave(gameObject());
    co_return;
  }

  PlaySe(Se::SND_SYSTEM_HEAL);
  co_await TellAndWait(Format("{0}回復完了", _pool.Name), Format("{0}を{1}回復しました。", _pool.Name, points),
                       Se::SND_SYSTEM_DECIDE, {});
  OpenList::Leave(gameObject());
}

void StaminaUseModal::CloseByButton() {
  if (!_isPaid) PlaySe(Se::SND_SYSTEM_CANCEL);
  ModalClose();
}

void StaminaItemUseModal::Open(const String& itemId) {
  _useItemId = itemId;
  _itemThumbnail->Set(_pool.ItemType, itemId, 0);
  std::uint32_t held = Held();
  _amountText->text = ToText(held);
  if (auto remedy = _pool.RemedyOf(itemId)) {
    _nameText->text = remedy->DisplayName;
    _descriptionText->text = remedy->Description;
    String term = TextOfItemTerm(remedy->End);
    _termText->text = term;
    _termBlock->SetActive(!term.IsNullOrEmpty());
    _staminaPerUse = remedy->Effect;
  }
  std::uint32_t usefulCount = 1;  // as many as still add something
  while (usefulCount < held && std::uint64_t{usefulCount} * _staminaPerUse < _pool.Room()) ++usefulCount;
  _quantitySelector->Set(1, held, usefulCount, [this](std::uint32_t count) { ChooseAmount(count); });
  Show();
}

std::uint32_t StaminaItemUseModal::Held() const { return Holdings::GetItemAmount(_pool.ItemType, _useItemId); }
Ref<AnyCall> StaminaItemUseModal::RecoveryRequest() const { return _pool.Use(_useItemId, _amount); }

void StaminaOrbUseModal::Open() {
  std::uint32_t held = Held(), price = ConstantOf(_pool.Price);
  _descriptionText->text =
      Format("<color=stressed> {0} </color>オーブ消費して\n{1}を {2} 回復させますか？", price, _pool.Name, Gain());
  _zuvePointText->text = ToText(ZuvePointCommon::PointsFor(price));
  std::uint32_t rate = ZuvePointCommon::BonusPercent();
  _zuvePointRateText->text = rate ? Format("({0}%増量)", rate) : "";
  _beforeAmountText->text = ToText(held);
  _afterAmountText->text = ToText(held - price);
  Show();
}

std::uint32_t StaminaOrbUseModal::Held() const { return Holdings::AllOrbs(); }
Ref<AnyCall> StaminaOrbUseModal::RecoveryRequest() const { return _pool.Buy(_amount); }

}  // namespace velden
