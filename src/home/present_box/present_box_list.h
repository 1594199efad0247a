// The present box's screen: what waits and what was received, and the receiving itself.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/kit/tab_bar.h"
#include "home/present_box/present_box_view.h"
#include "net/call.h"

namespace velden {

struct OutputBoxPresentListOpen;

class PresentBoxListController : public Component {
 public:
  void Begin();

 private:
  using enum PRESENT_TAB_TYPE;

  void OnClickedTabBtn(PRESENT_TAB_TYPE tabType);
  Task OnClickedOneReceiveBtn(List<String> boxPresentIdsArray);
  Task OnClickedAllReceiveBtn();
  // False: none could be received, which is still to be told.
  TaskOf<bool> Receive(Call<OutputBoxPresentListOpen> call);
  Task TellOfNoRoom(bool areAccessories);
  void ShowPresents();

  Layout<TabBar> _tabs{this, "_tabs"};
  Layout<PresentBoxVerticalViewController> _verticalController{this, "_verticalController"};
  Layout<TextElement> _blockAlertText{this, "_blockAlertText"};  // the list shows it while it is empty
  Layout<TextElement> _bannerNumText{this, "_bannerNumText"};
  Layout<Button> _allReceiveBtn{this, "_allReceiveBtn"};

  PRESENT_TAB_TYPE _tabType = WAITING;
};

}  // namespace velden
