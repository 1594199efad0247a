// The thumbnail of a tavrin, with its marks. A long press opens the tavrin's profile.
// Its template is UI/Thumbnail/Prefab/TavrinThumbnail.
#pragma once
#include "basics/id.h"
#include "roster/cards/proficiency_level.h"
#include "roster/profiles/profile_pages.h"
#include "roster/thumbnails/character_thumbnail.h"

namespace velden {

struct MasterTavrinCategoryRecord;

class TavrinThumbnail : public CharacterThumbnail<IconThumbnail> {
 public:
  enum class Shown { TAVRIN, CATEGORY, PICTURE, BOOK_ENTRY };
  enum class CornerMark { NONE, TAG_PASSIVE_SKILL, TRANSFER_FREE };
  using Category = Ref<MasterTavrinCategoryRecord>;

  ProfilePages<TavrinInfo> Pages;  // the pages of its list; without them the profile closes
  TagPartner Partner;
  bool IsPlus = false;

  // Each hides the main info, so call SetMainInfo afterwards. The category NoId shows an empty slot, which loads
  // nothing.
  void Set(const String& masterTavrinId, const String& speciesId, std::uint32_t masterTavrinRarityId);
  void SetCategory(const Category& masterTavrinCategoryRecord);  // without a rarity
  void SetPicture(const Category& tavrinCategoryRecord);
  void SetBookTavrin(const Ref<TavrinInfo>& tavrinInfo);  // with a Rarity of 0 it is a question mark

  void HideInformation() const;  // the rarity, the info block and the background
  void ShowInformation() const;
  void ShowPlusSign(bool plus);  // for an empty slot; also sets its background
  void ShowPartyBadge(bool isShown) const { _partyBadge->SetActive(isShown); }
  void ShowCornerMark(CornerMark type, bool isUsable = false) const;  // `isUsable`: both have learned the tag's skill
  void SetTavrinProficiencyLevel(bool isShown, std::uint32_t level = 0, std::uint32_t levelMax = 0) const;
  void RefreshEventMark() const;
  void ShowOrderMark(bool) override {}
  void ShowPassMark(bool) override {}

  void OpenDetailModal() override;

 protected:
  Look FindLook() const override;
  void CompleteLook(const Look& look) override;

 private:
  void Request(Shown shown, const Category& category);

  Shown _shown = Shown::TAVRIN;
  Category _category;
  String _tavrinId = "";
  std::uint32_t _rarityId = 0;
  bool _isBook = false, _showsEventMark = false;

  OptionalPart<GameObject> _plusMark{this, "_plusObject"};
  Part<AtlasImage> _cornerMark{this, "_commonIcon"};
  Part<GameObject> _partyBadge{this, "_editBadgeObject"};
  Part<GameObject> _tavrinProficiency{this, "_tavrinProficiencyObj"};
  Part<ProficiencyLevel> _proficiencyLevelText{this, "_tavrinProficiencyLevelController"};
};

}  // namespace velden
