// What the player's own profile and those of others share. It lies beside their controllers.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"
#include "roster/thumbnails/tag_thumbnail.h"

namespace velden {

class ProfileSheet : public Component {
 public:
  template <class Profile>  // OutputUserProfile or OutputUserOtherProfile
  void Show(const Profile& profile);
  void ShowFavoriteTag(const String& personId, const String& tavrinId);

 private:
  Part<TextElement> _userLevelText{this, "_userLevelText"}, _userNameText{this, "_userNameText"};
  Part<TextElement> _combatPowerText{this, "_combatPowerText"}, _messageText{this, "_messageText"};
  PartList<TextElement> _trophyAmountTexts{this, "_trophyAmountText", 4};  // bronze, silver, gold, diamond
  Part<TextElement> _followCount{this, "_followCount"}, _followerCount{this, "_followerCount"};
  Part<TextElement> _totalLikedCount{this, "_totalLikedCount"};
  Part<TagThumbnail> _tagThumbnail{this, "_tagThumbnailController"};
  Part<AtlasImage> _riderImage{this, "_riderImage"}, _tavrinImage{this, "_tavrinImage"};
  LatestSprite _riderSprite, _tavrinSprite;
};

}  // namespace velden
