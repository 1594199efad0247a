#include "roster/thumbnails/egg_thumbnail.h"

#include "engine/objects/templates.h"
#include "master/enums/characters.h"
#include "master/tavrins/tavrins.h"
#include "roster/profiles/character_profile.h"
#include "state/quest/event_effects.h"
#include "storage/assets/resource_common.h"

namespace velden {

VELDEN_COMPONENT(EggThumbnailController)

namespace {
Ref<MasterTavrinUiDisplayTypeRecord> DisplayOfEgg(const Ref<MasterTavrinCategoryRecord>& category) {
  return category ? MasterTavrinUiDisplayType::Instance().Get(category->UiDisplayType) : nullptr;
}
}  // namespace

bool EggThumbnailController::IsWhistle(const String& masterTavrinCategoryId) {
  auto display = DisplayOfEgg(MasterTavrinCategory::Instance().Find(masterTavrinCategoryId));
  return display && display->IsCalled();
}

void EggThumbnailController::Set(const String& masterTavrinId, const String& masterTavrinCategoryId) {
  _mstId = masterTavrinId;
  _mstCatId = masterTavrinCategoryId;
  RequestLook();
}

void EggThumbnailController::Set(const String& mstTavrinId, const String& masterTavrinCategoryId,
                                 std::uint32_t masterTavrinRarityId, std::uint32_t num, EggThumbnailOptions options) {
  _rarityId = masterTavrinRarityId;
  _options = options;
  auto display = DisplayOfEgg(MasterTavrinCategory::Instance().Find(masterTavrinCategoryId));
  bool isHidden = num == 0 || (options.isOfLaps && !options.showsAmount);
  SetMainInfo(!isHidden && !options.hidesInfo, Format("×{0}", num));
  if (isHidden)
    SetAmount(false, 0, false, false);
  else if (options.hidesInfo)
    SetAmount(true, num, options.showsType, display && display->IsCalled());
  Set(mstTavrinId, masterTavrinCategoryId);
}

void EggThumbnailController::SetAmount(bool disp, std::uint32_t amount, bool showsType, bool isWhistle) const {
  ShowAmount(disp ? amount : 0, !showsType ? "×" : isWhistle ? "呼び笛×" : "タマゴ×");
}

EggThumbnailController::Look EggThumbnailController::FindLook() const {
  using enum EnumTavrinTagDisplayType;
  auto category = MasterTavrinCategory::Instance().Find(_mstCatId);
  auto display = DisplayOfEgg(category);
  auto type = display ? static_cast<EnumTavrinTagDisplayType>(display->TagDisplayType) : NONE;
  bool isMini = type == SHAKE_SMALL;
  bool isVariant = isMini || type == SHAKE || (display && display->IsCalled());

  String none;
  String egg = category ? ResourceCommon::GetTavrinEggIconPath(category) : none;
  String tavrin = category ? ResourceCommon::GetTavrinIconPath(category) : none;
  auto rarity = _rarityId ? MasterTavrinRarity::Instance().Get(_rarityId) : nullptr;
  return {{{_iconImg, isVariant ? none : egg},
           {_versatileNormalEggImg, isVariant ? egg : none},
           {_tavrinImg, isVariant ? none : tavrin},
           {_versatileNormalTavrinImg, isVariant && !isMini ? tavrin : none},
           {_versatileMiniTavrinImg, isMini ? tavrin : none}},
          _rarityId,
          rarity ? rarity->DisplayName : String("")};
}

void EggThumbnailController::CompleteLook(const Look& look) {
  auto category = MasterTavrinCategory::Instance().Find(_mstCatId);
  ShowRarity(look.rarity, look.rarityText);
  ShowAttribute(category ? category->Attribute : 0);
  RefreshEventMark();
  OfferDetails(false);
}

void EggThumbnailController::SetTagPassiveSkillIcon(bool disp, bool usable) const {
  _tagPassiveSkillIcon->gameObject().SetActive(disp);
  if (disp) _tagPassiveSkillIcon->SetSpriteName(usable ? "ico_tokusei_info01" : "ico_tokusei_info02");
}

void EggThumbnailController::RefreshEventMark() const {
  if (!_mstId.IsNull()) ShowEventMark(EventEffects::TavrinsWithEffects().Contains(_mstId));
}

void EggThumbnailController::OpenDetailModal() {
  CharacterProfileController* profile = CreateProfile();
  if (!profile) return;
  if (_options.isUnowned && !_options.riderEgg)
    profile->SetUnownedTavrin(_mstId, _options.isLvMax);
  else
    profile->SetEgg(Pages, Beside);
}

}  // namespace velden
