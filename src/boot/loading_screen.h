// From the title into the game: loads its tables and the player's state behind the screen with tips.
#pragma once
#include "engine/app/hurry.h"
#include "engine/objects/component.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"
#include "frame/popups/loading_holds.h"

namespace velden {

class QuestManager;
struct LapTally;
struct AnyCall;

class LoadingScreen : public Component {
 public:
  void FirstFrame() override;
  void Update() override;
  static void RefreshHomeBanners();  // to those of this day in their table

 private:
  using Calls = List<Ref<AnyCall>>;
  enum class Sending { IN_ORDER, AT_ONCE };

  Task LoadOrLeave();
  Task Load();
  Task LoadTables(bool isTutorial);
  void TellOfDamagedData();
  Task ContinueIntoGame();
  Task ShowLapSummary(Ref<LapTally> tally);
  void EnterGame();
  bool ReturnToQuest(QuestManager& quest);  // false: it is in neither a battle nor a result
  Task TellOfLostQuest();
  Task RestartTutorialQuest(bool isBattle);
  void Enter(const String& scene);
  TaskOf<bool> AskToRetry(String message);  // false: the player has left for the title

  // The player's state (loading_requests.cpp). False: the scene is being left for the title.
  TaskOf<bool> PreparePlayerState();
  TaskOf<bool> FetchPlayerState();
  TaskOf<bool> Send(Sending sending, Func<Calls> makeCalls);  // repeats them until they are answered

  Hurry _hurry;
  std::optional<TipsHold> _tips{std::in_place};  // until a question is asked: they would cover it
  bool _hasToldOfDamagedData = false;
};

}  // namespace velden
