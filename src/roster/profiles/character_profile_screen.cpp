// Who a profile shows: the ways of opening it, the paging and the way back.
#include "roster/profiles/character_profile_screen.h"

#include "basics/id.h"
#include "frame/input/input_locks.h"
#include "frame/screens/open_list.h"
#include "frame/screens/ui_utility.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "roster/profiles/profile_parts.h"
#include "roster/views/sorting/tavrin_sorts.h"
#include "sound/se.h"
#include "state/roster/unowned_units.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(CharacterProfileScreen, "CharacterProfileController")

using enum CharacterProfileScreen::PROFILE_TYPE;

namespace {
bool IsFilledSlot(const Ref<TavrinInfo>& entry) { return entry && IsId(entry->MasterTavrinCategoryId); }
}  // namespace

CharacterProfileScreen::CharacterProfileScreen() : _parts(new Parts{this}) {}
CharacterProfileScreen::~CharacterProfileScreen() = default;

// ---- opening

template <class Entry>
void CharacterProfileScreen::InitAs(PROFILE_TYPE type, const ProfilePages<Entry>& pages) {
  _profileType = type;
  _index = pages.index;
  OnProfileTurned = pages.onTurned;
}

void CharacterProfileScreen::SetRider(const String& riderId, const ProfilePages<RiderInfo>& pages) {
  InitAs(PROFILE_RIDER, pages);
  _riderId = riderId;
  _riderList = pages.entries;
}

void CharacterProfileScreen::SetPickupRider(const String& riderId, PickupRiderOptions options) {
  _profileType = PROFILE_GACHA_PICKUP_RIDER;
  _riderId = riderId;
  _isFullyGrown = options.isFullyGrown;
  _unloadsAfterwards = options.unloadsAfterwards;
}

void CharacterProfileScreen::SetUnownedRider(const String& riderId) {
  _profileType = PROFILE_UNOWNED_RIDER;
  _riderId = riderId;
}

void CharacterProfileScreen::SetBookRider(const String& riderId, const ProfilePages<RiderInfo>& pages) {
  SetRider(riderId, pages);
  _profileType = PROFILE_BOOK_RIDER;
  _tabType = RiderModelTab;
}

void CharacterProfileScreen::SetTavrin(const ProfilePages<TavrinInfo>& pages, const TagPartner& partner) {
  InitAs(PROFILE_TAVRIN, pages);
  _tavrinList = pages.entries;
  _partner = partner;
}

void CharacterProfileScreen::SetBookTavrin(const ProfilePages<TavrinInfo>& pages) {
  InitAs(PROFILE_BOOK_TAVRIN, pages);
  _tavrinList = pages.entries;
  _tabType = TavrinModelTab;
}

void CharacterProfileScreen::SetEgg(const ProfilePages<EggStack>& pages, const TagPartner& partner) {
  InitAs(PROFILE_EGG_TAVRIN, pages);
  _partner = partner;
  _tavrinList = List<Ref<TavrinInfo>>::Empty();
  if (!pages.entries.IsNull())
    for (auto& egg : pages.entries) _tavrinList.Add(CreateTavrinInfoFromEggInfo(*egg));
}

void CharacterProfileScreen::SetUnownedTavrin(const String& tavrinId, bool isFullyGrown) {
  _profileType = isFullyGrown ? PROFILE_UNOWNED_TAVRIN_LVMAX : PROFILE_UNOWNED_TAVRIN;
  _isFullyGrown = isFullyGrown;
  _tavrinList = List<Ref<TavrinInfo>>{CreateTavrinInfo(tavrinId, isFullyGrown)};
  _index = 0;
}

bool CharacterProfileScreen::IsRider() const {
  return _profileType == PROFILE_RIDER || _profileType == PROFILE_UNOWNED_RIDER ||
         _profileType == PROFILE_GACHA_PICKUP_RIDER || _profileType == PROFILE_BOOK_RIDER;
}

bool CharacterProfileScreen::IsPreview() const {
  return _profileType == PROFILE_UNOWNED_RIDER || _profileType == PROFILE_GACHA_PICKUP_RIDER ||
         _profileType == PROFILE_UNOWNED_TAVRIN || _profileType == PROFILE_UNOWNED_TAVRIN_LVMAX;
}

void CharacterProfileScreen::Setup() {
  if (!(IsRider() ? SetUpRider() : SetUpTavrin())) {
    gameObject().SetActive(false);
    gameObject().Destroy();
    return;
  }
  OpenFrame();
  SetUpTabs();
  OnClick(_leftButton, &CharacterProfileScreen::OnClickLeftButton);
  OnClick(_rightButton, &CharacterProfileScreen::OnClickRightButton);

  _parts->illustration->OnShown = Guard(this, [this](bool isShown) { CoverWithIllustration(isShown); });
  ProfileModelView& model = *_parts->model;
  model.OnVoiceRiderShown = Guard(this, [this](GameObject& rider) { _parts->talk->SetRiderModel(rider); });
  model.OnRiderTapped = Guard(this, [this] { _parts->talk->OnRiderTapped(); });
  model.Setup(IsRider());
  ShowTab();
  OpenList::EntryOf(gameObject()).stage = false;  // the profile has a stage of its own
}

bool CharacterProfileScreen::SetUpRider() {
  if (!MasterRider::Instance().Find(_riderId)) return false;
  auto& state = *VeldenManager::state;
  auto isThisOne = [this](auto& rider) { return rider && rider->Rider == _riderId; };
  auto isListedIn = [&](const List<Ref<RiderInfo>>& list) { return !list.IsNull() && list.Any(isThisOne); };

  bool isPaged = !IsPreview() && _index >= 0 && isListedIn(_riderList);
  if (!isPaged && !IsPreview()) _riderList = state.roster->riderList;
  if (!isListedIn(_riderList)) {  // such as a pick-up, or any other rider who is in no list
    if (!IsPreview()) _profileType = PROFILE_UNOWNED_RIDER;
    _riderList = List<Ref<RiderInfo>>{CreateRiderInfo(_riderId, _isFullyGrown)};
  }

  SetupPaging(isPaged ? _riderList.Count() : 1);
  if (!IsPreview() || _unloadsAfterwards) _parts->model->bundles.owner = ProfileBundles::Owner::RIDER;
  _index = _riderList.FindIndex(isThisOne);
  SwitchToRider(_riderList[_index]);
  StartTask(_parts->talk->LoadVoices());
  return true;
}

bool CharacterProfileScreen::SetUpTavrin() {
  if (_tavrinList.IsNull() || _index < 0 || _index >= _tavrinList.Count() || !IsFilledSlot(_tavrinList[_index]))
    return false;
  SetupPaging(static_cast<std::int32_t>(std::count_if(_tavrinList.begin(), _tavrinList.end(), IsFilledSlot)));
  _parts->model->bundles.owner = ProfileBundles::Owner::TAVRIN;
  SwitchToTavrin(_tavrinList[_index]);
  return true;
}

Ref<TavrinInfo> CharacterProfileScreen::CreateTavrinInfoFromEggInfo(const EggStack& egg) const {
  if (!IsId(egg.MasterTavrinCategoryId)) return nullptr;
  if (Ref<RiderInfo> rider = SelectedRider()) return TavrinOfEgg(egg, *rider, /*slotNo=*/0);
  return CreateTavrinInfo(egg.MasterTavrinId, /*isFullyGrown=*/false);
}

void CharacterProfileScreen::SetupPaging(std::int32_t count) const {
  SetPagingInteractable(count > 1);
  _pageButtons->SetActive(!IsPreview());
  _parts->titleText->text = IsRider() ? "ライダー詳細" : "タヴリン詳細";
  _parts->pageButtonsText->text = IsRider() ? "ライダーの変更" : "タヴリンの変更";
  _parts->blockTapText->SetActive(!IsPreview());
  _parts->highestLevelNote->SetActive(_isFullyGrown);
  if (!IsRider()) _parts->highestLevelText->text = "Lvと熟練度がMAX時の表示になります";
}

// ---- paging

void CharacterProfileScreen::SwitchToRider(const Ref<RiderInfo>& info) {
  _riderInfo = info;
  _riderRow = MasterRider::Instance().Get(info->Rider);
  auto category = MasterRiderCategory::Instance().Get(_riderRow->MasterRiderCategoryId);
  auto resource = MasterRiderResource::Instance().Get(category->MasterRiderResourceId);
  _illustPath = ResourceCommon::GetRiderFull2DPath(resource->ResourceId, category->MasterRiderColorId);
  _parts->model->bundles.NoteShown(resource->ResourceId, category->MasterRiderColorId);
  _parts->talk->SetRider(_riderRow);
  ShowNamePlate(_riderRow->DisplayName, info->Rarity, category->Attribute);
}

void CharacterProfileScreen::SwitchToTavrin(const Ref<TavrinInfo>& info) {
  _tavrinInfo = info;
  _tavrinCategory = MasterTavrinCategory::Instance().Get(info->MasterTavrinCategoryId);
  _parts->model->bundles.NoteShown(_tavrinCategory->ResourceId, 0);
  ShowNamePlate(_tavrinCategory->DisplayName, info->Rarity, _tavrinCategory->Attribute);
}

Task CharacterProfileScreen::TurnPage(std::int32_t step) {
  TouchBlock block;
  _parts->talk->StopTalk();
  _parts->model->DestroyModels();
  _parts->illustration->Forget();
  if (IsRider()) {
    StepIndex(step, _riderList.Count());
    SwitchToRider(_riderList[_index]);
    co_await _parts->talk->LoadVoices();
  } else {
    do {
      StepIndex(step, _tavrinList.Count());
    } while (!IsFilledSlot(_tavrinList[_index]));
    SwitchToTavrin(_tavrinList[_index]);
  }
  ShowTab();
  _parts->model->ResetView();
  if (OnProfileTurned) OnProfileTurned(_index);
  PlaySe(Se::SND_SYSTEM_CURSOR);
}

// ---- closing

void CharacterProfileScreen::OnBackButtonClicked() {
  _parts->talk->StopTalk();
  CloseFrame();
}

}  // namespace velden
