#include "players/emblems/emblem_get_modal.h"

#include "engine/ui/layout.h"
#include "frame/scenes/scene_opening.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(EmblemGetModalController)

void EmblemGetModalController::Set(const List<Ref<CommonBoxEmblem>>& list, Action<> closeAction) {
  constexpr float TallestList = 760;
  _closeAction = std::move(closeAction);
  std::vector<CommonEmblemInfo> rows;
  for (auto& emblem : list) rows.push_back(EmblemVerticalViewController::RowOf(emblem));
  _verticalController->Set(rows);
  _verticalController->Get<LayoutElement>()->preferredHeight =
      std::min(_verticalController->HeightOfRows(), TallestList);
  SetUsualCloseAction();
  OnClick(_goEmblemBtn, &EmblemGetModalController::GoToEmblemList);
  ModalOpen();
}

void EmblemGetModalController::GoToEmblemList() {
  PlaySe(Se::SND_SYSTEM_KETTEI);
  LoadScene(this, SceneName::Menu, {.page = ScenePage::MENU_EMBLEMS, .isInHistory = true});
}

void EmblemGetModalController::OnModalCloseAction() {
  VeldenModalBaseController::OnModalCloseAction();
  if (_closeAction) _closeAction();
}

}  // namespace velden
