// Everything that a table names can be obtained without real money, and has a use.
#include <map>
#include <set>

#include "api/box/items.h"
#include "basics/id.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_passives.h"
#include "master/missions/mission_rewards.h"
#include "master/passes/season_passes.h"
#include "master/riders/riders.h"
#include "master/shop/shop_offers.h"
#include "master/shop/shops.h"
#include "master/tavrins/tavrins.h"
#include "master/testing/content_rows.h"
#include "master/tower/tower_lotteries.h"
#include "sandbox/player/disaster_run.h"
#include "sandbox/player/gifts.h"
#include "sandbox/rule.h"
#include "sandbox/rules/gacha_pools.h"
#include "sandbox/server_side.h"
#include "sandbox/testing/sandbox_test.h"
#include "state/economy/draw_options.h"
#include "state/roster/growth_rules.h"

namespace velden::sandbox {
namespace {

using enum EnumItemType;
using Good = std::pair<EnumItemType, std::string>;
using Goods = std::set<Good>;

struct Trade {
  std::vector<Good> costs, goods;
};

template <class Visit>
void ForEachText(const TableShape& shape, Visit visit) {
  ContentRows rows(shape);
  for (auto& column : shape.row->Fields())
    if (column.codec == &CodecOf<String>::value)
      for (std::uint32_t row = 0; row < rows.Count(); ++row) visit(column, rows.At<String>(row, column.inSample).str());
}

bool IsNamed(std::string_view table, std::initializer_list<std::string_view> parts) {
  return std::ranges::any_of(parts, [&](auto part) { return table.find(part) != table.npos; });
}

// The tables of rewards, each row with a kind and an id. Those of shops are read as offers.
bool HasRewards(const TableShape& shape) {
  return std::ranges::count(shape.row->Fields(), "ItemType", &CodecField::name) &&
         !IsNamed(shape.name, {"master_shop_", "consume", "base_item", "bless_set", "condition"});
}

class GoodsTest : public SandboxTest {
 protected:
  GoodsTest() {
    NoteNames();
    AddRewards();
    AddDraws();
    for (const Item& gift : AllGiftsOfRules()) had.emplace(gift.type, gift.id.str());
    for (auto& row : MasterTowerBlessLottery::Instance().Records())
      had.emplace(TOWER_BLESS, row.MasterTowerBlessId.str());
    had.emplace(ZUVE_POINT, "通常");  // with every orb that is spent
    std::vector<Trade> offers = OffersOfShops();
    for (std::size_t before = 0; before != had.size();) {
      before = had.size();
      for (const Trade& offer : offers)
        if (std::ranges::all_of(offer.costs, [&](auto& cost) { return had.contains(cost); }))
          had.insert(offer.goods.begin(), offer.goods.end());
      AddWhatComesOfIt();
    }
  }

  // A row's key stands in another table, or nobody gives that reward. What names an item and gives none takes it.
  void NoteNames() {
    for (const TableEntry* entry : AllTables())
      ForEachText(*entry->shape, [&](auto& column, const std::string& text) {
        if (column.inSample != entry->shape->key) usedKeys.insert(text);
        if (column.inSample != entry->shape->key && !HasRewards(*entry->shape) && !column.name.starts_with("Pickup") &&
            !IsNamed(entry->shape->name, {"distribute", "item_set", "lottery"}))
          takenIds.insert(text);
      });
    for (const Disaster& disaster : Disasters())
      takenIds.insert({disaster.certificateId.str(), disaster.requestId.str()});
  }

  void AddRewards() {
    for (const TableEntry* entry : AllTables()) {
      const TableShape& shape = *entry->shape;
      if (!HasRewards(shape)) continue;
      auto at = [&](std::string_view name) {
        return std::ranges::find(shape.row->Fields(), name, &CodecField::name)->inSample;
      };
      ContentRows rows(shape);
      for (std::uint32_t row = 0; row < rows.Count(); ++row)
        if (!shape.hasTextKey || usedKeys.contains(rows.At<String>(row, shape.key).str()))
          had.emplace(static_cast<EnumItemType>(rows.At<std::uint32_t>(row, at("ItemType"))),
                      rows.At<String>(row, at("ItemId")).str());
    }
  }

  void AddDraws() {
    for (auto& gacha : MasterGacha::Instance().Records())
      for (const String& option : OptionColumnsOf(gacha)) {
        if (!IsId(option)) continue;
        auto rates = RatesOf(player, gacha, option);
        for (auto& table : rates->DetailsArray)
          for (auto& group : table->RarityDetailsArray)
            for (auto& prize : group->PrizeDetailsArray) {
              had.emplace(RIDER, prize->ItemId.str());
              had.emplace(RIDER_SCALE, prize->ItemId.str());  // if the player already has him
            }
      }
  }

  static std::vector<Trade> OffersOfShops() {
    std::vector<Trade> offers;
    for (auto& shop : MasterShop::Instance().Records()) {
      auto* tables = ShopCategoryTables::Of(static_cast<EnumShopCategory>(shop.ShopCategoryId));
      if (!tables || tables->price == ShopCategoryTables::Price::MONEY) continue;
      for (const ShopOffer& offer : tables->OffersOf(shop.ShopId)) {
        auto list = [](auto& rows) {
          std::vector<Good> goods;
          for (auto& row : rows) goods.emplace_back(static_cast<EnumItemType>(row.ItemType), row.ItemId.str());
          return goods;
        };
        offers.push_back({list(offer.costs), list(offer.contents)});
      }
    }
    return offers;
  }

  // Riders bring their tavrins and, from observations, gems. Gems become medals.
  void AddWhatComesOfIt() {
    for (auto& rider : MasterRider::Instance().Records()) {
      if (!had.contains({RIDER, rider.Id.str()})) continue;
      tavrins.insert(rider.MasterRiderCategoryIdTable().Get(rider.MasterRiderCategoryId)->MasterTavrinId.str());
      had.emplace(RIDER_GEM, rider.Id.str());
      if (GrowthRules::HasRiderTrueBreaks(rider.Id)) had.emplace(RIDER_TRUE_GEM, rider.Id.str());
    }
    for (auto& tavrin : MasterTavrin::Instance().Records())
      if (had.contains({TAVRIN_EGG, tavrin.Id.str()})) tavrins.insert(tavrin.Id.str());
    had.emplace(GEM_MEDAL, "gem_medal");
  }

  std::vector<std::string> IdsOf(const char* table) {
    std::vector<std::string> ids;
    const TableShape& shape = *FindTable(table)->shape;
    ContentRows rows(shape);
    for (std::uint32_t row = 0; row < rows.Count(); ++row)
      if (String id = rows.At<String>(row, shape.key); IsId(id)) ids.push_back(id.str());
    return ids;
  }

  ServerSide side;
  Goods had;
  std::set<std::string> tavrins, usedKeys, takenIds;
};

// Each kind with its table. Some are of use whatever their id: rules eat, wear, hatch, or raise with them.
constexpr struct {
  EnumItemType type;
  const char* table;
  bool isAlwaysTaken;
} Kinds[] = {{RIDER, "master_rider", true},
             {ACCESSORY, "master_accessory", true},
             {EMBLEM, "master_item_emblem", true},
             {MISC, "master_item_misc", false},
             {CURRENCY, "master_item_currency", false},
             {EVENT_POINT, "master_event_point", false},
             {STAMINA, "master_item_stamina", true},
             {TOWER_STAMINA, "master_item_tower_stamina", true},
             {RAID_STAMINA, "master_item_raid_stamina", true},
             {GACHA_TICKET, "master_item_gacha_ticket", false},
             {QUEST_TICKET, "master_item_quest_ticket", false},
             {BUILDUP_ADD_ITEM, "master_item_buildup_add", false},
             {SUBJUGATION_REQUEST, "master_item_subjugation_request", false},
             {GEM_MEDAL, "master_item_gem_medal", false},
             {MEMORY_STONE, "master_item_memory_stone", true},
             {CITY_BLESS, "master_city_bless_item", false},
             {ACCESSORY_LEVEL_UP_ITEM, "master_item_accessory_level_up", true},
             {ACCESSORY_PASSIVE_CHANGE, "master_item_accessory_passive_change", true},
             {ACCESSORY_POUCH_EXPANSION, "master_item_accessory_pouch_expansion", true},
             {TOWER_BLESS, "master_item_tower_bless", false},
             {TOWER_REGULAR_TAG_UP, "master_item_tower_regular_tag_up", false},
             {COMMON_TRUST_GIFT, "master_rider_trust_common_gift", true},
             {TRUST_GIFT, "master_rider_category", true},
             {RIDER_GEM, "master_rider", true},
             {TAVRIN_GEM, "master_tavrin", true},
             {RIDER_COMMON_GEM, "master_rider_common_gem", true},
             {TAVRIN_COMMON_GEM, "master_tavrin_common_gem", true},
             {RIDER_COMMON_SCALE, "master_rider_common_scale", true},
             {RIDER_TRUE_COMMON_GEM, "master_rider_true_limit_break_common_gem", true},
             {RIDER_SECRET_COMMON_GEM, "master_rider_secret_common_gem", true},
             {RIDER_PHANTOM_COMMON_GEM, "master_rider_phantom_common_gem", true},
             {TAVRIN_TRUE_COMMON_GEM, "master_tavrin_true_limit_break_common_gem", true}};

TEST_F(GoodsTest, EverythingCanBeHadAndIsTaken) {
  for (auto& [type, table, isAlwaysTaken] : Kinds)
    for (const std::string& id : IdsOf(table)) {
      EXPECT_TRUE(had.contains({type, id})) << "nobody gives " << NameOf(type).view() << " " << id;
      EXPECT_TRUE(isAlwaysTaken || takenIds.contains(id)) << "nobody takes " << NameOf(type).view() << " " << id;
    }
  for (const std::string& id : IdsOf("master_tavrin")) EXPECT_TRUE(tavrins.contains(id)) << id << " never comes";
}

// Otherwise each further one would wait in the present box, useless.
TEST_F(GoodsTest, WhatNothingUsesUpHasNoLimit) {
  Items many{{TOWER_BLESS, "bless_compass", 100'000}};
  for (const std::string& id : IdsOf("master_item_memory_stone")) many.push_back({MEMORY_STONE, id, 100'000});
  for (const std::string& id : IdsOf("master_city_bless_item")) many.push_back({CITY_BLESS, id, 100'000});
  player.Give(many);
  EXPECT_EQ(player.presents.Count(), 0);
}

// Winning one a second time is worth nothing, so rewards that come again, as most do, bring something else as well. A
// shop sells an emblem only once.
TEST_F(GoodsTest, AnEmblemIsGivenForOneThing) {
  std::map<std::string, int> gifts;
  for (const TableEntry* entry : AllTables()) {
    const TableShape& shape = *entry->shape;
    auto columns = shape.row->Fields();
    auto type = std::ranges::find(columns, "ItemType", &CodecField::name);
    auto id = std::ranges::find(columns, "ItemId", &CodecField::name);
    if (type == columns.end() || id == columns.end() || IsNamed(shape.name, {"condition"})) continue;
    ContentRows rows(shape);
    std::set<std::string> withEmblem, withMore;
    for (std::uint32_t row = 0; row < rows.Count(); ++row) {
      bool isEmblem = rows.At<std::uint32_t>(row, type->inSample) == Number(EMBLEM);
      if (isEmblem) ++gifts[rows.At<String>(row, id->inSample).str()];
      if (shape.hasTextKey) (isEmblem ? withEmblem : withMore).insert(rows.At<String>(row, shape.key).str());
    }
    for (const std::string& reward : withEmblem)
      EXPECT_TRUE(withMore.contains(reward) || IsNamed(shape.name, {"master_shop_"})) << reward << " is only an emblem";
  }
  EXPECT_GT(gifts.size(), 10u);
  for (auto& [emblem, count] : gifts) EXPECT_EQ(count, 1) << emblem;
}

TEST_F(GoodsTest, EverySkillOfAccessoriesCanBeDrawn) {
  std::set<std::string> skills;
  for (auto& accessory : MasterAccessory::Instance().Records()) {
    if (!had.contains({ACCESSORY, accessory.Id.str()}) || !IsId(accessory.PassiveRandomTable)) continue;
    for (auto& row : MasterAccessoryPassiveRandomTable::Instance().GetList(accessory.PassiveRandomTable))
      skills.insert(row.PassiveSkill.str());
  }
  for (const std::string& id : IdsOf("master_accessory_passive_skill")) EXPECT_TRUE(skills.contains(id)) << id;
}

TEST_F(GoodsTest, TheSeasonedPlayerOwnsOnlyWhatCanBeHad) {
  Player seasoned = SeasonedPlayer();
  auto check = [&](EnumItemType type, const String& id) {
    if (type != ORB) EXPECT_TRUE(had.contains({type, id.str()})) << NameOf(type).view() << " " << id.view();
  };
  for (auto& item : seasoned.items) check(item->type, item->id);
  for (auto& rider : seasoned.riders) check(RIDER, rider->id);
  for (auto& accessory : seasoned.accessories) check(ACCESSORY, accessory->masterId);
  for (auto& emblem : seasoned.emblems) check(EMBLEM, emblem->MasterEmblemId);
  for (auto& tavrin : seasoned.tavrins) EXPECT_TRUE(tavrins.contains(tavrin->id.str())) << tavrin->id.view();
}

// Nobody gets a second one.
TEST_F(GoodsTest, WhatComesBackEachMonthGivesNoEmblem) {
  auto check = [](auto& row) { EXPECT_NE(row.ItemType, Number(EMBLEM)) << row.Id.view(); };
  std::ranges::for_each(MasterSeasonPassRewardItem::Instance().Records(), check);
  std::ranges::for_each(MasterGameMissionRewardLimited::Instance().Records(), check);
}

}  // namespace
}  // namespace velden::sandbox
