// The thumbnail of a kind of egg, with the tavrin that hatches from it. A long press opens that tavrin's profile.
// Its template is UI/Thumbnail/Prefab/EggThumbnail.
#pragma once
#include "roster/profiles/profile_pages.h"
#include "roster/thumbnails/character_thumbnail.h"

namespace velden {

struct EggThumbnailOptions {
  bool hidesInfo = false;                        // the number stands as an amount, not as the main info
  bool isUnowned = false, isFullyGrown = false;  // the player doesn't own it; its profile shows it fully grown
  bool opensOwnedProfile = false;                // its profile is that of an owned egg in any case
  bool showsType = false;                        // says what hatches it: an egg, or a whistle
  bool isOfLaps = false;                         // shows no number, unless `showsAmount`
  bool showsAmount = false;
};

class EggThumbnailController : public CharacterThumbnail<AmountThumbnailController> {
 public:
  ProfilePages<EggDetailInfo> Pages;  // those of its list, for the profile, which closes without them
  TagBeside Beside;

  void Set(const String& masterTavrinId, const String& masterTavrinCategoryId);  // rarity and number stay
  void Set(const String& masterTavrinId, const String& masterTavrinCategoryId, std::uint32_t masterTavrinRarityId,
           std::uint32_t amount, EggThumbnailOptions options);
  void SetAmount(bool isShown, std::uint32_t amount, bool showsType, bool isWhistle) const;
  static bool IsWhistle(const String& masterTavrinCategoryId);  // that calls the tavrin, in place of an egg

  void SetTagPassiveSkillIcon(bool isShown, bool usable) const;
  void RefreshEventMark() const;

  void OpenDetailModal() override;

 protected:
  Look FindLook() const override;
  void CompleteLook(const Look& look) override;

 private:
  String _tavrinId, _tavrinCategoryId;
  std::uint32_t _rarityId = 0;
  EggThumbnailOptions _options;

  // The plain egg is `_iconImg`. The variants serve tavrins that are called by a whistle, or stand beside their rider.
  Layout<AtlasImage> _tavrinImg{this, "_tavrinImg"};
  Layout<AtlasImage> _versatileNormalEggImg{this, "_versatileNormalEggImg"};
  Layout<AtlasImage> _versatileNormalTavrinImg{this, "_versatileNormalTavrinImg"};
  Layout<AtlasImage> _versatileMiniTavrinImg{this, "_versatileMiniTavrinImg"};
  Layout<AtlasImage> _tagPassiveSkillIcon{this, "_tagPassiveSkillIcon"};
};

}  // namespace velden
