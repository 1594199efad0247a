// What the rows of other players have in common. A row of any ranking or list fills the rest:
//
//   ShowPlayer(PlayerOfRow::In(climber), {.location = EnumLocationId::TOWER, .opener = screen});
#pragma once
#include <functional>

#include "engine/ui/canvas.h"
#include "frame/menu/emblem_plate.h"
#include "frame/screens/controller.h"
#include "players/profile/open_profile.h"
#include "players/rows/friend_buttons.h"
#include "roster/thumbnails/tag_thumbnail.h"
#include "state/velden_manager.h"

namespace velden {

struct PlayerOfRow {
  String userId, name, riderCategoryId, tavrinId, emblemId;
  std::uint32_t power = 0;
  Ref<std::uint32_t> relation;  // in the list's record, so that a row that is filled again shows what has changed

  template <class Record>
  static PlayerOfRow In(const Ref<Record>& record) {
    PlayerOfRow player{.userId = record->UserId,
                       .riderCategoryId = record->RiderCategoryId,
                       .tavrinId = record->TavrinId,
                       .relation = Ref<std::uint32_t>(&record->Relation, record.block())};
    if constexpr (requires { record->PlayerName; }) player.name = record->PlayerName;
    if constexpr (requires { record->Name; }) player.name = record->Name;
    if constexpr (requires { record->MasterEmblemId; }) player.emblemId = record->MasterEmblemId;
    if constexpr (requires { record->EmblemId; }) player.emblemId = record->EmblemId;
    if constexpr (requires { record->MaxTotalCombatPower; }) player.power = record->MaxTotalCombatPower;
    if constexpr (requires { record->RegularTagCombatPower; }) player.power = record->RegularTagCombatPower;
    return player;
  }
};

// What a list's records say of other players stays as the player has last learnt it, in whichever list or profile:
//
//   _relations = KeepRelations(_itemDataList, &FriendInfo::OtherUser);
template <class Items, class Projection = std::identity>
Listening KeepRelations(Items items, Projection recordOf = {}) {
  return {VeldenManager::state->onRelation, [=](const String& userId, std::uint32_t relation) {
            if (items.IsNull()) return;
            for (auto& item : items)
              if (auto& record = std::invoke(recordOf, item); record && record->UserId == userId)
                record->Relation = relation;
          }};
}

class VeldenFriendBaseController : public VeldenBaseController {
 public:
  void Initialize() override;
  void Disabled() override;  // in the middle of a fade: fully shown the next time
  void ResetLoading() const { _tagThumbnailController->ResetLoading(); }  // before the row shows somebody else

 protected:
  struct RowOptions {
    EnumLocationId location{};  // sent along with what the player does here
    bool hasProfile = true;     // its button is shown, if the tables know the player's tag and emblem
    bool profileNeedsTag = true, profileNeedsEmblem = true;
    ProfileOptions profile = {};
    bool showsTagWithoutEmblem = true;
  };
  void ShowPlayer(PlayerOfRow player, RowOptions options);
  virtual void ShowRelation(std::uint32_t) {}  // also after each change
  void appear();                               // fades the row in
  const String& userId() const { return _player.userId; }

 private:
  Task ShowProfile();
  void ShowTag();
  Task fadeIn(float fadeDuring);

  Layout<CanvasGroup> canvasGroup{this, "canvasGroup"};
  Layout<TextElement> _playerNameText{this, "_playerNameText"};
  Optional<TextElement> _powerCountText{this, "_powerCountText"};
  Layout<TagThumbnailController> _tagThumbnailController{this, "_tagThumbnailController"};
  Layout<EmblemPlate> _emblemCtrl{this, "_emblemCtrl"};
  Layout<Button> _profileButton{this, "_profileButton"};                    // opens the profile
  Optional<FollowToggle> _followToggleButton{this, "_followToggleButton"};  // a row without them only shows
  Optional<LikeToggle> _likeToggleButton{this, "_likeToggleButton"};

  PlayerOfRow _player;
  RowOptions _options;
  Listening _relations;
};

}  // namespace velden
