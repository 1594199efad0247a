#include "roster/party/editor/tag_skills_screen.h"

#include "api/party/party_request.h"
#include "basics/children.h"
#include "basics/id.h"
#include "engine/ui/layout.h"
#include "frame/popups/loading_holds.h"
#include "frame/screens/sub_screen.h"
#include "roster/party/roster_actions.h"
#include "roster/skills/locked_skill_modal.h"
#include "sound/se.h"
#include "state/roster/owned.h"
#include "state/roster/party_records.h"

namespace velden {

VELDEN_COMPONENT(TagSkillsScreen, "PartyRiderSkillController")

TaskOf<bool> TagSkillsScreen::Open(Ptr<GameObject> opener, EditorPlace page, Slot slot) {
  SubScreen<TagSkillsScreen> screen(PREFAB, {.opener = opener});
  screen->Init(page, slot);
  co_return co_await screen.Result();
}

void TagSkillsScreen::Init(const EditorPlace& page, Slot slot) {
  BeginSetup();
  _page = page;
  _slot = slot;
  _tag = PartyRecords::FindTag(page.place.partyType, page.place.setNo, page.place.order);
  _saved = SkillChoices(*_tag);
  _pending = SkillChoices(*_tag);
  StartTask(Load());
}

Task TagSkillsScreen::Load() {
  LoadingHold loading;
  _tagPanel->Set(_tag);
  _tagPanel->SetFocus(_slot);
  while (!_tagPanel->IsDone()) co_await NextFrame();
  BindControls();
}

void TagSkillsScreen::BindControls() {
  SetWayBack([this] { Close(/*isUpdated=*/true); });
  _tagPanel->SetSlotClickedAction(Guard(this, [this](Slot slot) { OnPanelSlotClicked(slot); }));
  for (int slot = 0; slot < SkillChoices::SlotCount; ++slot) AddSlotTab(Slot(slot));
  _slotTabs->Select(static_cast<int>(_slot));
  _slotTabs->onSelected.Add(Guard(this, [this](int slot) { OnSlotTabSelected(Slot(slot)); }));
  OnClick(_skillSetButton, &TagSkillsScreen::OnSkillSetButtonClicked);
  ListSkillsFor(_slot);
  EndSetup();
}

void TagSkillsScreen::AddSlotTab(Slot slot) {
  Toggle& tab = _slotTabs->AddTab(SlotNameOf(slot));
  tab.interactable = !_saved.IsLocked(slot);
  GameObject* lock = tab.gameObject().Find("_lockIconObj");
  lock->SetActive(_saved.IsLocked(slot));
  OnClick(lock->Get<Button>(), &TagSkillsScreen::OnLockButtonClicked);
}

void TagSkillsScreen::ListSkillsFor(Slot slot) {
  _slot = slot;
  DestroyChildren(*_scrollRect->content);
  _banners.clear();
  for (auto& skill : SkillChoices::Offered(*_tag, slot)) AddBanner(skill);
  ShowChoice();
  AdjustScrollPosition();
}

void TagSkillsScreen::AddBanner(const SkillChoices::Skill& skill) {
  auto* panel = Templates::Create<ActiveSkillPanel>(ActiveSkillPanel::PREFAB, _scrollRect->content.get());
  if (!IsId(skill.id))
    panel->ShowAsRemoval(true);
  else
    panel->SetSkill(skill.type, skill.id, /*showsWholeText=*/false);
  panel->ShowInUseLabel(skill == _saved.SkillIn(_slot));
  std::optional<Slot> holder = _pending.OtherSlotWith(skill, _slot);
  panel->ShowAsTaken(holder.has_value(), holder ? SlotNameOf(*holder) + "で選択中です" : "");
  panel->SetSkillBannerButtonClickedAction(
      Guard(this, [this, index = _banners.size()] { OnSkillBannerButtonClicked(index); }));
  _banners.push_back({skill, holder.has_value(), panel});
}

void TagSkillsScreen::ShowChoice() const {
  for (auto& banner : _banners) {
    bool isSelected = banner.skill == _pending.SkillIn(_slot);
    banner.panel->ShowFrame(isSelected);
    banner.panel->SetInUseText(isSelected);
  }
  _skillSetButton->interactable = !_pending.IsSameAs(_saved);
}

// Scrolls the banner above the chosen one to the top.
void TagSkillsScreen::AdjustScrollPosition() const {
  auto chosen = std::ranges::find(_banners, _pending.SkillIn(_slot), &SkillBanner::skill);
  LayoutController::Rebuild(transform());
  _scrollRect->StopMovement();
  if (chosen == _banners.end() || chosen == _banners.begin()) return _scrollRect->SetVerticalNormalizedPosition(1);
  if (chosen + 1 == _banners.end()) return _scrollRect->SetVerticalNormalizedPosition(0);

  const auto& column = *_scrollRect->content->Get<ColumnLayout>();
  float top = column.padding->top;
  for (auto banner = _banners.begin(); banner + 1 != chosen; ++banner)
    top += banner->panel->transform().Size().y + column.spacing;
  float travel = _scrollRect->content->transform.Size().y - _scrollRect->transform().Size().y;
  _scrollRect->SetVerticalNormalizedPosition(travel > 0 ? std::clamp(1 - top / travel, 0.0f, 1.0f) : 1);
}

void TagSkillsScreen::OnSlotTabSelected(Slot slot) {
  if (slot == _slot) return;
  PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
  ListSkillsFor(slot);
  _tagPanel->SetFocus(slot);
}

void TagSkillsScreen::OnPanelSlotClicked(Slot slot) const {
  if (!_saved.IsLocked(slot)) _slotTabs->Select(static_cast<int>(slot));
}

// A second tap on the chosen skill empties the slot.
void TagSkillsScreen::OnSkillBannerButtonClicked(std::size_t index) {
  if (index >= _banners.size() || _banners[index].isTaken) return;
  SkillChoices::Skill skill = _banners[index].skill;
  if (skill == _pending.SkillIn(_slot)) {
    if (index + 1 == _banners.size()) return;
    skill = _banners.back().skill;
  }
  _pending.Choose(_slot, skill);
  PlaySe(Se::SND_SYSTEM_CURSOR);
  _tagPanel->SetSkill(_slot, skill.type, skill.id, /*isLocked=*/false);
  ShowChoice();
}

Task TagSkillsScreen::OnSkillSetButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  return SendSkills();
}

// After a failure the editor shows the skills as they still are.
Task TagSkillsScreen::SendSkills() {
  InputPartySetActiveSkills& input = _pending.request;
  input.PartyType = static_cast<std::uint32_t>(_page.place.partyType);
  input.PartySetNo = _page.place.setNo;
  input.TagOrder = _page.place.order;
  co_await RosterActions::EditParty(_page.place.partyType, PartyRequest::SetActiveSkills(input)).IgnoringResult();
  Close(/*isUpdated=*/true);
}

Task TagSkillsScreen::OnLockButtonClicked() {
  if (!Owned::Rider(_tag->Rider->RiderId)) co_return;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<LockedSkillModal> modal(LockedSkillModal::PREFAB);
  modal->Open(/*canGoToPotential=*/true);
  if (co_await modal.Result()) GoToPotential();
}

void TagSkillsScreen::GoToPotential() {
  auto onReturn = New<SceneOpening>(SceneOpening{.page = ScenePage::PARTY_TAG_SKILLS, .party = _page});
  LoadScene(this, SceneName::Buildup,
            {.page = ScenePage::BUILDUP_POTENTIAL, .party = _page, .isInHistory = true, .onReturn = onReturn});
}

}  // namespace velden
