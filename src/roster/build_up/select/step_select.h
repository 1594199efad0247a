// The screen on which one rider or tavrin is raised: the player chooses a step of a ladder, confirms its costs, and is
// shown the result. It is over when its object has gone.
#pragma once
#include "frame/kit/tab_bar.h"
#include "roster/build_up/parts/stat_panels.h"
#include "roster/build_up/select/material_slot.h"
#include "roster/build_up/select/step_table.h"

namespace velden {

class AudioRequest;
class Refresh;
class Rewards;
struct TotalCombatPowers;
template <class Output>
class Call;

class StepSelectController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupBreedLevelBreakSelect";
  Ref<bool> result = New<bool>(false);  // true: something may have been raised

  // In place of `opener`, until it has closed. Look the rider up again then: a refresh may have replaced him.
  static TaskOf<bool> Open(Ptr<GameObject> opener, Ref<RiderInfo> rider, Ref<TavrinInfo> tavrin, BuildupType type,
                           bool isShortcut = false);
  // For the tavrin, or without one for the rider. With `isShortcut` it leads back to the scene before.
  void Init(const Ref<RiderInfo>& riderInfo, const Ref<TavrinInfo>& tavrinInfo, BuildupType type,
            bool isShortcut = false);

 private:
  // What is shown: step_select.cpp
  void SetUpTabs(BuildupType type);
  void OpenBuildup(BuildupType type);
  BuildupLadder LadderNow() const;
  void MakeLadder();
  void ShowPanel();
  void ShowChoice();
  void ShowMaterials();
  void OnStepClicked(int index);
  void OnHelpButtonClicked() const;
  Task OpenTrustSharers();
  static Task OnBackButtonClicked(Ptr<StepSelectController> screen);

  // The build-up itself: step_actions.cpp
  Task OnDecideButtonClicked();
  Task RiderLevelup(BuildupStep step);
  Task TavrinLevelup(BuildupStep step);
  Task RiderLimitBreak(BuildupStep step);
  Task TavrinLimitBreak(BuildupStep step);
  Task RiderTrueLimitBreak(BuildupStep step);
  Task RiderPotentialLevelup(BuildupStep step);
  Task RiderTrustLevelup(BuildupStep step);
  template <class Output>
  TaskOf<bool> Raise(Call<Output> call, Refresh refresh);  // false: nothing was raised
  std::uint32_t Level() const;
  Task ShowRaised(std::uint32_t levelBefore, std::optional<TotalCombatPowers> power);
  void FindTargetsAgain();
  Rewards RewardsUpTo(const BuildupStep& chosen) const;
  bool IsRaised() const;  // to the chosen step
  void NoteTrust() const;
  void OnRevealed();
  void LoadVoices();
  void PlayVoice() const;

  // The tutorial's guides: step_tutorial.cpp
  void StartTutorial();
  void ContinueTutorial();
  void StartGuideAfterFirstGift();

  Layout<TextElement> _titleText{this, "_titleText"}, _guideText{this, "_guideText"};
  Layout<RiderGrowthPanel> _riderPanel{this, "_riderPanel"};
  Layout<TavrinGrowthPanel> _tavrinPanel{this, "_tavrinPanel"};
  Layout<TrustPanel> _trustPanel{this, "_trustPanel"};
  Layout<PotentialPanel> _potentialPanel{this, "_potentialPanel"};
  Layout<TabBar> _tabs{this, "_tabs"};  // numbered as the first three kinds are
  Layout<BuildupStepTable> _stepTable{this, "_stepTable"};
  Layouts<BuildupMaterialSlot> _materialSlots{this, "_materialSlots", BuildupLadder::SlotCount};
  Layout<Button> _buildupButton{this, "_buildupButton"}, _helpButton{this, "_helpButton"};  // decide, and how to
  Ptr<AudioRequest> _audioRequest;

  Ref<RiderInfo> _riderInfo;
  Ref<TavrinInfo> _tavrinInfo;  // null: the rider is raised
  BuildupType _buildupType = BuildupType::LEVELUP;
  BuildupLadder _ladder;
  Started _buildup;  // from the decide button until its last window has closed
};

}  // namespace velden
