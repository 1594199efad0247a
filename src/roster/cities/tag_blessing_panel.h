// A tag's combat power and five stats, now and with the blessing that the player considers.
#pragma once
#include <array>

#include "engine/ui/canvas.h"
#include "roster/cards/stat_texts.h"
#include "roster/cards/tag_profile.h"

namespace velden {

struct CommonPartyTag;
struct TagPlace;

// One value: as it is, and after an arrow as it would be. In brackets, the blessing's share of each.
class BlessingStatRow : public Component {
 public:
  Part<TextElement> _nowText{this, "_nowText"}, _nowShareText{this, "_nowDiffText"};
  Part<TextElement> _afterText{this, "_afterText"}, _afterShareText{this, "_afterDiffText"};
  Part<CanvasGroup> _after{this, "_after"};
};

class TagBlessingPanel : public Component {
 public:
  bool IsDone = false;
  void Set(const TagPlace& place);
  void Preview(const String& cityBlessId) const;

 private:
  std::array<std::uint32_t, 6> ValuesWith(const String& cityBlessId) const;  // combat power first
  void ShowPresentValues() const;
  void ShowAfterValues(bool isShown) const;
  Task WaitForPictures();

  Part<TextElement> _tagProfileText{this, "_tagProfileText"};
  Part<TagProfile> _tagProfile{this, "_tagProfileController"};
  Part<TagImage> _riderPicture{this, "_characterRider"};
  Part<GameObject> _nobodyNote{this, "_characterEmptyObj"};
  PartList<BlessingStatRow> _paramRows{this, "_paramRow", 6};
  Ref<CommonPartyTag> _tagInfo;
  String _towerId;
};

}  // namespace velden
