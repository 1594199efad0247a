// The names at the top of a quest's detail. Its template is UI/QuestDetail/Prefab/Heading.
#pragma once
#include <initializer_list>

#include "engine/ui/input/button.h"

namespace velden {

enum class EnumTutorialStep : std::int32_t;
struct QuestRow;

class QuestHeading : public Component {
 public:
  void Set(const QuestRow& quest) const;
  void Created() override;

 private:
  Layout<Button> _backButton{this, "_detailBackButton"};
  Layout<GameObject> _chapterNameLineObj{this, "_chapterNameLineObj"}, _questDifficultyObj{this, "_questDifficultyObj"};
  Layout<TextElement> _chapterNameText{this, "_chapterNameText"}, _questNameText{this, "_questNameText"};
  Layout<TextElement> _questDifficultyText{this, "_questDifficultyText"};
};

// At these steps the tutorial explains the detail that has just opened, with the guide of this number.
void StartDetailTutorial(std::initializer_list<std::pair<EnumTutorialStep, int>> guidesOfSteps);

}  // namespace velden
