#include "net/stale_mark.h"

#include <gtest/gtest.h>

#include "net/any_call.h"

namespace velden {
namespace {

TEST(MissingNewsTest, OnlyTheNewsThatWereAskedForSinceClearIt) {
  StaleMark note;
  auto answer = [](const Ref<AnyCall>& call) { call->callback("news"); };
  auto plain = New<AnyCall>(AnyCall{"orders", "", {}});
  auto early = note.ClearedBy(plain);
  note.Mark();
  auto asked = note.ClearedBy(plain);
  answer(early);
  EXPECT_TRUE(note) << "it knew nothing of it";
  note.Mark();
  answer(asked);
  EXPECT_TRUE(note) << "something was done while it was on its way";

  auto broken = note.ClearedBy(
      New<AnyCall>(AnyCall{"orders", "", [](const std::string&) { throw std::runtime_error("no record"); }}));
  EXPECT_ANY_THROW(answer(broken));
  EXPECT_TRUE(note);
  answer(note.ClearedBy(plain));
  EXPECT_FALSE(note);
  answer(asked);  // a late answer doesn't restore the mark
  EXPECT_FALSE(note);
}

}  // namespace
}  // namespace velden
