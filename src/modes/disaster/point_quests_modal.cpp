#include "modes/disaster/point_quests_modal.h"

#include "api/quest/events.h"
#include "basics/id.h"
#include "basics/time_window.h"
#include "basics/utility.h"
#include "engine/objects/templates.h"
#include "frame/platform/web_view_manager.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "master/quests/quest_families.h"
#include "master/quests/quest_rows.h"
#include "master/tower/towers.h"
#include "sound/se.h"
#include "state/home/mission_info.h"
#include "state/modes/disaster.h"
#include "state/quest/quest_nodes.h"
#include "state/quest/quest_order.h"
#include "state/quest_lookups.h"
#include "state/quests_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(DisasterPointQuestsModal, "DodevoDidivaDisasterCertificationQuestModal")

namespace {

struct PointQuestKind {
  EnumQuestNodeAndGroupCategory nodeCategory;
  EnumQuestCategory category;
  const char* link;
  bool isGroup = false;
};
constexpr PointQuestKind PointQuestKinds[] = {
    {EnumQuestNodeAndGroupCategory::STORY_NODE, EnumQuestCategory::STORY_QUEST, "quest/story"},
    {EnumQuestNodeAndGroupCategory::EVENT_NODE, EnumQuestCategory::EVENT_QUEST, "quest/event"},
    {EnumQuestNodeAndGroupCategory::DAILY_NODE, EnumQuestCategory::DAILY_QUEST, "quest/daily"},
    {EnumQuestNodeAndGroupCategory::CHALLENGE_NODE, EnumQuestCategory::CHALLENGE_QUEST, "quest/challenge"},
    {EnumQuestNodeAndGroupCategory::COMMISSION_NODE, EnumQuestCategory::COMMISSION_QUEST, "quest/commission"},
    {EnumQuestNodeAndGroupCategory::BATTLE_ARENA_NODE, EnumQuestCategory::BATTLE_ARENA_QUEST, "battlearena"},
    {EnumQuestNodeAndGroupCategory::EVENT_NODE_GROUP, EnumQuestCategory::EVENT_QUEST, "quest/event", /*isGroup=*/true},
    {EnumQuestNodeAndGroupCategory::DAILY_NODE_GROUP, EnumQuestCategory::DAILY_QUEST, "quest/daily", /*isGroup=*/true},
    {EnumQuestNodeAndGroupCategory::CHALLENGE_NODE_GROUP, EnumQuestCategory::CHALLENGE_QUEST, "quest/challenge",
     /*isGroup=*/true},
    {EnumQuestNodeAndGroupCategory::DRAGON_HEAVEN_DISASTER_NODE, EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST,
     "dragonheavendisaster"},
};
const PointQuestKind* KindOf(EnumQuestNodeAndGroupCategory category) {
  auto* kind = std::ranges::find(PointQuestKinds, category, &PointQuestKind::nodeCategory);
  return kind == std::end(PointQuestKinds) ? nullptr : kind;
}

EnumQuestListTabType ListTabOfKind(const PointQuestKind& kind) {
  return kind.category == EnumQuestCategory::COMMISSION_QUEST ? EnumQuestListTabType::CHALLENGE : TabOf(kind.category);
}

String BannerPathOf(const PointQuestKind& kind, const String& id) {
  if (kind.isGroup) {
    auto group = QuestFamily::Of(kind.category).GetNodeGroup(id);
    return "UI/QuestEventBanner/" + (group ? group->ResourcePath : "");
  }
  QuestNodeInfo node{.QuestCategory = kind.category};
  node.NodeInfo->Id = id;
  return node.GetBannerPath(/*isLarge=*/false);
}

}  // namespace

bool PointQuest::IsOpen() const {
  if (!TimeWindow{StartAt, EndAt}.IsOpen()) return false;
  if (NodeAndGroupCategory == EnumQuestNodeAndGroupCategory::NONE) return true;
  return Node ? Node->IsOpenNode() : Entry && Entry->HasOpenNode();
}

// ---- the list

void DisasterPointQuestsModal::OpenFor(const Ref<QuestNodeInfo>& nodeInfo) {
  _node = nodeInfo;
  ListQuests();
  SetupOrderButton();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

void DisasterPointQuestsModal::ListQuests() {
  _quests.Clear();
  if (auto event = Disaster::EventOfNode(_node->NodeInfo->Id))
    for (auto& info : event->Record->ReferenceQuestInfosArray) AddQuest(*info);
  for (auto& banner : _bannerList->content->children()) banner->Destroy();
  for (auto& quest : _quests) AddBanner(quest);
}

// Leaves out quests that haven't begun, and duplicates.
void DisasterPointQuestsModal::AddQuest(const CommonEventDisasterReferenceQuestInfo& info) {
  auto category = static_cast<EnumQuestNodeAndGroupCategory>(info.NodeAndGroupCategory);
  auto quest =
      New<PointQuest>(nullptr, nullptr, info.NodeAndGroupId, info.TowerId, info.StartAt, info.EndAt, "", category);
  bool isListed = _quests.Any([&](auto& other) {
    return other->NodeAndGroupCategory == category && other->NodeAndGroupId == quest->NodeAndGroupId &&
           other->TowerId == quest->TowerId;
  });
  if (isListed || !TimeWindow{info.StartAt, info.EndAt}.HasBegun(Utility::GetServerTimeNow())) return;

  if (category == EnumQuestNodeAndGroupCategory::NONE) {
    if (!IsId(info.TowerId) || !MasterTower::Instance().ContainsKey(info.TowerId)) return;
    quest->BannerPath = TowerBanner::PICTURE;
    return _quests.Add(quest);
  }
  auto* kind = KindOf(category);
  if (!kind) return;
  EnumQuestListTabType tab = ListTabOfKind(*kind);
  quest->BannerPath = BannerPathOf(*kind, info.NodeAndGroupId);
  quest->Entry = kind->isGroup ? QuestLookups::FindGroup(tab, info.NodeAndGroupId, /*onlyOpen=*/false)
                               : QuestLookups::FindEntry(tab, kind->category, info.NodeAndGroupId, /*onlyOpen=*/false);
  if (quest->Entry && !kind->isGroup) quest->Node = quest->Entry->FindNode(kind->category, info.NodeAndGroupId);
  _quests.Add(quest);
}

void DisasterPointQuestsModal::AddBanner(const Ref<PointQuest>& quest) {
  GameObject* content = _bannerList->content.get();
  CategoryBanner* banner = nullptr;
  if (quest->NodeAndGroupCategory == EnumQuestNodeAndGroupCategory::NONE) {
    auto* tower = Templates::Create<TowerBanner>(TowerBanner::PREFAB, content);
    quest->IsOpen() ? tower->Set(quest->EndAt, quest->BannerPath) : tower->ShowNotHeld(quest->EndAt, quest->BannerPath);
    banner = tower;
  } else {
    banner = Templates::Create<CategoryBanner>(CategoryBanner::PREFAB, content);
    if (!quest->IsOpen())
      banner->ShowNotHeld(quest->EndAt, quest->BannerPath);
    else if (quest->Node)
      banner->Set(quest->Node);
    else
      banner->Set(quest->Entry);
  }
  banner->gameObject().name = Format("Quest{0}", _quests.FindIndex([&](auto& other) { return other == quest; }));
  banner->PlayAnimation("Stay");
  OnClick(&banner->button(), [this, quest] { return OnBannerClicked(quest); });
}

// ---- the ways out

Task DisasterPointQuestsModal::OnBannerClicked(Ref<PointQuest> quest) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (!quest->IsOpen()) {
    co_await TellAndWait(
        "クエスト受注可能期間終了",
        "選択したクエストは受注可能期間が終了しています。認定証獲得可能クエスト一覧を最新の状態に更新します。",
        Se::SND_SYSTEM_DECIDE, {.okText = "OK"});
    ListQuests();
    co_return;
  }
  WebViewManager::OpenLink(Format("{0}://{1}", WebViewManager::AppSchemeName, LinkPathOf(*quest)),
                           /*isFromBanner=*/true);
}

String DisasterPointQuestsModal::LinkPathOf(const PointQuest& quest) {
  auto* kind = KindOf(quest.NodeAndGroupCategory);
  if (!kind) return "tower";
  const QuestNodeInfo& node =
      quest.Node ? *quest.Node : **quest.Entry->NodeList.Find([](auto& each) { return each->IsOpenNode(); });
  bool isStory = kind->category == EnumQuestCategory::STORY_QUEST;
  if (isStory && node.CommonQuestInfos.Count() == 0) return kind->link;
  String path = Format("{0}?nodeid={1}", kind->link, node.NodeInfo->Id);
  return isStory ? Format("{0}&id={1}", path, node.CommonQuestInfos[0]->MasterQuestId) : path;
}

void DisasterPointQuestsModal::SetupOrderButton() {
  bool mayOpen = HaveOrdersOpened() && VeldenManager::state->quests->questOrderList.Count() > 0;
  _questOrderButton->gameObject().SetActive(mayOpen);
  if (!mayOpen) return;
  OnClick(_questOrderButton, &DisasterPointQuestsModal::OnQuestOrderButtonClicked);
  _orderBadge->Set(/*isNew=*/false, QuestOrder::CountReceivable());
}

void DisasterPointQuestsModal::OnQuestOrderButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  LoadScene(this, SceneName::QuestOrder, {.isInHistory = true, .fadeTime = FadeInOut::FADE_TIME::ULTRA_SHORT});
}

}  // namespace velden
