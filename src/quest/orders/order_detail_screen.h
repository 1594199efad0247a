// One order: its quest, bonuses, progress and rewards, and the way to that quest.
#pragma once
#include "engine/ui/input/button.h"
#include "frame/sprites/atlas_image.h"
#include "state/quest/quest_order.h"

namespace velden {

class BattleQuestBanner;
class RewardList;
class ProgressBar;

class QuestOrderDetailScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/CommonMenu/Prefab/QuestOrderDetail";
  void Set(const Ref<QuestOrder>& order, const String& headLineText);

 private:
  void ShowQuest() const;
  void OnClickToQuestButton();

  Part<AtlasImage> _orderBackground{this, "_orderBg"};
  Part<TextElement> _headLineText{this, "_headLineText"}, _descriptionText{this, "_descriptionText"};
  Part<BattleQuestBanner> _questBanner{this, "_questBanner"};
  Part<GameObject> _difficultyBlock{this, "_difficultyObj"};
  Part<TextElement> _difficultyText{this, "_difficultyObj"};
  Part<TextElement> _dropBonusText{this, "_dropBonusText"}, _proficiencyText{this, "_proficiencyText"};
  Part<ProgressBar> _progressBar{this, "_progressBar"};
  Part<RewardList> _rewardList{this, "_rewardList"};
  Part<Button> _toQuestButton{this, "_toQuestButton"};

  Ref<QuestOrder> _order;
  Ref<QuestOrder::QuestInfo> _questInfo;  // blank if the order names no quest
  bool _isToQuestButtonClicked = false;
};

}  // namespace velden
