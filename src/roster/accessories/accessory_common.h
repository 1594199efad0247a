// The rules that all accessory screens share: ids, levels, the pouch, and which accessories count for combat power.
#pragma once
#include "engine/objects/task.h"
#include "engine/values/containers.h"
#include "engine/values/door.h"
#include "engine/values/string.h"

namespace velden {

class GameObject;
struct ListedAccessory;
struct CommonAllParameter;
struct CommonBoxAccessory;
struct MasterAccessoryRecord;
struct ShopContent;

// Shows the shop's offers that enlarge the pouch, until the player closes them. True if it was enlarged.
inline constinit Door<TaskOf<bool>(Ptr<GameObject> opener)> OpenPouchOffers;

struct AccessoryCommon {
  static bool IsUniqueId(const String& accessoryId);        // the id of one accessory, not that of its kind
  static String KindIdOf(const String& accessoryId);        // takes either id; empty for an accessory that isn't owned
  static std::uint32_t GetCombatPower(const auto& stats) {  // not weighted, unlike a tag's
    return stats.Vitality + 2 * (stats.Attack + stats.Defense + stats.Speed + stats.Intelligence);
  }
  static std::uint32_t GetAccessoryLevelMax(const Ref<CommonBoxAccessory>& accessoryInfo);
  static Ref<MasterAccessoryRecord> KindOf(const CommonBoxAccessory& accessory);
  // Its five stats at that level; zeros where the tables have none.
  static CommonAllParameter StatsOf(const CommonBoxAccessory& accessory, std::uint32_t level);

  static std::int32_t GetAccessoryAmount();
  static std::int32_t GetAccessoryPouchCapacity();
  static std::int32_t PouchCapacityWithout(const ShopContent& purchaseItem);  // as it was before this purchase
  static std::int32_t GetAccessoryPouchMaxCapacity();

  // All that the player owns, in the server's order, with the strongest marked as counting for the total combat power.
  static List<Ref<ListedAccessory>> ListAccessories();
};

}  // namespace velden
