#include "roster/accessories/screens/levelup_screen.h"

#include "api/box/accessories.h"
#include "api/box/accessory_calls.h"
#include "frame/popups/questions.h"
#include "master/enums/items.h"
#include "master/system/constants.h"
#include "roster/accessories/accessory_actions.h"
#include "roster/accessories/accessory_common.h"
#include "roster/accessories/modals/confirm_modals.h"
#include "roster/accessories/screens/buildup_show.h"
#include "sound/se.h"
#include "state/holdings.h"
#include "state/roster/owned.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(AccessoryLevelUpScreen, "AccessoryLevelupController")

namespace {

bool CanBeRaised(const Ref<CommonBoxAccessory>& accessory) {
  return accessory && accessory->Level < AccessoryCommon::GetAccessoryLevelMax(accessory);
}

String PictureOfFirstMaterial(const AccessoryMaterials& materials) {
  Ref<CommonAllItem> first = materials.AsItems()[0];
  return ResourceCommon::GetItemIconPath(static_cast<EnumItemType>(first->ItemType),
                                         AccessoryCommon::KindIdOf(first->ItemId));
}

}  // namespace

Task AccessoryLevelUpScreen::Open(Ptr<GameObject> opener, String accessoryId) {
  auto target = Owned::Accessory(accessoryId);
  if (!CanBeRaised(target)) co_return;
  SubScreen<AccessoryLevelUpScreen> screen("UI/Accessory/Prefab/AccessoryLevelup", {.opener = opener});
  screen->Init(target);
  co_await screen.Closed();
}

void AccessoryLevelUpScreen::Init(const Ref<CommonBoxAccessory>& target) {
  _target = target;
  _step = AccessoryLevelupStep(*target);
  _accessoryLimit = static_cast<std::int32_t>(ConstantOf(EnumDefine::ACCESSORY_LEVEL_UP_MATERIAL_MAX));
  _itemLimit = static_cast<std::int32_t>(ConstantOf(EnumDefine::ACCESSORY_LEVEL_UP_ITEM_MATERIAL_MAX));
  _accessoryCounts->ShowCounts(/*chosen=*/true, /*held=*/false);
  _infoPanel->OnProtectionChanged = Guard(this, [this](bool) { _picker->UpdateAccessoryList(); });
  ShowTarget();

  auto roomFor = [this](const AccessoryMaterial& item) {
    return _step.AddableAmount(_picker->materials(), item, _itemLimit);
  };
  auto isFull = [this] {
    return _picker->materials().ChosenCount() >= _accessoryLimit || _step.SuccessPercent(_picker->materials()) >= 100;
  };
  _picker->Init({.menuType = AccessoryMenu::LEVELUP,
                 .exceptAccessoryId = target->AccessoryId,
                 .itemTypes = {EnumItemType::ACCESSORY_LEVEL_UP_ITEM},
                 .AddableAmount = roomFor,
                 .IsFull = isFull,
                 .AskToSwitchTab = [this](TabMode tabMode) { return AskToSwitchTab(tabMode); },
                 .OnChanged = [this] { ShowChoice(); }},
                TabMode::ITEM);
  ProposeItems();
  OnClick(_levelupButton, &AccessoryLevelUpScreen::OnLevelupButtonClicked);
}

void AccessoryLevelUpScreen::ProposeItems() const {
  _picker->ChooseItems(_step.Propose(_picker->materials().items, _itemLimit, Holdings::Kurel()));
}

void AccessoryLevelUpScreen::ShowTarget() const {
  _infoPanel->Set(_target, /*showsNextLevel=*/true, AccessoryMenu::LEVELUP);
}

void AccessoryLevelUpScreen::ShowChoice() const {
  const AccessoryMaterials& materials = _picker->materials();
  _accessoryCounts->gameObject().SetActive(_picker->tabMode() == TabMode::ACCESSORY);
  _accessoryCounts->ShowChosenCount(materials.ChosenCount(), _accessoryLimit);
  ShowSuccessRate();
  ShowKurel();
  _levelupButton->interactable = materials.ChosenCount() > 0 && Holdings::Kurel() >= _step.KurelCost(materials);
}

void AccessoryLevelUpScreen::ShowSuccessRate() const {
  std::int32_t percent = _step.SuccessPercent(_picker->materials());
  _levelNowText->text = ToText(_target->Level);
  _levelNextText->text = ToText(_target->Level + 1);
  _rateText->text = Format("{0}%", percent);
  _rateText->gameObject().SetActive(percent < 100);
  _rateMaxText->SetActive(percent >= 100);
  _rateGauge->SetValue(static_cast<float>(percent) / 100);
}

void AccessoryLevelUpScreen::ShowKurel() const {
  std::uint32_t held = Holdings::Kurel(), cost = _step.KurelCost(_picker->materials());
  _kurelNowText->text = ToText(held);
  _kurelAfterText->text = ToText(held - std::min(held, cost));
  _costText->text = ToText(cost);
  _costShortageText->text = ToText(cost);
  _costText->gameObject().SetActive(cost <= held);
  _costShortageText->gameObject().SetActive(cost > held);
}

TaskOf<bool> AccessoryLevelUpScreen::AskToSwitchTab(TabMode tabMode) {
  if (_picker->materials().ChosenCount() == 0) co_return true;
  String question = Format(
      "装飾品と強化アイテムは、いっしょに使えません。\n\n"
      "選んだ素材を取り消して、\n{0}から選び直しますか？",
      tabMode == TabMode::ACCESSORY ? "装飾品" : "強化アイテム");
  if (!co_await AskYesNo("素材の変更", question)) co_return false;
  _picker->ForgetChoice();
  co_return true;
}

Task AccessoryLevelUpScreen::OnLevelupButtonClicked() {
  using Modal = AccessoryLevelUpConfirmModal;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  AccessoryMaterials used = _picker->materials();
  std::int32_t percent = _step.SuccessPercent(used);
  std::uint32_t kurel = _step.KurelCost(used);
  used.items.push_back({.ItemType = EnumItemType::CURRENCY, .ItemId = Holdings::KurelId(), .ConsumeAmount = kurel});
  if (!co_await AnswerOf<Modal>(Modal::PREFAB, used, percent)) co_return;
  if (_picker->materials().HasEquipped() &&
      !co_await AskYesNo("確認", "装備中の装飾品が含まれています。\n素材として消費してよろしいですか？"))
    co_return;
  co_await RaiseTarget();
}

Task AccessoryLevelUpScreen::RaiseTarget() {
  String targetId = _target->AccessoryId, materialPicture = PictureOfFirstMaterial(_picker->materials());
  String targetPicture = ResourceCommon::GetItemIconPath(EnumItemType::ACCESSORY, _target->MasterAccessoryId);
  auto result = co_await AccessoryActions::LevelUp(_target, _picker->materials());
  if (!result && _picker->materials().AreHeld()) co_return;

  _target = Owned::Accessory(targetId);
  if (result) {
    Log::Debug(Format("Accessory levelup result : {0}", result->IsSuccess ? "成功" : "失敗"));
    AccessoryBuildupShow::Contents contents{
        .type = result->IsSuccess ? AccessoryBuildup::LEVEL_UP_SUCCESS : AccessoryBuildup::LEVEL_UP_FAILURE,
        .targetPicture = targetPicture,
        .materialPictures = {materialPicture},
        .power = CombatPowersIn(result.answer),
        .raised = result->IsSuccess ? _target : nullptr,
        .OnRevealed = Guard(this, [this] { ShowTarget(); })};
    co_await AccessoryBuildupShow::Perform(contents);
  }
  ShowTarget();  // even if the show has failed, or only the answer was lost

  if (!CanBeRaised(_target)) {
    gameObject().Destroy();
    co_return;
  }
  _step = AccessoryLevelupStep(*_target);
  _picker->Refill();
  if (_picker->tabMode() == TabMode::ITEM) ProposeItems();
}

}  // namespace velden
