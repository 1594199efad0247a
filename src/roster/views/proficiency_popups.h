// The popups that tell news of proficiency, after a battle or at home.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/string.h"

namespace velden {

// Each ends when its popup has gone. With `closesItself` the popup closes after ten seconds.
struct ProficiencyPopups {
  // Tavrins of this kind can now be transferred without a ticket.
  static Task TellOfFreeTransfer(String speciesId, bool closesItself);
  // The cap for all kinds has risen. Also tells the servers that it was read.
  static Task TellOfRaisedCap(std::uint32_t level);
};

}  // namespace velden
