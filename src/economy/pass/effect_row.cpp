#include "economy/pass/effect_row.h"

#include "economy/pass/special_pass_info_modals.h"
#include "engine/values/rate.h"
#include "frame/screens/sub_screen.h"
#include "master/enums/items.h"
#include "master/passes/special_passes.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(PassEffectRow)

void PassEffectRow::SetEffect(EnumSpecialPassEffectType effectType, std::uint32_t effectValue) const {
  Clear();
  switch (effectType) {
    case EnumSpecialPassEffectType::QUEST_SKIP_NUM_ADD:
      Show(Benefit::QUEST_SKIP, effectValue != 0, Format("×{0}/日", effectValue));
      break;
    case EnumSpecialPassEffectType::QUEST_SKIP_NO_LIMIT:
      Show(Benefit::QUEST_SKIP, effectValue != 0, "使い放題");
      break;
    case EnumSpecialPassEffectType::REWARD_UP:
      Show(Benefit::REWARD_UP, effectValue != 0, Format("{0}倍", Rate::WithBonus(effectValue).Text()));
      break;
    case EnumSpecialPassEffectType::PROFICIENCY_UP:
      Show(Benefit::PROFICIENCY_UP, effectValue != 0, Format("{0}倍", Rate::WithBonus(effectValue).Text()));
      break;
    case EnumSpecialPassEffectType::ZUVE_POINT_SHOP_DISCOUNT:
      Show(Benefit::ZUVE_POINT_DISCOUNT, effectValue != 0, Format("{0}%引き", Rate{effectValue}.Percent()));
      break;
    default:
      break;
  }
}

void PassEffectRow::LabelSkipsAsExtra() const { _effectLabelText->text = "追加スキップ"; }

void PassEffectRow::SetEveryDayPresent(const PassPresents& itemList) {
  Clear();
  if (itemList.IsNullOrEmpty()) {
    Show(Benefit::EVERY_DAY_PRESENT, /*isGiven=*/false, "");
    return;
  }
  const ItemSetRecord& first = *itemList[0];
  Show(Benefit::EVERY_DAY_PRESENT, /*isGiven=*/true,
       ResourceCommon::AmountText(static_cast<EnumItemType>(first.ItemType), first.ItemId, first.Amount));
  _effectIcons[0]->Get<AnyThumbnail>()->SetFitted(static_cast<EnumItemType>(first.ItemType), first.ItemId, first.Amount,
                                                  {.showsAmount = false});
  _detailButton->gameObject().SetActive(itemList.Count() > 1);
  _detailButton->onClick.Clear();
  OnClick(_detailButton, [itemList] { return ShowPresents(itemList); });
}

Task PassEffectRow::ShowPresents(PassPresents presents) {
  using Modal = SpecialPassPresentsModal;
  PlaySe(Se::SND_SYSTEM_CURSOR);
  SubScreen<Modal> modal(Modal::PREFAB);
  modal->Open(presents);
  co_await modal.Closed();
}

void PassEffectRow::Clear() const {
  for (auto& icon : _effectIcons) icon->SetActive(false);
  _effectLabelText->text = "";
  _effectText->gameObject().SetActive(false);
  _noEffectNote->SetActive(false);
  _detailButton->gameObject().SetActive(false);
}

void PassEffectRow::Show(Benefit type, bool isGiven, const String& effectText) const {
  constexpr const char* Captions[BenefitCount] = {"毎日のプレゼント", "スキップ", "クエスト報酬", "熟練度",
                                                  "Zuve交換所"};
  _effectLabelText->text = Captions[static_cast<int>(type)];
  _effectIcons[static_cast<int>(type)]->SetActive(isGiven);
  _effectText->text = effectText;
  _effectText->gameObject().SetActive(isGiven);
  _noEffectNote->SetActive(!isGiven);
}

}  // namespace velden
