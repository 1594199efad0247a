// The ways to add plays to a node: orbs, and its ticket.
//
//   OpenPlayCountRecovery(node, [this] { _isRecoveryOpen = false; }, [this] { Redraw(); });
#pragma once
#include "economy/recovery/recovery_modal.h"

namespace velden {

class RecoveryLine;

class RecoveryItemListModalController : public RecoveryModal {
 public:
  static constexpr auto PREFAB = "UI/CommonMenu/Prefab/RecoveryItemListModal";
  RecoveryItemListModalController();

  // After each addition it takes its node anew from the quest lists, and calls `recoveryCallback`.
  void Set(const Ref<QuestNodeInfo>& questNodeInfo, Action<> modalCloseCallback, Action<> recoveryCallback);
  void UpdateQuestNodeInfo(const Ref<QuestNodeInfo>& questNodeInfo);

 private:
  bool OffersOrbs() const;
  void ShowOrbs() const;
  void ShowCounts() const;
  void SetLines();
  void OnRecovered();

  Layout<GameObject> _orbAmountBlock{this, "_orbAmountBlock"};
  Layout<TextElement> _orbAmountText{this, "_orbAmountText"}, _playCountLabel{this, "_playCountLabel"};
  Layout<TextElement> _playCountText{this, "_playCountText"}, _playMaxText{this, "_playMaxText"};
  Layout<TextElement> _addRemainText{this, "_addRemainText"};
  Layout<RecoveryLine> _orbLine{this, "_orbLine"}, _ticketLine{this, "_ticketLine"};
  Layout<TextElement> _precautionTitle{this, "_precautionTitle"}, _precautionText{this, "_precautionText"};
  Listening _belongings;
  Ref<QuestNodeInfo> _questNodeInfo;
  Action<> RecoverySuccessCallback;
};

// The list, or the notice that nothing more can be added today.
void OpenPlayCountRecovery(const Ref<QuestNodeInfo>& node, Action<> modalCloseCallback, Action<> recoveryCallback);

}  // namespace velden
