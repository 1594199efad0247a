// The pages of a result that show how much proficiency the party's tavrins have gained.
#pragma once
#include "engine/objects/component.h"
#include "engine/values/containers.h"

namespace velden {

class Animator;
class ProficiencyResult;
class Staging;
struct CommonQuestTavrinProficiencyInfo;

struct ProficiencyPage {
  Ptr<Staging> staging;
  Ptr<Animator> pageAnimator;  // brings the page in
  Ptr<ProficiencyResult> panel;
  List<Ref<CommonQuestTavrinProficiencyInfo>> gains;
};

// Counts up the gains, then opens a popup for each piece of news. With `closesItself`, the popups close by themselves.
Task StageProficiency(ProficiencyPage page, bool closesItself);
Task StageTrueLimitBreak(ProficiencyPage page);

}  // namespace velden
