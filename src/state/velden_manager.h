// The game-wide state, and what many screens ask about it.
#pragma once
#include "engine/objects/world.h"
#include "state/velden_state.h"

namespace velden {

enum class EnumPartyType : std::int32_t;
struct CommonPartyInfo;

// VeldenManager::state->roster->riderList
struct VeldenManager {
  using FavoriteTag = VeldenManager_FavoriteTag;
  static constinit Global<VeldenState> state;
  static void Clear();  // before a new login

  static const String& playerName();
  static List<Ref<CommonPartyInfo>> GetPartyList(EnumPartyType partyType);
  static Ref<CommonPartyInfo> SelectedParty();

  static std::uint32_t WaitingMissionRewards();      // of the missions that the mission screen's tabs list
  static std::uint32_t WaitingTermMissionRewards();  // of the one tab for terms, to which an event's screen leads
};

bool IsInTutorial();

}  // namespace velden
