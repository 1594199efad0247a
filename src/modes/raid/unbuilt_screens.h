// The raids' screens that are still to come, by their names. Their templates begin as UI/Common/Prefab/ComingSoon.
// TODO: whoever builds one takes it from here into a header of its own.
#pragma once
#include "engine/objects/component.h"

namespace velden {

class UICanvasRaidPartyController : public Component {  // the player's party for raids
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidParty";
  void SetValue() {}
};

class UICanvasRaidFriendPartySelectController : public Component {  // chooses a party of another player
 public:
  static constexpr auto PREFAB = "UI/Tower/Prefab/RaidSupportPartySelect";
  void Set() {}
};

}  // namespace velden
