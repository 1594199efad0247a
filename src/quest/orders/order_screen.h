// The list of today's orders, from which their rewards are received.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "frame/sprites/atlas_image.h"

namespace velden {

class QuestOrderRow;
struct QuestOrder;

class QuestOrderScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/CommonMenu/Prefab/QuestOrderList";

  void Begin();
  void OnClickChangeDifficultyButton();  // its button is hidden

 private:
  using Orders = List<Ref<QuestOrder>>;
  void ShowOrders();
  void ShowDifficulty() const;
  void ListOrders();
  static Orders ReceivableOrders();
  Task ReceiveAll();
  Task Receive(Orders orders);
  static bool WasReceived(const String& questId);
  Task OpenDetail(Ref<QuestOrder> order, String headLineText);

  Part<Button> _changeDifficultyButton{this, "_changeDifficultyButton"}, _howToButton{this, "_howToButton"};
  Part<AtlasImage> _changeDifficultyImage{this, "_changeDifficultyImage"};
  Part<TextElement> _changeDifficultyText{this, "_changeDifficultyText"}, _updateTimeText{this, "_updateTimeText"};
  Part<Button> _allReceiveButton{this, "_allReceiveButton"};
  Part<GameObject> _rowParent{this, "_rowParent"}, _emptyNotice{this, "_emptyNotice"};
  Template<QuestOrderRow> _rowTemplate{this, "_rowPrefab", "UI/CommonMenu/Prefab/QuestOrderRow"};

  std::vector<Ptr<QuestOrderRow>> _rows;
};

}  // namespace velden
