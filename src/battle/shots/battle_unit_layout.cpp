#include "battle/shots/battle_unit_layout.h"

#include "models/render/setting_asset.h"

namespace velden {

template <class T, std::size_t Count>
static bool ReadExactly(const Json* from, std::array<T, Count>& to) {
  std::vector<T> read;
  if (!from || !ReadSetting(*from, read) || read.size() != Count) return false;
  std::ranges::copy(read, to.begin());
  return true;
}

static bool ReadSetting(const Json& from, UnitPlacement& to) {
  return SettingReader(from).Read("pos", to.pos).Read("rotation", to.rotation).Done();
}

static bool ReadSetting(const Json& from, UnitLayout& to) {
  return SettingReader(from).Read("riderPos", to.riderPos).Read("monsterPos", to.monsterPos).Done();
}

static bool ReadSetting(const Json& from, PartyLayout& to) {
  SettingReader reader(from);
  return ReadExactly(reader.Take("unitPosList"), to.unitPosList) && reader.Read("parentPos", to.parentPos).Done();
}

static bool ReadSetting(const Json& from, BattleUnitLayoutAsset& to) {
  SettingReader reader(from);
  return ReadExactly(reader.Take("partyLayouts"), to.partyLayouts) &&
         ReadExactly(reader.Take("unitLayouts"), to.unitLayouts) && reader.Done();
}

void ReadAsset(const AssetSource& from, Ref<BattleUnitLayoutAsset>& to) { ReadSettingAsset(from, "layout", to); }

}  // namespace velden
