// The screen of one observation team: its tags are picked, it is sent, hurried, called back, and its finds are
// collected.
//
//   SubScreen<ObservationEditMenu> menu(ObservationEditMenu::PREFAB, {.opener = &gameObject()});
//   menu->Open(teamIndex);
//   co_await menu.Closed();
#pragma once
#include "modes/observation/edit_menu_view.h"

namespace velden {

struct PickedTag;
struct RidersInUse;

class ObservationEditMenu : public ObservationEditMenuView {
 public:
  static constexpr auto PREFAB = "UI/ObservationTeam/Prefab/ObservationList";
  void Open(int teamIndex);

  // What the buttons do. The first two first tell what the team lacks.
  Task StartTrip();
  Task SpendTickets();  // of a team at home: it is sent with tickets
  Task CallTeamBack();
  Task CollectFinds();
  Task PickTag(int tagIndex);
  // Formerly OnAllTagResetedCallback.
  Task EmptyTeam();

 private:
  Task OnObserveButtonClicked();
  TaskOf<bool> TellWhatIsMissing();                                             // true: nothing is
  TaskOf<std::uint32_t> AskForTickets(std::uint32_t secondsLeft, bool isAway);  // 0: none was used
  Task TellTicketsUsed(std::uint32_t secondsLeft, std::uint32_t tickets);
  Task SendTeam(std::uint32_t tickets);
  Task ShortenTrip(std::uint32_t tickets);
  TaskOf<bool> SetTag(int tagIndex, PickedTag tag);
  RidersInUse RidersFor(int tagIndex) const;  // who can't join it
  void RefreshTeam();

  Listening _return;
};

}  // namespace velden
