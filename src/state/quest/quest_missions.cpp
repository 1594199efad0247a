// The missions of the current quest: their judgement, and the arena's lines.
#include "api/quest/arena_battle.h"
#include "master/arena/arena_quests.h"
#include "master/quests/quest_families.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

using Judgement = MissionJudge::JUDGE_TYPE;

const QuestFamily& ArenaFamily() { return QuestFamily::Of(EnumQuestCategory::BATTLE_ARENA_QUEST); }

// A slot without a mission has no line. The percentage is cut off in double precision: a rate of 2900 shows 28.
void AddArenaLine(const List<Ref<ArenaMissionDisplayData>>& lines, const String& missionId, std::uint32_t rate,
                  Judgement judgement) {
  auto mission = ArenaFamily().GetMission(missionId);
  if (!mission) return;
  lines.Add(New<ArenaMissionDisplayData>(missionId, mission->DisplayName,
                                         static_cast<EnumQuestMissionType>(mission->MissionType),
                                         static_cast<std::uint32_t>(rate / 10000.0 * 100.0), judgement));
}

}  // namespace

// The second pass is for the mission that asks for all the others: it needs the count of the first.
void QuestManager::UpdateQuestMissionSuccess(MissionJudge& missionController) {
  for (int pass = 0; pass < 2; ++pass) {
    std::int32_t open = 0;
    for (auto& mission : CurrentMissionData) {
      if (!mission || mission->State != EnumQuestMissionState::NONE) continue;
      if (missionController.CheckMissionSuccess(QuestCategory, mission->MissionId) == Judgement::SUCCES)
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
  auto lines = Refs<ArenaMissionDisplayData>::Empty();
  auto quest = MasterQuestBattleArenaQuest::Instance().Get(questId);
  if (!quest) return lines;
  auto rates = quest->MasterQuestBattleArenaMissionRewardIdTable().Get(quest->MasterQuestBattleArenaMissionRewardId);
  if (!rates) return lines;
  AddArenaLine(lines, quest->MasterQuestMissionId1, rates->MasterQuestMissionRewardRate1, Judgement::DEFAULT);
  AddArenaLine(lines, quest->MasterQuestMissionId2, rates->MasterQuestMissionRewardRate2, Judgement::DEFAULT);
  AddArenaLine(lines, quest->MasterQuestMissionId3, rates->MasterQuestMissionRewardRate3, Judgement::DEFAULT);
  AddArenaLine(lines, quest->MasterQuestMissionId4, rates->MasterQuestMissionRewardRate4, Judgement::DEFAULT);
  AddArenaLine(lines, quest->MasterQuestMissionId5, rates->MasterQuestMissionRewardRate5, Judgement::DEFAULT);
  return lines;
}

List<Ref<ArenaMissionDisplayData>> QuestManager::CreateBattleArenaBattleMissionResultDisplayDataList() const {
  auto lines = Refs<ArenaMissionDisplayData>::Empty();
  auto quest = BattleArenaResultData ? ArenaFamily().GetQuest(QuestId) : nullptr;
  if (!quest) return lines;
  auto& results = BattleArenaResultData->MissionInfoListArray;
  for (int i = 0; i < results.Length() && i < std::ssize(quest->MasterQuestMissionIds); ++i)
    AddArenaLine(lines, quest->MasterQuestMissionIds[i], results[i]->ScoreRate,
                 results[i]->IsClear ? Judgement::SUCCES : Judgement::FALUER);
  return lines;
}

}  // namespace velden
