// What friends lend one another in a tower, and the pages that tell of it.
#pragma once
#include "engine/ui/text_element.h"
#include "modes/tower/results/floor_modals.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

struct OutputTowerRentalPartyReward;

class SupportRewardModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/SupportRewardModal";
  void Open(const OutputTowerRentalPartyReward& loans);
  void ShowOverflowNote(bool isShown) const { _overflowNote->SetActive(isShown); }
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Template<AnyThumbnail> _thumbnailTemplate{this, "_allThumbnailPrefab"};
  Part<GameObject> _rewardPictures{this, "_blockRewardTrans"}, _overflowNote{this, "_overflowNote"};
  Part<TextElement> _headText{this, "_headText"};
};

// For yesterday's loans of the player's party. Their rewards are already paid; this only tells of them.
struct LoanThanks {
  Ref<OutputTowerRentalPartyReward> answer;  // null: none are due
  std::uint64_t askedAt = 0;                 // on the server's clock: the next are due on the day after
  bool overflows = false;                    // some rewards went to the present box
};
Task ThankForLoans(LoanThanks thanks);

class TowerLogInfoModal : public TowerPageModal {};
class LentPartyInfoModal : public TowerPageModal {};
class SupportInfoModal : public TowerPageModal {};

class FriendPartingModal : public TowerPageModal {
 public:
  void Initialize() override;

 private:
  Part<Button> _releaseButton{this, "_releaseButton"};
};

}  // namespace velden
