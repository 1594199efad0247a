// What the player is told when a quest can't be started, on its detail and after a battle.
#pragma once
#include "engine/objects/component.h"

namespace velden {

struct MasterItemQuestTicketRecord;

void OfferStaminaRecovery(Ptr<Component> owner);  // asks, then opens the ways to recover
void OpenStaminaRecovery();
void ShowTicketShortage(const Ref<MasterItemQuestTicketRecord>& ticket, std::uint32_t ticketNum,
                        std::uint32_t ticketCost);
void OpenPopupQuestEnd(Ptr<Component> owner);  // its period is over: on to the quests' top, with a fresh list

}  // namespace velden
