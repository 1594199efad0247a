// The player's accessories to choose from, one or several. Unlike the other lists it sorts and filters by itself, with
// a SortBar above its grid; all accessory screens share that setting.
//
//   "_list": {"template": "UI/Thumbnail/Prefab/AccessoryThumbnailList"}
//
//   _list->MenuType = AccessoryMenu::SELL;
//   _list->SetMultiSelect(true);
//   _list->OnSeveralChosen = Guard(this, [this](const auto& chosen) { ShowPrice(chosen); });
//   _list->Init(AccessoryCommon::ListAccessories());
#pragma once
#include "basics/id.h"
#include "roster/thumbnails/thumbnail_grid.h"
#include "roster/views/sorting/sorted_list.h"
#include "state/roster/accessory_data.h"

namespace velden {

class AccessoryThumbnail;
enum class EnumPartyType : std::int32_t;

// The grid of an AccessoryThumbnailList, which says what each place shows.
class AccessoryThumbnailGrid : public ThumbnailGrid {
 public:
  void SetEntries(std::int32_t count, Func<AccessoryEntry, std::int32_t> itemAt);
  void RedrawItems() const;  // the same accessories, with other marks
  void ClearEntries() { DestroyCells(); }

 private:
  void ShowThumbnail(ThumbnailBase& thumbnail, std::int32_t index) override;
  void ShowAccessory(AccessoryThumbnail& thumbnail, std::int32_t index) const;
  Func<AccessoryEntry, std::int32_t> _itemAt;
};

class AccessoryThumbnailList : public Component {
 public:
  using Accessories = List<Ref<CommonBoxAccessory>>;

  // ---- set before Init
  AccessoryMenu MenuType{};
  EnumPartyType PartyType{};  // these three name the tag that is being equipped, for EQUIPMENT
  std::uint32_t PartySetNo = 0, TagOrder = 0;
  bool OffersRemoval = false;  // the first entry empties the slot: an accessory whose ids are NoId
  // Which accessories can't be chosen. Clear leaves these, and the one above, as they are.
  bool ExcludesFullyRaised = false, ExcludesWorn = false, ExcludesProtected = false;
  void SetMultiSelect(bool isMultiSelect) { _isMultiSelect = isMultiSelect; }

  Action<Ref<CommonBoxAccessory>> OnChosen;    // for a single choice; null if nothing is chosen any more
  Action<const Accessories&> OnSeveralChosen;  // for several, in the order in which they were chosen
  // From an accessory's detail modal, where only buttons whose actions are set can be pressed. They are called with its
  // id.
  Action<const String&> OnLevelupAction, OnSkillChangeAction;
  Action<bool> OnProtectionChanged;  // called after the choice has dropped what may no longer be chosen

  void Init(const List<Ref<ListedAccessory>>& list);  // from the top, with nothing chosen
  // Call this after a request. With `keepsChoice` the choice stays, and is reported if it has lost an accessory;
  // otherwise it is dropped silently.
  void UpdateAccessoryList(const List<Ref<ListedAccessory>>& list, bool keepsChoice, bool scrollsToTop);
  void ScrollToChosen() const;  // for a single choice, as an accessory that was raised may have moved
  void SetFull(bool isFull);    // nothing more can be chosen; what is chosen can still be taken out
  void ForgetChoice();
  void Clear();  // resets the entries, the actions, the menu, the tag and the choice of several for the next use

  Accessories Chosen() const;  // in the order in which they were chosen
  const List<Ref<ListedAccessory>>& Shown() const { return _shown; }
  const SortAndFilter& Setting() const { return _sorting; }
  ThumbnailGrid& Grid() const { return *_list; }

 private:
  void OfferSortsAndFilters();
  void ApplySortAndFilter();
  void OnSortChanged();
  void RestoreChoice();
  AccessoryEntry ItemAt(std::int32_t index);
  void MarkEquipment(AccessoryEntry& item) const;
  void OnThumbnailClicked(std::int32_t index);
  void NoteProtection(const String& accessoryId, bool isProtected);
  void ReportChoice() const;
  std::int32_t IndexOf(const String& accessoryId) const;
  void ShowChoice() const;

  Part<AccessoryThumbnailGrid> _list{this, "_verticalViewController"};
  Part<SortBar> _sortBar{this, "_sortBar"};
  SortedList<Ref<ListedAccessory>> _sorting{
      {.type = KeptSorting::SELECT_ACCESSORY, .defaultSort = SortType::SORT_RARITY}};
  List<Ref<ListedAccessory>> _shown = List<Ref<ListedAccessory>>::Empty();
  List<String> _chosenIds = List<String>::Empty();
  SortType _currentSortType = SortType::SORT_RARITY;
  bool _isMultiSelect = false, _isListFull = false;
};

}  // namespace velden
