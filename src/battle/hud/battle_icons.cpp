#include "battle/hud/battle_icons.h"

#include <variant>

#include "combat/skills/passive_skill.h"
#include "combat/texts/kind_names.h"
#include "combat/units/battle_unit.h"
#include "combat/units/individual_status.h"
#include "combat/units/skill_status.h"
#include "engine/objects/log.h"

namespace velden {
namespace {

using PassiveKind = BaseBattleUnit::PassiveKind;
using IconList = std::vector<BattleIcons::StatusIconLook>;
using SpriteNames = std::span<const char* const>;

constexpr const char* AttributeSprites[] = {"",
                                            "icon_attribute_01",
                                            "icon_attribute_02",
                                            "icon_attribute_03",
                                            "icon_attribute_04",
                                            "icon_attribute_05",
                                            "icon_attribute_06"};
constexpr const char* AnomalySprites[] = {"",
                                          "icon_anomaly_10_00",
                                          "icon_anomaly_10_10",
                                          "icon_anomaly_10_20",
                                          "icon_anomaly_20_00",
                                          "icon_anomaly_30_00",
                                          "icon_anomaly_30_10",
                                          "icon_anomaly_40_00",
                                          "icon_anomaly_50_00",
                                          "icon_anomaly_50_10",
                                          "icon_anomaly_60_00"};
constexpr const char* QuasiAnomalySprites[] = {"", "icon_sub_anomaly_01", "icon_sub_anomaly_02", "icon_sub_anomaly_03",
                                               "icon_debuff_25"};

// How a status is shown. In a message, {0} stands for the status's amount.
struct StatusLine {
  std::variant<SKILL_STATUS, INDIVIDUAL_STATUS, PassiveKind> source;
  const char* icon;
  BuffText key;
};
constexpr StatusLine StatusLines[] = {
    {INDIVIDUAL_STATUS::POWER_CHARGE, "icon_buff_01", BuffText::ICON_BUFF_01},
    {SKILL_STATUS::DAMAGE_DOWN, "icon_buff_02", BuffText::ICON_BUFF_02},
    {SKILL_STATUS::SHORT_DAMAGE_DOWN, "icon_buff_02", BuffText::ICON_BUFF_02_SHORT},
    {SKILL_STATUS::LONG_DAMAGE_DOWN, "icon_buff_02", BuffText::ICON_BUFF_02_LONG},
    {SKILL_STATUS::FIRST_ACTION, "icon_buff_03", BuffText::ICON_BUFF_03},
    {PassiveKind::RESURRECTION_ONLY_ONCE, "icon_buff_04", BuffText::ICON_BUFF_04},
    {SKILL_STATUS::ALWAYS_HIT, "icon_buff_05", BuffText::ICON_BUFF_05},
    {SKILL_STATUS::AVOID, "icon_buff_06", BuffText::ICON_BUFF_06},
    {INDIVIDUAL_STATUS::COVERED, "icon_buff_07", BuffText::ICON_BUFF_07},
    {SKILL_STATUS::BEFORE_ACTION_HP_RATE_RECOVERY, "icon_buff_09", BuffText::ICON_BUFF_09},
    {SKILL_STATUS::SHORT_RANGE_ATTACK_REFLECT, "icon_buff_10", BuffText::ICON_BUFF_10},
    {SKILL_STATUS::LONG_RANGE_ATTACK_REFLECT, "icon_buff_11", BuffText::ICON_BUFF_11},
    {INDIVIDUAL_STATUS::COVER_GRANT, "icon_buff_12", BuffText::ICON_BUFF_12},
    {SKILL_STATUS::WINCE_INVALID, "icon_buff_13", BuffText::ICON_BUFF_13},
    {SKILL_STATUS::CHARM_INVALID, "icon_buff_14", BuffText::ICON_BUFF_14},
    {SKILL_STATUS::ANOMALY_INVALID_ALL_GRANT, "icon_buff_15", BuffText::ICON_BUFF_15},
    {PassiveKind::ZOMBIE, "icon_buff_16", BuffText::ICON_BUFF_16},
    {SKILL_STATUS::RANK_DOWN_INVALID, "icon_buff_17", BuffText::ICON_BUFF_17},
    {SKILL_STATUS::ANOMALY_INVALID_POISON_GRANT, "icon_buff_18", BuffText::ICON_BUFF_18},
    {SKILL_STATUS::ANOMALY_INVALID_BURN_GRANT, "icon_buff_19", BuffText::ICON_BUFF_19},
    {SKILL_STATUS::ANOMALY_INVALID_LACERATION_GRANT, "icon_buff_20", BuffText::ICON_BUFF_20},
    {SKILL_STATUS::ANOMALY_INVALID_BLAST_GRANT, "icon_buff_21", BuffText::ICON_BUFF_21},
    {SKILL_STATUS::ANOMALY_INVALID_PARALYSIS_GRANT, "icon_buff_22", BuffText::ICON_BUFF_22},
    {SKILL_STATUS::ANOMALY_INVALID_SLEEP_GRANT, "icon_buff_23", BuffText::ICON_BUFF_23},
    {SKILL_STATUS::ANOMALY_INVALID_FLASH_GRANT, "icon_buff_24", BuffText::ICON_BUFF_24},
    {SKILL_STATUS::ANOMALY_INVALID_FROSTBITE_GRANT, "icon_buff_25", BuffText::ICON_BUFF_25},
    {SKILL_STATUS::ANOMALY_INVALID_SOAKING_GRANT, "icon_buff_26", BuffText::ICON_BUFF_26},
    {SKILL_STATUS::ANOMALY_TARGET_DAMAGE_UP_POISON_GRANT, "icon_buff_27", BuffText::ICON_BUFF_27},
    {SKILL_STATUS::ANOMALY_TARGET_DAMAGE_UP_BURN_GRANT, "icon_buff_28", BuffText::ICON_BUFF_28},
    {SKILL_STATUS::ANOMALY_TARGET_DAMAGE_UP_LACERATION_GRANT, "icon_buff_29", BuffText::ICON_BUFF_29},
    {SKILL_STATUS::ANOMALY_TARGET_DAMAGE_UP_BLAST_GRANT, "icon_buff_30", BuffText::ICON_BUFF_30},
    {SKILL_STATUS::ANOMALY_TARGET_DAMAGE_UP_PARALYSIS_GRANT, "icon_buff_31", BuffText::ICON_BUFF_31},
    {SKILL_STATUS::ANOMALY_TARGET_DAMAGE_UP_SLEEP_GRANT, "icon_buff_32", BuffText::ICON_BUFF_32},
    {SKILL_STATUS::ANOMALY_TARGET_DAMAGE_UP_FLASH_GRANT, "icon_buff_33", BuffText::ICON_BUFF_33},
    {SKILL_STATUS::ANOMALY_TARGET_DAMAGE_UP_FROSTBITE_GRANT, "icon_buff_34", BuffText::ICON_BUFF_34},
    {SKILL_STATUS::ANOMALY_TARGET_DAMAGE_UP_SOAKING_GRANT, "icon_buff_35", BuffText::ICON_BUFF_35},
    {SKILL_STATUS::NORMAL_DAMAGE_CUT, "icon_buff_attribute_41", BuffText::ICON_BUFF_41},
    {SKILL_STATUS::FIRE_DAMAGE_CUT, "icon_buff_attribute_42", BuffText::ICON_BUFF_42},
    {SKILL_STATUS::WATER_DAMAGE_CUT, "icon_buff_attribute_43", BuffText::ICON_BUFF_43},
    {SKILL_STATUS::THUNDER_DAMAGE_CUT, "icon_buff_attribute_45", BuffText::ICON_BUFF_45},
    {SKILL_STATUS::ICE_DAMAGE_CUT, "icon_buff_attribute_44", BuffText::ICON_BUFF_44},
    {SKILL_STATUS::DRAGON_DAMAGE_CUT, "icon_buff_attribute_46", BuffText::ICON_BUFF_46},
    {SKILL_STATUS::LAST_ACTION, "icon_debuff_01", BuffText::ICON_DEBUFF_01},
    {SKILL_STATUS::CAN_NOT_USE_SKILL_SHORT_GRANT, "icon_debuff_07", BuffText::ICON_DEBUFF_07},
    {SKILL_STATUS::CAN_NOT_USE_SKILL_LONG_GRANT, "icon_debuff_08", BuffText::ICON_DEBUFF_08},
    {SKILL_STATUS::CAN_NOT_USE_SKILL_HEAL_GRANT, "icon_debuff_09", BuffText::ICON_DEBUFF_09},
    {SKILL_STATUS::CAN_NOT_USE_SKILL_BUFF_GRANT, "icon_debuff_13", BuffText::ICON_DEBUFF_13},
    {SKILL_STATUS::CAN_NOT_USE_SKILL_DEBUFF_GRANT, "icon_debuff_14", BuffText::ICON_DEBUFF_14},
    {SKILL_STATUS::SLIP_DAMAGE, "icon_debuff_15", BuffText::ICON_DEBUFF_15},
    {INDIVIDUAL_STATUS::ZOMBIE, "icon_buff_16", BuffText::SKILL_ZOMBIE},
    {INDIVIDUAL_STATUS::GUTS, "icon_buff_53", BuffText::SKILL_GUTS},
};

template <class... A>
String Explain(BuffText key, const A&... arguments) {
  return Message::Get(MessageSheet::INFO_BUFF_EFC, key, arguments...);
}

void AddStatus(IconList& icons, const BaseBattleUnit& unit, SKILL_STATUS status, const StatusLine& line) {
  if (!unit.SkillStatus.IsActive(status)) return;
  const auto& info = unit.SkillStatus.Info(status);
  String icon = line.icon;
  BuffText key = line.key;
  if (status == SKILL_STATUS::SLIP_DAMAGE) {  // the listed icon is for fire; those for other attributes follow it
    auto attribute = static_cast<EnumAttribute>(info.param2);
    if (attribute < EnumAttribute::FIRE || attribute > EnumAttribute::DRAGON) {
      Log::Warning("指定属性のスリップダメージは存在しません。EnumAttribute:" + ToText(attribute));
      return;
    }
    int offset = info.param2 - static_cast<int>(EnumAttribute::FIRE);
    icon = Format("icon_debuff_{0}", 15 + offset);
    key = static_cast<BuffText>(static_cast<int>(key) + offset);
  }
  String text = Explain(key, static_cast<float>(info.param1) / 100);
  icons.push_back({icon, "", text + BattleIcons::PermanenceNote(info.outlastsClearing), info.turnsLeft});
}

void AddStatus(IconList& icons, const BaseBattleUnit& unit, INDIVIDUAL_STATUS status, const StatusLine& line) {
  if (!unit.SkillIndividualStatus.IsActive(status)) return;
  const auto& info = unit.SkillIndividualStatus.Info(status);
  String text = Explain(line.key, static_cast<float>(info.Param1) / 100);
  icons.push_back({line.icon, "", text + BattleIcons::PermanenceNote(info.OutlastsClearing)});
}

void AddStatus(IconList& icons, const BaseBattleUnit& unit, PassiveKind effect, const StatusLine& line) {
  if (const BattlePassiveSkill* skill = unit.GetPassiveSkill(effect))
    icons.push_back({line.icon, "", Explain(line.key, skill->SumOfEffect(effect) / 100)});  // in whole percents
}

void AddRank(IconList& icons, const String& icon, BuffText key, const String& name, int rank, int turns) {
  int steps = std::abs(rank);
  String number = steps == 1 ? String("") : Format("icon_{0}_add{1:00}", rank > 0 ? "buff" : "debuff", steps);
  icons.push_back({icon, number, Explain(key, name, steps), turns});
}

void AddRanks(IconList& icons, const BaseBattleUnit& unit) {
  using enum EnumParameterType;
  constexpr std::pair<EnumParameterType, int> SpriteOfParameter[] = {
      {ATTACK, 1}, {DEFENSE, 2}, {INTELLIGENCE, 4}, {SPEED, 3}, {HIT, 5}};
  for (auto [type, number] : SpriteOfParameter)
    if (int rank = unit.GetParamRank(type))
      AddRank(icons, Format("icon_{0}_parameter_0{1}", rank > 0 ? "buff" : "debuff", number),
              rank > 0 ? BuffText::RANK_UP : BuffText::RANK_DOWN, DisplayText(type), rank,
              unit.ParamRanks.TurnsLeftOf(type));

  constexpr std::array Attributes{EnumAttribute::FIRE, EnumAttribute::WATER, EnumAttribute::THUNDER, EnumAttribute::ICE,
                                  EnumAttribute::DRAGON};
  for (int i = 0; i < std::ssize(Attributes); ++i)
    if (int rank = unit.GetResistanceRank(Attributes[i]))
      AddRank(icons, rank > 0 ? Format("icon_buff_{0}", 36 + i) : Format("icon_debuff_{0}", 20 + i),
              rank > 0 ? BuffText::ATTRIBUTE_RANK_UP : BuffText::ATTRIBUTE_RANK_DOWN, DisplayText(Attributes[i]), rank,
              unit.ResistanceRanks.TurnsLeftOf(Attributes[i]));
  for (int i = 0; i < std::ssize(Attributes); ++i)
    if (int rank = unit.GetAttributeAttackRank(Attributes[i]); rank > 0)
      AddRank(icons, Format("icon_buff_{0}", 48 + i), BuffText::ATTRIBUTE_ATTACK_RANK_UP, DisplayText(Attributes[i]),
              rank, unit.AttributeAttackRanks.TurnsLeftOf(Attributes[i]));
}

}  // namespace

String BattleIcons::GetCommonAtlasSpriteName(COMMON_SPRITE_TYPE type, int index) {
  constexpr SpriteNames Tables[] = {AttributeSprites, AnomalySprites, QuasiAnomalySprites};
  if (SlotOf(type) < std::size(Tables) && index >= 0 && index < std::ssize(Tables[SlotOf(type)]))
    return Tables[SlotOf(type)][index];
  Log::Warning(Format("存在しないSpriteが指定されました。\n{0} : {1}", ToText(type), index));
  return "";
}

String BattleIcons::IconSpriteName(PASSIVE_ICON_TYPE iconType) {
  constexpr std::array PassiveIconSprites{"icon_r_special", "icon_m_special", "icon_t_special", "icon_p_special"};
  return PassiveIconSprites.at(SlotOf(iconType));
}

String BattleIcons::PermanenceNote(bool isPermanent) {
  return isPermanent ? Message::Get(MessageSheet::BATTLE_SYS, BattleSystemText::CAN_NOT_REMOVE) : String("");
}

auto BattleIcons::QuasiAnomalyIconOf(const BaseBattleUnit& unit) -> std::optional<QuasiAnomalyIcon> {
  constexpr std::pair<UNIT_STATUS, BuffText> BySprite[] = {{UNIT_STATUS::ST_WINCE, BuffText::SUB_WINCE},
                                                           {UNIT_STATUS::ST_CHARM, BuffText::SUB_CHARM},
                                                           {UNIT_STATUS::ST_EXHAUSTION, BuffText::SUB_EXHAUSTION},
                                                           {UNIT_STATUS::ST_STUN, BuffText::SUB_STUN}};
  for (int index = 1; auto [status, key] : BySprite) {
    if (unit.UnitStatus.HasStatusBit(status)) return {{DisplayText(status), QuasiAnomalySprites[index], Explain(key)}};
    ++index;
  }
  return std::nullopt;
}

IconList BattleIcons::StatusIconsOf(const BaseBattleUnit& unit) {
  IconList icons;
  if (unit.CurrentStunValue + unit.PendingStun != 0 && !unit.IsStunned)
    icons.push_back({.SpriteName = QuasiAnomalySprites[SlotOf(QUASI_ANOMALY_INDEX::STUN)],
                     .RankSpriteName = "",
                     .Explanation = Explain(BuffText::SUB_BFORE_SUTN) + PermanenceNote(unit.StunOutlastsClearing),
                     .CurrentStunValue = static_cast<float>(unit.CurrentStunValue),
                     .PendingStun = static_cast<float>(unit.PendingStun),
                     .StunThreshold = static_cast<float>(unit.StunThreshold)});
  AddRanks(icons, unit);
  for (const StatusLine& line : StatusLines)
    std::visit([&](auto source) { AddStatus(icons, unit, source, line); }, line.source);
  return icons;
}

}  // namespace velden
