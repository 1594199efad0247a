#include "roster/books/book_entries.h"

#include <gmock/gmock.h>

#include "api/box/eggs.h"
#include "basics/utility.h"
#include "engine/testing/stage.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/fill_table.h"
#include "state/roster/roster.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

TEST(BookEntriesTest, ReleasedRidersAreListedInOrderAtTheirRarest) {
  Stage stage;
  auto now = Utility::GetServerTimeNow();
  FillTable<MasterRiderCategory>(Format("Id | SortNumber | DictionaryStartDate\nlast | 30 | {0}\nfirst | 10 | 0\n"
                                        "soon | 15 | {1}\nempty | 20 | 0\nなし | 5 | 0",
                                        now, now + 1)
                                     .str());
  FillTable<MasterRider>("Id | MasterRiderCategoryId\nfirst_3 | first\nfirst_4 | first\nsoon_3 | soon\nlast_3 | last");
  auto& state = *VeldenManager::state;
  for (auto [id, rarity] : {std::pair("last_3", 3u), {"last_5", 5u}, {"last_other_5", 5u}})
    state.roster->riderList.Add(
        New<RiderInfo>(RiderInfo{.MasterRiderCategoryId = "last", .Rarity = rarity, .Rider = id}));

  std::vector<std::string> listed;
  for (auto& rider : BookEntries::ListRiders()) listed.push_back(Format("{0}:{1}", rider->Rider, rider->Rarity).str());
  EXPECT_THAT(listed, testing::ElementsAre("first_3:0", "last_5:5"));
}

TEST(BookEntriesTest, ATavrinIsObtainedWithAnEggOfAnyRarity) {
  Stage stage;
  FillTable<MasterTavrinCategory>("Id | SortNumber\nfox | 1\ncat | 2\nowl | 3");
  FillTable<MasterTavrin>("Id | MasterTavrinCategoryId\nfox_3 | fox\ncat_3 | cat");
  auto& state = *VeldenManager::state;
  for (auto [kind, rarity] : {std::pair("fox", 0u), {"cat", 4u}, {"owl", 5u}})
    state.roster->eggList.Add(New<EggInfo>(kind, Array<Ref<CommonBoxEgg>>{New<CommonBoxEgg>("", rarity, 0u)}, 0u));

  std::vector<std::string> listed;
  for (auto& tavrin : BookEntries::ListTavrins())
    listed.push_back(Format("{0}:{1}", tavrin->Tavrin, tavrin->Rarity).str());
  EXPECT_THAT(listed, testing::ElementsAre("fox_3:0", "cat_3:4"));
}

}  // namespace
}  // namespace velden
