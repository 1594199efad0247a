// Another player's profile, where the player follows and likes him, or removes him from his own followers. It is opened
// with OpenProfile.
#pragma once
#include "frame/menu/emblem_plate.h"
#include "players/profile/profile_sheet.h"
#include "players/rows/friend_buttons.h"

namespace velden {

struct OutputUserOtherProfile;

class ProfileOtherController : public Component {
 public:
  static constexpr auto PREFAB = "UI/Menu/Prefab/UserProfileOther";
  void Open(const String& userId);  // goes unseen where the profile doesn't come

  static String LastLoginText(std::uint64_t lastLoginAt);

 private:
  Task Load();
  void Fill();
  void ShowRelation() const;
  void ShowCounts() const;
  Task OnKickButton();
  Task OnEmblemViewButton();

  Layout<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Layout<ProfileSheet> _sheet{this, "_sheet"};
  Layout<TextElement> _lastLoginDate{this, "_lastLoginDate"};
  Layout<EmblemPlate> _emblemPicture{this, "_emblemPicture"};
  Layout<FollowToggle> _followToggleButton{this, "_followToggleButton"};
  Layout<LikeToggle> _likeToggleButton{this, "_likeToggleButton"};
  Listening _relations, _likes;
  // Formerly _emblemViewBotton.
  Layout<Button> _emblemViewButton{this, "_emblemViewButton"}, _kickButton{this, "_kickButton"};

  // What the player has to do with him, which his counts tell, too.
  struct Ties {
    std::uint32_t follow = 0, follower = 0;
  };
  Ties TiesNow() const;

  Ref<OutputUserOtherProfile> _profile;
  Ties _countedTies;  // which the profile's counts include
  String _userId;
};

}  // namespace velden
