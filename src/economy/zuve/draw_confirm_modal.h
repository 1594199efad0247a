// The question before a draw: how many orbs or tickets will be left, and the zuve points that it brings.
#pragma once
#include "engine/objects/game_object.h"
#include "frame/screens/modal.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

enum class EnumItemType : std::int32_t;

class DrawConfirmModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Gacha/Prefab/GachaZuveModal";

  // The modal stays open while `draw` runs, and ignores a second press of its button. If `draw` returns false, it has
  // failed, and the question can be answered again.
  void Open(EnumItemType itemType, const String& itemId, const String& title, std::int32_t price,
            std::int32_t zuvePoints, Func<TaskOf<bool>> draw, std::uint32_t bonusPercent);
  void SetWarning(const String& warning) const;  // what else the draw costs; may be empty
  void Initialize() override;

 private:
  void ShowHeld() const;
  Task OnDecideButtonClicked();

  Part<TextElement> _titleText{this, "_questionText"}, _warningText{this, "_warningText"};
  Part<GameObject> _zuvePointBlock{this, "_blockZuvePoint"}, _paidName{this, "_paidName"};
  Part<TextElement> _zuvePointNum{this, "_zuvePointNum"}, _zuvePointRateNum{this, "_zuvePointRateNum"};
  Part<TextElement> _itemName{this, "_itemName"};
  Part<GameObject> _priceArrow{this, "_priceArrow"};
  Part<TextElement> _itemNum{this, "_itemNum"}, _afterItemNum{this, "_afterItemNum"};  // also for orbs
  Part<AtlasImage> _itemImage{this, "_itemImage"};
  Part<Button> _drawButton{this, "_drawButton"};
  Func<TaskOf<bool>> _draw;
  EnumItemType _itemType{};
  String _itemId;
  std::int32_t _price = 0;
  LatestSprite _icon;
};

}  // namespace velden
