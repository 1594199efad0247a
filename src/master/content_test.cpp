// The tables that the game's servers publish, read from content/master/.
#include "engine/assets/content.h"

#include <gtest/gtest.h>

#include "engine/objects/world.h"
#include "master/battle/active_skills.h"
#include "master/loading.h"
#include "master/riders/riders.h"
#include "master/system/constants.h"
#include "master/system/content_release.h"
#include "master/system/home.h"
#include "master/system/observation.h"
#include "master/system/resource_images.h"
#include "master/system/tutorial.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/links.h"

namespace velden {
namespace {

class ContentTablesTest : public testing::Test {
 protected:
  World world;
};

TEST_F(ContentTablesTest, EveryFileIsATableWithoutMistakes) {
  for (const std::string& file : Content::NamesIn("master")) {
    if (file == "README.md") continue;
    SCOPED_TRACE("content/master/" + file);
    ASSERT_TRUE(file.ends_with(".txt"));
    const TableEntry* entry = FindTable(std::string_view(file).substr(0, file.size() - 4));
    if (!entry) {
      ADD_FAILURE() << "there is no such table";
      continue;
    }
    try {
      FillFromContent(entry->Instance());
      EXPECT_GT(entry->Instance().Count(), 0);
    } catch (const std::exception& error) {
      ADD_FAILURE() << error.what();
    }
    EXPECT_FALSE(std::exchange(*MasterLoading::hasErrors, false)) << "rows are left out, see the log";
  }
}

TEST_F(ContentTablesTest, RowsNameRowsThatAreThere) {
  FillAllFromContent();
  CHECK_LINK(MasterContentRelease, ContentExplanation);
  CHECK_LINK(MasterTutorialContentFirstView, ContentExplanation);
  CHECK_LINK(MasterObservation, Reward);
  CHECK_LINK(MasterHomeBannerNotice, TapReward);
  CHECK_LINK(MasterHomeTipsGroup, MasterTips);
  CHECK_LINK(MasterHomeBackgroundSchedule, MasterResourceHomeBackgroundId);
  CHECK_LINK(MasterTutorialIntroductionForcedOperation, ForcedOperationProgress);
  CHECK_LINK(MasterTutorialForcedOperation, ForcedOperationProgress);
  CHECK_LINK(MasterTutorialForcedOperationProgress, Explanation);
  CHECK_LINK(MasterTutorialIntroductionParty, MasterTutorialOnlyTag1);
  CHECK_LINK(MasterTutorialIntroductionParty, MasterTutorialOnlyTag2);
  CHECK_LINK(MasterTutorialIntroductionParty, MasterTutorialOnlyTag3);
  CHECK_LINK(MasterTutorialIntroductionTag, MasterRiderId);
  CHECK_LINK(MasterTutorialIntroductionTag, MasterTavrinId);
  CHECK_LINK(MasterTutorialIntroductionTag, TagActiveSkill);
  CHECK_LINK(MasterTutorialIntroductionTag, RiderActiveSkill);
  CHECK_LINK(MasterTutorialIntroductionTag, TavrinActiveSkill1);
  CHECK_LINK(MasterTutorialIntroductionTag, TavrinActiveSkill2);
}

TEST_F(ContentTablesTest, EveryConstantHasItsRow) {
  FillFromContent<MasterConfig, MasterDefine>();
  for (auto [name, value] : MembersOf<EnumConfig>())
    if (name != "NONE" && name != "MAX") EXPECT_TRUE(MasterConfig::Instance().Get(static_cast<std::uint32_t>(value)));
  for (auto [name, value] : MembersOf<EnumDefine>())
    if (name != "NONE" && name != "MAX") EXPECT_TRUE(MasterDefine::Instance().Get(static_cast<std::uint32_t>(value)));
}

}  // namespace
}  // namespace velden
