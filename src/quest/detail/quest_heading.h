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
  Part<Button> _backButton{this, "_detailBackButton"};
  Part<GameObject> _chapterNameLine{this, "_chapterNameLineObj"}, _difficultyBlock{this, "_questDifficultyObj"};
  Part<TextElement> _chapterNameText{this, "_chapterNameText"}, _questNameText{this, "_questNameText"};
  Part<TextElement> _difficultyText{this, "_questDifficultyText"};
};

// If the tutorial is at one of these steps, starts the guide that is given with it.
void StartDetailTutorial(std::initializer_list<std::pair<EnumTutorialStep, int>> guidesOfSteps);

}  // namespace velden
