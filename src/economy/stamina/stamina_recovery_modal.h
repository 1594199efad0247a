// The ways to recover a stamina: orbs, and each item that the player holds.
//
//   co_await OpenStaminaRecovery();
#pragma once
#include "economy/stamina/parts/stamina_pool.h"
#include "engine/objects/templates.h"
#include "engine/ui/input/slider.h"
#include "frame/screens/modal.h"

namespace velden {

enum class EnumTutorialFirstViewScene : std::int32_t;

class StaminaRecoveryModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Stamina/Prefab/StaminaItemListModal";
  explicit StaminaRecoveryModal(const StaminaPool& pool = StaminaPool::Quests) : _pool(pool) {}
  void Open();  // after a tower's end it only tells so, and goes

  void Initialize() override { SetUsualCloseAction(); }
  void UpdateFrame() override;

 protected:
  const StaminaPool& _pool;

 private:
  Task TellOfEnd();
  void AddLines() const;
  void ShowStamina() const;

  Part<TextElement> _orbAmountText{this, "_orbAmountText"};
  Part<TextElement> _nowStaminaText{this, "_nowStaminaText"}, _maxStaminaText{this, "_maxStaminaText"};
  Part<Slider> _staminaGauge{this, "_staminaGauge"};
  Part<GameObject> _paceText{this, "_paceText"};  // not at the limit, where no more comes
  Part<GameObject> _list{this, "_list"}, _rows{this, "_listTransform"};
  Listening _onBelongings;
};

Task OpenStaminaRecovery(Ptr<GameObject> parent = {});  // that of quests, until the list has closed

// Of a tower: likes recover both of its staminas, too.
class TowerStaminaRecoveryBase : public StaminaRecoveryModal {
 public:
  void Initialize() override;
  void OnModalOpenAction() override;

 protected:
  TowerStaminaRecoveryBase(const StaminaPool& pool, EnumTutorialFirstViewScene explanation);

 private:
  void OnClickHowToButton();

  Part<Button> _howToButton{this, "_howToButton"};
  EnumTutorialFirstViewScene _explanation;
};

class ExplorationStaminaRecoveryModal : public TowerStaminaRecoveryBase {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/TowerBreakPowerItemListModal";
  ExplorationStaminaRecoveryModal();
};
class GuardianStaminaRecoveryModal : public TowerStaminaRecoveryBase {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/TowerSoulItemListModal";
  GuardianStaminaRecoveryModal();
};

}  // namespace velden
