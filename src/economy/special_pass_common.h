// Passes that the player buys for a while.
// TODO: what the active passes change (skips, rewards, prices), and when a pass is promoted.
#pragma once
#include "engine/objects/world.h"
#include "engine/values/containers.h"

namespace velden {

struct CommonSpecialPassActives;
struct CommonSpecialPassEffects;
struct CommonSpecialPassOnSales;
struct OutputSpecialPassInfo;
struct SpecialPassLocalData;

struct SpecialPassState {
  SpecialPassState();
  Ref<CommonSpecialPassEffects> specialPassEffects;  // of all active passes together
  List<Ref<CommonSpecialPassActives>> activeSpecialPassesList;
  List<Ref<CommonSpecialPassOnSales>> onSaleSpecialPassesList;
  Ref<SpecialPassLocalData> LocalData;
};

struct SpecialPassCommon {
  static constinit Global<SpecialPassState> state;

  static void Init();  // reads what was promoted last; on the way to the title
  static void SetSpecialPassInfo(const OutputSpecialPassInfo& info);
};

}  // namespace velden
