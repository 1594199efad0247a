#include "quest/detail/cost_panel.h"

#include "engine/objects/templates.h"
#include "frame/screens/ui_utility.h"
#include "master/quests/quest_families.h"
#include "quest/parts/amounts.h"
#include "state/modes/node_plays.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/stamina_cost.h"
#include "state/stamina.h"

namespace velden {

VELDEN_COMPONENT(QuestCostPanel)

namespace {

Color ColorOfAmountLeft(std::int64_t rest) { return rest < 0 ? ColorOfAmount(false) : Color{1, 228 / 255.0f, 0, 1}; }

String TextOfTicketsLeft(std::int64_t count) { return count < 0 ? Format("不足 {0}", -count) : TextOfTickets(count); }

}  // namespace

void QuestCostPanel::Set(const QuestRow& quest, const Tickets& tickets) {
  auto stamina = StaminaCostOf(quest);
  _campaignBlock->SetActive(stamina.IsReduced());
  _campaignBeforeCostText->text = ToText(stamina.full);
  _campaignDescriptionText->text = stamina.ReductionText();
  _node = nullptr;
  ShowCost(stamina.Now());

  bool showsTicket = !tickets.ticketIconPath.IsNull();
  _ticketBlock->SetActive(showsTicket);
  _ticketStartButton->gameObject().SetActive(showsTicket);
  _staminaStartButton->gameObject().SetActive(!showsTicket);
  if (!showsTicket) return;
  _ticketSprite.Load(_ticketIcon, tickets.ticketIconPath);
  ShowTicketCost(tickets.heldTickets, quest.QuestTicketCost);
}

void QuestCostPanel::ShowCostInPlays(const Ref<QuestNodeInfo>& node, std::uint32_t cost) {
  _node = node;
  _campaignBlock->SetActive(false);
  ShowCost(cost);
}

void QuestCostPanel::ShowCost(std::uint32_t cost) {
  _cost = cost;
  _staminaName->SetActive(!_node);
  _playsName->SetActive(ShowsPlays());
  _staminaCostText->text = ToText(cost);
  ShowHeldAmounts();
}

std::pair<std::int64_t, std::int64_t> QuestCostPanel::HeldAndMost() const {
  if (!_node) {
    auto stamina = QuestStamina::Now();
    return {stamina.amount, stamina.max};
  }
  NodePlays plays = NodePlays::Of(*_node);
  return {plays.left, plays.most};
}

void QuestCostPanel::ShowHeldAmounts() {
  auto [now, most] = HeldAndMost();
  std::int64_t after = now - _cost;
  _staminaCostText->color = ColorOfAmount(after >= 0);
  _staminaBeforeText->text = UiUtility::StaminaText(now, most);
  _staminaAfterText->text = UiUtility::StaminaText(after);
  _staminaAfterText->color = ColorOfAmountLeft(after);
}

void QuestCostPanel::ShowTicketCost(std::uint32_t heldTickets, std::uint32_t ticketCost) const {
  std::int64_t after = std::int64_t{heldTickets} - ticketCost;
  _ticketCostText->text = ToText(ticketCost);
  _ticketCostText->color = ColorOfAmount(after >= 0);
  _ticketBeforeText->text = TextOfTickets(heldTickets);
  _ticketAfterText->text = TextOfTicketsLeft(after);
  _ticketAfterText->color = ColorOfAmountLeft(after);
}

void QuestCostPanel::SetPartyHasTags(bool hasTags) const {
  _staminaStartButton->interactable = _ticketStartButton->interactable = hasTags;
  _noTagText->SetActive(!hasTags);
}

}  // namespace velden
