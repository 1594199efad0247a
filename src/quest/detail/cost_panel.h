// What a play costs, against what the player holds, with the buttons that start it. Its template is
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
  void ShowCostInPlays(const Ref<QuestNodeInfo>& node, std::uint32_t cost);  // of the node, in place of stamina
  bool ShowsPlays() const { return bool(_node); }
  bool IsShort() const;  // of the stamina or the plays that are shown
  void ShowStamina();
  void SetHasTags(bool hasTags) const;  // without any, the party can't start

  Layout<Button> _staminaStartButton{this, "_staminaStartButton"}, _ticketStartButton{this, "_ticketStartButton"};
  Layout<Button> _staminaButton{this, "_staminaRecoverButton"};

 private:
  void ShowCost(std::uint32_t cost);
  std::pair<std::int64_t, std::int64_t> Held() const;  // now, and the cap
  void UpdateTicketButton(std::uint32_t heldTickets, std::uint32_t ticketCost) const;

  Layout<GameObject> _staminaName{this, "_staminaName"}, _playsName{this, "_playsName"};
  Layout<TextElement> _staminaCostText{this, "_staminaCostText"};
  Layout<TextElement> _staminaBeforeText{this, "_staminaBeforeText"}, _staminaAfterText{this, "_staminaAfterText"};
  Layout<GameObject> _campaignBlock{this, "_campaignBlock"}, _ticketBlock{this, "_ticketBlock"};
  Layout<GameObject> _noTagText{this, "_noTagText"};
  Layout<TextElement> _campaignBeforeCostText{this, "_campaignBeforeCostText"};
  Layout<TextElement> _campaignDescriptionText{this, "_campaignDescriptionText"};
  Layout<TextElement> _ticketCostText{this, "_ticketCostText"};
  Layout<TextElement> _ticketBeforeText{this, "_ticketBeforeText"}, _ticketAfterText{this, "_ticketAfterText"};
  Layout<AtlasImage> _ticketIcon{this, "_ticketIcon"};
  LatestSprite _ticketSprite;
  std::uint32_t _staminaCost = 0;
  Ref<QuestNodeInfo> _node;  // whose plays are counted; null: it costs stamina
  std::pair<std::int64_t, std::int64_t> _staminaShown;
};

}  // namespace velden
