// Stands in for a screen that isn't built yet: its template begins as UI/Common/Prefab/ComingSoon.
#include "engine/objects/templates.h"
#include "frame/screens/modal.h"

namespace velden {

class ComingSoonModal : public VeldenModalBaseController {
 public:
  void Initialize() override {
    SetUsualCloseAction();
    ModalOpen();
  }
};
VELDEN_COMPONENT(ComingSoonModal)

}  // namespace velden
