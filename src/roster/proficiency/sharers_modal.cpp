#include "roster/proficiency/sharers_modal.h"

#include "master/tavrins/tavrins.h"
#include "roster/thumbnails/tavrin_thumbnail.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(ProficiencySharersGrid, "TavrinProficiencyTavrinThumbVerticalViewController")
VELDEN_COMPONENT(ProficiencySharersModal, "CanvasTavrinProficiencyModalController")

void ProficiencySharersGrid::SetEntries(const List<String>& categoryIds) {
  _categoryIds = categoryIds;
  Refill(categoryIds.Count());
}

void ProficiencySharersGrid::ShowThumbnail(ThumbnailBase& thumbnail, std::int32_t index) {
  auto category = MasterTavrinCategory::Instance().Get(_categoryIds[index]);
  static_cast<TavrinThumbnail&>(thumbnail).SetCategory(category);
  thumbnail.SetHasNoDetails(true);
}

void ProficiencySharersModal::ShowKinds(const List<String>& categoryIds) {
  _list->SetEntries(categoryIds);
  SetUsualCloseAction();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

}  // namespace velden
