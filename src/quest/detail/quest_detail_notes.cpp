// What a quest's detail says beside its tabs: conditions, the client of a commission, the order, and bonuses.
#include "api/home/home.h"
#include "api/quest/quest_list.h"
#include "api/user/resource.h"
#include "basics/id.h"
#include "battle/terms/mission_rows.h"
#include "battle/terms/quest_notes.h"
#include "frame/kit/count_badge.h"
#include "master/battle/blocks.h"
#include "master/quests/commission_quests.h"
#include "master/quests/event_effects.h"
#include "master/quests/quest_conditions.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rules.h"
#include "master/rows_or_none.h"
#include "master/tavrins/tavrins.h"
#include "quest/detail/quest_detail.h"
#include "quest/parts/leading_enemy.h"
#include "state/economy/special_pass_common.h"
#include "state/home/mission_info.h"
#include "state/quest/event_effects.h"
#include "state/quest/quest_data.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/quest_order.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

void QuestDetailScreen::ShowConditions(std::uint32_t clearCondition) const {
  auto toClear = clearCondition ? MasterBattleClearConditionMessage::Instance().Get(clearCondition) : nullptr;
  String text = String("クリア条件・・・") + (toClear ? toClear->Description : "");
  auto toLose = RowsOrNone<MasterQuestCommonLoseCondition>(_quest->MasterQuestCommonLoseConditionId);
  for (int i = 0; i < toLose.Count(); ++i) {
    const char* number = toLose.Count() == 1 ? "　" : i == 0 ? "１" : "２";  // later ones are numbered "２", too
    text += Format("\n失敗条件{0}・・・{1}", number, toLose[i]->Text);
  }
  _conditionText->text = text;
}

// The arena's detail shows its rules on a page of their own.
void QuestDetailScreen::ShowTerms() const {
  String text = _lentParty ? "このクエストは、決まったパーティで戦います。\n" : "";
  if (!IsArena() && IsId(_quest->MasterQuestRuleSetId)) {
    text += RulesTitleOf(_quest->Category);
    for (auto& rule : BattleRulesOf(_quest->MasterQuestRuleSetId))
      text += Format("\n・{0}（{1}）", rule->EffectRow->Explanation, rule->TargetRow->Explanation);
  }
  _termsBlock->SetActive(!text.IsNullOrEmpty());
  _termsText->text = text.Trim();
}

void QuestDetailScreen::ShowGoals() {
  _goals->SetActive(IsId(_quest->MasterQuestMissionIds[0]));
  std::array isClear{_progress->IsMission1Clear, _progress->IsMission2Clear, _progress->IsMission3Clear};
  for (int i = 0; i < _mission.Count(); ++i) {
    _mission[i]->SetQuestMission(_quest->Category, _quest->MasterQuestMissionIds[i]);
    _mission[i]->ShowClearStar(isClear[i], /*isAnimated=*/false);
  }
}

void QuestDetailScreen::ShowLeader(const LeadingEnemy& leader) {
  if (auto background =
          leader.backgroundId.IsNullOrEmpty() ? nullptr : MasterBattleBackground::Instance().Get(leader.backgroundId)) {
    _placeImage->gameObject().SetActive(false);  // hidden until its own picture has loaded
    _placeSprite.Load(_placeImage, ResourceCommon::GetBackgroundGroundPath(background->Resource));
  }
  _leaderImage->gameObject().SetActive(false);
  if (leader.species)
    _leaderSprite.Load(_leaderImage, ResourceCommon::GetTavrinFull2DPath(leader.species->ResourceId,
                                                                         leader.species->MasterTavrinColorId));
}

void QuestDetailScreen::ShowCommission() {
  bool isCommission = _quest->Category == EnumQuestCategory::COMMISSION_QUEST;
  _commissionBlock->SetActive(isCommission);
  if (!isCommission) return;
  auto row = MasterQuestCommissionQuest::Instance().Get(_quest->Id);
  auto statement = MasterQuestCommissionStatement::Instance().Get(row->StatementId);
  _commissionText->text = statement ? statement->Statement : "";
  _clientSprite.Load(_commissionImage, row->ResourcePath);
}

// The button to the orders appears only when the beginner's missions are done.
void QuestDetailScreen::ShowOrder() const {
  auto order = QuestOrder::FindOrder(_quest->Id, static_cast<std::uint32_t>(_quest->Category));
  bool isUnfinished = order && !order->IsClear();
  _orderDescription->gameObject().SetActive(isUnfinished);
  if (isUnfinished) _orderDescription->Set(*order);

  bool isBeginner = bool(CurrentBeginnerMission());
  _orderBubble->SetActive(isUnfinished && !isBeginner);
  if (isUnfinished)
    _orderBubbleText->text = Format("オーダーあり！(あと<color=stressed>{0}</color>回)", order->Clears().Remaining());
  _orderButton->gameObject().SetActive(order && !order->isReceived && !isBeginner);
  ShowOrderBadge(QuestOrder::CountReceivable());
}

void QuestDetailScreen::ShowOrderBadge(std::uint32_t waiting) const {
  _orderBadge->gameObject().SetActive(waiting != 0);
  if (waiting) _orderBadge->Set(/*isNew=*/false, waiting);
}

void QuestDetailScreen::ShowSpecialPass() const {
  String text = "";
  CommonSpecialPassEffects effects = SpecialPassCommon::EffectsInForce();
  if (effects.ProficiencyRate)
    text += Format("タヴリン熟練度が<color=raised>{0}</color>倍\n", Rate::WithBonus(effects.ProficiencyRate).Text());
  if (effects.RewardRate)
    text += Format("ドロップ報酬＆クレル報酬が<color=raised>{0}</color>倍", Rate::WithBonus(effects.RewardRate).Text());
  _specialPassBlock->SetActive(!text.IsNullOrEmpty());
  _specialPassText->text = text.Trim();  // so that a single line is centered
}

void QuestDetailScreen::ShowAddedDropsNote() const {
  bool hasAddedDrops = !EventEffects::ItemsOfAddedDrops(_quest->Category, _quest->Id).IsNull();
  bool isEarned = hasAddedDrops &&
                  !EventEffects::EffectsForParty(_quest->Category, _node->NodeInfo->Id, VeldenManager::SelectedParty(),
                                                 EnumEventSpecialEffectCategory::ADD_DROP)
                       .IsNullOrEmpty();
  _earnedDropsNote->SetActive(isEarned);
  _missedDropsNote->SetActive(hasAddedDrops && !isEarned);
}

}  // namespace velden
