// The screen on which one rider or tavrin is raised: the player chooses a step of a ladder, confirms its costs, and is
// shown the result. Its object is destroyed when the player leaves.
#pragma once
#include "frame/kit/tab_bar.h"
#include "roster/build_up/parts/stat_panels.h"
#include "roster/build_up/select/material_slot.h"
#include "roster/build_up/select/step_table.h"

namespace velden {

class SoundPlayer;
class Refresh;
class Rewards;
struct TotalCombatPowers;
template <class Output>
class Call;

class BuildupStepScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/Buildup/Prefab/BuildupBreedLevelBreakSelect";
  Ref<bool> result = New<bool>(false);  // true if something may have been raised

  // Takes the place of `opener` until the player leaves. Look the rider up again then, as a refresh may have replaced
  // him.
  static TaskOf<bool> Open(Ptr<GameObject> opener, Ref<RiderInfo> rider, Ref<TavrinInfo> tavrin, BuildupType type,
                           bool isFromOtherScene = false);
  // Raises the tavrin, or the rider if it is null. With `isFromOtherScene` the back key leads to the scene before.
  void Init(const Ref<RiderInfo>& riderInfo, const Ref<TavrinInfo>& tavrinInfo, BuildupType type,
            bool isFromOtherScene = false);

 private:
  // What is shown: step_screen.cpp
  void SetUpTabs(BuildupType type);
  void OpenBuildup(BuildupType type);
  BuildupLadder CreateLadder() const;
  void RenewLadder();
  void ShowPanel();
  void ShowChoice();
  void ShowMaterials();
  void OnStepClicked(int index);
  void OnHelpButtonClicked() const;
  Task OpenTrustSharers();
  static Task OnBackButtonClicked(Ptr<BuildupStepScreen> screen);

  // The build-up itself: step_actions.cpp
  Task OnDecideButtonClicked();
  Task LevelUpRider(BuildupStep step);
  Task LevelUpTavrin(BuildupStep step);
  Task BreakRiderLimit(BuildupStep step);
  Task BreakTavrinLimit(BuildupStep step);
  Task BreakRiderTrueLimit(BuildupStep step);
  Task RaiseRiderPotential(BuildupStep step);
  Task RaiseRiderTrust(BuildupStep step);
  template <class Output>
  TaskOf<bool> Raise(Call<Output> call, Refresh refresh);  // false if nothing was raised
  std::uint32_t CurrentLevel() const;
  Task ShowRaised(std::uint32_t levelBefore, std::optional<TotalCombatPowers> power);
  void FindTargetsAgain();
  Rewards RewardsUpTo(const BuildupStep& chosen) const;
  bool IsChosenStepReached() const;
  void StoreRaisedTrust() const;
  void OnRevealed();
  void LoadVoices();
  void PlayVoice() const;

  // The tutorial's guides: step_tutorial.cpp
  void StartTutorial();
  void ContinueTutorial();
  void StartGuideAfterFirstGift();

  Part<TextElement> _titleText{this, "_titleText"}, _guideText{this, "_guidText"};
  Part<RiderGrowthPanel> _riderPanel{this, "_riderInfoController"};
  Part<TavrinGrowthPanel> _tavrinPanel{this, "_tavrinInfoController"};
  Part<TrustPanel> _trustPanel{this, "_riderInfoTrustController"};
  Part<PotentialPanel> _potentialPanel{this, "_riderInfoPotentialController"};
  Part<TabBar> _tabs{this, "_tabs"};  // numbered by BuildupType, of which the first three have tabs
  Part<BuildupStepTable> _stepTable{this, "_itemTableController"};
  PartList<BuildupMaterialSlot> _materialSlots{this, "_haveItemList", BuildupLadder::SlotCount};
  Part<Button> _buildupButton{this, "_buildupButton"}, _helpButton{this, "_helpButton"};
  Ptr<SoundPlayer> _soundPlayer;

  Ref<RiderInfo> _riderInfo;
  Ref<TavrinInfo> _tavrinInfo;  // null if the rider is raised
  BuildupType _buildupType = BuildupType::LEVELUP;
  BuildupLadder _ladder;
  StartedTask _activity;  // a build-up until its last window has closed, or the window of those who share the trust
};

}  // namespace velden
