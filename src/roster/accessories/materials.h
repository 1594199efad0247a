// The accessories and items that the player has chosen to use up or to sell, and what they are worth.
#pragma once
#include <optional>

#include "engine/values/containers.h"
#include "state/roster/accessory_data.h"

namespace velden {

struct CommonAllItem;

struct AccessoryMaterials {
  List<Ref<CommonBoxAccessory>> accessories = List<Ref<CommonBoxAccessory>>::Empty();  // in the order of choosing
  std::vector<AccessoryMaterial> items;                                                // chosen or not

  // A level-up item, or a skill's change item. None if it is no longer in the tables, which hold its worth.
  static std::optional<AccessoryMaterial> ItemOf(EnumItemType type, const String& id);
  // The player's items of one type, by sort number, none of them chosen.
  static std::vector<AccessoryMaterial> HeldItems(EnumItemType type);

  std::int32_t ChosenCount() const;  // an accessory and a piece of an item count the same
  std::int32_t Exp() const;
  std::uint32_t SalePrice() const;
  bool HasEquipped() const;
  bool AreHeld() const;                      // the player still has all of them
  bool HasRare() const;                      // an accessory that the player is warned of losing
  List<Ref<CommonAllItem>> AsItems() const;  // as they are sent

  // How many more pieces of an item may be chosen, if `amountMax` is the limit for all materials together.
  std::int32_t RoomFor(const AccessoryMaterial& item, std::int32_t amountMax) const;
};

// The step from an accessory's level to the next.
class AccessoryLevelupStep {
 public:
  AccessoryLevelupStep() = default;
  explicit AccessoryLevelupStep(const CommonBoxAccessory& target);  // must be below its highest level
  AccessoryLevelupStep(std::int32_t neededExp, std::uint32_t kurelPerPiece)
      : _neededExp(neededExp), _kurelPerPiece(kurelPerPiece) {}

  std::int32_t SuccessPercent(const AccessoryMaterials& materials) const;
  std::uint32_t KurelCost(const AccessoryMaterials& materials) const;
  // Chooses the fewest pieces that make the step certain, since each costs the same Kurel. If the player lacks the
  // pieces or the Kurel for that, chooses one piece of the first item.
  std::vector<AccessoryMaterial> Propose(const std::vector<AccessoryMaterial>& items, std::int32_t amountMax,
                                         std::uint32_t heldKurel) const;
  // Like RoomFor, but no more than it takes to make the step certain.
  std::int32_t AddableAmount(const AccessoryMaterials& materials, const AccessoryMaterial& item,
                             std::int32_t amountMax) const;

 private:
  std::int32_t _neededExp = 0;
  std::uint32_t _kurelPerPiece = 0;
};

}  // namespace velden
