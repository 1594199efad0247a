// What the scrolling list of tavrins and the grid of a rider's slots share: their marks and their presses.
#pragma once
#include "roster/profiles/profile_pages.h"
#include "roster/thumbnails/tavrin_thumbnail.h"
#include "roster/thumbnails/thumbnail_presses.h"
#include "state/roster/roster.h"

namespace velden {

// All of it is set before a fill, and kept for the later ones.
struct TavrinThumbnailFiller : ThumbnailPresses {
  Action<std::int32_t> OnProfileOpening;
  Action<std::int32_t> OnProfileTurned;      // the profile has paged to this index
  TagPartner Partner;                        // for the profile
  TavrinThumbnail::CornerMark CornerMark{};  // the one that thumbnails may show
  // For TAG_PASSIVE_SKILL: the rider's tag skills, and those that it has learned. Null for no such mark.
  List<String> AllTagSkills, LearnedTagSkills;

  // Marks the tavrins that this rider rides in some party.
  void SetMarksPartyMembers(bool isShown, const String& personId = "");

 protected:
  void KeepTavrins(const List<Ref<TavrinInfo>>& tavrinList);
  // The entry's picture, its common icon and its presses. The texts and other marks are cleared.
  void ShowTavrin(TavrinThumbnail& thumbnail, std::int32_t index, bool hasNoDetails) const;
  void ShowTransferFree(const TavrinThumbnail& thumbnail, const String& speciesId) const;

  List<Ref<TavrinInfo>> _tavrinList = List<Ref<TavrinInfo>>::Empty();
  List<String> _idsInParties;  // who stands in a party: tavrins, or their categories
  bool _marksPartyMembers = false;

 private:
  void ShowTagPassiveSkill(const TavrinThumbnail& thumbnail, const TavrinInfo& tavrin) const;
  String _riderCategoryId = "";
};

}  // namespace velden
