// What playing the same quest again costs, and what is offered when something is short.
#pragma once
#include "basics/id.h"
#include "engine/objects/component.h"
#include "state/quest/stamina_cost.h"

namespace velden {

class RestartButton;
class QuestManager;

struct ReplayCost {
  StaminaCost stamina;
  String ticketId = NoId;
  std::uint32_t ticketCost = 0;

  static ReplayCost Of(const QuestManager& quest);
  void ShowOn(const RestartButton& button, const QuestManager& quest) const;  // in the arena it shows the plays left

  bool LacksTickets() const;
  bool LacksStamina() const;
  void OfferWhatIsShort(Ptr<Component> owner) const;  // tickets first, if both are short
};

// True: a new day has begun, and the order that made the quest cheaper is gone. The player is told, and pays nothing.
bool TellOfLostOrder(const StaminaCost& cost);
bool HasClosed(const QuestManager& quest);   // since the battle began, as at the turn of the day
bool LacksPlays(const QuestManager& quest);  // its node counts them, and none is left
void OfferPlayRecovery(Ptr<Component> owner, Ptr<QuestManager> quest);

}  // namespace velden
