// A list of other players, and one row of it.
#pragma once
#include "api/shared/location_id.h"
#include "engine/objects/ptr.h"
#include "engine/values/callback.h"
#include "engine/values/containers.h"

namespace velden {

struct CommonAllPageInfo;
struct CommonOtherSummary;
class GameObject;

struct PlayerEntry {
  Ref<CommonOtherSummary> OtherUser;
  EnumLocationId LocationId{};  // where the row is shown
  bool HasProfileButton{};
  Ptr<GameObject> Opener;  // hidden while a profile covers it
};

struct ListedPlayers {
  Ref<CommonAllPageInfo> PageInfo;  // null before the first list
  List<Ref<CommonOtherSummary>> players = List<Ref<CommonOtherSummary>>::Empty();
};

}  // namespace velden
