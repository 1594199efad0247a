// The platform's game services: its sign-in and its achievements.
#pragma once
#include "basics/singleton.h"
#include "engine/values/containers.h"
#include "storage/local_records.h"

namespace velden {

// The achievements' ids, as the platform has issued them. No code names one: the game's servers say
// which are to be unlocked.
struct GPGSIds {
  static constexpr const char *achievement__10 = "VRnh417aKcQEAIQAQ1", *achievement_2_hard = "VRnh417aKcQEAIQAQ2",
                              *achievement_4_normal = "VRnh417aKcQEAIQAQ3", *achievement__10_4 = "VRnh417aKcQEAIQAQ4",
                              *achievement__10_3 = "VRnh417aKcQEAIQAQ5", *achievement__10_2 = "VRnh417aKcQEAIQAQ6",
                              *achievement_4_maniac = "VRnh417aKcQEAIQAQ7", *achievement_4_hard = "VRnh417aKcQEAIQAQ8",
                              *achievement_2_maniac = "VRnh417aKcQEAIQAQ9",
                              *achievement_2_normal = "VRnh417aKcQEAIQAQA";
};

class Achievements : public SingletonSceneComponent<Achievements> {
 public:
  Task ShowAchievementsUI();  // signs in where needed, and syncs first
  Task SyncAndShow();         // unlocks what the game's servers list, reports that to them, and shows the achievements

  void Init() override;

 private:
  void NoteRefusal(bool refusal);  // after a refusal, later starts don't try to sign in
  GameServicesLocalData _gpgsLocalData;
};

}  // namespace velden
