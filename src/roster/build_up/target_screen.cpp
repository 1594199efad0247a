#include "roster/build_up/target_screen.h"

#include "frame/screens/sub_screen.h"
#include "roster/build_up/select/step_screen.h"
#include "sound/se.h"
#include "state/roster/owned.h"
#include "state/roster/party_records.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(BuildupTargetScreen, "BuildupTavrinSelectController")

TaskOf<bool> BuildupTargetScreen::Open(Ptr<GameObject> opener, Ref<RiderInfo> rider) {
  SubScreen<BuildupTargetScreen> targets(PREFAB, {.opener = opener});
  targets->Init(rider);
  co_return co_await targets.Result();
}

void BuildupTargetScreen::Init(const Ref<RiderInfo>& rider) {
  BeginSetup();
  _tavrinPanel->ExcludesCityBless = _tavrinPanel->ExcludesAccessories = true;
  _tavrinPanel->MayRenameTavrin = true;
  OnClick(_riderThumbnail->GetButton(), &BuildupTargetScreen::OnRiderThumbnailClicked);
  OnClick(_okButton, &BuildupTargetScreen::OnOkButtonClicked);
  SetWayBack([this] { Close(*result); });
  StartTask(Load(rider));
}

Task BuildupTargetScreen::Load(Ref<RiderInfo> rider) {
  co_await OpenSlots(rider, {.guide = "強化・限界突破するライダー・タヴリンを選択してください"});
  EndSetup();
  using enum EnumTutorialStep;
  if (IsAtTutorialStep(LEVEL_UP_SCENE) || IsAtTutorialStep(LEVEL_UP_RIDER) || IsAtTutorialStep(LEVEL_UP_TAVRIN))
    GuideToRider();
  if (IsAtTutorialStep(TAVRIN_EGG_HATCH)) GuideToEggs(3);
  if (!IsInTutorial()) SelectRider();  // the one whom the player has just chosen in the list
}

void BuildupTargetScreen::GuideToRider() {
  StartTutorial(3, {[this] { OnRiderThumbnailClicked(); }, [this] { OnOkButtonClicked(); }});
}

void BuildupTargetScreen::GuideToEggs(int guide) {
  StartTutorial(guide, {[this] { OnTagThumbnailClicked(1); }});
}

// ---- the choice

void BuildupTargetScreen::SelectNothing() {
  Select(-1);
  _isRiderSelected = false;
  _okButton->interactable = false;
  _riderThumbnail->SetFocus(/*focus=*/false, /*multi=*/false);
  ShowRiderPanel(/*isShown=*/true);
}

void BuildupTargetScreen::ShowRiderPanel(bool isShown) const {
  _riderPanel->gameObject().SetActive(isShown);
  _tavrinPanel->gameObject().SetActive(!isShown);
  if (isShown) _riderPanel->Set(_riderInfo, nullptr);
}

void BuildupTargetScreen::OnRiderThumbnailClicked() {
  if (_mode == MODE::STABLE || _isRiderSelected || IsLoading()) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SelectRider();
}

void BuildupTargetScreen::SelectRider() {
  SelectNothing();
  _isRiderSelected = true;
  _okButton->interactable = true;
  _riderThumbnail->SetFocus(/*focus=*/true, /*multi=*/false);
}

void BuildupTargetScreen::OnTagThumbnailClicked(int index) {
  if (index == _selectedIndex || !_nextScreen.IsOver()) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SelectNothing();
  Ref<TavrinInfo> tavrin = _tavrinList[index];
  if (IsBlank(*tavrin)) {
    _nextScreen = StartTask(FillSlot(tavrin->SlotNo));
    return;
  }
  Select(index);
  _okButton->interactable = true;
  ShowRiderPanel(/*isShown=*/false);
  auto tag = PartyRecords::CreatePartyTagInfo(0, _riderInfo, tavrin);
  _tavrinPanel->Set(tag, tag);
}

// ---- the screens that it leads to

Task BuildupTargetScreen::FillSlot(std::uint32_t slotNo) {
  co_await OpenStableFor(slotNo).IgnoringResult();
  if (IsAtTutorialStep(EnumTutorialStep::TAVRIN_EGG_HATCH)) GuideToEggs(3);
}

void BuildupTargetScreen::OnOkButtonClicked() {
  if (_mode == MODE::STABLE || (!_isRiderSelected && _selectedIndex < 0) || !_nextScreen.IsOver()) return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  _okButton->interactable = false;
  _nextScreen = StartTask(OpenSteps(_isRiderSelected ? nullptr : _tavrinList[_selectedIndex]));
}

Task BuildupTargetScreen::OpenSteps(Ref<TavrinInfo> tavrin) {
  using Steps = BuildupStepScreen;
  bool isRaised = co_await Steps::Open(&gameObject(), _riderInfo, tavrin, BuildupType::LEVELUP);

  if (isRaised) {
    *result = true;
    if (Ref<RiderInfo> owned = Owned::Rider(_riderInfo->Rider)) _riderInfo = owned;
    RefreshSlots();
  }
  IsInTutorial() ? SelectNothing() : SelectRider();
  if (isRaised && IsAtTutorialStep(EnumTutorialStep::LEVEL_UP_RIDER)) GuideToEggs(5);
}

}  // namespace velden
