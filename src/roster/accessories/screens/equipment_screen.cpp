#include "roster/accessories/screens/equipment_screen.h"

#include "api/party/party.h"
#include "basics/id.h"
#include "frame/popups/questions.h"
#include "frame/screens/sub_screen.h"
#include "master/accessories/accessories.h"
#include "roster/accessories/auto_set.h"
#include "roster/accessories/screens/levelup_screen.h"
#include "roster/accessories/screens/select_screen.h"
#include "roster/accessories/screens/skill_change_screen.h"
#include "roster/accessories/total_effect_modal.h"
#include "sound/se.h"
#include "state/roster/owned.h"
#include "state/roster/unit_stats.h"

namespace velden {

VELDEN_COMPONENT(AccessoryEquipmentScreen, "AccessoryEquipmentController")

void AccessoryEquipmentScreen::Init(const TagPlace& place) {
  _place = place;
  for (int i = 0; i < place.Party()->TagListArray.Count(); ++i)
    _pages.push_back(_pageTemplate.Create(_scrollContent.get()));
  _scrollView->ShowPages(static_cast<std::int32_t>(place.order) - 1);
  _scrollView->WhenTurned(Guard(this, [this](std::int32_t nowIndex, std::int32_t) { OnPageChanged(nowIndex); }));
  OnClick(_totalEffectButton, &AccessoryEquipmentScreen::OnTotalEffectButtonClicked);
  OnClick(_resetButton, &AccessoryEquipmentScreen::OnResetButtonClicked);
  OnClick(_autoSetButton, &AccessoryEquipmentScreen::OnAutoSetButtonClicked);
  Redraw();
}

void AccessoryEquipmentScreen::Update() {
  if (_pages.empty()) return;
  bool isStill = _scrollView->State == HorizontalScrollView::SLIDE_STATE::STOP;
  Ref<CommonPartyTag> tag = _place.Tag();
  std::uint32_t worn = UnitStats::CountAccessories(tag);
  std::uint32_t effective = UnitStats::IsWholeTag(tag) ? UnitStats::CountActiveAccessories(tag) : worn;
  _totalEffectButton->interactable = isStill && effective > 0;
  _resetButton->interactable = isStill && worn > 0;
  _autoSetButton->interactable = isStill && AccessoryAutoSet::HasCandidate(*_place.Party(), _place.order);
}

auto AccessoryEquipmentScreen::SlotViewOf(const TagPlace& place, std::uint32_t slotNo) -> SlotView {
  Ref<CommonPartyTag> tag = place.Tag();
  auto* slot = tag->AccessoryArray.Find([&](auto& slot) { return slot->SlotNo == slotNo; });
  String id = slot ? (*slot)->AccessoryId : String(NoId);

  AccessoryEntry data;
  data.accessoryInfo = IsId(id) ? Owned::Accessory(id) : nullptr;
  data.onThumbnailClicked = Guard(this, [this, chosen = AccessorySelectScreen::Slot{place, slotNo,
                                                                                    bool(data.accessoryInfo)}] {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    StartTask(Visit(AccessorySelectScreen::Open(&gameObject(), AccessorySelectScreen::SelectMode::EQUIPMENT, chosen)));
  });
  data.onLevelupButtonClicked =
      Guard(this, [this, id] { StartTask(Visit(AccessoryLevelUpScreen::Open(&gameObject(), id))); });
  data.onSkillChangeButtonClicked =
      Guard(this, [this, id] { StartTask(Visit(AccessorySkillChangeScreen::Open(&gameObject(), id))); });
  data.onProtectionChanged = Guard(this, [this](bool) { Redraw(); });

  return {.entry = data,
          .category = AccessorySlots::CategoryOf(slotNo),
          .showsPlus = slot && !IsId(id),
          .isLocked = AccessorySlots::IsLocked(tag, slotNo),
          .unlockLevel = MasterAccessorySlotFrame::Instance().Get(slotNo)->Level};
}

void AccessoryEquipmentScreen::Redraw() {
  TagPlace place{_place.partyType, _place.setNo};
  for (auto& page : _pages) {
    ++place.order;
    std::vector<SlotView> slots;
    for (std::uint32_t slotNo = 1; slotNo <= UnitStats::GetAccessorySlotMax(); ++slotNo)
      slots.push_back(SlotViewOf(place, slotNo));
    page->SetSlots(std::move(slots));
  }
  _tagSummary->Set(_place);
}

Task AccessoryEquipmentScreen::Visit(Task screen) {
  co_await std::move(screen);
  Redraw();
}

void AccessoryEquipmentScreen::OnPageChanged(std::int32_t nowIndex) {
  using enum HorizontalScrollView::SLIDE_STATE;
  auto tagOrder = static_cast<std::uint32_t>(nowIndex + 1);
  if (std::exchange(_place.order, tagOrder) == tagOrder) return;
  PlaySe(Se::SND_SYSTEM_PAPER);
  if (_scrollView->State != TOUCHING && _scrollView->State != COASTING) PlaySe(Se::SND_SYSTEM_CURSOR);
  _tagSummary->Set(_place);
}

Task AccessoryEquipmentScreen::OnTotalEffectButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<AccessoryTotalEffectModal> modal(AccessoryTotalEffectModal::PREFAB);
  modal->Open(_place.Tag(), /*showsStats=*/false, UnitStats::IsWholeTag(_place.Tag()));
  co_await modal.Closed();
}

Task AccessoryEquipmentScreen::OnResetButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (!co_await AskYesNo("全て外す", "装飾品を全て外しますか？")) co_return;
  auto changes = AccessoryAutoSet::Changes::Empty();
  for (auto& slot : _place.Tag()->AccessoryArray)
    if (IsId(slot->AccessoryId)) changes.Add(New<CommonBoxAccessorySlot>(NoId, slot->SlotNo));
  co_await ChangeSlots(changes, EquipAction::RESET, Se::SND_SYSTEM_LB_ORNAMENT_OFF);
}

Task AccessoryEquipmentScreen::OnAutoSetButtonClicked() {
  PlaySe(Se::SND_SYSTEM_CURSOR);
  if (!co_await AskYesNo(
          "自動装備",
          "装飾品を能力値上昇の高い順に\n自動で装備します。\n\n現在装備している装飾品を外して、\n自動で装備しますか？"))
    co_return;
  co_await ChangeSlots(AccessoryAutoSet::ChangesOfTag(*_place.Party(), _place.order), EquipAction::AUTO,
                       Se::SND_SYSTEM_LB_ORNAMENT_ON);
}

Task AccessoryEquipmentScreen::ChangeSlots(List<Ref<CommonBoxAccessorySlot>> changes, EquipAction equipAction,
                                           std::int32_t doneSe) {
  if (!co_await AccessoryActions::Equip(_place, changes, equipAction)) co_return;
  PlaySe(doneSe);
  Redraw();
}

}  // namespace velden
