// The full-screen profiles of a rider and of a memory stone.
// TODO: both screens, with their templates UI/Party/Prefab/CharacterProfile and CharacterProfileMemoryStone. While
// they are not built, their templates only say so.
#pragma once
#include "frame/screens/controller.h"

namespace velden {

struct ItemInfo;

struct RiderProfileOptions {
  std::int32_t sort = 0;  // of its canvas
  bool isList = false;    // the player pages through the list that it was opened from
  std::int32_t idx = -1;
  Action<std::int32_t> sideCallBack = {};
  bool isBtnBackEnable = false;
  bool isLvMax = false, isForceResourceUnload = false;  // of a gacha's pick-up
};

class CharacterProfileController : public VeldenBaseController {
 public:
  enum class PROFILE_TYPE {
    PROFILE_RIDER,
    PROFILE_TAVRIN,
    PROFILE_EGG_TAVRIN,
    PROFILE_NO_BOX_RIDER,
    PROFILE_GACHA_PICKUP_RIDER,
    PROFILE_NO_BOX_TAVRIN,
    PROFILE_NO_BOX_TAVRIN_LVMAX,
    PROFILE_BOOK_RIDER,
    PROFILE_BOOK_TAVRIN
  };
  Action<> OnFinishAction;
  void RiderInit(const String& /*mstRiderId*/, const RiderProfileOptions&) {}
  void GachaPickupRiderInit(const String& /*mstRiderId*/, const RiderProfileOptions&) {}
  void GachaNoBoxRiderInit(const String& /*mstRiderId*/, const RiderProfileOptions&) {}
  void BookRiderInit(const String& /*mstRiderId*/, const RiderProfileOptions&) {}
  void TavrinInit(std::int32_t /*sort*/, std::int32_t /*idx*/, const Action<std::int32_t>& /*action*/) {}
  void BookTavrinInit(std::int32_t /*sort*/, std::int32_t /*idx*/, const Action<std::int32_t>& /*action*/) {}
  void EggInit(const String& /*mstId*/, std::int32_t /*sort*/, std::int32_t /*idx*/, PROFILE_TYPE,
               const Action<std::int32_t>& /*action*/) {}
};

class CharacterProfileMemoryStoneController : public VeldenBaseController {
 public:
  Action<> OnFinishAction;
  void Init(const Ref<ItemInfo>&, std::int32_t /*sort*/, const Action<std::int32_t>& /*sideCallBack*/,
            bool /*isBtnBackEnable*/) {}
};

}  // namespace velden
