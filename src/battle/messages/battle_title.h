// The large titles of a quest: its start, its clear and its failure.
// TODO: the titles of the battle screen, each a UIBattleSpriteBaseController, and Close. Only a skip shows one so far.
#pragma once
#include "engine/motion/animator.h"

namespace velden {

class UIBattleTitleController : public Component {
 public:
  enum class PERFORMANCE_TYPE { START, CLEAR, FAILED };
  void Init() const;
  void Play(PERFORMANCE_TYPE type) const;
  bool IsEnd(PERFORMANCE_TYPE type) const;  // also of a title that the template lacks

 private:
  Animator* TitleOf(PERFORMANCE_TYPE type) const;
  Optional<Animator> _UISpriteQuestStart{this, "_UISpriteQuestStart"}, _UISpriteQuestClear{this, "_UISpriteQuestClear"};
  Optional<Animator> _UISpriteQuestFailed{this, "_UISpriteQuestFailed"};
};

}  // namespace velden
