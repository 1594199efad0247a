// What the header and footer open in the features, and ask of them.
#pragma once
#include "engine/objects/task.h"
#include "engine/values/door.h"

namespace velden {

class GameObject;

// Each ends when its window has closed.
inline constinit Door<Task(Ptr<GameObject> parent)> OpenStaminaItems, OpenZuvePoints;
inline constinit Door<Task()> OpenOrbShop;

inline constinit Door<bool()> HasShopGifts, CanReceiveLevelUpPacks;
inline constinit Door<void()> StopGachaIntroduction;  // when the footer leads away from a draw

}  // namespace velden
