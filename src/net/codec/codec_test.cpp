#include "net/codec/codec.h"

#include <gtest/gtest.h>

#include <random>

#include "engine/values/enums.h"

namespace velden {
namespace {

VELDEN_ENUM(Color, NONE, RED, BLUE = 200, ODD = -1)

struct Inner {
  String Name;
  std::uint32_t Level = 7;
};
struct Outer {
  std::int32_t Number{};
  Reserved Unused{};
  Ref<Inner> One;
  Array<Ref<Inner>> Many;
  List<String> Texts;
  Array<Array<std::uint32_t>> Table;
  Dictionary<String, Ref<Inner>> ByName;
  Color Paint{};
  float Rate{};
  std::uint64_t Time{};
  Array<bool> Flags;
  std::int64_t Signed{};
};

Ref<Outer> Full() {
  auto outer = New<Outer>();
  outer->Number = -40000;
  outer->One = New<Inner>("竜", 300u);
  outer->Many = {New<Inner>(nullptr, 0u), nullptr};
  outer->Texts = {"a", nullptr, ""};
  outer->Table = {{1, 2}, nullptr, {}};
  outer->ByName = {{"x", New<Inner>("y", 1u)}};
  outer->Paint = Color::BLUE;
  outer->Rate = 0.5f;
  outer->Time = ~0ull;
  outer->Flags = {true, false};
  outer->Signed = -1;
  return outer;
}

TEST(CodecTest, WhatIsWrittenIsReadBack) {
  std::string bytes = Encode(Full());
  Ref<Outer> back = Decode<Outer>(bytes);
  EXPECT_EQ(Encode(back), bytes);
  EXPECT_EQ(back->Number, -40000);
  EXPECT_EQ(back->One->Name, "竜");
  EXPECT_FALSE(back->Many[1]);
  EXPECT_TRUE(back->Texts[1].IsNull() && !back->Texts[2].IsNull());
  EXPECT_EQ(back->Table[0][1], 2u);
  EXPECT_EQ(back->ByName.At("x")->Name, "y");
  EXPECT_EQ(back->Paint, Color::BLUE);
  EXPECT_TRUE(back->Flags[0]);
}

TEST(CodecTest, TakesTheShortestForm) {
  struct Log {
    String Gacha, Parameter;
    std::uint32_t Effect{}, Skip{};
  };
  EXPECT_EQ(Encode(New<Log>("g1", nullptr, 3u, 200u)), "\x94\xa2g1\xc0\x03\xcc\xc8");
  EXPECT_EQ(Encode(Ref<Log>()), "\xc0");
  EXPECT_FALSE(Decode<Log>("\xc0"));
  struct Empty {};
  EXPECT_EQ(Encode(New<Empty>()), "\x90");
}

TEST(CodecTest, LongerAndShorterArraysAreRead) {
  Ref<Inner> shorter = Decode<Inner>("\x91\xa1n");
  EXPECT_EQ(shorter->Level, 0u);  // not 7, as in a new record
  Ref<Inner> longer = Decode<Inner>("\x94\xa1n\x05\x81\xa1k\x92\x01\x02\xa1z");
  EXPECT_EQ(longer->Level, 5u);
}

TEST(CodecTest, BrokenBytesEndInAnErrorNeverInACrash) {
  std::string bytes = Encode(Full());
  for (std::size_t size = 0; size < bytes.size(); ++size)
    EXPECT_THROW(Decode<Outer>(std::string_view(bytes).substr(0, size)), BrokenData);
  std::mt19937 random(1);
  for (int i = 0; i < 20000; ++i) {
    std::string damaged = bytes;
    for (int changes = 1 + random() % 4; changes--;) damaged[random() % damaged.size()] = static_cast<char>(random());
    try {
      Decode<Outer>(damaged);
    } catch (const BrokenData&) {
    }
  }
  EXPECT_THROW(Decode<Inner>("\x92\xa1n\xc0"), BrokenData);              // nil is no number
  EXPECT_THROW(Decode<Inner>("\x92\xa1n\xff"), BrokenData);              // nor is a negative one unsigned
  EXPECT_THROW(Decode<Inner>("\xdd\xff\xff\xff\xff\xa1n"), BrokenData);  // doesn't allocate for items that can't follow
}

}  // namespace
}  // namespace velden
