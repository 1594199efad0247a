#include "economy/gacha/top/gacha_screen.h"

#include <algorithm>

#include "api/tutorial/tutorial_steps.h"
#include "basics/utility.h"
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/holdings.h"
#include "frame/kit/each_second.h"
#include "frame/popups/loading_holds.h"
#include "frame/scenes/fade.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/gacha/gacha_banners.h"
#include "models/assembly/stage_model_factory.h"
#include "sound/se.h"
#include "state/home_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(GachaScreen, "GachaController")

void GachaScreen::Created() {
  _gachaCommon = GachaCommon::FindOrCreate();
  _gachaCommon->TopScreen = this;
  _onBelongings = {VeldenManager::state->onBelongings, [this] { RefreshHoldings(); }};
  auto* flow = gameObject().GetOrAdd<GachaDrawFlow>();
  flow->OnHoldingsChanged = Guard(this, [this] { StartTask(ShowChanges()); });
  for (int i = 0; i < _drawButtons.Count(); ++i)
    OnClick(&_drawButtons[i]->button(), [this, i] { OnGachaButtonClicked(i); });
  for (Button* arrow : {_leftButton.get(), _rightButton.get()}) OnClick(arrow, [] { PlaySe(Se::SND_SYSTEM_CURSOR); });
  SetupInfoButtons();
  StartTask(Open());
}

// The scene stays covered until this has ended.
Task GachaScreen::Open() {
  LoadingHold loading;
  auto stage = StageModelFactory::CreateModel({StageModelKind::GACHA, "st_007_001_D"});
  while (!stage->IsCompleted()) co_await NextFrame();
  VeldenManager::state->home->stageObject = stage->Model();

  co_await FillCarousels();
  EachSecond(*this, [this] {
    if (_hasBanners && !_areButtonsOff) SetTimeLeftShown(true);
  });

  loading.Release();
  FadeInOut::Instance()->FadeIn(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
  StartTutorialGuide();
}

void GachaScreen::StartTutorialGuide() const {
  using enum EnumTutorialStep;
  auto tutorial = TutorialManager::Instance();
  for (auto guided : {GACHA_SCENE, GACHA_TUTORIAL_COMPLETE, GACHA_TEN_DRAWS_SCENE, GACHA_TEN_DRAWS_COMPLETE})
    if (tutorial->Step() == guided) tutorial->StartGuide(1);
}

void GachaScreen::Update() {
  _bannerTapTimer += World::Current().deltaTime;
  if (_hasBanners) UpdateCarousels();
}

void GachaScreen::ShowCurrentBanner() {
  ShowInfoButtons();
  ShowDrawButtons();
  ShowStepAndHoldings();
  SetTimeLeftShown(true);
}

// A draw may have used up its banner, or may have been refused because the banner has ended.
Task GachaScreen::ShowChanges() {
  if (_hasBanners && _banners == ListedBanners()) co_return RefreshHoldings();
  LoadingHold loading;
  _gachaCommon->SelectBanner(_gachaCommon->CurrentBannerId);
  co_await FillCarousels();
}

// After the last draw of a banner, the screen doesn't change while the player is leaving it.
void GachaScreen::RefreshHoldings() {
  if (!_hasBanners || !std::ranges::count(ListedBanners(), _gachaCommon->CurrentBannerId)) return;
  ShowDrawButtons();
  ShowStepAndHoldings();
}

void GachaScreen::ShowDrawButtons() {
  constexpr float SpacingByCount[] = {0, 0, 30, 14};
  _options = _gachaCommon->CurrentOptions();
  _drawButtonRow->spacing = SpacingByCount[_options.Count()];
  for (int i = 0; i < _drawButtons.Count(); ++i) {
    GachaDrawButton& drawButton = *_drawButtons[i];
    drawButton.gameObject().SetActive(i < _options.Count());
    if (i >= _options.Count()) continue;
    drawButton.SetOption(_options[i]);
    _options[i]->isAffordable = drawButton.HasTickets();
  }
  SetButtonsEnabled(!_areButtonsOff);
}

void GachaScreen::ShowStepAndHoldings() {
  bool isStepUp = _gachaCommon->GetCurrentGachaType() == EnumGachaType::STEP;
  _stepItemBlock->SetActive(isStepUp);
  _stepCountText->text = ToText(_gachaCommon->GetCurrentStepUpNo());
  _stepMaxCountText->text = ToText(_gachaCommon->GetCurrentMaxStepUpNo());
  ShowHoldings(_heldAmounts, HoldingsFor(_options));
}

void GachaScreen::OnGachaButtonClicked(int index) {
  auto* flow = Get<GachaDrawFlow>();
  if (IsInfoOpen() || flow->IsAsking()) return;
  flow->AskToDraw(_options[index]);

  bool isCenter = index * 2 + 1 == _options.Count();
  auto tutorial = TutorialManager::Instance();
  if (isCenter && tutorial->Step() == EnumTutorialStep::GACHA_SCENE) tutorial->StartGuide(2);
}

void GachaScreen::SetButtonsEnabled(bool isOn) {
  _areButtonsOff = !isOn;
  for (auto* info : {&_featuredRidersButton, &_ratesButton, &_gachaDetailButton, &_bonusItemInfoButton, &_howToButton})
    (*info)->interactable = isOn;
  bool canDraw = isOn && !_gachaCommon->IsCurrentLocked();
  for (int i = 0; i < _options.Count(); ++i)
    _drawButtons[i]->button().interactable = canDraw && _options[i]->isAffordable && _options[i]->hasDrawsLeft;
}

// On the last day, the time left is also shown above the buttons.
void GachaScreen::SetTimeLeftShown(bool isShown) const {
  String timeLeft = Utility::RemainingTimeText(_gachaCommon->GetCurrentEndDate());
  _timeLimitText->text = _lastHoursText->text = "終了まで" + timeLeft;
  _timeLimitBlock->SetActive(isShown && !timeLeft.IsNullOrEmpty());
  _lastHoursBlock->SetActive(isShown && (timeLeft.Contains("分") || timeLeft.Contains("時間")));
}

}  // namespace velden
