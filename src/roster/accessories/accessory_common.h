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
struct MasterAccessoryParameterTableRecord;
struct ShopContent;

// The shop's offers that enlarge the pouch, until they are closed. True: it was enlarged.
inline constinit Door<TaskOf<bool>(Ptr<GameObject> opener)> OpenPouchOffers;

struct AccessoryCommon {
  static bool IsOwnId(const String& accessoryId);     // one's own id, not that of its kind
  static String KindIdOf(const String& accessoryId);  // of either; empty for an own id that is not owned
  static std::uint32_t GetCombatPower(const MasterAccessoryParameterTableRecord& stats);  // not weighted as a tag's
  static std::uint32_t GetAccessoryLevelMax(const Ref<CommonBoxAccessory>& accessoryInfo);
  static Ref<MasterAccessoryRecord> KindOf(const CommonBoxAccessory& accessory);
  // Its five stats at that level; zeros where the tables have none.
  static CommonAllParameter StatsOf(const CommonBoxAccessory& accessory, std::uint32_t level);

  static std::int32_t GetAccessoryAmount();
  static std::int32_t GetAccessoryPouchCapacity();
  static std::int32_t PouchCapacityBefore(const ShopContent& purchaseItem);  // once it has been bought
  static std::int32_t GetAccessoryPouchMaxCapacity();

  // All that the player owns, in the server's order, with the strongest marked as counting for the total combat power.
  static List<Ref<ListedAccessory>> ListAccessories();
};

}  // namespace velden
