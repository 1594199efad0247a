// Tells which quests unlock a chapter's difficulty. If the chapter doesn't have this difficulty, tells where it begins.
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
