#include "roster/stable/hatching_question_modal.h"

#include "engine/objects/templates.h"
#include "master/riders/riders.h"
#include "sound/se.h"
#include "state/roster/roster_texts.h"

namespace velden {

VELDEN_COMPONENT(HatchingQuestionModal, "PartyEggBirthModalController")

void HatchingQuestionModal::Initialize() {
  OnClick(_yesButton, &HatchingQuestionModal::OnYesButtonClicked);
  SetUsualCloseAction();
}

void HatchingQuestionModal::Open(const TavrinInfo& info, std::uint32_t eggsHeld) {
  _eggThumbnail->Set(info.Tavrin, info.MasterTavrinCategoryId, info.Rarity, 0, {.showsAmount = true});
  _eggThumbnail->EnableLongPress(false);
  _numText->text = Format("所持数：{0}", eggsHeld);

  bool isCalled = EggThumbnail::IsWhistle(info.MasterTavrinCategoryId);
  if (isCalled) _titleText->text = "呼び笛";
  String text = isCalled ? "呼び寄せますか？\n呼び笛を1つ使います。" : "孵化させますか？";
  if (auto rider = MasterRiderCategory::Instance().Get(info.MasterRiderCategoryId))
    text = RosterTexts::GetRiderName(rider->DisplayName, rider->Epithet) + "の\nタヴリンとして" + text;
  else
    Log::Error("not found riderCategory Data !!!");
  _mainText->text = text;
  ModalOpen();
}

void HatchingQuestionModal::OnYesButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  *result = true;
  _closing.emplace();
  ModalClose();
}

}  // namespace velden
