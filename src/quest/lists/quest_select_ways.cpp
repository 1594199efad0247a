// Where a quest list leads: to a quest's detail, to more plays, and to its node's shop, gacha and missions.
#include "api/user/resource.h"
#include "basics/id.h"
#include "economy/recovery/add_plays_modal.h"
#include "economy/shop/shop_common.h"
#include "frame/menu/event_missions.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rows.h"
#include "quest/detail/quest_detail.h"
#include "quest/detail/scenario_detail.h"
#include "quest/lists/quest_select_screen.h"
#include "sound/se.h"
#include "state/quest/quest_manager.h"
#include "state/quest/quest_nodes.h"
#include "state/quest_lookups.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

template <class Detail>
Detail& FindOrCreate(Ptr<Detail>& detail) {
  if (!detail) detail = Templates::Create<Detail>(Detail::PREFAB);
  return *detail;
}

}  // namespace

void QuestSelectScreen::ShowToolRow() {
  const QuestNodeInfo& node = *_node;
  bool hasShop = IsId(node.NodeInfo->ShopId);
  bool hasGacha = IsId(node.NodeInfo->GachaId);
  bool hasMissions = !MissionTermId().IsNullOrEmpty(), countsPlays = node.HasCountedPlays();
  _toolRow->SetActive(hasShop || hasGacha || hasMissions || countsPlays);
  _shopButton->gameObject().SetActive(hasShop);
  _gachaButton->gameObject().SetActive(hasGacha);
  _missionButton->gameObject().SetActive(hasMissions);
  StartTask(ShowMissionBadge());
  _playCountBlock->SetActive(countsPlays);
  _playsCampaignMark->SetActive(QuestLookups::HasExtraPlaysCampaign(_node));
  if (!countsPlays) return;
  ShowPlays();
  _addPlaysButton->interactable = node.IsFirstQuestUnlocked() && node.IsOpenNode();
}

Task QuestSelectScreen::ShowMissionBadge() {
  _missionBadge->Set(/*isNew=*/false, 0);
  _missionBadge->Set(/*isNew=*/false, co_await CountMissionRewards(this, MissionTermId()));
}

// ---- the detail

Task QuestSelectScreen::OpenDetail(int index, Ref<QuestRow> row, bool backSkipsList) {
  _lastQuestId = row->Id;
  _backSkipsList = backSkipsList;
  if (row->QuestType == EnumQuestType::SCENARIO) FindOrCreate(_scenarioDetail).Set(_node, index);
  if (row->QuestType != EnumQuestType::BATTLE) co_return;
  co_await FindOrCreate(_battleDetail)
      .Show(_node, index, TicketOfQuest(*row), /*subjugationRequestRecord=*/nullptr, backSkipsList);
  // On the detail, the player may have changed the party and recovered plays.
  if (FreshNode() != _node) ShowFreshNode();
  _questList->ColorRecommendedPower();
}

bool QuestSelectScreen::IsDetailOpen() const {
  auto isShown = [](auto& detail) { return detail && detail->gameObject().activeSelf(); };
  return isShown(_battleDetail) || isShown(_scenarioDetail);
}

bool QuestSelectScreen::MayReopen(const ListedQuest& quest) const { return quest.lockText.IsNullOrEmpty(); }

void QuestSelectScreen::OpenDetailOf(const String& questId, bool backSkipsList) {
  const QuestNodeInfo& node = *_node;
  for (int i = 0; i < node.CommonQuestInfos.Count(); ++i) {
    const CommonQuestInfo& quest = *node.CommonQuestInfos[i];
    if (quest.MasterQuestId != questId || quest.IsLocked) continue;
    ListedQuest entry{_node, i, QuestFamily::Of(node.QuestCategory).GetQuest(quest.MasterQuestId)};
    if (!entry.row) return;
    SetLockAndPrice(entry);
    if (MayReopen(entry)) StartTask(OpenDetail(i, entry.row, backSkipsList));
    return;
  }
}

QuestPlace QuestSelectScreen::CurrentPlace() const {
  Ref<QuestNodeInfo> node = _node;
  if (IsNodeMode()) {
    auto& nodes = _category->NodeList;
    auto* ofTab = nodes.Find([this](auto& node) { return node->NodeInfo->DifficultyId == _shownDifficultyId; });
    node = ofTab ? *ofTab : nodes[0];
  }
  QuestPlace place{.category = node->QuestCategory, .tab = node->ListTab(), .nodeId = node->NodeInfo->Id};
  if (IsNodeMode()) {
    place.depth = QuestPlace::NODES;
    return place;
  }
  place.questId = _lastQuestId;
  if (IsDetailOpen()) {
    place.depth = QuestPlace::DETAIL;
    place.backSkipsList = _backSkipsList;
  }
  return place;
}

// ---- more plays

void QuestSelectScreen::ShowPlays() const {
  const CommonQuestNode& plays = *_node->NodeInfo;
  _playCount->Set(plays.PlaysLeft, plays.MaxPlays, "");
  _playCount->SetAddableCount(plays.AdditionsLeftToday());
}

Task QuestSelectScreen::AddPlays() {
  if (co_await OfferToAddPlays(_node)) ShowFreshNode();
}

void QuestSelectScreen::ShowFreshNode() {
  _node = FreshNode();
  ShowPlays();
  ListQuests(_shownDifficulty, /*resetsScroll=*/false);
}

Ref<QuestNodeInfo> QuestSelectScreen::FreshNode() const {
  auto fresh =
      QuestLookups::FindListedNode(_node->ListTab(), _node->QuestCategory, _node->NodeInfo->Id, /*onlyOpen=*/false);
  return fresh ? fresh : _node;
}

// ---- shop, gacha and missions

Task QuestSelectScreen::OnPressShop() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  const CommonQuestNode& node = *_node->NodeInfo;
  return ShopCommon::OpenShop(ShopMode::EXCHANGE, {.shopCategoryId = static_cast<EnumShopCategory>(node.ShopCategoryId),
                                                   .shopId = node.ShopId});
}

void QuestSelectScreen::OnPressGacha() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LoadScene(this, SceneName::Gacha, {.gachaId = _node->NodeInfo->GachaId, .isInHistory = true});
}

String QuestSelectScreen::MissionTermId() const {
  const QuestNodeInfo& node = *_node;
  auto group = QuestFamily::Of(node.QuestCategory).GetNodeGroup(node.NodeInfo->NodeGroupId);
  bool hasMissions = group && IsId(group->DestinationMissionLimitedTermId);
  return hasMissions ? group->DestinationMissionLimitedTermId : "";
}

void QuestSelectScreen::OnPressMission() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LoadScene(this, SceneName::GameMission, {.selected = MissionTermId(), .isInHistory = true});
}

}  // namespace velden
