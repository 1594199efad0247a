#include "roster/thumbnails/tavrin_thumbnail.h"

#include "basics/id.h"
#include "engine/objects/templates.h"
#include "master/tavrins/tavrins.h"
#include "roster/profiles/character_profile_screen.h"
#include "state/quest/event_effects.h"
#include "state/roster/roster.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(TavrinThumbnail, "TavrinThumbnailController")

void TavrinThumbnail::Set(const String& masterTavrinId, const String& speciesId, std::uint32_t masterTavrinRarityId) {
  _rarityId = masterTavrinRarityId;
  _tavrinId = masterTavrinId;
  _isBook = false;
  SetSubInfo(false, "");
  if (IsId(speciesId)) {
    Request(Shown::TAVRIN, MasterTavrinCategory::Instance().Find(speciesId));
    _showsEventMark = _rarityId != 0 && !_tavrinId.IsNullOrEmpty();
    return;
  }
  SetMainInfo(false, "");
  HideRarityIcon();
  _icon->gameObject().SetActive(false);
  _showsEventMark = false;
  ShowEventMark(false);
  ShowWithoutLoading();
}

void TavrinThumbnail::SetCategory(const Category& masterTavrinCategoryRecord) {
  _rarityId = 0;
  _tavrinId = "";
  _isBook = false;
  Request(Shown::CATEGORY, masterTavrinCategoryRecord);
}

void TavrinThumbnail::SetPicture(const Category& tavrinCategoryRecord) {
  Request(Shown::PICTURE, tavrinCategoryRecord);
}

void TavrinThumbnail::SetBookTavrin(const Ref<TavrinInfo>& tavrinInfo) {
  _rarityId = tavrinInfo->Rarity;
  _isBook = true;
  Request(Shown::BOOK_ENTRY, MasterTavrinCategory::Instance().Get(tavrinInfo->MasterTavrinCategoryId));
}

void TavrinThumbnail::Request(Shown shown, const Category& category) {
  _shown = shown;
  _category = category;
  _showsEventMark = false;
  SetMainInfo(false, "");
  RequestLook();
}

TavrinThumbnail::Look TavrinThumbnail::FindLook() const {
  auto rarity = _rarityId ? MasterTavrinRarity::Instance().Get(_rarityId) : nullptr;
  return {{{_icon, _category ? ResourceCommon::GetTavrinIconPath(_category) : String()}},
          _rarityId,
          rarity ? rarity->DisplayName : String("")};
}

void TavrinThumbnail::CompleteLook(const Look& look) {
  bool isBookEntry = _shown == Shown::BOOK_ENTRY;
  if (isBookEntry && look.rarity == 0) {
    _icon->gameObject().SetActive(false);
    SetDisabled(false);
  }
  ShowRarity(look.rarity, look.rarityText);
  ShowAttribute(_category ? _category->Attribute : 0);
  if (look.rarity == 0 && isBookEntry)
    SetUnknownBg();
  else if (look.rarity == 0 && _shown != Shown::CATEGORY)
    SetTavrinBg();
  if (_showsEventMark) RefreshEventMark();
  OfferDetails();
}

void TavrinThumbnail::HideInformation() const {
  HideRarityIcon();
  HideInfoBlock();
  HideBg();
}

void TavrinThumbnail::ShowInformation() const {
  ShowRarityIcon();
  ShowInfoBlock();
  ShowBg();
}

void TavrinThumbnail::ShowPlusSign(bool plus) {
  IsPlus = plus;
  if (!_plusMark) return;
  SetTavrinBg();
  _plusMark->SetActive(plus);
}

void TavrinThumbnail::ShowCornerMark(CornerMark type, bool isUsable) const {
  _cornerMark->gameObject().SetActive(type != CornerMark::NONE);
  if (type == CornerMark::TAG_PASSIVE_SKILL)
    _cornerMark->SetSpriteName(isUsable ? "ico_tokusei_info01" : "ico_tokusei_info02");
  else if (type == CornerMark::TRANSFER_FREE)
    _cornerMark->SetSpriteName("ico_transfer_free");
}

void TavrinThumbnail::SetTavrinProficiencyLevel(bool isShown, std::uint32_t level, std::uint32_t levelMax) const {
  _tavrinProficiency->SetActive(isShown);
  if (isShown) _proficiencyLevelText->SetTavrinProficiencyLevel(level, levelMax);
}

void TavrinThumbnail::RefreshEventMark() const {
  ShowEventMark(_showsEventMark && EventEffects::TavrinsWithEffects().Contains(_tavrinId));
}

void TavrinThumbnail::OpenDetailModal() {
  CharacterProfileScreen* profile = CreateProfile();
  if (!profile) return;
  if (_isBook)
    profile->SetBookTavrin(Pages);
  else
    profile->SetTavrin(Pages, Partner);
}

}  // namespace velden
