// The player's own profile, where he changes his name, comment, emblem and favorite tag. Opened as a SubScreen:
//
//   SubScreen<UserProfileScreen> profile(UserProfileScreen::PREFAB, {.opener = screen, .hidesHeader = true});
//   co_await profile.Closed();
#pragma once
#include "api/user/user_request.h"
#include "engine/objects/templates.h"
#include "frame/menu/emblem_plate.h"
#include "frame/screens/screen_controller.h"
#include "players/profile/profile_sheet.h"

namespace velden {

class UserProfileScreen : public ScreenController {
 public:
  static constexpr auto PREFAB = "UI/Menu/Prefab/UserProfileMain";

  void Initialize() override { _canvasGroup->alpha = 0; }
  void Setup() override { StartTask(FetchProfile()); }

 private:
  Task FetchProfile();  // if that fails, the screen closes unseen
  void ShowProfile();
  void BindButtons();
  void ShowEmblem() const;
  void ShowFavoriteTag();
  template <class Output>
  TaskOf<String> ChangeOwnText(Call<Output> change, String OutputUserProfile::* field, String written);

  Task OnGameIdViewButtonClicked();
  Task OnUserNameEditButtonClicked();
  Task OnMessageEditButtonClicked();
  Task OnEmblemEditClicked();
  Task OnFavoriteTagButtonClicked();
  Task OnLikeHistoryButtonClicked();
  void OnCloseButtonClicked();

  Part<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Part<TextElement> _gameIdText{this, "_gameIdText"}, _friendIdText{this, "_friendIdText"};
  Part<ProfileSheet> _sheet{this, "_sheet"};
  Part<EmblemPlate> _emblemPicture{this, "_emblemCtrl"};
  Part<Button> _gameIdCopyButton{this, "_gameIdCopyButton"}, _gameIdViewButton{this, "_gameIdViewButton"};
  Part<Button> _friendIdCopyButton{this, "_friendIdCopyButton"}, _userNameEditButton{this, "_userNameEditButton"};
  Part<Button> _emblemEditButton{this, "_titleEditButton"}, _messageEditButton{this, "_messageEditButton"};
  Part<Button> _likeHistoryButton{this, "_iineHistoryButton"}, _favoriteTagButton{this, "_favoriteTagButton"};
  Part<Button> _closeButton{this, "_closeButton"};

  Ref<OutputUserProfile> _profile;
  String _refusedName = "", _refusedComment = "";  // not stored by the servers; the next window starts with them
};

}  // namespace velden
