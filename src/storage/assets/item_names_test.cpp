#include "engine/objects/world.h"
#include "master/enums/items.h"
#include "master/loading.h"
#include "master/testing/content_rows.h"
#include "master/testing/links.h"
#include "storage/assets/resource_common.h"

namespace velden {
namespace {

// A kind and an id name an item in every table that has rewards, costs or conditions.
TEST(ItemNamesTest, EveryItemHasOne) {
  World world;
  FillAllFromContent();
  for (const TableEntry* entry : AllTables())
    for (auto columns = entry->shape->row->Fields(); auto& type : columns) {
      if (!type.name.ends_with("ItemType")) continue;
      std::string idName = std::string(type.name.substr(0, type.name.size() - 4)) + "Id";
      auto id = std::ranges::find(columns, idName, &CodecField::name);
      ASSERT_NE(id, columns.end()) << entry->shape->name;
      ContentRows rows(*entry->shape);
      for (std::uint32_t row = 0; row < rows.Count(); ++row) {
        auto kind = static_cast<EnumItemType>(rows.At<std::uint32_t>(row, type.inSample));
        const String& item = rows.At<String>(row, id->inSample);
        if (kind != EnumItemType::NONE && kind != EnumItemType::POINT)
          EXPECT_FALSE(ResourceCommon::GetItemName(kind, item).IsNullOrEmpty())
              << entry->shape->name << ": " << NameOf(kind).view() << " " << item.view();
      }
    }
  EXPECT_FALSE(*MasterLoading::hasErrors);
}

}  // namespace
}  // namespace velden
