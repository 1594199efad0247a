#include "models/assembly/weapon_settings.h"

#include <regex>

#include "engine/objects/templates.h"
#include "models/assembly/model_settings.h"
#include "models/character/rider_weapons.h"

namespace velden {

VELDEN_COMPONENT(WeaponSettings)

String WeaponSettings::CommandMotion(Ptr<GameObject> riderModel) const {
  if (!riderModel) return "";
  static const std::regex Form(R"(^09(\d){2}(_\d)?$)");
  Ptr<RiderWeapons> weapons = riderModel->Get<RiderWeapons>();
  String id = Format("09{0:D2}", weapons->weaponType);
  if (_asset && std::regex_match(_asset->overrideCommandSelectMotionId.str(), Form))
    id = _asset->overrideCommandSelectMotionId;
  return Format("{0}/tl_pl_com_btl_{0}", id);
}

}  // namespace velden
