// The player's lists of quests, and buying more plays of a node.
#include "api/quest/arena_battle.h"
#include "api/quest/campaigns.h"
#include "api/quest/events.h"
#include "api/quest/play_counts.h"
#include "api/quest/quest_list.h"
#include "basics/id.h"
#include "master/enums/yes_or_no.h"
#include "master/quests/commission_quests.h"
#include "master/quests/event_points.h"
#include "master/quests/story_quests.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/player/progress.h"
#include "sandbox/player/zuve.h"
#include "sandbox/rule.h"
#include "sandbox/rules/settlement.h"

namespace velden::sandbox {
namespace {

// No dates if the quest is always open and the player `hasQuestsWithoutDates`.
TimeWindow WindowAsTold(const Player& player, const TimeWindow& window) {
  return player.hasQuestsWithoutDates && window == Current(Period::EVER) ? TimeWindow{} : window;
}

// A cleared quest that has fewer than three missions counts the missing ones as cleared.
CommonQuestInfo QuestView(const Player& player, const QuestRow& quest) {
  TimeWindow window = WindowOf(quest);
  bool isArena = quest.Category == EnumQuestCategory::BATTLE_ARENA_QUEST;
  if (isArena) window.end = TournamentOf(quest.MasterQuestNodeId).resultsUntil;  // its scores can be seen until then
  auto clear = FindClearedQuest(player, quest.Category, quest.Id);
  auto isDone = [&](int i) { return clear && (clear->missions >> i & 1 || !IsId(quest.MasterQuestMissionIds[i])); };
  window = WindowAsTold(player, window);
  bool isUnlocked = IsUnlocked(player, quest);
  auto score = isArena ? BestScoreOf(ArenaRunIn(player, TournamentOf(quest.MasterQuestNodeId)), quest.Id) : nullptr;
  bool isClear = IsWon(player, quest);
  return {.MasterQuestId = quest.Id,
          .IsNew = isUnlocked && !isClear,
          .IsClear = isClear,
          .IsLocked = !isUnlocked,
          .IsMission1Clear = isDone(0),
          .IsMission2Clear = isDone(1),
          .IsMission3Clear = isDone(2),
          .Score = score ? score->TotalScore : 0,
          .TavrinProficiencyExp = ProficiencyOf(quest),
          .OwnStartDate = window.start,
          .OwnEndDate = window.end};
}

// The story shows only what has opened. Other lists show the rest as locked, and the disasters also show what is over.
CommonQuestNode NodeView(const Player& player, EnumQuestCategory category, const QuestNodeRow& node) {
  bool isDisaster = category == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST;
  NodeDates dates = DatesOf(category, node);
  if (dates.open == Current(Period::EVER) && player.hasQuestsWithoutDates) dates = {};
  PlayQuota plays = PlaysOf(player, category, node);
  CommonQuestNode view{.Id = node.Id,
                       .TabEnum = ListTabOf(category),
                       .QuestCategory = Number(category),
                       .AnnouncedDate = dates.announced,
                       .StartDate = dates.open.start,
                       .EndDate = dates.open.end,
                       .ResultsEndDate = dates.listedUntil,
                       .PlaysLeft = plays.remaining,
                       .MaxPlays = plays.max,
                       .AddedToday = plays.boughtToday,
                       .MaxAddedToday = plays.maxBoughtToday,
                       .AddOrbEnable = node.AddOrbEnable,
                       .AddPrice = plays.price,
                       .NodeGroupId = node.MasterQuestNodeGroupId,
                       .DifficultyId = NoId,
                       .ShopCategoryId = node.ShopCategoryId,
                       .ShopId = node.ShopId,
                       .GachaId = node.GachaId,
                       .IsLocked = !IsUnlocked(player, category, node),
                       .IsAlwaysListed = node.WeekdayType != 0 || isDisaster,
                       .QuestListArray = Array<Ref<CommonQuestInfo>>::Empty()};
  for (auto& quest : QuestFamily::Of(category).GetQuestsOfNode(node.Id))
    if (category != EnumQuestCategory::STORY_QUEST || IsUnlocked(player, *quest))
      Append(view.QuestListArray, QuestView(player, *quest));
  view.IsNew = !view.IsLocked && view.QuestListArray.Any([](auto& quest) { return quest->IsNew; });
  return view;
}

Array<Ref<CommonQuestNode>> NodeViews(const Player& player, EnumQuestCategory category) {
  auto nodes = QuestFamily::Of(category).GetNodes();
  auto views = Array<Ref<CommonQuestNode>>::Empty();
  for (auto& node : nodes)
    if (auto view = NodeView(player, category, *node); view.QuestListArray.Count()) Append(views, view);
  return views;
}

void AppendGroups(const Player& player, EnumQuestCategory category, Array<Ref<CommonQuestNodeGroup>>& groups) {
  auto own = Array<Ref<CommonQuestNodeGroup>>::Empty();
  for (auto& node : NodeViews(player, category)) {
    if (!FindById(own, &CommonQuestNodeGroup::Id, node->NodeGroupId)) {
      auto row = QuestFamily::Of(category).GetNodeGroup(node->NodeGroupId);
      bool isLocked = row && !MeetsReleaseCondition(player, row->MasterQuestCommonReleaseConditionId);
      Append(own, {.Id = node->NodeGroupId,
                   .TabEnum = ListTabOf(category),
                   .QuestCategory = Number(category),
                   .IsLocked = isLocked});
    }
    Append(FindById(own, &CommonQuestNodeGroup::Id, node->NodeGroupId)->NodeListArray, *node);
  }
  for (auto& group : own) Append(groups, *group);
}

}  // namespace

VELDEN_RULE(QuestList) {
  using enum EnumQuestCategory;
  out.StoryNodeListArray = NodeViews(player, STORY_QUEST);
  for (auto& chapter : out.StoryNodeListArray)
    chapter->NodeGroupId = MasterQuestStoryChapter::Instance().Get(chapter->Id)->MasterQuestStoryPartId;

  for (auto category : {EVENT_QUEST, DAILY_QUEST, CHALLENGE_QUEST})
    AppendGroups(player, category, out.NormalNodeListArray);

  out.CommissionTabEnum = ListTabOf(COMMISSION_QUEST);
  out.CommissionNodeListArray = NodeViews(player, COMMISSION_QUEST);
  for (auto& node : out.CommissionNodeListArray)
    node->DifficultyId = MasterQuestCommissionNode::Instance().Get(node->Id)->MasterQuestCommissionDifficultyId;
  for (auto& difficulty : MasterQuestCommissionDifficulty::Instance().Records())
    Append(out.CommissionStateListArray, {difficulty.Id, !IsDifficultyOpen(player, difficulty.Id)});

  auto none = Array<Ref<CommonQuestNode>>::Empty();
  out.BattleArenaNodeListArray = IsContentOpen(player, "闘技場") ? NodeViews(player, BATTLE_ARENA_QUEST) : none;
  out.DisasterNodeListArray = IsContentOpen(player, "龍天災") ? NodeViews(player, DRAGON_HEAVEN_DISASTER_QUEST) : none;
}

VELDEN_RULE(CampaignList) {
  TimeWindow month = Current(Period::MONTH);
  Append(out.StaminaCampaignsArray, {Number(EnumCampaignQuestTargetIdType::QUEST_NODE),
                                     Number(EnumQuestCategory::EVENT_QUEST), HalfStaminaNode, month.start, month.end});
  Append(out.ProficiencyCampaignsArray,
         {Number(EnumCampaignQuestTargetIdType::QUEST_NODE), Number(EnumQuestCategory::CHALLENGE_QUEST),
          ProficiencyCampaignNode, ProficiencyCampaignRate, month.start, month.end});
}

VELDEN_RULE(QuestBuildupAdd) {
  auto category = static_cast<EnumQuestCategory>(in.QuestCategory);
  auto node = QuestFamily::Of(category).GetNode(in.NodeId);
  RequireOpen(WindowOf(category, *node));
  Require(in.PaysWithItems || node->AddOrbEnable != Number(YesOrNo::NO), "オーブでは回復できません。");
  AddPlays(player, category, *node, in.Count);
  PayAndEarnZuve(player, {in.PaysWithItems ? Item{EnumItemType::BUILDUP_ADD_ITEM, node->TargetBuildupItemId, in.Count}
                                           : Orbs(PlaysOf(player, category, *node).price * in.Count)});
}

VELDEN_RULE(EventPointTotalList) {
  for (auto& point : MasterEventPoint::Instance().Records())
    if (std::uint32_t total = player.Count("points/" + point.Id))
      Append(out.EventPointTotalListArray, {point.Id, total});
}

}  // namespace velden::sandbox
