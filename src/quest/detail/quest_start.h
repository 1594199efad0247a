// A quest's start, and what the player is told when it can't be started, on its detail and after a battle.
#pragma once
#include "engine/objects/component.h"
#include "net/run_outcome.h"

namespace velden {

struct MasterItemQuestTicketRecord;
struct QuestNodeInfo;
struct AnyCall;

// Where it fails, the quests have been fetched anew: the screen looks again.
TaskOf<RunOutcome> SendStart(Ref<AnyCall> start);
bool IsStillOpen(const QuestNodeInfo& shown, const String& questId);  // also by a list that has come since

void OfferStaminaRecovery(Ptr<Component> owner);  // asks, then opens the ways to recover
void ShowTicketShortage(const Ref<MasterItemQuestTicketRecord>& ticket, std::uint32_t heldTickets,
                        std::uint32_t ticketCost);
void LeaveEndedQuest(Ptr<Component> owner);  // its period is over: on to the quests' top, with a fresh list

}  // namespace velden
