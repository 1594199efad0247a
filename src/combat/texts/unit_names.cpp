#include "combat/texts/unit_names.h"

#include "combat/battle.h"
#include "combat/units/battle_units.h"
#include "engine/objects/log.h"
#include "engine/ui/player_text.h"
#include "frame/resources/message.h"

namespace velden {

bool IsLongName(const BaseBattleUnit& unit) {
  constexpr int RiderAndTavrinNameMax = 16;
  return unit.RiderName.Length() + AsWritten(unit.TavrinName).Length() > RiderAndTavrinNameMax;
}

String InSideColor(const BaseBattleUnit& unit, const String& message) {
  constexpr const char* ByPartyType[] = {Message::PlayerColor, Message::EnemyColor, Message::FriendColor};
  if (SlotOf(unit.PartyType) >= std::size(ByPartyType)) return "";
  return Format("<color={0}>{1}</color>", ByPartyType[SlotOf(unit.PartyType)], message);
}

// A tavrin's name may be one that the player wrote.
String ColoredTagName(const BaseBattleUnit& unit) { return InSideColor(unit, PlainText(unit.UnitName)); }

String ColoredRiderName(const BaseBattleUnit& unit) {
  return unit.IsMonsterOnly() ? ColoredTagName(unit) : InSideColor(unit, unit.RiderName);
}

String ColoredTavrinName(const BaseBattleUnit& unit) {
  if (unit.IsMonsterOnly()) return ColoredTagName(unit);
  String tavrin = PlainText(unit.TavrinName);
  if (!IsLongName(unit)) return InSideColor(unit, unit.RiderName + "の" + tavrin);
  return InSideColor(unit, unit.RiderName + "の\n") + InSideColor(unit, tavrin);
}

String ColoredSkillOwnerName(const BaseBattleUnit& unit, ACTIVE_SKILL_TYPE type) {
  using enum ACTIVE_SKILL_TYPE;
  if (type == TAG || type == ATTACK) return ColoredTagName(unit);
  if (type == RIDER) return ColoredRiderName(unit);
  if (type >= MONSTER1 && type <= MONSTER4) return ColoredTavrinName(unit);
  Log::Warning(Format("対象の設定が未定義です。\n ActiveSkillTYpe : {0}", type == NONE ? "NONE" : "OTHER"));
  return "";
}

static String ColoredPartyName(const BaseBattleUnit& unit) {
  return InSideColor(unit, (unit.IsMonsterOnly() ? PlainText(unit.UnitName) : unit.RiderName) + "達");
}

String ColoredSharedName(const BaseBattleUnit* actingUnit, const UnitList& targetList) {
  if (targetList.IsEmpty()) return "";
  const BaseBattleUnit* named = targetList[0];
  if (std::ranges::count(targetList, named) == targetList.Count()) return ColoredTagName(*named);
  for (const BaseBattleUnit* preferred :
       std::array<const BaseBattleUnit*, 2>{actingUnit, named->battle->units.GetBossUnit()})
    if (std::ranges::count(targetList, preferred) > 0) named = preferred;
  return ColoredPartyName(*named);
}

String GetSkillTypeName(ACTIVE_SKILL_TYPE type, bool isMonsterOnly) {
  using enum ACTIVE_SKILL_TYPE;
  auto text = [](CommonText key) { return Message::Get(MessageSheet::COMMON, key); };
  if (type == TAG) return text(CommonText::SKILL_TAG);
  if (type == RIDER) return text(CommonText::SKILL_RIDER);
  if (type == ATTACK) return text(CommonText::SKILL_ATTACK);
  if (type >= MONSTER1 && type <= MONSTER4)
    return text(isMonsterOnly ? CommonText::SKILL_MONSTER : CommonText::SKILL_TAVRIN);
  Log::Warning(Format("技のカテゴリ名が存在しません。 ({0})", type == NONE ? "NONE" : "OTHER"));
  return "";
}

}  // namespace velden
