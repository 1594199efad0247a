// Another player's profile, where the player can follow and like him, or remove him from his own followers. It is
// opened with OpenProfile.
#pragma once
#include "frame/menu/emblem_plate.h"
#include "players/profile/profile_sheet.h"
#include "players/rows/friend_buttons.h"

namespace velden {

struct OutputUserOtherProfile;

class OtherProfileScreen : public Component {
 public:
  static constexpr auto PREFAB = "UI/Menu/Prefab/UserProfileOther";
  void Open(const String& userId);  // closes unseen if the profile can't be loaded

  static String LastLoginText(std::uint64_t lastLoginAt);

 private:
  Task Load();
  void Fill();
  void ShowRelation() const;
  void ShowCounts() const;
  Task OnKickButton();
  Task OnEmblemViewButton();

  Part<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Part<ProfileSheet> _sheet{this, "_sheet"};
  Part<TextElement> _lastLoginDate{this, "_lastLoginDate"};
  Part<EmblemPlate> _emblemPicture{this, "_emblemCtrl"};
  Part<FollowToggle> _followToggleButton{this, "_followToggleButton"};
  Part<LikeToggle> _likeToggleButton{this, "_likeToggleButton"};
  Listening _onRelation, _onLikes;
  Part<Button> _emblemViewButton{this, "_emblemViewButton"}, _kickButton{this, "_kickButton"};

  // Whether the player follows him, and is followed by him. His profile counts both.
  struct Follows {
    std::uint32_t toHim = 0, fromHim = 0;
  };
  Follows FollowsNow() const;

  Ref<OutputUserOtherProfile> _profile;
  Follows _countedFollows;  // those that the profile's counts include
  String _userId;
};

}  // namespace velden
