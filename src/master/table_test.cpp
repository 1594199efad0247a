#include <gmock/gmock.h>

#include <random>

#include "engine/objects/world.h"
#include "master/loading.h"
#include "master/table_define.h"
#include "master/testing/fill_table.h"
#include "net/codec/packed.h"

namespace velden {

struct MasterFruitRecord {
  std::uint32_t Price{};
  String Id;
  String Name;
};
struct MasterFruit : Table<MasterFruit, &MasterFruitRecord::Id> {
  static constexpr AssetUse AssetUses[] = {
      {"Fruit/{0:RiderID}/{0}", "Name"}, {"Price/{0}", "Price"}, {"Fruit/Common"}, {"{0:TalkSE}", "Id"}};
};
VELDEN_TABLE(MasterFruit)

struct MasterBasket2dRecord {
  std::uint32_t Id{};
  std::uint32_t Number{};
  String Fruit;
};
struct MasterBasket2d : Table<MasterBasket2d, &MasterBasket2dRecord::Id, &MasterBasket2dRecord::Number> {};
VELDEN_TABLE(MasterBasket2d)

struct MasterPlaceRecord {
  String Path;
};
struct MasterPlace : Table<MasterPlace, &MasterPlaceRecord::Path> {
  static constexpr AssetUse AssetUses[] = {
      {"{0:TalkText}", "Path"}, {"{0:WeaponName}", "Path"}, {"{0:StageID}", "Path"}, {"Stage/{0", "Path"}};
};
VELDEN_TABLE(MasterPlace)

namespace {

using testing::ElementsAre;

class TableTest : public testing::Test {
 protected:
  TableTest() {
    Log::OnMessage().Add([this](LogKind, const String& text) { log.push_back(text.str()); });
  }
  World world;
  std::vector<std::string> log;
  MasterFruit& fruit = MasterFruit::Instance();
  MasterBasket2d& basket = MasterBasket2d::Instance();
};

TEST_F(TableTest, NamesItsFile) {
  EXPECT_EQ(MasterFruit::TableName, "master_fruit");
  EXPECT_EQ(MasterBasket2d::TableName, "master_basket_2d");
}

TEST_F(TableTest, FindsRowsByKeyInTheOrderOfTheFile) {
  FillTable<MasterFruit>({New<MasterFruitRecord>(3u, "b", "梨"), New<MasterFruitRecord>(70000u, "a", nullptr)});
  EXPECT_EQ(fruit.Get("a")->Price, 70000u);
  EXPECT_TRUE(fruit.Get("a")->Name.IsNull());
  EXPECT_EQ(fruit.FirstWhere([](auto&) { return true; })->Name, "梨");
  EXPECT_EQ(fruit.AllWhere([](auto& row) { return row.Price > 3; }).Count(), 1);

  Ref<MasterFruitRecord> kept = fruit.Get("b");
  FillTable<MasterFruit>({New<MasterFruitRecord>(1u, "c", "柿")});
  EXPECT_EQ(kept->Name, "梨");
  EXPECT_EQ(fruit.Count(), 1);
}

TEST_F(TableTest, AMissingKeyIsReportedAMissingRangeKeyIsNot) {
  FillTable<MasterBasket2d>({New<MasterBasket2dRecord>(7u, 1u, "a")});
  EXPECT_FALSE(basket.Get(7, 2));
  EXPECT_EQ(basket.GetListOrNone(8).Count(), 0);
  EXPECT_FALSE(*MasterLoading::hasErrors);
  EXPECT_FALSE(basket.Get(8, 1));
  EXPECT_TRUE(*MasterLoading::hasErrors);
  EXPECT_EQ(basket.GetList(9).Count(), 0);
  EXPECT_FALSE(fruit.Get("x"));
  EXPECT_THAT(
      log, ElementsAre("MasterBasket2dRecord KeyNotFoundException!!:8--1",
                       "MasterBasket2dRecord KeyNotFoundException!!:9", "MasterFruitRecord KeyNotFoundException!!:x"));
}

TEST_F(TableTest, RowsOfOneKeyStandTogetherInTheOrderOfTheFile) {
  FillTable<MasterBasket2d>({New<MasterBasket2dRecord>(1u, 1u, "a"), New<MasterBasket2dRecord>(2u, 1u, "b"),
                             New<MasterBasket2dRecord>(1u, 2u, "c"), New<MasterBasket2dRecord>(1u, 2u, "d")});
  std::string all, first;
  for (auto& row : basket.Records()) all += row.Fruit.view();
  for (auto& row : basket.GetList(1)) first += row.Fruit.view();
  EXPECT_EQ(all, "acdb");
  EXPECT_EQ(first, "acd");
  EXPECT_EQ(basket.Get(1, 2)->Fruit, "c");
  EXPECT_EQ(basket.GetList(2).Count(), 1);
}

TEST_F(TableTest, TellsWhichAssetsItsRowsName) {
  FillTable<MasterFruit>(
      "Price | Id | Name\n5 | mainstory_010_001_01 | 001_x\n5 | mainstory_010_001_02 | なし\n7 | sidestory_1 | \n"
      "0 | d | 001_x");
  Array<String> paths = fruit.AssetsUsed();
  const std::string episodes = "Assets/BundlizeTarget/Sound/se/demo/Episode/";
  EXPECT_THAT(std::vector(paths.data(), paths.dataEnd()),
              ElementsAre("Fruit/001/001_x", "Fruit/なし/なし", "Price/5", "Price/7", "Price/0", "Fruit/Common",
                          episodes + "mainstory/Ep_010_001", episodes + "sidestory/Si_", episodes + "d/"));
  EXPECT_EQ(fruit.AssetsUsed(true)[2], "/なし : [Price：7, Id：sidestory_1, Name：]");
  EXPECT_EQ(basket.AssetsUsed().Length(), 0);
}

TEST_F(TableTest, ATextThatIsTooShortNamesNoAsset) {
  FillTable<MasterPlace>("Path\nst/001_001_A\nst");
  Array<String> paths = MasterPlace::Instance().AssetsUsed();
  EXPECT_THAT(std::vector(paths.data(), paths.dataEnd()), ElementsAre("st", "st/001_00", "st/001_001"));
  EXPECT_THAT(std::vector(log.begin(), log.begin() + 3),
              ElementsAre("カラムの情報取得に失敗しました。", "MasterPlace - Path", "Invalid format text[st]"));
  EXPECT_EQ(std::ranges::count(log, "Invalid format text[st]"), 3);
  EXPECT_EQ(log.back(), "Invalid format text[Stage/{0]");
}

TEST_F(TableTest, ADamagedRowIsLeftOutAndTheRestIsThere) {
  // second row: nil, third: a text for the price, fourth: a key seen before; the last has a column too many
  std::string file =
      "\x91\x95\x93\x01\xa1"
      "a\xa1x\xc0\x93\xa1z\xa1"
      "b\xa1x\x93\x02\xa1"
      "a\xa1y\x94\x05\xa1"
      "c\xa1w\x80";
  fruit.TakeRows(TableRows::Decode(fruit.shape(), file));
  EXPECT_EQ(fruit.Count(), 2);
  EXPECT_EQ(fruit.Get("a")->Name, "x");
  EXPECT_EQ(fruit.Get("c")->Name, "w");
  EXPECT_EQ(log.size(), 3u);
  EXPECT_TRUE(*MasterLoading::hasErrors);
}

TEST_F(TableTest, DamagedFilesEndInAnErrorNeverInACrash) {
  struct File {
    Array<Ref<MasterFruitRecord>> Array;
  };
  std::vector<Ref<MasterFruitRecord>> rows;
  for (std::uint32_t i = 0; i < 40; ++i) rows.push_back(New<MasterFruitRecord>(i * 1000, ToText(i), "りんご"));
  std::string packed = Pack(Encode(New<File>(Array<Ref<MasterFruitRecord>>(rows))));
  std::mt19937 random(1);
  for (int i = 0; i < 5000; ++i) {
    std::string damaged = packed.substr(0, i % 3 ? packed.size() : random() % packed.size());
    if (!damaged.empty()) damaged[random() % damaged.size()] = static_cast<char>(random());
    try {
      if (auto loaded = TableRows::Decode(fruit.shape(), damaged)) {
        loaded->problems.clear();
        std::string all;
        for (std::uint32_t r = 0; r < loaded->count; ++r)
          all += reinterpret_cast<MasterFruitRecord*>(loaded->rows.get())[r].Name.view();
      }
    } catch (const BrokenData&) {
    }
  }
}

TEST_F(TableTest, AfterAReleaseEveryTableIsEmptyAndListedAnew) {
  FillTable<MasterFruit>({New<MasterFruitRecord>(1u, "a", "柿")});
  EXPECT_EQ(MasterTables::InUse().size(), 2u);
  MasterTables::ReleaseAll();
  EXPECT_TRUE(MasterTables::InUse().empty());
  EXPECT_EQ(MasterFruit::Instance().Count(), 0);
  EXPECT_EQ(MasterTables::InUse().size(), 1u);
}

}  // namespace
}  // namespace velden
