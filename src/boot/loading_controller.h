// From the title into the game: its tables and the player's state are loaded behind the screen with tips.
#pragma once
#include "engine/app/hurry.h"
#include "engine/objects/component.h"
#include "engine/values/containers.h"
#include "engine/values/string.h"
#include "frame/popups/loading_disp.h"

namespace velden {

class QuestManager;
struct LapTally;
struct AnyCall;

class LoadingController : public Component {
 public:
  void FirstFrame() override;
  void Update() override;
  static void ListHomeBanners();  // the day's, from their table

 private:
  using Requests = List<Ref<AnyCall>>;
  enum class Sending { IN_ORDER, AT_ONCE };

  Task LoadOrLeave();
  Task Load();
  Task LoadTables(bool isTutorial);
  void TellOfDamage();
  Task GoOn();
  Task ShowLapSummary(Ref<LapTally> localData);
  void EnterGame();
  bool ReturnToQuest(QuestManager& quest);  // false: it is in neither a battle nor a result
  Task TellOfLostQuest();
  Task RestartTutorialQuest(bool isBattle);
  void Enter(const String& scene);
  TaskOf<bool> AskToRetry(String message);  // false: the player has left for the title

  // The player's state (loading_requests.cpp). False: the scene is being left for the title.
  TaskOf<bool> Initialize();
  TaskOf<bool> FetchPlayerState();
  TaskOf<bool> Send(Sending sending, Func<Requests> makeRequests);  // until they are answered

  Hurry _hurry;
  std::optional<TipsHold> _tips{std::in_place};  // they would cover a question
  bool _isDamageTold = false;
};

}  // namespace velden
