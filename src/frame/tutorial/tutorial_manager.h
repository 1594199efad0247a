// Where the player stands in the tutorial. The server knows the steps; the client reports them, and plays their
// explanations on the overlay. Afterwards the overlay serves the forced operations that introduce a feature.
#pragma once
#include <optional>
#include <vector>

#include "api/tutorial/tutorial_request.h"
#include "api/tutorial/tutorial_steps.h"
#include "basics/singleton.h"
#include "frame/input/input_locks.h"
#include "net/run_outcome.h"

namespace velden {

class QuestManager;
class TutorialGuide;

struct NextScene {
  const char* name;
  bool fades = true;
};

class TutorialManager : public SingletonSceneComponent<TutorialManager> {
 public:
  std::uint32_t GetTutorialStep() const;
  EnumTutorialStep Step() const { return static_cast<EnumTutorialStep>(GetTutorialStep()); }
  bool IsLeadingPlayer() const;   // in the tutorial or a forced operation: the back key does nothing
  NextScene SceneOfStep() const;  // the scene of the current step
  static bool LocksMenusIn(const String& sceneName);  // header and footer take no touch while the ten draws are due
  static Ptr<QuestManager> PrologueQuest();           // shared by the prologue's scenes; created if there is none

  // Reports the current step as done; then, unless `staysInScene`, the scene of the next one is loaded.
  TaskOf<RunOutcome> ReportStep(bool staysInScene);
  TaskOf<RunOutcome> ReportForcedOperation(std::uint32_t id);
  // For scenes that leave the player nothing to do: reports the current step and loads the scene of the next one. After
  // a failure he can try again. False: he is on the way to the title.
  TaskOf<bool> FinishStep();
  TaskOf<bool> AskToReportAgain();  // false: the player is on the way to the title

  // These play a group of explanations, counted from 1, of the current step or of a forced operation. The task ends
  // when the player has followed them, or at once if there are none. Each explanation that asks for a touch on its
  // target takes the first of `actions`; a touch anywhere then runs it. With `closesAtOnce`, the overlay disappears
  // without its closing animation.
  StartedTask StartGuide(int group, std::vector<Action<>> actions = {}, bool closesAtOnce = false);
  StartedTask StartOperationGuide(std::uint32_t id, int group, std::vector<Action<>> actions = {});

  TutorialRequest Request;

  // The overlay is switched off until a step needs it.
  void SetOverlay(Ptr<TutorialGuide> overlay);
  bool HasOverlay() const;
  void DestroyOverlay();
  void Undim();

  void Init() override;
  void LateUpdate() override;

 private:
  Task PlayWhenReady(String progressId, int group, std::vector<Action<>> actions, bool closesAtOnce);
  Task WaitForOverlay();
  bool IsOverlayBusy() const;
  bool IsUnguided() const;
  Task ReplayStep();

  Ptr<TutorialGuide> _overlay;
  std::optional<TouchBlock> _unguidedBlock;
  float _unguidedSeconds = 0;
};

}  // namespace velden
