// The list of the places that observation teams go to. A touch opens a place's team; two buttons send all that are
// ready, and collect what all that are back have brought.
#pragma once
#include "engine/objects/templates.h"
#include "modes/observation/parts/destination_banner.h"
#include "roster/party/party_screen.h"

namespace velden {

class ObservationTeamTop : public PartyScreen {
 public:
  static constexpr auto PREFAB = "UI/ObservationTeam/Prefab/ObservationTop";
  void Setup() override;

 private:
  Task FetchTeams();
  void ListDestinations();
  void UpdateList();
  void UpdateButtonState() const;
  Task OpenEditMenu(int teamIndex);
  Task SendAllTeams();
  Task CollectAllFinds();

  struct Destination {
    Ptr<ObservationBanner> banner;
    Ref<ObservationTeam> team;
    Listening itsReturn;
  };

  Template<ObservationBanner> _bannerPrefab{this, "_bannerPrefab", "UI/Parts/Prefab/ObservationBanner"};
  Layout<GameObject> _destinations{this, "_destinations"};
  Layout<GameObject> _noDestinations{this, "_noDestinations"};
  Layout<Button> _sendAllButton{this, "_sendAllButton"}, _collectAllButton{this, "_collectAllButton"},
      _helpButton{this, "_helpButton"};
  std::vector<Destination> _destinationList;
  Started _editing;
};

}  // namespace velden
