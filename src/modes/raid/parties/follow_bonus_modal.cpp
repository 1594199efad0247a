#include "modes/raid/parties/follow_bonus_modal.h"

#include "engine/objects/templates.h"

namespace velden {

VELDEN_COMPONENT(FollowBonusModal, "FollowBonusModalController")

}  // namespace velden
