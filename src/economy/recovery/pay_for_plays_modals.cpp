#include "economy/recovery/pay_for_plays_modals.h"

#include "api/quest/quest_request.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/items.h"
#include "master/items/materials.h"
#include "sound/se.h"
#include "state/economy/zuve_points.h"
#include "state/holdings.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(AddPlaysWithTicketsModal, "RecoveryItemUseModalController")
VELDEN_COMPONENT(AddPlaysWithOrbsModal, "RecoveryOrbUseModalController")

void PayForPlaysModal::Initialize() {
  SetUsualCloseAction();
  OnClick(_useButton, &PayForPlaysModal::AddPlays);
}

void PayForPlaysModal::OpenFor(const Payment& payment, const Ref<QuestNodeInfo>& node) {
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  _payment = payment;
  _questNodeInfo = node;
  OpenWithTitle(IsArena(*node));

  const CommonQuestNode& counts = *node->NodeInfo;
  _additionsLeft = counts.AdditionsLeftToday();
  _countLabel->text = CountName();
  _countNowText->text = ToText(counts.PlaysLeft);
  _heldNowText->text = ToText(payment.held);
  _selector->Set(1, payment.price ? payment.held / payment.price : 0, counts.AddablePlays(),
                 [this](std::uint32_t count) { ChooseCount(count); });
  _selector->ShowRemaining("本日", _additionsLeft, "回");
  ChooseCount(1);
}

void PayForPlaysModal::ChooseCount(std::uint32_t count) {
  _chosenCount = count;
  std::uint32_t price = _payment.price * count;
  _countAfterText->text = ToText(_questNodeInfo->NodeInfo->PlaysLeft + count);
  _heldAfterText->text = ToText(std::int64_t{_payment.held} - price);
  ShowPrice(price);
}

Task PayForPlaysModal::AddPlays() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  std::uint32_t count = _chosenCount;
  Ref<CommonQuestNode> node = _questNodeInfo->NodeInfo;
  auto add = QuestRequest::BuyPlays(node->QuestCategory, node->Id, count, _payment.isItem);
  Refresh newCounts = Refresh()
                          .Then(QuestRequest::Lists())
                          .Resources({.BoxItem = true, .BoxEmblem = true, .GameMissionInfo = true, .NewPresent = true});
  TimeWindow openTime{node->StartDate, node->EndDate};
  RunOutcome outcome = co_await SendChange({add}, newCounts, Offer{.window = openTime});
  if (outcome.leadsToTitle) co_return;
  if (!outcome && !WereAdded(*node)) {
    // Plays that were paid for without an answer may have expired with their day, so the old amounts are no longer
    // right.
    if (!openTime.IsOpen() || Held() < _payment.held) ModalClose();
    co_return;
  }

  // A new quest list replaces this node. If none has come, the plays that were paid for must be added to the old one.
  node->PlaysLeft += count;
  node->AddedToday += count;

  PlaySe(Se::SND_SYSTEM_MONEY);
  SubScreen<PlaysAddedModal> result(PlaysAddedModal::PREFAB);
  result->Open(count, _additionsLeft - count, _isArena);
  co_await result.Closed();
  ModalClose();
}

// Perhaps only the answer of a failed call was lost. Then the plays have been paid for, and aren't offered again.
bool PayForPlaysModal::WereAdded(const CommonQuestNode& before) const {
  auto listed = QuestLookups::FindListedNode(static_cast<EnumQuestListTabType>(before.TabEnum),
                                             _questNodeInfo->QuestCategory, before.Id,
                                             /*onlyOpen=*/false);
  return listed && listed->NodeInfo->AddedToday > before.AddedToday;
}

void AddPlaysWithTicketsModal::Open(const String& itemId, std::uint32_t held, const Ref<QuestNodeInfo>& questNodeInfo) {
  _itemId = itemId;
  OpenFor({.isItem = true, .held = held, .price = 1}, questNodeInfo);
  _heldLabel->text = "所持数";
  auto ticket = MasterItemBuildupAdd::Instance().Get(itemId);
  if (!ticket) return;
  _itemNameText->text = ticket->DisplayName;
  _icon.Load(_itemImage, ResourceCommon::GetItemIconPath(EnumItemType::BUILDUP_ADD_ITEM, itemId));
}

std::uint32_t AddPlaysWithTicketsModal::Held() const {
  return Holdings::GetItemAmount(EnumItemType::BUILDUP_ADD_ITEM, _itemId);
}

void AddPlaysWithOrbsModal::Open(std::uint32_t held, std::uint32_t orbsPerPlay,
                                 const Ref<QuestNodeInfo>& questNodeInfo) {
  OpenFor({.held = held, .price = orbsPerPlay}, questNodeInfo);
  _descriptionText->text =
      Format("オーブを消費して{0}を追加します。\n1回の追加につき<color=stressed>{1}</color>オーブ消費します。",
             CountName(), orbsPerPlay);
  std::uint32_t bonus = ZuvePointCommon::BonusPercent();
  _zuvePointRateText->text = bonus ? Format("({0}%増量)", bonus) : "";
}

std::uint32_t AddPlaysWithOrbsModal::Held() const { return Holdings::AllOrbs(); }

void AddPlaysWithOrbsModal::ShowPrice(std::uint32_t price) {
  _zuvePointText->text = ToText(ZuvePointCommon::PointsFor(price));
}

}  // namespace velden
