// The ways to recover stamina: orbs, and each item that the player holds.
//
//   SubScreen<StaminaItemListModalController> list(StaminaItemListModalController::PREFAB);
//   list->Open({});
//   co_await list.Closed();
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/input/slider.h"
#include "frame/screens/modal.h"

namespace velden {

class UiParts048Controller;

class StaminaItemListModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Stamina/Prefab/StaminaItemListModal";
  std::int32_t SortingOrder = 300;
  void Open(Action<> destroyAction);  // called when it has closed

  void Initialize() override { SetUsualCloseAction(); }
  void UpdateFrame() override;
  void OnModalCloseAction() override;

 private:
  void GenerateRecoverOrb(std::uint32_t orbNum);
  void GenerateRecoverItemList();
  UiParts048Controller* AddLine() const;
  void UpdateOrbAmount() const;
  void ShowStamina() const;

  Layout<TextElement> _orbAmountText{this, "_orbAmountText"};
  Layout<TextElement> _nowStaminaText{this, "_nowStaminaText"}, _maxStaminaText{this, "_maxStaminaText"};
  Layout<Slider> _staminaGauge{this, "_staminaGauge"};
  Layout<GameObject> _list{this, "_list"}, _listTransform{this, "_listTransform"};
  Action<> _destroyAction;
};

}  // namespace velden
