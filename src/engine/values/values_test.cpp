#include <gtest/gtest.h>

#include "engine/values/callback.h"
#include "engine/values/containers.h"
#include "engine/values/dictionary.h"
#include "engine/values/find_by_id.h"
#include "engine/values/progress.h"
#include "engine/values/rate.h"
#include "engine/values/string.h"
#include "engine/values/vectors.h"

namespace velden {
namespace {

TEST(StringTest, NullIsNotEmptyButReadsSo) {
  String null, empty = "";
  EXPECT_FALSE(null == empty);
  EXPECT_EQ(null + "a", "a");
  EXPECT_TRUE(null.IsNullOrEmpty() && empty.IsNullOrEmpty() && !empty.IsNull());
}

TEST(StringTest, CountsUnitsOfUtf16) {
  String text = "竜𩸽のa";  // the second takes two units
  EXPECT_EQ(text.Length(), 5);
  EXPECT_EQ(text.Substring(3), "のa");
  EXPECT_EQ(text.Substring(0, 3), "竜𩸽");
  EXPECT_EQ(text.IndexOf("a"), 4);
  EXPECT_THROW(text.Substring(6), OutOfRange);
}

TEST(StringTest, CopyOfALentTextKeepsItsBlock) {
  struct Piece : Block {
    char text[4] = {'a', 'b', 'c', 'd'};
  };
  static bool freed;
  freed = false;
  auto* piece = new Piece;
  piece->free = [](Block* b) noexcept {
    freed = true;
    delete static_cast<Piece*>(b);
  };
  String copy, moved;
  {
    String lent;
    lent.Borrow(piece, piece->text, 3);
    copy = lent;
    moved = std::move(lent);
  }
  piece->Release();
  EXPECT_EQ(copy, "abc");
  copy = nullptr;
  EXPECT_FALSE(freed);
  moved = nullptr;
  EXPECT_TRUE(freed);
}

TEST(FormatTest, PutsArgumentsAsThePatternSays) {
  struct {
    String text, expected;
  } cases[] = {
      {Format("{0}の{1}", "竜", 3), "竜の3"},
      {Format("{1}{0}{2}", 1, 2), "21{2}"},
      {Format("{{0}}", 1), "{0}"},
      {Format("{0:D3}/{0:N0}/{0:00}", 1234567), "1234567/1,234,567/1234567"},
      {Format("{0:D2}:{1:00}", 5, 7), "05:07"},
      {Format("{0:F1} {1:#,0} {2:0.##}", 2.25, -1000, 1.5f), "2.2 -1,000 1.5"},
      {Format("{0} {1} {2}", 0.1f, (10000 + 1800.f) / 10000, 1 / 3.0), "0.1 1.18 0.3333333"},
      {Format("{0} {1} {2}", 100000.f, 4294967296.0, 1e20), "100000 4294967296 100000000000000000000"},
      {Format("{0} {1} {2}", 0.00001234f, 1234567.8, -2.50), "0.00001234 1234568 -2.5"},
      {Format("{0} {1} {2}", 0.0, -0.0, 9.99999999), "0 0 10"},
      {Format("{0:P0} {0:0.0%}", 0.5), "50% 50.0%"},
      {Format("{0:X8}", 48879), "0000BEEF"},
      {Format("{", 1), "{"},
  };
  for (auto& c : cases) EXPECT_EQ(c.text.view(), c.expected.view());
}

TEST(RateTest, TakesSharesOfAnyAmountExactly) {
  struct {
    Rate rate;
    std::int64_t amount, share, roundedUp;
  } cases[] = {{Rate::WithDiscount(2000), 300, 240, 240},
               {Rate::WithDiscount(5000), 7, 3, 4},
               {Rate::WithDiscount(9999), 1, 0, 1},
               {Rate::WithDiscount(2000), 20'000'010, 16'000'008, 16'000'008},  // with a float it would be one more
               {Rate::WithBonus(2550), 100, 125, 126},
               {Rate::WithBonus(4'294'957'295), 4'294'967'295, 1'844'674'406'511'961, 1'844'674'406'511'962},
               {Rate::WithDiscount(12000), 300, 0, 0},
               {{0}, 300, 0, 0},
               {Rate::WithBonus(0), 0, 0, 0}};
  for (auto& c : cases) {
    EXPECT_EQ(c.rate.Of(c.amount), c.share) << c.rate.value;
    EXPECT_EQ(c.rate.CeilOf(c.amount), c.roundedUp) << c.rate.value;
  }
  EXPECT_EQ(Rate::WithBonus(1800).Text(), "1.18");
  EXPECT_EQ(Rate::WithBonus(5000).Text() + Rate::WithBonus(0).Text() + Rate::WithBonus(1).Text(), "1.511.0001");
  EXPECT_EQ(Rate{1800}.Percent() + " " + Rate{250}.Percent() + " " + Rate{10'000}.Percent(), "18 2.5 100");
}

TEST(ProgressTest, BeyondTheGoalIsDoneAndShownAsTheGoal) {
  EXPECT_EQ((Progress{2, 3}.Text()), "2/3");
  EXPECT_EQ((Progress{6, 5}.Text()), "5/5");
  EXPECT_TRUE((Progress{6, 5}.IsDone()) && (Progress{5, 5}.IsDone()) && !(Progress{4, 5}.IsDone()));
  EXPECT_EQ((Progress{6, 5}.Remaining()), 0u);
}

TEST(FindByIdTest, FindsARecordWhereverItStands) {
  struct Offer {
    String Id;
    int price;
  };
  Array<Ref<Offer>> offers{New<Offer>("ten", 500), New<Offer>("one", 50)};
  EXPECT_EQ(FindById(offers, &Offer::Id, "one")->price, 50);
  EXPECT_FALSE(FindById(offers, &Offer::Id, "step"));
}

TEST(SequenceTest, IsSharedCheckedAndMayGrowWhileWalked) {
  List<int> list{1, 2, 3};
  List<int> same = list;
  int sum = 0;
  for (int item : list) {
    if (item < 3) same.Add(item + 10);
    sum += item;
  }
  EXPECT_EQ(sum, 1 + 2 + 3 + 11 + 12);
  EXPECT_THROW(list[5], OutOfRange);
  EXPECT_THROW(list[-1], OutOfRange);
  EXPECT_THROW(List<int>().Count(), NullReference);
  Array<bool> flags = Array<bool>::OfLength(2);
  flags[1] = true;
  EXPECT_TRUE(flags.Contains(true) && !flags[0]);
}

TEST(DictionaryTest, KeepsOrderThroughRemovalAndGrowth) {
  Dictionary<String, int> map = Dictionary<String, int>::Empty();
  for (int i = 0; i < 1000; ++i) map.Add(ToText(i), i);
  for (int i = 0; i < 1000; ++i)
    if (i % 3) EXPECT_TRUE(map.Remove(ToText(i)));
  map["3"] = -3;
  map["new"] = 7;
  EXPECT_EQ(map.Count(), 335);
  EXPECT_EQ(map.At("999"), 999);
  EXPECT_THROW(map.At("1"), KeyNotFound);
  std::vector<int> values;
  for (auto& [key, value] : map) values.push_back(value);
  EXPECT_EQ(values[0], 0);
  EXPECT_EQ(values[1], -3);
  EXPECT_EQ(values.back(), 7);
}

TEST(ListeningTest, EndsWithItsHolderAlsoWhileTheEventIsCalled) {
  Event<int> event;
  int heard = 0;
  std::vector<Listening> others(2);
  Listening first(event, [&](int) { others.clear(); });
  for (Listening& other : others) other = {event, [&](int value) { heard += value; }};
  {
    Listening brief(event, [&](int value) { heard += 10 * value; });
    event.Invoke(1);
  }
  EXPECT_EQ(heard, 10);
  Listening moved = std::move(first);
  first = {};
  EXPECT_FALSE(event.IsEmpty());
  moved = {};
  EXPECT_TRUE(event.IsEmpty());
}

TEST(CallbackTest, MayDropItselfWhileItRuns) {
  Action<int> action;
  int seen = 0;
  action = [&action, &seen, keep = String("alive")](int value) {
    action = nullptr;
    seen = value + keep.Length();
  };
  action(3);
  EXPECT_EQ(seen, 8);
  EXPECT_THROW(action(1), NullReference);
}

TEST(QuaternionTest, TurnsThereAndBack) {
  for (Vector3 angles : {Vector3{10, 200, 30}, Vector3{0, 90, 0}, Vector3{350, 0, 180}, Vector3{90, 40, 0}}) {
    Vector3 back = Quaternion::FromEuler(angles).ToEuler();
    EXPECT_NEAR(back.x, angles.x, 0.1f);
    EXPECT_NEAR(back.y, angles.y, 0.1f);
    EXPECT_NEAR(back.z, angles.z, 0.1f);
  }
  Vector3 turned = Quaternion::FromEuler({0, 90, 0}).Rotate({0, 0, 1});
  EXPECT_NEAR(turned.x, 1, 1e-5f);
}

}  // namespace
}  // namespace velden
