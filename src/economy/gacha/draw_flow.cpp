#include "economy/gacha/draw_flow.h"

#include "api/gacha/gacha_request.h"
#include "api/user/user_request.h"
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/holdings.h"
#include "economy/gacha/still_picture.h"
#include "economy/shop/shop_common.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/scenes/day_change.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/send_change.h"
#include "master/enums/items.h"
#include "master/gacha/gacha_banners.h"
#include "master/items/tickets.h"
#include "net/web_request_manager.h"
#include "roster/items/items_received_modal.h"
#include "sound/se.h"
#include "state/economy/draw_options.h"
#include "state/economy/new_belongings.h"
#include "state/economy/zuve_points.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(GachaDrawFlow)

namespace {

constexpr auto PresentationScene = SceneName::GachaPerformance;

String StepNameOf(const DrawOption& option) {  // "2段目"
  auto gacha = MasterGacha::Instance().Get(option.gachaId);
  auto row = gacha ? GachaOptionRow::Of(*gacha, option.gachaParamId) : nullptr;
  return row ? row->RatesTitle : "次";
}

}  // namespace

void GachaDrawFlow::Created() { _gachaCommon = GachaCommon::FindOrCreate(); }

bool GachaDrawFlow::IsRedraw(const DrawOption& option) const {
  return _isOnResultScreen && TypeOf(option) == EnumGachaType::RETRY;
}

String GachaDrawFlow::TitleOf(const DrawOption& option) const {
  String price, question = option.buttonName + "を引きますか？";
  if (IsRedraw(option))
    question = "ガチャを引き直しますか？";
  else if (_isOnResultScreen && TypeOf(option) == EnumGachaType::STEP)
    question = StepNameOf(option) + "のガチャを引きますか？";
  else if (_isOnResultScreen)
    question = "ガチャをもう一度引きますか？";
  if (option.paymentType == EnumItemType::GACHA_TICKET) {
    price = Format("{0}{1}で\n", MasterItemGachaTicket::Instance().Get(option.paymentId)->DisplayName,
                   ResourceCommon::AmountText(option.paymentType, option.paymentId, option.price));
  } else if (option.paymentType == EnumItemType::ORB) {
    price = Format("オーブ{0}個で\n", option.price);
  } else {
    return "";
  }
  return option.price > 0 ? price + question : question;
}

void GachaDrawFlow::AskToDraw(Ref<DrawOption> option) {
  if (IsAsking() || Popup::IsAnyOpen()) return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  _gachaCommon->LastOption = option;
  _question = StartTask(Ask(option));
}

Task GachaDrawFlow::Ask(Ref<DrawOption> option) {
  if (!co_await RequireOpenBanner(option)) co_return;
  String shortage;
  if (!GachaCommon::CanPay(option->paymentType, option->paymentId, option->price, shortage))
    co_return co_await OfferShop(shortage);
  bool paysWithOrbs = option->paymentType == EnumItemType::ORB;
  if (paysWithOrbs && !co_await RefreshZuveRate()) co_return;
  std::uint32_t zuvePoint = paysWithOrbs ? ZuvePointCommon::PointsFor(option->price) : 0;
  std::uint32_t rate = paysWithOrbs ? ZuvePointCommon::BonusPercent() : 0;
  auto draw = [flow = Ptr<GachaDrawFlow>(this), option] { return flow->PayAndDraw(option); };
  co_await GachaCommon::ConfirmDraw(TitleOf(*option), option->paymentType, option->paymentId, option->price, zuvePoint,
                                    draw, rate, IsRedraw(*option) ? "いま出ている結果は、なくなります。" : "");
}

// A screen that has been open for a long time may offer a banner that has ended. The tutorial's banner never ends.
TaskOf<bool> GachaDrawFlow::RequireOpenBanner(Ref<DrawOption> option) {
  if (IsInTutorial()) co_return true;
  if (co_await TellUnlessOfferStands({.window = option->term, .outlastsDay = true})) co_return true;
  co_await RefreshQuietly(Refresh().Then(GachaRequest::Banners()));
  if (OnHoldingsChanged) OnHoldingsChanged();
  co_return false;
}

// The bonus may have ended with the month while the screen was open. False: no answer came.
TaskOf<bool> GachaDrawFlow::RefreshZuveRate() {
  if (!HasNewDayBegun()) co_return true;
  LoadingHold loading;
  co_return co_await WebRequestManager::RunInOrder({UserRequest::Resources({.Header = true})});
}

// The month may have ended while the question was open.
TaskOf<bool> GachaDrawFlow::RequirePromisedPoints(Ref<DrawOption> option) {
  if (option->paymentType != EnumItemType::ORB) co_return true;
  std::uint32_t promised = ZuvePointCommon::PointsFor(option->price);
  if (!co_await RefreshZuveRate()) co_return false;
  if (ZuvePointCommon::PointsFor(option->price) >= promised) co_return true;
  co_await TellAndWait("確認", "獲得できるZuveポイントが変わりました。\nもう一度ご確認ください。",
                       Se::SND_SYSTEM_CANCEL);
  _question.Stop();
  co_return false;
}

Task GachaDrawFlow::OfferShop(String shortage) {
  if (!co_await AskYesNo("オーブ不足", shortage)) co_return;
  co_await ShopCommon::OpenShop(ShopMode::LUXURY);
  if (OnHoldingsChanged) OnHoldingsChanged();
}

// After a failure the question is still open, and can be answered again. But the servers may have drawn anyway, which
// shows in the holdings, since a failed call refreshes them. Then the player sees what he has drawn, and isn't asked to
// pay again. In the tutorial the step begins again.
TaskOf<bool> GachaDrawFlow::PayAndDraw(Ref<DrawOption> option) {
  if (_isOnResultScreen) PlaySe(Se::SND_SYSTEM_DECIDE);
  if (!co_await RequireOpenBanner(option)) {
    _question.Stop();
    co_return false;
  }
  if (!co_await RequirePromisedPoints(option)) co_return false;
  _gachaCommon->WatchedPresentation = {option->gachaId, option->gachaParamId};
  NewBelongings news;
  std::int64_t heldBefore = HeldFor(option->paymentType, option->paymentId);
  TaskOf<RunOutcome> draw =
      TypeOf(*option) == EnumGachaType::RETRY ? _gachaCommon->SendRedraw(option) : _gachaCommon->SendDraw(option);
  RunOutcome outcome = co_await draw;
  if (outcome) {
    co_await RefreshAndGoTo(PresentationScene);
  } else if (IsInTutorial()) {
    _question.Stop();
  } else if (!outcome.leadsToTitle) {
    Rewards drawn = news.SinceThen();  // empty if all of it has gone to the present box
    bool isPaid = HeldFor(option->paymentType, option->paymentId) < heldBefore;
    bool isDone = isPaid || !drawn.IsEmpty() || !GachaCommon::IsStillOffered(*option);
    if (OnHoldingsChanged) OnHoldingsChanged();
    co_await ShowReceived(drawn);
    if (isDone) _question.Stop();
  }
  co_return outcome;
}

// The results are shown even if the refresh fails.
Task GachaDrawFlow::RefreshAndGoTo(String sceneName) {
  LoadingHold loading;
  _gachaCommon->StopGachaIntroduction();
  if (_isOnResultScreen && !IsInTutorial()) {
    auto calls = List<Ref<AnyCall>>::Empty();
    Refresh refresh = Refresh::AfterDraw();
    for (auto& call : refresh.requests()) calls.Add(call);
    if (!co_await WebRequestManager::RunTogether(this, calls)) VeldenManager::state->belongingsAreOld.Mark();
  }
  if (sceneName == PresentationScene) KeepStillPicture(*Get<Canvas>());
  co_await NextFrame();  // if an error has led to the title, the scene ends here

  loading.Release();
  LoadScene(this, sceneName, {.fades = false});
}

}  // namespace velden
