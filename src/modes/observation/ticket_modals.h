// Shortening a trip with tickets: how many, and what came of it.
//
//   SubScreen<ObservationTicketUseModal> modal(ObservationTicketUseModal::PREFAB);
//   modal->Open(secondsLeft, /*isAway=*/true);
//   std::uint32_t tickets = co_await modal.Result();
#pragma once
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"
#include "roster/views/parts/quantity_selector.h"

namespace velden {

class ObservationTicketUseModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/ObservationTeam/Prefab/ObservationTicketUseModal";
  Ref<std::uint32_t> result = New<std::uint32_t>(0u);  // 0: none is used

  void Open(std::uint32_t secondsLeft, bool isAway);
  static std::uint32_t MostTickets(std::uint32_t secondsLeft);  // tickets that are needed and owned
  void Initialize() override;

 private:
  void ShowTimeSaved() const;
  void ShowTicketsLeft() const;
  void ShowHint(bool isAway) const;
  void SetupSlider();
  void SetTickets(std::uint32_t tickets);
  void UseTickets();
  void CloseByButton() override;

  Part<TextElement> _titleText{this, "_titleText"}, _informationText{this, "_informationText"};
  Part<TextElement> _observeTimeNow{this, "_observeTimeNow"}, _observeTimeAfter{this, "_observeTimeAfter"};
  Part<TextElement> _itemAmountNow{this, "_itemAmountNow"}, _itemAmountAfter{this, "_itemAmountAfter"};
  Part<GameObject> _observeTimeArrow{this, "_observeTimeArrow"}, _itemAmountArrow{this, "_itemAmountArrow"};
  Part<QuantitySelector> _quantitySelector{this, "_sliderController"};
  Part<GameObject> _noTicketsNote{this, "_noTicketTextObject"};
  Part<Button> _useButton{this, "_useButton"};

  std::uint32_t _secondsLeft = 0, _heldTickets = 0, _tickets = 1;
  bool _isAccepted = false;
};

class ObservationTicketsUsedModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/ObservationTeam/Prefab/ObservationTicketUseCompleteModal";
  void Open(std::uint32_t secondsLeft, std::uint32_t tickets);  // `secondsLeft`: before they were used
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Part<TextElement> _text{this, "_text"}, _beforeText{this, "_beforeText"}, _afterText{this, "_afterText"};
};

}  // namespace velden
