// The pages of a result that tell what the party's tavrins have gained in proficiency.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/containers.h"

namespace velden {

class Animator;
class ProficiencyResult;
class Staging;
struct CommonQuestTavrinProficiencyInfo;

struct ProficiencyPage {
  Ptr<Component> owner;  // of the call that follows the news of a new cap
  Ptr<Staging> staging;
  Ptr<Animator> pageAnimator;  // brings the page in
  Ptr<ProficiencyResult> panel;
  List<Ref<CommonQuestTavrinProficiencyInfo>> gains;
};

// Counts the gains, then opens a popup for each of their news. With `closesItself` the popups close by themselves.
Task StageProficiency(ProficiencyPage page, bool closesItself);
Task StageTrueLimitBreak(ProficiencyPage page);

}  // namespace velden
