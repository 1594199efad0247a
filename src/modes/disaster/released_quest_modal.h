// Announces the quests of the disaster that can be played for the first time.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/screens/modal.h"

namespace velden {

class ReleasedQuestModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/DodevoDidivaDisaster/Prefab/ReleasedQuestModal";
  void Open(const List<String>& questIds);

 private:
  Part<TextElement> _modalText{this, "_modalText"};
};

}  // namespace velden
