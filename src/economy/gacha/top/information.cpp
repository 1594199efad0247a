// The top screen's five information buttons. One of their windows is open at a time.
#include "economy/gacha/gacha_common.h"
#include "economy/gacha/modals/detail_modal.h"
#include "economy/gacha/modals/featured_modals.h"
#include "economy/gacha/modals/rates_screen.h"
#include "economy/gacha/top/gacha_screen.h"
#include "economy/gacha/top/how_to_page.h"
#include "frame/screens/open_list.h"
#include "frame/screens/sub_screen.h"
#include "master/gacha/gacha_banners.h"
#include "sound/se.h"

namespace velden {

// The featured riders or the bonus items. A profile opened from there has a stage of its own.
template <class Modal>
Task GachaScreen::ShowFeatured() {
  SubScreen<Modal> modal(Modal::PREFAB, {.hidesHeader = true});
  OpenList::EntryOf(modal->gameObject()).stage = false;
  modal->Open();
  _sky->SetActive(true);
  HideTimeline();
  PlaySe(Se::SND_SYSTEM_INFOMENU);
  co_await modal.Closed();

  ResumeTimeline();
  _sky->SetActive(false);
}

void GachaScreen::SetupInfoButtons() {
  auto bind = [this](const Part<Button>& button, Task (GachaScreen::*open)()) {
    OnClick(button, [this, open] {
      if (!IsInfoOpen() && !Get<GachaDrawFlow>()->IsAsking()) _openInfo = StartTask((this->*open)());
    });
  };
  bind(_featuredRidersButton, &GachaScreen::ShowFeatured<FeaturedRidersModal>);
  bind(_ratesButton, &GachaScreen::OpenRates);
  bind(_gachaDetailButton, &GachaScreen::OpenDetails);
  bind(_bonusItemInfoButton, &GachaScreen::ShowFeatured<FeaturedBonusItemsModal>);
  bind(_howToButton, &GachaScreen::OpenHowTo);
}

void GachaScreen::ShowInfoButtons() const {
  auto gacha = GachaCommon::GetMasterGacha(_gachaCommon->CurrentBannerId);
  _gachaDetailButton->gameObject().SetActive(MasterGachaDetail::Instance().ContainsKey(gacha->Id));
  _bonusItemInfoButton->gameObject().SetActive(GachaCommon::HasBonusItem(gacha->Id));
  _howToButton->gameObject().SetActive(GachaHowToPage::IsOffered(*gacha));
}

Task GachaScreen::OpenDetails() {
  SubScreen<GachaDetailModal> modal(GachaDetailModal::PREFAB);
  modal->Open(*MasterGachaDetail::Instance().Get(_gachaCommon->CurrentBannerId));
  riderIntroduction->BreakOffLoad();
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  co_await modal.Closed();
  riderIntroduction->Resume();
}

Task GachaScreen::OpenRates() {
  String gachaId = _gachaCommon->CurrentBannerId;
  auto rates = co_await GachaCommon::FetchRates(gachaId);
  if (rates.IsNull()) co_return;
  bool showsStep = _gachaCommon->GetCurrentGachaType() == EnumGachaType::STEP && _options.Count() > 0;

  SubScreen<GachaRatesScreen> popup(GachaRatesScreen::PREFAB, {.opener = &gameObject(), .hidesFooter = true});
  popup->Set(gachaId, rates, showsStep ? _options[0]->gachaParamId : "");
  HideTimeline();
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  co_await popup.Closed();

  ResumeTimeline();
}

Task GachaScreen::OpenHowTo() {
  return GachaHowToPage::Show(GachaHowToPage::Of(*GachaCommon::GetMasterGacha(_gachaCommon->CurrentBannerId)));
}

}  // namespace velden
