// The older records that are part of no other record. The rest are found through them.
#include "api/legacy/old_box.h"
#include "api/legacy/old_friends.h"
#include "api/legacy/old_gacha.h"
#include "api/legacy/old_shared.h"
#include "net/codec/resolver.h"

namespace velden {

VELDEN_RECORDS(OldCommonBoxUnit, OldCommonBoxPoint, OldCommonPartyInfo, OldCommonPresentInfo,
               OldCommonRiderTrustCheckedTalk, OldCommonRiderTrustLivingEvent, OldCommonGachaGroup,
               OldCommonGachaUserInfo, OldCommonGachaTableDetail, OldCommonFriendAllList)

}  // namespace velden
