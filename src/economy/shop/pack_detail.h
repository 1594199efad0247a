// What a pack with an effect gives, before it is bought: a window of the login bonuses.
#pragma once
#include "engine/values/callback.h"
#include "engine/values/door.h"
#include "engine/values/ref.h"

namespace velden {

struct ShopItem;

// `reload` gets the category of the shop whose list has changed, after a level-up reward was received.
inline constinit Door<void(const Ref<ShopItem>& pack, Action<std::uint32_t> reload)> OpenPackDetail;

}  // namespace velden
