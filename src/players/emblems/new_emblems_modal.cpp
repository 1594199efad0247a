#include "players/emblems/new_emblems_modal.h"

#include "engine/ui/layout.h"
#include "frame/scenes/scene_opening.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(NewEmblemsModal, "EmblemGetModalController")

void NewEmblemsModal::Open(const List<Ref<CommonBoxEmblem>>& list) {
  constexpr float TallestList = 760;
  std::vector<EmblemEntry> rows;
  for (auto& emblem : list) rows.push_back(EmblemList::RowOf(emblem));
  _list->Set(rows);
  _list->Get<LayoutElement>()->preferredHeight = std::min(_list->HeightOfRows(), TallestList);
  SetUsualCloseAction();
  OnClick(_emblemListButton, &NewEmblemsModal::GoToEmblemList);
  PlaySe(Se::SND_SYSTEM_LB_CONTENT_INFO);
  ModalOpen();
}

void NewEmblemsModal::GoToEmblemList() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  LoadScene(this, SceneName::Menu, {.page = ScenePage::MENU_EMBLEMS, .isInHistory = true});
}

}  // namespace velden
