#include "quest/lists/quest_banner_list.h"

#include "basics/id.h"
#include "master/enums/items.h"
#include "master/items/tickets.h"
#include "master/quests/quest_families.h"
#include "quest/parts/quest_banners.h"
#include "state/holdings.h"
#include "state/quest/quest_nodes.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(QuestBannerList)

Ref<MasterItemQuestTicketRecord> TicketOfQuest(const QuestRow& row) {
  if (!IsId(row.MasterItemQuestTicketId)) return nullptr;
  return MasterItemQuestTicket::Instance().Get(row.MasterItemQuestTicketId);
}

namespace {

// Creates a banner of each kind when it is first needed, and shows only one at a time.
class QuestBannerCell : public ListCellOf<Ref<ListedQuest>> {
 public:
  Ptr<QuestBannerBase> banner;
  Ref<ListedQuest> quest;

  void ShowItem(const Ref<ListedQuest>& item) override {
    quest = item;
    const QuestRow& row = *item->row;
    auto info = item->node->CommonQuestInfos[item->index];
    if (row.QuestType == EnumQuestType::SCENARIO)
      ShowOnly(_scenario).Set(row, *info);
    else if (auto ticket = TicketOfQuest(row))
      ShowOnly(_ticketBattle)
          .Set(BattleBannerInfo::Of(item->node, info, row), row.QuestTicketCost,
               Holdings::GetItemAmount(EnumItemType::QUEST_TICKET, ticket->Id), *ticket);
    else
      ShowOnly(_battle).Set(BattleBannerInfo::Of(item->node, info, row), item->isFree);
    if (!item->lockText.IsNullOrEmpty()) banner->SetLock(/*isLocked=*/true, /*isTouchable=*/false, item->lockText);

    constexpr const char* Triggers[] = {"Stay", "In", "Wait"};  // by Entrance
    banner->gameObject().name = Format("Quest{0}", item->index);
    banner->PlayAnimation(Triggers[static_cast<int>(item->entrance)], /*withSound=*/false);
    if (item->hidesNewMark) banner->ShowNewMark(false);
  }

 private:
  template <class Banner>
  Banner& ShowOnly(Ptr<Banner>& wanted) {
    if (!wanted) {
      wanted = Templates::Create<Banner>(Banner::PREFAB, &gameObject());
      wanted->transform().Stretch(0, 0, MarksAbove, 0);
      OnClick(&wanted->button(), [this] { gameObject().GetInParents<QuestBannerList>()->onPressed.Invoke(*quest); });
    }
    if (banner && banner.get() != wanted.get()) banner->gameObject().SetActive(false);
    banner = wanted.get();
    banner->gameObject().SetActive(true);
    return *wanted;
  }

  static constexpr float MarksAbove = 20;
  Ptr<BattleQuestBanner> _battle;
  Ptr<TicketQuestBanner> _ticketBattle;
  Ptr<ScenarioQuestBanner> _scenario;
};

}  // namespace

void QuestBannerList::PrepareCell(GameObject& cell) { cell.GetOrAdd<QuestBannerCell>(); }

void QuestBannerList::Set(const List<Ref<ListedQuest>>& quests, bool resetsScroll) {
  _itemDataList = quests;
  _hasQueuedEntrances = true;
  if (resetsScroll)
    ShowFromIndex(std::max(NewestOpenIndex() - 1, 0));  // the next quest stands above it
  else
    RefreshItems();
  _onBelongings = {VeldenManager::state->onBelongings, [this] { RefreshItems(); }};
}

int QuestBannerList::NewestOpenIndex() const {
  return _itemDataList.FindIndex([](auto& quest) { return !quest->node->CommonQuestInfos[quest->index]->IsLocked; });
}

void QuestBannerList::PlayQueuedEntrances() {
  if (!std::exchange(_hasQueuedEntrances, false)) return;
  for (auto* cell : gameObject().GetInChildren<QuestBannerCell>())
    if (cell->quest && cell->quest->entrance == ListedQuest::Entrance::QUEUED)
      cell->banner->PlayAnimation("In", /*withSound=*/true);
  for (auto& quest : _itemDataList) quest->entrance = ListedQuest::Entrance::NONE;
}

void QuestBannerList::HideNewMarks() {
  for (auto& quest : _itemDataList) quest->hidesNewMark = true;
  for (auto* banner : gameObject().GetInChildren<QuestBannerBase>()) banner->ShowNewMark(false);
}

void QuestBannerList::ColorRecommendedPower() const {
  for (auto* banner : gameObject().GetInChildren<BattleBannerBase>()) banner->ColorRecommendedPower();
}

}  // namespace velden
