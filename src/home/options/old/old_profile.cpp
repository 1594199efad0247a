#include "home/options/old/old_profile.h"

#include "api/legacy/old_box.h"
#include "basics/children.h"
#include "engine/platform/platform.h"
#include "frame/popups/loading_holds.h"
#include "frame/popups/questions.h"
#include "home/options/old/old_pages.h"
#include "master/riders/riders.h"
#include "master/tavrins/tavrins.h"
#include "roster/thumbnails/rider_thumbnail.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"
#include "storage/assets/resource_manager.h"

namespace velden {

VELDEN_COMPONENT(OldProfileScreen, "ProfileController")
VELDEN_COMPONENT(OldProfileEditDialog, "ProfileEditController")

namespace {

Ref<MasterRiderCategoryRecord> PersonOfUnit(const OldCommonBoxUnit& unit) {
  auto rider = MasterRider::Instance().Get(ToText(unit.MasterRiderId));
  return MasterRiderCategory::Instance().Get(rider->MasterRiderCategoryId);
}

void ReleaseModelsOfUnit(const OldCommonBoxUnit& unit) {
  String rider = PersonOfUnit(unit)->ResourceId;
  String species = MasterTavrin::Instance().Get(unit.MasterTavrinId)->MasterTavrinCategoryId;
  String tavrin = MasterTavrinCategory::Instance().Get(species)->ResourceId;
  ResourceManager::Instance()->ReleaseAssetCache("rider/pl_" + rider + "/res", "pl_" + rider);
  ResourceManager::Instance()->ReleaseAssetCache("monster/mo_" + tavrin + "/res", "mo_" + tavrin + "_D");
}

}  // namespace

void OldProfileScreen::FirstFrame() {
  for (TextElement* written : {PlayerName.get(), ProfileText.get()}) written->style.value.hasTags = false;
  _editButton->gameObject().SetActive(IsEditable);
  _followButton->gameObject().SetActive(false);
  if (auto dialog =
          IsEditable ? ResourceLoading::LoadNow<TemplateFile>("UI/Option/Prefab/ProfileEditDialogCanvas") : nullptr) {
    _profileEditInstance = Templates::Create<OldProfileEditDialog>(*dialog, &gameObject());
    _profileEditInstance->Set(*this);
  }

  OnClick(_backButton, [this] { LeaveOldPage(gameObject()); });
  OnClick(_idCopyButton, [this] { CopyId(); });
  OnClick(_editButton, [this] {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    _profileEditInstance->OpenEditPopup();
  });
  StartTask(Enter());
}

Task OldProfileScreen::Enter() {
  _battleUnitThumbnailPrefab = co_await ResourceLoading::Load<TemplateFile>("UI/Thumbnail/Prefab/RiderThumbnail");
  LoadingHold loading;
  co_await NextFrame();
  _canvasGroup->alpha = 1;
}

void OldProfileScreen::CopyId() const {
  PlaySe(Se::SND_SYSTEM_DECIDE);
  Platform::Current().SetClipboardText(PlaceholderId);
  Tell("確認", "IDをコピーしました。");
}

void OldProfileScreen::ShowUnitAt(const String& path, const OldCommonBoxUnit& unit) const {
  GameObject& place = *gameObject().Find(path.view());
  DestroyChildren(place);
  auto* thumbnail = Templates::Create<RiderThumbnail>(*_battleUnitThumbnailPrefab, &place);
  thumbnail->transform().anchorMin = thumbnail->transform().anchorMax = {0.5f, 0.5f};
  thumbnail->Set(ToText(unit.MasterRiderId), PersonOfUnit(unit));
}

void OldProfileEditDialog::Set(OldProfileScreen& panel) {
  _profileController = &panel;
  gameObject().name = "ProfileEditDialogCanvas";
  ClosePopups();
  BindTextEdit("NameEditButton", *_nameEditPop, *panel.PlayerName);
  BindTextEdit("CommentEditButton", *_commentEditPop, *panel.ProfileText);
  Bind(*_profileEditPop, "TopUnitEditButton", Se::SND_SYSTEM_DECIDE, [] {});  // no screen chooses a unit
  Bind(*_profileEditPop, "CloseButton", Se::SND_SYSTEM_CANCEL, [this] { ClosePopups(); });
  Bind(*_favoriteUnitDecidePop, "CloseButton", Se::SND_SYSTEM_CANCEL, [this] { ClosePopups(); });
  OnClick(_favoriteUnitDecidePop->FindDeep("DecideButton")->Get<Button>(), &OldProfileEditDialog::DecideFavorite);
}

void OldProfileEditDialog::Show(const GameObject* popup) {
  _popBackground->SetActive(popup != nullptr);
  for (auto* each : {_profileEditPop.get(), _commentEditPop.get(), _nameEditPop.get(), _favoriteUnitDecidePop.get()})
    each->SetActive(each == popup);
}

void OldProfileEditDialog::Bind(GameObject& popup, const char* button, std::int32_t se, Action<> action) {
  OnClick(popup.FindDeep(button)->Get<Button>(), [se, action] {
    PlaySe(se);
    action();
  });
}

void OldProfileEditDialog::BindTextEdit(const char* menuButton, GameObject& popup, TextElement& shown) {
  InputField& field = *popup.FindDeep("InputTextBox")->Get<InputField>();
  Bind(*_profileEditPop, menuButton, Se::SND_SYSTEM_DECIDE, [this, &popup, &field, &shown] {
    Show(&popup);
    field.SetText(shown.text);
  });
  Bind(popup, "DecideButton", Se::SND_SYSTEM_DECIDE, [this, &field, &shown] {
    shown.text = field.Text();
    OpenEditPopup();
  });
  Bind(popup, "CloseButton", Se::SND_SYSTEM_CANCEL, [this] { OpenEditPopup(); });
}

void OldProfileEditDialog::AskAboutFavorite(const OldCommonBoxUnit& unit) {
  Show(_favoriteUnitDecidePop.get());
  _profileController->ShowUnitAt("ProfileEditDialogCanvas/SafeAreaPanel/FavoriteUnitEditPopup/Body/RiderIcon", unit);
}

void OldProfileEditDialog::DecideFavorite() {
  if (!FavoriteUnit) return;
  PlaySe(Se::SND_SYSTEM_DECIDE);
  ClosePopups();
  _profileController->ShowUnitAt("UICanvas/SafeAreaPanel/Card/RiderIcon", *FavoriteUnit);
  ReleaseModelsOfUnit(*FavoriteUnit);
}

}  // namespace velden
