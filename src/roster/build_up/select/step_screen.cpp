#include "roster/build_up/select/step_screen.h"

#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/help_pages.h"
#include "roster/build_up/ladder/ladders.h"
#include "roster/build_up/select/trust_sharers_modal.h"
#include "sound/players/sound_player.h"
#include "sound/se.h"
#include "state/roster/growth_rules.h"
#include "state/roster/roster.h"

namespace velden {

VELDEN_COMPONENT(BuildupStepScreen, "BuildupBreedLevelBreakSelectController")

namespace {

struct BuildupTexts {
  const char *title, *guide, *decide;
  std::optional<EnumTutorialFirstViewScene> helpPage = {};
};

const BuildupTexts& TextsOf(BuildupType type) {
  static constexpr BuildupTexts ByType[] = {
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

TaskOf<bool> BuildupStepScreen::Open(Ptr<GameObject> opener, Ref<RiderInfo> rider, Ref<TavrinInfo> tavrin,
                                     BuildupType type, bool isFromOtherScene) {
  SubScreen<BuildupStepScreen> steps(PREFAB, {.opener = opener});
  steps->Init(rider, tavrin, type, isFromOtherScene);
  co_return co_await steps.Result();
}

void BuildupStepScreen::Init(const Ref<RiderInfo>& riderInfo, const Ref<TavrinInfo>& tavrinInfo, BuildupType type,
                             bool isFromOtherScene) {
  _riderInfo = riderInfo;
  _tavrinInfo = tavrinInfo;
  LoadVoices();
  SetUpTabs(type);
  OnClick(_helpButton, [this] { OnHelpButtonClicked(); });
  OnClick(_buildupButton, [this] {
    if (_activity.IsOver() && _ladder.Chosen()) _activity = StartTask(OnDecideButtonClicked());
  });
  _trustPanel->OnSharersClicked = Guard(this, [this] {
    if (_activity.IsOver()) _activity = StartTask(OpenTrustSharers());
  });
  OpenList::EntryOf(gameObject()).back = [isFromOtherScene, screen = Ptr<BuildupStepScreen>(this)] {
    return isFromOtherScene ? GoToPreviousScene(screen) : OnBackButtonClicked(screen);
  };
  OpenBuildup(type);
  StartTutorial();
}

void BuildupStepScreen::SetUpTabs(BuildupType type) {
  bool hasTabs = type <= BuildupType::TRUE_LIMIT_BREAK;
  _tabs->gameObject().SetActive(hasTabs);
  if (!hasTabs) return;
  Toggle& trueLimitBreakTab = _tabs->Tab(static_cast<int>(BuildupType::TRUE_LIMIT_BREAK));
  trueLimitBreakTab.gameObject().SetActive(!_tavrinInfo);
  trueLimitBreakTab.interactable = GrowthRules::HasRiderTrueBreaks(_riderInfo->Rider);
  GameObject* lock = trueLimitBreakTab.gameObject().Find("Lock");
  lock->SetActive(!trueLimitBreakTab.interactable);
  OnClick(lock->Get<Button>(), [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    Tell("真・限界突破", "このライダーは、\n真・限界突破できません。");
  });
  _tabs->Select(static_cast<int>(type));
  _tabs->onSelected.Add(Guard(this, [this](int tab) {
    if (tab == static_cast<int>(_buildupType)) return;
    if (!_activity.IsOver()) return _tabs->Select(static_cast<int>(_buildupType));
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    OpenBuildup(static_cast<BuildupType>(tab));
  }));
}

void BuildupStepScreen::OpenBuildup(BuildupType type) {
  _buildupType = type;
  const BuildupTexts& texts = TextsOf(type);
  _titleText->text = texts.title;
  _guideText->text = texts.guide;
  _buildupButton->label->text = texts.decide;
  _helpButton->gameObject().SetActive(texts.helpPage.has_value());

  RenewLadder();
  _stepTable->Set(_ladder, Guard(this, [this](int index) { OnStepClicked(index); }));
  if (type == BuildupType::TRUST && IsFirstGiftDue()) _stepTable->SetScrollEnabled(false);
  if (texts.helpPage) HelpPages::ShowOnce(*texts.helpPage);
}

BuildupLadder BuildupStepScreen::CreateLadder() const {
  return _tavrinInfo ? TavrinLadder(_buildupType, _tavrinInfo) : RiderLadder(_buildupType, _riderInfo);
}

void BuildupStepScreen::RenewLadder() {
  _ladder = CreateLadder();
  ShowPanel();
  ShowMaterials();
}

void BuildupStepScreen::ShowPanel() {
  auto showIf = [](auto& panel, bool isShown) {
    panel->gameObject().SetActive(isShown);
    return isShown;
  };
  bool isPotential = _buildupType == BuildupType::POTENTIAL, isTrust = _buildupType == BuildupType::TRUST;
  if (showIf(_tavrinPanel, bool(_tavrinInfo))) _tavrinPanel->Set(_riderInfo, _tavrinInfo);
  if (showIf(_riderPanel, !_tavrinInfo && !isPotential && !isTrust)) _riderPanel->Set(_riderInfo);
  if (showIf(_potentialPanel, isPotential)) _potentialPanel->Set(_riderInfo);
  if (showIf(_trustPanel, isTrust)) {
    _trustPanel->Set(_riderInfo);
    _trustPanel->ShowSharersButton(SharesTrust(*_riderInfo));
  }
}

void BuildupStepScreen::ShowMaterials() {
  for (int slot = 0; slot < BuildupLadder::SlotCount; ++slot) {
    const BuildupMaterial* item = _ladder.MaterialInSlot(slot);
    _materialSlots[slot]->gameObject().SetActive(item != nullptr);
    _materialSlots[slot]->ShowMaterial(item);
  }
  _buildupButton->interactable = _ladder.Chosen() != nullptr;
}

void BuildupStepScreen::OnStepClicked(int index) {
  if (!_activity.IsOver() || !_ladder.Choose(index)) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _stepTable->ShowSteps(_ladder);
  ShowMaterials();
  ShowChoice();
}

void BuildupStepScreen::ShowChoice() {
  std::uint32_t level = _ladder.Chosen()->Level;
  switch (_buildupType) {
    case BuildupType::LEVELUP:
      return _tavrinInfo ? _tavrinPanel->PreviewLevel(level) : _riderPanel->PreviewLevel(level);
    case BuildupType::LIMIT_BREAK:
      return _tavrinInfo ? _tavrinPanel->PreviewCap(level) : _riderPanel->PreviewCap(level);
    case BuildupType::POTENTIAL:
      return _potentialPanel->PreviewLevel(level);
    case BuildupType::TRUST:
      return _trustPanel->PreviewLevel(level);
    default:
      return;
  }
}

void BuildupStepScreen::OnHelpButtonClicked() const {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  HelpPages::Show(*TextsOf(_buildupType).helpPage);
}

Task BuildupStepScreen::OpenTrustSharers() {
  SubScreen<TrustSharersModal> modal(TrustSharersModal::PREFAB);
  modal->ShowRiders(RidersSharingTrust(*_riderInfo));
  co_await modal.Closed();
}

Task BuildupStepScreen::OnBackButtonClicked(Ptr<BuildupStepScreen> screen) {
  if (!screen) co_return;
  screen->_soundPlayer->Unload();
  PlaySe(Se::SND_SYSTEM_CANCEL);
  *screen->result = true;
  screen->gameObject().Destroy();
}

}  // namespace velden
