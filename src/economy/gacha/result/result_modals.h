// The windows that may follow a draw's cards: its bonus items, and a rise in the rate of zuve points.
#pragma once
#include "engine/objects/templates.h"
#include "frame/screens/modal.h"

namespace velden {

class DrawnBonusItemsModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Gacha/Prefab/GachaBonusItemPopup";
  static constexpr int BonusItemMax = 9, BonusRows = 3;
  void Open();  // with the first nine of GachaCommon's bonus results
  void Initialize() override { SetUsualCloseAction(); }

 private:
  PartList<GameObject> _bonusItemRows{this, "_blockOmakeList", BonusRows};
  Template<GameObject> _cell{this, "_cell", "UI/Gacha/Prefab/BonusItemCell"};
};

class ZuvePointRateRiseModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Gacha/Prefab/GachaZuvePointRateUpPopup";
  void Open(std::uint32_t last, std::uint32_t now, std::uint32_t point);  // the rates in percent
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Part<TextElement> _lastRate{this, "_lastRate"}, _nowRate{this, "_NowRate"}, _zuvePoint{this, "_zuvePoint"};
};

}  // namespace velden
