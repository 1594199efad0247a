#include "roster/party/pickers/rider_picker.h"

#include "api/tutorial/tutorial_twin.h"
#include "frame/popups/loading_disp.h"
#include "frame/screens/sub_screen.h"
#include "frame/screens/tutorial_overlay.h"
#include "frame/tutorial/first_view.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/system/tutorial.h"
#include "roster/build_up/select/step_select.h"
#include "roster/build_up/target_select.h"
#include "roster/party/pickers/tavrin_picker.h"
#include "roster/thumbnails/id_lists.h"
#include "sound/se.h"
#include "state/roster/growth_rules.h"
#include "state/roster/owned.h"
#include "state/roster/roster_actions.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(PartyRiderListController)

namespace {

using SelectMode = PartyRiderListController::SelectMode;
using PotentialMark = RiderThumbnailListController::POTENTIAL_DISP_TYPE;
constexpr auto TrustOperation = EnumTutorialForcedOperation::TRUST_LEVEL_UP;

struct RiderPickerMode {
  SortedRiders::Use use;
  const char* title;
  const char* guide;
};
const RiderPickerMode& TraitsOf(SelectMode mode) {
  using enum SortedRiders::Use;
  static constexpr RiderPickerMode Modes[] = {
      {PARTY, "ライダー選択", "タッグを組むライダーを選択してください"},
      {BUILD_UP, "強化・限界突破", "強化・限界突破するライダーを選択してください"},
      {TRUST, "信頼度アップ", "信頼度をアップするライダーを選択してください"},
      {BUILD_UP, "真・限界突破", "真・限界突破するライダーを選択してください"},
      {POTENTIAL, "潜在能力開花", ""},
      {PARTY, "ライダー選択", "タッグを組むライダーを選択してください"},
      {HOME_TAG, "ホームタッグ変更", "ホーム画面に表示するライダーを選択してください"}};
  return Modes[static_cast<int>(mode)];
}

}  // namespace

void PartyRiderListController::Setup() {
  BeginSetup();
  if (Mode != SelectMode::PARTY_EDIT) TowerId = "";
  _isTrustTutorial = Mode == SelectMode::BUILDUP_TRUST && !HasCompleted(TrustOperation);
  SetupGuides();
  SetupGrid();
  SetupFilterAndSort();
  int current = IndexOfRider(CurrentRiderId);
  _startupRider = current < 0 ? nullptr : _riderList[current];
  UpdateRiderInfoDisp(_startupRider, nullptr);
  StartTask(Load());
}

void PartyRiderListController::SetupGuides() {
  bool isPotential = Mode == SelectMode::BUILDUP_POTENTIAL;
  _titleText->text = TraitsOf(Mode).title;
  _guidText->text = TraitsOf(Mode).guide;
  _guidText->gameObject().parent()->SetActive(!isPotential);  // with its plate
  _potentialGuide1->SetActive(isPotential);
  _potentialGuide2->SetActive(false);
  _potentialDispChangeButton->gameObject().SetActive(isPotential);
  _potentialInfoController->gameObject().SetActive(isPotential);
  _riderInfoController->gameObject().SetActive(!isPotential);
  _riderInfoController->TowerId = TowerId;

  _helpButton->gameObject().SetActive(Mode == SelectMode::BUILDUP_TRUST);
  OnClick(_helpButton, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    ContentFirstViewTutorial::ContentViewTutorialExec(EnumTutorialFirstViewScene::TRUST_LEVEL_UP);
  });
}

void PartyRiderListController::SetupGrid() {
  auto& grid = *_riderThumbnailListController;
  grid.OnThumbnailClick = Guard(this, [this](int index) { OnThumbnailClicked(index); });
  grid.OnThumbnailLongPressEnd = grid.OnSideButtonCallback = grid.OnThumbnailClick;
  grid.SetSettingRiderList(SettingRiderList, RiderSettingText);
  grid.SetGrayscaleRiderList(GrayScaleRiderList);
  grid.SetDispEdit(IsBuildup());
  grid.PotentialDispType =
      Mode == SelectMode::BUILDUP_POTENTIAL ? PotentialMark::HAVE_RIDER_SCALE : PotentialMark::NONE;
  grid.TowerId = TowerId;
}

void PartyRiderListController::SetupFilterAndSort() {
  _riders.emplace(TraitsOf(Mode).use, TowerId);
  if (_isTrustTutorial) _riders->StopStoring(/*keepsChoice=*/false);
  _riders->Set(BaseList());
  _tavrinFilterBar->Bind(*_riders, [this] { OnSortOrFilterChanged(); });
  _sortBar->Bind(*_riders, [this] { OnSortOrFilterChanged(); });
}

List<Ref<RiderInfo>> PartyRiderListController::BaseList() const {
  if (Mode == SelectMode::BUILDUP_TRUST) return SortedRiders::FirstOfEachCategory();
  if (Mode == SelectMode::TAG_SELECT_HOME) return SortedRiders::RarestOfEachCategory();
  List<Ref<RiderInfo>> riders(VeldenManager::state->riderList.ToArray());
  if (Mode == SelectMode::BUILDUP_TRUE_LIMIT_BREAK)
    riders.RemoveAll([](auto& rider) { return !GrowthRules::IsRiderTrueLimitBreakTarget(rider->Rider); });
  return riders;
}

Task PartyRiderListController::Load() {
  LoadingHold loading;
  while (!_riderThumbnailListController->IsDone) co_await NextFrame();
  loading.Release();
  Init();
}

void PartyRiderListController::Init() {
  OnClick(_okButton, &PartyRiderListController::OnOkButtonClicked);
  OnClick(_potentialDispChangeButton, [this] { OnPotentialDispChangeButtonClicked(); });
  if (!IsShortCut) SetWayBack([this] { Close(/*isUpdated=*/false); });
  EndSetup();
  if (_isTrustTutorial)
    StartTrustLevelUpTutorial();
  else
    StartTutorialOfStep();

  if (int direct = IndexOfRider(std::exchange(RiderIdDirect, "なし")); direct >= 0) {
    Select(direct, nullptr);
    OnOkButtonClicked();
  }
  if (Mode == SelectMode::TAG_SELECT_HOME) {
    const String& favorite = VeldenManager::state->favoriteTag->RiderCategoryId;
    int index = _riderList.FindIndex([&](auto& rider) { return rider->MasterRiderCategoryId == favorite; });
    if (index >= 0) Select(index, nullptr);
    AdjustRiderListScroll(index);
  }
}

void PartyRiderListController::StartTutorialOfStep() {
  using enum EnumTutorialStep;
  constexpr std::pair<EnumTutorialStep, int> RiderOfStep[] = {
      {PARTY_EDIT_SCENE, 0}, {LEVEL_UP_SCENE, 1}, {LEVEL_UP_RIDER, 1}, {TAVRIN_EGG_HATCH, 1}, {LEVEL_UP_TAVRIN, 1}};
  for (auto [step, rider] : RiderOfStep)
    if (IsAtTutorialStep(step))
      StartTutorial({[this, index = rider] { OnThumbnailClicked(index); }, [this] { OnOkButtonClicked(); }});
}

void PartyRiderListController::StartTrustLevelUpTutorial() {
  _riderThumbnailListController->SetScrollEnable(false);
  auto tutorial = TutorialManager::Instance();
  if (!tutorial->ExistsTutorialController()) StartTask(TutorialOverlay::SetTutorialPrefab(/*tutorialNot=*/true));
  // The guide's second part follows the gift. Until then the player is free again, and may leave.
  auto letScroll = Guard(this, [this] {
    TutorialManager::Instance()->IsForceOperationRunning = false;
    _riderThumbnailListController->SetScrollEnable(true);
  });
  tutorial->StepProgress = 1;
  tutorial->StartStepProgressNotTutorial(static_cast<std::uint32_t>(TrustOperation), letScroll,
                                         /*isProgressUpdate=*/true);
}

// ---- the list

bool PartyRiderListController::IsBuildup() const {
  return Mode >= SelectMode::BUILDUP_BREED && Mode <= SelectMode::BUILDUP_POTENTIAL;
}

Ref<RiderInfo> PartyRiderListController::SelectedRider() const {
  if (_selectIndex < 0) return nullptr;
  Ref<RiderInfo> owned = Owned::Rider(_riderList[_selectIndex]->Rider);  // a refresh may have replaced the listed one
  return owned ? owned : _riderList[_selectIndex];
}

int PartyRiderListController::IndexOfRider(const String& riderId) const {
  return _riderList.FindIndex([&](auto& rider) { return rider->Rider == riderId; });
}

void PartyRiderListController::Select(int index, const Ref<RiderInfo>& baseInfo) {
  const String& id = _riderList[index]->Rider;
  _okButton->interactable =
      id == CurrentRiderId || (!IsListed(SettingRiderList, id) && !IsListed(GrayScaleRiderList, id));
  UpdateRiderInfoDisp(_riderList[index], baseInfo);
  _riderThumbnailListController->SetFocus(std::exchange(_selectIndex, index), false);
  _riderThumbnailListController->SetFocus(index, true);
}

// The selection follows its rider, and ends where he is no longer listed.
void PartyRiderListController::ApplyToSortAndFilter() {
  Ref<RiderInfo> selected = SelectedRider();
  _riderList = _riders->Shown();
  _selectIndex = selected ? IndexOfRider(selected->Rider) : -1;
  if (_selectIndex >= 0) return;
  _okButton->interactable = false;
  if (selected) UpdateRiderInfoDisp(nullptr, nullptr);
}

void PartyRiderListController::OnSortOrFilterChanged() {
  ApplyToSortAndFilter();
  UpdateRiderListDisp();
  AdjustRiderListScroll(_selectIndex);
}

void PartyRiderListController::UpdateRiderInfoDisp(const Ref<RiderInfo>& info, const Ref<RiderInfo>& baseInfo) const {
  if (Mode == SelectMode::BUILDUP_POTENTIAL)
    _potentialInfoController->Set(info);
  else if (Mode == SelectMode::BUILDUP_TRUST)
    _riderInfoController->SetTrust(info);
  else
    _riderInfoController->Set(info, baseInfo);
}

void PartyRiderListController::UpdateRiderListDisp() {
  auto& grid = *_riderThumbnailListController;
  grid.SetSortInfo(_riders->GetSortType());
  if (Mode == SelectMode::BUILDUP_TRUST || Mode == SelectMode::TAG_SELECT_HOME)
    grid.SetCategoryRiderList(_riderList, _selectIndex);
  else
    grid.SetRiderList(_riderList, _selectIndex, CurrentRiderId, Mode == SelectMode::BUILDUP_POTENTIAL);
}

void PartyRiderListController::AdjustRiderListScroll(int index) const {
  if (Mode == SelectMode::TAG_SELECT_HOME && index >= 0) _riderThumbnailListController->ScrollTo(index);
}

void PartyRiderListController::OnThumbnailClicked(int index) {
  if (index < 0 || index >= _riderList.Count() || index == _selectIndex) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  Select(index, _startupRider);
}

void PartyRiderListController::OnPotentialDispChangeButtonClicked() const {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  bool countsCommonScales = _riderThumbnailListController->PotentialDispType == PotentialMark::HAVE_RIDER_SCALE;
  _riderThumbnailListController->ChangePotentialDisp(countsCommonScales ? PotentialMark::HAVE_SCALE
                                                                        : PotentialMark::HAVE_RIDER_SCALE);
  _potentialGuide1->SetActive(!countsCommonScales);
  _potentialGuide2->SetActive(countsCommonScales);
}

// ---- going on

void PartyRiderListController::OnOkButtonClicked() {
  Ref<RiderInfo> rider = SelectedRider();
  if (!rider || !_decision.IsOver()) return;
  PlaySe(Se::SND_SYSTEM_KETTEI);
  if (IsBuildup())
    _decision = StartTask(OpenBuildup(rider));
  else if (rider->Rider != CurrentRiderId || Mode == SelectMode::TAG_SELECT_HOME)
    _decision = StartTask(GenerateTavrinSelect(rider));
  else if (Mode == SelectMode::PARTY_EDIT)
    _decision = StartTask(EmptyTag());
  else if (SelectCallback)
    SelectCallback(PartySetNo, TagOrder, nullptr, nullptr, this, Guard(this, [this] { Close(/*isUpdated=*/true); }));
  else
    Close(/*isUpdated=*/true);
}

Task PartyRiderListController::EmptyTag() {
  LoadingHold loading;
  co_await RosterActions::ChangeTag(this, PartyType, PartySetNo, TagOrder, "なし", "なし");
  Close(/*isUpdated=*/true);
}

Task PartyRiderListController::GenerateTavrinSelect(Ref<RiderInfo> rider) {
  using Menu = PartyTavrinListController::MENU_TYPE;
  auto updated = New<bool>(false);
  SubScreen<PartyTavrinListController> picker(PartyTavrinListController::PREFAB, {.opener = &gameObject()});
  picker->PartyType = PartyType;
  picker->PartySetNo = PartySetNo;
  picker->TagOrder = TagOrder;
  picker->TowerId = TowerId;
  picker->SelectedRiderInfo = rider;
  picker->OnDestroyAction = [updated](bool isUpdated) { *updated = isUpdated; };
  if (Mode != SelectMode::PARTY_EDIT) {
    bool isForHome = Mode == SelectMode::TAG_SELECT_HOME;
    picker->MenuType = isForHome ? Menu::HOME_TAG : Menu::GENERAL;
    picker->SelectCallback = isForHome ? HomeTagSelectCallback : SelectCallback;
  }
  co_await picker.Closed();
  OnNextScreenFinishAction(*updated);
}

Task PartyRiderListController::OpenBuildup(Ref<RiderInfo> rider) {
  auto updated = New<bool>(false);
  auto onFinish = [updated](bool isUpdated) { *updated = isUpdated; };
  if (Mode == SelectMode::BUILDUP_BREED) {
    SubScreen<BuildupTavrinSelectController> targets(BuildupTavrinSelectController::PREFAB, {.opener = &gameObject()});
    targets->OnFinishAction = onFinish;
    targets->Init(rider);
    co_await targets.Closed();
  } else {
    auto type = BuildupBreedType::POTENTIAL;
    if (Mode == SelectMode::BUILDUP_TRUST) type = BuildupBreedType::TRUST;
    if (Mode == SelectMode::BUILDUP_TRUE_LIMIT_BREAK) type = BuildupBreedType::TRUE_LIMIT_BREAK;
    using Steps = BuildupBreedLevelBreakSelectController;
    SubScreen<Steps> steps(Steps::PREFAB, {.opener = &gameObject()});
    steps->OnFinishAction = onFinish;
    steps->Init(rider, nullptr, type, IsShortCut);
    if (IsShortCut)
      co_await Until([screen = Ptr<Steps>(steps.operator->())] { return !screen; });
    else
      co_await steps.Closed();
  }
  OnNextScreenFinishAction(*updated);
}

void PartyRiderListController::OnNextScreenFinishAction(bool updated) {
  _riders->Set(BaseList());  // a refresh may have replaced them
  if (!IsBuildup()) {
    AdjustRiderListScroll(_selectIndex);
    if (updated) Close(/*isUpdated=*/true);
    return;
  }

  if (updated && Mode != SelectMode::BUILDUP_POTENTIAL) ApplyToSortAndFilter();
  for (auto& listed : _riderList)
    if (Ref<RiderInfo> owned = Owned::Rider(listed->Rider)) listed = owned;
  UpdateRiderInfoDisp(SelectedRider(), nullptr);
  UpdateRiderListDisp();
}

}  // namespace velden
