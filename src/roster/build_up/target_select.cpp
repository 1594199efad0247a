#include "roster/build_up/target_select.h"

#include "frame/screens/sub_screen.h"
#include "roster/build_up/select/step_select.h"
#include "sound/se.h"
#include "state/roster/owned.h"
#include "state/roster/party_records.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(BuildupTavrinSelectController)

TaskOf<bool> BuildupTavrinSelectController::Open(Ptr<GameObject> opener, Ref<RiderInfo> rider) {
  SubScreen<BuildupTavrinSelectController> targets(PREFAB, {.opener = opener});
  targets->Init(rider);
  co_return co_await targets.Result();
}

void BuildupTavrinSelectController::Init(const Ref<RiderInfo>& rider) {
  BeginSetup();
  _tavrinInfoController->ExcludesCityBless = _tavrinInfoController->ExcludesAccessories = true;
  _tavrinInfoController->MayRenameTavrin = true;
  OnClick(_riderThumbnailController->GetButton(), &BuildupTavrinSelectController::OnRiderThumbnailClicked);
  OnClick(_okButton, &BuildupTavrinSelectController::OnOkButtonClicked);
  SetWayBack([this] { Close(*result); });
  StartTask(Load(rider));
}

Task BuildupTavrinSelectController::Load(Ref<RiderInfo> rider) {
  co_await OpenSlots(rider, {.guide = "強化・限界突破するライダー・タヴリンを選択してください"});
  EndSetup();
  using enum EnumTutorialStep;
  if (IsAtTutorialStep(LEVEL_UP_SCENE) || IsAtTutorialStep(LEVEL_UP_RIDER) || IsAtTutorialStep(LEVEL_UP_TAVRIN))
    GuideToRider();
  if (IsAtTutorialStep(TAVRIN_EGG_HATCH)) GuideToEggs(3);
  if (!IsInTutorial()) SelectRider();  // whom the player has just chosen in the list
}

void BuildupTavrinSelectController::GuideToRider() {
  StartTutorial(3, {[this] { OnRiderThumbnailClicked(); }, [this] { OnOkButtonClicked(); }});
}

void BuildupTavrinSelectController::GuideToEggs(int guide) {
  StartTutorial(guide, {[this] { OnTagThumbnailClicked(1); }});
}

// ---- the choice

void BuildupTavrinSelectController::SelectNothing() {
  Select(-1);
  _isRiderSelected = false;
  _okButton->interactable = false;
  _riderThumbnailController->SetFocus(/*focus=*/false, /*multi=*/false);
  ShowRiderPanel(true);
}

void BuildupTavrinSelectController::ShowRiderPanel(bool isShown) const {
  _riderInfoController->gameObject().SetActive(isShown);
  _tavrinInfoController->gameObject().SetActive(!isShown);
  if (isShown) _riderInfoController->Set(_riderInfo, nullptr);
}

void BuildupTavrinSelectController::OnRiderThumbnailClicked() {
  if (_mode == MODE::STABLE || _isRiderSelected || IsLoading()) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SelectRider();
}

void BuildupTavrinSelectController::SelectRider() {
  SelectNothing();
  _isRiderSelected = true;
  _okButton->interactable = true;
  _riderThumbnailController->SetFocus(/*focus=*/true, /*multi=*/false);
}

void BuildupTavrinSelectController::OnTagThumbnailClicked(int index) {
  if (index == _selectIndex || !_nextScreen.IsOver()) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SelectNothing();
  Ref<TavrinInfo> tavrin = _tavrinList[index];
  if (IsBlank(*tavrin)) {
    _nextScreen = StartTask(FillSlot(tavrin->SlotNo));
    return;
  }
  Select(index);
  _okButton->interactable = true;
  ShowRiderPanel(false);
  auto tag = PartyRecords::CreatePartyTagInfo(0, _riderInfo, tavrin);
  _tavrinInfoController->Set(tag, tag);
}

// ---- the screens that it leads to

Task BuildupTavrinSelectController::FillSlot(std::uint32_t slotNo) {
  co_await OpenStableFor(slotNo).IgnoringResult();
  if (IsAtTutorialStep(EnumTutorialStep::TAVRIN_EGG_HATCH)) GuideToEggs(3);
}

void BuildupTavrinSelectController::OnOkButtonClicked() {
  if (_mode == MODE::STABLE || (!_isRiderSelected && _selectIndex < 0) || !_nextScreen.IsOver()) return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  _okButton->interactable = false;
  _nextScreen = StartTask(OpenSteps(_isRiderSelected ? nullptr : _tavrinList[_selectIndex]));
}

Task BuildupTavrinSelectController::OpenSteps(Ref<TavrinInfo> tavrin) {
  using Steps = BuildupBreedLevelBreakSelectController;
  bool isRaised = co_await Steps::Open(&gameObject(), _riderInfo, tavrin, BuildupBreedType::LEVELUP);

  if (isRaised) {
    *result = true;
    if (Ref<RiderInfo> owned = Owned::Rider(_riderInfo->Rider)) _riderInfo = owned;
    RefreshSlots();
  }
  IsInTutorial() ? SelectNothing() : SelectRider();
  if (isRaised && IsAtTutorialStep(EnumTutorialStep::LEVEL_UP_RIDER)) GuideToEggs(5);
}

}  // namespace velden
