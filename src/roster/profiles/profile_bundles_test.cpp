#include "roster/profiles/profile_bundles.h"

#include <gtest/gtest.h>

namespace velden {
namespace {

TEST(ProfileBundlesTest, TheCharacterSeenLongestAgoGoesFirst) {
  ProfileBundles bundles;
  for (const char* shown : {"a", "b", "a", "b", "a"}) bundles.NoteShown(shown, 0);
  EXPECT_EQ(bundles.Kept().size(), 2u);
  for (const char* shown : {"c", "d", "e"}) bundles.NoteShown(shown, 0);
  bundles.NoteShown("e", 1);  // another color is another character

  std::string kept;
  for (auto& character : bundles.Kept()) kept += character.resourceId.str();
  EXPECT_EQ(kept, "acdee");
}

}  // namespace
}  // namespace velden
