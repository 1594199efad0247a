// How many of a tower's blessings the player spends on the next battle against its dragons. The choice is kept on the
// device, one for the group's raid and one for the bosses of floors.
#pragma once
#include "storage/records/other_marks.h"

namespace velden {

struct CommonAllItem;

class RaidBlessings {
 public:
  explicit RaidBlessings(bool isSolo) : _isSolo(isSolo) {}

  void Load();   // the present tower's
  void Count();  // those that are held now
  void Save() const;
  void Forget() const;  // on the device: none are chosen

  void SetLimit(std::uint32_t limit);  // what a battle takes at most
  void Choose(std::uint32_t amount);   // no more than is held and taken
  std::uint32_t Chosen() const { return _chosen; }
  std::uint32_t Most() const { return std::min(_held, _limit); }
  std::uint32_t DamagePercent() const { return _chosen * (_value / 100); }  // what they add

  CommonAllItem Held() const;
  Array<Ref<CommonAllItem>> ForBattle() const;

 private:
  void Write(std::uint32_t chosen) const;

  bool _isSolo;
  String _towerId = "", _itemId = "";
  std::uint32_t _value = 0;  // of each, per 10,000
  std::uint32_t _held = 0, _limit = 0, _chosen = 0;
};

}  // namespace velden
