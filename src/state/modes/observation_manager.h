// The player's observation teams, with their members.
#pragma once
#include "basics/singleton.h"
#include "state/modes/observation_members.h"
#include "state/modes/observation_team.h"

namespace velden {

class ObservationManager : public SingletonSceneComponent<ObservationManager> {
 public:
  using MemberAction = Action<int, int, const Ref<ObservationMember>&>;  // the team's index, the member's, the member

  // Each list from the server replaces both. A team has the same index in both.
  ObservationTeams Teams;
  Ref<MembersByTeam> Members;  // null until the first list
  void MakeTeams(int rowCount);
  void SetupMembers(int teamIndex);  // from the team's record, with copies of what the player owns now

  // All false until observation is open to the player.
  bool AwaitsPlayer() const;  // some team can be sent or collected
  bool CanSendAny() const;
  bool CanCollectAny() const;

  static void ForEachMember(const MemberAction& callback);  // only members with a rider, at home or away

  void Init() override;
  void Update() override;

 private:
  bool IsAnyTeam(const Func<bool, int, EnumObservationState>& matches) const;
};

}  // namespace velden
