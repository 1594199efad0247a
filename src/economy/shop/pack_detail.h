// What a pack with an effect gives, before it is bought: a window of the login bonuses.
#pragma once
#include "engine/values/door.h"
#include "engine/values/ref.h"

namespace velden {

struct ShopItem;

inline constinit Door<void(const Ref<ShopItem>& pack)> OpenPackDetail;

}  // namespace velden
