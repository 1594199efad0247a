// What the accessory screens hand to their lists and thumbnails.
#pragma once
#include "engine/values/callback.h"
#include "engine/values/enums.h"

namespace velden {

enum class EnumItemType : std::int32_t;
struct CommonBoxAccessory;

// The screen that shows an accessory. It tells the server where an accessory was protected.
VELDEN_ENUM(AccessoryMenu, NONE, EQUIPMENT, LEVELUP, SKILL_CHANGE, SELL)
struct Accessory {};

struct ListedAccessory {  // one owned accessory in a list
  Ref<CommonBoxAccessory> accessoryInfo;
  bool countsForTotalPower{};
};

struct AccessoryMaterial {  // one kind of material on the level-up and sale screens
  EnumItemType ItemType{};
  String ItemId;
  std::uint32_t Amount{};
  std::uint32_t ConsumeAmount{};  // chosen; never above Amount
  std::uint32_t Exp{};            // this and the next: of one piece
  std::uint32_t SalePrice{};
  std::uint32_t SortNumber{};
};

struct AccessoryEntry {                   // what one thumbnail shows and does
  Ref<CommonBoxAccessory> accessoryInfo;  // null: an empty slot
  AccessoryMenu menuType{};
  bool isChosen{};
  bool isMultiSelect{};
  bool isRemoval{};  // the entry that empties a slot
  bool countsForPower{};
  String infoText = "";
  bool isWornHere{};  // on the tag that is being edited
  bool isWornByOther{};
  bool isDisabled{};
  bool isListFull{};  // the whole list
  Action<> onThumbnailClicked;
  Action<> onLevelupButtonClicked;
  Action<> onSkillChangeButtonClicked;
  Action<bool> onProtectionChanged;

  bool LooksDisabled() const { return !isChosen && (isDisabled || isListFull); }
};

}  // namespace velden
