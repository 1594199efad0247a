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
  void Open();  // if the tower has ended, only says so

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
  Part<GameObject> _paceText{this, "_paceText"};  // hidden at the limit, where stamina stops recovering
  Part<GameObject> _list{this, "_list"}, _rows{this, "_listTransform"};
  Listening _onBelongings;
};

Task OpenStaminaRecovery(Ptr<GameObject> parent = {});  // for the stamina of quests; ends when the list has closed

// For a tower, where likes also recover both staminas.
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
