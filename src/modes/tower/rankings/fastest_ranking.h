// The first hundred who passed the top of the current tower, and what they get for it.
#pragma once
#include "engine/objects/templates.h"
#include "frame/lists/vertical_list.h"
#include "frame/screens/modal.h"
#include "modes/tower/climber_place.h"
#include "modes/tower/parts/climber_row.h"

namespace velden {

class RewardCell;

class FastestRankingList : public VerticalListOf<Ref<ClimberPlace>> {
  void PrepareCell(GameObject& cell) override;
};

class FastestRankingModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/TowerFastestRankingModal";
  Ref<bool> result = New<bool>(false);  // true: they were seen

  void Open();  // fetches the climbers, and opens with them; without an answer it closes
  void Initialize() override;

 private:
  Task Load();
  void ShowClimbers(const OutputTowerTopClimber& answer);
  Task OpenRewards();

  Part<TextElement> _eventTitleText{this, "_eventTitleText"}, _takenPlacesText{this, "_rankInNumText"};
  Part<TextElement> _rankingTitle{this, "_rankingTitle"}, _outOfRankText{this, "_outOfRankText"};
  Part<GameObject> _playerRankBlock{this, "_blockPlayerRank"}, _outOfRankNote{this, "_blockOutOfRank"};
  Part<ClimberRow> _ownRow{this, "_climberRowMine"};
  Part<Button> _ownRankButton{this, "_ownRankButton"};
  Part<FastestRankingList> _list{this, "_verticalController"};
  Ref<ClimberPlace> _own;  // null: the player isn't among them
};

// What both of the next have: the rewards side by side.
class TopClimberRewards : public ModalWindow {
 public:
  void Initialize() override { SetUsualCloseAction(); }

 protected:
  void ShowRewards(bool isReceived);

 private:
  Template<RewardCell> _rewardTemplate{this, "_allThumbnailPrefab", "UI/Parts/Prefab/RewardCell"};
  Part<GameObject> _rewardPictures{this, "_blockRewardTrans"};
};

class FastestRankingRewardModal : public TopClimberRewards {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/TowerFastestRankingRewardModal";
  void Open(bool isReceived) { ShowRewards(isReceived); }
};

// Shown once to a player who has made the list.
class FastestRankingPlaceModal : public TopClimberRewards {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/TowerFastestRankingRankInModal";
  void Open(std::uint32_t rank);

 private:
  Part<TextElement> _rankNumText{this, "_rankNumText"};
};

}  // namespace velden
