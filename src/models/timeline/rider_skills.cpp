#include "models/timeline/rider_skills.h"

#include "combat/skills/active_skill.h"
#include "models/motion_paths.h"
#include "models/timeline/staged_action.h"
#include "storage/assets/model_names.h"

namespace velden {
namespace {

bool IsSharedByRiders(const String& motion) { return motion.view().starts_with("com_"); }

String MotionNumber(const String& motion) {
  constexpr std::size_t Digits = 4;
  if (motion == "なし") return "1000";
  return String(motion.view().substr(motion.view().size() - std::min(Digits, motion.view().size())));
}

}  // namespace

String RiderSkillPath(const String& motion, const String& resourceId, bool isFemale) {
  if (motion.IsNullOrEmpty()) return nullptr;
  String folder = Format("{0}/{1}", Common::MotionPaths::WeaponCodeIn(motion), MotionNumber(motion));
  if (IsSharedByRiders(motion))
    return Format("Rider/Rider_Common/com/data/timeline/waza/{0}/tl_pl_{1}", folder, motion);
  if (!ModelNames::IsAssembledRider(resourceId))
    return Format("Rider/pl_{0}/data/timeline/waza/{1}/tl_{2}", ModelNames::PersonIn(resourceId), folder, motion);
  return Format("Rider/Rider_Common/{0}/data/timeline/btl/{1}/tl_{2}", isFemale ? "f" : "m", folder, motion);
}

EnumSkillAttributeChange RiderSkillAttribute(const BattleActiveSkillBase& skill) {
  return IsSharedByRiders(skill.Motion) ? StagedActions::AttributeChangeOf(skill.Attribute) : skill.AttributeChange;
}

}  // namespace velden
