// Who a profile shows: the ways of opening it, the paging and the way back.
#include "roster/profiles/character_profile.h"

#include "frame/helpers/utility.h"
#include "frame/input/input_locks.h"
#include "frame/screens/ui_utility.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "roster/party/party_manager.h"
#include "roster/profiles/profile_parts.h"
#include "roster/views/sorting/tavrin_sorts.h"
#include "sound/se.h"
#include "state/roster/unowned_units.h"
#include "state/velden_manager.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(CharacterProfileController)

using enum CharacterProfileController::PROFILE_TYPE;

namespace {
bool IsFilledSlot(const Ref<TavrinInfo>& entry) {
  return entry && Utility::CheckExistIDValue(entry->MasterTavrinCategoryId);
}
void ShowHomeStage(bool isShown) {
  if (Ptr<GameObject> stage = VeldenManager::state->StageObject) stage->SetActive(isShown);
}
}  // namespace

CharacterProfileController::CharacterProfileController() : _parts(new Parts{this}) {}
CharacterProfileController::~CharacterProfileController() = default;

// ---- opening

void CharacterProfileController::InitAs(PROFILE_TYPE type, const String& riderId, const RiderProfileOptions& options) {
  _profileType = type;
  _riderId = riderId;
  _index = options.idx;
  _isList = options.isList;
  _isLvMax = options.isLvMax;
  _isForceResourceUnloadRider = options.isForceResourceUnload;
  OnSideButtonCallback = options.sideCallBack;
}

void CharacterProfileController::RiderInit(const String& mstRiderId, const RiderProfileOptions& options) {
  InitAs(PROFILE_RIDER, mstRiderId, options);
}

void CharacterProfileController::GachaPickupRiderInit(const String& mstRiderId, const RiderProfileOptions& options) {
  InitAs(PROFILE_GACHA_PICKUP_RIDER, mstRiderId, options);
}

void CharacterProfileController::GachaNoBoxRiderInit(const String& mstRiderId, const RiderProfileOptions& options) {
  InitAs(PROFILE_NO_BOX_RIDER, mstRiderId, options);
}

void CharacterProfileController::BookRiderInit(const String& mstRiderId, const RiderProfileOptions& options) {
  InitAs(PROFILE_BOOK_RIDER, mstRiderId, options);
  _tabType = TAB_3;
}

void CharacterProfileController::TavrinInit(std::int32_t idx, const Action<std::int32_t>& action) {
  InitAs(PROFILE_TAVRIN, "", {.idx = idx, .sideCallBack = action});
}

void CharacterProfileController::BookTavrinInit(std::int32_t idx, const Action<std::int32_t>& action) {
  InitAs(PROFILE_BOOK_TAVRIN, "", {.idx = idx, .sideCallBack = action});
  _tabType = TAB_4;
}

void CharacterProfileController::EggInit(const String& mstId, std::int32_t idx, PROFILE_TYPE profileType,
                                         const Action<std::int32_t>& action) {
  bool isLvMax = profileType == PROFILE_NO_BOX_TAVRIN_LVMAX;
  InitAs(profileType, "", {.idx = idx, .sideCallBack = action, .isLvMax = isLvMax});
  _tavrinId = mstId;
}

bool CharacterProfileController::IsRider() const {
  return _profileType == PROFILE_RIDER || _profileType == PROFILE_NO_BOX_RIDER ||
         _profileType == PROFILE_GACHA_PICKUP_RIDER || _profileType == PROFILE_BOOK_RIDER;
}

bool CharacterProfileController::IsPreview() const {
  return _profileType == PROFILE_NO_BOX_RIDER || _profileType == PROFILE_GACHA_PICKUP_RIDER ||
         _profileType == PROFILE_NO_BOX_TAVRIN || _profileType == PROFILE_NO_BOX_TAVRIN_LVMAX;
}

void CharacterProfileController::Setup() {
  _partyManager = PartyManager::Find();
  if (!(IsRider() ? RiderSetup() : TavrinSetup())) {
    gameObject().SetActive(false);
    gameObject().Destroy();
    return;
  }
  OpenFrame();
  ToggleTabSetup();
  OnClick(_leftButton, &CharacterProfileController::OnClickLeftButton);
  OnClick(_rightButton, &CharacterProfileController::OnClickRightButton);

  _parts->illustration->OnShown = Guard(this, [this](bool isShown) { CoverWithIllustration(isShown); });
  ProfileModelView& model = *_parts->model;
  model.OnVoiceRiderShown = Guard(this, [this](GameObject& rider) { _parts->talk->SetRiderObj(rider); });
  model.OnClickedVoiceRiderTouch = Guard(this, [this] { _parts->talk->OnClickedVoiceRiderTouch(); });
  model.Setup(IsRider());
  TabBtnChange();
  ShowHomeStage(false);
}

bool CharacterProfileController::RiderSetup() {
  if (!MasterRider::Instance().Find(_riderId)) return false;
  auto& state = *VeldenManager::state;
  auto isThisOne = [this](auto& rider) { return rider && rider->Rider == _riderId; };
  auto isListedIn = [&](const List<Ref<RiderInfo>>& list) { return !list.IsNull() && list.Any(isThisOne); };

  if (_profileType == PROFILE_RIDER && _isList && _partyManager) _riderList = _partyManager->sortedRiderList;
  if (_profileType == PROFILE_NO_BOX_RIDER || (_profileType == PROFILE_BOOK_RIDER && _isList))
    _riderList = state.riderListNoBox;
  _isList = _isList && !IsPreview() && _index >= 0 && isListedIn(_riderList);
  if (!_isList && !IsPreview()) _riderList = state.riderList;
  if (!isListedIn(_riderList)) {  // a pick-up, or any other rider whom no list holds
    if (!IsPreview()) _profileType = PROFILE_NO_BOX_RIDER;
    CreateRiderListNoBox({_riderId}, _isLvMax);
    _riderList = state.riderListNoBox;
  }

  SetupPaging(_isList ? _riderList.Count() : 1);
  if (!IsPreview() || _isForceResourceUnloadRider) _parts->model->bundles.owner = ProfileBundles::Owner::RIDER;
  _index = _riderList.FindIndex(isThisOne);
  TakeRider(_riderList[_index]);
  StartTask(_parts->talk->SetupVoiceRider());
  return true;
}

bool CharacterProfileController::TavrinSetup() {
  _tavrinList = ListedTavrins();
  if (IsPreview()) _index = 0;
  if (_tavrinList.IsNull() || _index < 0 || _index >= _tavrinList.Count() || !IsFilledSlot(_tavrinList[_index]))
    return false;
  SetupPaging(static_cast<std::int32_t>(std::count_if(_tavrinList.begin(), _tavrinList.end(), IsFilledSlot)));
  _parts->model->bundles.owner = ProfileBundles::Owner::TAVRIN;
  TakeTavrin(_tavrinList[_index]);
  return true;
}

List<Ref<TavrinInfo>> CharacterProfileController::ListedTavrins() const {
  auto tavrins = List<Ref<TavrinInfo>>::Empty();
  if (_profileType == PROFILE_BOOK_TAVRIN) return VeldenManager::state->tavrinListBook;
  if (_profileType == PROFILE_TAVRIN && _partyManager) return _partyManager->tavrinList;
  if (IsPreview()) tavrins.Add(CreateTavrinInfo(_tavrinId, _isLvMax));
  if (_profileType == PROFILE_EGG_TAVRIN && _partyManager)
    for (auto& egg : _partyManager->eggDetailList) tavrins.Add(CreateTavrinInfoFromEggInfo(*egg));
  return tavrins;
}

Ref<TavrinInfo> CharacterProfileController::CreateTavrinInfoFromEggInfo(const EggDetailInfo& egg) const {
  if (!Utility::CheckExistIDValue(egg.MasterTavrinCategoryId)) return nullptr;
  if (Ref<RiderInfo> rider = SelectedRider()) return TavrinOfEgg(egg, *rider, /*slotNo=*/0);
  return CreateTavrinInfo(egg.MasterTavrinId, /*isLvMax=*/false);
}

void CharacterProfileController::SetupPaging(std::int32_t count) const {
  SetPagingInteractable(count > 1);
  _charaChangeBtnBlock->SetActive(!IsPreview());
  _parts->titleText->text = IsRider() ? "ライダー詳細" : "タヴリン詳細";
  _parts->sideBtnBlockTxt->text = IsRider() ? "ライダーの変更" : "タヴリンの変更";
  _parts->blockTapText->SetActive(!IsPreview());
  _parts->blockInfoText->SetActive(_isLvMax);
  if (!IsRider()) _parts->attentionBlockInfoText->text = "Lvと熟練度がMAX時の表示になります";
}

// ---- paging

void CharacterProfileController::TakeRider(const Ref<RiderInfo>& info) {
  _riderInfo = info;
  _mstRider = MasterRider::Instance().Get(info->Rider);
  auto category = MasterRiderCategory::Instance().Get(_mstRider->MasterRiderCategoryId);
  auto resource = MasterRiderResource::Instance().Get(category->MasterRiderResourceId);
  _illustPath = ResourceCommon::GetRiderFull2DPath(resource->ResourceId, category->MasterRiderColorId);
  _parts->model->bundles.AssetBundleUnloadCheck(resource->ResourceId, category->MasterRiderColorId);
  _parts->talk->SetupTrustTalk(_mstRider);
  ShowNamePlate(_mstRider->DisplayName, info->Rarity, category->Attribute);
}

void CharacterProfileController::TakeTavrin(const Ref<TavrinInfo>& info) {
  _tavrinInfo = info;
  _mstTavrinCat = MasterTavrinCategory::Instance().Get(info->MasterTavrinCategoryId);
  _parts->model->bundles.AssetBundleUnloadCheck(_mstTavrinCat->ResourceId, 0);
  ShowNamePlate(_mstTavrinCat->DisplayName, info->Rarity, _mstTavrinCat->Attribute);
}

Task CharacterProfileController::TurnPage(std::int32_t step) {
  TouchBlock block;
  _parts->talk->StopRequestVoice();
  _parts->model->DestroyModels();
  _parts->illustration->Forget();
  if (IsRider()) {
    StepIndex(step, _riderList.Count());
    TakeRider(_riderList[_index]);
    co_await _parts->talk->SetupVoiceRider();
  } else {
    do {
      StepIndex(step, _tavrinList.Count());
    } while (!IsFilledSlot(_tavrinList[_index]));
    TakeTavrin(_tavrinList[_index]);
  }
  TabBtnChange();
  _parts->model->ResetViewCtrl();
  if (OnSideButtonCallback) OnSideButtonCallback(_index);
  PlaySe(Se::SND_SYSTEM_CURSOR);
}

// ---- closing

void CharacterProfileController::OnBackButtonClicked() {
  _parts->talk->StopRequestVoice();
  CloseFrame();
  ShowHomeStage(true);
}

}  // namespace velden
