// Adds plays to a quest node, for tickets or orbs.
#pragma once
#include "economy/recovery/plays_modal.h"
#include "frame/sprites/latest_sprite.h"
#include "roster/views/parts/quantity_selector.h"

namespace velden {

struct CommonQuestNode;

class PayForPlaysModal : public PlaysModal {
 public:
  void Initialize() override;

 protected:
  struct Payment {
    bool isItem = false;
    std::uint32_t held = 0, price = 0;  // `price` is for one more play
  };
  void OpenFor(const Payment& payment, const Ref<QuestNodeInfo>& node);
  virtual void ShowPrice(std::uint32_t /*price*/) {}
  virtual std::uint32_t Held() const = 0;  // how many tickets or orbs the player holds now

 private:
  void ChooseCount(std::uint32_t count);
  Task AddPlays();
  bool WereAdded(const CommonQuestNode& before) const;

  Part<TextElement> _countLabel{this, "_countLabel"};
  Part<TextElement> _countNowText{this, "_countNowText"}, _countAfterText{this, "_countAfterText"};
  Part<TextElement> _heldNowText{this, "_heldNowText"}, _heldAfterText{this, "_heldAfterText"};
  Part<QuantitySelector> _selector{this, "_selector"};
  Part<Button> _useButton{this, "_useButton"};
  Payment _payment;
  Ref<QuestNodeInfo> _questNodeInfo;
  std::uint32_t _chosenCount = 1, _additionsLeft = 0;
};

// Its template is UI/Common/Prefab/RecoveryItemUseModal.
class AddPlaysWithTicketsModal : public PayForPlaysModal {
 public:
  void Open(const String& itemId, std::uint32_t held, const Ref<QuestNodeInfo>& questNodeInfo);

 private:
  std::uint32_t Held() const override;
  Part<TextElement> _heldLabel{this, "_heldLabel"}, _itemNameText{this, "_itemNameText"};
  Part<AtlasImage> _itemImage{this, "_itemImage"};
  LatestSprite _icon;
  String _itemId;
};

// Its template is UI/Common/Prefab/RecoveryOrbUseModal.
class AddPlaysWithOrbsModal : public PayForPlaysModal {
 public:
  void Open(std::uint32_t held, std::uint32_t orbsPerPlay, const Ref<QuestNodeInfo>& questNodeInfo);

 private:
  void ShowPrice(std::uint32_t price) override;
  std::uint32_t Held() const override;
  Part<TextElement> _descriptionText{this, "_descriptionText"};
  Part<TextElement> _zuvePointText{this, "_zuvePointText"}, _zuvePointRateText{this, "_zuvePointRateText"};
};

}  // namespace velden
