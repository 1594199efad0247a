// The screen on which a party is given its party skill.
#pragma once
#include "api/party/party.h"
#include "roster/party/party_screen.h"

namespace velden {

// TODO: the screen itself.
class PartyCharacteristicSetController : public PartyScreen {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyCharacteristicSet";
  std::int32_t CopyFromPartyIndex = -1;  // the editor's, for its return from the build-up
  void Open(std::int32_t /*order*/, EnumPartyType, std::uint32_t /*partyNo*/) {}
};

}  // namespace velden
