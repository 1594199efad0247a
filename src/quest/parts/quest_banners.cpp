#include "quest/parts/quest_banners.h"

#include "api/party/party.h"
#include "basics/define.h"
#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/battle/blocks.h"
#include "master/battle/player_parties.h"
#include "master/enums/items.h"
#include "master/items/tickets.h"
#include "master/quests/event_quests.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_scenarios.h"
#include "master/riders/riders.h"
#include "master/rows_or_none.h"
#include "quest/parts/amounts.h"
#include "sound/se.h"
#include "state/holdings.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"
#include "state/roster/unit_stats.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(BattleQuestBanner)
VELDEN_COMPONENT(TicketQuestBanner)
VELDEN_COMPONENT(ScenarioQuestBanner)

namespace {

String ChapterNameOf(const QuestRow& row) {
  if (row.Category != EnumQuestCategory::STORY_QUEST) return QuestRow::None;
  auto chapter = QuestFamily::Of(row.Category).GetNode(row.MasterQuestNodeId);
  return chapter ? chapter->DisplayName : QuestRow::None;
}

}  // namespace

// ---- every quest

void QuestBannerBase::PlayAnimation(const String& triggerName, bool withSound) {
  _bannerAnimator->ResetTriggers();
  _bannerAnimator->SetTrigger(triggerName);
  _awaitsSound = withSound;
}

void QuestBannerBase::Update() {
  if (!_awaitsSound || !_bannerAnimator->IsIn("In") || _bannerAnimator->IsInTransition()) return;
  _awaitsSound = false;
  PlaySe(Se::SND_SYSTEM_INFOMENU);
}

void QuestBannerBase::SetNames(const String& chapterName, const String& questName) {
  _chapterNameBlock->SetActive(chapterName != QuestRow::None);
  _chapterNameText->text = chapterName;
  _questNameText->text = questName;
  _awaitsSound = false;
}

void QuestBannerBase::HideMarks() const {
  ShowMark(Mark::NONE);
  _orderMarks->ShowOrder(false);
  _orderMarks->ShowProficiencyCampaign(false);
}

void QuestBannerBase::ShowLockText(bool isLocked, const String& lockText) {
  _lockBlock->SetActive(isLocked);
  _lockText->text = lockText;
  _pointLock->gameObject().SetActive(false);
  SetNumbersVisible(!isLocked);
}

void QuestBannerBase::SetLock(bool isLocked, bool isTouchable, const String& lockText) {
  ShowLockText(isLocked, lockText);
  if (isLocked) HideMarks();
  button().interactable = isTouchable;
}

void QuestBannerBase::SetQuestLock(bool isLocked, EnumQuestCategory category, const String& questId,
                                   const String& conditionId) {
  SetLock(isLocked, !isLocked, isLocked ? ReleaseConditionLines(conditionId) : "");
  if (!isLocked || category != EnumQuestCategory::EVENT_QUEST) return;
  auto quest = MasterQuestEventQuest::Instance().Get(questId);
  if (!quest || !IsId(quest->ReleaseConditionPointId)) return;
  std::uint32_t total = Holdings::GetEventPointTotalAmount(quest->ReleaseConditionPointId);
  if (total >= quest->ReleaseConditionPointValue) return;
  _lockBlock->SetActive(false);
  _pointLock->gameObject().SetActive(true);
  _pointLock->Set(quest->ReleaseConditionPointId, total, quest->ReleaseConditionPointValue);
}

// ---- battles

BattleBannerInfo BattleBannerInfo::Of(const Ref<QuestNodeInfo>& node, const Ref<CommonQuestInfo>& quest,
                                      const QuestRow& row) {
  return {.progress = quest,
          .category = row.Category,
          .chapterName = ChapterNameOf(row),
          .questName = row.DisplayName,
          .stamina = StaminaCostOf(row),
          .combatPower = MasterBattleBlockSet::RecommendedPower(row.MasterBattleBlockSetId),
          .hasMissions = IsId(row.MasterQuestMissionIds[0]),
          .conditionId = row.MasterQuestCommonReleaseConditionId,
          .hasProficiencyCampaign = QuestLookups::HasProficiencyCampaign(node, row.Id)};
}

bool BattleBannerBase::HasOpenOrder(const String& questId, EnumQuestCategory category) {
  return QuestManager::OrderedPlaysLeft(questId, static_cast<std::uint32_t>(category)) > 0;
}

void BattleBannerBase::SetBattle(const BattleBannerInfo& info) {
  const CommonQuestInfo& quest = *info.progress;
  std::uint32_t clearsDue = info.stamina.orderPlays;
  SetNames(info.chapterName, info.questName);
  SetStamina(info.stamina);
  _combatPower = info.combatPower;
  _isPartyLent = bool(MasterBattlePlayerParty::LentFor(info.category, quest.MasterQuestId));
  _combatPowerText->text = ToText(_combatPower);
  ColorRecommendedPower();

  if (quest.IsEveryMissionClear() || (quest.IsClear && !info.hasMissions))
    ShowMark(Mark::COMPLETE);
  else if (quest.IsClear)
    ShowMark(Mark::CLEAR);
  else
    ShowMark(quest.IsNew ? Mark::NEW : Mark::NONE);
  _orderMarks->ShowOrder(clearsDue > 0);
  if (clearsDue > 0) _orderDetailText->text = Format("オーダーあり！(あと<color=stressed>{0}</color>回)", clearsDue);
  _orderMarks->ShowProficiencyCampaign(info.hasProficiencyCampaign);
  SetMissions(info);
  SetQuestLock(quest.IsLocked, info.category, quest.MasterQuestId, info.conditionId);
}

void BattleBannerBase::SetStamina(const StaminaCost& cost) const {
  bool isReduced = cost.IsReduced();
  _staminaBlock->SetActive(!isReduced);
  _reducedStamina->SetActive(isReduced);
  _campaignStaminaIcon->SetActive(isReduced);
  _staminaText->text = _campaignBeforeStaminaText->text = ToText(cost.full);
  _reducedStaminaText->text = ToText(cost.Now());
  _campaignStaminaDescriptionText->text = cost.ReductionText();
}

void BattleBannerBase::SetMissions(const BattleBannerInfo& info) {
  const CommonQuestInfo& quest = *info.progress;
  _missionBlock->SetActive(info.hasMissions && !quest.IsLocked);
  if (!info.hasMissions) return;
  const bool isClear[] = {quest.IsMission1Clear, quest.IsMission2Clear, quest.IsMission3Clear};
  for (int i = 0; i < QuestManager::MaxMissionNum; ++i)
    _clearMissionIcons[i]->SetSpriteName(isClear[i] ? "ico_misson_clear" : "ico_misson_notclear");
}

void BattleBannerBase::ColorRecommendedPower() {
  bool isTooWeak =
      !_isPartyLent && UnitStats::GetCombatPower(VeldenManager::SelectedParty()->TagListArray) < _combatPower;
  SetRecommendedCombatPowerTextColor(ColorOfAmount(!isTooWeak));
}

void BattleBannerBase::HideOrder() const { _orderMarks->ShowOrder(false); }

void BattleQuestBanner::Set(const BattleBannerInfo& info, bool isFree) {
  SetBattle(info);
  _freePlayMark->SetActive(isFree);
}

void BattleQuestBanner::SetLock(bool isLocked, bool isTouchable, const String& lockText, bool isFree) {
  SetLock(isLocked, isTouchable, lockText);
  _freePlayMark->SetActive(isFree);
}

void TicketQuestBanner::Set(const BattleBannerInfo& info, std::uint32_t ticketCost, std::uint32_t heldTickets,
                            const MasterItemQuestTicketRecord& ticketRecord) {
  _ticketName->text = ticketRecord.DisplayName;
  Color color = ColorOfAmount(heldTickets >= ticketCost);
  _ticketCost->color = color;
  _ticketNum->color = color;
  _ticketCost->text = ToText(ticketCost);
  _ticketNum->text = TextOfTickets(heldTickets);
  SetBattle(info);
  _icon.Load(_ticketIcon, ResourceCommon::GetItemIconPath(EnumItemType::QUEST_TICKET, ticketRecord.Id));
}

// ---- scenarios

void ScenarioQuestBanner::Set(EnumQuestCategory category, const String& questId) {
  if (auto row = QuestFamily::Of(category).GetQuest(questId)) return Set(*row, {.MasterQuestId = questId});
  SetNames(QuestRow::None, "");
}

void ScenarioQuestBanner::Set(const QuestRow& row, const CommonQuestInfo& progress) {
  SetNames(ChapterNameOf(row), row.DisplayName);
  if (progress.IsClear)
    ShowMark(Mark::COMPLETE);
  else
    ShowMark(progress.IsNew ? Mark::NEW : Mark::NONE);
  SetQuestLock(progress.IsLocked, row.Category, row.Id, row.MasterQuestCommonReleaseConditionId);

  _bannerBackground->gameObject().SetActive(false);
  _bannerCharacterImage->gameObject().SetActive(false);
  _background.Load(_bannerBackground, row.ResourcePath);
  _character.Cancel();
  auto scenario = MasterQuestScenario::Instance().Get(row.MasterQuestScenarioId);
  if (auto rider = scenario ? RowOf<MasterRiderCategory>(scenario->ScenarioRiderId1) : nullptr)
    _character.Load(_bannerCharacterImage, ResourceCommon::GetRiderFaceIconPath(rider));
}

}  // namespace velden
