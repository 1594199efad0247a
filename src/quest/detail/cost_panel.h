// What a play costs and what the player has left, with the buttons that start it. Its template is
// UI/QuestDetail/Prefab/CostPanel.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/sprites/latest_sprite.h"

namespace velden {

struct QuestNodeInfo;
struct QuestRow;

class QuestCostPanel : public Component {
 public:
  struct Tickets {
    String ticketIconPath = {};  // null: the cost is shown without tickets
    std::uint32_t heldTickets = 0;
  };

  void Set(const QuestRow& quest, const Tickets& tickets);
  void ShowCostInPlays(const Ref<QuestNodeInfo>& node, std::uint32_t cost);  // in the node's plays, not in stamina
  bool ShowsPlays() const { return bool(_node); }
  void ShowHeldAmounts();
  void SetPartyHasTags(bool hasTags) const;  // a party without tags can't start

  Part<Button> _staminaStartButton{this, "_staminaStartButton"}, _ticketStartButton{this, "_ticketStartButton"};
  Part<Button> _staminaButton{this, "_staminaRecoverButton"};

 private:
  void ShowCost(std::uint32_t cost);
  std::pair<std::int64_t, std::int64_t> HeldAndMost() const;  // the amount now, and its cap
  void ShowTicketCost(std::uint32_t heldTickets, std::uint32_t ticketCost) const;

  Part<GameObject> _staminaName{this, "_staminaName"}, _playsName{this, "_playsName"};
  Part<TextElement> _staminaCostText{this, "_staminaCostText"};
  Part<TextElement> _staminaBeforeText{this, "_staminaBeforeText"}, _staminaAfterText{this, "_staminaAfterText"};
  Part<GameObject> _campaignBlock{this, "_campaignBlock"}, _ticketBlock{this, "_ticketBlock"};
  Part<GameObject> _noTagText{this, "_noTagText"};
  Part<TextElement> _campaignBeforeCostText{this, "_campaignBeforeCostText"};
  Part<TextElement> _campaignDescriptionText{this, "_campaignDescriptionText"};
  Part<TextElement> _ticketCostText{this, "_ticketCostText"};
  Part<TextElement> _ticketBeforeText{this, "_ticketBeforeText"}, _ticketAfterText{this, "_ticketAfterText"};
  Part<AtlasImage> _ticketIcon{this, "_ticketIcon"};
  LatestSprite _ticketSprite;
  std::uint32_t _cost = 0;
  Ref<QuestNodeInfo> _node;  // its plays pay for the quest; null: stamina does
};

}  // namespace velden
