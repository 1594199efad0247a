#include "net/answer_check.h"

#include <gtest/gtest.h>

namespace velden {
namespace {

struct CheckedLeaf {
  String Text;
  Array<std::uint32_t> NumbersArray;
};
struct CheckedTree {
  Ref<CheckedLeaf> Extra;
  Array<Array<Ref<CheckedLeaf>>> LeavesArray;
};

TEST(AnswerCheckTest, FindsANilAtAnyDepthButWhereItIsAllowed) {
  auto leaf = New<CheckedLeaf>(nullptr, Array<std::uint32_t>{1});
  auto tree = New<CheckedTree>(nullptr, Array<Array<Ref<CheckedLeaf>>>{Array<Ref<CheckedLeaf>>{leaf}});
  EXPECT_THROW(CheckWhole(tree), BrokenData);
  EXPECT_NO_THROW(CheckWhole(tree, {"Extra"}));
  tree->Extra = New<CheckedLeaf>();
  EXPECT_THROW(CheckWhole(tree, {"Extra"}), BrokenData) << "what is there must be whole";
  tree->Extra = leaf;
  tree->LeavesArray[0][0] = nullptr;
  EXPECT_THROW(CheckWhole(tree, {"LeavesArray"}), BrokenData);
}

TEST(AnswerCheckTest, AnIndexLiesInItsList) {
  List<int> three{7, 8, 9};
  EXPECT_EQ(CheckedIndex(3u, 1, three), 2);
  for (std::int64_t number : {-1ll, 0ll, 4ll, 0x100000001ll}) EXPECT_THROW(CheckedIndex(number, 1, three), BrokenData);
}

}  // namespace
}  // namespace velden
