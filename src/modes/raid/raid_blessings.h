// Which of a tower's blessings the player spends on the next battle against its dragons, and how many. The choice is
// kept on the device, one for the group's raid and one for the bosses of floors.
#pragma once
#include "storage/records/other_marks.h"

namespace velden {

struct CommonAllItem;
struct MasterItemTowerBlessRecord;

class RaidBlessings {
 public:
  explicit RaidBlessings(bool isSolo) : _isSolo(isSolo) {}

  void Load();     // the present tower's; the kind that was last chosen, or the tower's own
  void Recount();  // those that are held now
  void Save() const;

  static List<CommonAllItem> HeldKinds();  // that the present tower's dragons feel
  void ChooseKind(const String& itemId);   // as many as before, where it has them
  void SetLimit(std::uint32_t limit);      // what a battle takes at most
  void Choose(std::uint32_t amount);       // no more than is held and taken
  std::uint32_t Chosen() const { return _chosen; }
  std::uint32_t Most() const;
  bool IsForEveryAttack() const;        // not only for those of an attribute, a role …
  std::uint32_t DamagePercent() const;  // what they add to every attack
  String Effect() const;                // of one of them

  CommonAllItem Held() const;
  Array<Ref<CommonAllItem>> ForBattle() const;

 private:
  BlessingChoicesFile::Entry Kept(const String& itemId) const;  // null: none
  std::uint32_t KeptAmount(const String& itemId) const;
  void Write(std::uint32_t chosen) const;

  bool _isSolo;
  String _towerId = "", _itemId = "";
  Ref<MasterItemTowerBlessRecord> _item;
  std::uint32_t _held = 0, _limit = 0, _chosen = 0;
};

}  // namespace velden
