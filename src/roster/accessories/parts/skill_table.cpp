#include "roster/accessories/parts/skill_table.h"

#include "api/shared/item.h"
#include "basics/define.h"
#include "engine/ui/layout.h"
#include "engine/ui/theme.h"
#include "master/enums/items.h"
#include "roster/accessories/skill_ranks.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(AccessorySkillRank)
VELDEN_COMPONENT(AccessorySkillTable)
VELDEN_COMPONENT(AccessoryChangeItemBanner)

void AccessorySkillRank::Setup(const String& skillName, std::uint32_t rate, std::int32_t thisRank,
                               std::int32_t presentRank) {
  _skillNameText->text = skillName;
  _percentText = AccessorySkillRanks::RateText(rate);
  ShowRank(thisRank, presentRank);
}

void AccessorySkillRank::ShowRank(std::int32_t thisRank, std::int32_t presentRank) const {
  Color color = thisRank > presentRank ? theme::FaintInk : Common::Define::UnchangedColor;
  _skillRateText->text = thisRank < presentRank ? _percentText : String("-");
  _skillNameText->color = color;
  _skillRateText->color = color;
  _presentRankMark->SetActive(thisRank == presentRank);
}

void AccessorySkillTable::Set(const CommonBoxAccessory& accessory) {
  auto table = AccessorySkillRanks::TableOf(accessory);
  while (std::ssize(_rows) < table.Count()) _rows.push_back(_rowTemplate.Create(Get<ScrollRect>()->content.get()));
  for (int i = 0; i < std::ssize(_rows); ++i) _rows[i]->gameObject().SetActive(i < table.Count());

  std::int32_t presentRank = AccessorySkillRanks::RankOf(accessory), rank = table.Count();
  for (auto& row : table) {
    --rank;
    _rows[rank]->Setup(AccessorySkillRanks::NameOf(row.PassiveSkill), row.Weight, rank, presentRank);
  }
  if (table.Count() > 0) StartTask(ScrollToRank(presentRank));
}

// Scrolls a rank that would lie below the view to its lower edge.
Task AccessorySkillTable::ScrollToRank(std::int32_t rank) {
  auto* scroll = Get<ScrollRect>();
  co_await NextFrame(2);  // the rows need this to get their sizes
  auto* column = scroll->content->Get<LinearLayoutGroup>();
  float view = transform().Size().y, content = scroll->content->transform.Size().y, gap = column->spacing;
  float step = _rows[0]->transform().Size().y + gap;
  float bottom = step * static_cast<float>(rank + 1) + column->padding.value.top - 0.2f * gap;
  scroll->SetVerticalNormalizedPosition(content > view ? std::clamp(1 - (bottom - view) / (content - view), 0.f, 1.f)
                                                       : 1);
}

void AccessoryChangeItemBanner::Created() { OnClick(_itemBannerButton, &AccessoryChangeItemBanner::OnBannerClicked); }

void AccessoryChangeItemBanner::Setup(const CommonBoxAccessory& accessory) {
  if (!std::exchange(_isSetup, true)) ShowItem(accessory);
}

void AccessoryChangeItemBanner::ShowItem(const CommonBoxAccessory& accessory) {
  constexpr EnumItemType Type = EnumItemType::ACCESSORY_PASSIVE_CHANGE;
  _item = AccessorySkillRanks::SkillItemOf(accessory);
  _itemBannerButton->interactable = _item->Amount > 0;
  _lock->SetActive(_item->Amount == 0);
  _anyThumbnail->Set(Type, _item->ItemId, _item->Amount);
  _itemNameText->text = ResourceCommon::GetItemName(Type, _item->ItemId);
}

void AccessoryChangeItemBanner::OnBannerClicked() {
  if (_selectedMark->activeSelf()) return;
  SetSelected(true);
  if (OnSelected) OnSelected(_item);
}

}  // namespace velden
