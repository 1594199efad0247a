// The options' screen: the panels of sound, battle and notices, with one button to save them and one to reset them.
#include "battle/shots/battle_settings_panel.h"
#include "engine/objects/templates.h"
#include "engine/platform/platform.h"
#include "engine/ui/input/button.h"
#include "frame/input/input_locks.h"
#include "frame/platform/eco_performance_manager.h"
#include "frame/popups/questions.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/open_list.h"
#include "frame/settings/sound_settings_panel.h"
#include "home/options/push_settings_panel.h"
#include "sound/se.h"
#include "storage/local_save_manager.h"

namespace velden {

class OptionsScreen : public Component {
 public:
  void FirstFrame() override {
    _soundSettings->Init();
    _battleSettings->Init(nullptr);
    _pushSettings->Init();
    _pushSettings->gameObject().SetActive(Platform::Current().push.isOffered);
    OnClick(_restoreDefaultsButton, &OptionsScreen::OnRestoreDefaultsClicked);
    OnClick(_saveButton, [this] { Save(/*isReset=*/false); });
    OpenList::EntryOf(gameObject()).back = [this] { return Leave(); };
    _isShown = true;
  }

  void Update() override {
    _restoreDefaultsButton->interactable = _soundSettings->DiffersFromDefaults() ||
                                           _battleSettings->DiffersFromDefaults() ||
                                           _pushSettings->DiffersFromDefaults();
    _saveButton->interactable = HasChanges();
  }

  // Takes back changes that weren't saved. When the whole game ends, the managers that hold them are already gone.
  void Destroyed() override {
    if (!_isShown || !EcoPerformanceManager::Exists()) return;
    if (_soundSettings->HasChanged()) _soundSettings->TakeBack();
    if (_battleSettings->HasChanged()) _battleSettings->TakeBack();
  }

 private:
  bool HasChanges() const {
    return _soundSettings->HasChanged() || _battleSettings->HasChanged() || _pushSettings->HasChanged();
  }

  Task Leave() {
    if (HasChanges()) {
      InputLockPause touches;
      PopupAnswer answer = co_await AnswerTo(
          Popup::YesNoCancel("確認", "変更した設定を保存しますか？", {.yesText = "保存する", .noText = "保存しない"}));
      if (answer != PopupAnswer::YES && answer != PopupAnswer::NO) co_return;
      if (answer == PopupAnswer::YES && !Save(/*isReset=*/false)) co_return;
    }
    co_await GoToPreviousScene(this);
  }

  void OnRestoreDefaultsClicked() {
    PlaySe(Se::SND_SYSTEM_CURSOR);
    _soundSettings->ChooseDefaults();
    _battleSettings->ChooseDefaults();
    _pushSettings->ChooseDefaults();
    Save(/*isReset=*/true);
  }

  bool Save(bool isReset) {
    constexpr std::uint32_t FromOptions = 1;
    PlaySe(Se::SND_SYSTEM_DECIDE);
    bool isSaved = _soundSettings->Save();
    isSaved &= _battleSettings->Save();
    isSaved &= _pushSettings->Save();
    if (!isSaved) {
      Tell(SaveFailure::Title, SaveFailure::Text);  // the player can try to save again
      return false;
    }
    _battleSettings->LogSettings(FromOptions, isReset);
    _pushSettings->LogChanges();
    _soundSettings->NoteAsSaved();
    _battleSettings->NoteAsSaved();
    _pushSettings->NoteAsSaved();
    return true;
  }

  Part<SoundSettingsPanel> _soundSettings{this, "_soundSettingCtrl"};
  Part<BattleSettingsPanel> _battleSettings{this, "_battleSettingCtrl"};
  Part<PushSettingsPanel> _pushSettings{this, "_pushNotificationSettingCtrl"};
  Part<Button> _restoreDefaultsButton{this, "_changeDefaultButton"}, _saveButton{this, "_saveButton"};
  bool _isShown = false;
};
VELDEN_COMPONENT(OptionsScreen, "OptionSettingController")

}  // namespace velden
