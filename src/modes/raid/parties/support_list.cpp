#include "modes/raid/parties/support_list.h"

#include "api/tower/raid.h"
#include "api/tower/tower_calls.h"
#include "api/tower/tower_request.h"
#include "engine/objects/templates.h"
#include "frame/popups/questions.h"
#include "frame/screens/send_change.h"
#include "frame/screens/sub_screen.h"
#include "frame/tutorial/help_pages.h"
#include "master/system/constants.h"
#include "modes/raid/parties/support_detail.h"
#include "modes/raid/parts/raid_party_plate.h"
#include "sound/audio.h"
#include "sound/se.h"
#include "state/modes/raid_parties.h"
#include "state/modes/tower_common.h"

namespace velden {

class SupportPartyChoiceCell : public ListCellOf<SupportPartyChoice> {
  void ShowItem(const SupportPartyChoice& choice) override {
    auto* plate = Get<RaidPartyPlate>();
    plate->SetClickedAction(choice.onClick);
    plate->SetDetailsAction(choice.onDetails);
    plate->SetDeleteAction(choice.onDelete);
    if (choice.party)
      plate->Set(choice.party, /*showsSpecialEffects=*/true);
    else
      plate->ShowRemoval();
    plate->SetSelected(choice.isMarked, choice.isChosen);
  }
};
VELDEN_COMPONENT(SupportPartyChoiceCell)
VELDEN_COMPONENT(SupportPartyChoiceList, "RaidFriendPartyVerticalViewController")
VELDEN_COMPONENT(SupportPartySelectScreen, "UICanvasRaidFriendPartySelectController")

void SupportPartyChoiceList::Set(const List<SupportPartyChoice>& parties, int shownIndex) {
  ListOf::Set(parties);
  ShowFromIndex(shownIndex);
}

void SupportPartyChoiceList::MarkParty(int index) {
  for (int i = 0; i < _itemDataList.Count(); ++i) _itemDataList[i].isMarked = i == index;
  RefreshItems();
}

float SupportPartyChoiceList::CellHeightAtIndex(std::int32_t index) {
  constexpr float PartyHeight = 460, RemoveHeight = 130;
  bool isRemove = index >= 0 && index < _itemDataList.Count() && !_itemDataList[index].party;
  return isRemove ? RemoveHeight : PartyHeight;
}

void SupportPartyChoiceList::PrepareCell(GameObject& cell) { cell.GetOrAdd<SupportPartyChoiceCell>(); }

// ---- the screen

void SupportPartySelectScreen::Initialize() {
  OnClick(_decideButton, &SupportPartySelectScreen::OnDecideClicked);
  OnClick(_howToButton, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    HelpPages::Show(EnumTutorialFirstViewScene::SUPPORT_PARTY);
  });
}

void SupportPartySelectScreen::Open() {
  _limitText->text =
      Format("借りられるのは{0}組までです。いっぱいのときに出会うと、\n戦力の低いパーティと入れ替わります。",
             ConstantOf(EnumConfig::MAX_FRIEND_PARTY_NUM_IN_TOWER));
  Show(RaidParties::GetRaidSupportParty());
}

// A party that is no longer lent counts as none.
int SupportPartySelectScreen::IndexOf(const Ref<CommonRaidSupportParty>& party) const {
  int index = _parties.FindIndex([&](auto& lent) { return lent && party && lent->UserId == party->UserId; });
  return index >= 0 ? index : _parties.Count() - 1;
}

void SupportPartySelectScreen::Show(const Ref<CommonRaidSupportParty>& marked) {
  _parties = List<Ref<CommonRaidSupportParty>>(TowerCommon::state->SupportPartyList.ToArray());
  _nobodyNotice->SetActive(_parties.Count() == 0);
  _parties.Add(nullptr);
  _markedIndex = IndexOf(marked);
  _chosenIndex = IndexOf(RaidParties::GetRaidSupportParty());

  auto rows = List<SupportPartyChoice>::Empty();
  for (int i = 0; i < _parties.Count(); ++i) {
    auto& party = _parties[i];
    SupportPartyChoice row{.party = party, .isMarked = i == _markedIndex, .isChosen = i == _chosenIndex};
    row.onClick = Guard(this, [this, i] { OnPartyClicked(i); });
    if (party) {
      row.onDetails = Guard(this, [this, party] { StartTask(OpenDetail(party)); });
      row.onDelete = Guard(this, [this, id = party->UserId] { StartTask(AskAndDelete(id)); });
    }
    rows.Add(row);
  }
  _list->Set(rows, _markedIndex);
  _decideButton->interactable = _markedIndex != _chosenIndex;
}

// Another touch on the marked party unmarks it.
void SupportPartySelectScreen::OnPartyClicked(int index) {
  int none = _parties.Count() - 1;
  if (index == _markedIndex && index == none) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _markedIndex = index == _markedIndex ? none : index;
  _list->MarkParty(_markedIndex);
  _decideButton->interactable = _markedIndex != _chosenIndex;
}

void SupportPartySelectScreen::OnDecideClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  TowerCommon::state->ChosenSupportParty = _parties[_markedIndex];
  TowerCommon::state->IsSupportPartyChosen = true;
  gameObject().Destroy();
}

Task SupportPartySelectScreen::OpenDetail(Ref<CommonRaidSupportParty> party) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<SupportPartyDetailScreen> detail(SupportPartyDetailScreen::PREFAB, {.opener = &gameObject()});
  detail->Set(party);
  co_await detail.Closed();
}

Task SupportPartySelectScreen::AskAndDelete(String userId) {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  constexpr auto Question =
      "このサポートパーティとお別れしますか?\n\n守護竜戦パーティに設定中の\nサポートパーティとお別れする場合、\n"
      "次に戦力の高いサポートパーティが\n自動設定されます。";
  if (!co_await AskYesNo("確認", Question)) co_return;
  Audio::TowerSoundPlayer()->Request(SoundNumbers::SndTower::SND_TOWER_PARTYSET_RELEASE);
  String tower = TowerCommon::CurrentTowerId();
  auto call = TowerRequest::DeleteSupportParty(tower, userId);
  auto parties = TowerRequest::TowerResources({.MasterTowerId = tower, .SupportParties = true});
  RunOutcome outcome = co_await SendChange({call}, Refresh().IfFailed(Refresh().Then(parties)));
  if (outcome.leadsToTitle) co_return;
  // What the player has marked and not yet decided on stays marked, unless it was this one.
  auto marked = _parties[_markedIndex];
  bool isUndecided = _markedIndex != _chosenIndex && !(marked && marked->UserId == userId);
  Show(isUndecided ? marked : RaidParties::GetRaidSupportParty());
}

}  // namespace velden
