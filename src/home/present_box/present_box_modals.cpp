#include "home/present_box/present_box_modals.h"

#include "api/box/presents.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(PresentsReceivedModal, "PresentBoxGetModalController")
VELDEN_COMPONENT(PresentsRefusedModal, "PresentBoxCantGetModalController")

void PresentsReceivedModal::Open(const OutputBoxPresentListOpen& received) {
  constexpr float TallestList = 1000;
  _headerText->text =
      received.LeftSomeBehind
          ? "以下のプレゼントを受け取りました。\n所持数上限のため、一部プレゼントを受け取れませんでした。"
          : "以下のプレゼントを受け取りました。";
  _list->Set(PresentBoxCommon::PresentsOf(received), PRESENT_TAB_TYPE::HISTORY);
  _list->Get<LayoutElement>()->preferredHeight = std::min(_list->HeightOfRows(), TallestList);
  PlaySe(Se::SND_SYSTEM_RECEIVE);
  ModalOpen();
}

void PresentsRefusedModal::Open() {
  _headerText->text = "所持数上限のため、\nプレゼントを受け取ることが\n出来ませんでした。";
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  ModalOpen();
}

}  // namespace velden
