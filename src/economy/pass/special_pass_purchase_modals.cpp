#include "economy/pass/special_pass_purchase_modals.h"

#include "api/home/home.h"
#include "api/home/home_requests.h"
#include "api/quest/quest_request.h"
#include "basics/utility.h"
#include "frame/screens/open_list.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/items.h"
#include "master/passes/special_passes.h"
#include "sound/players/stream_player.h"
#include "state/economy/special_pass_common.h"
#include "state/economy/zuve_points.h"
#include "state/holdings.h"
#include "storage/records/shop_records.h"

namespace velden {

VELDEN_COMPONENT(SpecialPassBoughtModal, "ShopSpecialPassPurchaseCompleteModalController")
VELDEN_COMPONENT(SpecialPassPurchaseModal, "ShopSpecialPassPurchaseConfirmationModalController")

// ---- the question

void SpecialPassPurchaseModal::Initialize() {
  ShopModal::Initialize();
  OnClick(_purchaseButton, &SpecialPassPurchaseModal::OnPurchaseButtonClicked);
}

void SpecialPassPurchaseModal::Open(const Ref<MasterSpecialPassPassRecord>& pass) {
  _pass = pass;
  _specialPassNameText->text = pass->DisplayName;
  ShowTerm();
  ShowPrice();
  OpenWith(Se::SND_SYSTEM_INFOMENU);
}

std::uint64_t SpecialPassPurchaseModal::HeldUntil() const {
  auto held = SpecialPassCommon::FindActive(_pass->Id);
  return held ? held->End : 0;
}

void SpecialPassPurchaseModal::ShowTerm() const {
  std::uint64_t end = HeldUntil();
  std::uint32_t days = _pass->ValidDays;
  String newEnd = SpecialPassCommon::UntilText(SpecialPassCommon::EndOfTerm(Utility::GetServerTimeNow(), end, days));
  _expirationDateBlock->SetActive(end == 0);
  _extendedExpirationBlock->SetActive(end != 0);
  if (end) {
    _expirationDateTextBefore->text = SpecialPassCommon::UntilText(end);
    _expirationDateTextAfter->text = newEnd;
  } else {
    _expirationDateText->text = newEnd;
    _attentionText->text = Format("※購入日も含めた{0}日間になります", days);
  }
}

void SpecialPassPurchaseModal::ShowPrice() const {
  std::uint32_t points = ZuvePointCommon::PointsFor(_pass->OrbPrice);
  std::uint32_t bonus = ZuvePointCommon::BonusPercent();
  _zuvePointBlock->SetActive(points != 0);
  _zuvePointAmountText->text = bonus ? Format("{0} ({1}%増量)", points, bonus) : ToText(points);

  std::int64_t heldOrbs = Holdings::OrbsFor(ToText(_pass->PaymentId));
  _paidOrbsNote->SetActive(static_cast<EnumOrbType>(_pass->PaymentId) == EnumOrbType::PAY);
  _orbNumText->text = ToText(heldOrbs);
  _orbsLeftText->text = ToText(heldOrbs - _pass->OrbPrice);
}

Task SpecialPassPurchaseModal::OnPurchaseButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  Refresh refresh = Refresh()
                        .Resources({.Header = true, .BoxItem = true, .GameMissionInfo = true, .NewPresent = true})
                        .Then(SpecialPassRequest::Passes())
                        .Then(QuestRequest::SkipsLeft());
  std::uint64_t endBefore = HeldUntil();
  Offer offer{.window = SpecialPassCommon::SaleWindowOf(_pass->Id)};
  RunOutcome outcome = co_await SendChange({SpecialPassRequest::BuyPass(_pass->Id)}, refresh, offer);
  if (outcome.leadsToTitle) co_return;

  *result = outcome || HeldUntil() > endBefore;  // he may have bought it even if the answer was lost
  if (*result) {
    SpecialPassCommon::state->LocalData->MarkPurchased();
    PlaySe(Se::SND_SYSTEM_MONEY);
    SubScreen<SpecialPassBoughtModal> complete(SpecialPassBoughtModal::PREFAB);
    complete->Open(*_pass);
    co_await complete.Closed();
  }
  CloseByItself();
}

// ---- the fanfare

void SpecialPassBoughtModal::Open(const MasterSpecialPassPassRecord& pass) {
  _specialPassNameText->text = pass.DisplayName;
  StartTask(Celebrate());
}

Task SpecialPassBoughtModal::Celebrate() {
  _closeButton->interactable = false;
  auto* jingles = gameObject().GetOrAdd<StreamPlayer>();
  {
    TouchBlock block;
    co_await jingles->LoadAndWait("Sound/se/jingle_str/snd_jingle_str_stqr");
  }
  _purchaseCompleteAnimator->SetTrigger("In");
  OpenWith(Se::SND_SYSTEM_INFOMENU);
  BackKeyBlock backKeyOff;
  jingles->Request(SoundNumbers::SndJingleStr::SND_JINGLESPECIALPASS_GET);
  while (!_purchaseCompleteAnimator->IsIn("Stay")) co_await NextFrame();
  _closeButton->interactable = true;
}

}  // namespace velden
