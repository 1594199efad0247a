// The base of the shop's modals, which the player closes or which close by themselves when their work is done.
#pragma once
#include <optional>

#include "frame/input/input_locks.h"
#include "frame/screens/modal.h"
#include "sound/se.h"

namespace velden {

// It ignores touches while it opens or closes, so that a double tap neither opens two modals nor answers one twice.
class ShopModal : public ModalWindow {
 public:
  void Initialize() override { SetUsualCloseAction(); }
  void OnModalOpenAction() override;
  void CleanUp() override { _block.reset(); }

 protected:
  void OpenWith(std::int32_t se);
  void CloseByItself();  // without a sound
  bool IsClosing() const { return _isClosing; }
  virtual void OnCanceled() {}  // by the back key or the close button
  void BindLegalNotice(Ptr<Button> button);

 private:
  void CloseByButton() override;
  std::optional<TouchBlock> _block;
  bool _isClosing = false;
};

}  // namespace velden
