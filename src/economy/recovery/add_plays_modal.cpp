#include "economy/recovery/add_plays_modal.h"

#include "basics/id.h"
#include "economy/stamina/parts/recovery_line.h"
#include "frame/scenes/day_change.h"
#include "frame/screens/sub_screen.h"
#include "frame/screens/ui_utility.h"
#include "master/enums/items.h"
#include "master/enums/yes_or_no.h"
#include "master/items/materials.h"
#include "master/quests/quest_families.h"
#include "sound/se.h"
#include "state/holdings.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(AddPlaysModal, "RecoveryItemListModalController")

TaskOf<bool> OfferToAddPlays(Ref<QuestNodeInfo> node) {
  if (TellIfNewDay()) co_return false;
  if (!node->NodeInfo->AdditionsLeftToday()) {
    SubScreen<NoMorePlaysModal> notice(NoMorePlaysModal::PREFAB);
    notice->Open(node->QuestCategory == EnumQuestCategory::BATTLE_ARENA_QUEST);
    co_await notice.Closed();
    co_return false;
  }
  SubScreen<AddPlaysModal> ways(AddPlaysModal::PREFAB);
  ways->Open(node);
  co_return co_await ways.Result();
}

AddPlaysModal::AddPlaysModal() = default;

void AddPlaysModal::Open(const Ref<QuestNodeInfo>& questNodeInfo) {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  _questNodeInfo = questNodeInfo;
  _addedBefore = questNodeInfo->NodeInfo->AddedToday;
  OpenWithTitle(IsArena(*questNodeInfo));
  ShowCounts();
  SetLines();
}

bool AddPlaysModal::OffersOrbs() const {
  EnumQuestCategory category = _questNodeInfo->QuestCategory;
  if (!_isArena && category != EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST) return true;
  auto row = QuestFamily::Of(category).GetNode(_questNodeInfo->NodeInfo->Id);
  return row && static_cast<YesOrNo>(row->AddOrbEnable) == YesOrNo::YES;
}

void AddPlaysModal::ShowOrbs() const { _orbAmountText->text = UiUtility::OrbText(Holdings::AllOrbs()); }

void AddPlaysModal::ShowCounts() const {
  const CommonQuestNode& node = *_questNodeInfo->NodeInfo;
  _playCountLabel->text = _isArena ? "挑戦可能回数" : "受注可能回数";
  _playCountText->text = ToText(node.PlaysLeft);
  _playMaxText->text = ToText(node.MaxPlays);
  _addRemainText->text = ToText(node.AdditionsLeftToday());

  if (!_isArena && !node.MaxPlays) {
    _precautionTitle->text = "受注するには";
    _precautionText->text = HowToGetRequests;
    return;
  }
  const char* play = _isArena ? "挑戦" : "受注";
  bool isFull = node.MaxPlays && node.PlaysLeft >= node.MaxPlays && node.AdditionsLeftToday();
  String whyNotNow =
      isFull ? Format("いまは上限まで残っています。\n{0}すると、また追加できます。\n", play) : String("");
  _precautionTitle->text = Format("{0}についての注意", CountName());
  _precautionText->text = Format(
      "{0}{1}は、毎日5時にリセットされます。\n{2}アイテムで追加した{3}回数であっても\n持ち越すことができません。\n"
      "ご注意ください。",
      whyNotNow, CountName(), OffersOrbs() ? "オーブや" : "", play);
}

void AddPlaysModal::SetLines() {
  _orbAmountBlock->SetActive(OffersOrbs());
  _orbLine->gameObject().SetActive(OffersOrbs());
  if (OffersOrbs()) _orbLine->Set(EnumItemType::ORB, "FREE", _questNodeInfo);
  ShowOrbs();
  _onBelongings = {VeldenManager::state->onBelongings, [this] { ShowOrbs(); }};

  String ticketId = QuestManager::ItemThatAddsPlays(_questNodeInfo);
  bool hasTicket = IsId(ticketId) && MasterItemBuildupAdd::Instance().ContainsKey(ticketId);
  _ticketLine->gameObject().SetActive(hasTicket);
  if (hasTicket) _ticketLine->Set(EnumItemType::BUILDUP_ADD_ITEM, ticketId, _questNodeInfo);
}

// Each answer of the quest list replaces the node. Without an answer, the old node has the plays that were paid for.
void AddPlaysModal::UpdateFrame() {
  PlaysModal::UpdateFrame();
  if (!_questNodeInfo) return;
  const CommonQuestNode& node = *_questNodeInfo->NodeInfo;
  auto fresh = QuestLookups::FindListedNode(static_cast<EnumQuestListTabType>(node.TabEnum),
                                            _questNodeInfo->QuestCategory, node.Id, /*onlyOpen=*/false);
  if (fresh && fresh != _questNodeInfo) {
    _questNodeInfo = fresh;
    for (auto* line : {&_orbLine, &_ticketLine}) (*line)->UpdateQuestNodeInfo(fresh);
  }
  ShowCounts();
  *result = _questNodeInfo->NodeInfo->AddedToday > _addedBefore;
}

}  // namespace velden
