#include "roster/cards/proficiency_result.h"

#include <gtest/gtest.h>

#include "api/quest/battle_rewards.h"
#include "engine/objects/templates.h"
#include "frame/testing/game_stage.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "storage/assets/life_span.h"
#include "storage/assets/resource_manager.h"

namespace velden {
namespace {

// The last of the laps may have had no order any more: that says nothing of its end.
TEST(ProficiencyResultTest, AfterLapsTheOrderIsSaidToBeFulfilledOnlyWhereItsLastPlayWasAmongThem) {
  GameStage stage;
  auto* panel = Templates::Create<ProficiencyResult>("UI/Parts/Prefab/ProficiencyResult", stage.canvas);
  const String bonus = "タヴリン熟練度が<color=raised>1.5</color>倍";
  for (auto [remaining, after] :
       {std::pair(0u, ""), {1u, "(これで達成！)"}, {3u, "(あと<color=stressed>2</color>回)"}}) {
    panel->Set({New<CommonQuestTavrinProficiencyInfo>(
                   CommonQuestTavrinProficiencyInfo{.OrderEffect = 15000, .OrderRemainNum = remaining})},
               /*isLapResult=*/true);
    EXPECT_EQ(stage.TextOf("_orderText"), bonus + after) << remaining;
  }
}

TEST(ProficiencyResultTest, TheFacesStayLoadedForTheBattleOfTheNextLap) {
  GameStage stage;
  FillTable<MasterTavrinCategory>("Id | DisplayName | Epithet | ResourceId\nhomura | ホムラ | なし | 010");
  auto* panel = Templates::Create<ProficiencyResult>("UI/Parts/Prefab/ProficiencyResult", stage.canvas);
  auto info = New<CommonQuestTavrinProficiencyInfo>();
  info->MasterTavrinCategoryId = "homura";
  panel->Set({info}, /*isLapResult=*/true);
  auto& faces = *ResourceManager::Instance()->requestedBundles.Find(
      [](auto& bundle) { return bundle.BundleName.Contains("mo_010/face"); });
  EXPECT_EQ(faces.LifeSpanFlags, LifeSpan::IN_BATTLES);
}

}  // namespace
}  // namespace velden
