// Which of a tower's blessings, and how many, the player uses in the next battle against its dragons. The device
// remembers the choice, separately for the group's raid and for floor bosses.
#pragma once
#include "storage/records/blessing_choices.h"

namespace velden {

struct CommonAllItem;
struct MasterItemTowerBlessRecord;

class RaidBlessings {
 public:
  explicit RaidBlessings(bool isSolo) : _isSolo(isSolo) {}

  void Load();     // the present tower's; the kind that was last chosen, or the tower's own
  void Recount();  // those that are held now
  void Save() const;

  static List<CommonAllItem> HeldKinds();  // those that work on the present tower's dragons
  void ChooseKind(const String& itemId);   // keeps the amount, but at least 1, if the player has that many
  void SetLimit(std::uint32_t limit);      // what a battle takes at most
  void Choose(std::uint32_t amount);       // no more than is held and taken
  std::uint32_t Chosen() const { return _chosen; }
  std::uint32_t MostChoosable() const;
  bool StrengthensEveryAttack() const;  // not only for those of an attribute, a role …
  std::uint32_t DamagePercent() const;  // what they add to every attack
  String EffectText() const;            // what one of them does

  CommonAllItem HeldItem() const;
  Array<Ref<CommonAllItem>> ChosenItems() const;

 private:
  BlessingChoicesFile::Entry StoredEntry(const String& itemId) const;  // null: none
  std::uint32_t StoredAmount(const String& itemId) const;
  void StoreAmount(std::uint32_t chosen) const;

  bool _isSolo;
  String _towerId = "", _itemId = "";
  Ref<MasterItemTowerBlessRecord> _item;
  std::uint32_t _held = 0, _limit = 0, _chosen = 0;
};

}  // namespace velden
