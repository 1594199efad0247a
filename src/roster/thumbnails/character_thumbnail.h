// What the thumbnails of riders, tavrins and eggs share: the attribute, the marks of limited times, and the way to a
// profile.
#pragma once
#include "frame/thumbnails/icon_thumbnail.h"
#include "roster/cards/exclusive_mark.h"

namespace velden {

class CharacterProfileScreen;

template <class Base>
class CharacterThumbnail : public Base {
 public:
  void SetLimitedTimeItem(bool isShown) const { ShowMarkAlone(_limitedTimeMark.get(), isShown); }
  void ShowEventMark(bool isShown) const { ShowMarkAlone(_eventMark.get(), isShown); }

 protected:
  void ShowAttribute(std::uint32_t attribute) const;  // an EnumAttribute; it is seen only with the rarity
  CharacterProfileScreen* CreateProfile() const;      // null if a view of details is already open

 private:
  Part<AtlasImage> _attributeIcon{this, "_attributeIcon"};
  // These two share a parent, and only one is shown at a time.
  Part<GameObject> _limitedTimeMark{this, "_limitedTimeItemObject"};
  Part<GameObject> _eventMark{this, "_limitedTimePassiveSkillObject"};
};

extern template class CharacterThumbnail<IconThumbnail>;
extern template class CharacterThumbnail<AmountThumbnail>;

}  // namespace velden
