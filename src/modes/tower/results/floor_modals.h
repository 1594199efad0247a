// The small windows of the climb: a floor's rewards, what a walk has brought, and pages that explain.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"
#include "modes/tower/parts/walk_results.h"

namespace velden {

// A step of a result: its button leads on.
class TowerResultModal : public VeldenModalBaseController {
 public:
  void Initialize() override { SetUsualCloseAction(); }

 private:
  void CloseWithSound() override;
};

// What clearing the player's floor will bring.
class FloorRewardModalController : public VeldenModalBaseController {
 public:
  Action<> OnOpenAction;
  Action<bool> OnCloseAction;

  void Set();
  void Initialize() override { SetUsualCloseAction(); }
  void OnModalOpenAction() override;
  void OnModalCloseAction() override;

 private:
  Layout<TextElement> _floorText{this, "_floorText"};
  Layout<GameObject> _blockRewardTrans{this, "_blockRewardTrans"};
  Template<AllThumbnailController> _allThumbnailPrefab{this, "_allThumbnailPrefab"};
};

class TowerFloorResultProgressModalController : public TowerResultModal {
 public:
  Action<> CloseAction;

  void Set(const Ref<TowerEndInfo>& endInfo);  // null: nothing was found
  void OnModalCloseAction() override;

 private:
  Layout<WalkResults> _listController{this, "_listController"};
};

// Its template says all that it shows.
class TowerPageModal : public VeldenModalBaseController {
 public:
  Action<> CloseAction;

  void Set() { ModalOpen(); }
  void Initialize() override { SetUsualCloseAction(); }
  void OnModalCloseAction() override;
};
class TowerStoryListModalController : public TowerPageModal {};
class TowerFloorResultBlessModalController : public TowerPageModal {};
class TowerFloorResultEncounterModalController : public TowerPageModal {};
class TowerFloorRewardInfoModalController : public TowerPageModal {};

// A dragon was met: on to the raid, or not.
class TowerFloorResultDragonEncounterController : public TowerPageModal {
 public:
  void Set(Action<> nextAction, Action<> toRaidAction);  // one of them runs, once the window has closed
  void OnModalCloseAction() override;

 private:
  void CloseWithSound() override { ModalClose(); }  // what follows has its own
  Layout<Button> _toRaidButton{this, "_toRaidButton"};
  Action<> _afterwards;
};

}  // namespace velden
