// The player's observation teams, with their members.
#pragma once
#include "basics/singleton.h"
#include "state/modes/observation_info.h"
#include "state/modes/simple_tag_info.h"

namespace velden {

class ObservationManager : public SingletonSceneComponent<ObservationManager> {
 public:
  using AllTeamMateGetCallback = Action<int, int, const Ref<SimpleTagInfo>&>;  // the team's index, the member's, he

  // A team has the same index in both. Each list from the server makes them anew.
  ObservationAppCommonInfoContainer InfoContainer;
  Ref<SimpleTagInfoContainer> TagContainer;  // null until the first list
  void MakeTeams(int rowCount);
  void SetupMembers(int teamIndex);  // from the team's record, with copies of what the player owns now

  // All false until observation is open to the player.
  bool AwaitsPlayer() const;  // some team can be sent or collected
  bool CanStartAny() const;
  bool CanEndAny() const;

  static void ForEachMember(const AllTeamMateGetCallback& callback);  // each with a rider, at home or away

  void Init() override;
  void Update() override;

 private:
  bool IsAnyTeam(const Func<bool, int, EnumObservationState>& matches) const;
};

}  // namespace velden
