// Where the screens before a raid's battle lead: to parties, details, refills and the shop, and into the battle.
#include "api/tower/raid.h"
#include "api/tower/raid_calls.h"
#include "api/tower/raid_request.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "economy/stamina/stamina_recovery_modal.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/help_pages.h"
#include "modes/raid/dragon_stage.h"
#include "modes/raid/enemy/boss_detail_modal.h"
#include "modes/raid/parties/raid_party_screen.h"
#include "modes/raid/parties/support_list.h"
#include "modes/raid/parts/blessing_picker.h"
#include "modes/raid/raid_screen_base.h"
#include "modes/tower/tower_music.h"
#include "modes/tower/tower_ways.h"
#include "sound/audio_access.h"
#include "sound/se.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_common.h"
#include "state/modes/tower_stamina_clock.h"
#include "state/quest/quest_manager.h"

namespace velden {
namespace {

constexpr std::int32_t DepartureSound = 301;

void ExplainDamageRate(bool takesStamina) {
  String ways = takesStamina ? "守護竜戦では、以下の方法で\n与ダメージをアップさせることができます。\n\n"
                               "・消費スタミナを増やす\n・守護竜特効を使用する\n\n消費スタミナを増やした場合、\n"
                               "1戦に使用できる守護竜特効の数も\n増加させることができます。"
                             : "この守護竜戦では、\n守護竜特効を使用すると、\n"
                               "与ダメージをアップさせることができます。";
  Tell("守護竜戦ダメージ倍率", ways + "\n\n技や装飾品による上昇分とは、\n掛け算ではなく足し算になります。");
}

}  // namespace

void RaidScreenBase::BindButtons() {
  _supportPartyFormationButton->interactable = TowerCommon::state->SupportPartyList.Count() > 0;
  OnClick(_myPartyFormationButton, [this] { return OpenParties(/*playsSound=*/true); });
  OnClick(_supportPartyFormationButton, &RaidScreenBase::OpenSupportParties);
  OnClick(_shopButton, &RaidScreenBase::OpenShopModal);
  OnClick(_changeBlessButton, &RaidScreenBase::ChooseKindOfBlessing);
  OnClick(_battleButton, &RaidScreenBase::OnBattleClicked);
  OnClick(_raidStaminaRecoveryButton, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    return OpenStaminaRecovery();
  });
  OnClick(_monsterDetailButton, &RaidScreenBase::OpenBossDetail);
  OnClick(_damageHelpButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    ExplainDamageRate(/*takesStamina=*/!IsSolo());
  });

  auto helpPage = IsSolo() ? EnumTutorialFirstViewScene::SOLO_RAID : EnumTutorialFirstViewScene::RAID;
  OnClick(_howToButton, [helpPage] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    HelpPages::Show(helpPage);
  });
  HelpPages::ShowOnce(helpPage);
}

Task RaidScreenBase::OpenBossDetail() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<RaidBossDetailModal> detail(RaidBossDetailModal::PREFAB);
  detail->Open(IsSolo());
  co_await detail.Closed();
}

Task RaidScreenBase::OpenStaminaRecovery() {
  SubScreen<GuardianStaminaRecoveryModal> recovery(GuardianStaminaRecoveryModal::PREFAB);
  recovery->Open();
  co_await recovery.Closed();
}

// ---- parties

Task RaidScreenBase::OpenParties(bool playsSound) {
  if (playsSound) PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<RaidPartyScreen> parties(RaidPartyScreen::PREFAB, {.opener = &gameObject()});
  OpenList::EntryOf(parties->gameObject()).stage = false;
  parties->ShowParties();
  co_await parties.Closed();
  ShowParties();
}

Task RaidScreenBase::OpenSupportParties() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<SupportPartySelectScreen> parties(SupportPartySelectScreen::PREFAB, {.opener = &gameObject()});
  OpenList::EntryOf(parties->gameObject()).stage = false;
  parties->Open();
  co_await parties.Closed();
  ShowParties();
}

void RaidScreenBase::ShowParties() {
  ShowMyParty();
  ShowSupportParty();
  auto party = RaidParties::GetRaidSupportParty();
  String previousUserId = std::exchange(_supportPartyUserId, party ? party->UserId : "");
  if (_supportPartyUserId == previousUserId) return;
  if (party) _supportPartyChangeAnimator->SetTrigger("TriggerOn");
  _supportPartyChangeMessageAnimator->SetTrigger("TriggerOn");
}

// ---- blessings and the shop

Task RaidScreenBase::ChooseKindOfBlessing() {
  SubScreen<BlessingPickerModal> picker(BlessingPickerModal::PREFAB);
  picker->Open(RaidBlessings::HeldKinds());
  String kind = co_await picker.Result();
  if (kind.IsNullOrEmpty()) co_return;
  _blessings.ChooseKind(kind);
  RefreshBlessings();
}

Task RaidScreenBase::OpenShopModal() {
  co_await TowerWays::OpenShop(gameObject());
  RefreshBlessings();
}

// ---- the battle

Task RaidScreenBase::OnBattleClicked() {
  if (co_await TowerWays::LeaveEndedTower(this)) co_return;
  if (!RaidParties::GetRaidSupportParty() &&
      !co_await AskYesNo("サポートパーティ未設定",
                         "サポートパーティが設定されていません。\n\nサポートパーティを設定せずに\n"
                         "自分のパーティのみで守護竜に挑みますか？",
                         {.yesText = "バトル開始"}))
    co_return;
  co_await StartBattle();
}

// If the start is refused, others may have changed the raid. If there is no answer, it may have been paid for.
Task RaidScreenBase::StartBattle() {
  if (co_await TowerWays::LeaveEndedTower(this)) co_return;  // it may have ended while he was asked
  QuestManager::CurrentOrNew();                              // for the answer to fill
  _staminaBeforeStart = std::max(_staminaBeforeStart, TowerStaminaClock::RaidStaminaNow());
  String tower = TowerCommon::CurrentTowerId();
  auto support = RaidParties::GetRaidSupportParty();
  auto fullRefresh = Refresh()
                         .Then(RaidRequest::AllResources(tower))
                         .Then(TowerRequest::TowerResources({.MasterTowerId = tower, .SupportParties = true}))
                         .Resources({.BoxItem = true});
  auto start = co_await SendChange(RaidRequest::StartBattle(tower, _battleType, support ? support->UserId : "",
                                                            StaminaBonusId(), _blessings.ChosenItems()),
                                   Refresh().IfFailed(fullRefresh));
  if (start.leadsToTitle) co_return;
  if (!start) co_return ShowLatest();
  if (start->CurrentHp == 0) {  // others have won meanwhile
    co_await TowerWays::LeaveForResult(this, /*fades=*/true).IgnoringResult();
    co_return;
  }
  _hasStarted = true;
  PlaySe(DepartureSound);
  if (_dragon) _dragon->FadeOutRoar();
  LoadScene(this, SceneName::Battle);
  if (IsSolo()) TowerMusic::SetForScenes(Audio::TowerMusicNumber);
}

}  // namespace velden
