// The small windows of the climb: a floor's rewards, what a walk has brought, and pages that explain.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"
#include "modes/tower/parts/walk_results.h"

namespace velden {

// A step of a result: its button leads on.
class TowerResultModal : public ModalWindow {
 public:
  void Initialize() override { SetUsualCloseAction(); }

 private:
  void CloseByButton() override;
};

// What clearing the player's floor will bring.
class OwnFloorRewardsModal : public ModalWindow {
 public:
  void Open();
  void Initialize() override { SetUsualCloseAction(); }

 private:
  Part<TextElement> _floorText{this, "_floorText"};
  Part<GameObject> _rewardPictures{this, "_blockRewardTrans"};
  Template<AnyThumbnail> _thumbnailTemplate{this, "_allThumbnailPrefab"};
};

class WalkResultModal : public TowerResultModal {
 public:
  void Open(const Ref<TowerEndInfo>& walk);  // null: nothing was found

 private:
  Part<WalkResults> _walkResults{this, "_listController"};
  Part<GameObject> _overflowNote{this, "_overflowNote"};
};

// Its template says all that it shows.
class TowerPageModal : public ModalWindow {
 public:
  void Open() { ModalOpen(); }
  void Initialize() override { SetUsualCloseAction(); }
};
class TowerStoryListModal : public TowerPageModal {};
class BlessingInfoModal : public TowerPageModal {};
class EncounterInfoModal : public TowerPageModal {};
class FloorRewardInfoModal : public TowerPageModal {};

// A dragon was met.
class DragonEncounterModal : public TowerPageModal {
 public:
  Ref<bool> result = New<bool>(false);  // true: on to the raid
  void Initialize() override;

 private:
  void CloseByButton() override { ModalClose(); }  // silent: what follows has its own sound
  Part<Button> _toRaidButton{this, "_toRaidButton"};
};

}  // namespace velden
