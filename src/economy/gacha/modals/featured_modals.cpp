#include "economy/gacha/modals/featured_modals.h"

#include "economy/gacha/gacha_common.h"
#include "economy/gacha/parts/featured_rows.h"
#include "sound/se.h"

namespace velden {

VELDEN_COMPONENT(FeaturedRiderList, "GachaPickupRiderVerticalViewController")
VELDEN_COMPONENT(GachaBonusList, "GachaBonusVerticalViewController")
VELDEN_COMPONENT(FeaturedRidersModal, "GachaPickupRiderThumbnailModal")
VELDEN_COMPONENT(FeaturedBonusItemsModal, "GachaBonusItemThumbnailModalController")

namespace {

template <class Row, class Part>
class GachaRowCell : public ListCellOf<Row> {
  void ShowItem(const Row& row) override {
    auto* part = this->template Get<Part>();
    if (!part) return;
    part->ResetLoading();
    part->Set(row);
  }
};
using FeaturedRiderCell = GachaRowCell<FeaturedRiders, GachaRiderRow>;
using GachaBonusCell = GachaRowCell<GachaBonusItems, GachaBonusRow>;

}  // namespace

template <class Row, class Entry>
void GachaRowList<Row, Entry>::Set(const List<Entry>& entries) {
  this->_itemDataList.Clear();
  auto row = List<Entry>::Empty();
  for (int i = 0; i < entries.Count(); ++i) {
    if (i % FeaturedRowLength == 0) {
      row = List<Entry>::Empty();
      this->_itemDataList.Add({row});
    }
    row.Add(entries[i]);
  }
  this->template Get<LayoutElement>()->preferredHeight = std::max(this->LinesSize(), this->CellHeightAtIndex(0));
  this->ScrollToStart();
  this->RefreshItems();
}

void FeaturedRiderList::PrepareCell(GameObject& cell) { cell.GetOrAdd<FeaturedRiderCell>(); }

void GachaBonusList::PrepareCell(GameObject& cell) { cell.GetOrAdd<GachaBonusCell>(); }

void FeaturedRidersModal::Open() {
  auto riders = GachaCommon::FindOrCreate()->CurrentFeaturedRiders();
  _featuredRiderList->Set(riders);
  _rateText->text = "ピックアップ・通常の注目ライダーの\n 登場確率は、【提供割合】をご確認ください。";
  ShowPartySkills(riders);
  ShowPage(Page::PICKUP_RIDER);
  _tabs->onSelected.Add(Guard(this, [this](int tab) {
    PlaySe(Se::SND_SYSTEM_UNDERCURSOR);
    ShowPage(static_cast<Page>(tab));
  }));
  ModalOpen();
}

void FeaturedRidersModal::ShowPartySkills(const List<FeaturedRider>& riders) {
  auto riderIds = List<String>::Empty();
  for (auto& rider : riders) riderIds.Add(rider.riderId);
  auto skills = PartySkill::SkillsAskingFor(riderIds);
  _tabs->gameObject().SetActive(skills.Count() > 0);
  if (skills.Count() == 0) return;

  _partySkillList->Set(skills);
}

void FeaturedRidersModal::ShowPage(Page page) const {
  _pickupRiderBlock->SetActive(page == Page::PICKUP_RIDER);
  _partyPassiveSkillBlock->SetActive(page == Page::PARTY_PASSIVE_SKILL);
}

void FeaturedBonusItemsModal::Open() {
  _bonusList->Set(GachaCommon::FindOrCreate()->CurrentBonusItems());
  ModalOpen();
}

}  // namespace velden
