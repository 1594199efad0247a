#include "combat/skills/tuning_assets.h"

#include <nlohmann/json.hpp>

#include "combat/core/trace.h"
#include "combat/units/battle_unit.h"
#include "engine/assets/asset.h"

namespace velden {
namespace {

void WarnAbove(float limit, float value, const char* name) {
  if (value > limit)
    BATTLE_WARN("企画想定値の上限チェック\n【{0}】が超えました確認をお願いします。\n値 : {1}", name, value);
}

}  // namespace

float BattlePowerCoefAsset::PowerCoefFor(int kind, int sp) const {
  if (kind < 0 || kind >= std::ssize(_bandsByKind)) return 1;
  for (const Band& band : _bandsByKind[kind])
    if (band.minSp <= sp && sp <= band.maxSp) return band.powerCoef;
  return 1;
}

void ReadAsset(const AssetSource& from, Ref<BattlePowerCoefAsset>& to) {
  if (from.kind != "tuning") return;
  auto asset = New<BattlePowerCoefAsset>();
  Ref<const Json> file = ParseJson(from.bytes);
  for (const Json& kind : file->at("kinds")) {
    auto& bands = asset->_bandsByKind.emplace_back();
    for (const Json& band : kind) bands.push_back({band.at("minSp"), band.at("maxSp"), band.at("powerCoef")});
  }
  to = asset;
}

void BattleLimitSettingAsset::WarnAboutAttacker(const BaseBattleUnit& attacker) const {
  using enum COMBAT_RATE;
  const BattleUnitCombatRates& rates = attacker.CombatRates;
  WarnAbove(passiveAttackUp, attacker.AttackRate(), "技特性による攻撃力アップ上限");
  WarnAbove(damageUp, rates.GetRate(DAMAGE_DEALT), "ダメージアップ");
  WarnAbove(criticalDamageAdjustMax, rates.GetRate(CRITICAL_DAMAGE_DEALT), "会心ダメージ補正上限");
}

void BattleLimitSettingAsset::WarnAboutDefender(const BaseBattleUnit& defender) const {
  using enum COMBAT_RATE;
  WarnAbove(passiveDefenseUp, defender.DefenseRate(), "技特性による防御力アップ上限");
  WarnAbove(damageDown, defender.CombatRates.GetRate(DAMAGE_CUT), "ダメージダウン");
}

void ReadAsset(const AssetSource& from, Ref<BattleLimitSettingAsset>& to) {
  if (from.kind != "tuning") return;
  Ref<const Json> file = ParseJson(from.bytes);
  to = New<BattleLimitSettingAsset>(
      BattleLimitSettingAsset{.passiveAttackUp = file->at("passiveAttackUp"),
                              .passiveDefenseUp = file->at("passiveDefenseUp"),
                              .damageUp = file->at("damageUp"),
                              .damageDown = file->at("damageDown"),
                              .criticalDamageAdjustMax = file->at("criticalDamageAdjustMax")});
}

}  // namespace velden
