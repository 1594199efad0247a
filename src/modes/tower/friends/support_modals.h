// What friends lend one another in a tower, and the pages that tell of it.
#pragma once
#include "engine/ui/text_element.h"
#include "modes/tower/results/floor_modals.h"
#include "roster/thumbnails/all_thumbnail.h"

namespace velden {

// The thanks for yesterday's loans of the player's party. They have been paid; it only tells.
class SupportRewardModalController : public VeldenModalBaseController {
 public:
  Action<> OnCloseAction;

  void Set(Action<> callback = {});
  void Initialize() override { SetUsualCloseAction(); }
  void OnModalCloseAction() override;

 private:
  Template<AllThumbnailController> _allThumbnailPrefab{this, "_allThumbnailPrefab"};
  Layout<GameObject> _blockRewardTrans{this, "_blockRewardTrans"};
  Layout<TextElement> _headText{this, "_headText"};
};

class TowerFriendLogModalController : public TowerPageModal {};
class TowerFriendEntryTeamModalController : public TowerPageModal {};
class TowerFriendSupportRequestModalController : public TowerPageModal {};

class TowerFriendReleaseModalController : public TowerPageModal {
 public:
  void Initialize() override;

 private:
  Layout<Button> _releaseButton{this, "_releaseButton"};
};

}  // namespace velden
