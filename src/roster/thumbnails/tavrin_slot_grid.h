// The slots of one rider's tavrins, the empty ones too: a small grid that doesn't scroll.
//
//   "_tavrinMap": {"template": "UI/Thumbnail/Prefab/TavrinThumbnailMap", "with": {"cell": [180, 180]}}
#pragma once
#include "engine/objects/templates.h"
#include "roster/thumbnails/tavrin_thumbnail_filler.h"

namespace velden {

// The actions, CornerMark, the rider's tag skills and SetMarksPartyMembers are in TavrinThumbnailFiller.
class TavrinSlotGrid : public Component, public TavrinThumbnailFiller {
 public:
  enum class FocusMode { ONE_AT_A_TIME, EACH_BY_ITSELF };
  static Ref<TavrinInfo> BlankSlot(std::uint32_t slotNo = 0);  // the entry of an empty slot
  static bool IsBlank(const TavrinInfo& entry);

  // ---- set before a fill; these tavrins are busy, and therefore gray
  FocusMode Focus{};
  Ref<TavrinInfo> CurrentTavrinInfo;  // of the tag that is being edited
  String FavoriteTavrinId = "";       // shown at home
  List<String> ObservingTavrinIds, PartyTavrinIds;

  // It has a slot for each entry: pad the rider's tavrins with BlankSlot. With `hasNoDetails` no profile opens.
  void SetTavrinList(const List<Ref<TavrinInfo>>& tavrinList, bool hasNoDetails = false);
  bool IsDone() const;  // every slot shows its picture

  // These do nothing for an index outside the grid.
  void SetFocus(std::int32_t index, bool focus, bool isOneOfSeveral = false) const;
  void ShowPlusSign(std::int32_t index, bool plus) const;
  Ptr<TavrinThumbnail> ThumbnailAt(std::int32_t index) const;

  bool IsSelectable(std::int32_t index) const;  // neither empty nor busy
  bool IsNothingSelectable() const;
  void ClickFirstBlank() const;  // acts like a tap on the first empty slot, if there is one
  void RefreshEventMarks() const;

 private:
  enum class Duty { NONE, PARTY, OBSERVATION, HOME };
  Duty DutyOf(const TavrinInfo& tavrin) const;

  Template<TavrinThumbnail> _thumbnailTemplate{this, "_thumbnailPrefab", "UI/Thumbnail/Prefab/TavrinThumbnail"};
  std::vector<Ptr<TavrinThumbnail>> _slots;  // those past the entries are hidden
};

}  // namespace velden
