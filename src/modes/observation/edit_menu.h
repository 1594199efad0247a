// The screen of one observation team: its tags are picked, it is sent, hurried, called back, and its finds are
// collected.
//
//   SubScreen<ObservationEditMenu> menu(ObservationEditMenu::PREFAB, {.opener = &gameObject()});
//   menu->Init(teamIndex);
//   co_await menu.Closed();
#pragma once
#include "modes/observation/edit_menu_view.h"

namespace velden {

struct PickedTag;
struct RidersInUse;

class ObservationEditMenu : public UIObservationEditMenu {
 public:
  static constexpr auto PREFAB = "UI/ObservationTeam/Prefab/ObservationList";
  void Init(int teamIndex);

  // What the buttons do. The first two first tell what the team lacks.
  Task OnObservationStartButtonClicked();
  Task OnObservationShortcutButtonClicked();  // of a team at home: it is sent with tickets
  Task OnObservationRetireButtonClicked();
  Task OnObservationReturnedButtonClicked();
  Task OnTagEditButtonClicked(int tagIndex);
  // Formerly OnAllTagResetedCallback.
  Task EmptyTeam();

 private:
  Task OnObserveButtonClicked();
  TaskOf<bool> TellWhatIsMissing();                                            // true: nothing is
  TaskOf<std::uint32_t> AskForTickets(std::uint32_t remainTime, bool isAway);  // 0: none was used
  Task TellTicketsUsed(std::uint32_t remainTime, std::uint32_t useAmount);
  Task SendTeam(std::uint32_t shortcutAmount);
  Task ShortenTrip(std::uint32_t shortcutAmount);
  TaskOf<bool> SetTag(int tagIndex, PickedTag tag);
  RidersInUse RidersFor(int tagIndex) const;  // who can't join it
  void RefreshTeam();

  Listening _return;
};

}  // namespace velden
