#include "roster/party/pickers/tavrin_slots.h"

#include "api/party/party.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "frame/screens/open_list.h"
#include "master/enums/skills.h"
#include "master/riders/riders.h"
#include "roster/party/roster_actions.h"
#include "roster/stable/slot_filling_screen.h"
#include "sound/se.h"
#include "state/modes/observation_manager.h"
#include "state/roster/party_records.h"
#include "state/roster/roster_texts.h"
#include "state/roster/skill_lists.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"
#include "storage/assets/resource_loading.h"

namespace velden {
namespace {

String StableTitleOf(const RiderInfo& rider) {
  auto category = MasterRiderCategory::Instance().Get(rider.MasterRiderCategoryId);
  if (category) return RosterTexts::GetRiderName(category->DisplayName, category->Epithet) + "\nの預り所";
  Log::Error("not found riderCategory Data !!!");
  return "預り所";
}

}  // namespace

Task TavrinSlotsScreen::OpenSlots(Ref<RiderInfo> rider, Options options) {
  LoadingHold loading;
  _riderInfo = rider;
  _options = options;
  FindTavrinsInUse();

  auto& grid = *_tavrinSlotGrid;
  grid.Focus = TavrinSlotGrid::FocusMode::EACH_BY_ITSELF;
  grid.CornerMark = TavrinThumbnail::CornerMark::TAG_PASSIVE_SKILL;
  grid.CurrentTavrinInfo = options.current;
  grid.OnThumbnailClick = Guard(this, [this](int index) { OnThumbnailClicked(index); });
  grid.OnProfileOpening = Guard(this, [this](int index) { OnProfileShown(index); });
  grid.OnProfileTurned = grid.OnProfileOpening;
  grid.Partner = {rider, options.tag};
  grid.SetMarksPartyMembers(options.marksPartyUse, rider->MasterRiderCategoryId);
  _tavrinPanel->OnTavrinRenamed = Guard(this, [this] { RefillSlots(); });
  OpenList::EntryOf(*_stableBlock).back = [this] {
    PlaySe(Se::SND_SYSTEM_CANCEL);
    ChangeMode(MODE::CHOOSE);
  };
  OnClick(_stableButton, &TavrinSlotsScreen::OnStableClicked);
  OnClick(_welcomeButton, &TavrinSlotsScreen::OnWelcomeClicked);
  OnClick(_sendButton, &TavrinSlotsScreen::OnSendClicked);
  ChangeMode(MODE::CHOOSE);

  auto category = MasterRiderCategory::Instance().Get(rider->MasterRiderCategoryId);
  _riderImage->gameObject().SetActive(false);
  if (!category) co_return;
  auto icon = co_await ResourceLoading::LoadSprite(ResourceCommon::GetRiderIconPath(category));
  _riderImage->sprite = icon;
  _riderImage->gameObject().SetActive(true);
}

void TavrinSlotsScreen::FindTavrinsInUse() {
  const String& category = _riderInfo->MasterRiderCategoryId;
  const auto& favorite = *VeldenManager::state->favoriteTag;
  _favoriteTavrinId = favorite.RiderCategoryId == category ? favorite.TavrinId : "";
  _partyTavrinIds = PartyRecords::TavrinsInParties(category);
  // In the tower, its parties count too, whichever edition of this rider is in them.
  if (_options.place.partyType == EnumPartyType::TOWER)
    for (auto& party : VeldenManager::GetPartyList(_options.place.partyType))
      for (auto& tag : party->TagListArray)
        if (tag->Rider->CategoryId == category) _partyTavrinIds.Add(tag->Tavrin->TavrinId);
  _observingTavrinIds = List<String>::Empty();
  ObservationManager::ForEachMember([&](int team, int slot, const Ref<ObservationMember>& member) {
    if (_options.forTeam && team == _options.forTeam->team && slot == _options.forTeam->slot) return;
    if (member->IsSet() && member->RiderInfo->MasterRiderCategoryId == category)
      _observingTavrinIds.Add(member->TavrinId);
  });
}

void TavrinSlotsScreen::RefillSlots() {
  _tavrinList.Clear();
  for (std::uint32_t slotNo = 1; slotNo <= TavrinSlotMax; ++slotNo) _tavrinList.Add(TavrinSlotGrid::BlankSlot(slotNo));
  if (auto* stock = VeldenManager::state->roster->tavrinsByPerson.Find(_riderInfo->MasterRiderCategoryId))
    for (auto& tavrin : *stock)
      if (tavrin->SlotNo >= 1 && tavrin->SlotNo <= TavrinSlotMax) _tavrinList[tavrin->SlotNo - 1] = tavrin;
}

void TavrinSlotsScreen::RefreshSlots() {
  bool isSending = _mode == MODE::STABLE;
  _selectedIndex = -1;
  _picked.Clear();
  RefillSlots();
  ShowRider();
  ShowSlots();
  ShowStableButtons(!isSending && _options.offersStable);

  _okButton->gameObject().SetActive(!isSending);
  _sendButton->gameObject().SetActive(isSending);
  _okButton->interactable = _sendButton->interactable = false;
  _noSelectionNote->SetActive(isSending && _tavrinList.All([](auto& entry) { return IsBlank(*entry); }));
  _guideText->text = _options.guide;
  if (isSending)
    _guideText->text = _tavrinSlotGrid->IsNothingSelectable() ? "預けられるタヴリンが居ません"
                                                              : "タヴリン預り所に送るタヴリンを選択してください";
}

void TavrinSlotsScreen::ShowRider() const {
  _riderThumbnail->Set(_riderInfo->Rider, MasterRiderCategory::Instance().Get(_riderInfo->MasterRiderCategoryId));
  _riderThumbnail->SetMainInfo(true, Format("Lv.{0}", _riderInfo->Level));
}

void TavrinSlotsScreen::ShowSlots() const {
  bool isSending = _mode == MODE::STABLE;
  auto& grid = *_tavrinSlotGrid;
  grid.FavoriteTavrinId = isSending ? _favoriteTavrinId : "";
  grid.PartyTavrinIds = isSending ? _partyTavrinIds : nullptr;
  grid.ObservingTavrinIds = isSending || _options.forTeam ? _observingTavrinIds : nullptr;
  grid.LearnedTagSkills = SkillLists::GetLearnedRiderPassiveSkillList(
      _riderInfo->Rider, _riderInfo->Level, /*hidesOverridden=*/true, EnumBattlePassiveSkillTypeRider::TAG);
  grid.SetTavrinList(_tavrinList, /*hasNoDetails=*/false);
  for (int i = 0; i < _tavrinList.Count(); ++i)
    if (IsBlank(*_tavrinList[i])) grid.ShowPlusSign(i, !isSending && _options.fillsBlanks);
}

void TavrinSlotsScreen::ShowStableButtons(bool isOffered) const {
  bool isFull = !_tavrinList.Any([](auto& entry) { return IsBlank(*entry); });
  _stableButton->gameObject().SetActive(isOffered);
  _stableGlow->SetActive(isFull);
  _welcomeButton->gameObject().SetActive(isOffered);
  _welcomeButton->interactable = !isFull;
  _freeSlotTag->SetActive(!isFull);
  _fullTag->SetActive(isFull);
}

void TavrinSlotsScreen::ChangeMode(MODE mode) {
  _mode = mode;
  _riderBlock->SetActive(mode == MODE::CHOOSE);
  _stableBlock->SetActive(mode == MODE::STABLE);
  RefreshSlots();
  OnModeChanged();
}

void TavrinSlotsScreen::Select(int index) {
  _tavrinSlotGrid->SetFocus(std::exchange(_selectedIndex, index), /*focus=*/false, /*multi=*/false);
  _tavrinSlotGrid->SetFocus(index, /*focus=*/true, /*multi=*/false);
}

bool TavrinSlotsScreen::IsLoading() const {
  bool waitsForRider = _riderBlock->activeSelf() && !_riderThumbnail->IsDone;
  return waitsForRider || !_tavrinSlotGrid->IsDone();
}

void TavrinSlotsScreen::OnThumbnailClicked(int index) {
  if (index < 0 || index >= _tavrinList.Count() || IsLoading()) return;
  if (_mode == MODE::CHOOSE)
    OnTagThumbnailClicked(index);
  else
    OnStableThumbnailClicked(index);
}

void TavrinSlotsScreen::OnProfileShown(int index) {
  if (_mode == MODE::CHOOSE) OnThumbnailClicked(index);
}

TaskOf<SlotFilling> TavrinSlotsScreen::OpenStableFor(std::uint32_t slotNo) {
  TagToBe tag{_riderInfo, _options.place.order, _options.place.towerId};
  SlotFilling filling = co_await SlotFillingScreen::Open(&gameObject(), slotNo, tag, _options.tag);
  if (filling != SlotFilling::NONE) RefreshSlots();
  co_return filling;
}

// ---- sending to the stable

void TavrinSlotsScreen::OnStableClicked() {
  if (_mode == MODE::STABLE) return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  _riderNameText->text = StableTitleOf(*_riderInfo);
  ChangeMode(MODE::STABLE);
}

void TavrinSlotsScreen::OnStableThumbnailClicked(int index) {
  if (!_tavrinSlotGrid->IsSelectable(index)) return;
  bool wasPicked = _picked.Remove(index);
  if (!wasPicked) _picked.Add(index);
  PlaySe(wasPicked ? Se::SND_SYSTEM_CANCEL : Se::SND_SYSTEM_CURSOR);
  _tavrinSlotGrid->SetFocus(index, !wasPicked, /*multi=*/true);
  _sendButton->interactable = _picked.Count() > 0;
}

Task TavrinSlotsScreen::OnSendClicked() {
  constexpr auto Warning =
      "選択したタヴリンのいずれかがパーティに設定されています。\nタヴリンを預けると、そのタヴリンとライダーのタッグが\n"
      "全てのパーティから外れます。\n（ライダーのレアリティが違う場合も外れます）\n\nよろしいですか？";
  if (_picked.Count() == 0) co_return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  PlaySe(Se::SND_SYSTEM_TAVRIN_LEAVE);
  auto tavrins = List<Ref<TavrinInfo>>::Empty();
  for (int index : _picked) tavrins.Add(_tavrinList[index]);
  auto isInParty = co_await RosterActions::FetchIsInParty(_riderInfo, tavrins);
  if (!isInParty || (*isInParty && !co_await AskYesNo("確認", Warning))) co_return;
  co_await MoveToStable(tavrins);
}

Task TavrinSlotsScreen::MoveToStable(List<Ref<TavrinInfo>> tavrins) {
  auto slotNos = List<std::uint32_t>::Empty();
  for (auto& tavrin : tavrins) slotNos.Add(tavrin->SlotNo);
  LoadingHold loading;
  if (co_await RosterActions::SendToStable(_riderInfo->MasterRiderCategoryId, slotNos, _options.place.towerId))
    RefreshSlots();
}

}  // namespace velden
