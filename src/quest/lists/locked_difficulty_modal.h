// Tells which quests release a locked difficulty of a chapter, or where the difficulty begins if that one has none.
#pragma once
#include "frame/screens/modal.h"

namespace velden {

enum class EnumQuestDifficulty : std::int32_t;

class LockedDifficultyModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/QuestCommon/Prefab/QuestReleaseModal";

  void Open(const String& chapterId, EnumQuestDifficulty difficulty);

 private:
  Part<TextElement> _titleText{this, "_titleText"}, _mainText{this, "_mainText"};
};

}  // namespace velden
