#include "state/economy/released_offers.h"

#include <gmock/gmock.h>

#include "api/quest/battle_rewards.h"
#include "state/testing/game.h"

namespace velden {
namespace {

TEST(ShopReleaseTest, KeepsEveryReleaseAcrossRunsUnlessTheFileIsDamaged) {
  Game game;
  auto entry = New<CommonQuestShopReleaseCatalog>();
  entry->CatalogId = "herb";
  ReleasedOffers().AddAndSave({entry});
  ReleasedOffers releases;
  releases.AddAndSave({entry});
  ASSERT_EQ(releases.EntryCount(), 2);
  EXPECT_EQ(releases.EntryAt(0)->CatalogId, "herb");
  EXPECT_FALSE(releases.EntryAt(2));

  ReleasedOffers::Delete();
  releases.Initialize();
  EXPECT_EQ(ReleasedOffers().EntryCount(), 0);
  releases.AddAndSave(Array<Ref<CommonQuestShopReleaseCatalog>>::Empty());
  EXPECT_EQ(ReleasedOffers().EntryCount(), 2);

  LocalSaveManager::Save("ShopRelease.dat", "damaged", LocalSaveManager::SavePath());
  releases.Initialize();
  EXPECT_EQ(releases.EntryCount(), 0);

  releases.AddAndSave({entry});
  releases.ClearAndSave();
  EXPECT_EQ(releases.EntryCount(), 0);
  EXPECT_EQ(ReleasedOffers().EntryCount(), 0);
}

}  // namespace
}  // namespace velden
