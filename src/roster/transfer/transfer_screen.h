// What the screens of a tavrin's transfer share. They open one from another: the riders who could give, that rider's
// tavrins, the riders who could receive. Their templates are based on UI/Buildup/Prefab/TavrinTransferScreen.
#pragma once
#include "roster/party/party_screen.h"
#include "roster/views/parts/amounts.h"
#include "roster/views/sorting/sorted_list.h"
#include "state/roster/roster.h"

namespace velden {

// Its result is true if a tavrin was transferred.
class TavrinTransferScreen : public PartyScreen {
 public:
  void Initialize() override;

 protected:
  virtual Task OnDecideButtonClicked() = 0;
  void ShowTickets() const;
  void ShowObstacle(const String& obstacle) const;  // empty if the choice can be confirmed
  void ShowNoChoice() const;
  Part<SortBar> _sortBar{this, "_sortBar"};
  std::int32_t _selectedIndex = -1;

 private:
  Part<HeldAmount> _ticketAmount{this, "_ticketController"};
  Part<GameObject> _noticeBlock{this, "_announceObj"};  // covers the guide
  Part<TextElement> _announceText{this, "_announceObj"};
  Part<Button> _decideButton{this, "_decideButton"};
};

}  // namespace velden
