// The totals of a tag's potential and accessory skills, in a battle.
// TODO: the list itself, and the body of its template. Until then it is an empty window.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

struct CommonPartyTag;
struct CommonRaidPartyTag;

class UIBattlePotentialAndAceessorySkillModalController : public VeldenModalBaseController {
 public:
  static constexpr auto PREFAB = "UI/Kit/Modal";
  void Set(const Ref<CommonPartyTag>&, bool /*isDispParam*/, bool /*isReleaseLevelCheck*/) { ModalOpen(); }
  void Set(const Ref<CommonRaidPartyTag>&, bool /*isDispParam*/) { ModalOpen(); }
  void Initialize() override { SetUsualCloseAction(); }
};

}  // namespace velden
