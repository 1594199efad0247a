// The two confirmations of a stamina recovery: with items, and with orbs. A tower's two staminas have their own, which
// differ only in their texts.
#pragma once
#include "economy/stamina/parts/stamina_pool.h"
#include "frame/screens/modal.h"
#include "roster/thumbnails/item_thumbnail.h"
#include "roster/views/parts/quantity_selector.h"

namespace velden {

// What both share: the stamina before and after, and the button that recovers it.
class StaminaUseModal : public ModalWindow {
 public:
  explicit StaminaUseModal(const StaminaPool& pool) : _pool(pool) {}
  void Initialize() override;
  void UpdateFrame() override;

 protected:
  void Show();
  void ChooseAmount(std::uint32_t amount);
  std::uint32_t Gain() const;  // what the chosen amount brings
  virtual Ref<AnyCall> RecoveryRequest() const = 0;
  virtual std::uint32_t StaminaPerUse() const = 0;
  virtual std::uint32_t Held() const = 0;  // how many of the item, or orbs, the player holds
  virtual TimeWindow Term() const { return _pool.Term(); }

  const StaminaPool& _pool;
  Part<TextElement> _descriptionText{this, "_descriptionText"};
  std::uint32_t _amount = 1;

 private:
  Task Recover();
  void CloseByButton() override;
  void ShowStamina() const;

  Part<TextElement> _beforeStaminaText{this, "_beforeStaminaText"}, _afterStaminaText{this, "_afterStaminaText"};
  Part<Button> _useButton{this, "_useButton"};
  bool _isPaid = false;  // true already while the call runs
};

class StaminaItemUseModal : public StaminaUseModal {
 public:
  explicit StaminaItemUseModal(const StaminaPool& pool = StaminaPool::Quests) : StaminaUseModal(pool) {}
  void Open(const String& itemId);

 private:
  Ref<AnyCall> RecoveryRequest() const override;
  std::uint32_t StaminaPerUse() const override { return _staminaPerUse; }
  std::uint32_t Held() const override;
  TimeWindow Term() const override { return _pool.TermOf(_useItemId); }

  Part<ItemThumbnail> _itemThumbnail{this, "_itemThumbController"};
  Part<TextElement> _nameText{this, "_nameText"}, _amountText{this, "_amountText"}, _termText{this, "_termText"};
  Part<GameObject> _termBlock{this, "_termObj"};
  Part<QuantitySelector> _quantitySelector{this, "_sliderController"};
  std::uint32_t _staminaPerUse = 0;
  String _useItemId;
};

class StaminaOrbUseModal : public StaminaUseModal {
 public:
  explicit StaminaOrbUseModal(const StaminaPool& pool = StaminaPool::Quests) : StaminaUseModal(pool) {}
  void Open();

 private:
  Ref<AnyCall> RecoveryRequest() const override;
  std::uint32_t StaminaPerUse() const override { return _pool.Max(); }
  std::uint32_t Held() const override;

  Part<TextElement> _zuvePointText{this, "_zuvePointText"}, _zuvePointRateText{this, "_zuvePointRateText"};
  Part<TextElement> _beforeAmountText{this, "_beforeAmountText"}, _afterAmountText{this, "_afterAmountText"};
};

struct ExplorationStaminaItemModal : StaminaItemUseModal {
  ExplorationStaminaItemModal() : StaminaItemUseModal(StaminaPool::Exploration) {}
};
struct ExplorationStaminaOrbModal : StaminaOrbUseModal {
  ExplorationStaminaOrbModal() : StaminaOrbUseModal(StaminaPool::Exploration) {}
};
struct GuardianStaminaItemModal : StaminaItemUseModal {
  GuardianStaminaItemModal() : StaminaItemUseModal(StaminaPool::GuardianDragons) {}
};
struct GuardianStaminaOrbModal : StaminaOrbUseModal {
  GuardianStaminaOrbModal() : StaminaOrbUseModal(StaminaPool::GuardianDragons) {}
};

}  // namespace velden
