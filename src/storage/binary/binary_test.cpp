#include <gmock/gmock.h>

#include <filesystem>
#include <limits>
#include <sstream>

#include "basics/date_time.h"
#include "engine/testing/stage.h"
#include "engine/testing/temporary_home.h"
#include "storage/binary/binary_reader.h"
#include "storage/binary/binary_writer.h"

namespace velden {
namespace {

using namespace std::string_literals;

std::string Written(const std::function<void(BinaryWriter&)>& write) {
  BinaryWriter writer(std::make_unique<std::ostringstream>());
  write(writer);
  return static_cast<std::ostringstream&>(*writer.Writer).str();
}

template <class Items>
auto All(const Items& items) {
  return std::vector(items.data(), items.dataEnd());
}

struct BinaryTest : testing::Test {
  Stage stage;
  TemporaryHome home;
};

TEST_F(BinaryTest, TheMostSignificantByteComesFirst) {
  struct {
    std::function<void(BinaryWriter&)> write;
    std::string bytes;
  } cases[] = {
      {[](auto& w) { w.WriteBool(true); }, "\1"s},
      {[](auto& w) { w.WriteShort(-2); }, "\xFF\xFE"s},
      {[](auto& w) { w.WriteInt(-2); }, "\xFF\xFF\xFF\xFE"s},
      {[](auto& w) { w.WriteLong(1); }, "\0\0\0\0\0\0\0\1"s},
      {[](auto& w) { w.WriteFloat(1); }, "\x3F\x80\0\0"s},
      {[](auto& w) { w.WriteDouble(1); }, "\x3F\xF0\0\0\0\0\0\0"s},
      {[](auto& w) { w.WriteUTF("abc"); }, "\0\3abc"s},
      {[](auto& w) { w.WriteUTF_32L("abc"); }, "\0\0\0\3abc"s},
      {[](auto& w) { w.WriteUTF(nullptr); }, "\0\0"s},
      {[](auto& w) { w.WriteUTF("卵"); }, "\0\3卵"s},
      {[](auto& w) { w.WriteUTFArray({"a", nullptr}, true); }, "\0\0\0\2\0\0\0\1a\0\0\0\0"s},
  };
  for (auto& c : cases) EXPECT_EQ(Written(c.write), c.bytes);
  EXPECT_ANY_THROW(Written([](auto& w) { w.WriteUTF(std::string(65536, 'a')); }));
  EXPECT_ANY_THROW(Written([](auto& w) { w.WriteIntArray(nullptr); }));
}

TEST_F(BinaryTest, EveryValueIsReadAsItWasWritten) {
  constexpr std::int64_t Low = std::numeric_limits<std::int64_t>::min();
  DateTime date{1'766'731'440};
  BinaryMemoryReader reader(Written([&](auto& w) {
    w.WriteByte(200);
    w.WriteUShort(65534);
    w.WriteInt(131071);
    w.WriteLong(Low);
    w.WriteFloat(-2.5f);
    w.WriteDouble(1e300);
    w.WriteUTF("たまご");
    w.WriteUTF("");
    w.WriteDateTime(date);
    w.WriteUTF("2026/02/31 00:00:00");
    w.WriteBoolArray({true, false});
    w.WriteByteArray_32L({1, 255});
    w.WriteShortArray({-1, 1});
    w.WriteIntArray({-1});
    w.WriteLongArray({Low});
    w.WriteFloatArray({0.5f});
    w.WriteDoubleArray({0.25});
    w.WriteUTFArray({"a", ""});
    w.WriteAll("rest");
  }));
  using testing::ElementsAre;
  EXPECT_EQ(reader.ReadByte(), 200);
  EXPECT_EQ(reader.ReadUShort(), 65534);
  EXPECT_EQ(reader.ReadInt(), 131071);
  EXPECT_EQ(reader.ReadLong(), Low);
  EXPECT_EQ(reader.ReadFloat(), -2.5f);
  EXPECT_EQ(reader.ReadDouble(), 1e300);
  EXPECT_EQ(reader.ReadUTF(), "たまご");
  EXPECT_TRUE(reader.ReadUTF().IsNull());
  EXPECT_EQ(reader.ReadDateTime(), date);
  EXPECT_EQ(reader.ReadDateTime().unixSeconds, -62'135'596'800);
  EXPECT_THAT(All(reader.ReadBoolArray()), ElementsAre(true, false));
  EXPECT_THAT(All(reader.ReadByteArray_32L()), ElementsAre(1, 255));
  EXPECT_THAT(All(reader.ReadShortArrayToIntList()), ElementsAre(-1, 1));
  EXPECT_THAT(All(reader.ReadIntArray()), ElementsAre(-1));
  EXPECT_THAT(All(reader.ReadLongArray()), ElementsAre(Low));
  EXPECT_THAT(All(reader.ReadFloatArray()), ElementsAre(0.5f));
  EXPECT_THAT(All(reader.ReadDoubleArray()), ElementsAre(0.25));
  EXPECT_THAT(All(reader.ReadUTFArray()), ElementsAre(String("a"), String()));
  EXPECT_EQ(reader.ReadAll(), "rest");
  EXPECT_EQ(reader.Seek(-4, std::ios::end), reader.Seek(0, std::ios::cur));
  EXPECT_EQ(reader.ReadAll(), "rest");
  EXPECT_THROW(reader.ReadByte(), EndOfData);
}

TEST_F(BinaryTest, LongListsNeedTheLongLength) {
  constexpr int Count = 70'000;  // more than a short length can tell
  auto endingWith = [](auto last) {
    auto items = Array<decltype(last)>::OfLength(Count);
    items[Count - 1] = last;
    return items;
  };
  auto bools = endingWith(true);
  auto shorts = endingWith(std::int16_t{-2});
  auto ints = endingWith(std::int32_t{-2});
  auto longs = endingWith(std::int64_t{-2});
  auto floats = endingWith(-2.0f);
  auto doubles = endingWith(-2.0);
  auto texts = endingWith(String("卵"));
  BinaryMemoryReader reader(Written([&](auto& w) {
    w.WriteBoolArray_32L(bools);
    w.WriteShortArray_32L(shorts);
    w.WriteIntArray_32L(ints);
    w.WriteLongArray_32L(longs);
    w.WriteFloatArray_32L(floats);
    w.WriteDoubleArray_32L(doubles);
    w.WriteUTFArray_32L(texts);
    w.WriteAll("rest");
  }));
  EXPECT_EQ(All(reader.ReadBoolArray_32L()), All(bools));
  EXPECT_EQ(All(reader.ReadShortArray_32L()), All(shorts));
  EXPECT_EQ(All(reader.ReadIntArray_32L()), All(ints));
  EXPECT_EQ(All(reader.ReadLongArray_32L()), All(longs));
  EXPECT_EQ(All(reader.ReadFloatArray_32L()), All(floats));
  EXPECT_EQ(All(reader.ReadDoubleArray_32L()), All(doubles));
  EXPECT_EQ(All(reader.ReadUTFArray_32L()), All(texts));
  EXPECT_EQ(reader.ReadAll(), "rest");
}

TEST_F(BinaryTest, WhatIsCutShortOrLiesAboutItsLengthThrows) {
  for (auto& bytes : {"\x7F\xFF\xFF\xFFx"s, "\xFF\xFF\xFF\xFF"s, "\0\0\0\3ab"s}) {
    EXPECT_ANY_THROW(BinaryMemoryReader(bytes).ReadUTF_32L());
    EXPECT_ANY_THROW(BinaryMemoryReader(bytes).ReadLongArray_32L());
  }
  EXPECT_EQ(BinaryMemoryReader("\xFF\xFF\xFF\xFF"s).ReadShortArrayToIntList_32L().Count(), 0);
}

TEST_F(BinaryTest, FilesAreMadeAndReadWhereTheyBelong) {
  auto exists = [&](const char* name) { return std::filesystem::exists(home.folder() / "data" / name); };
  EXPECT_ANY_THROW(BinaryDataWriter("new/a"));
  BinaryTempFileWriter("new/a").WriteInt(7);
  BinaryDataWriter("new/a", true).WriteInt(8);
  BinaryDataReader data("new/a");
  EXPECT_EQ(data.ReadInt(), 7);
  EXPECT_EQ(data.ReadInt(), 8);

  BinaryFileReader once(data.Path(), true);
  once.Close();
  once.Close();
  EXPECT_FALSE(exists("new/a"));
  EXPECT_ANY_THROW(BinaryFileReader(data.Path()));
  EXPECT_ANY_THROW(once.ReadByte());

  {
    EncryptedDataWriter("lost").WriteInt(1);
  }
  EXPECT_FALSE(exists("lost"));
  EncryptedDataWriter writer("secret/a");
  writer.WriteUTF("hidden");
  writer.Close();
  EXPECT_EQ(EncryptedDataReader("secret/a").ReadUTF(), "hidden");
  EXPECT_EQ(BinaryDataReader("secret/a").ReadAll().find("hidden"), std::string::npos);

  EXPECT_EQ(BinaryResourceReader("settings/storage.json").ReadByte(), '{');
  EXPECT_ANY_THROW(BinaryResourceReader("settings/none"));
}

}  // namespace
}  // namespace velden
