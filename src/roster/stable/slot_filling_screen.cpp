#include "roster/stable/slot_filling_screen.h"

#include "api/box/box_cache.h"
#include "api/box/tavrin_calls.h"
#include "api/box/tavrin_request.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/skills.h"
#include "roster/party/roster_actions.h"
#include "roster/stable/hatching.h"
#include "roster/stable/hatching_question_modal.h"
#include "roster/views/sorting/tavrin_sorts.h"
#include "sound/se.h"
#include "state/roster/party_records.h"
#include "state/roster/skill_lists.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(SlotFillingScreen, "PartyEggTavrinStorageController")

namespace {

constexpr auto TagPassive = EnumBattlePassiveSkillTypeRider::TAG;

// Shows the list anew. Returns the new index of the entry that was at `index`, or -1 if there is none or a filter hides
// it now.
template <class T>
std::int32_t SortAgain(List<T>& shown, const SortedList<T>& all, std::int32_t index) {
  T selected = index < 0 ? nullptr : shown[index];
  shown = all.Shown();
  return shown.IndexOf(selected);
}

}  // namespace

TaskOf<SlotFilling> SlotFillingScreen::Open(Ptr<GameObject> opener, std::uint32_t slotNo, TagToBe tag,
                                            Ref<CommonPartyTag> presentTag) {
  SubScreen<SlotFillingScreen> screen(PREFAB, {.opener = opener});
  screen->Init(slotNo, tag, presentTag);
  co_return co_await screen.Result();
}

void SlotFillingScreen::Init(std::uint32_t slotNo, const TagToBe& tag, const Ref<CommonPartyTag>& presentTag) {
  BeginSetup();
  _slotNo = slotNo;
  _tag = tag;
  _presentTag = presentTag;
  SetWayBack([this] { Finish(SlotFilling::NONE); });
  TagCard& card = *_tagPanel;
  card.TowerId = _tag.towerId;
  card.ExcludesCityBless = card.ExcludesAccessories = card.ExcludesRegularTagBonus = true;
  _riderAlone = PartyRecords::CreatePartyTagInfo(_tag.order, _tag.rider, nullptr);
  ShowTab(MODE::EGG);
  StartTask(FetchStable());
}

// After a failure, which the player has been shown, the stable is empty.
Task SlotFillingScreen::FetchStable() {
  LoadingHold loading;
  auto stable = co_await Send(TavrinRequest::TavrinsInStable(_tag.rider->MasterRiderCategoryId));
  ShowLists(stable ? TavrinInfosOf(*stable->Tavrins) : List<Ref<TavrinInfo>>::Empty());
}

void SlotFillingScreen::ShowLists(const List<Ref<TavrinInfo>>& stable) {
  _stable = SortedStableTavrins(_tag);
  _stable->Set(stable);
  _eggs = SortedEggs(_tag);
  if (IsInTutorial()) _eggs->StopStoring(/*keepsChoice=*/false);  // the tutorial's guide points at the first
  _eggs->Set(EggStack::HatchableBy(_tag.rider->MasterRiderCategoryId, stable));
  SetUpEggList();

  _tabs->onSelected.Add(Guard(this, [this](int index) {
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    ShowTab(static_cast<MODE>(index));
  }));
  OnClick(_okButton, &SlotFillingScreen::OnOkButtonClicked);
  EndSetup();
  if (IsAtTutorialStep(EnumTutorialStep::LEVEL_UP_RIDER))
    StartTutorial(6, {[this] { OnEggClicked(0); }, [this] { _okButton->onClick.Invoke(); }});
}

void SlotFillingScreen::SetUpEggList() {
  EggThumbnailList& list = *_eggThumbnailList;
  list.OnThumbnailClick = list.OnProfileTurned = list.OnProfileOpening =
      Guard(this, [this](std::int32_t index) { OnEggClicked(index); });
  list.AllTagSkills = SkillLists::GetAllRiderPassiveSkillList(_tag.rider->Rider, /*hidesOverridden=*/false, TagPassive);
  list.OpensOwnedProfiles = true;
  list.Partner = {_tag.rider, _presentTag};
  list.TowerId = _tag.towerId;
  _eggSortBar->Bind(*_eggs, Guard(this, [this] { ShowSortedEggs(); }), list.gameObject());
}

void SlotFillingScreen::SetUpTavrinList() {
  TavrinThumbnailList& list = *_tavrinThumbnailList;
  list.OnThumbnailClick = list.OnProfileTurned = list.OnProfileOpening =
      Guard(this, [this](std::int32_t index) { OnTavrinThumbnailClicked(index); });
  list.CornerMark = TavrinThumbnail::CornerMark::TAG_PASSIVE_SKILL;
  list.AllTagSkills = _eggThumbnailList->AllTagSkills;
  list.LearnedTagSkills = SkillLists::GetLearnedRiderPassiveSkillList(_tag.rider->Rider, _tag.rider->Level,
                                                                      /*hidesOverridden=*/true, TagPassive);
  list.Partner = {_tag.rider, _presentTag};
  list.TowerId = _tag.towerId;
  _stableSortBar->Bind(*_stable, Guard(this, [this] { ShowSortedStable(); }), list.gameObject());
}

// ---- the two lists

void SlotFillingScreen::ShowTab(MODE mode) {
  Select(-1);
  _mode = mode;
  bool isEgg = mode == MODE::EGG;
  _eggBlock->SetActive(isEgg);
  _stableBlock->SetActive(!isEgg);
  NameOkButton();
  _guideText->text =
      isEgg ? "孵化させるタヴリンタマゴを選択してください" : "タヴリン預り所から出すタヴリンを選択してください";
  _tagPanel->Set(_riderAlone, _riderAlone);
  if (!isEgg && !std::exchange(_isStableListReady, true)) SetUpTavrinList();
}

void SlotFillingScreen::ShowSortedEggs() {
  std::int32_t index = SortAgain(_shownEggs, *_eggs, _selectedIndex);
  _eggThumbnailList->SetSortInfo(_tag.order, _tag.rider, _eggs->GetSortType());
  _eggThumbnailList->SetEggDetailList(_shownEggs);
  Select(index);
}

void SlotFillingScreen::ShowSortedStable() {
  std::int32_t index = SortAgain(_shownStable, *_stable, _selectedIndex);
  _tavrinThumbnailList->SetSortInfo(_tag.order, _tag.rider, _stable->GetSortType());
  _tavrinThumbnailList->SetTavrinList(_shownStable, /*hasNoDetails=*/false, /*showsSortValue=*/true);
  Select(index);
}

void SlotFillingScreen::OnEggClicked(std::int32_t index) {
  if (_mode == MODE::EGG && index >= 0 && index < _shownEggs.Count())
    Choose(index, TavrinOfEgg(*_shownEggs[index], *_tag.rider, _slotNo));
}

void SlotFillingScreen::OnTavrinThumbnailClicked(std::int32_t index) {
  if (_mode == MODE::STABLE && index >= 0 && index < _shownStable.Count()) Choose(index, _shownStable[index]);
}

void SlotFillingScreen::Choose(std::int32_t index, const Ref<TavrinInfo>& tavrin) {
  if (index == _selectedIndex) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  Select(index);
  _tagPanel->Set(PartyRecords::CreatePartyTagInfo(_tag.order, _tag.rider, tavrin), _riderAlone);
}

void SlotFillingScreen::Select(std::int32_t index) {
  ThumbnailGrid* grid = _eggThumbnailList.get();
  if (_mode == MODE::STABLE) grid = _tavrinThumbnailList.get();
  grid->SetFocus(std::exchange(_selectedIndex, index), false);
  grid->SetFocus(index, true);
  _okButton->interactable = index >= 0;
  NameOkButton();
}

void SlotFillingScreen::NameOkButton() const {
  bool isEgg = _mode == MODE::EGG;
  bool isWhistle =
      isEgg && _selectedIndex >= 0 && EggThumbnail::IsWhistle(_shownEggs[_selectedIndex]->MasterTavrinCategoryId);
  _okButton->label->text = !isEgg ? "引き出す" : isWhistle ? "呼ぶ" : "孵化する";
}

// ---- the ways out

Task SlotFillingScreen::OnOkButtonClicked() {
  if (_selectedIndex < 0) co_return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (_mode == MODE::EGG)
    co_await AskToHatch(_shownEggs[_selectedIndex]);
  else
    co_await TakeOutOfStable(_shownStable[_selectedIndex]);
}

Task SlotFillingScreen::TakeOutOfStable(Ref<TavrinInfo> tavrin) {
  PlaySe(Se::SND_SYSTEM_TAVRIN_TAKEOUT);
  if (!co_await RosterActions::FetchFromStable(_tag.rider->MasterRiderCategoryId, tavrin->Tavrin, _slotNo,
                                               _tag.towerId))
    co_return;
  Finish(SlotFilling::FROM_STABLE);
}

Task SlotFillingScreen::AskToHatch(Ref<EggStack> egg) {
  SubScreen<HatchingQuestionModal> modal(HatchingQuestionModal::PREFAB);
  modal->Open(*TavrinOfEgg(*egg, *_tag.rider, _slotNo), egg->Amount);
  if (co_await modal.Result()) co_await Hatch(egg);
}

// While the request runs, its touch block stops the back key.
Task SlotFillingScreen::Hatch(Ref<EggStack> egg) {
  if (!co_await RosterActions::HatchEgg(_tag.rider->MasterRiderCategoryId, egg->MasterTavrinId, _slotNo, _tag.towerId))
    co_return;
  co_await HatchingShow::Perform(egg->MasterTavrinCategoryId);
  Finish(SlotFilling::BY_EGG);
}

void SlotFillingScreen::Finish(SlotFilling filling) {
  *result = filling;
  Close(filling != SlotFilling::NONE);
}

}  // namespace velden
