#include "roster/views/sorting/tavrin_filter_bar.h"

#include "frame/screens/sub_screen.h"
#include "master/tavrins/tavrins.h"
#include "roster/views/sorting/tavrin_filter_modal.h"
#include "state/roster/roster_texts.h"

namespace velden {

VELDEN_COMPONENT(TavrinFilterBar)

void TavrinFilterBar::Bind(const SortAndFilter& list, Action<> redraw, GameObject& rows) {
  _list = &list;
  _rows = rows.Get<RecyclingList>();
  _redraw = std::move(redraw);
  ShowFilter();
}

Task TavrinFilterBar::OnTavrinFilterButtonClicked() {
  if (!_list) co_return;
  SubScreen<TavrinFilterModal> modal(TavrinFilterModal::PREFAB);
  modal->Init(_list->GetTavrinFilter());
  auto chosen = co_await modal.Result();
  if (!chosen) co_return;
  _list->SaveTavrinFilter(*chosen);
  ShowFilter();
  if (_rows) _rows->ScrollToStart();
  _redraw();
}

void TavrinFilterBar::ShowFilter() const {
  Ref<TavrinInfo> tavrin = _list->GetTavrinFilter();
  auto category = tavrin ? MasterTavrinCategory::Instance().Find(tavrin->MasterTavrinCategoryId) : nullptr;
  _tavrinFilterText->text = "OFF";
  if (category)
    _tavrinFilterText->text =
        Format("★{0} {1}", tavrin->Rarity, RosterTexts::GetTavrinName(category->DisplayName, category->Epithet, ""));
  _tavrinFilterTitleText->color = category ? SortBar::FilterOnColor : SortBar::FilterOffColor;
  _tavrinFilterText->color = _tavrinFilterTitleText->color;
}

}  // namespace velden
