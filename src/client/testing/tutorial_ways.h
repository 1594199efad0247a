// For roads: a player who does what the tutorial's guides say, skips the stories, and fights with the plain attack.
#pragma once
#include "client/testing/quest_ways.h"

namespace velden {

struct MasterTutorialExplanationRecord;

class TutorialWays : public QuestWays {
 protected:
  TutorialWays() { ShowBattles(); }  // the guides point at their screen

  void StartAt(std::uint32_t step);  // on a new device, and past the title
  SandboxPlayer& PlayerOnServer() { return app->server.game.player; }
  std::uint32_t TutorialStep() { return PlayerOnServer().tutorialStep; }
  String SceneName() const { return app->stage.world.activeScene().name; }

  // Fails if a guide's target is missing or, unless `mayReplay`, if a step has to begin again.
  void FollowUntil(const Func<bool>& hasArrived);
  void FollowTo(std::uint32_t step);
  void FollowToGuide(const char* explanationId);  // which then waits for its first touch
  bool mayReplay = false;
  bool looksAtGuides = false;

  static const MasterTutorialExplanationRecord* WaitingGuide();
  std::vector<std::string> followedGuides;  // the ids of the groups that were followed, in order

 private:
  void FollowGuide(const MasterTutorialExplanationRecord& guide);
  void TouchWhatLeadsOn();
};

}  // namespace velden
