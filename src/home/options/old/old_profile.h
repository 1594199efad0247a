// The early profile panel of the old option screen, and its edit dialog. They load and send nothing: an edit changes
// only what the panel shows.
#pragma once
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "engine/ui/input/input_field.h"

namespace velden {

class OldProfileEditDialog;
struct OldCommonBoxUnit;

class OldProfileScreen : public Component {
 public:
  static constexpr auto PlaceholderId = "Q875A4K9";
  bool IsEditable = false;  // set it before the first frame
  Part<TextElement> PlayerName{this, "PlayerName"}, ProfileText{this, "ProfileText"};

  // Replaces what lies below the element at this path.
  void ShowUnitAt(const String& path, const OldCommonBoxUnit& unit) const;

  void Created() override { _canvasGroup->alpha = 0; }
  void FirstFrame() override;

 private:
  Task Enter();
  void CopyId() const;

  Part<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Part<Button> _editButton{this, "EditButton"}, _followButton{this, "FollowButton"};
  Part<Button> _idCopyButton{this, "IdCopyButton"}, _backButton{this, "BackButton"};
  Ptr<OldProfileEditDialog> _profileEditInstance;
  Ref<TemplateFile> _battleUnitThumbnailPrefab;
};

class OldProfileEditDialog : public Component {
 public:
  Ref<OldCommonBoxUnit> FavoriteUnit;  // null: none has been chosen
  void OpenEditPopup() { Show(_profileEditPop.get()); }
  void ClosePopups() { Show(nullptr); }
  void AskAboutFavorite(const OldCommonBoxUnit& unit);

  void Set(OldProfileScreen& panel);

 private:
  void Show(const GameObject* popup);  // hides the others; null closes the dialog
  void Bind(GameObject& popup, const char* button, std::int32_t se, Action<> action);
  void BindTextEdit(const char* menuButton, GameObject& popup, TextElement& shown);
  void DecideFavorite();

  Part<GameObject> _popBackground{this, "Bg"}, _profileEditPop{this, "ProfileEditPopup"};
  Part<GameObject> _commentEditPop{this, "CommentEditPopup"}, _nameEditPop{this, "NameEditPopup"};
  Part<GameObject> _favoriteUnitDecidePop{this, "FavoriteUnitEditPopup"};
  Ptr<OldProfileScreen> _profileController;
};

}  // namespace velden
