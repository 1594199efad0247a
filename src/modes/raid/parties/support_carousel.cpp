#include "modes/raid/parties/support_carousel.h"

#include "api/tower/raid.h"
#include "frame/popups/loading_holds.h"
#include "frame/tutorial/help_pages.h"
#include "sound/se.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_common.h"

namespace velden {

VELDEN_COMPONENT(SupportPartyCarouselScreen, "UICanvasRaidFriendPartyController")

void SupportPartyCarouselScreen::Initialize() {
  SupportPartyScreen::Initialize();
  OnClick(_selectButton, &SupportPartyCarouselScreen::OnSelectClicked);
  OnClick(_howToButton, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    HelpPages::Show(EnumTutorialFirstViewScene::SUPPORT_PARTY);
  });
  _scrollView->WhenTurned(Guard(this, [this](int now, int before) {
    if (now == before) return;
    _scrollView->PlayPageSounds();
    ShowPage(now);
  }));
}

void SupportPartyCarouselScreen::Open() {
  _partyList = List<Ref<CommonRaidSupportParty>>(TowerCommon::state->SupportPartyList.ToArray());
  bool hasParties = _partyList.Count() > 0;
  _nobodyNote->SetActive(!hasParties);
  _scrollView->gameObject().SetActive(hasParties);
  _selectButton->gameObject().SetActive(hasParties);
  _nextPageButton->gameObject().SetActive(hasParties);
  for (int i = 0; i < _partyList.Count(); ++i)
    if (IsChosen(i)) _currentIndex = i;
  ShowPage(_currentIndex);
  if (hasParties) StartTask(CreatePanels());
  HelpPages::ShowOnce(EnumTutorialFirstViewScene::SUPPORT_PARTY);
}

Task SupportPartyCarouselScreen::CreatePanels() {
  LoadingHold loading;
  GameObject* content = _scrollView->gameObject().Find(HorizontalScrollView::ContentPath);
  for (auto& party : _partyList) {
    co_await NextFrame();  // one party a frame, so that the indicator keeps moving
    auto* panel = Templates::Create<SupportPartyPanel>(SupportPartyPanel::PREFAB, content);
    Fill(*panel, party);
    _panels.emplace_back(panel);
  }
  for (auto& panel : _panels)
    while (!panel->IsDone()) co_await NextFrame();

  auto pages = _panels;  // few parties are copied until they fill the ring
  _scrollView->WhenCopied(Guard(this, [this, pages](Ptr<GameObject> page, Ptr<GameObject> copy) {
    auto source = std::ranges::find(pages, page, [](auto& panel) { return Ptr(&panel->gameObject()); });
    if (source == pages.end()) return;
    auto* panel = copy->Get<SupportPartyPanel>();
    Fill(*panel, _partyList[static_cast<int>(source - pages.begin())]);
    _panels.emplace_back(panel);
  }));
  _scrollView->ShowPages(_currentIndex);
}

void SupportPartyCarouselScreen::ShowPage(int index) {
  _currentIndex = index;
  ShowParty(index < _partyList.Count() ? _partyList[index] : nullptr);
  _selectButton->label->text = IsChosen(index) ? "はずす" : "設定する";
}

void SupportPartyCarouselScreen::ShowNextPage() {
  for (auto& panel : _panels) panel->ShowNextPage();
}

bool SupportPartyCarouselScreen::IsChosen(int index) const {
  auto chosen = RaidParties::GetRaidSupportParty();
  return chosen && index < _partyList.Count() && _partyList[index]->UserId == chosen->UserId;
}

void SupportPartyCarouselScreen::OnSelectClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  TowerCommon::state->ChosenSupportParty = IsChosen(_currentIndex) ? nullptr : _partyList[_currentIndex];
  TowerCommon::state->IsSupportPartyChosen = true;
  gameObject().Destroy();
}

}  // namespace velden
