// Party skills: passive skills for a whole party. Each is a tree of levels, which the player learns one after another.
#pragma once
#include "basics/id.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"

namespace velden {

enum class EnumItemType : std::int32_t;

struct PartySkillTreeState {  // the player's state of one tree
  String MasterPartySkillTreeId;
  std::uint32_t Level{};      // 0: nothing learned
  std::uint64_t startDate{};  // the tree has started once this has passed
};

struct PartySkillConditionInfo {
  EnumItemType ItemType{};  // RIDER, whose amounts are levels, or MEMORY_STONE
  String ItemId;
  std::uint32_t ConditionAmount{};
  std::uint32_t NowAmount{};
  std::uint32_t ItemsInstead{};  // learning items that can be paid in its place

  bool IsMet() const { return NowAmount >= ConditionAmount; }
};

struct PartySkillInfo {  // one tree at one level
  String MasterPartySkillTreeId;
  std::uint32_t Level{};
  String DisplayName;
  String PassiveSkillPartySet;
  std::uint64_t StartDate{};  // as the table has it
  std::uint32_t SortNo{};     // the highest comes first
  List<Ref<PartySkillConditionInfo>> ConditionList = List<Ref<PartySkillConditionInfo>>::Empty();
  bool AreConditionsMet{};
  std::uint32_t ItemsForUnmetConditions{};  // learning items that it takes in place of all unmet conditions
};

struct PartySkill {
  static constexpr int ConditionMax = 5, MaxAnnouncedSkills = 10;

  static std::uint32_t GetPartySkillLevel(const String& treeId);
  static void SetPartySkillLevel(const String& treeId, std::uint32_t level);  // of a tree that the server has listed
  static std::uint32_t GetPartySkillMaxLevel(const String& treeId);
  static bool IsPartySkillMaxLevel(const String& treeId, std::uint32_t level);
  static List<Ref<PartySkillTreeState>> StartedTrees(std::uint64_t threshold = 0);  // 0: now

  // The item, of the type MISC, that can be paid in place of unmet conditions.
  static String GetLearnItemId();
  static std::uint32_t GetLearnItemAmount();

  // Null for level 0, and for a level that the tables don't have.
  static Ref<PartySkillInfo> SkillAtLevel(const String& treeId, std::uint32_t level, bool withConditions);
  static Ref<PartySkillInfo> NextLevelOf(const String& treeId, std::uint32_t level);  // null for level 0 too
  static Ref<PartySkillInfo> CreateNextLevel(const PartySkillTreeState& tree);        // null: all is learned

  // Of the trees that have started, by their sort numbers.
  static List<Ref<PartySkillInfo>> LearnedSkills();
  static List<Ref<PartySkillInfo>> SkillsToLearn();  // the next levels; those whose conditions hold first
  static List<Ref<PartySkillInfo>> SkillsAskingFor(const List<String>& riderIds);
  static String BestLearnedTree();  // the highest level, then the newest; NoId if nothing is learned

  // Trees that have started, for the notice of them.
  static List<Ref<PartySkillInfo>> NewlyStartedSkills(std::uint64_t lastDate, int maxCount);
  static List<Ref<PartySkillInfo>> NewlyStartedSkills();  // since the notice was last closed
  static void MarkNewAsSeen();
};

}  // namespace velden
