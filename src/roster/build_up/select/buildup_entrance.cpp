#include "roster/build_up/select/buildup_entrance.h"

#include "roster/build_up/ladder/ladders.h"
#include "roster/build_up/select/rider_screen.h"
#include "roster/build_up/select/step_screen.h"
#include "state/roster/owned.h"

namespace velden {

VELDEN_COMPONENT(BuildupEntrance, "BuildupBreedController")

void BuildupEntrance::Init(BuildupType type, const std::optional<EditorPlace>& tag, const String& riderId) {
  Ref<RiderInfo> rider = tag ? Owned::Rider(tag->riderId) : nullptr;
  bool needsGuide = type == BuildupType::TRUST && IsFirstGiftDue();
  if (!rider || needsGuide) return OpenRiderList(type, riderId, /*isFromOtherScene=*/tag.has_value());
  auto* steps = _stepsTemplate.Create(&gameObject());
  _screen = &steps->gameObject();
  // Only riders have potential and trust, so for these a tavrin that the tag names is ignored.
  bool isForTavrin = type == BuildupType::LEVELUP && !tag->tavrinId.IsNullOrEmpty();
  auto tavrin = isForTavrin ? Owned::Tavrin(rider->MasterRiderCategoryId, tag->tavrinId) : nullptr;
  steps->Init(rider, tavrin, type, /*isFromOtherScene=*/true);
}

void BuildupEntrance::OpenRiderList(BuildupType type, const String& riderId, bool isFromOtherScene) {
  auto* riders = _riderListTemplate.Create(&gameObject());
  _screen = &riders->gameObject();
  riders->Open(type, riderId, isFromOtherScene);
}

void BuildupEntrance::Update() {
  if (!_screen || _screen->IsDoomed()) gameObject().Destroy();
}

}  // namespace velden
