#include "roster/profiles/profile_frame.h"

#include "frame/menu/way_out.h"
#include "frame/screens/open_list.h"
#include "sound/se.h"

namespace velden {

void ProfileFrame::OpenFrame() {
  OpenEntry& entry = OpenList::EntryOf(gameObject());
  entry.header = false;
  entry.back = [this] { OnBackButtonClicked(); };
}

void ProfileFrame::CloseFrame() {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  gameObject().Destroy();
}

void ProfileFrame::ShowWaysBack(bool isShown) const {
  Get<WayOut>()->SetEnabled(isShown);
  OpenList::EntryOf(gameObject()).footer = isShown ? std::nullopt : std::optional(false);
}

void ProfileFrame::SetPagingInteractable(bool isInteractable) const {
  _leftButton->interactable = isInteractable;
  _rightButton->interactable = isInteractable;
}

void ProfileFrame::StepIndex(std::int32_t step, std::int32_t count) {
  _index += step;
  if (_index < 0) _index = count - 1;
  if (_index >= count) _index = 0;
}

}  // namespace velden
