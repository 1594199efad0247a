// What header and footer open and ask of the features.
#pragma once
#include "engine/objects/task.h"
#include "engine/values/door.h"

namespace velden {

class GameObject;

inline constinit Door<void(GameObject* parent, Action<> onClosed)> OpenStaminaItems, OpenZuvePoints;
inline constinit Door<Task(Action<> onClosed)> OpenOrbShop;

inline constinit Door<bool()> HasShopNews, CanReceiveLevelUpPacks;
inline constinit Door<void()> StopGachaAudio;  // as the footer leads away from a draw

}  // namespace velden
