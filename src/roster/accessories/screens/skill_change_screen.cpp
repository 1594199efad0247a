#include "roster/accessories/screens/skill_change_screen.h"

#include "api/box/accessories.h"
#include "api/box/accessory_calls.h"
#include "api/shared/item.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/items.h"
#include "roster/accessories/accessory_actions.h"
#include "roster/accessories/modals/skill_modals.h"
#include "roster/accessories/screens/buildup_show.h"
#include "roster/accessories/skill_ranks.h"
#include "roster/build_up/select/confirm_modals.h"
#include "sound/se.h"
#include "state/roster/owned.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(AccessorySkillChangeScreen, "AccessoryCharacteristicController")

namespace {
constexpr EnumItemType SkillItemType = EnumItemType::ACCESSORY_PASSIVE_CHANGE;
}

Task AccessorySkillChangeScreen::Open(Ptr<GameObject> opener, String accessoryId) {
  auto accessory = Owned::Accessory(accessoryId);
  if (!accessory) co_return;
  SubScreen<AccessorySkillChangeScreen> screen("UI/Accessory/Prefab/AccessorySkillChange", {.opener = opener});
  screen->Setup(accessory);
  co_await screen.Closed();
}

void AccessorySkillChangeScreen::Setup(const Ref<CommonBoxAccessory>& accessoryInfo) {
  _accessory = accessoryInfo;
  _infoPanel->ShowSkillListButton(true);
  _quantitySelector->Set(1, 1, 1, {});
  OnClick(_changeButton, &AccessorySkillChangeScreen::OnChangeClicked);
  Redraw();
  _anyThumbnail->Set(SkillItemType, _skillItem->ItemId, 0);
}

void AccessorySkillChangeScreen::Redraw() {
  ReadSkillItem();
  _skillTable->Set(*_accessory);
  _infoPanel->Set(_accessory, /*showsNextLevel=*/false, AccessoryMenu::SKILL_CHANGE);

  bool isTop = AccessorySkillRanks::RankOf(*_accessory) == AccessorySkillRanks::BestRank;
  std::uint32_t noChange = isTop ? 0 : AccessorySkillRanks::RateOfNoChange(*_accessory);
  _noChangeText->gameObject().SetActive(noChange > 0);
  _noChangeText->text =
      Format("変異薬1個につき{0}の確率で、特性は変わりません。", AccessorySkillRanks::RateText(noChange));
  bool canChange = !isTop && _skillItem->Amount > 0;
  _changeButton->interactable = canChange;
  _quantitySelector->gameObject().SetActive(canChange);
  _cantChangeText->gameObject().SetActive(!canChange);
  String itemName = ResourceCommon::GetItemName(SkillItemType, _skillItem->ItemId);
  _itemNameText->text = itemName;
  _cantChangeText->text = isTop ? String("最上位の特性に達しました") : itemName + "がありません";
  if (canChange) LimitBatch();
}

void AccessorySkillChangeScreen::ReadSkillItem() {
  _skillItem = AccessorySkillRanks::SkillItemOf(*_accessory);
  _itemNumText->text = ToText(_skillItem->Amount);
}

// Keeps the size of the batch as long as there are enough items.
void AccessorySkillChangeScreen::LimitBatch() const {
  std::uint32_t batchMax = std::min(_skillItem->Amount, AccessorySkillRanks::MaxItemsInBatch);
  std::uint32_t count = std::min(_quantitySelector->NowCount, batchMax);
  _quantitySelector->SetCount(count, batchMax, /*isMinusEnabled=*/count > 1, /*isPlusEnabled=*/count < batchMax);
}

Task AccessorySkillChangeScreen::OnChangeClicked() {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  BuildupMaterial batch{.ItemType = SkillItemType,
                        .ItemId = _skillItem->ItemId,
                        .Amount = _skillItem->Amount,
                        .ConsumeAmount = _quantitySelector->NowCount};
  if (co_await ConfirmLevelup({batch}, "以下の素材を消費して特性変化しますか？", /*isSkillChange=*/true))
    co_await DrawSkill(batch.ConsumeAmount);
}

Task AccessorySkillChangeScreen::DrawSkill(std::uint32_t itemUseCount) {
  String oldSkill = _accessory->PassiveSkill;
  auto result = co_await AccessoryActions::ChangeSkill(_accessory, itemUseCount);
  if (!result) {  // it may have changed even if the answer was lost
    _accessory = Owned::Accessory(_accessory->AccessoryId);
    Redraw();
    co_return;
  }
  _accessory = result->Accessory;

  AccessoryBuildupShow::Contents contents{
      .type = AccessoryBuildup::SKILL_CHANGE,
      .targetPicture = ResourceCommon::GetItemIconPath(EnumItemType::ACCESSORY, _accessory->MasterAccessoryId),
      .materialPictures = {ResourceCommon::GetItemIconPath(SkillItemType, _skillItem->ItemId)},
      .skipsResult = _accessory->PassiveSkill == oldSkill,
      .OnRevealed = Guard(this, [this] { ReadSkillItem(); })};
  co_await AccessoryBuildupShow::Perform(contents);

  SubScreen<AccessorySkillResultModal> modal(AccessorySkillResultModal::PREFAB);
  modal->Open(*result.answer, oldSkill, *_skillItem, itemUseCount);
  co_await modal.Closed();
  Redraw();
}

}  // namespace velden
