#include "battle/texts/unit_names.h"

#include "battle/units/battle_unit.h"
#include "frame/resources/message.h"

namespace velden {

String GetColorMassage(const BaseBattleUnit& unit, const String& message) {
  constexpr const char* ByPartyType[] = {Message::CL_PL_NAME, Message::CL_EM_NAME, Message::CL_FR_NAME};
  if (SlotOf(unit.PartyType) >= std::size(ByPartyType)) return "";
  return Format("<color={0}>{1}</color>", ByPartyType[SlotOf(unit.PartyType)], message);
}

}  // namespace velden
