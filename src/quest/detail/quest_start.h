// A quest's start, and what the player is told when it can't be started, on its detail and after a battle.
#pragma once
#include "engine/objects/component.h"
#include "net/run_outcome.h"

namespace velden {

struct MasterItemQuestTicketRecord;
struct QuestNodeInfo;
struct AnyCall;

// After a failure the quests have been fetched anew, and the screen must show them again.
TaskOf<RunOutcome> SendStart(Ref<AnyCall> start);
// By the newest quest list, which may have replaced the node that is shown.
bool IsStillOpen(const QuestNodeInfo& shown, const String& questId);

void OfferStaminaRecovery(Ptr<Component> owner);  // asks, then opens the ways to recover
void ShowTicketShortage(const Ref<MasterItemQuestTicketRecord>& ticket, std::uint32_t heldTickets,
                        std::uint32_t ticketCost);
void LeaveEndedQuest(Ptr<Component> owner);  // its period is over: on to the quests' top, with a fresh list

}  // namespace velden
