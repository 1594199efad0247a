#include "roster/build_up/select/step_select.h"

#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/help_pages.h"
#include "roster/build_up/ladder/ladders.h"
#include "roster/build_up/select/trust_riders_modal.h"
#include "sound/players/audio_request.h"
#include "sound/se.h"
#include "state/roster/growth_rules.h"
#include "state/roster/roster.h"

namespace velden {

VELDEN_COMPONENT(BuildupBreedLevelBreakSelectController)

namespace {

struct BreedTexts {
  const char *title, *guide, *decide;
  std::optional<EnumTutorialFirstViewScene> explanation = {};
};

const BreedTexts& TextsOf(BuildupBreedType type) {
  static constexpr BreedTexts ByType[] = {
      {"強化", "強化するLvを選択してください", "強化する"},
      {"限界突破", "限界突破する上限Lvを選択してください", "限界突破する"},
      {"真・限界突破", "真・限界突破する上限Lvを選択してください", "真・限界突破する",
       EnumTutorialFirstViewScene::TRUE_LIMIT_BREAK},
      {"潜在能力", "開花するLvを選択してください", "開花する", EnumTutorialFirstViewScene::POTENTIAL_LEVEL_UP},
      {"信頼度", "信頼度をアップするLvを選択してください", "贈り物を贈る"}};
  return ByType[static_cast<int>(type)];
}

bool SharesTrust(const RiderInfo& rider) {
  return RidersSharingTrust(rider).Any(
      [&](auto& other) { return other->MasterRiderCategoryId != rider.MasterRiderCategoryId; });
}

}  // namespace

TaskOf<bool> BuildupBreedLevelBreakSelectController::Open(Ptr<GameObject> opener, Ref<RiderInfo> rider,
                                                          Ref<TavrinInfo> tavrin, BuildupBreedType type,
                                                          bool isShortcut) {
  SubScreen<BuildupBreedLevelBreakSelectController> steps(PREFAB, {.opener = opener});
  steps->Init(rider, tavrin, type, isShortcut);
  co_return co_await steps.Result();
}

void BuildupBreedLevelBreakSelectController::Init(const Ref<RiderInfo>& riderInfo, const Ref<TavrinInfo>& tavrinInfo,
                                                  BuildupBreedType type, bool isShortcut) {
  _riderInfo = riderInfo;
  _tavrinInfo = tavrinInfo;
  LoadVoices();
  SetUpTabs(type);
  OnClick(_helpButton, [this] { OnHowToButtonClicked(); });
  OnClick(_buildupButton, [this] {
    if (_buildup.IsOver() && _ladder.Chosen()) _buildup = StartTask(OnDecideButtonClicked());
  });
  _riderInfoTrustController->OnSharersClicked = Guard(this, [this] {
    if (_buildup.IsOver()) _buildup = StartTask(OpenTrustSharers());
  });
  OpenList::Of(gameObject()).back = [isShortcut, screen = Ptr<BuildupBreedLevelBreakSelectController>(this)] {
    return isShortcut ? GoToSceneBefore(screen) : OnBackButtonClicked(screen);
  };
  OpenBuildup(type);
  StartTutorial();
}

void BuildupBreedLevelBreakSelectController::SetUpTabs(BuildupBreedType type) {
  bool hasTabs = type <= BuildupBreedType::TRUE_LIMIT_BREAK;
  _tabs->gameObject().SetActive(hasTabs);
  if (!hasTabs) return;
  Toggle& trueLimitBreak = _tabs->Tab(static_cast<int>(BuildupBreedType::TRUE_LIMIT_BREAK));
  trueLimitBreak.gameObject().SetActive(!_tavrinInfo);
  trueLimitBreak.interactable = GrowthRules::HasRiderTrueBreaks(_riderInfo->Rider);
  GameObject* lock = trueLimitBreak.gameObject().Find("Lock");
  lock->SetActive(!trueLimitBreak.interactable);
  OnClick(lock->Get<Button>(), [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    Tell("真・限界突破", "このライダーは、\n真・限界突破できません。");
  });
  _tabs->Select(static_cast<int>(type));
  _tabs->onSelected.Add(Guard(this, [this](int tab) {
    if (tab == static_cast<int>(_buildupType)) return;
    if (!_buildup.IsOver()) return _tabs->Select(static_cast<int>(_buildupType));
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    OpenBuildup(static_cast<BuildupBreedType>(tab));
  }));
}

void BuildupBreedLevelBreakSelectController::OpenBuildup(BuildupBreedType type) {
  _buildupType = type;
  const BreedTexts& texts = TextsOf(type);
  _titleText->text = texts.title;
  _guidText->text = texts.guide;
  _buildupButton->label->text = texts.decide;
  _helpButton->gameObject().SetActive(texts.explanation.has_value());

  MakeLadder();
  _itemTableController->Set(_ladder, Guard(this, [this](int index) { OnItemClicked(index); }));
  if (type == BuildupBreedType::TRUST && IsFirstGiftDue()) _itemTableController->SetScrollEnabled(false);
  if (texts.explanation) HelpPages::ShowOnce(*texts.explanation);
}

BuildupLadder BuildupBreedLevelBreakSelectController::LadderNow() const {
  return _tavrinInfo ? TavrinLadder(_buildupType, _tavrinInfo) : RiderLadder(_buildupType, _riderInfo);
}

void BuildupBreedLevelBreakSelectController::MakeLadder() {
  _ladder = LadderNow();
  ShowPanel();
  ShowMaterials();
}

void BuildupBreedLevelBreakSelectController::ShowPanel() {
  auto showsIf = [](auto& panel, bool isShown) {
    panel->gameObject().SetActive(isShown);
    return isShown;
  };
  bool isPotential = _buildupType == BuildupBreedType::POTENTIAL, isTrust = _buildupType == BuildupBreedType::TRUST;
  if (showsIf(_tavrinInfoController, bool(_tavrinInfo))) _tavrinInfoController->Set(_riderInfo, _tavrinInfo);
  if (showsIf(_riderInfoController, !_tavrinInfo && !isPotential && !isTrust)) _riderInfoController->Set(_riderInfo);
  if (showsIf(_riderInfoPotentialController, isPotential)) _riderInfoPotentialController->Set(_riderInfo);
  if (showsIf(_riderInfoTrustController, isTrust)) {
    _riderInfoTrustController->Set(_riderInfo);
    _riderInfoTrustController->ShowSharersButton(SharesTrust(*_riderInfo));
  }
}

void BuildupBreedLevelBreakSelectController::ShowMaterials() {
  for (int slot = 0; slot < BuildupLadder::SlotCount; ++slot) {
    const BuildupMaterial* item = _ladder.MaterialInSlot(slot);
    _haveItemList[slot]->gameObject().SetActive(item != nullptr);
    _haveItemList[slot]->ShowHeld(item);
  }
  _buildupButton->interactable = _ladder.Chosen() != nullptr;
}

void BuildupBreedLevelBreakSelectController::OnItemClicked(int index) {
  if (!_buildup.IsOver() || !_ladder.Choose(index)) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _itemTableController->ShowSteps(_ladder);
  ShowMaterials();
  ShowChoice();
}

void BuildupBreedLevelBreakSelectController::ShowChoice() {
  std::uint32_t level = _ladder.Chosen()->Level;
  switch (_buildupType) {
    case BuildupBreedType::LEVELUP:
      return _tavrinInfo ? _tavrinInfoController->SetTavrinLevel(level) : _riderInfoController->SetRiderLevel(level);
    case BuildupBreedType::LIMIT_BREAK:
      return _tavrinInfo ? _tavrinInfoController->SetTavrinMaxLevel(level)
                         : _riderInfoController->SetRiderMaxLevel(level);
    case BuildupBreedType::POTENTIAL:
      return _riderInfoPotentialController->SetAfterLevel(level);
    case BuildupBreedType::TRUST:
      return _riderInfoTrustController->SetAfterLevel(level);
    default:
      return;
  }
}

void BuildupBreedLevelBreakSelectController::OnHowToButtonClicked() const {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  HelpPages::Show(*TextsOf(_buildupType).explanation);
}

Task BuildupBreedLevelBreakSelectController::OpenTrustSharers() {
  SubScreen<CanvasTrustRiderThumbModalController> modal(CanvasTrustRiderThumbModalController::PREFAB);
  modal->ShowRiders(RidersSharingTrust(*_riderInfo));
  co_await modal.Closed();
}

Task BuildupBreedLevelBreakSelectController::OnBackButtonClicked(Ptr<BuildupBreedLevelBreakSelectController> screen) {
  if (!screen) co_return;
  screen->_audioRequest->Unload();
  PlaySe(Se::SND_SYSTEM_CANCEL);
  *screen->result = true;
  screen->gameObject().Destroy();
}

}  // namespace velden
