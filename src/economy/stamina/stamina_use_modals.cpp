#include "economy/stamina/stamina_use_modals.h"

#include "economy/stamina/parts/recovery_line.h"
#include "engine/ui/canvas.h"
#include "frame/popups/questions.h"
#include "frame/screens/open_list.h"
#include "frame/screens/spend.h"
#include "frame/screens/ui_utility.h"
#include "master/items/tickets.h"
#include "master/system/constants.h"
#include "sound/se.h"
#include "state/roster/table_lookups.h"

namespace velden {

VELDEN_COMPONENT(StaminaItemUseModalController)
VELDEN_COMPONENT(StaminaOrbUseModalController)
VELDEN_COMPONENT(TowerBreakPowerItemUseModalController)
VELDEN_COMPONENT(TowerBreakPowerOrbUseModalController)
VELDEN_COMPONENT(TowerSoulItemUseModalController)
VELDEN_COMPONENT(TowerSoulOrbUseModalController)

void StaminaUseModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_useButton, &StaminaUseModal::Recover);
}

void StaminaUseModal::Show(Action<> destroyAction) {
  _destroyAction = std::move(destroyAction);
  ShowStamina();
  ModalOpen();
}

Task StaminaUseModal::UpdateAfterStamina(std::uint32_t amount) {
  _useNum = amount;
  ShowStamina();
  co_return;
}

void StaminaUseModal::ShowStamina() const {
  std::int64_t now = _pool.Now();
  _beforeStaminaText->text = UiUtility::GetStaminaString(now);
  _afterStaminaText->text = UiUtility::GetStaminaString(now + std::int64_t{_useNum} * StaminaOfOne());
}

void StaminaUseModal::UpdateFrame() {
  VeldenModalBaseController::UpdateFrame();
  if (!_isRecover) ShowStamina();
}

Task StaminaUseModal::Recover() {
  if (_isRecover) co_return;
  PlaySe(Se::SND_SYSTEM_KETTEI);
  _isRecover = true;
  Refresh refresh =
      Refresh().Resources({.BoxItem = true, .BoxEmblem = true, .GameMissionInfo = true, .NewPresent = true});
  std::int64_t points = std::int64_t{_useNum} * StaminaOfOne(), wanted = _pool.Now() + points;
  RunOutcome outcome = co_await Spend(this, {RecoveryRequest()}, refresh.InDoubt(Refresh().Then(_pool.Fetch())),
                                      Offer{.window = _pool.Term()});
  if (outcome.leadsToTitle) co_return;
  _isRecover = outcome || _pool.Now() >= wanted;  // paid for though the answer was lost, it isn't offered once more
  if (!_isRecover) {
    if (!_pool.Term().IsOpen()) OpenList::Leave(gameObject());
    co_return;
  }

  PlaySe(Se::SND_SYSTEM_KAIFUKU);
  String recovered = &_pool == &StaminaPool::Quests ? UiUtility::GetStaminaString(points) : Format("{0}", points);
  co_await TellAndWait(Format("{0}回復完了", _pool.Name), Format("{0}を{1}回復しました。", _pool.Name, recovered),
                       Se::SND_SYSTEM_KETTEI, {});
  OpenList::Leave(gameObject());
}

void StaminaUseModal::CloseWithSound() {
  if (!_isRecover) PlaySe(Se::SND_SYSTEM_CANCEL);
  ModalClose();
}

void StaminaUseModal::OnModalCloseAction() {
  if (_destroyAction) _destroyAction();
  VeldenModalBaseController::OnModalCloseAction();
}

void StaminaItemUseModalController::Open(EnumItemType itemType, const String& itemId, std::uint32_t amount,
                                         Action<> destroyAction) {
  _useItemId = itemId;
  _itemTumbController->Set(itemType, itemId, 0);
  _amountText->text = ToText(amount);
  if (auto remedy = _pool.RemedyOf(itemId)) {
    _nameText->text = remedy->DisplayName;
    _descriptionText->text = remedy->Description;
    String term = TextOfItemTerm(remedy->End);
    _termText->text = term;
    _termObj->SetActive(!term.IsNullOrEmpty());
    _recoverVal = remedy->Effect;
  }
  _sliderController->Set(1, amount, amount, [this](std::uint32_t count) { return UpdateAfterStamina(count); });
  Show(std::move(destroyAction));
}

Ref<RequestTask> StaminaItemUseModalController::RecoveryRequest() const { return _pool.Use(_useItemId, _useNum); }

void StaminaOrbUseModalController::Open(std::uint32_t amount, Action<> destroyAction) {
  std::uint32_t price = ConstantOf<MasterConfig>(_pool.Price);
  _descriptionText->text =
      Format("<color=stressed> {0} </color>オーブ消費して\n{1}を {2} 回復させますか？", price, _pool.Name, _pool.Max());
  _zuvePointText->text = ToText(UiUtility::GetZuvePointFromOrb(price));
  std::uint32_t rate = UiUtility::GetAddZuvePointRate();
  _zuvePointRateText->text = rate ? Format("({0}％増量)", rate) : "";
  _beforeAmountText->text = ToText(amount);
  _afterAmountText->text = ToText(amount - price);
  Show(std::move(destroyAction));
}

Ref<RequestTask> StaminaOrbUseModalController::RecoveryRequest() const { return _pool.Buy(_useNum); }

}  // namespace velden
