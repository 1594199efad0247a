// Every build-up is a ladder of steps. The player chooses one, and pays for all steps from where he stands up to it.
//
//   BuildupLadder ladder = RiderLadder(BuildupType::LEVELUP, rider);  // ladders.h
//   if (ladder.Choose(index)) Confirm(ladder.Materials().ConsumedItems());
//
// The steps are checked against what the player has when the ladder is made, so make a new one after each build-up.
#pragma once
#include <array>

#include "api/shared/item.h"
#include "api/shared/stats.h"
#include "roster/build_up/ladder/materials.h"
#include "roster/build_up/step_status.h"

namespace velden {

struct MasterRiderPotentialEffectRecord;

struct BuildupCost {
  BuildupItem Item;
  std::uint32_t Amount = 0;
  ShortageBit BitWhenShort{};
  std::uint32_t SortNumber = 0;
  BuildupItem Substitute = {};  // the common item that makes up for what is missing, and is listed before this one
};

struct BuildupStep {
  BuildupType Type{};
  String UnitId = {};  // the master id of the rider or the tavrin; for proficiency, the tavrin's species
  bool IsTavrin = false;
  std::uint32_t Level = 0;       // the level, cap or ceiling that it reaches
  std::uint32_t StartLevel = 0;  // the first of the levels that it opens, where it opens several
  StepStatus Status = StepStatus::SELECTABLE;
  std::vector<BuildupCost> Costs = {};
  std::uint32_t ShortageBits = 0;  // ShortageBit: which of its costs run out if all steps up to this one are paid

  // What it brings.
  CommonAllParameter Gains = {};
  Ref<CommonAllItem> Reward = {};
  Ref<MasterRiderPotentialEffectRecord> PotentialEffect = {};
  bool BringsSpecialVoice = false;

  // Of a true limit break.
  std::uint32_t TrueBreakCount = 0, CapNeeded = 0;

  bool IsShortOf(const BuildupCost& cost) const { return ShortageBits & static_cast<std::uint32_t>(cost.BitWhenShort); }
};

class BuildupLadder {
 public:
  static constexpr int SlotCount = 4, NoStep = -1;
  using Slots = std::array<BuildupItem, SlotCount>;  // as they are shown below the steps

  BuildupLadder() = default;
  // `steps` begin with the lowest. Those that are SELECTABLE but can't be paid are locked here. `materials` may name
  // some in advance, to set their order or their slot.
  explicit BuildupLadder(std::vector<BuildupStep> steps, BuildupMaterials materials = {}, Slots slots = {});

  const std::vector<BuildupStep>& Steps() const { return _steps; }  // the highest first
  int IndexOf(std::uint32_t level) const;                           // NoStep if none reaches it
  int InitialIndex() const;  // the step that its table opens at; NoStep if the ladder is empty

  // Returns false, and changes nothing, if the step is not selectable or already chosen.
  bool Choose(int index);
  int ChosenIndex() const { return _chosenIndex; }
  const BuildupStep* Chosen() const { return _chosenIndex == NoStep ? nullptr : &_steps[_chosenIndex]; }

  const BuildupMaterials& Materials() const { return _materials; }  // with what the chosen step consumes
  const BuildupMaterial* MaterialInSlot(int slot) const { return _materials.Find(_slots.at(slot)); }
  String UsedCommonItemName() const;  // empty if the choice consumes none

 private:
  std::uint32_t ConsumeCostsOf(const BuildupStep& step);  // returns the ShortageBits of what has run out
  void LockWhatIsShort();

  std::vector<BuildupStep> _steps;
  BuildupMaterials _materials;
  Slots _slots;
  int _chosenIndex = NoStep;
};

}  // namespace velden
