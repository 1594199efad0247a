// What the rows of other players share. A row of any ranking or list fills the rest:
//
//   ShowPlayer(PlayerOfRow::From(climber), {.location = EnumLocationId::TOWER, .profile = {.opener = screen}});
#pragma once
#include "engine/ui/canvas.h"
#include "frame/menu/emblem_plate.h"
#include "frame/screens/screen_controller.h"
#include "players/profile/open_profile.h"
#include "players/rows/friend_buttons.h"
#include "roster/thumbnails/tag_thumbnail.h"

namespace velden {

struct PlayerOfRow {
  String userId, name, personId, tavrinId, emblemId;
  std::uint32_t power = 0;

  template <class Record>
  static PlayerOfRow From(const Ref<Record>& record) {
    PlayerOfRow player{.userId = record->UserId, .personId = record->RiderCategoryId, .tavrinId = record->TavrinId};
    if constexpr (requires { record->PlayerName; }) player.name = record->PlayerName;
    if constexpr (requires { record->Name; }) player.name = record->Name;
    if constexpr (requires { record->MasterEmblemId; }) player.emblemId = record->MasterEmblemId;
    if constexpr (requires { record->EmblemId; }) player.emblemId = record->EmblemId;
    if constexpr (requires { record->MaxTotalCombatPower; }) player.power = record->MaxTotalCombatPower;
    if constexpr (requires { record->RegularTagCombatPower; }) player.power = record->RegularTagCombatPower;
    return player;
  }
};

class PlayerRow : public ScreenController {
 public:
  void Initialize() override;
  void Disabled() override;                                     // if it was fading in, it is fully shown the next time
  void ResetLoading() const { _tagThumbnail->ResetLoading(); }  // call it before the row shows somebody else

 protected:
  struct RowOptions {
    EnumLocationId location{};  // sent along with what the player does here
    bool hasProfile = true;     // its button is shown, if the tables know the player's tag and emblem
    bool profileNeedsTag = true, profileNeedsEmblem = true;
    ProfileOptions profile = {};
    bool showsTagWithoutEmblem = true;
  };
  void ShowPlayer(PlayerOfRow player, RowOptions options);
  virtual void ShowRelation() {}  // also called after each change
  void FadeIn();
  const String& userId() const { return _player.userId; }

 private:
  Task ShowProfile();
  void UseOwnLook();
  void ShowTag();
  Task FadeInWithin(float seconds);

  Part<CanvasGroup> _canvasGroup{this, "canvasGroup"};
  Part<TextElement> _playerNameText{this, "_playerNameText"};
  OptionalPart<TextElement> _powerCountText{this, "_powerCountText"};
  Part<TagThumbnail> _tagThumbnail{this, "_tagThumbnailController"};
  Part<EmblemPlate> _emblemPicture{this, "_emblemCtrl"};
  Part<Button> _profileButton{this, "_profileButton"};                          // opens the profile
  OptionalPart<FollowToggle> _followToggleButton{this, "_followToggleButton"};  // not every list has these two
  OptionalPart<LikeToggle> _likeToggleButton{this, "_likeToggleButton"};

  PlayerOfRow _player;
  RowOptions _options;
  Listening _onRelation, _onOwnProfileClosed;
};

}  // namespace velden
