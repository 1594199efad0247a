#include "economy/gacha/result/result_screen.h"

#include <algorithm>

#include "api/gacha/gacha.h"
#include "basics/scene_names.h"
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/holdings.h"
#include "economy/gacha/modals/rates_screen.h"
#include "economy/gacha/result/result_modals.h"
#include "economy/gacha/rider_pictures.h"
#include "engine/ui/canvas.h"
#include "frame/popups/questions.h"
#include "frame/scenes/fade.h"
#include "frame/screens/open_list.h"
#include "frame/screens/sub_screen.h"
#include "frame/screens/ui_utility.h"
#include "frame/tutorial/tutorial_manager.h"
#include "master/enums/items.h"
#include "master/gacha/gacha_banners.h"
#include "roster/items/items_received_modal.h"
#include "roster/views/total_power_ribbon.h"
#include "sound/se.h"
#include "state/economy/new_belongings.h"
#include "state/economy/zuve_points.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(NextDrawPoints, "NewsZuveController")
VELDEN_COMPONENT(GachaResultScreen, "GachaResultController")

namespace {

bool BringsZuvePoints(const DrawOption& option) {
  return option.isAffordable && option.hasDrawsLeft && option.paymentType == EnumItemType::ORB && option.price != 0;
}

}  // namespace

void NextDrawPoints::Set(const DrawOption& option) const {
  _showText->text = Format("{0}→{1}獲得({2}%増量)", ZuvePointCommon::PointsWithoutBonus(option.price),
                           ZuvePointCommon::PointsFor(option.price), ZuvePointCommon::BonusPercent());
}

void GachaResultScreen::Created() {
  OpenList::EntryOf(gameObject());  // there is no way back until the player has seen everything
  _gachaCommon = GachaCommon::FindOrCreate();
  auto* flow = gameObject().GetOrAdd<GachaDrawFlow>();
  flow->OnHoldingsChanged = Guard(this, [this] { UpdateOption(); });
  OnClick(&_drawButton->button(), [this, flow] { flow->AskToDraw(_option); });
  OnClick(_bonusButton, &GachaResultScreen::OpenBonusItems);
  OnClick(_ratesButton, &GachaResultScreen::OpenRates);
  if (_gachaCommon->LastOption) StartTask(Show());
}

bool GachaResultScreen::IsRedraw() const { return TypeOf(*_option) == EnumGachaType::RETRY; }

Task GachaResultScreen::Show() {
  co_await NextFrame();  // all parts have been created
  PrepareScreen();
  co_await StartTask(ShowResults()).AnyEnd();
  _staging->End();
  EnableButtons();
}

Task GachaResultScreen::ShowResults() {
  while (FadeInOut::Instance()->IsFadingOrCovered()) co_await NextFrame();
  co_await OpenCards();
  if (_gachaCommon->GachaBonusResultList.Count() > 0) co_await OpenBonusItems();
  if (!IsRedraw()) {  // its result is not yet the player's
    co_await ShowPowerGain();
    co_await TellOfRateRise();
  }
}

void GachaResultScreen::PrepareScreen() {
  _option = _gachaCommon->RefreshLastOption();
  _gachaCommon->CurrentBannerId = _option->gachaId;
  ShowOption();
  BindReturnButton();
  _bonusButton->gameObject().SetActive(_gachaCommon->GachaBonusResultList.Count() > 0);
  for (Button* button : {&_drawButton->button(), _returnButton.get(), _bonusButton.get(), _ratesButton.get()})
    button->interactable = false;

  int count = std::min(_gachaCommon->GachaResultList.Count(), MostCards);
  _singleCardBlock->SetActive(count == 1);
  _cardsBlock->SetActive(count != 1);
  for (int i = 0; i < MostCards; ++i) {
    _gachaResultCards[i]->gameObject().SetActive(i < count);
    if (i < count) _cards.push_back(count == 1 ? _gachaResultCardSingle.get() : _gachaResultCards[i]);
  }
}

void GachaResultScreen::ShowOption() {
  ShowDrawButtons();
  ShowHeld();
  bool showsSteps = TypeOf(*_option) == EnumGachaType::STEP && _option->hasDrawsLeft;
  _ratesButton->gameObject().SetActive(showsSteps);
  _stepCountBlock->SetActive(showsSteps);
  if (!showsSteps) return;
  _stepCountText->text = ToText(_gachaCommon->GetCurrentStepUpNo());
  _stepMaxCountText->text = ToText(_gachaCommon->GetCurrentMaxStepUpNo());
}

// The banner or the player's holdings have changed while the screen was open.
void GachaResultScreen::UpdateOption() {
  _gachaCommon->RefreshLastOption();
  ShowOption();
  ShowNextDrawPoints();
  _drawButton->button().interactable = _option->hasDrawsLeft && _option->isAffordable;
}

void GachaResultScreen::ShowDrawButtons() {
  using enum EnumTutorialStep;
  _drawButton->SetOption(_option);
  EnumTutorialStep step = TutorialManager::Instance()->Step();
  if (step == TUTORIAL_COMPLETE) _option->isAffordable = _drawButton->HasTickets();
  if (step == GACHA_SCENE || step == GACHA_TUTORIAL_COMPLETE) _option->isAffordable = _option->hasDrawsLeft = false;
  if (step == GACHA_TEN_DRAWS_RESULT) _option->isAffordable = _option->hasDrawsLeft = true;
  _drawButton->gameObject().SetActive(_option->hasDrawsLeft);
}

void GachaResultScreen::BindReturnButton() {
  _returnButton->label->text = IsRedraw() ? "確定" : "TOPに戻る";
  _keepWarning->SetActive(IsRedraw());
  if (IsRedraw())
    OnClick(_returnButton, &GachaResultScreen::OnKeepClicked);
  else
    OnClick(_returnButton, [this] { OpenList::Leave(gameObject()); });
}

void GachaResultScreen::ShowHeld() const {
  ShowHoldings(_heldAmounts, _option->hasDrawsLeft ? HoldingsFor({_option}) : std::vector<GachaHolding>());
}

// ---- the cards and what follows them

// Among equally rare riders, a new one is shown.
void GachaResultScreen::ShowRarestRider() {
  Ref<CommonGachaDrawnItem> rarest;
  auto rank = [](auto& result) { return std::pair(RarityOfPrize(EnumItemType::RIDER, result->ItemId), result->IsNew); };
  for (auto& result : _gachaCommon->GachaResultList) {
    bool isRider = static_cast<EnumItemType>(result->ItemType) == EnumItemType::RIDER;
    if (isRider && (!rarest || rank(result) > rank(rarest))) rarest = result;
  }
  if (!rarest) return;
  _rarestNameText->text = RiderNameWithStars(rarest->ItemId);
  _rarest.Load(_rarestImage, RiderPortraitPath(rarest->ItemId), Guard(this, [this] { _rarestBlock->SetActive(true); }));
}

void GachaResultScreen::SetCards(bool isSkipped) const {
  for (int i = 0; i < std::ssize(_cards); ++i)
    _cards[i]->Set(_gachaCommon->GachaResultList[i], /*showsHoldings=*/!IsRedraw(), isSkipped);
}

// A tap shows their final state at once.
Task GachaResultScreen::OpenCards() {
  _staging->Begin();
  // Its space is reserved from the start, so that nothing moves when it appears at the end.
  _gemNote->SetActive(_gachaCommon->GachaResultList.Any([](auto& result) { return IsConvertedResult(*result); }));
  _gemNote->GetOrAdd<CanvasGroup>()->alpha = 0;
  ShowRarestRider();
  SetCards(/*isSkipped=*/false);
  auto haveEnded = [this] { return std::ranges::all_of(_cards, [](auto& card) { return card->HasEnded(); }); };
  while (std::ranges::any_of(_cards, [](auto& card) { return card->IsLoading(); })) co_await NextFrame();
  for (auto& card : _cards) card->Reveal();
  while (!haveEnded() && !_staging->IsSkipped()) co_await NextFrame();
  if (!haveEnded()) SetCards(/*isSkipped=*/true);
  while (!haveEnded()) co_await NextFrame();
  _staging->End();
}

Task GachaResultScreen::ShowPowerGain() {
  auto power = _gachaCommon->CombatPowerChange;
  if (!power || power->before >= power->after) co_return;
  auto ribbon = TotalPowerRibbon::Open(_powerPlace.get(), power->before, power->after, power->highest);
  while (ribbon) co_await NextFrame();
}

Task GachaResultScreen::TellOfRateRise() {
  std::uint32_t last = _gachaCommon->ZuvePointRateBeforeDraw, now = ZuvePointCommon::BonusPercent();
  _isZuveRateUp = last < now && BringsZuvePoints(*_option);
  if (!_isZuveRateUp) co_return;
  auto points = ZuvePointCommon::GetZuvePointAmountInfo();
  SubScreen<ZuvePointRateRiseModal> popup(ZuvePointRateRiseModal::PREFAB);
  popup->Open(last, now, points ? points->TotalAmount : 0);
  co_await popup.Closed();
}

void GachaResultScreen::EnableButtons() {
  _gemNote->GetOrAdd<CanvasGroup>()->alpha = 1;
  for (auto& card : _cards) card->EnableLongPress(true);
  for (Button* button : {_returnButton.get(), _bonusButton.get(), _ratesButton.get()}) button->interactable = true;
  _drawButton->button().interactable = _option->hasDrawsLeft && _option->isAffordable;
  // A redraw's result has to be kept or drawn again.
  if (!IsRedraw()) OpenList::EntryOf(gameObject()).back = [this] { GoBack(); };
  ShowNextDrawPoints();
}

void GachaResultScreen::ShowNextDrawPoints() const {
  bool isShown = _isZuveRateUp && BringsZuvePoints(*_option);
  _nextDrawPoints->gameObject().SetActive(isShown);
  if (isShown) _nextDrawPoints->Set(*_option);
}

// ---- buttons

void GachaResultScreen::GoBack() {
  PlaySe(Se::SND_SYSTEM_CANCEL);
  StartTask(Get<GachaDrawFlow>()->RefreshAndGoTo(SceneName::Gacha));
}

Task GachaResultScreen::OnKeepClicked() {
  auto* flow = Get<GachaDrawFlow>();
  if (flow->IsAsking()) co_return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  const char* question =
      _gachaCommon->IsResultUnseen  // the cards show an earlier one
          ? "引き直した結果を受け取れませんでした。\nいま出ている結果とは、\nちがう結果に決まることがあります。\n\n"
            "それでも決めますか？"
          : "この結果に決めますか？\n決めると、引き直せません。";
  if (!co_await AskYesNo("確定", question)) co_return;
  NewBelongings news;
  RunOutcome outcome = co_await GachaCommon::KeepResult(_option);
  if (outcome.leadsToTitle || (!outcome && !WasKeptDespiteError())) co_return;
  if (_gachaCommon->IsResultUnseen) co_await ShowReceived(news.SinceThen());
  co_await flow->RefreshAndGoTo(SceneName::Gacha);
}

// After an error: the servers no longer offer the banner if they have kept its result.
bool GachaResultScreen::WasKeptDespiteError() const {
  if (IsInTutorial()) return false;  // its step begins again
  return GachaCommon::OptionsOf(_option->gachaId).Count() == 0;
}

Task GachaResultScreen::OpenBonusItems() {
  SubScreen<DrawnBonusItemsModal> popup(DrawnBonusItemsModal::PREFAB);
  popup->Open();
  co_await popup.Closed();
}

Task GachaResultScreen::OpenRates() {
  auto rates = co_await GachaCommon::FetchRates(_option->gachaId);
  if (rates.IsNull()) co_return;
  SubScreen<GachaRatesScreen> popup(GachaRatesScreen::PrefabWithoutHeader, {.opener = &gameObject()});
  popup->Set(_option->gachaId, rates, _option->gachaParamId);
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  co_await popup.Closed();
}

}  // namespace velden
