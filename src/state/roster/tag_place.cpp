#include "state/roster/tag_place.h"

#include "api/party/party.h"
#include "state/velden_manager.h"

namespace velden {

Ref<CommonPartyInfo> TagPlace::Party() const { return VeldenManager::GetPartyList(partyType)[std::int64_t{setNo} - 1]; }
Ref<CommonPartyTag> TagPlace::Tag() const { return Party()->TagListArray[std::int64_t{order} - 1]; }

}  // namespace velden
