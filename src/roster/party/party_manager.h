// Carries a list from the screen that shows it to the character profile, which pages through it.
#pragma once
#include "engine/objects/component.h"
#include "state/roster/roster.h"

namespace velden {

struct CommonPartyTag;

// Made by the first long press of a scene, and gone with that scene.
class PartyManager : public Component {
 public:
  static Ptr<PartyManager> Find();  // null: this scene has none yet
  static PartyManager& FindOrCreate();
  PartyManager();

  // Each in the order in which its screen shows it.
  List<Ref<RiderInfo>> sortedRiderList = List<Ref<RiderInfo>>::Empty();
  List<Ref<TavrinInfo>> tavrinList = List<Ref<TavrinInfo>>::Empty();
  List<Ref<EggDetailInfo>> eggDetailList = List<Ref<EggDetailInfo>>::Empty();

  Ref<CommonPartyTag> partyInfo;                        // the tag whose tavrin is looked at; may be null
  Ref<RiderInfo> selectedRiderInfo = New<RiderInfo>();  // the rider whose tavrins are looked at
};

}  // namespace velden
