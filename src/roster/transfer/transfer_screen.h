// What the screens of a tavrin's transfer share. They open one from another: the riders who could give, that rider's
// tavrins, the riders who could receive. Their templates begin as UI/Buildup/Prefab/TavrinTransferScreen.
#pragma once
#include "frame/screens/controller.h"
#include "frame/screens/sub_screen.h"
#include "roster/roster.h"
#include "roster/views/parts/amounts.h"
#include "roster/views/sorting/sorted_list.h"

namespace velden {

class TavrinTransferScreen : public VeldenBaseController {
 public:
  // Set by the opener, before the first frame.
  std::uint32_t TicketAmount = 0;
  Ref<RiderInfo> SelectSrcRiderInfo;
  Action<bool> OnDestroyAction;  // as it destroys itself; true: a tavrin was transferred

  void Initialize() override;
  void UpdateLoading() override {}  // the end of Init ends it

 protected:
  virtual Task OnDecideButtonClicked() = 0;
  void ShowTickets() const;
  void Announce(const String& obstacle) const;  // empty: the choice can be decided on
  void AnnounceNoChoice() const;
  void FinishAsTransferred();

  // Hands the giver and the tickets on, and waits. True: a tavrin was transferred.
  template <class Screen>
  TaskOf<bool> WaitForNext(SubScreen<Screen>& next) {
    auto isTransferred = New<bool>(false);
    next->TicketAmount = TicketAmount;
    next->SelectSrcRiderInfo = SelectSrcRiderInfo;
    next->OnDestroyAction = [isTransferred](bool update) { *isTransferred = update; };
    co_await next.Closed();
    co_return *isTransferred;
  }

  Layout<SortBar> _sortBar{this, "_sortBar"};
  Layout<CanvasGroup> _aleartNoSelection{this, "_aleartNoSelection"};  // the notice of an empty list
  std::int32_t _selectIndex = -1;

 private:
  static Task OnBackButtonClicked(Ptr<TavrinTransferScreen> screen);
  void Finish(bool update);

  Layout<UiParts047Controller> _ticketController{this, "_ticketController"};
  Layout<GameObject> _announceObj{this, "_announceObj"};
  Layout<TextElement> _announceText{this, "_announceText"};
  Layout<Button> _decideButton{this, "_decideButton"};
};

}  // namespace velden
