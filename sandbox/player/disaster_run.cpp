#include "sandbox/player/disaster_run.h"

#include <algorithm>

#include "basics/id.h"
#include "master/quests/disaster_quests.h"
#include "sandbox/rule.h"

namespace velden::sandbox {
namespace {

using enum EnumItemType;

// This one comes every month. The others take turns: each week one is announced, one is open, one is just over, and one
// is gone.
constexpr auto Monthly = "dragon_awake";

std::vector<Disaster> MakeDisasters() {
  Item request{SUBJUGATION_REQUEST, "subjugation_dragon"};
  std::vector<Disaster> disasters{{.id = Monthly,
                                   .certificateId = "dragon_scale",
                                   .requestId = request.id,
                                   .steps = {{100, {request, Kurel(2000)}},
                                             {200, {Orbs(10)}},
                                             {350, {{STAMINA, "stamina_bread", 2}, {MISC, "tavrin_snack", 10}}},
                                             {500, {request, Kurel(5000)}},
                                             {750, {{MISC, "rider_book", 20}, {MISC, "heart_stone", 2}}},
                                             {1000, {request, Orbs(30)}},
                                             {1300, {{TAVRIN_COMMON_GEM, "tavrin_common_gem_4", 1}}},
                                             {1600, {request, {BUILDUP_ADD_ITEM, "disaster_flag", 2}}},
                                             {2000,
                                              {Orbs(50),
                                               Kurel(20000),
                                               {STAMINA, "stamina_stew", 2},
                                               {MISC, "rider_book", 40},
                                               {MISC, "tavrin_snack", 40},
                                               {MISC, "heart_stone", 5},
                                               {RIDER_COMMON_SCALE, "rider_common_scale_4", 2}}},
                                             {2400, {request, {QUEST_TICKET, "dragon_bell", 3}}},
                                             {2700, {{TAVRIN_COMMON_GEM, "tavrin_common_gem_5", 1}}},
                                             {3000, {Orbs(100), {TAVRIN_EGG, "★5_yoru"}}}},
                                   .repeated = {200, {request, Kurel(3000)}}}};
  for (const char* region : {"valley", "harbor", "forest", "hills"}) {
    request.id = Format("subjugation_{0}", region);
    disasters.push_back({.id = Format("dragon_{0}", region),
                         .certificateId = Format("dragon_{0}_scale", region),
                         .requestId = request.id,
                         .steps = {{30, {request}},
                                   {80, {Orbs(10)}},
                                   {150, {request, Kurel(3000)}},
                                   {250, {Orbs(20), {MISC, "heart_stone", 1}}}},
                         .repeated = {100, {Kurel(2000)}}});
  }
  return disasters;
}

Ref<MasterQuestDragonHeavenDisasterQuestRecord> RowOf(const QuestRow& quest) {
  return MasterQuestDragonHeavenDisasterQuest::Instance().Get(quest.Id);
}

}  // namespace

bool Disaster::BringsRequest(const DisasterReward& step) const {
  return std::ranges::any_of(step.items, [&](const Item& item) { return item.id == requestId; });
}

const std::vector<Disaster>& Disasters() {
  static const std::vector<Disaster> disasters = MakeDisasters();
  return disasters;
}

const Disaster* FindDisaster(const String& id) {
  auto found = std::ranges::find(Disasters(), id, &Disaster::id);
  return found == Disasters().end() ? nullptr : &*found;
}

NodeDates DatesOf(const Disaster& disaster) {
  if (disaster.id == Monthly) {
    TimeWindow month = Current(Period::MONTH);
    return {month.start, month, month.end};
  }
  GameDay monday = GameDay::Of(Current(Period::WEEK).start);
  std::uint64_t weeklyOnes = Disasters().size() - 1, index = &disaster - Disasters().data();
  auto weeksAgo = static_cast<int>((monday.start / (7 * Day) + index) % weeklyOnes);
  GameDay announced = monday.PlusDays(-7 * weeksAgo), open = announced.PlusDays(7), over = open.PlusDays(7);
  return {announced.start, {open.start, over.start - 1}, over.PlusDays(7).start - 1};
}

bool IsDisasterListed(const Disaster& disaster) {
  NodeDates dates = DatesOf(disaster);
  return TimeWindow{dates.announced, dates.listedUntil}.Contains(Now());
}

// ---- the player's part

Items RenewDisasters(Player& player) {
  Items owed;
  for (const Disaster& disaster : Disasters()) {
    std::uint64_t announced = DatesOf(disaster).announced;
    auto run = FindById(player.disasters, &DisasterRun::disaster, disaster.id);
    if (!run) Append(player.disasters, {disaster.id, announced});
    bool comesAnew = run && run->announced.IsPast(announced);
    if (!run || (!comesAnew && IsDisasterListed(disaster))) continue;
    for (const Item& item : TakeDueRewards(player, disaster, *run).items)
      if (item.id != disaster.requestId) owed.push_back(item);
    if (!comesAnew) continue;
    *run = {disaster.id, announced};
    player.items.RemoveAll([&](auto& item) {
      return (item->type == EVENT_POINT && item->id == disaster.certificateId) ||
             (item->type == SUBJUGATION_REQUEST && item->id == disaster.requestId);
    });
  }
  return owed;
}

DisasterRun& FindOrAddRun(Player& player, const Disaster& disaster) {
  auto run = FindById(player.disasters, &DisasterRun::disaster, disaster.id);
  return run ? *run : Append(player.disasters, {disaster.id, DatesOf(disaster).announced});
}

std::uint32_t CertificatesOf(const Player& player, const Disaster& disaster) {
  return player.AmountOf(EVENT_POINT, disaster.certificateId);
}
std::uint32_t RequestsOf(const Player& player, const Disaster& disaster) {
  return player.AmountOf(SUBJUGATION_REQUEST, disaster.requestId);
}

DueDisasterRewards TakeDueRewards(const Player& player, const Disaster& disaster, DisasterRun& run) {
  std::uint32_t certificates = CertificatesOf(player, disaster), forLastStep = disaster.steps.back().certificates;
  DueDisasterRewards due;
  for (; run.steps < disaster.steps.size() && disaster.steps[run.steps].certificates <= certificates; ++run.steps) {
    const DisasterReward& step = disaster.steps[run.steps];
    due.steps.push_back(step.certificates);
    std::ranges::copy(step.items, std::back_inserter(due.items));
  }
  std::uint32_t repeatsEarned =
      certificates < forLastStep ? 0 : (certificates - forLastStep) / disaster.repeated.certificates;
  due.repeats = repeatsEarned - std::exchange(run.repeats, repeatsEarned);
  for (Item item : disaster.repeated.items) {
    item.amount *= due.repeats;
    if (item.amount) due.items.push_back(item);
  }
  return due;
}

// ---- its quests

bool IsDisasterQuestOpen(const Player& player, const QuestRow& quest) {
  const Disaster& disaster = *FindDisaster(quest.MasterQuestNodeId);
  NodeDates dates = DatesOf(disaster);
  auto row = RowOf(quest);
  bool mayPrepare = quest.QuestType == EnumQuestType::SCENARIO || row->IsPlayableBeforeStart;
  return (dates.open.Contains(Now()) ||
          (mayPrepare && TimeWindow{dates.announced, dates.open.start}.Contains(Now()))) &&
         RequestsOf(player, disaster) >= row->RequireSubjugationRequestNum;
}

bool CostsNoPlayNow(const QuestRow& quest) {
  auto row = RowOf(quest);
  return row->IsFreePlay || !DatesOf(*FindDisaster(quest.MasterQuestNodeId)).open.Contains(Now());
}

String StoryAfter(const QuestRow& quest) {
  return quest.Category == EnumQuestCategory::DRAGON_HEAVEN_DISASTER_QUEST ? RowOf(quest)->AfterPlayQuestId : NoId;
}

}  // namespace velden::sandbox
