// The present box's screen: what waits and what was received, and the receiving itself.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/kit/tab_bar.h"
#include "home/present_box/present_list.h"
#include "net/call.h"

namespace velden {

struct OutputBoxPresentListOpen;

class PresentBoxScreen : public Component {
 public:
  void Begin();

 private:
  using enum PRESENT_TAB_TYPE;

  void OnClickedTab(PRESENT_TAB_TYPE tabType);
  Task OnClickedOneReceiveButton(List<String> presentIds);
  Task OnClickedAllReceiveButton();
  // False: none could be received, and the player hasn't been told yet.
  TaskOf<bool> ReceiveAndTell(Call<OutputBoxPresentListOpen> call);
  Task TellOfNoRoom(bool areAccessories);
  void ShowPresents();

  Part<TabBar> _tabs{this, "_tabs"};
  Part<PresentList> _list{this, "_verticalController"};
  Part<TextElement> _alertText{this, "_blockAlertText"};  // the list shows it while it is empty
  Part<TextElement> _bannerNumText{this, "_bannerNumText"};
  Part<Button> _allReceiveButton{this, "_allReceiveBtn"};

  PRESENT_TAB_TYPE _tabType = WAITING;
};

}  // namespace velden
