// Asks whether to hatch one egg for a rider. Open it as a SubScreen.
#pragma once
#include <optional>

#include "engine/ui/text_element.h"
#include "frame/input/input_locks.h"
#include "frame/screens/modal.h"
#include "roster/thumbnails/egg_thumbnail.h"
#include "state/roster/roster.h"

namespace velden {

class HatchingQuestionModal : public ModalWindow {
 public:
  static constexpr auto PREFAB = "UI/Party/Prefab/PartyEggBirthModal";
  Ref<bool> result = New<bool>(false);  // true if the player agreed

  void Open(const TavrinInfo& info, std::uint32_t eggsHeld);  // the tavrin that would hatch, and the eggs that are held
  void Initialize() override;

 private:
  void OnYesButtonClicked();

  Part<TextElement> _titleText{this, "_titleText"}, _mainText{this, "_mainText"}, _numText{this, "_numText"};
  Part<EggThumbnail> _eggThumbnail{this, "_eggThumbnailController"};
  Part<Button> _yesButton{this, "_yesButton"};
  std::optional<TouchBlock> _closing;
};

}  // namespace velden
