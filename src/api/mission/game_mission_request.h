// The calls of missions. Their lists go into the game-wide state.
#pragma once
#include "net/call.h"

namespace velden {

enum class EnumGameMissionType : std::int32_t;
struct OutputGameMissionGooglePlaySyncList;
struct OutputGameMissionReceive;

struct GameMissionRequest {
  static Ref<AnyCall> Missions();
  static Ref<AnyCall> MissionsOf(EnumGameMissionType type);  // replaces that type's list only
  static Ref<AnyCall> ZuveMissions();                        // those that raise the bonus on zuve points

  static Call<OutputGameMissionReceive> Receive(EnumGameMissionType type, const String& id);
  static Call<OutputGameMissionReceive> Receive(EnumGameMissionType type, const Array<String>& ids);
  static Call<OutputGameMissionReceive> ReceiveAllOfTerm(EnumGameMissionType type, const String& termId);

  // The platform's achievements: the first call lists those that are earned but not unlocked there yet, the second
  // reports that they now are.
  static Call<OutputGameMissionGooglePlaySyncList> AchievementsToUnlock();
  static Ref<AnyCall> ReportUnlocked(const Array<String>& achievementIds);
};

struct SerialCodeRequest {
  static Ref<AnyCall> Codes();
};

}  // namespace velden
