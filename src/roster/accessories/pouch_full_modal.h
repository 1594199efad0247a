// Says that the pouch is full, and offers to expand it or to go to the accessories.
#pragma once
#include "engine/ui/canvas.h"
#include "frame/screens/modal.h"

namespace velden {

// Its template is UI/Accessory/Prefab/AccessoryMaxModal.
class PouchFullModal : public ModalWindow {
 public:
  void Open();

  void Initialize() override;

 private:
  Task OnExpansionButtonClicked();
  void OnMoveToAccessoryButtonClicked();

  Part<Button> _expansionButton{this, "_expansionButton"}, _moveToAccessoryButton{this, "_moveToAccessoryButton"};
};

}  // namespace velden
