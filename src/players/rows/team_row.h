// A member of a team, or a friend who could become one, with what the player may do. Nothing is sent yet: a button only
// leads to a question and a notice. Its template is UI/Parts/Prefab/TeamRow.
#pragma once
#include "frame/screens/confirm_modal.h"
#include "players/rows/player_row.h"

namespace velden {

struct CommonCombatPowerRankingInfo;

enum class TeamAction { REMOVE, LEAVE, ACCEPT, JOIN, INVITE };

class TeamRow : public PlayerRow {
 public:
  struct Options {
    bool isLeader = false;
    std::uint32_t floor = 0;  // the floor of the tower that the team is climbing; 0 if none
    std::vector<TeamAction> actions = {};
    bool hasProfile = true;
    Ptr<GameObject> opener = {};
  };
  void Set(const Ref<CommonCombatPowerRankingInfo>& info, const Options& options);

  void Initialize() override;

 private:
  Task Ask(TeamAction action);
  Part<GameObject> _leaderMark{this, "_teamLeaderObj"}, _climbingMark{this, "_stratumObj"};
  Part<Button> _removeButton{this, "_makeLeaveTeamButton"}, _leaveTeamButton{this, "_leaveTeamButton"};
  Part<Button> _acceptButton{this, "_participationButton"};
  Part<Button> _joinButton{this, "_receiveSolicitationButton"};
  Part<Button> _inviteButton{this, "_solicitationButton"};
  std::array<Button*, 5> Buttons() const;  // by TeamAction
};

class TeamQuestionModal : public ConfirmModal {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/ModalMachingSelect";
  void Init(TeamAction action);

 private:
  Part<TextElement> _modalTitleText{this, "_modalTitleText"}, _modalDescriptionText{this, "_modalDescriptionText"};
  Part<TextElement> _submitButtonText{this, "_submitButtonText"}, _cancelButtonText{this, "_cancelButtonText"};
};

class TeamNoticeModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/ModalNextTime";
  void Open(TeamAction action);  // an invitation has none
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Part<TextElement> _modalTitleText{this, "_modalTitleText"}, _modalDescriptionText{this, "_modalDescriptionText"};
};

}  // namespace velden
