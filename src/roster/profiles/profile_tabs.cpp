// What a character's profile shows on each of its tabs.
#include "api/party/party.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "roster/cards/attribute_icon.h"
#include "roster/profiles/profile_parts.h"
#include "sound/se.h"
#include "state/roster/growth_rules.h"
#include "state/roster/owned.h"
#include "state/roster/party_records.h"

namespace velden {

using enum CharacterProfileScreen::PROFILE_TYPE;

void CharacterProfileScreen::SetUpTabs() {
  constexpr std::array TavrinLabels{"タッグ技", "タヴリン技", "タヴリン特性", "プロフィール"};
  _parts->tabButtons->SetActive(_profileType != PROFILE_BOOK_TAVRIN);
  _parts->tabToggles[_tabType]->SetIsOn(true);
  for (TAB_TYPE tab : {TAB_1, TAB_2, TAB_3, TAB_4}) {
    Toggle& toggle = *_parts->tabToggles[tab];
    if (!IsRider()) toggle.gameObject().Find("value")->Get<TextElement>()->text = TavrinLabels[tab];
    toggle.gameObject().SetActive(_profileType != PROFILE_BOOK_RIDER || tab >= RiderModelTab);
    toggle.onValueChanged.Add(Guard(this, [this, tab](bool isOn) {
      if (isOn && _tabType != tab) OnClickedTab(tab);
    }));
  }
}

void CharacterProfileScreen::OnClickedTab(TAB_TYPE index) {
  PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
  _parts->talk->StopTalk();
  _tabType = index;
  ShowTab();
  _parts->model->ResetView();
}

void CharacterProfileScreen::ShowTab() {
  _parts->skills->Clear();
  _parts->illustration->HideButton();
  if (_tabType == TAB_1) ShowTab1();
  if (_tabType == TAB_2) ShowTab2();
  if (_tabType == TAB_3) ShowTab3();
  if (_tabType == TAB_4) ShowTab4();
  _parts->skillScroll->SetVerticalNormalizedPosition(1);
}

void CharacterProfileScreen::ShowTab1() {
  ShowSkillPage();
  if (IsRider())
    _parts->skills->AddRiderActives(*_riderInfo);
  else
    _parts->skills->AddTagActives(*_tavrinInfo);
}

void CharacterProfileScreen::ShowTab2() {
  ShowSkillPage();
  if (IsRider())
    _parts->skills->AddRiderPassives(*_riderInfo);
  else
    _parts->skills->AddTavrinActives(*_tavrinInfo);
}

void CharacterProfileScreen::ShowTab3() {
  if (!IsRider()) {
    ShowSkillPage();
    _parts->skills->AddTavrinPassives(*_tavrinInfo);
    return;
  }
  ShowModelPage(/*showsVoices=*/false);
  auto profile = MasterRiderProfile::Instance().Get(_riderRow->MasterRiderProfileId);
  ShowProfileText(profile ? profile->Introduction : String(""));
  _parts->model->ShowRider(_riderRow);
  _parts->illustration->Offer(_illustPath, _riderInfo->Rarity);
}

void CharacterProfileScreen::ShowTab4() {
  ShowModelPage(/*showsVoices=*/IsRider());
  if (IsRider()) {
    _parts->talk->ShowVoiceList(*_riderInfo, /*isSample=*/_profileType == PROFILE_GACHA_PICKUP_RIDER);
    _parts->model->ShowVoiceRider(_riderRow);
    return;
  }
  auto profile = MasterTavrinProfile::Instance().Get(_tavrinCategory->Id);
  ShowProfileText(profile ? profile->Profile : String(""));
  _parts->model->ShowTavrin(_tavrinCategory);
}

// ---- the skills

void CharacterProfileScreen::ShowSkillPage() {
  _modelMix.reset();
  _parts->model->Hide();
  _parts->modelPage->SetActive(false);
  _parts->skillPage->SetActive(true);
  _parts->riderCard->gameObject().SetActive(IsRider());
  _parts->tavrinCard->gameObject().SetActive(!IsRider());
  if (IsRider())
    _parts->riderCard->Set(_riderInfo, nullptr, /*hidesStats=*/false, /*isUnowned=*/IsPreview());
  else
    ShowTavrinCard();
}

void CharacterProfileScreen::ShowTavrinCard() const {
  TagCard& card = *_parts->tavrinCard;
  Ref<RiderInfo> rider = SelectedRider();
  if (!rider) {
    card.SetTavrinOnly(_tavrinInfo, std::max(GetTavrinProficiencyLevel(_tavrinInfo->MasterTavrinCategoryId), 1u));
    return;
  }
  auto tag = PartyRecords::CreatePartyTagInfo(0, rider, _tavrinInfo);
  const Ref<CommonPartyTag>& edited = _partner.tag;
  bool isCompared = edited && edited->Rider && rider == _partner.rider;
  card.ExcludesCityBless = true;
  card.ExcludesAccessories = true;
  card.Set(tag, isCompared ? edited : tag);
}

Ref<RiderInfo> CharacterProfileScreen::SelectedRider() const {
  if (_profileType != PROFILE_TAVRIN && _profileType != PROFILE_EGG_TAVRIN) return nullptr;
  const Ref<RiderInfo>& rider = _partner.rider;
  // A list of several riders' tavrins selects no rider: each is shown with its own.
  if (_profileType == PROFILE_TAVRIN && (!rider || rider->MasterRiderCategoryId != _tavrinInfo->MasterRiderCategoryId))
    return Owned::RiderOfPerson(_tavrinInfo->MasterRiderCategoryId);
  return rider && !rider->Rider.IsNullOrEmpty() ? rider : nullptr;
}

std::uint32_t CharacterProfileScreen::GetTavrinProficiencyLevel(const String& speciesId) const {
  return _isFullyGrown ? GrowthRules::HighestProficiencyCap(speciesId)
                       : GrowthRules::GetTavrinProficiencyLevel(speciesId);
}

// ---- the model

void CharacterProfileScreen::ShowModelPage(bool showsVoices) {
  if (!_modelMix) _modelMix.emplace(AudioMixerManager::SNAPSHOT_TYPE::LOBBY_DETAILS, 0.5f);
  _parts->skillPage->SetActive(false);
  _parts->modelPage->SetActive(true);
  _parts->voiceListBlock->SetActive(showsVoices);
  _parts->profileBlock->SetActive(!showsVoices);
  _parts->tapText->text = showsVoices ? "ボタン　：ボイス再生" : "タップ　：アクション";
}

void CharacterProfileScreen::ShowNamePlate(const String& name, std::uint32_t rarity, std::uint32_t attribute) const {
  String stars = "";
  for (std::uint32_t star = 0; star < rarity; ++star) stars += "★";
  _parts->nameText->text = name;
  _parts->rarityText->text = stars;
  ShowAttributeIcon(*_parts->attributeIcon, static_cast<EnumAttribute>(attribute));
}

void CharacterProfileScreen::ShowProfileText(const String& text) const {
  _parts->profileText->text = text;
  _parts->profileScroll->SetVerticalNormalizedPosition(1);
}

void CharacterProfileScreen::CoverWithIllustration(bool isCovered) {
  ShowWaysBack(!isCovered);
  _parts->page->SetActive(!isCovered);
  if (isCovered)
    _parts->model->Hide();
  else
    _parts->model->ShowRider(_riderRow);
}

}  // namespace velden
