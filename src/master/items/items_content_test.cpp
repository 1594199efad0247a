// What readers count on in the rows of items and accessories.
#include <map>
#include <set>

#include "engine/objects/world.h"
#include "master/accessories/accessories.h"
#include "master/accessories/accessory_growth.h"
#include "master/accessories/accessory_passives.h"
#include "master/enums/items.h"
#include "master/items/currencies.h"
#include "master/items/emblems.h"
#include "master/items/item_kinds.h"
#include "master/items/materials.h"
#include "master/items/memory_stones.h"
#include "master/items/tickets.h"
#include "master/items/tower_items.h"
#include "master/loading.h"
#include "master/system/constants.h"
#include "master/testing/content_rows.h"
#include "master/testing/links.h"

namespace velden {
namespace {

class ItemContentTest : public testing::Test {
 protected:
  ItemContentTest() { FillAllFromContent(); }
  World world;
};

TEST_F(ItemContentTest, EveryIdNamesARow) {
  CHECK_LINK(MasterItemCurrency, MasterItemCategoryId);
  CHECK_LINK(MasterItemGemMedal, MasterItemCategoryId), CHECK_LINK(MasterItemGemMedal, Rarity);
  CHECK_LINK(MasterItemStamina, MasterItemCategoryId);
  CHECK_LINK(MasterItemTowerStamina, MasterItemCategoryId);
  CHECK_LINK(MasterItemRaidStamina, MasterItemCategoryId);
  CHECK_LINK(MasterItemQuestTicket, MasterItemCategoryId);
  CHECK_LINK(MasterItemGachaTicket, MasterItemCategoryId);
  CHECK_LINK(MasterItemBuildupAdd, MasterItemCategoryId);
  CHECK_LINK(MasterItemAccessoryLevelUp, MasterItemCategoryId);
  CHECK_LINK(MasterItemAccessoryPassiveChange, MasterItemCategoryId);
  CHECK_LINK(MasterItemAccessoryPouchExpansion, MasterItemCategoryId);
  CHECK_LINK(MasterItemMemoryStone, MasterItemCategoryId), CHECK_LINK(MasterItemMemoryStone, Rarity),
      CHECK_LINK(MasterItemMemoryStone, MasterMemoryStoneStoryId);
  CHECK_LINK(MasterItemTowerRegularTagUp, MasterItemCategoryId);
  CHECK_LINK(MasterItemEmblem, MasterItemRarityId);
  CHECK_LINK(MasterItemMisc, MasterItemCategoryId), CHECK_LINK(MasterItemMisc, MasterItemRarityId);
  CHECK_LINK(MasterItemSubjugationRequest, MasterItemCategoryId),
      CHECK_LINK(MasterItemSubjugationRequest, MasterItemRarityId);
  CHECK_LINK(MasterAccessory, Rarity), CHECK_LINK(MasterAccessory, ExpTable),
      CHECK_LINK(MasterAccessory, ParameterTable), CHECK_LINK(MasterAccessory, PassiveRandomTable),
      CHECK_LINK(MasterAccessory, DefaultPassiveSkill), CHECK_LINK(MasterAccessory, MaterialExpTable);
  CHECK_LINK(MasterAccessorySlotFrame, Frame);
  CHECK_LINK(MasterAccessoryPassiveSkill, PassiveEffect);
  CHECK_LINK(MasterAccessoryPassiveEffect, SetId);
  CHECK_LINK(MasterAccessoryPassiveSet, PackageId);
  CHECK_LINK(MasterAccessoryPassivePackage, DisplayNameGroupId);
  CHECK_LINK(MasterAccessoryPassiveRandomTable, PassiveSkill);
}

// The item box sorts these kinds by name, whatever their rows say.
TEST_F(ItemContentTest, TheItemBoxFindsItsGroups) {
  auto& categories = MasterItemCategory::Instance();
  for (const char* id : {"ライダー宝珠",
                         "タヴリン宝珠",
                         "ライダー汎用宝珠",
                         "タヴリン汎用宝珠",
                         "加護アイテム",
                         "ライダー真宝珠",
                         "ライダー汎用真宝珠",
                         "ライダー花鱗",
                         "ライダー汎用花鱗",
                         "スタミナ回復薬",
                         "タヴリン真宝珠",
                         "タヴリン汎用真宝珠",
                         "ライダーへの想い",
                         "汎用ライダーへの想い",
                         "ライダー秘宝珠",
                         "ライダー汎用秘宝珠",
                         "ライダー幻宝珠",
                         "ライダー汎用幻宝珠",
                         "記憶石",
                         "なし"})
    EXPECT_TRUE(categories.ContainsKey(id)) << id;
  std::set<std::string> pages{"アイテム", "強化・覚醒",   "ライダー宝珠", "タヴリン宝珠",
                              "信頼度",   "ライダー花鱗", "記憶石"};
  for (auto& row : categories.Records()) EXPECT_TRUE(pages.contains(row.Page.str())) << row.Id.view();
}

TEST_F(ItemContentTest, ATicketTellsHowManyHoursItSaves) {
  auto define = [](EnumDefine key) { return MasterDefine::Instance().Get(static_cast<std::uint32_t>(key)); };
  auto ticket = MasterItemMisc::Instance().Get(define(EnumDefine::ITEM_OBSERVATION_SHORTCUT_TICKET_ID)->ValueText);
  String hours = Format("1枚で{0}時間", define(EnumDefine::ITEM_OBSERVATION_SHORTCUT_TICKET_TIME)->Value);
  EXPECT_NE(ticket->Description.view().find(hours.view()), std::string_view::npos) << ticket->Description.view();
}

// Rows that are looked up without asking whether they are there.
TEST_F(ItemContentTest, RowsThatCodeNamesAreThere) {
  EXPECT_TRUE(MasterItemOrb::Instance().Get(1, 1));
  EXPECT_TRUE(MasterItemOrb::Instance().Get(1, 2));
  for (const char* id : {"なし", "通常"}) EXPECT_TRUE(MasterItemZuvePoint::Instance().ContainsKey(id));
  EXPECT_TRUE(MasterItemQuestTicket::Instance().ContainsKey("なし"));
  auto defined = [](EnumDefine key) {
    return MasterDefine::Instance().Get(static_cast<std::uint32_t>(key))->ValueText;
  };
  for (auto key : {EnumDefine::ITEM_KUREL_ID, EnumDefine::ITEM_TAVRIN_TRANSPLANT_ID})
    EXPECT_TRUE(MasterItemCurrency::Instance().ContainsKey(defined(key)));
  for (auto key : {EnumDefine::ITEM_RIDER_LEVEL_UP_ID, EnumDefine::ITEM_TAVRIN_LEVEL_UP_ID,
                   EnumDefine::ITEM_OBSERVATION_SHORTCUT_TICKET_ID, EnumDefine::PARTY_SKILL_LEARN_ITEM_ID})
    EXPECT_TRUE(MasterItemMisc::Instance().ContainsKey(defined(key)));
}

TEST_F(ItemContentTest, AccessoriesGrowWithoutGaps) {
  String ownedHeader =
      MasterDefine::Instance().Get(static_cast<std::uint32_t>(EnumDefine::ACCESSORY_UNIQUE_ID_HEADER))->ValueText;
  for (auto& accessory : MasterAccessory::Instance().Records()) {
    SCOPED_TRACE(accessory.Id.str());
    EXPECT_FALSE(accessory.Id.StartsWith(ownedHeader.view()));
    EXPECT_TRUE(MasterItemAccessoryPassiveChange::Instance().FirstWhere(
        [&](auto& item) { return item.Rarity == accessory.Rarity; }));
    std::uint32_t cap = 0;
    for (auto& row : accessory.ParameterTableTable().GetList(accessory.ParameterTable)) cap = std::max(cap, row.Lv);
    EXPECT_GT(cap, 0u);
    for (std::uint32_t level = 1; level <= cap; ++level) {
      EXPECT_TRUE(accessory.ParameterTableTable().Get(accessory.ParameterTable, level)) << level;
      EXPECT_TRUE(accessory.MaterialExpTableTable().Get(accessory.MaterialExpTable, level)) << level;
      EXPECT_TRUE(level == 1 || accessory.ExpTableTable().Get(accessory.ExpTable, level)) << level;
    }
  }
  std::uint32_t slots = MasterDefine::Instance().Get(static_cast<std::uint32_t>(EnumDefine::ACCESSORY_SLOT_MAX))->Value;
  for (std::uint32_t slot = 1; slot <= slots; ++slot)
    EXPECT_TRUE(MasterAccessorySlotFrame::Instance().ContainsKey(slot)) << slot;
}

// A change looks for a better skill among those of less weight.
TEST_F(ItemContentTest, BetterSkillsOfAccessoriesAreRarer) {
  std::map<std::string, std::pair<std::uint32_t, std::uint32_t>> lastAndSum;
  for (auto& row : MasterAccessoryPassiveRandomTable::Instance().Records()) {
    auto& [last, sum] = lastAndSum.try_emplace(row.Id.str(), 10001, 0).first->second;
    EXPECT_LT(row.Weight, last) << row.Id.view() << ", " << row.PassiveSkill.view();
    last = row.Weight;
    sum += row.Weight;
  }
  for (auto& [id, weights] : lastAndSum) EXPECT_EQ(weights.second, 10000u) << id;
  for (auto& effect : MasterAccessoryPassiveEffect::Instance().Records()) EXPECT_EQ(effect.Id, effect.SetId);
}

}  // namespace
}  // namespace velden
