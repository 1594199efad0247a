// The destinations of the observation teams. A touch opens the team of one. Two buttons send all teams that are ready,
// and collect the finds of all that are back.
#pragma once
#include "engine/objects/templates.h"
#include "modes/observation/parts/destination_banner.h"
#include "roster/party/party_screen.h"

namespace velden {

class ObservationScreen : public PartyScreen {
 public:
  static constexpr auto PREFAB = "UI/ObservationTeam/Prefab/ObservationTop";
  void Setup() override;

 private:
  Task FetchTeams();
  void ListDestinations();
  void UpdateList();
  void UpdateButtonState() const;
  Task OpenTeam(int teamIndex);
  Task SendAllTeams();
  Task CollectAllFinds();

  struct Destination {
    Ptr<DestinationBanner> banner;
    Ref<ObservationTeam> team;
    Listening itsReturn;
  };

  Template<DestinationBanner> _bannerTemplate{this, "_bannerPrefab", "UI/Parts/Prefab/ObservationBanner"};
  Part<GameObject> _destinations{this, "_destinations"};
  Part<GameObject> _noDestinations{this, "_noDestinations"};
  Part<Button> _sendAllButton{this, "_btnAllStart"}, _collectAllButton{this, "_btnAllEnd"},
      _helpButton{this, "_helpButton"};
  std::vector<Destination> _destinationList;
  StartedTask _editing;
};

}  // namespace velden
