// Shortening a trip with tickets: how many, and what came of it.
//
//   SubScreen<ObservationTicketUseModalController> modal(ObservationTicketUseModalController::PREFAB);
//   modal->Open(remainTime, /*isAway=*/true);
//   std::uint32_t tickets = co_await modal.Result();
#pragma once
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"
#include "roster/views/parts/quantity_selector.h"

namespace velden {

class ObservationTicketUseModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/ObservationTeam/Prefab/ObservationTicketUseModal";
  Ref<std::uint32_t> result = New<std::uint32_t>(0u);  // 0: none is used

  void Open(std::uint32_t remainTime, bool isAway);            // seconds
  static std::uint32_t MostTickets(std::uint32_t remainTime);  // tickets that are needed and owned
  void Initialize() override;

 private:
  void UpdateRemainTime() const;
  void UpdateItemInfo() const;
  void UpdateInformation(bool isAway) const;
  void SetupSlider();
  void UpdateAfterTime(std::uint32_t useAmount);
  void UseTickets();
  void CloseWithSound() override;

  Layout<TextElement> _titleText{this, "_titleText"}, _informationText{this, "_informationText"};
  Layout<TextElement> _observeTimeNow{this, "_observeTimeNow"}, _observeTimeAfter{this, "_observeTimeAfter"};
  Layout<TextElement> _itemAmountNow{this, "_itemAmountNow"}, _itemAmountAfter{this, "_itemAmountAfter"};
  Layout<GameObject> _observeTimeArrow{this, "_observeTimeArrow"}, _itemAmountArrow{this, "_itemAmountArrow"};
  Layout<QuantitySelector> _sliderController{this, "_sliderController"};
  Layout<GameObject> _noTicketTextObject{this, "_noTicketTextObject"};
  Layout<Button> _useButton{this, "_useButton"};

  std::uint32_t _remainTime = 0, _heldAmount = 0, _itemUseAmount = 1;
  bool _isAccepted = false;
};

class ObservationTicketUseCompleteModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/ObservationTeam/Prefab/ObservationTicketUseCompleteModal";
  void Open(std::uint32_t remainTime, std::uint32_t useAmount);  // the seconds left before
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Layout<TextElement> _text{this, "_text"}, _beforeText{this, "_beforeText"}, _afterText{this, "_afterText"};
};

}  // namespace velden
