// Plays thousands of battles and prints tables: what levels they need, and how many levels a rider, a tavrin or a skill
// is worth. Levels above 80 stand for five-star accessories: at 85 they are worn at Lv 5.
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <map>
#include <numeric>

#include "api/box/accessories.h"
#include "api/party/party.h"
#include "basics/id.h"
#include "battle/testing/thoughtful_hand.h"
#include "combat/rules/wave_counter.h"
#include "engine/objects/log_print.h"
#include "engine/testing/side_by_side.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_growth.h"
#include "master/battle/active_skills.h"
#include "master/battle/blocks.h"
#include "master/items/materials.h"
#include "master/quests/quest_families.h"
#include "master/riders/rider_growth.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "state/roster/skill_lists.h"
#include "state/roster/unit_stats.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

constexpr int HighestRiderLevel = 80, HighestLevel = 90;
constexpr int BattlesPerQuest = 24;                       // to find the level that it needs
constexpr int BattlesPerShare = 100;                      // to find how often a share of its power wins
constexpr int BattlesPerMember = 150, PairsPerSkill = 8;  // in each trial
constexpr int CloseLookFactor = 5;                        // times as many for skills named in the command
constexpr int BattlesPerChoice = 500;                     // in a fight named in the command
constexpr int BattlesPerLeader = 200;                     // in each of the trials
constexpr int LevelsApart = 4;                            // to find what a level is worth

constexpr const char* Usage =
    "scripts/balance [quests | ways | accessories | riders | tavrins | skills]...   these tables, or all\n"
    "scripts/balance skills NAME...   a close look at the skills whose ids have a name in them\n"
    "scripts/balance fights [NAME...]   who does best in the quests whose ids have it, or in each trial\n";

enum class WayToPlay { ONLY_ATTACKS, AUTOMATIC, THOUGHTFUL };

using Party = std::vector<PlayTag>;
using Names = std::vector<std::string>;

bool HasOneOf(const Names& names, const String& id) {
  return std::ranges::any_of(names, [&](auto& name) { return id.view().find(name) != std::string_view::npos; });
}

const std::vector<Party> UsualParties{
    {{"rider_aoi", "★3_homura"}, {"rider_mio", "★5_hikari"}, {"rider_kuro", "★4_hayate"}},
    {{"rider_aoi", "★3_homura"}, {"rider_suzu", "★4_hayate"}, {"rider_gaku", "★4_iwao"}},
    {{"rider_aoi", "★3_homura"}, {"rider_ren", "★3_shizuku"}, {"rider_dan", "★3_kodama"}}};

// Parties that the free draws of the first day may bring.
const std::vector<Party> NewPlayersParties{
    {{"rider_aoi_5", "★3_homura"}, {"rider_suzu", "★4_hayate"}, {"rider_mio", "★4_kagari"}},
    {{"rider_aoi", "★3_homura"}, {"rider_suzu", "★4_hayate"}, {"rider_mio", "★5_hikari"}},
    {{"rider_aoi", "★3_homura"}, {"rider_kuro", "★4_kagari"}, {"rider_riku", "★4_hayate"}},
    {{"rider_aoi", "★3_homura"}, {"rider_suzu", "★4_hayate"}, {"rider_gaku", "★4_iwao"}}};

struct WornAccessory {
  String accessory;  // each tag wears one
  std::uint32_t level = 1;
};

void FormParty(Party party, int level, const WornAccessory& worn = {}) {
  for (PlayTag& tag : party) tag.level = std::min(level, HighestRiderLevel);
  PlaySetup::SetParty(party);
  PlaySetup::WearAccessories(std::max(level - HighestRiderLevel, 0));
  if (worn.accessory.IsNullOrEmpty()) return;
  for (auto& tag : VeldenManager::SelectedParty()->TagListArray) {
    String id = Format("worn by {0}", tag->Order);
    VeldenManager::state->roster->accessoryList.Add(New<CommonBoxAccessory>(id, worn.accessory, worn.level));
    tag->AccessoryArray = {New<CommonBoxAccessorySlot>(id, 1u)};
  }
}

float AverageHpRatio(const auto& units) {
  float sum = 0;
  for (const BaseBattleUnit* unit : units) sum += unit->HpRatio();
  return sum / static_cast<float>(units.Count());
}

int turnsOfLastFight = 0;

// The party that is set up fights once. Returns the share of its HP left after a win, or minus the share of the
// enemies' HP left after a defeat.
float Fight(const PlayQuest& quest, int seed, WayToPlay way, const String& favoriteSkill = NoId,
            const String& unusedSkill = NoId) {
  constexpr AUTO_TYPE Types[] = {AUTO_TYPE::AUTO_ATTACK, AUTO_TYPE::AUTO_SKILL, AUTO_TYPE::NONE};
  PlaySetup::SetQuest(quest.category, quest.id);
  QuestPlay play({.seed = seed, .autoType = Types[SlotOf(way)]});
  ThoughtfulHand hand(play);
  hand.favoriteSkill = favoriteSkill;
  hand.unusedSkill = unusedSkill;
  bool hasWon = hand.Finish() == BATTLE_PHASE::CLEAR;
  turnsOfLastFight = play.Summary().turn;
  if (hasWon) return AverageHpRatio(QuestPlay::Units().PlayerList);
  auto waves = static_cast<float>(QuestManager::Current()->BlockList.Count());
  auto passed = static_cast<float>(play.Summary().wave);  // including this one
  return -(AverageHpRatio(QuestPlay::Units().EnemyList) + waves - passed) / waves;
}

// The level at which half of the battles are won. Each win lowers it and each defeat raises it, by ever smaller steps.
float NeededLevel(const PlayQuest& quest, WayToPlay way, const std::function<Party(int seed)>& partyOf,
                  const WornAccessory& worn = {}) {
  float level = 40, step = 16, sum = 0;
  bool wonLast = false;
  for (int seed = 1; seed <= BattlesPerQuest; ++seed) {
    FormParty(partyOf(seed), static_cast<int>(std::lround(level)), worn);
    bool hasWon = Fight(quest, seed, way) > 0;
    if (seed > 1 && hasWon != wonLast) step = std::max(step / 2, 1.0f);
    wonLast = hasWon;
    level = std::clamp(level + (hasWon ? -step : step), 1.0f, static_cast<float>(HighestLevel));
    if (seed > BattlesPerQuest / 2) sum += level;
  }
  return sum / (BattlesPerQuest - BattlesPerQuest / 2);
}

Party UsualParty(int seed) { return UsualParties[seed % UsualParties.size()]; }

std::uint32_t RecommendedPower(const PlayQuest& quest) {
  return MasterBattleBlockSet::RecommendedPower(
      QuestFamily::Of(quest.category).GetQuest(quest.id)->MasterBattleBlockSetId);
}

// The lowest level at which the usual parties have that power on average.
int LevelOfPower(std::uint32_t power) {
  for (int level = 1; level < HighestLevel; ++level) {
    std::uint32_t sum = 0;
    for (const Party& party : UsualParties) {
      FormParty(party, level);
      sum += UnitStats::GetCombatPower(VeldenManager::SelectedParty()->TagListArray);
    }
    if (sum >= power * UsualParties.size()) return level;
  }
  return HighestLevel;
}

// Chooses skills that suit automatic play, which never strengthens anybody.
void BringSkillsForAuto() {
  auto& skills = MasterBattleActiveSkillRider::Instance();
  for (auto& tag : VeldenManager::SelectedParty()->TagListArray) {
    auto learned = SkillLists::GetLearnedRiderActiveSkillList(tag->Rider->RiderId, tag->Rider->Level);
    for (auto type : {EnumBattleSkillType::DAMAGE, EnumBattleSkillType::HEAL})
      for (const String& skill : learned)
        if (skills.Get(skill)->SkillTypeMain == static_cast<std::uint32_t>(type))
          tag->Rider->SelectedActiveSkill = skill;
  }
}

// How many of 100 battles new players' parties of this power win in automatic play.
int WinsAt(const PlayQuest& quest, float power) {
  int wins = 0;
  for (std::size_t i = 0; i < NewPlayersParties.size(); ++i) {
    int level = 1;
    for (; level < HighestLevel; ++level) {
      FormParty(NewPlayersParties[i], level);
      if (static_cast<float>(UnitStats::GetCombatPower(VeldenManager::SelectedParty()->TagListArray)) >= power) break;
    }
    for (std::size_t seed = i; seed < BattlesPerShare; seed += NewPlayersParties.size()) {
      FormParty(NewPlayersParties[i], level);
      BringSkillsForAuto();
      wins += Fight(quest, static_cast<int>(seed) + 1, WayToPlay::AUTOMATIC) > 0;
    }
  }
  return wins;
}

void PrintQuests() {
  auto quests = PlaySetup::AllBattleQuests();
  auto levels = SideBySide<float>(static_cast<int>(quests.size()),
                                  [&](int i) { return NeededLevel(quests[i], WayToPlay::AUTOMATIC, UsualParty); });
  constexpr float Shares[] = {0.7f, 0.8f, 0.9f, 1};
  constexpr int ShareCount = std::size(Shares);
  auto wins = SideBySide<int>(static_cast<int>(quests.size()) * ShareCount, [&](int i) {
    const PlayQuest& quest = quests[i / ShareCount];
    return WinsAt(quest, Shares[i % ShareCount] * static_cast<float>(RecommendedPower(quest)));
  });
  std::printf(
      "In automatic play: the level with which the usual parties win half of the battles, and the wins in 100 of\n");
  std::printf("new players' parties with 70, 80, 90 and 100 %% of the power\n");
  std::printf("needs Lv  recommended  power   wins            quest\n");
  for (std::size_t i = 0; i < quests.size(); ++i) {
    std::uint32_t power = RecommendedPower(quests[i]);
    std::printf("%8.0f  %11d  %5u ", levels[i], LevelOfPower(power), power);
    for (int share = 0; share < ShareCount; ++share) std::printf(" %3d", wins[i * ShareCount + share]);
    std::printf("  %s\n", quests[i].id.str().c_str());
  }
}

// For each enemy party at a quest's end, the hardest quest that ends with it and isn't too hard for the highest level.
struct Trial {
  PlayQuest quest;
  float level = 0;  // that drawn parties need with a thoughtful hand
};

std::vector<Trial> FindTrials() {
  std::map<std::string, std::pair<std::uint32_t, PlayQuest>> hardest;
  FormParty(UsualParties[0], HighestRiderLevel);
  std::uint32_t highestPower = UnitStats::GetCombatPower(VeldenManager::SelectedParty()->TagListArray);
  for (const PlayQuest& quest : PlaySetup::AllBattleQuests()) {
    auto waves = MasterBattleBlockSet::Instance().GetList(
        QuestFamily::Of(quest.category).GetQuest(quest.id)->MasterBattleBlockSetId);
    auto& last = *waves[waves.Count() - 1];
    auto& found = hardest[MasterBattleBlock::Instance().Get(last.Block)->EnemyParty.str()];
    if (last.RecomCombatPower <= highestPower && last.RecomCombatPower > found.first)
      found = {last.RecomCombatPower, quest};
  }
  std::vector<Trial> trials;
  for (auto& [party, found] : hardest)
    if (found.first) trials.push_back({found.second});
  auto levels = SideBySide<float>(static_cast<int>(trials.size()), [&](int i) {
    return NeededLevel(trials[i].quest, WayToPlay::THOUGHTFUL, [](int seed) { return PlaySetup::DrawParty(seed, 1); });
  });
  for (std::size_t i = 0; i < trials.size(); ++i) trials[i].level = levels[i];
  std::erase_if(trials, [](auto& trial) { return trial.level < 20 || trial.level > HighestLevel - LevelsApart; });
  return trials;
}

// A drawn party in which the first tag has this rider or tavrin.
Party PartyWith(const String& member, int seed) {
  Party party = PlaySetup::DrawParty(seed, 1);
  bool isRider = bool(MasterRider::Instance().Find(member));
  if (!isRider) {
    party[0].tavrinId = member;
    return party;
  }
  for (PlayTag& tag : party)
    if (tag.riderId == member) std::swap(tag.riderId, party[0].riderId);
  party[0].riderId = member;
  return party;
}

class WorthTables {
 public:
  WorthTables() : _trials(FindTrials()) {
    auto count = static_cast<int>(_trials.size()) * BattlesPerMember;
    auto gains = SideBySide<float>(count, [&](int i) {
      auto scoreAt = [&](int levels) { return Score(i / BattlesPerMember, i, PlaySetup::DrawParty(i, 1), levels); };
      return scoreAt(LevelsApart) - scoreAt(-LevelsApart);
    });
    float sum = 0;
    for (float gain : gains) sum += gain;
    _worthOfLevel = sum / static_cast<float>(count) / (2 * LevelsApart);
    std::printf("%zu fights; a level is worth %.1f %% of the HP\n", _trials.size(), 100 * _worthOfLevel);
  }

  // How many levels each is worth more or less than the average.
  void PrintMembers(const char* title, const std::vector<String>& members) const {
    int fightsOfEach = static_cast<int>(_trials.size()) * BattlesPerMember;
    auto scores = SideBySide<float>(static_cast<int>(members.size()) * fightsOfEach, [&](int i) {
      int seed = i % fightsOfEach;
      return Score(seed / BattlesPerMember, seed, PartyWith(members[i / fightsOfEach], seed), 0);
    });
    std::vector<std::vector<float>> table;
    for (std::size_t member = 0; member < members.size(); ++member)
      table.push_back(ByTrial({scores.begin() + member * fightsOfEach, scores.begin() + (member + 1) * fightsOfEach}));
    std::vector<float> averages(_trials.size());
    for (auto& row : table)
      for (std::size_t i = 0; i < row.size(); ++i) averages[i] += row[i] / static_cast<float>(table.size());
    std::printf("\n%s  levels  place  in his best fight\n", title);
    for (std::size_t member = 0; member < members.size(); ++member) {
      auto& row = table[member];
      float sum = 0;
      std::size_t best = 0;
      std::pair<int, float> bestPlace{99, 0};
      for (std::size_t i = 0; i < row.size(); ++i) {
        float gain = row[i] - averages[i];
        sum += gain;
        int place = 1 + static_cast<int>(std::ranges::count_if(table, [&](auto& other) { return other[i] > row[i]; }));
        if (std::pair(place, -gain) >= bestPlace) continue;
        bestPlace = {place, -gain};
        best = i;
      }
      std::printf("%6.1f  %2d. %+5.1f  %-16s  %s\n", sum / static_cast<float>(row.size()), bestPlace.first,
                  -bestPlace.second, members[member].str().c_str(), _trials[best].quest.id.str().c_str());
    }
  }

  // How much better the same parties fight with a skill than without it. No names: all skills.
  void PrintSkills(const Names& names) const;

 private:
  // The first rider brings his first skill, which is in his element and always useful.
  float Score(int trial, int seed, const Party& party, int moreLevels) const {
    FormParty(party, static_cast<int>(std::lround(_trials[trial].level)) + moreLevels);
    CommonPartyRider& first = *VeldenManager::SelectedParty()->TagListArray[0]->Rider;
    first.SelectedActiveSkill = SkillLists::GetLearnedRiderActiveSkillList(first.RiderId, first.Level)[0];
    return Fight(_trials[trial].quest, seed, WayToPlay::THOUGHTFUL);
  }
  std::vector<float> ByTrial(const std::vector<float>& scores) const {
    std::vector<float> sums(_trials.size());
    std::size_t scoresPerTrial = scores.size() / _trials.size();
    for (std::size_t i = 0; i < scores.size(); ++i)
      sums[i / scoresPerTrial] += scores[i] / static_cast<float>(scoresPerTrial) / _worthOfLevel;
    return sums;
  }

  std::vector<Trial> _trials;
  float _worthOfLevel = 0;
};

struct Skill {
  String id, member;  // the rider or tavrin who has it
  int slot;           // 0 a rider's, 1 a tavrin's, 2 the tag's
};

std::vector<Skill> AllSkills() {
  std::vector<Skill> skills;
  auto add = [&](const String& member, int slot, const List<String>& learned) {
    for (const String& id : learned)
      if (!std::ranges::count(skills, id, &Skill::id)) skills.push_back({id, member, slot});
  };
  for (auto& rider : MasterRider::Instance().Records())
    add(rider.Id, 0, SkillLists::GetLearnedRiderActiveSkillList(rider.Id, HighestRiderLevel));
  for (auto& tavrin : MasterTavrin::Instance().Records()) {
    add(tavrin.Id, 1, SkillLists::GetLearnedTavrinActiveSkillList(tavrin.Id, HighestRiderLevel));
    add(tavrin.Id, 2, SkillLists::GetLearnedTagActiveSkillList(tavrin.Id, HighestRiderLevel));
  }
  return skills;
}

void WorthTables::PrintSkills(const Names& names) const {
  auto skills = AllSkills();
  int pairs = PairsPerSkill;
  if (!names.empty()) {
    pairs *= CloseLookFactor;
    std::erase_if(skills, [&](auto& skill) { return !HasOneOf(names, skill.id); });
  }
  int fightsOfEach = static_cast<int>(_trials.size()) * pairs;
  auto gains = SideBySide<float>(static_cast<int>(skills.size()) * fightsOfEach, [&](int i) {
    const Skill& skill = skills[i / fightsOfEach];
    const Trial& trial = _trials[i % fightsOfEach / pairs];
    auto score = [&](const String& favorite, const String& unused) {
      FormParty(PartyWith(skill.member, i % fightsOfEach), static_cast<int>(std::lround(trial.level)));
      CommonPartyTag& tag = *VeldenManager::SelectedParty()->TagListArray[0];
      String* slots[] = {&tag.Rider->SelectedActiveSkill, &tag.Tavrin->SelectedActiveSkill1, &tag.TagActiveSkill};
      if (skill.slot == 1 && tag.Tavrin->SelectedActiveSkill2 == skill.id)
        std::swap(tag.Tavrin->SelectedActiveSkill1, tag.Tavrin->SelectedActiveSkill2);
      *slots[skill.slot] = skill.id;
      return Fight(trial.quest, i % fightsOfEach, WayToPlay::THOUGHTFUL, favorite, unused);
    };
    return score(skill.id, NoId) - score(NoId, skill.id);
  });
  std::printf("\nlevels  in its best fight  skill\n");
  for (std::size_t skill = 0; skill < skills.size(); ++skill) {
    auto row = ByTrial({gains.begin() + skill * fightsOfEach, gains.begin() + (skill + 1) * fightsOfEach});
    auto best = std::ranges::max_element(row);
    float sum = 0;
    for (float gain : row) sum += gain;
    std::printf("%6.1f  %+5.1f  %-24s  %s\n", sum / static_cast<float>(row.size()), *best,
                skills[skill].id.str().c_str(), _trials[best - row.begin()].quest.id.str().c_str());
  }
}

struct Standing {
  int wins;
  std::string member, skill;
  auto operator<=>(const Standing&) const = default;
};

// Who wins most there, in drawn parties at a level where half of them win: each rider with his best skill (slot 0), and
// each tavrin (slot 1).
std::array<std::vector<Standing>, 2> StandingsIn(const PlayQuest& quest, int level, int battles) {
  std::vector<Skill> choices;
  for (auto& rider : MasterRider::Instance().Records())
    for (const String& skill : SkillLists::GetLearnedRiderActiveSkillList(rider.Id, level))
      choices.push_back({skill, rider.Id, 0});
  for (auto& tavrin : MasterTavrin::Instance().Records()) choices.push_back({{}, tavrin.Id, 1});
  auto wins = SideBySide<int>(static_cast<int>(choices.size()) * battles, [&](int i) {
    const Skill& choice = choices[i / battles];
    FormParty(PartyWith(choice.member, i % battles), level);
    if (choice.slot == 0) VeldenManager::SelectedParty()->TagListArray[0]->Rider->SelectedActiveSkill = choice.id;
    return int{Fight(quest, i % battles, WayToPlay::THOUGHTFUL) > 0};
  });
  std::array<std::vector<Standing>, 2> standings;
  for (std::size_t i = 0; i < choices.size(); ++i) {
    auto& [skill, member, slot] = choices[i];
    auto* begin = &wins[i * battles];
    Standing standing{std::reduce(begin, begin + battles), member.str(), skill.str()};
    auto& found = standings[slot];
    if (found.empty() || found.back().member != standing.member)
      found.push_back(standing);
    else
      found.back() = std::max(found.back(), standing);
  }
  for (auto& found : standings) std::ranges::sort(found, std::greater{});
  return standings;
}

void PrintFight(const PlayQuest& quest) {
  auto drawn = [](int seed) { return PlaySetup::DrawParty(seed, 1); };
  auto level = static_cast<int>(std::lround(NeededLevel(quest, WayToPlay::THOUGHTFUL, drawn)));
  std::printf("\n%s, Lv %d\n", quest.id.str().c_str(), level);
  for (auto& standings : StandingsIn(quest, level, BattlesPerChoice))
    for (auto& standing : standings)
      std::printf("%5.1f %%  %-16s  %s\n", 100.0 * standing.wins / BattlesPerChoice, standing.member.c_str(),
                  standing.skill.c_str());
}

// The first three of each trial, and how many trials each rider and tavrin leads.
void PrintLeaders() {
  std::map<std::string, int> led;
  auto trials = FindTrials();
  for (auto& trial : trials) {
    auto level = static_cast<int>(std::lround(trial.level));
    std::printf("%-28s Lv %2d ", trial.quest.id.str().c_str(), level);
    for (auto& standings : StandingsIn(trial.quest, level, BattlesPerLeader)) {
      for (auto& standing : standings) led[standing.member] += &standing == &standings[0];
      for (int i = 0; i < 3; ++i)
        std::printf(" %3.0f %% %s", 100.0 * standings[i].wins / BattlesPerLeader, standings[i].member.c_str());
      std::printf(" ;");
    }
    std::printf("\n");
  }
  std::printf("\nleads of %zu\n", trials.size());
  for (auto& [member, count] : led) std::printf("%8d  %s\n", count, member.c_str());
}

void PrintWays() {
  auto quests = PlaySetup::AllBattleQuests();
  std::erase_if(quests, [](auto& quest) {
    int level = LevelOfPower(RecommendedPower(quest));
    return level < 20 || level > HighestRiderLevel;
  });
  auto count = static_cast<int>(quests.size());
  auto levels = SideBySide<float>(
      3 * count, [&](int i) { return NeededLevel(quests[i % count], static_cast<WayToPlay>(i / count), UsualParty); });
  auto turns = SideBySide<int>(3 * count, [&](int i) {
    FormParty(UsualParty(i), static_cast<int>(std::lround(levels[i])));
    Fight(quests[i % count], i, static_cast<WayToPlay>(i / count));
    return turnsOfLastFight;
  });
  const char* names[] = {"plain attacks only", "automatic play", "a thoughtful hand"};
  std::printf("needs Lv on average, in the %d quests for Lv 20 to 80\n", count);
  for (int way = 0; way < 3; ++way)
    std::printf("%8.1f  %s, in %.1f turns\n", std::reduce(&levels[way * count], &levels[way * count] + count) / count,
                names[way], static_cast<double>(std::reduce(&turns[way * count], &turns[way * count] + count)) / count);
}

// What it costs to raise an accessory, with the largest polish.
std::uint32_t PriceOf(const WornAccessory& worn) {
  std::uint32_t sum = 0, polish = 0;
  for (auto& item : MasterItemAccessoryLevelUp::Instance().Records()) polish = std::max(polish, item.Exp);
  auto kind = MasterAccessory::Instance().Get(worn.accessory);
  for (auto& step : MasterAccessoryExpTable::Instance().GetList(kind->ExpTable))
    if (step.Lv <= worn.level) sum += (step.MaxExp + polish - 1) / polish * step.Kurel;
  return sum;
}

// What it costs to raise a rider and a tavrin.
float PriceOfLevels(float from, float to) {
  float sum = 0;
  for (auto& step : MasterRiderLevelExp::Instance().GetList("standard")) {
    auto level = static_cast<float>(step.Level);
    float share = std::min(to, level) - std::max(from, level - 1);
    sum += 2 * static_cast<float>(step.KurelAmount) * std::max(share, 0.0f);
  }
  return sum;
}

// Compares one accessory of each number of stars, all for attackers.
void PrintAccessories() {
  std::vector<WornAccessory> choices{{}};
  for (const char* id : {"wolf_fang", "thunder_horn", "ember_ring"})
    for (auto& growth :
         MasterAccessoryParameterTable::Instance().GetList(MasterAccessory::Instance().Get(id)->ParameterTable))
      choices.push_back({id, growth.Lv});
  constexpr int Stages[] = {10, 30, 50, HighestRiderLevel};
  constexpr int StageCount = std::size(Stages) - 1;
  std::vector<PlayQuest> quests[StageCount];
  for (const PlayQuest& quest : PlaySetup::AllBattleQuests())
    for (int stage = 0; stage < StageCount; ++stage)
      if (int level = LevelOfPower(RecommendedPower(quest)); level >= Stages[stage] && level < Stages[stage + 1])
        quests[stage].push_back(quest);
  std::vector<std::pair<float, float>> worths[StageCount];  // the levels that it replaces, and their price
  for (int stage = 0; stage < StageCount; ++stage) {
    auto count = static_cast<int>(quests[stage].size());
    auto levels = SideBySide<float>(count * static_cast<int>(choices.size()), [&](int i) {
      return NeededLevel(quests[stage][i % count], WayToPlay::AUTOMATIC, UsualParty, choices[i / count]);
    });
    for (std::size_t choice = 0; choice < choices.size(); ++choice) {
      auto& [gain, price] = worths[stage].emplace_back();
      for (int i = 0; i < count; ++i) {
        float with = levels[choice * count + i];
        gain += (levels[i] - with) / static_cast<float>(count);
        price += PriceOfLevels(with, levels[i]) / static_cast<float>(count);
      }
    }
  }
  std::printf("\nthe levels that an accessory for each tag is worth and what they cost, by the recommended level\n");
  std::printf("                 Kurel      Lv 10 to 29      Lv 30 to 49      Lv 50 to 79\n");
  for (std::size_t choice = 1; choice < choices.size(); ++choice) {
    std::printf("%-12s %2u %6u", choices[choice].accessory.str().c_str(), choices[choice].level,
                PriceOf(choices[choice]));
    for (auto& stage : worths) std::printf("  %5.1f %8.0f ", stage[choice].first, stage[choice].second);
    std::printf("\n");
  }
}

template <class Table>
std::vector<String> IdsOf() {
  std::vector<String> ids;
  for (auto& row : Table::Instance().Records()) ids.push_back(row.Id);
  return ids;
}

}  // namespace
}  // namespace velden

int main(int count, char** arguments) {
  using namespace velden;
  const Names words(arguments + 1, arguments + count);
  const Names known{"quests", "ways", "accessories", "riders", "tavrins", "skills", "fights"};
  auto firstName = std::ranges::find_if(words, [&](auto& word) { return !std::ranges::count(known, word); });
  const Names tables(words.begin(), firstName), names(firstName, words.end());
  bool listsFights = std::ranges::count(tables, "fights") > 0;
  if (!names.empty() && tables != Names{"fights"} && tables != Names{"skills"}) {
    std::fprintf(stderr, "%s", Usage);
    return 2;
  }
  SetLogPrinted(false);
  ContentGame game;
  std::vector<String> ids;
  if (listsFights)
    for (auto& quest : PlaySetup::AllBattleQuests()) ids.push_back(quest.id);
  else
    for (auto& skill : AllSkills()) ids.push_back(skill.id);
  for (auto& name : names) {
    if (std::ranges::any_of(ids, [&](auto& id) { return HasOneOf({name}, id); })) continue;
    std::fprintf(stderr, "None of the %s has \"%s\" in its id.\n", tables[0].c_str(), name.c_str());
    return 2;
  }
  auto isAsked = [&](const char* table) { return tables.empty() || std::ranges::count(tables, table); };
  if (listsFights && names.empty()) PrintLeaders();
  if (listsFights && !names.empty())
    for (auto& quest : PlaySetup::AllBattleQuests())
      if (HasOneOf(names, quest.id)) PrintFight(quest);
  if (isAsked("quests")) PrintQuests();
  if (isAsked("ways")) PrintWays();
  if (isAsked("accessories")) PrintAccessories();
  if (isAsked("riders") || isAsked("tavrins") || isAsked("skills")) {
    WorthTables worths;
    if (isAsked("riders")) worths.PrintMembers("rider", IdsOf<MasterRider>());
    if (isAsked("tavrins")) worths.PrintMembers("tavrin", IdsOf<MasterTavrin>());
    if (isAsked("skills")) worths.PrintSkills(names);
  }
  return testing::UnitTest::GetInstance()->ad_hoc_test_result().Failed();  // failures in the workers count here
}
