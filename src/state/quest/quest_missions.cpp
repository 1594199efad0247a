// The missions of the current quest: their verdict, and the arena's lines.
#include <algorithm>

#include "api/quest/arena_battle.h"
#include "master/arena/arena_quests.h"
#include "master/quests/quest_families.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

using Verdict = MissionJudge::VERDICT;

const QuestFamily& ArenaFamily() { return QuestFamily::Of(EnumQuestCategory::BATTLE_ARENA_QUEST); }

struct ArenaMission {
  String id;
  std::uint32_t rate = 0;
  Verdict verdict = Verdict::OPEN;
};
// A slot without a mission has no line.
List<Ref<ArenaMissionLine>> LinesOf(const std::vector<ArenaMission>& missions) {
  auto lines = List<Ref<ArenaMissionLine>>::Empty();
  for (auto& [id, rate, verdict] : missions)
    if (auto mission = ArenaFamily().GetMission(id))
      lines.Add(New<ArenaMissionLine>(id, mission->DisplayName, static_cast<EnumQuestMissionType>(mission->MissionType),
                                      rate / 100, verdict));
  return lines;
}

}  // namespace

// The second pass is for the mission that requires all the others, since it may come before them in the list.
void QuestManager::JudgeMissions(MissionJudge& judge) {
  auto isOpen = [](auto& mission) { return mission && mission->State == EnumQuestMissionState::NONE; };
  for (int pass = 0; pass < 2; ++pass)
    for (auto& mission : CurrentMissionData) {
      if (!isOpen(mission)) continue;
      auto open = std::count_if(CurrentMissionData.begin(), CurrentMissionData.end(), isOpen);
      if (judge.JudgeMission(QuestCategory, mission->MissionId, static_cast<int>(open)) == Verdict::SUCCESS)
        mission->State = EnumQuestMissionState::NOW_CLEAR;
    }
}

// Here a verdict is final, so the mission that requires all the others waits for theirs.
void QuestManager::JudgeArenaMissions(MissionJudge& judge) {
  auto& lines = ArenaMissionLines;
  for (bool asksForOthers : {false, true})
    for (int i = 0; i < lines.Count(); ++i)
      if ((lines[i]->Type == EnumQuestMissionType::MISSION_TOGETHER_CLEAR) == asksForOthers)
        JudgeArenaMission(i, judge);
}

bool QuestManager::JudgeArenaMission(std::int32_t index, MissionJudge& judge) {
  auto& lines = ArenaMissionLines;
  if (index < 0 || index >= lines.Count()) return false;
  auto& line = lines[index];
  if (!line || line->Verdict != Verdict::OPEN) return false;
  auto open = std::count_if(lines.begin(), lines.end(), [](auto& other) { return !other->IsClear(); });
  line->Verdict = judge.JudgeMission(QuestCategory, line->MissionId, static_cast<int>(open));
  return line->Verdict != Verdict::OPEN;
}

void QuestManager::LoadArenaMissions(const String& questId) { ArenaMissionLines = ArenaMissionsOf(questId); }

List<Ref<ArenaMissionLine>> QuestManager::ArenaMissionsOf(const String& questId) {
  auto quest = MasterQuestBattleArenaQuest::Instance().Get(questId);
  if (!quest) return LinesOf({});
  auto rates = quest->MasterQuestBattleArenaMissionRewardIdTable().Get(quest->MasterQuestBattleArenaMissionRewardId);
  if (!rates) return LinesOf({});
  return LinesOf({{quest->MasterQuestMissionId1, rates->MasterQuestMissionRewardRate1},
                  {quest->MasterQuestMissionId2, rates->MasterQuestMissionRewardRate2},
                  {quest->MasterQuestMissionId3, rates->MasterQuestMissionRewardRate3},
                  {quest->MasterQuestMissionId4, rates->MasterQuestMissionRewardRate4},
                  {quest->MasterQuestMissionId5, rates->MasterQuestMissionRewardRate5}});
}

List<Ref<ArenaMissionLine>> QuestManager::ArenaMissionResults() const {
  std::vector<ArenaMission> missions;
  auto quest = BattleArenaResultData ? ArenaFamily().GetQuest(QuestId) : nullptr;
  if (!quest) return LinesOf({});
  auto& results = BattleArenaResultData->MissionInfoListArray;
  for (int i = 0; i < results.Length() && i < std::ssize(quest->MasterQuestMissionIds); ++i)
    missions.push_back({quest->MasterQuestMissionIds[i], results[i]->ScoreRate,
                        results[i]->IsClear ? Verdict::SUCCESS : Verdict::FAILURE});
  return LinesOf(missions);
}

}  // namespace velden
