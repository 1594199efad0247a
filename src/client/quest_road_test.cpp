// A seasoned player's quest, from its start to the next one.
#include "api/quest/quest_list.h"
#include "api/quest/quest_request.h"
#include "battle/core/kinds.h"
#include "client/testing/road.h"
#include "frame/scenes/ex_scene_manager.h"
#include "frame/state/velden_manager.h"
#include "net/web_request_manager.h"
#include "quest/quest_manager.h"
#include "storage/local_records.h"

namespace velden {
namespace {

class QuestRoad : public Road {
 protected:
  static constexpr auto Story = EnumQuestCategory::STORY_QUEST;

  static Ref<CommonQuestInfo> InFirstChapter(const String& questId) {
    return VeldenManager::GetQuestInfoFromNodeIdQuestId(EnumQuestListTabType::STORY, Story, "第1章", questId);
  }
  void Send(List<Ref<RequestTask>> calls) {
    auto* owner = app->stage.world.Create<Component>("Sender");
    Started run = owner->StartTask(WebRequestManager::OrderExecute(owner, calls).IgnoringResult());
    WaitUntil([&] { return run.IsOver(); });
    ASSERT_FALSE(WebRequestManager::state->IsNetworkError);
  }
};

// TODO: reach the battle by touches, once the home screen and the quest screens stand.
TEST_F(QuestRoad, AWonBattleIsSettledAndOpensTheNextQuest) {
  constexpr auto Quest = "第1章_バトルクエスト_1_H", Next = "第1章_バトルクエスト_2_H";
  StartAs(SeasonedPlayer);
  ArriveAtHome();
  EXPECT_EQ(CallsOf("dl/"), 2);  // only whether there is anything new

  VeldenState& state = *VeldenManager::state;
  std::uint32_t exp = state.exp, stamina = state.questStaminaNow, orbs = VeldenManager::GetOrbTotalNum();
  ASSERT_FALSE(InFirstChapter(Next));

  auto settings = UserLocalData::Load();
  settings->AutoType = SlotOf(AUTO_TYPE::AUTO_ATTACK);
  UserLocalData::Save(settings);
  Ptr<QuestManager> quest = QuestManager::CreateFor({"Battle", "QuestResult"});
  quest->QuestCategory = Story;
  quest->QuestId = Quest;
  Send({QuestRequest::StartBattle(Story, Quest, false, false)});
  app->stage.world.LoadScene("Battle");
  WaitUntil([&] { return state.exp != exp; }, 300);

  EXPECT_EQ(state.exp, exp + 60);
  EXPECT_EQ(state.questStaminaNow, stamina - 10);
  EXPECT_GE(VeldenManager::GetOrbTotalNum(), orbs + 10);
  EXPECT_EQ(quest->FirstRewardList.Count(), 1);
  EXPECT_TRUE(InFirstChapter(Quest)->IsMission1Clear);
  ASSERT_TRUE(InFirstChapter(Next));
  EXPECT_FALSE(InFirstChapter(Next)->IsLock);
  EXPECT_FALSE(state.IsMasterError);
}

}  // namespace
}  // namespace velden
