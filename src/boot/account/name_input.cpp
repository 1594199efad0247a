// The scene "NameInput", in which a new player chooses a name, and its modal.
#include "api/shared/word_check.h"
#include "api/user/profile.h"
#include "api/user/user_request.h"
#include "engine/objects/templates.h"
#include "frame/popups/questions.h"
#include "frame/scenes/covered_scene.h"
#include "frame/scenes/scene_opening.h"
#include "frame/screens/text_entry_modal.h"
#include "frame/screens/tutorial_overlay.h"
#include "frame/screens/ui_camera.h"
#include "frame/tutorial/tutorial_manager.h"
#include "sound/audio_access.h"
#include "sound/engine/audio_manager.h"
#include "sound/players/stream_player.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"

namespace velden {

class NameInputModal : public TextEntryModal {
 public:
  static constexpr int NameLengthMax = 10;
  NameInputModal() : TextEntryModal({.maxLength = NameLengthMax, .removesMarkup = true}) {}

  void Initialize() override {
    TextEntryModal::Initialize();
    OnClick(_changeButton, &NameInputModal::SendName);
    ModalOpen();
    PlaySe(Se::SND_SYSTEM_INFOMENU);
  }

  void OnModalCloseAction() override {}  // it isn't destroyed, because it may open again

 private:
  // After an error the modal stays open for another try.
  Task SendName() {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    LoadingHold loading;
    auto renamed = co_await Send(UserRequest::Rename(EnteredText()));
    if (!renamed) co_return;
    loading.Release();
    ModalClose();
    while (!IsModalClosed()) co_await NextFrame();
    if (renamed->CheckResult->ErrorsArray.Count() == 0) co_return co_await GoToNextStep();
    co_await TellAndWait("禁則文字の使用",
                         "入力された文字に、\n禁則文字が使用されています。\n\n禁則文字を避けて再度入力してください。",
                         Se::SND_SYSTEM_DECIDE, {.isUndimmed = true});
    _inputField->SetText("");
    ModalOpen();
  }

  Task GoToNextStep() {
    RunOutcome report = co_await TutorialManager::Instance()->ReportStep(/*staysInScene=*/true);
    if (report)
      LoadScene(this, SceneName::Loading, {.isInHistory = true});
    else if (!report.leadsToTitle)
      ModalOpen();
  }
};
VELDEN_COMPONENT(NameInputModal, "NameInputController")

class NameInputScene : public CoveredScene {
 public:
  NameInputScene() : CoveredScene({.footer = false}) {}

 private:
  Task Load() override {
    return Together(Tasks(ShowNameWindow(), PlayMusic(), Audio::GetAudioManager()->LoadSceneMusicAndWait()));
  }
  Task ShowNameWindow() {
    TutorialOverlay::ChooseDataByStep();
    co_await NextFrame();
    auto modal = co_await ResourceLoading::Load<TemplateFile>("UI/Menu/Prefab/FirstPlayerNameModal");
    UseUICamera(*Templates::Create(*modal));
    co_await TutorialOverlay::Load();
  }

  Task PlayMusic() {
    constexpr std::int32_t NamingMusic = 24;
    Ptr<StreamPlayer> music = gameObject().NewChild("SoundObj")->Add<StreamPlayer>();
    co_await music->LoadAndWait("Sound/bgm/demo/snd_bgm_demo_stqr");
    music->Request(NamingMusic);
  }
};
VELDEN_COMPONENT(NameInputScene, "NameInputSceneController")

}  // namespace velden
