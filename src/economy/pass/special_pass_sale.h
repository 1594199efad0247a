// The way to the passes on sale, from any screen.
#pragma once
#include "engine/objects/task.h"

namespace velden {

struct MasterSpecialPassPassRecord;

// Opens the sale modal; nothing while another call is still creating it. `onRefresh` follows each purchase, and
// `onDestroy` learns whether there was one. Formerly SpecialPassCommon::CreateSaleDialog.
Task OpenSpecialPassSale(Action<> onRefresh, Action<bool> onDestroy);

std::uint32_t OrbsFor(const MasterSpecialPassPassRecord& pass);  // those of the player that can pay for it

}  // namespace velden
