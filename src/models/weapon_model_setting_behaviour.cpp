#include "models/weapon_model_setting_behaviour.h"

#include <regex>

#include "engine/objects/templates.h"
#include "models/rider_weapon_manager.h"

namespace velden {

VELDEN_COMPONENT(WeaponModelSettingBehaviour)

String WeaponModelSettingBehaviour::BuildOverrideCommandSelectMotion(Ptr<GameObject> riderObj) const {
  if (!riderObj) return "";
  static const std::regex Form(R"(^09(\d){2}(_\d)?$)");
  Ptr<RiderWeaponManager> weapons = riderObj->Get<RiderWeaponManager>();
  String id = Format("09{0:D2}", weapons->weaponType);
  if (std::regex_match(overrideCommandSelectMotionId->str(), Form)) id = overrideCommandSelectMotionId;
  return Format("{0}/tl_pl_com_btl_{0}", id);
}

}  // namespace velden
