// The emblems that the player has gained.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

struct CommonBoxEmblem;

class EmblemGetModalController : public VeldenModalBaseController {
 public:
  void Set(const List<Ref<CommonBoxEmblem>>& /*list*/, Action<> /*closeAction*/) {}  // TODO: the modal itself.
};

}  // namespace velden
