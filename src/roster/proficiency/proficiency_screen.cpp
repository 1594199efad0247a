#include "roster/proficiency/proficiency_screen.h"

#include "basics/id.h"
#include "frame/tutorial/help_pages.h"
#include "master/tavrins/tavrins.h"
#include "roster/proficiency/bonus_screen.h"
#include "roster/proficiency/level_bonuses.h"
#include "roster/views/sorting/roster_keys.h"
#include "sound/se.h"
#include "state/roster/growth_rules.h"
#include "state/roster_state.h"
#include "state/velden_manager.h"

namespace velden {

VELDEN_COMPONENT(ProficiencyScreen, "TavrinProficiencyController")

namespace {

using ProficiencyRef = Ref<TavrinProficiencyInfo>;

Ref<MasterTavrinCategoryRecord> KindOf(const ProficiencyRef& info) {
  return roster_keys::RowOrBlank<MasterTavrinCategory>(info->MasterTavrinCategoryId);
}

// The first visit has the whole explanation. Players who saw it before caps could be bought get the page about those.
void ExplainProficiencyOnce() {
  using enum EnumTutorialFirstViewScene;
  bool isFirstVisit = !HelpPages::HasBeenShown(TAVRIN_PROFICIENCY);
  if (isFirstVisit) HelpPages::MarkAsSeen(TAVRIN_PROFICIENCY_CAP_RELEASE);
  HelpPages::ShowOnce(isFirstVisit ? TAVRIN_PROFICIENCY : TAVRIN_PROFICIENCY_CAP_RELEASE);
}

}  // namespace

SortedList<ProficiencyRef> SortedProficiencies() {
  using enum SortType;
  using Resist = TavrinProficiencyInfo::ResistInfo;
  SortedList<ProficiencyRef> list(
      {.type = KeptSorting::SELECT_TAVRIN_PROFICIENCY, .defaultSort = SORT_TAVRIN_PROFICIENCY});
  list.IdentifyBy([](const ProficiencyRef& info) { return info->MasterTavrinCategoryId; });
  list.SortBy(SORT_TAVRIN_PROFICIENCY, [](const ProficiencyRef& info) { return Descending(info->Level); });
  list.SortBy(SORT_ID, [](const ProficiencyRef&) { return 0; });  // in the given order
  roster_keys::SortByStats(list, SORT_HP_PERCENT, [](const ProficiencyRef& info) { return info->Param; });
  auto type = static_cast<std::int32_t>(SORT_FIRE_RESISTANCE);
  for (auto rate :
       {&Resist::ResistFire, &Resist::ResistWater, &Resist::ResistThunder, &Resist::ResistIce, &Resist::ResistDragon})
    list.SortBy(static_cast<SortType>(type++),
                [rate](const ProficiencyRef& info) { return (*info->ResistParam).*rate; });
  list.SortBy(SORT_NAME, [](const ProficiencyRef& info) {
    return std::tuple(roster_keys::NameKey(*KindOf(info)), KindOf(info)->SortNumber);
  });

  roster_keys::FilterByRoleAndAttribute(list, KindOf);
  roster_keys::FilterByReleasedCaps<ProficiencyRef>(
      list, [](auto& info) { return GrowthRules::HasSpeciesTrueBreaks(info, /*onlyIfOpened=*/true); });
  return list;
}

void ProficiencyScreen::Init() {
  BeginSetup();
  _thumbnailList->SetMarksPartyMembers(true);
  _thumbnailList->CornerMark = TavrinThumbnail::CornerMark::TRANSFER_FREE;
  _thumbnailList->OnThumbnailClick = Guard(this, [this](std::int32_t index) { OnThumbnailClicked(index); });
  ListKinds();
  _sortBar->Bind(_kinds, Guard(this, [this] { ApplySortAndFilter(); }), _thumbnailList->gameObject());
  OnClick(_decideButton, &ProficiencyScreen::OnDecideButtonClicked);
  OnClick(_helpButton, [] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    HelpPages::Show(EnumTutorialFirstViewScene::TAVRIN_PROFICIENCY);
  });
  SetWayBack([this] { Close(/*isUpdated=*/false); });
  ShowCap();
  ExplainProficiencyOnce();
  EndSetup();
}

void ProficiencyScreen::ListKinds() {
  List<ProficiencyRef> all(VeldenManager::state->roster->tavrinProficiencyList.ToArray());
  std::ranges::stable_sort(all.data(), all.dataEnd(), {}, [](auto& info) { return KindOf(info)->SortNumber; });
  _kinds.Set(all);
}

// A kind that the filters hide is no longer selected.
void ProficiencyScreen::ApplySortAndFilter() {
  _tavrinProficiencyList = _kinds.Shown();
  _selectedIndex = _tavrinProficiencyList.FindIndex([this](auto& info) { return _kinds.IsSelected(info); });
  if (_selectedIndex < 0) _kinds.ClearSelection();
  _thumbnailList->SetSortInfo(0, nullptr, _kinds.GetSortType());
  _thumbnailList->SetTavrinProficiencyList(_tavrinProficiencyList);
  ShowSelection();
}

void ProficiencyScreen::ShowSelection() const {
  _proficiencyPanel->Set(_selectedIndex < 0 ? nullptr : _tavrinProficiencyList[_selectedIndex]);
  _decideButton->interactable = _selectedIndex >= 0;
  _thumbnailList->SetFocus(_selectedIndex, true);
}

void ProficiencyScreen::ShowCap() const {
  const List<ProficiencyRef>& all = VeldenManager::state->roster->tavrinProficiencyList;
  bool hasAny = all.Count() > 0;
  std::uint32_t cap = hasAny ? GrowthRules::ProficiencyCapOf(NoId) : 0;
  bool isAtMax = hasAny && cap >= GrowthRules::LastCommonProficiencyCap();
  _levelLimitBlock->SetActive(hasAny && !isAtMax);
  _limitBreakLimitLevelText->gameObject().SetActive(isAtMax);
  if (isAtMax) {
    _limitBreakLimitLevelText->text =
        Format("熟練度Lvの上限：最大{0}", GrowthRules::HighestProficiencyCap(all[0]->MasterTavrinCategoryId));
    return;
  }
  ProficiencyCapCondition condition = ConditionAboveCap(cap);
  _limitLevelText->text = Format("熟練度Lvの上限：{0}", cap);
  _releaseLimitLevelConditionText->text =
      Format("解放条件：{0}種の熟練度をLv.{1}にする(あと{2}種)", condition.need, cap, condition.missing);
}

void ProficiencyScreen::OnThumbnailClicked(std::int32_t index) {
  if (index == _selectedIndex || index < 0 || index >= _tavrinProficiencyList.Count()) return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _kinds.Select(_tavrinProficiencyList[index]);
  _thumbnailList->SetFocus(std::exchange(_selectedIndex, index), false);
  ShowSelection();
}

Task ProficiencyScreen::OnDecideButtonClicked() {
  using Page = ProficiencyBonusScreen;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (!co_await Page::Open(&gameObject(), _tavrinProficiencyList[_selectedIndex])) co_return;
  ListKinds();
  ApplySortAndFilter();
  _thumbnailList->ScrollTo(_selectedIndex);
}

}  // namespace velden
