// What the own profile and those of others show alike. It lies beside their controllers.
#pragma once
#include "engine/ui/text_element.h"
#include "frame/sprites/latest_sprite.h"
#include "roster/thumbnails/tag_thumbnail.h"

namespace velden {

class ProfileSheet : public Component {
 public:
  template <class Profile>  // OutputUserProfile or OutputUserOtherProfile
  void Show(const Profile& profile);
  void ShowFavoriteTag(const String& riderCategoryId, const String& tavrinId);

 private:
  Layout<TextElement> _userLevelText{this, "_userLevelText"}, _userNameText{this, "_userNameText"};
  Layout<TextElement> _combatPowerText{this, "_combatPowerText"}, _messageText{this, "_messageText"};
  Layouts<TextElement> _trophyAmountText{this, "_trophyAmountText", 4};  // bronze, silver, gold, diamond
  Layout<TextElement> _followCount{this, "_followCount"}, _followerCount{this, "_followerCount"};
  Layout<TextElement> _totalLikedCount{this, "_totalLikedCount"};
  Layout<TagThumbnailController> _tagThumbnailController{this, "_tagThumbnailController"};
  Layout<AtlasImage> _riderImage{this, "_riderImage"}, _tavrinImage{this, "_tavrinImage"};
  LatestSprite _riderSprite, _tavrinSprite;
};

}  // namespace velden
