#include "roster/build_up/select/rider_screen.h"

#include "basics/id.h"
#include "frame/screens/tutorial_overlay.h"
#include "frame/tutorial/help_pages.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/system/tutorial.h"
#include "roster/build_up/ladder/ladders.h"
#include "roster/build_up/select/step_screen.h"
#include "roster/build_up/target_screen.h"
#include "sound/se.h"
#include "state/roster/growth_rules.h"
#include "state/roster/owned.h"

namespace velden {

VELDEN_COMPONENT(BuildupRiderScreen, "BuildupRiderListController")

namespace {
using PotentialMark = RiderThumbnailList::PotentialMark;
constexpr auto TrustOperation = EnumTutorialForcedOperation::TRUST_LEVEL_UP;
}  // namespace

void BuildupRiderScreen::Open(BuildupType type, const String& riderId, bool isFromOtherScene) {
  using enum SortedRiders::Use;
  _type = type;
  _riderToChoose = riderId;
  _isFromOtherScene = isFromOtherScene;
  _isTrustTutorial = _type == BuildupType::TRUST && IsFirstGiftDue();
  _riderThumbnailList->SetMarksPartyMembers(true);
  if (!_isFromOtherScene) SetWayBack([this] { Close(/*isUpdated=*/false); });
  switch (_type) {
    case BuildupType::TRUST:
      _helpButton->gameObject().SetActive(true);
      OnClick(_helpButton, [] {
        PlaySe(Se::SND_SYSTEM_CURSOR);
        HelpPages::Show(EnumTutorialFirstViewScene::TRUST_LEVEL_UP);
      });
      return ShowList({TRUST, "信頼度アップ", "信頼度をアップするライダーを選択してください", !_isTrustTutorial});
    case BuildupType::TRUE_LIMIT_BREAK:
      return ShowList({BUILD_UP, "真・限界突破", "真・限界突破するライダーを選択してください"});
    case BuildupType::POTENTIAL:
      SetUpPotential();
      return ShowList({POTENTIAL, "潜在能力開花", ""});
    default:
      return ShowList({BUILD_UP, "強化・限界突破", "強化・限界突破するライダーを選択してください"});
  }
}

void BuildupRiderScreen::SetUpPotential() {
  _riderThumbnailList->PotentialMarks = PotentialMark::BY_OWN_SCALES;
  _guideText->gameObject().parent()->SetActive(false);  // hides its plate too
  _ownScalesGuide->SetActive(true);
  _potentialMarksButton->gameObject().SetActive(true);
  _potentialPanel->gameObject().SetActive(true);
  _riderPanel->gameObject().SetActive(false);
  OnClick(_potentialMarksButton, [this] { SwapPotentialMarks(); });
}

void BuildupRiderScreen::SwapPotentialMarks() const {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  bool countsCommonScales = _riderThumbnailList->PotentialMarks == PotentialMark::BY_OWN_SCALES;
  _riderThumbnailList->ShowPotentialMarks(countsCommonScales ? PotentialMark::BY_ALL_SCALES
                                                             : PotentialMark::BY_OWN_SCALES);
  _ownScalesGuide->SetActive(!countsCommonScales);
  _allScalesGuide->SetActive(countsCommonScales);
}

List<Ref<RiderInfo>> BuildupRiderScreen::RidersToList() const {
  if (_type == BuildupType::TRUST) return SortedRiders::FirstOfEachCategory();
  auto riders = RiderListScreen::RidersToList();
  if (_type == BuildupType::TRUE_LIMIT_BREAK)
    riders.RemoveAll([](auto& rider) { return !GrowthRules::HasRiderTrueBreaks(rider->Rider); });
  return riders;
}

void BuildupRiderScreen::ShowRider(const Ref<RiderInfo>& info, const Ref<RiderInfo>& compared) const {
  if (_type == BuildupType::POTENTIAL)
    _potentialPanel->Set(info);
  else if (_type == BuildupType::TRUST)
    _riderPanel->SetTrust(info);
  else
    RiderListScreen::ShowRider(info, compared);
}

void BuildupRiderScreen::FillGrid() {
  if (_type == BuildupType::TRUST)
    _riderThumbnailList->SetCategoryRiderList(_riderList, _selectedIndex);
  else
    _riderThumbnailList->SetRiderList(_riderList, _selectedIndex, NoId, _type == BuildupType::POTENTIAL);
}

void BuildupRiderScreen::OnListShown() {
  if (_isTrustTutorial)
    StartTask(StartTrustLevelUpTutorial());
  else
    StartTutorialOfStep();
  if (int index = IndexOfRider(_riderToChoose); index >= 0) {
    Select(index, nullptr);
    OnOkButtonClicked();
  }
}

void BuildupRiderScreen::StartTutorialOfStep() {
  using enum EnumTutorialStep;
  for (auto step : {LEVEL_UP_SCENE, LEVEL_UP_RIDER, TAVRIN_EGG_HATCH, LEVEL_UP_TAVRIN})
    if (IsAtTutorialStep(step)) StartTutorial(2, {[this] { OnThumbnailClicked(1); }, [this] { OnOkButtonClicked(); }});
}

// Leads the player up to the first gift. BuildupStepScreen starts the second part when it has been given; in
// between, the player may leave.
Task BuildupRiderScreen::StartTrustLevelUpTutorial() {
  _riderThumbnailList->SetScrollEnabled(false);
  auto tutorial = TutorialManager::Instance();
  if (!tutorial->HasOverlay()) StartTask(TutorialOverlay::Load(/*alsoAfterTutorial=*/true));
  co_await tutorial->StartOperationGuide(static_cast<std::uint32_t>(TrustOperation), 1);
  _riderThumbnailList->SetScrollEnabled(true);
}

// ---- going on

Task BuildupRiderScreen::Decide(Ref<RiderInfo> rider) { RefreshList(co_await OpenSteps(rider)); }

TaskOf<bool> BuildupRiderScreen::OpenSteps(Ref<RiderInfo> rider) {
  if (_type == BuildupType::LEVELUP) return BuildupTargetScreen::Open(&gameObject(), rider);
  return BuildupStepScreen::Open(&gameObject(), rider, /*tavrin=*/nullptr, _type, _isFromOtherScene);
}

// A refresh may have replaced the riders, and the one who was raised may have another place in the sorted list.
void BuildupRiderScreen::RefreshList(bool isRaised) {
  _riders->Set(RidersToList());
  if (isRaised && _type != BuildupType::POTENTIAL) ApplySortAndFilter();
  for (auto& listed : _riderList)
    if (Ref<RiderInfo> owned = Owned::Rider(listed->Rider)) listed = owned;
  ShowRider(SelectedRider(), nullptr);
  ShowRiders();
  _riderThumbnailList->ScrollTo(_selectedIndex);
}

}  // namespace velden
