#include "frame/kit/pager.h"

#include "engine/objects/templates.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(Pager)

void Pager::Created() {
  constexpr auto StepSound = Se::SND_SYSTEM_CURSOR, LeapSound = Se::SND_SYSTEM_RESET;
  OnClick(_firstButton, [this] { Turn(LeapSound, 1); });
  OnClick(_previousButton, [this] { Turn(StepSound, _page - 1); });
  OnClick(_nextButton, [this] { Turn(StepSound, _page + 1); });
  OnClick(_lastButton, [this] { Turn(LeapSound, _lastPage); });
  Show(_page, _lastPage);
}

void Pager::Turn(std::int32_t se, std::uint32_t page) {
  PlaySe(se);
  onTurn.Invoke(page);
}

void Pager::Show(std::uint32_t page, std::uint32_t lastPage) {
  _lastPage = std::max(lastPage, 1u);
  _page = std::clamp(page, 1u, _lastPage);
  _currentPageText->text = ToText(_page);
  _lastPageText->text = ToText(_lastPage);
  _firstButton->interactable = _previousButton->interactable = _page > 1;
  _nextButton->interactable = _lastButton->interactable = _page < _lastPage;
}

}  // namespace velden
