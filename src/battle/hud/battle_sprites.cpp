#include "battle/hud/battle_sprites.h"

#include "combat/skills/effects/effect_call.h"
#include "combat/units/unit_enemy.h"
#include "engine/objects/log.h"

namespace velden {
namespace {

String WarnOfMissingSprite(const String& which) {
  Log::Warning("存在しないSpriteが指定されました。\n" + which);
  return "";
}

}  // namespace

String BattleSprites::GetBattleAtlasSpriteName(BATTLE_SPRITE index) {
  constexpr const char* Names[] = {"ico_weak",
                                   "ico_resit",
                                   "",
                                   "",
                                   "",
                                   "btn_skill_style3",
                                   "btn_skill_style1",
                                   "btn_skill_style2",
                                   "btn_skill_style4",
                                   "base_damage_02",
                                   "base_damage_01",
                                   "base_damage_03",
                                   "bg_ecent_skill"};
  static_assert(std::size(Names) == SlotOf(BATTLE_SPRITE::MAX));
  if (SlotOf(index) < std::size(Names)) return Names[SlotOf(index)];
  return WarnOfMissingSprite(Format("BATTLE_SPRITE : {0}", NameOrNumber(index)));
}

BattleSprites::UNIT_SLOT BattleSprites::SlotOnItsSide(const BaseBattleUnit& unit) {
  constexpr int Slots = static_cast<int>(UNIT_SLOT::MAX);
  int slot = unit.UnitNo - Slots * (unit.IsPlayer() ? 0 : unit.IsEnemy() ? 1 : 2);
  if (slot >= 0 && slot < Slots) return static_cast<UNIT_SLOT>(slot);
  Log::Error(Format("該当ユニットを配置できません。\nUnitNo : {0}", unit.UnitNo));
  return UNIT_SLOT::FIRST;
}

String BattleSprites::EnemyLetterSpriteName(const BaseBattleUnit& unit) {
  if (!unit.IsEnemy()) return WarnOfMissingSprite(Format("{0} : UnitNo -> {1}", unit.UnitName, unit.UnitNo));
  return Format("ico_enemy_0{0}", static_cast<int>(SlotOnItsSide(unit)) + 1);
}

String BattleSprites::EnemyPlateSpriteName(const BaseBattleUnit* unit) {
  auto* enemy = dynamic_cast<const UnitEnemy*>(unit);
  return enemy && enemy->IsBoss ? "base_timeline_enemy02" : "base_timeline_enemy01";
}

String BattleSprites::GetDragonQuestBossNameAtlasPath(const String& resourceId) {
  return "UI/DodevoDidivaBattle/mo" + resourceId + "/Atlas";
}

}  // namespace velden
