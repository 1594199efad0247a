// What the screens of the tower and its raids send, and where they lead.
#pragma once
#include "engine/objects/task.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"
#include "frame/scenes/fade.h"

namespace velden {

class GameObject;
enum class LogRequest_HOWTO_IS_FIRST_VIEW : std::int32_t;
struct OutputRaidBattleEnd;
struct RaidDefeat;

struct TowerFlow {
  // What a dragon's defeat has brought. `battle`: the player's, in which it fell; null: others have won without him.
  static TaskOf<RaidDefeat> FetchDefeat(Ref<OutputRaidBattleEnd> battle);
  static TaskOf<bool> LeaveForResult(Ptr<Component> owner, bool fades);  // others have won: leaves for "RaidResult"
  // True: the tower has ended. The player is told, and on the way to its rankings.
  static TaskOf<bool> LeaveEndedTower(Ptr<Component> owner);
  static Task EnterRaid(Ptr<Component> owner);  // or to its result, where others have won unseen
  // These two go on also without an answer, so that a result can always be left. False: the player is on the way to the
  // title.
  static TaskOf<bool> MarkResultAsSeen();
  static TaskOf<bool> ReturnFromResult(Ptr<Component> owner);  // the same, and returns to the tower
  // What the player has opened since he was there is left for good: the way back leads on from the tower.
  static void ReturnToTower(Ptr<Component> owner, FadeInOut_FADE_TIME fadeTime = FadeInOut_FADE_TIME::SUPER_SHORT);
  static Task OpenShop(GameObject& opener);  // of packs, at those for this tower
  static String HowToPath();                 // of the current tower's help page; empty: it has none
  static Task OpenHowTo(LogRequest_HOWTO_IS_FIRST_VIEW firstView);
  static void PlayJingle(std::int32_t jingle);       // in the scene "Tower", which has the player
  static void ExplainDamageRate(bool takesStamina);  // that battle does
  // The tower's music, of which its scenes' table says only "the tower's".
  static std::int32_t FloorMusic(std::uint32_t floor);
  static void SetSceneMusic(std::int32_t music, std::int32_t snapshot = 0);  // in each of its scenes, from the next on
  static void PlayMusic(std::int32_t music, std::int32_t snapshot = 0);      // the same, and at once
  static void SetRaidMusic();                                                // the raid's, in all of them but the climb
  static void FadeOutRoar();  // of the dragon that stands at "RaidTopPos/RaidMonster/MonsterPos"
};

}  // namespace velden
