// The missions of the current quest: their judgement, and the arena's lines.
#include "api/quest/arena_battle.h"
#include "master/arena/arena_quests.h"
#include "master/quests/quest_families.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

using Judgement = MissionJudge::JUDGE_TYPE;

const QuestFamily& ArenaFamily() { return QuestFamily::Of(EnumQuestCategory::BATTLE_ARENA_QUEST); }

struct ArenaMission {
  String id;
  std::uint32_t rate = 0;
  Judgement judgement = Judgement::DEFAULT;
};
// A slot without a mission has no line.
List<Ref<ArenaMissionDisplayData>> LinesOf(const std::vector<ArenaMission>& missions) {
  auto lines = List<Ref<ArenaMissionDisplayData>>::Empty();
  for (auto& [id, rate, judgement] : missions)
    if (auto mission = ArenaFamily().GetMission(id))
      lines.Add(New<ArenaMissionDisplayData>(
          id, mission->DisplayName, static_cast<EnumQuestMissionType>(mission->MissionType), rate / 100, judgement));
  return lines;
}

}  // namespace

// The second pass is for the mission that asks for all the others: it needs the count of the first.
void QuestManager::UpdateQuestMissionSuccess(MissionJudge& missionController) {
  for (int pass = 0; pass < 2; ++pass) {
    std::int32_t open = 0;
    for (auto& mission : CurrentMissionData) {
      if (!mission || mission->State != EnumQuestMissionState::NONE) continue;
      if (missionController.CheckMissionSuccess(QuestCategory, mission->MissionId) == Judgement::SUCCESS)
        mission->State = EnumQuestMissionState::NOW_CLEAR;
      else
        ++open;
    }
    missionController.LocalNotSuccessMissionNum = open;
  }
}

// Here a judgement is final, so the mission that asks for all the others waits for their count.
void QuestManager::UpdateArenaMissionSuccess(MissionJudge& missionController) {
  auto& lines = BattleArenaMissionDisplayDataList;
  std::int32_t open = 0;
  for (int i = 0; i < lines.Count(); ++i) {
    if (lines[i]->Type != EnumQuestMissionType::MISSION_TOGETHER_CLEAR)
      UpdateArenaMissionSuccessFromIndex(i, missionController);
    if (!lines[i]->IsClear()) ++open;
  }
  missionController.LocalNotSuccessMissionNum = open;
  for (int i = 0; i < lines.Count(); ++i)
    if (UpdateArenaMissionSuccessFromIndex(i, missionController) && lines[i]->IsClear())
      --missionController.LocalNotSuccessMissionNum;
}

bool QuestManager::UpdateArenaMissionSuccessFromIndex(std::int32_t index, MissionJudge& missionController) {
  if (index < 0 || index >= BattleArenaMissionDisplayDataList.Count()) return false;
  auto& line = BattleArenaMissionDisplayDataList[index];
  if (!line || line->JudgeType != Judgement::DEFAULT) return false;
  line->JudgeType = missionController.CheckMissionSuccess(QuestCategory, line->MissionId);
  return line->JudgeType != Judgement::DEFAULT;
}

void QuestManager::LoadBattleArenaBattleMissionDisplayDataList(const String& questId) {
  BattleArenaMissionDisplayDataList = CreateBattleArenaBattleMissionDisplayDataList(questId);
}

List<Ref<ArenaMissionDisplayData>> QuestManager::CreateBattleArenaBattleMissionDisplayDataList(const String& questId) {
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

List<Ref<ArenaMissionDisplayData>> QuestManager::CreateBattleArenaBattleMissionResultDisplayDataList() const {
  std::vector<ArenaMission> missions;
  auto quest = BattleArenaResultData ? ArenaFamily().GetQuest(QuestId) : nullptr;
  if (!quest) return LinesOf({});
  auto& results = BattleArenaResultData->MissionInfoListArray;
  for (int i = 0; i < results.Length() && i < std::ssize(quest->MasterQuestMissionIds); ++i)
    missions.push_back({quest->MasterQuestMissionIds[i], results[i]->ScoreRate,
                        results[i]->IsClear ? Judgement::SUCCESS : Judgement::FAILURE});
  return LinesOf(missions);
}

}  // namespace velden
