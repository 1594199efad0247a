// The thumbnail of a rider, with its marks. A long press opens the rider's profile.
#pragma once
#include "roster/profiles/profile_pages.h"
#include "roster/thumbnails/character_thumbnail.h"

namespace velden {

struct MasterRiderCategoryRecord;

struct RiderThumbnailOptions {
  bool hidesBg = false;
  bool keepsListeners = false;  // leaves the button's listeners as they are
  bool hidesInfo = false;
  bool isUnowned = false, isPickup = false;
  bool isFullyGrown = false;
  bool unloadsAfterwards = false;
};

class RiderThumbnail : public CharacterThumbnail<IconThumbnail> {
 public:
  enum class Shown { RIDER, CATEGORY, PICTURE, BOOK_ENTRY };
  // It blooms where the potential can be raised: with the rider's own scales, or with common ones too.
  enum class PotentialFlower { NONE, BY_OWN_SCALES, BY_ALL_SCALES };
  using Category = Ref<MasterRiderCategoryRecord>;

  ProfilePages<RiderInfo> Pages;  // the pages of its list

  void Set(const String& masterRiderId, const Category& riderCategoryRecord, RiderThumbnailOptions options = {});
  // These two show no rarity and open no profile.
  void SetCategory(const Category& riderCategoryRecord, RiderThumbnailOptions options = {});
  void SetPicture(const Category& riderCategoryRecord, RiderThumbnailOptions options = {});
  // An entry of the picture book; with a Rarity of 0 it is a question mark.
  void SetBookRider(const Ref<RiderInfo>& riderInfo, RiderThumbnailOptions options = {});

  void SetBgHidden(bool isHidden) const { isHidden ? HideBg() : ShowBg(); }
  void HideInformation();
  void ShowInformation();

  void ShowPotentialFlower(PotentialFlower type) const;
  void ShowPartyBadge(bool isShown) const { _partyBadge->SetActive(isShown); }
  void RefreshEventMark() const;
  void SetShowsEventMark(bool isShown) { _showsEventMark = isShown; }  // call it after Set

  void OpenDetailModal() override;

 protected:
  Look FindLook() const override;
  void CompleteLook(const Look& look) override;

 private:
  void Request(Shown shown, const String& id, const Category& category, RiderThumbnailOptions options);
  void CompleteBookLook(const Look& look);

  Shown _shown = Shown::RIDER;
  String _id;  // of the rider, its category or its resources, by `_shown`
  Category _category;
  RiderThumbnailOptions _options;
  Ref<RiderInfo> _riderInfo;
  bool _hidesInformation = false, _showsEventMark = false;

  Part<GameObject> _partyBadge{this, "_editBadgeObject"};
  Part<GameObject> _firstFlowerIcon{this, "_blockFlowerIcon1"}, _secondFlowerIcon{this, "_blockFlowerIcon2"};
};

}  // namespace velden
