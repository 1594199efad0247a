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
  std::uint32_t tickets = 0;

  static ReplayCost Of(const QuestManager& quest);
  void ShowOn(const RestartButton& button, const QuestManager& quest) const;  // in the arena, the plays left

  bool LacksTickets() const;
  bool LacksStamina() const;
  void OfferWhatIsShort(Ptr<Component> owner) const;  // tickets before stamina
};

// True: a new day has begun, whose orders are others. The player hears so, and doesn't pay more than he was shown.
bool TellOfLostOrder(const StaminaCost& cost);
bool HasClosed(const QuestManager& quest);   // since it was begun, as at the day's turn
bool LacksPlays(const QuestManager& quest);  // its node counts them, and none is left
void OfferPlayRecovery(Ptr<Component> owner, Ptr<QuestManager> quest);

}  // namespace velden
