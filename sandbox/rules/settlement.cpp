#include "sandbox/rules/settlement.h"

#include "api/quest/battle_rewards.h"
#include "api/shared/content_release.h"
#include "basics/id.h"
#include "engine/values/rate.h"
#include "master/battle/blocks.h"
#include "master/battle/enemies.h"
#include "master/quests/quest_rows.h"
#include "master/rows_or_none.h"
#include "master/tavrins/tavrins.h"
#include "net/api_registry.h"
#include "sandbox/blank_record.h"
#include "sandbox/player/deeds.h"
#include "sandbox/player/disaster_run.h"
#include "sandbox/player/progress.h"
#include "sandbox/player/roster.h"
#include "sandbox/player/special_passes.h"
#include "sandbox/rules/arena.h"
#include "sandbox/rules/disasters.h"
#include "sandbox/rules/events.h"
#include "sandbox/rules/orders.h"
#include "sandbox/rules/shops.h"
#include "sandbox/rules/user.h"
#include "state/economy/rewards.h"
#include "state/roster/growth_rules.h"
#include "state/roster/unit_stats.h"

namespace velden::sandbox {
namespace {

constexpr int MissionCount = 3;

std::uint32_t MissionBitsOf(const QuestRow& quest) {
  std::uint32_t bits = 0;
  for (int i = 0; i < MissionCount; ++i) bits |= IsId(quest.MasterQuestMissionIds[i]) << i;
  return bits;
}

Ref<CommonQuestMissionInfo> MissionStates(const QuestRow& quest, std::uint32_t before, std::uint32_t after) {
  auto stateOf = [&](std::uint32_t bits) {
    using enum EnumQuestMissionState;
    return Number(!bits || (after & bits) != bits ? NONE : (before & bits) == bits ? CLEARED : NOW_CLEAR);
  };
  return New<CommonQuestMissionInfo>(stateOf(1), stateOf(2), stateOf(4), stateOf(MissionBitsOf(quest)));
}

// Gives the items to the player, and adds them to one of the answer's lists.
void GiveAndList(Player& player, const Items& items, Array<Ref<CommonQuestRewardListContent>>& list,
                 OutputQuestBattleEnd& out) {
  for (auto& got : player.Give(items)) {
    Append(list, {got->ItemType, got->ItemId, got->Amount});
    if (got->ItemType != Number(EnumItemType::TAVRIN_EGG) || !got->IsNew) continue;
    List<String> eggs(out.NewEggIdsArray);
    eggs.Add(got->ItemId);
    out.NewEggIdsArray = eggs.ToArray();
  }
}

// One row of each table of the quest's groups, all equally likely; and a disaster's certificates.
Items DrawDrops(Player& player, const QuestRow& quest) {
  const QuestFamily& family = QuestFamily::Of(quest.Category);
  Items drops;
  for (const String& group : {quest.MasterRewardRandomGroupId1, quest.MasterRewardRandomGroupId2})
    for (const String& table : family.DropTablesOf(group))
      if (auto rows = family.PossibleDrops(table); rows.Count())
        drops.push_back(ItemOf(*rows[player.Draw(rows.Count())]));
  for (const Item& certificate : CertificatesFor(player, quest)) drops.push_back(certificate);
  return drops;
}

// What a bonus per 10,000 adds to the drops of all plays. Most are single items, so a fraction is the chance of one
// more.
Items DrawExtras(Player& player, const Rewards& drops, std::uint32_t bonus) {
  Items extras = ItemsOf(drops.Items());
  for (Item& extra : extras) {
    std::uint64_t share = std::uint64_t{extra.amount} * bonus, fraction = share % Rate::Whole;
    extra.amount = static_cast<std::uint32_t>(share / Rate::Whole) + (fraction && player.Draw(Rate::Whole) < fraction);
  }
  return extras;
}

// The drops of all plays, one entry for each item, with what events, an order and passes add.
void GiveDrops(Player& player, const QuestRow& quest, const Win& win, const OrderBonus& order,
               OutputQuestBattleEnd& out) {
  TagEffects effects = EventEffectsOn(player, win.party, quest);
  Rewards drawnWithEvents, drawn, drawnForOrder, added, addedForOrder;
  for (std::uint32_t play = 0; play < win.times; ++play) {
    bool isForOrder = play < order.plays;
    for (const Item& drop : DrawDrops(player, quest)) {
      drawnWithEvents.Add(drop.type, drop.id, Rate::WithBonus(PointIncreaseOf(effects, drop)).CeilOf(drop.amount));
      drawn.Add(drop.type, drop.id, drop.amount);
      if (isForOrder) drawnForOrder.Add(drop.type, drop.id, drop.amount);
    }
    for (const Item& drop : AddedDrops(effects, quest)) {
      added.Add(drop.type, drop.id, drop.amount);
      if (isForOrder) addedForOrder.Add(drop.type, drop.id, drop.amount);
    }
  }
  CommonQuestRewardInfo& rewards = *out.RewardInfo;
  GiveAndList(player, ItemsOf(drawnWithEvents.Items()), rewards.RewardRandomListArray, out);
  GiveAndList(player, ItemsOf(added.Items()), rewards.RewardAdditionalListArray, out);
  GiveAndList(player, DrawExtras(player, drawnForOrder, order.Bonus()), rewards.OrderRewardRandomListArray, out);
  GiveAndList(player, DrawExtras(player, addedForOrder, order.Bonus()), rewards.OrderRewardAdditionalListArray, out);
  std::uint32_t passBonus = SpecialPassEffectsOf(player).RewardRate;
  GiveAndList(player, DrawExtras(player, drawn, passBonus), rewards.SpecialPassRewardRandomListArray, out);
  GiveAndList(player, DrawExtras(player, added, passBonus), rewards.SpecialPassRewardAdditionalListArray, out);
  for (auto& drop : out.RewardInfo->RewardRandomListArray) {
    drop->Value = PointIncreaseOf(effects, ItemOf(*drop));
    drop->IsSpecial = drop->Value > 0;
  }
}

// The rewards for bosses, and for rare enemies in a wave that was drawn.
void GiveDefeatRewards(Player& player, const QuestRow& quest, const Win& win, OutputQuestBattleEnd& out) {
  Rewards rewards;
  auto add = [&](const String& block, std::uint32_t times) {
    for (auto& enemy : RowsOrNone<MasterBattleEnemyDefeatReward>(block))
      for (auto& item : RowsOrNone<MasterBattleEnemyDefeatRewardItem>(enemy->RewardItem))
        rewards.Add(static_cast<EnumItemType>(item->ItemType), item->ItemId, item->Amount * times);
  };
  if (win.blocks.IsNull())
    for (auto& wave : RowsOrNone<MasterBattleBlockSet>(quest.MasterBattleBlockSetId)) add(wave->Block, win.times);
  else
    for (auto& block : win.blocks) add(block->MasterBattleBlockId, 1);
  GiveAndList(player, ItemsOf(rewards.Items()), out.RewardInfo->EnemyDefeatRewardListArray, out);
}

// The client finds these rewards in its tables: the answer has only the missions' states.
void GiveMissionRewards(Player& player, const QuestRow& quest, const CommonQuestMissionInfo& states) {
  const QuestFamily& family = QuestFamily::Of(quest.Category);
  auto rewards = family.GetMissionReward(quest.MasterQuestMissionRewardId);
  if (!rewards) return;
  auto giveIfNew = [&](std::uint32_t state, const String& id) {
    if (state == Number(EnumQuestMissionState::NOW_CLEAR)) player.Give(ItemsOf(family.FixedRewards(id)));
  };
  giveIfNew(states.Mission1State, rewards->MasterQuestMissionRewardIds[0]);
  giveIfNew(states.Mission2State, rewards->MasterQuestMissionRewardIds[1]);
  giveIfNew(states.Mission3State, rewards->MasterQuestMissionRewardIds[2]);
  giveIfNew(states.CompleteState, rewards->MasterQuestMissionCompleteRewardId);
}

bool IsInProficiencyCampaign(const QuestRow& quest) {
  return quest.Category == EnumQuestCategory::CHALLENGE_QUEST && quest.MasterQuestNodeId == ProficiencyCampaignNode;
}

}  // namespace

std::uint32_t ProficiencyOf(const QuestRow& quest) {
  return IsInProficiencyCampaign(quest) ? Rate{ProficiencyCampaignRate}.Of(quest.TavrinProficiencyExp)
                                        : quest.TavrinProficiencyExp;
}

Ref<CommonQuestMissionInfo> MissionsOf(const Player& player, const QuestRow& quest) {
  auto clear = FindClearedQuest(player, quest.Category, quest.Id);
  std::uint32_t achieved = clear ? clear->missions : 0;
  return MissionStates(quest, achieved, achieved);
}

void RaiseProficiency(Player& player, const QuestRow& quest, const Win& win, const OrderBonus& order,
                      ProficiencyGains& gains, CommonProficiencyCapRise& cap) {
  using Gain = CommonQuestTavrinProficiencyInfo;
  std::uint32_t limitBefore = CommonProficiencyLimit(player);
  std::uint32_t passRate = SpecialPassEffectsOf(player).ProficiencyRate;
  bool areAllStanding = win.standingTavrins.IsNull();
  auto standing = areAllStanding ? nullptr : List<String>(win.standingTavrins);  // two riders may have the same tavrin
  for (auto& tag : win.party ? win.party->tags : Records<Tag>::Empty()) {
    if (!IsId(tag->tavrin)) continue;
    String species = UnitStats::ProficiencySpeciesOf(MasterTavrin::Instance().Get(tag->tavrin)->MasterTavrinCategoryId);
    auto found = FindById(gains, &Gain::MasterTavrinCategoryId, species);
    Gain& gain =
        found ? *found
              : Append(gains, {.MasterTavrinCategoryId = species,
                               .SpecialPassEffect = static_cast<std::uint32_t>(Rate::WithBonus(passRate).value)});
    gain.TavrinCount += areAllStanding || standing.Remove(tag->tavrin);
  }
  for (auto& gain : gains) {
    gain->BeforeExp = ProficiencyView(player, gain->MasterTavrinCategoryId).Exp;
    if (IsInProficiencyCampaign(quest)) gain->CampaignEffect = ProficiencyCampaignRate;
    gain->OrderEffect = order.rate;
    gain->OrderRemainNum = order.plays ? order.clearsDue - order.plays + 1 : 0;  // including the last of these plays
  }
  // Play by play, since the common limit may rise on the way. Results show campaign, pass and order as factors, so each
  // one multiplies the result of those before it. For drops and Kurel they list each share separately, so there each
  // bonus is a share of the base amount.
  for (std::uint32_t play = 0; play < win.times; ++play) {
    for (auto& gain : gains) {
      std::uint32_t exp = ProficiencyOf(quest) * gain->TavrinCount;
      exp += ExtraAtRate(exp, passRate);
      if (play < order.plays) exp += ExtraAtRate(exp, order.Bonus());
      GiveProficiency(player, gain->MasterTavrinCategoryId, exp);
    }
  }
  for (auto& gain : gains) {
    const String& species = gain->MasterTavrinCategoryId;
    gain->AfterExp = ProficiencyView(player, species).Exp;
    gain->BeforeLevel = GrowthRules::ProficiencyLevelFor(species, gain->BeforeExp);
    gain->AfterLevel = GrowthRules::ProficiencyLevelFor(species, gain->AfterExp);
  }
  std::uint32_t limit = CommonProficiencyLimit(player);
  if (limit > limitBefore && !player.unseenRiseFrom) player.unseenRiseFrom = limitBefore;
  cap = {limit > limitBefore, limitBefore, limit};
}

Ref<OutputQuestBattleEnd> SettleWin(Player& player, const QuestRow& quest, const Win& win) {
  Ref<void> blank = BlankRecord(*FindApiCall(InputQuestBattleEnd::Endpoint)->output);
  auto& out = *static_cast<OutputQuestBattleEnd*>(blank.get());
  out.MasterNodeId = quest.MasterQuestNodeId;
  out.MasterQuestId = quest.Id;
  out.QuestCategory = Number(quest.Category);
  out.TabEnum = ListTabOf(quest.Category);

  auto releasedBefore = ReleasedContents(player);
  auto found = FindClearedQuest(player, quest.Category, quest.Id);
  ClearedQuest& clear = found ? *found : Append(player.quests, {quest.Category, quest.Id});
  out.IsFirstClear = !found;
  if (out.IsFirstClear) out.ShopReleaseCatalogListArray = ShopReleasesOf(quest);
  clear.clears += win.times;
  NoteWin(player, quest, win.party, win.times);
  if (String story = StoryAfter(quest); IsId(story)) player.scenario = story;  // it needs no call that starts it
  int overflowsBefore = player.OverflowCount();
  for (auto& content : ReleasedContents(player)) {
    if (FindById(releasedBefore, &CommonAllContentRelease::ContentReleaseId, content->ContentReleaseId)) continue;
    Append(out.ContentReleaseListArray, *content);
    player.AddCount(ReleaseCountKey(content->ContentReleaseId));
  }

  std::uint32_t achieved = clear.missions | (win.missions & MissionBitsOf(quest));
  out.MissionInfo = MissionStates(quest, std::exchange(clear.missions, achieved), achieved);
  GiveMissionRewards(player, quest, *out.MissionInfo);

  CommonQuestRewardInfo& rewards = *out.RewardInfo;
  if (out.IsFirstClear)
    GiveAndList(player, ItemsOf(QuestFamily::Of(quest.Category).FixedRewards(quest.MasterRewardFirstClearId)),
                rewards.RewardFirstListArray, out);
  OrderBonus order = AdvanceOrder(player, quest, win.times);
  GiveDrops(player, quest, win, order, out);
  GiveDefeatRewards(player, quest, win, out);
  rewards.KurelAmount = quest.KurelRewardAmount * win.times;
  rewards.OrderKurelAmount = ExtraAtRate(quest.KurelRewardAmount * order.plays, order.Bonus());
  rewards.SpecialPassKurelAmount = ExtraAtRate(rewards.KurelAmount, SpecialPassEffectsOf(player).RewardRate);
  player.Give({Kurel(rewards.KurelAmount + rewards.OrderKurelAmount + rewards.SpecialPassKurelAmount)});

  auto before = UserParamOf(player);
  *out.AddUserParam = {before->Level, before->Amount, before->MaxAmount, before->LevelExp};
  rewards.ExpAmount = quest.UserExp * win.times;
  player.GiveExp(rewards.ExpAmount);
  out.UserParam = UserParamOf(player);
  out.IsLevelUp = out.UserParam->Level > before->Level;

  if (quest.Category == EnumQuestCategory::BATTLE_ARENA_QUEST && win.arena)
    SettleArena(player, quest, *win.arena, win.turns, out);
  out.IsSendPresent = player.OverflowCount() > overflowsBefore;
  RaiseProficiency(player, quest, win, order, out.TavrinProficiencyInfoArray, *out.TavrinProficiencyLimitLevel);
  return New<OutputQuestBattleEnd>(out);
}

}  // namespace velden::sandbox
