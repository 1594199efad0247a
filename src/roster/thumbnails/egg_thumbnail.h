// The thumbnail of a kind of egg, with the tavrin that hatches from it. A long press opens that tavrin's profile.
// Its template is UI/Thumbnail/Prefab/EggThumbnail.
#pragma once
#include "roster/profiles/profile_pages.h"
#include "roster/thumbnails/character_thumbnail.h"

namespace velden {

struct EggThumbnailOptions {
  bool hidesInfo = false;                        // the number is shown as an amount, not as the main info
  bool isUnowned = false, isFullyGrown = false;  // the player doesn't own it; its profile shows it fully grown
  bool opensOwnedProfile = false;                // its profile is that of an owned egg in any case
  bool showsType = false;                        // says whether it hatches from an egg or comes to a whistle
  bool isLapResult = false;                      // shows no number, unless `showsAmount`
  bool showsAmount = false;
};

class EggThumbnail : public CharacterThumbnail<AmountThumbnail> {
 public:
  ProfilePages<EggStack> Pages;  // the pages of its list; without them the profile closes
  TagPartner Partner;

  void Set(const String& masterTavrinId, const String& speciesId);  // rarity and number stay
  void Set(const String& masterTavrinId, const String& speciesId, std::uint32_t masterTavrinRarityId,
           std::uint32_t amount, EggThumbnailOptions options);
  void SetAmount(std::uint32_t amount, bool showsType, bool isWhistle) const;  // shows nothing for 0
  static bool IsWhistle(const String& speciesId);  // true if a whistle calls the tavrin, instead of an egg

  void SetTagPassiveSkillIcon(bool isShown, bool isUsable) const;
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
  Part<AtlasImage> _tavrinImage{this, "_tavrinImg"};
  Part<AtlasImage> _versatileNormalEggImage{this, "_versatileNormalEggImg"};
  Part<AtlasImage> _versatileNormalTavrinImage{this, "_versatileNormalTavrinImg"};
  Part<AtlasImage> _versatileMiniTavrinImage{this, "_versatileMiniTavrinImg"};
  Part<AtlasImage> _tagPassiveSkillIcon{this, "_tagPassiveSkillIcon"};
};

}  // namespace velden
