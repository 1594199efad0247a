#include "quest/orders/order_detail_screen.h"

#include "api/quest/quest_list.h"
#include "basics/id.h"
#include "frame/scenes/scene_opening.h"
#include "master/quests/quest_families.h"
#include "quest/orders/order_view.h"
#include "quest/parts/order_row.h"
#include "quest/parts/quest_banners.h"
#include "roster/views/parts/amounts.h"
#include "roster/views/parts/reward_list.h"
#include "sound/se.h"
#include "state/economy/rewards.h"
#include "state/quest/quest_manager.h"
#include "state/quest/tally.h"
#include "state/quest_lookups.h"

namespace velden {

VELDEN_COMPONENT(QuestOrderDetailScreen, "QuestOrderDetailController")

void QuestOrderDetailScreen::Set(const Ref<QuestOrder>& order, const String& headLineText) {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  _order = order;
  _questInfo = QuestOfOrder(*order);
  if (!_questInfo) _questInfo = New<QuestOrder::QuestInfo>();
  OnClick(_toQuestButton, &QuestOrderDetailScreen::OnClickToQuestButton);

  _headLineText->text = headLineText;
  _descriptionText->text = Format("以下のクエストを{0}回クリアする。", order->targetClearNum);
  ShowQuest();
  _dropBonusText->text = OrderRateText(order->dropBonusRate);
  _proficiencyText->text = OrderRateText(order->proficiencyRate);
  _progressBar->Setup(order->clearNum, order->targetClearNum);
  Rewards rewards;
  rewards.AddAll(order->itemList);
  _rewardList->SetTitle("達成報酬");
  _rewardList->Set(rewards);
  if (int background = OrderBackgroundOf(*order); background > 0)
    _orderBackground->SetSpriteName(Format("questorder_detail_0{0}_bg", background));
}

void QuestOrderDetailScreen::ShowQuest() const {
  const QuestOrder::QuestInfo& quest = *_questInfo;
  auto category = static_cast<EnumQuestCategory>(_order->questCategory);
  auto node = QuestLookups::FindListedNode(QuestLookups::TabOfNode(category, quest.nodeId), category, quest.nodeId,
                                           /*onlyOpen=*/false);
  auto row = QuestFamily::Of(category).GetQuest(_order->questId);
  _questBanner->Set({.progress = quest.commonQuestInfo ? quest.commonQuestInfo : New<CommonQuestInfo>(_order->questId),
                     .category = category,
                     .chapterName = quest.displayNodeName,
                     .questName = quest.displayQuestName,
                     .stamina = row ? StaminaCostOf(*row) : StaminaCost{},
                     .combatPower = quest.recommendedCombatPower,
                     .hasMissions = row && IsId(row->MasterQuestMissionIds[0]),
                     .conditionId = quest.conditionId,
                     .hasProficiencyCampaign = QuestLookups::HasProficiencyCampaign(node, _order->questId)});
  _questBanner->SetRecommendedCombatPowerTextColor({1, 1, 1, 1});
  _questBanner->HideOrder();
  _questBanner->button().SetEnabled(false);
  _questBanner->PlayAnimation("Stay", /*withSound=*/false);

  String difficulty = OrderDifficultyText(*_order, quest);
  _difficultyText->text = difficulty;
  _difficultyBlock->SetActive(!difficulty.IsNullOrEmpty());
}

void QuestOrderDetailScreen::OnClickToQuestButton() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (std::exchange(_isToQuestButtonClicked, true)) return;
  auto category = static_cast<EnumQuestCategory>(_order->questCategory);
  if (category == EnumQuestCategory::BATTLE_ARENA_QUEST)
    return LoadScene(this, SceneName::BattleArena, {.isInHistory = true});
  if (category == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST)
    return LoadScene(this, SceneName::DodevoDidivaDisaster, {.isInHistory = true});
  QuestPlace place{.category = category,
                   .tab = QuestLookups::TabOfNode(category, _questInfo->nodeId),
                   .nodeId = _questInfo->nodeId,
                   .questId = _order->questId,
                   .depth = QuestPlace::DETAIL,
                   .backSkipsList = true};
  LoadScene(this, SceneName::QuestStorySelect, {.quest = place, .skipsNotices = true, .isInHistory = true});
}

}  // namespace velden
