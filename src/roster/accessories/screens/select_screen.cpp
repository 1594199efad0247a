#include "roster/accessories/screens/select_screen.h"

#include "api/box/accessories.h"
#include "api/party/party.h"
#include "basics/id.h"
#include "frame/popups/questions.h"
#include "frame/screens/sub_screen.h"
#include "master/accessories/accessories.h"
#include "roster/accessories/accessory_common.h"
#include "roster/accessories/auto_set.h"
#include "roster/accessories/screens/levelup_screen.h"
#include "roster/accessories/screens/skill_change_screen.h"
#include "sound/se.h"
#include "state/roster/owned.h"

namespace velden {

VELDEN_COMPONENT(AccessorySelectScreen, "AccessorySelectController")

namespace {

struct SelectModeLook {
  AccessoryMenu menuType;
  const char *title, *guide, *empty;
};

const SelectModeLook& LookOf(AccessorySelectScreen::SelectMode mode) {
  using enum AccessoryMenu;
  static constexpr SelectModeLook Looks[] = {
      {EQUIPMENT, "装飾品 装備", "装備する装飾品を選択してください", "表示可能な装飾品がありません"},
      {LEVELUP, "装飾品 強化", "強化する装飾品を選択してください", "強化可能な装飾品がありません"},
      {SKILL_CHANGE, "装飾品 特性変化", "特性変化する装飾品を選択してください", "特性変化可能な装飾品がありません"}};
  return Looks[static_cast<int>(mode)];
}

bool SlotTakes(std::uint32_t slotNo, std::uint32_t category) {
  EnumAccessoryCategory taken = AccessorySlots::CategoryOf(slotNo);
  return taken == EnumAccessoryCategory::NONE || static_cast<std::uint32_t>(taken) == category;
}

}  // namespace

Task AccessorySelectScreen::Open(Ptr<GameObject> opener, SelectMode mode, Slot slot) {
  SubScreen<AccessorySelectScreen> screen("UI/Accessory/Prefab/AccessorySelect", {.opener = opener});
  screen->Init(mode, slot);
  co_await screen.Closed();
}

void AccessorySelectScreen::Init(SelectMode mode, const Slot& slot) {
  _mode = mode;
  _slot = slot;
  const SelectModeLook& look = LookOf(mode);
  _titleText->text = look.title;
  _guideText->text = look.guide;
  _alertNoSelectionAccessoryText->text = look.empty;
  _accessoryCounts->ShowCounts(/*chosen=*/false, /*held=*/true);
  _accessoryCounts->ShowPouch();
  _infoPanel->ShowSkillListButton(mode == SelectMode::SKILL_CHANGE);
  _infoPanel->OnProtectionChanged = Guard(this, [this](bool) { Reread(); });

  AccessoryThumbnailList& grid = *_thumbnailList;
  grid.MenuType = look.menuType;
  grid.ExcludesFullyRaised = mode == SelectMode::LEVELUP;
  grid.OnChosen = Guard(this, [this](const Ref<CommonBoxAccessory>& accessory) { OnChosen(accessory); });
  grid.OnProtectionChanged = Guard(this, [this](bool) {
    Reread();
    ShowChosen();
  });
  if (mode == SelectMode::EQUIPMENT) InitEquipment();
  grid.Init(ListedAccessories());

  OnChosen(nullptr);
  OnClick(_decideButton, &AccessorySelectScreen::OnDecideButtonClicked);
}

void AccessorySelectScreen::InitEquipment() {
  AccessoryThumbnailList& grid = *_thumbnailList;
  grid.OffersRemoval = _slot.isFilled;
  grid.PartyType = _slot.place.partyType;
  grid.PartySetNo = _slot.place.setNo;
  grid.TagOrder = _slot.place.order;
  grid.OnLevelupAction =
      Guard(this, [this](const String& id) { StartTask(Visit(AccessoryLevelUpScreen::Open(&gameObject(), id))); });
  grid.OnSkillChangeAction =
      Guard(this, [this](const String& id) { StartTask(Visit(AccessorySkillChangeScreen::Open(&gameObject(), id))); });

  _categories->SetActive(true);
  std::uint32_t category = 0;
  for (auto& icon : _categoryMarks) icon->SetLit(SlotTakes(_slot.slotNo, ++category));
}

List<Ref<ListedAccessory>> AccessorySelectScreen::ListedAccessories() const {
  auto listed = AccessoryCommon::ListAccessories();
  listed.RemoveAll([this](auto& data) {
    auto kind = AccessoryCommon::KindOf(*data->accessoryInfo);
    if (_mode == SelectMode::SKILL_CHANGE) return !IsId(kind->PassiveRandomTable);
    return _mode == SelectMode::EQUIPMENT && !SlotTakes(_slot.slotNo, kind->Category);
  });
  return listed;
}

std::uint32_t AccessorySelectScreen::OtherWearer() const {
  if (_mode != SelectMode::EQUIPMENT || !_chosen) return 0;
  std::uint32_t wearer = AccessorySlots::WearerOf(*_chosen, *_slot.place.Party());
  return wearer == _slot.place.order ? 0 : wearer;
}

void AccessorySelectScreen::OnChosen(const Ref<CommonBoxAccessory>& accessory) {
  _chosen = accessory;
  ShowChosen();
}

void AccessorySelectScreen::ShowChosen() const {
  _infoPanel->Set(_chosen, /*showsNextLevel=*/false, LookOf(_mode).menuType);
  _infoPanel->SetUnselectedText(_chosen ? "この枠の装飾品を外します" : "装飾品が選択されていません");
  _infoPanel->ShowOtherWearer(OtherWearer());
  _decideButton->interactable = bool(_chosen);
}

// A refresh has replaced the accessories' records.
void AccessorySelectScreen::Reread() {
  if (_chosen && IsId(_chosen->AccessoryId)) _chosen = Owned::Accessory(_chosen->AccessoryId);
  _thumbnailList->UpdateAccessoryList(ListedAccessories(), /*keepsChoice=*/true, /*scrollsToTop=*/false);
  _accessoryCounts->ShowPouch();
}

Task AccessorySelectScreen::Visit(Task screen) {
  co_await std::move(screen);
  Reread();
  _thumbnailList->ScrollToChosen();
  ShowChosen();
}

Task AccessorySelectScreen::OnDecideButtonClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  if (_mode == SelectMode::EQUIPMENT) return Equip();
  auto* open = _mode == SelectMode::LEVELUP ? &AccessoryLevelUpScreen::Open : &AccessorySkillChangeScreen::Open;
  return Visit(open(&gameObject(), _chosen->AccessoryId));
}

Task AccessorySelectScreen::Equip() {
  std::uint32_t wearer = OtherWearer();
  if (wearer != 0 && !co_await AskYesNo("確認", Format("タッグ{0}で装備中です。\n\n付け替えて装備しますか？", wearer)))
    co_return;
  auto change = New<CommonBoxAccessorySlot>(_chosen->AccessoryId, _slot.slotNo);
  if (!co_await AccessoryActions::Equip(_slot.place, {change}, EquipAction::NORMAL)) co_return;
  PlaySe(IsId(change->AccessoryId) ? Se::SND_SYSTEM_LB_ORNAMENT_ON : Se::SND_SYSTEM_LB_ORNAMENT_OFF);
  gameObject().Destroy();
}

}  // namespace velden
