#include "roster/accessories/parts/tag_summary.h"

#include "api/party/party.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "engine/ui/player_text.h"
#include "roster/accessories/accessory_actions.h"
#include "state/quest/event_effects.h"
#include "state/roster/owned.h"
#include "state/roster/roster.h"
#include "state/roster/unit_stats.h"

namespace velden {

VELDEN_COMPONENT(AccessoryTagSummary)

void AccessoryTagSummary::Set(const TagPlace& place) const {
  String partyName =
      place.partyType == EnumPartyType::TOWER ? String("守護竜戦パーティ") : PlainText(place.Party()->Name);
  _tagProfileText->text = Format("{0}：タッグ{1}", partyName, place.order);

  Ref<CommonPartyTag> tag = place.Tag();
  Ref<RiderInfo> rider = Owned::Rider(tag->Rider->RiderId);
  _tagProfile->gameObject().SetActive(bool(rider));
  if (rider) _tagProfile->Set(rider, nullptr);
  _tagImage->Set(rider ? rider->Rider : String(NoId), NoId);
  _tagImage->ShowRiderEventMark(rider && EventEffects::RidersWithEffects().Contains(rider->Rider));
  _nobodyNote->SetActive(!rider);

  _accessoryStats->Set(*UnitStats::StatsOfAccessories(tag, UnitStats::IsWholeTag(tag)), nullptr,
                       {.hidesMissingSkill = true});
}

}  // namespace velden
