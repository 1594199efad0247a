// Under a build-up's show: the level before and after, and what each stat has gained.
#pragma once
#include "engine/ui/text_element.h"
#include "roster/build_up/buildup_sprite.h"  // BuildupBreedType

namespace velden {

struct BuildupTarget;

class LevelGains : public Component {
 public:
  void Show(BuildupBreedType type, const BuildupTarget& target) const;

 private:
  Layout<TextElement> _captionText{this, "_captionText"};
  Layout<GameObject> _stats{this, "_stats"};
  Layout<TextElement> _beforeText{this, "_beforeText"}, _afterText{this, "_afterText"};
  Layouts<TextElement> _valueTexts{this, "_valueTexts", 5}, _gainTexts{this, "_gainTexts", 5};
};

}  // namespace velden
