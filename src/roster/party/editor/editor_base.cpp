// The editor's cards and buttons. The ways to its other screens are in editor_ways.cpp.
#include "roster/party/editor/editor_base.h"

#include "api/box/accessory_request.h"
#include "api/shared/refresh.h"
#include "basics/id.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "net/web_request_manager.h"
#include "roster/accessories/auto_set.h"
#include "sound/se.h"
#include "state/modes/tower_common.h"
#include "state/roster/party_skill.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

Refresh RefreshAfterAccessories(EnumPartyType type) {
  return Refresh()
      .Resources({.BoxItem = true, .BoxEmblem = true, .GameMissionInfo = true, .NewPresent = true, .Accessory = true})
      .Parties(type);
}

}  // namespace

void PartyEditorBase::Setup() {
  BeginSetup();
  SetUpOwnParts();
  UpdatePartyList();
  if (_partyList.Count() == 0)
    IsSetup = true;  // it stays invisible, and the footer leads away
  else
    StartTask(GenerateCards());
}

String PartyEditorBase::TowerId() const {
  return _partyEditType == PartyEditType::RAID ? TowerCommon::CurrentTowerId() : "";
}

Task PartyEditorBase::GenerateCards() {
  LoadingHold loading;
  GameObject* content = _scrollView->gameObject().Find(HorizontalScrollView::ContentPath);
  for (auto& party : _partyList) {
    co_await NextFrame();  // one party a frame, so that the indicator keeps moving
    auto* card = Templates::Create<PartySetPanel>(PartySetPanel::PREFAB, content);
    card->TowerId = TowerId();
    card->Set(party);
    _panels.Add(card);
  }
  for (auto& card : _panels)
    while (!card->IsDone()) co_await NextFrame();

  BeforeShowing();
  RedrawPartyName();
  RedrawCombatPower();
  RedrawPartySkill();
  BindButtons();
  EndSetup();
  loading.Release();
  AfterShowing();
}

void PartyEditorBase::BindButtons() {
  for (auto& card : _panels) BindCardButtons(*card);
  OnClick(_nextPageButton, [this] { OnNextPageButtonClicked(); });
  OnClick(_autoEditButton, [this] { Act(OnAutoEditButtonClicked()); });
  OnClick(_howToButton, [this] { Act(OnHowToButtonClicked()); });
  for (Button* button : {_partySkillButton.get(), _partySkillNotSetButton.get()})
    OnClick(button, [this] { OpenPartySkills(/*isShortcut=*/false); });
  BindOwnButtons();
}

void PartyEditorBase::BindCardButtons(const PartySetPanel& card) {
  using Self = PartyEditorBase;
  using Number = std::uint32_t;
  auto call = [this](void (Self::*handler)(Number, Number)) -> PartySetPanel::TagAction {
    return Guard(this, [this, handler](Number setNo, Number order) { (this->*handler)(setNo, order); });
  };
  auto start = [this](Task (Self::*action)(Number, Number)) -> PartySetPanel::TagAction {
    return Guard(this, [this, action](Number setNo, Number order) { Act((this->*action)(setNo, order)); });
  };
  card.SetRiderButtonClickedAction(call(&Self::OnClickedRiderButton));
  card.SetTavrinButtonClickedAction(call(&Self::OnClickedTavrinButton));
  card.SetRiderButtonLongPressAction(start(&Self::OpenBuildupMenu));
  card.SetTavrinButtonLongPressAction(start(&Self::OpenBuildupMenu));
  card.SetSkillClickedAction(Guard(this, [this](Number setNo, Number order, ActiveSkillSlot slot) {
    OnClickedActiveSkillButton(setNo, order, slot, /*isShortcut=*/false);
  }));
  card.SetPassiveSkillButtonClickedAction(start(&Self::OpenPassiveSkillList));
  card.SetCityBlessButtonClickedAction(call(&Self::OnClickedCityBlessButton));
  card.SetAccessoryEquipmentButtonClickedAction(call(&Self::OnClickedAccessoryEquipmentButton));
  card.SetAccessoryTotalEffectButtonClickedAction(start(&Self::OpenAccessoryTotalEffect));
}

void PartyEditorBase::Act(Task action) {
  if (_action.IsOver()) _action = StartTask(std::move(action));
}

void PartyEditorBase::OnPageChanged(int nowIndex, int beforeIndex) {
  if (nowIndex == _currentIndex) return;
  _scrollView->PlayPageSounds();
  _currentIndex = nowIndex;
  RedrawPartyName();
  RedrawCombatPower();
  RedrawPartySkill();
  OnPartyShown(nowIndex, beforeIndex);
}

void PartyEditorBase::RedrawPartySkill() {
  const String& treeId = GetCurrentPartyInfo()->PartySkill;
  Ref<PartySkillInfo> skill;
  if (IsId(treeId))
    skill = PartySkill::SkillAtLevel(treeId, PartySkill::GetPartySkillLevel(treeId), /*withConditions=*/false);
  _partySkillButton->gameObject().SetActive(static_cast<bool>(skill));
  _partySkillNotSetButton->gameObject().SetActive(!skill);
  if (!skill) return;
  _partySkillNameText->text = skill->DisplayName;
  _partySkillLevelText->text = Format("Lv.{0}", skill->Level);
}

void PartyEditorBase::OnScreenClosed(std::uint32_t setNo, bool isUpdated) {
  // Done even without a choice, as a tavrin may have been renamed, or a refresh may have replaced the parties.
  UpdatePartyList();
  RefillCards();
  AfterVisit(setNo, isUpdated);
}

void PartyEditorBase::RefillCards() {
  for (int i = 0; i < std::min(_partyList.Count(), _panels.Count()); ++i) _panels[i]->Set(_partyList[i]);
  RedrawCombatPower();
  RedrawPartySkill();
}

void PartyEditorBase::OnNextPageButtonClicked() const {
  PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
  for (auto& card : _panels) card->ShowNextPage();
}

Task PartyEditorBase::OnHowToButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  co_await HelpPages::Show(HelpKind());
}

// ---- filling a whole party

Task PartyEditorBase::OnAutoEditButtonClicked() {
  constexpr auto Question =
      "自動編成では、\n所持しているライダーとタヴリンから\n戦力を基準にパーティを編成します。\n\n"
      "現在設定されているパーティを解散して、\nパーティを自動編成しますか？";
  std::uint32_t setNo = _currentIndex + 1;
  if (co_await AskYesNo("自動編成", Question)) co_await FillParty(setNo);
}

Task PartyEditorBase::FillAccessories(std::uint32_t setNo) {
  const Ref<CommonPartyInfo>& party = _partyList[std::int64_t{setNo} - 1];
  return SetAccessories(party, velden::AccessoryAutoSet::ChangesOfParty(*party), EquipAction::PARTY_EDIT_AUTO);
}

// The answers to these calls are empty, so the caches change only with the refresh. A run that breaks off may have
// changed some tags already, so the refresh is then requested separately, without a second error popup.
Task PartyEditorBase::SetAccessories(Ref<CommonPartyInfo> party, AccessoryChanges changes, EquipAction equipAction) {
  auto type = static_cast<EnumPartyType>(party->Type);
  auto calls = List<Ref<AnyCall>>::Empty();
  for (int i = 0; i < changes.Count(); ++i)
    if (changes[i].Count() > 0) calls.Add(AccessoryRequest::Equip(changes[i], type, party->SetNo, i + 1, equipAction));
  if (calls.Count() == 0) co_return;

  LoadingHold loading;
  if (co_await SendAction(calls, RefreshAfterAccessories(type)) == ActionOutcome::DONE) co_return;
  List<Ref<AnyCall>> refresh(RefreshAfterAccessories(type).requests());
  co_await WebRequestManager::RunInOrder(refresh, /*showsErrors=*/false).IgnoringResult();
}

}  // namespace velden
