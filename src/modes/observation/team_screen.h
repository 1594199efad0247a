// The screen of one observation team. The player picks its tags, sends it, shortens its trip, calls it back, and
// collects its finds.
//
//   SubScreen<ObservationTeamScreen> menu(ObservationTeamScreen::PREFAB, {.opener = &gameObject()});
//   menu->Open(teamIndex);
//   co_await menu.Closed();
#pragma once
#include "modes/observation/team_view.h"

namespace velden {

struct PickedTag;
struct RidersInUse;

class ObservationTeamScreen : public ObservationTeamView {
 public:
  static constexpr auto PREFAB = "UI/ObservationTeam/Prefab/ObservationList";
  void Open(int teamIndex);

  // What the buttons do. The first two tell what the team lacks, if it isn't ready.
  Task StartTrip();
  Task SpendTickets();  // shortens a trip, or sends a team at home on a shortened one
  Task CallTeamBack();
  Task CollectFinds();
  Task PickTag(int tagIndex);
  Task EmptyTeam();

 private:
  Task OnActionButtonClicked();
  TaskOf<bool> PassStartChecks();                                               // false: the player was told why not
  TaskOf<std::uint32_t> AskForTickets(std::uint32_t secondsLeft, bool isAway);  // 0: none was used
  Task TellTicketsUsed(std::uint32_t secondsLeft, std::uint32_t tickets);
  Task SendTeam(std::uint32_t tickets);
  Task ShortenTrip(std::uint32_t tickets);
  TaskOf<bool> SetTag(int tagIndex, PickedTag tag);
  RidersInUse UnavailableRidersFor(int tagIndex) const;
  void RefreshTeam();

  Listening _onTeamReturn;
};

}  // namespace velden
