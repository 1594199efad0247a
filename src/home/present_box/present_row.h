// A present in a list: its own entry, and below an arrow those of what it was converted into.
#pragma once
#include "engine/ui/input/button.h"
#include "home/present_box/present_box_common.h"
#include "roster/thumbnails/any_thumbnail.h"

namespace velden {

// One item, with the button that receives it or the time at which it was received.
class PresentEntry : public Component {
 public:
  void Set(const ListedPresent& listed, const PresentItem& item);
  void ResetLoading() const { _thumbnail->ResetLoading(); }

 private:
  Part<AnyThumbnail> _thumbnail{this, "_allThumbnail"};
  Part<TextElement> _itemNameText{this, "_itemNameText"}, _itemDetailsText{this, "_itemDetailsText"};
  Part<GameObject> _waitingPresentBlock{this, "_blockGetBeforeObject"};
  Part<Button> _receiveButton{this, "_receiveButton"};
  Part<TextElement> _receiveText{this, "_receiveText"};
  Part<GameObject> _receivedPresentBlock{this, "_blockGetAfterObject"};
  Part<TextElement> _dayText{this, "_dayText"}, _timeText{this, "_timeText"};
};

class PresentRow : public Component {
 public:
  void Set(const ListedPresent& listed);
  void ResetLoading() const;

 private:
  Part<PresentEntry> _presentEntryBefore{this, "_presentEntryBefore"};
  Part<GameObject> _conversionArrow{this, "_changeObject"};
  Template<PresentEntry> _presentEntryTemplate{this, "_presentEntryPrefab"};
  std::vector<Ptr<PresentEntry>> _convertedEntries;
};

}  // namespace velden
