#include "roster/thumbnails/egg_thumbnail.h"

#include "engine/objects/templates.h"
#include "master/enums/characters.h"
#include "master/tavrins/tavrins.h"
#include "roster/profiles/character_profile_screen.h"
#include "state/quest/event_effects.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(EggThumbnail, "EggThumbnailController")

namespace {
Ref<MasterTavrinUiDisplayTypeRecord> DisplayOfEgg(const Ref<MasterTavrinCategoryRecord>& category) {
  return category ? MasterTavrinUiDisplayType::Instance().Get(category->UiDisplayType) : nullptr;
}
}  // namespace

bool EggThumbnail::IsWhistle(const String& speciesId) {
  auto display = DisplayOfEgg(MasterTavrinCategory::Instance().Find(speciesId));
  return display && display->IsCalledByWhistle();
}

void EggThumbnail::Set(const String& masterTavrinId, const String& speciesId) {
  _tavrinId = masterTavrinId;
  _tavrinCategoryId = speciesId;
  RequestLook();
}

void EggThumbnail::Set(const String& masterTavrinId, const String& speciesId, std::uint32_t masterTavrinRarityId,
                       std::uint32_t amount, EggThumbnailOptions options) {
  _rarityId = masterTavrinRarityId;
  _options = options;
  auto display = DisplayOfEgg(MasterTavrinCategory::Instance().Find(speciesId));
  bool isHidden = amount == 0 || (options.isLapResult && !options.showsAmount);
  SetMainInfo(!isHidden && !options.hidesInfo, Format("×{0}", amount));
  if (isHidden)
    SetAmount(0, /*showsType=*/false, /*isWhistle=*/false);
  else if (options.hidesInfo)
    SetAmount(amount, options.showsType, display && display->IsCalledByWhistle());
  Set(masterTavrinId, speciesId);
}

void EggThumbnail::SetAmount(std::uint32_t amount, bool showsType, bool isWhistle) const {
  ShowAmount(amount, !showsType ? "×" : isWhistle ? "呼び笛×" : "タマゴ×");
}

EggThumbnail::Look EggThumbnail::FindLook() const {
  using enum EnumTavrinTagDisplayType;
  auto category = MasterTavrinCategory::Instance().Find(_tavrinCategoryId);
  auto display = DisplayOfEgg(category);
  auto type = display ? static_cast<EnumTavrinTagDisplayType>(display->TagDisplayType) : NONE;
  bool isMini = type == SHAKE_SMALL;
  bool isVariant = isMini || type == SHAKE || (display && display->IsCalledByWhistle());

  String none;
  String egg = category ? ResourceCommon::GetTavrinEggIconPath(category) : none;
  String tavrin = category ? ResourceCommon::GetTavrinIconPath(category) : none;
  auto rarity = _rarityId ? MasterTavrinRarity::Instance().Get(_rarityId) : nullptr;
  return {{{_icon, isVariant ? none : egg},
           {_versatileNormalEggImage, isVariant ? egg : none},
           {_tavrinImage, isVariant ? none : tavrin},
           {_versatileNormalTavrinImage, isVariant && !isMini ? tavrin : none},
           {_versatileMiniTavrinImage, isMini ? tavrin : none}},
          _rarityId,
          rarity ? rarity->DisplayName : String("")};
}

void EggThumbnail::CompleteLook(const Look& look) {
  auto category = MasterTavrinCategory::Instance().Find(_tavrinCategoryId);
  ShowRarity(look.rarity, look.rarityText);
  ShowAttribute(category ? category->Attribute : 0);
  RefreshEventMark();
  OfferDetails();
}

void EggThumbnail::SetTagPassiveSkillIcon(bool isShown, bool isUsable) const {
  _tagPassiveSkillIcon->gameObject().SetActive(isShown);
  if (isShown) _tagPassiveSkillIcon->SetSpriteName(isUsable ? "ico_tokusei_info01" : "ico_tokusei_info02");
}

void EggThumbnail::RefreshEventMark() const {
  if (!_tavrinId.IsNull()) ShowEventMark(EventEffects::TavrinsWithEffects().Contains(_tavrinId));
}

void EggThumbnail::OpenDetailModal() {
  CharacterProfileScreen* profile = CreateProfile();
  if (!profile) return;
  if (_options.isUnowned && !_options.opensOwnedProfile)
    profile->SetUnownedTavrin(_tavrinId, _options.isFullyGrown);
  else
    profile->SetEgg(Pages, Partner);
}

}  // namespace velden
