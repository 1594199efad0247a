// The ways to add plays to a node: orbs, and its ticket.
//
//   if (co_await OfferToAddPlays(node)) Redraw();
#pragma once
#include "economy/recovery/plays_modal.h"

namespace velden {

class RecoveryLine;

class AddPlaysModal : public PlaysModal {
 public:
  static constexpr auto PREFAB = "UI/CommonMenu/Prefab/RecoveryItemListModal";
  AddPlaysModal();

  Ref<bool> result = New<bool>(false);  // plays were added
  void Open(const Ref<QuestNodeInfo>& questNodeInfo);
  void UpdateFrame() override;

 private:
  bool OffersOrbs() const;
  void ShowOrbs() const;
  void ShowCounts() const;
  void SetLines();

  Part<GameObject> _orbAmountBlock{this, "_orbAmountBlock"};
  Part<TextElement> _orbAmountText{this, "_orbAmountText"}, _playCountLabel{this, "_playCountLabel"};
  Part<TextElement> _playCountText{this, "_playCountText"}, _playMaxText{this, "_playMaxText"};
  Part<TextElement> _addRemainText{this, "_addRemainText"};
  Part<RecoveryLine> _orbLine{this, "_orbLine"}, _ticketLine{this, "_ticketLine"};
  Part<TextElement> _precautionTitle{this, "_precautionTitle"}, _precautionText{this, "_precautionText"};
  Listening _onBelongings;
  Ref<QuestNodeInfo> _questNodeInfo;
  std::uint32_t _addedBefore = 0;
};

// Shows the list, or the notice that nothing more can be added today, and ends when it has closed. True: plays were
// added.
TaskOf<bool> OfferToAddPlays(Ref<QuestNodeInfo> node);

}  // namespace velden
