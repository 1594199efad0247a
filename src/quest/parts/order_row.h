// One order in the list of orders. Its template is UI/CommonMenu/Prefab/QuestOrderRow.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "frame/sprites/atlas_image.h"
#include "state/quest/quest_order.h"

namespace velden {

class RewardCell;
class ProgressBar;

int OrderBackgroundOf(const QuestOrder& order);  // the number in its background's name; -1: it has none

class QuestOrderRow : public Component {
 public:
  Action<> onDetail, onReceive;
  bool IsClear = false;

  void Set(const Ref<QuestOrder>& order, const Ref<QuestOrder::QuestInfo>& questInfo);  // the quest may be null
  const Ref<QuestOrder>& Order() const { return _order; }
  String HeadLineText() const { return _headLineText->text; }

  void Created() override;

 private:
  void ShowOrder(const QuestOrder::QuestInfo& quest);
  void ShowCompleteOrder();
  void ShowCategory(QuestOrder::EnumOrderQuestCategory category) const;

  Part<AtlasImage> _background{this, "_background"};
  Part<TextElement> _headLineText{this, "_headLineText"}, _categoryText{this, "_categoryText"};
  Part<GameObject> _orderBlock{this, "_orderBlock"}, _completeBlock{this, "_completeBlock"};
  Part<TextElement> _questNameText{this, "_questNameText"}, _combatPowerText{this, "_combatPowerText"};
  Part<GameObject> _difficultyBlock{this, "_difficultyObj"};
  Part<TextElement> _difficultyText{this, "_difficultyObj"};
  Part<TextElement> _dropBonusText{this, "_dropBonusText"}, _proficiencyText{this, "_proficiencyText"};
  Part<TextElement> _completeDescription{this, "_completeDescription"};
  Template<RewardCell> _rewardTemplate{this, "_rewardPrefab", "UI/Parts/Prefab/RewardCell"};
  Part<ProgressBar> _progressBar{this, "_progressBar"};
  Part<Button> _detailButton{this, "_detailButton"}, _receiveButton{this, "_receiveButton"};
  Part<GameObject> _clearIcon{this, "_clearIcon"}, _doneMark{this, "_doneMark"};

  Ref<QuestOrder> _order;
};

}  // namespace velden
