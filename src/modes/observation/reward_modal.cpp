#include "modes/observation/reward_modal.h"

#include "engine/ui/layout.h"
#include "frame/screens/sub_screen.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(ObservationRewardModal)

void ObservationRewardModal::Open(const ObservationFinds& finds) {
  constexpr float LineHeight = ObservationRewardList::ThumbnailSize + 14, MostLinesSeen = 4.5f;
  auto listed = List<ObservationReward>::Empty();
  for (auto& item : finds.items)
    if (item) listed.Add({static_cast<EnumItemType>(item->ItemType), item->ItemId, item->Amount, /*IsReceived=*/true});
  _rewardList->Set(listed);
  float lines = std::clamp<float>(_rewardList->LineCount(), 1, MostLinesSeen);
  _rewardList->gameObject().GetOrAdd<LayoutElement>()->preferredHeight = LineHeight * lines;
  _overflowNote->SetActive(finds.overflows);
  ModalOpen();
}

void ObservationRewardModal::CloseByButton() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  ModalClose();
}

Task ShowObservationFinds(ObservationFinds finds) {
  SubScreen<ObservationRewardModal> modal(ObservationRewardModal::PREFAB);
  modal->Open(finds);
  co_await modal.Closed();
}

}  // namespace velden
