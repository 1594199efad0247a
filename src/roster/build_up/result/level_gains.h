// Under a build-up's show: the level before and after, and what each stat has gained.
#pragma once
#include "engine/ui/text_element.h"
#include "roster/build_up/growing_figure.h"  // BuildupType

namespace velden {

struct BuildupOutcome;
struct CommonAllParameter;

class LevelGains : public Component {
 public:
  void Show(BuildupType type, const BuildupOutcome& outcome) const;
  void ShowLevels(const String& caption, std::uint32_t before, std::uint32_t after) const;
  void ShowStats(const CommonAllParameter& before, const CommonAllParameter& after, const char* unit = "") const;

 private:
  void ShowOtherGains(std::uint32_t potentialBefore, std::uint32_t potentialAfter) const;

  Part<TextElement> _captionText{this, "_captionText"};
  Part<GameObject> _stats{this, "_stats"};
  Part<TextElement> _beforeText{this, "_beforeText"}, _afterText{this, "_afterText"};
  PartList<TextElement> _valueTexts{this, "_valueTexts", 5}, _gainTexts{this, "_gainTexts", 5};
  Part<TextElement> _othersText{this, "_othersText"};  // what else potential brings
};

}  // namespace velden
