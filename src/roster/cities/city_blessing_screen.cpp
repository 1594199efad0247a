#include "roster/cities/city_blessing_screen.h"

#include "api/party/party.h"
#include "api/shared/stats.h"
#include "basics/define.h"
#include "frame/input/input_locks.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/content_release_popups.h"
#include "master/cities/cities.h"
#include "roster/party/roster_actions.h"
#include "sound/se.h"
#include "state/home/city_bless_info.h"
#include "state/roster/owned.h"
#include "state/roster/party_records.h"
#include "storage/assets/resource_loading.h"

namespace velden {

VELDEN_COMPONENT(CityBlessingScreen, "BlessSelectController")

namespace {

constexpr auto BlessContent = Common::Define::BlessingContentOpenKey;

}  // namespace

TaskOf<bool> CityBlessingScreen::Open(Ptr<GameObject> opener, TagPlace place) {
  SubScreen<CityBlessingScreen> screen(PREFAB, {.opener = opener});
  screen->Init(place);
  co_return co_await screen.Result();
}

void CityBlessingScreen::Init(const TagPlace& place) {
  BeginSetup();
  _place = place;
  _currentCityBless = PartyRecords::FindTag(place.partyType, place.setNo, place.order)->CityBless;
  GenerateCityBlessList();
  OnClick(_helpButton, [this] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    ContentReleaseDetails::ExplainOn(gameObject(), BlessContent, /*inAnyCase=*/true);
  });
  _cityMap->OnCityButtonClick = [this](std::int32_t index) { OnCityButtonClick(index); };
  _cityMap->OnCityButtonLongPress = [this](std::int32_t index) { OnCityButtonLongPress(index); };
  _cityRiderList->OnClosed = [this] { ShowRiderList(false); };
  _cityMap->Set(_cityBlessList, _currentCityBless);
  _tagBlessingPanel->Set(place);
  StartTask(Load());
}

// A city of which the player has no record is locked.
void CityBlessingScreen::GenerateCityBlessList() {
  for (auto* city : MasterCity::Listed()) {
    if (_cityBlessList.size() == CityMap::CitySlotMax) break;
    auto known = Owned::CityBless(city->Id);
    _cityBlessList.push_back(known ? known : New<CityBlessInfo>(city->Id, New<CommonAllParameter>()));
  }
}

Task CityBlessingScreen::Load() {
  LoadingHold loading;
  auto iconPaths = List<String>::Empty();
  for (auto& blessing : _cityBlessList) {
    auto city = MasterCity::Instance().Get(blessing->MasterCityId);
    auto item = MasterCityBlessItem::Instance().Get(city->MasterCityBlessItemId);
    iconPaths.Add(item ? item->ThumbnailId : "");
  }
  _itemPictures = co_await ResourceLoading::LoadSprites(this, iconPaths);
  while (!_cityMap->IsDone || !_tagBlessingPanel->IsDone) co_await NextFrame();
  loading.Release();
  SetWayBack([this] { Close(/*isUpdated=*/false); });
  OnClick(_okButton, &CityBlessingScreen::ChangeCityBless);
  _okButton->interactable = false;
  EndSetup();
  ContentReleaseDetails::ExplainOn(gameObject(), BlessContent);
}

String CityBlessingScreen::ChosenCity() const {
  std::int32_t index = _cityMap->SelectedIndex;
  return index == -1 ? NoId : _cityBlessList[index]->MasterCityId;
}

// A second tap on the chosen city takes its blessing off.
void CityBlessingScreen::OnCityButtonClick(std::int32_t index) const {
  bool chooses = index != _cityMap->SelectedIndex;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  PlaySe(chooses ? Se::SND_SYSTEM_LB_BLESSING_ON : Se::SND_SYSTEM_LB_BLESSING_OFF);
  _cityMap->SetChosen(index, chooses);
  _tagBlessingPanel->Preview(ChosenCity());
  _okButton->interactable = ChosenCity() != _currentCityBless;
}

void CityBlessingScreen::OnCityButtonLongPress(std::int32_t index) const {
  PlaySe(Se::SND_SYSTEM_WINDOW_OPEN);
  ShowRiderList(true);
  _cityRiderList->Set(_cityBlessList[index]->MasterCityId, _cityMap->GetCityEmblem(index), _itemPictures[index]);
}

void CityBlessingScreen::ShowRiderList(bool isShown) const {
  _cityRiderList->gameObject().SetActive(isShown);
  _cityMapCanvasGroup->alpha = isShown ? 0 : 1;
  _cityMapCanvasGroup->blocksRaycasts = !isShown;
  _cityMap->IsOverlapped = isShown;
  if (isShown)
    _cityMap->StopSparkles();
  else
    _cityMap->ResumeSparkles();
}

Task CityBlessingScreen::ChangeCityBless() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  LoadingHold loading;
  co_await RosterActions::ChangeCityBless(_place.partyType, _place.setNo, _place.order, ChosenCity());
  Close(/*isUpdated=*/true);
}

}  // namespace velden
