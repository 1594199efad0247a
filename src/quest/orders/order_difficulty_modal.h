// Shows how hard today's orders are, and lets the player choose for the next ones.
#pragma once
#include "engine/ui/input/toggle.h"
#include "frame/screens/modal.h"
#include "state/quest/quest_order.h"

namespace velden {

class QuestOrderDifficultyModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/CommonMenu/Prefab/QuestOrderDifficultyModal";
  void Open();

 private:
  static constexpr int DifficultyCount = 3;
  void Select(EnumQuestOrderDifficulty difficulty);
  Task ChangeDifficulty();

  PartList<Toggle> _todayToggles{this, "_todayToggle", DifficultyCount},
      _nextToggles{this, "_nextToggle", DifficultyCount};
  Part<GameObject> _explanationText{this, "_explanationText"};
  Part<Button> _saveButton{this, "_saveButton"};
  EnumQuestOrderDifficulty _selected{};
};

}  // namespace velden
