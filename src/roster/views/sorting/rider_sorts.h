// The player's riders as the pickers sort and filter them.
//
//   SortedRiders _riders{SortedRiders::Use::TRANSFER};  // once the tables are loaded
//   _riders.Set(SortedRiders::FirstOfEachCategory());
//   _sortBar->Bind(_riders, redraw, _grid->gameObject());
//   _tavrinFilterBar->Bind(_riders, redraw, _grid->gameObject());
#pragma once
#include "roster/views/sorting/sorted_list.h"
#include "state/roster/roster.h"

namespace velden {

class SortedRiders : public SortedList<Ref<RiderInfo>> {
 public:
  // Each use has its own keys and filters. TRUST and TRANSFER store their choice in one place.
  enum class Use { PARTY, BUILD_UP, TRUST, POTENTIAL, HOME_TAG, TRANSFER };

  // With a `towerId`, stats and combat power are those in that tower. Riders are selected by their id.
  explicit SortedRiders(Use use, const String& towerId = "");
  List<Ref<RiderInfo>> Shown() const;  // only riders who have the filter's tavrin in their stock

  // Of the owned riders, in the order in which the categories first appear.
  static List<Ref<RiderInfo>> FirstOfEachCategory();
  static List<Ref<RiderInfo>> RarestOfEachCategory();

 private:
  void OfferSorts(Use use, const String& towerId);
  void OfferFilters(Use use);
};

}  // namespace velden
