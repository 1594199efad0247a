// The base of the modals that list party skills as cards. The list appears, and touches count, once it has opened.
#pragma once
#include <optional>

#include "engine/ui/text_element.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/modal.h"

namespace velden {

class PartySkillCardsModal : public ModalWindow {
 public:
  void OnModalOpenAction() override;

 protected:
  void OpenWith(const String& header, GameObject& list);

 private:
  Part<TextElement> _titleText{this, "_titleText"};
  Ptr<GameObject> _list;
  std::optional<LoadingHold> _opening;
};

}  // namespace velden
