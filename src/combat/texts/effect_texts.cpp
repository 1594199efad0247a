// An effect's value and its target, as the descriptions of skills and accessories write them.
#include "basics/utility.h"
#include "combat/skills/effects/effect_call.h"
#include "combat/skills/effects/skill_effects.h"
#include "master/battle/active_effects.h"

namespace velden {
namespace {

struct HealSizeText {
  std::uint32_t MaxPower;
  const char* Text;
};
constexpr HealSizeText HealSizes[] = {
    {50, "【小】"}, {100, "【中】"}, {150, "【大】"}, {std::numeric_limits<std::uint32_t>::max(), "【特大】"}};

template <class Target>
String TargetWithParticle(SkillEffects::TARGET_TEXT_TYPE type, Target target) {
  constexpr const char* Particles[] = {"に", "の", "を"};
  if (target == Target::NONE) return "";
  String description = Utility::GetEnumDescription(target);
  if (SlotOf(type) < std::size(Particles)) return description + Particles[SlotOf(type)];
  Log::Warning(Format("未定義のタイプが指定されました。\n Type:{0}", NameOrNumber(type)));
  return description;
}

}  // namespace

String SkillEffects::ValueText(VALUE_TEXT_TYPE type, std::uint32_t value) {
  switch (type) {
    case VALUE_TEXT_TYPE::NUMBER:
      return Format("{0}", value);
    case VALUE_TEXT_TYPE::PERCENT:
      return Format("{0}%", value / 100);
    case VALUE_TEXT_TYPE::POINTS:
      return Format("{0}%", value);
    case VALUE_TEXT_TYPE::HEAL_SIZE:
      return std::ranges::lower_bound(HealSizes, value, {}, &HealSizeText::MaxPower)->Text;
    default:
      Log::Warning(Format("未定義の値が指定されました。\n Type:{0} Value;{1}", NameOrNumber(type), value));
      return "";
  }
}

String SkillEffects::TargetText(TARGET_TEXT_TYPE type, EnumBattleSkillTarget target) {
  return TargetWithParticle(type, target);
}

String SkillEffects::TargetText(TARGET_TEXT_TYPE type, EnumBattleActiveSkillEffectTarget target) {
  return target == EnumBattleActiveSkillEffectTarget::SKILL_TARGET ? "" : TargetWithParticle(type, target);
}

}  // namespace velden
