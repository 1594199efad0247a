#include "sandbox/player/progress.h"

#include "api/quest/quest_list.h"
#include "api/shared/content_release.h"
#include "api/shared/page_info.h"
#include "basics/define.h"
#include "basics/id.h"
#include "engine/objects/random.h"
#include "master/arena/arena_quests.h"
#include "master/quests/commission_quests.h"
#include "master/quests/disaster_quests.h"
#include "master/quests/event_quests.h"
#include "master/quests/quest_conditions.h"
#include "master/rows_or_none.h"
#include "master/system/content_release.h"
#include "sandbox/player/arena_run.h"
#include "sandbox/player/disaster_run.h"
#include "sandbox/rule.h"
#include "state/quest/quest_nodes.h"

namespace velden::sandbox {
namespace {

bool MeetsOpenConditions(const Player& player, const String& conditionId) {
  return RowsOrNone<MasterQuestCommonOpenCondition>(conditionId).All([&](auto& row) {
    auto category = static_cast<EnumQuestCategory>(row->ConditionContentType);
    switch (static_cast<EnumQuestOpenConditionType>(row->ConditionType)) {
      case EnumQuestOpenConditionType::QUEST_CLEAR:
        return IsWon(player, *QuestFamily::Of(category).GetQuest(row->ConditionContentId));
      case EnumQuestOpenConditionType::QUEST_UNLOCK:
        return IsUnlocked(player, *QuestFamily::Of(category).GetQuest(row->ConditionContentId));
      default:
        return true;
    }
  });
}

bool HasEventPoints(const Player& player, const QuestRow& quest) {
  if (quest.Category != EnumQuestCategory::EVENT_QUEST) return true;
  auto row = MasterQuestEventQuest::Instance().Get(quest.Id);
  return player.Count("points/" + row->ReleaseConditionPointId) >= row->ReleaseConditionPointValue;
}

// The period after which the node's plays are refilled.
Period PeriodOfPlays(const QuestNodeRow& node) {
  switch (static_cast<EnumQuestResetTiming>(node.ResetTiming)) {
    case EnumQuestResetTiming::NONE:
    case EnumQuestResetTiming::DAILY:
      return Period::DAY;
    case EnumQuestResetTiming::MONTH:
      return Period::MONTH;
    default:
      return Period::WEEK;
  }
}

String NodeKey(const char* counter, EnumQuestCategory category, const QuestNodeRow& node) {
  return Format("{0}/{1}/{2}", counter, category, node.Id);
}

}  // namespace

// ---- the verbs

bool Player::HasCleared(EnumQuestCategory category, const String& questId) const {
  return static_cast<bool>(FindClearedQuest(*this, category, questId));
}

bool Player::IsOpen(const QuestRow& quest) const {
  return IsUnlocked(*this, quest) && WindowOf(quest).Contains(Now()) &&
         (quest.Category != EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST || IsDisasterQuestOpen(*this, quest));
}

std::uint32_t Player::Count(const String& key, const TimeWindow& window) const {
  auto counter = FindById(counters, &Counter::key, key);
  return counter && window.Contains(counter->at) ? counter->count : 0;
}

void Player::AddCount(const String& key, const TimeWindow& window, std::uint32_t times) {
  std::uint32_t count = Count(key, window) + times;
  counters.RemoveAll([&](auto& old) { return old->key == key; });
  Append(counters, {key, count, Now()});
}

static TimeWindow WindowOfPeriod(Period period) { return period == Period::EVER ? TimeWindow() : Current(period); }
std::uint32_t Player::Count(const String& key, Period period) const { return Count(key, WindowOfPeriod(period)); }
void Player::AddCount(const String& key, Period period, std::uint32_t times) {
  AddCount(key, WindowOfPeriod(period), times);
}

std::uint32_t Player::Draw(std::uint32_t below) {
  Random chance;
  chance.Seed(seed);
  seed = chance.Next();
  return below ? (seed >> 8) % below : 0;
}

String Player::NewId(const String& prefix) { return prefix + ToText(++lastNumber); }

// ---- what is open

std::uint32_t ListTabOf(EnumQuestCategory category) {
  return Number(category == EnumQuestCategory::COMMISSION_QUEST ? EnumQuestListTabType::CHALLENGE : TabOf(category));
}

Ref<ClearedQuest> FindClearedQuest(const Player& player, EnumQuestCategory category, const String& questId) {
  auto* found = player.quests.Find([&](auto& quest) { return quest->category == category && quest->id == questId; });
  return found ? *found : nullptr;
}

bool IsWon(const Player& player, const QuestRow& quest) {
  if (quest.Category != EnumQuestCategory::BATTLE_ARENA_QUEST) return player.HasCleared(quest.Category, quest.Id);
  return static_cast<bool>(BestScoreOf(ArenaRunIn(player, TournamentOf(quest.MasterQuestNodeId)), quest.Id));
}

// A row without content is only a text for the player: an open condition or the quest's points decide.
bool MeetsReleaseCondition(const Player& player, const String& releaseConditionId) {
  using Content = EnumQuestReleaseConditionContent;
  static_assert(Number(Content::DRAGON_HEAVEN_DISASTER_QUEST) - Number(Content::TAVRIN) ==
                Number(EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST));  // the quests' kinds are in the same order
  return RowsOrNone<MasterQuestCommonReleaseCondition>(releaseConditionId).All([&](auto& row) {
    const String& id = row->ConditionContentId;
    switch (static_cast<Content>(row->ConditionContentType)) {
      case Content::NONE:
        return true;
      case Content::RIDER:
        return static_cast<bool>(FindById(player.riders, &Rider::id, id));
      case Content::TAVRIN:
        return static_cast<bool>(FindById(player.tavrins, &Tavrin::id, id));
      case Content::COMBAT_POWER:
        return player.bestPower >= MasterQuestCommonCombatPowerCondition::Instance().Get(id)->CombatPower;
      default:
        return player.HasCleared(static_cast<EnumQuestCategory>(row->ConditionContentType - Number(Content::TAVRIN)),
                                 id);
    }
  });
}

bool IsDifficultyOpen(const Player& player, const String& commissionDifficultyId) {
  auto row = MasterQuestCommissionDifficulty::Instance().Get(commissionDifficultyId);
  return !IsId(row->ReleaseConditionQuestId) ||
         player.HasCleared(static_cast<EnumQuestCategory>(row->ReleaseConditionCategory), row->ReleaseConditionQuestId);
}

bool IsUnlocked(const Player& player, EnumQuestCategory category, const QuestNodeRow& node) {
  auto group = QuestFamily::Of(category).GetNodeGroup(node.MasterQuestNodeGroupId);
  if (group && !MeetsReleaseCondition(player, group->MasterQuestCommonReleaseConditionId)) return false;
  if (category == EnumQuestCategory::COMMISSION_QUEST &&
      !IsDifficultyOpen(player, MasterQuestCommissionNode::Instance().Get(node.Id)->MasterQuestCommissionDifficultyId))
    return false;
  return MeetsOpenConditions(player, node.MasterQuestCommonOpenConditionId) &&
         MeetsReleaseCondition(player, node.MasterQuestCommonReleaseConditionId);
}

bool IsUnlocked(const Player& player, const QuestRow& quest) {
  return IsUnlocked(player, quest.Category, *QuestFamily::Of(quest.Category).GetNode(quest.MasterQuestNodeId)) &&
         MeetsOpenConditions(player, quest.MasterQuestCommonOpenConditionId) &&
         MeetsReleaseCondition(player, quest.MasterQuestCommonReleaseConditionId) && HasEventPoints(player, quest);
}

// The current window of a node that opens on certain days of the week, or else the next.
static TimeWindow WindowOfWeekdays(EnumQuestWeekdayType days) {
  using enum EnumQuestWeekdayType;
  constexpr int ADay = 24, Eleven = 11 - Common::Define::DawnHour, Noon = Eleven + 1;
  constexpr struct {
    EnumQuestWeekdayType days;
    int from, to;  // hours after Monday's dawn
  } Spans[] = {{WEEKDAY, 0, 5 * ADay},
               {WEEKEND, 5 * ADay, 7 * ADay},
               {FRIDAY_MONDAY_NOON, 4 * ADay + Noon, 7 * ADay + Noon},
               {FRIDAY_MONDAY_ELEVEN, 4 * ADay + Eleven, 7 * ADay + Eleven},
               {MONDAY_TUESDAY_WEEKEND, 5 * ADay, 9 * ADay},
               {TUESDAY_WEDNESDAY_WEEKEND, 1 * ADay, 3 * ADay},
               {TUESDAY_WEDNESDAY_WEEKEND, 5 * ADay, 7 * ADay},
               {WEDNESDAY_THURSDAY_WEEKEND, 2 * ADay, 4 * ADay},
               {WEDNESDAY_THURSDAY_WEEKEND, 5 * ADay, 7 * ADay},
               {THURSDAY_FRIDAY_WEEKEND, 3 * ADay, 7 * ADay},
               {FRIDAY_MONDAY_WEEKEND, 4 * ADay, 8 * ADay}};
  GameDay monday = GameDay::Of(Current(Period::WEEK).start);
  for (int week : {-1, 0, 1})
    for (auto& span : Spans) {
      auto at = [&](int hours) { return monday.PlusDays(7 * week + hours / ADay).start + hours % ADay * 3600; };
      TimeWindow window{at(span.from), at(span.to) - 1};
      if (span.days == days && window.end >= Now()) return window;
    }
  return {};
}

// Events run again every month. A tournament's scores are shown as long as its results.
NodeDates DatesOf(EnumQuestCategory category, const QuestNodeRow& node) {
  using enum EnumQuestCategory;
  if (category == DRAGON_HEAVEN_DISASTER_QUEST) return DatesOf(*FindDisaster(node.Id));
  TimeWindow open = Current(category == EVENT_QUEST ? Period::MONTH : Period::EVER);
  if (node.WeekdayType) open = WindowOfWeekdays(static_cast<EnumQuestWeekdayType>(node.WeekdayType));
  if (category != BATTLE_ARENA_QUEST) return {open.start, open, open.end};
  Tournament tournament = TournamentOf(node.Id);
  return {tournament.open.start, tournament.open, tournament.resultsUntil};
}

TimeWindow WindowOf(EnumQuestCategory category, const QuestNodeRow& node) { return DatesOf(category, node).open; }

// Today or tomorrow: even and odd numbers take turns.
static TimeWindow EveryOtherDay(std::uint64_t number) {
  GameDay today = GameDay::Of(Now());
  return today.PlusDays(static_cast<int>((today.start / Day + number) % 2));
}

// A node's first commissions are always on the board; the others take turns, each every other day. A disaster also
// lists its quests before and after it is open, but locked.
TimeWindow WindowOf(const QuestRow& quest) {
  constexpr int AlwaysThere = 2;
  const QuestFamily& family = QuestFamily::Of(quest.Category);
  if (quest.Id == MoonlitQuest) return EveryOtherDay(0);
  if (quest.Category == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST) return Current(Period::EVER);
  if (quest.Category != EnumQuestCategory::COMMISSION_QUEST)
    return WindowOf(quest.Category, *family.GetNode(quest.MasterQuestNodeId));
  auto board = family.GetQuestsOfNode(quest.MasterQuestNodeId);
  int index = 0;
  while (board[index]->Id != quest.Id) ++index;
  if (index < AlwaysThere) return Current(Period::EVER);
  return EveryOtherDay(index);
}

// ---- plays

bool IsStaminaHalved(const QuestRow& quest) {
  return quest.Category == EnumQuestCategory::EVENT_QUEST && quest.MasterQuestNodeId == HalfStaminaNode;
}

PlayQuota PlaysOf(const Player& player, EnumQuestCategory category, const QuestNodeRow& node) {
  if (!node.HasPlayCount) return {};
  std::uint32_t aDay = ConstantOf(EnumConfig::BUILDUP_DEFAULT_COUNT), max = ConstantOf(EnumConfig::BUILDUP_MAX_COUNT);
  PlayQuota plays{.remaining = aDay,
                  .max = max,
                  .maxBoughtToday = max - aDay,
                  .price = ConstantOf(EnumConfig::BUILDUP_COUNT_ADD_VALUE)};
  if (category == EnumQuestCategory::BATTLE_ARENA_QUEST) {
    auto arena = MasterQuestBattleArenaNode::Instance().Get(node.Id);
    plays = {.remaining = arena->PlayCountMax,
             .max = arena->PlayCountMax,
             .maxBoughtToday = arena->PlayCountAddMax,
             .price = arena->PlayCountAddPrice};
  }
  if (category == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST) {
    plays.remaining = plays.max = RequestsOf(player, *FindDisaster(node.Id));
    plays.maxBoughtToday = MasterQuestDragonHeavenDisasterNode::Instance().Get(node.Id)->PlayCountAddMax;
  }
  plays.boughtToday = player.Count(NodeKey("plays_bought", category, node), Period::DAY);
  plays.remaining += player.Count(NodeKey("plays_added", category, node), PeriodOfPlays(node));
  plays.remaining -= std::min(plays.remaining, player.Count(NodeKey("plays", category, node), PeriodOfPlays(node)));
  return plays;
}

static const char* NameOfPlays(EnumQuestCategory category) {
  return category == EnumQuestCategory::BATTLE_ARENA_QUEST ? "闘技大会挑戦回数" : "受注可能回数";
}

void TakePlays(Player& player, EnumQuestCategory category, const QuestNodeRow& node, std::uint32_t plays) {
  if (!node.HasPlayCount) return;
  if (PlaysOf(player, category, node).remaining < plays) Refuse(String(NameOfPlays(category)) + "が足りません。");
  player.AddCount(NodeKey("plays", category, node), PeriodOfPlays(node), plays);
}

void AddPlays(Player& player, EnumQuestCategory category, const QuestNodeRow& node, std::uint32_t plays) {
  PlayQuota now = PlaysOf(player, category, node);
  bool fits = plays > 0 && plays <= now.maxBoughtToday - now.boughtToday && now.remaining + plays <= now.max;
  if (!fits) Refuse(Format("これ以上、{0}を追加できません。", NameOfPlays(category)));
  player.AddCount(NodeKey("plays_bought", category, node), Period::DAY, plays);
  player.AddCount(NodeKey("plays_added", category, node), PeriodOfPlays(node), plays);
}

// Returns only plays that still count as used, since the others have already been refilled.
void Refund(Player& player, const BattleRun& run) {
  const QuestFamily& family = QuestFamily::Of(run.category);
  auto quest = family.GetQuest(run.questId);
  auto key = NodeKey("plays", run.category, *family.GetNode(quest->MasterQuestNodeId));
  if (auto taken = FindById(player.counters, &Counter::key, key))
    taken->count -= std::min(taken->count, run.price->plays);
  player.GiveStamina(run.price->stamina);
  if (run.price->tickets)
    player.Give({{EnumItemType::QUEST_TICKET, quest->MasterItemQuestTicketId, run.price->tickets}});
}

// ---- releases

bool IsContentOpen(const Player& player, const String& contentReleaseId) {
  auto& quest = MasterContentRelease::Instance().Get(contentReleaseId)->ConditionQuest;
  return player.HasCleared(EnumQuestCategory::STORY_QUEST, quest);
}

String ReleaseCountKey(const String& contentReleaseId) { return "released/" + contentReleaseId; }

Array<Ref<CommonAllContentRelease>> ReleasedContents(const Player& player) {
  auto released = Array<Ref<CommonAllContentRelease>>::Empty();
  for (auto& content : MasterContentRelease::Instance().Records()) {
    if (!IsContentOpen(player, content.Id)) continue;
    auto view = FindById(player.contentViews, &CommonAllContentRelease::ContentReleaseId, content.Id);
    Append(released, {content.Id, view ? view->ViewRelease : 0});
  }
  return released;
}

}  // namespace velden::sandbox
