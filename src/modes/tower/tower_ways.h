// The ways between the scenes of the tower and its raids, and to its shop.
#pragma once
#include "engine/objects/task.h"
#include "frame/scenes/fade.h"

namespace velden {

class GameObject;

struct TowerWays {
  static Task EnterRaid(Ptr<Component> owner);                           // or to its result, if others have won unseen
  static TaskOf<bool> LeaveForResult(Ptr<Component> owner, bool fades);  // others have won: leaves for "RaidResult"
  // True: the tower has ended. The player is told, and on the way to its rankings.
  static TaskOf<bool> LeaveEndedTower(Ptr<Component> owner);
  // Scenes that the player has opened since he was there leave the history.
  static void ReturnToTower(Ptr<Component> owner, FadeInOut_FADE_TIME fadeTime = FadeInOut_FADE_TIME::SUPER_SHORT);
  static Task OpenShop(GameObject& opener);  // sells packs; opens at those for this tower
};

}  // namespace velden
