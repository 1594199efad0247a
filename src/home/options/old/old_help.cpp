// The old help page: each of its four buttons shows a picture in the tips dialog.
#include "basics/wait_objects.h"
#include "engine/motion/animator.h"
#include "engine/objects/templates.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input/button.h"
#include "frame/sprites/atlas_image.h"
#include "home/options/old/old_pages.h"
#include "sound/se.h"
#include "storage/assets/resource_loading.h"

namespace velden {

class OldHelpScreen : public Component {
 public:
  void Created() override { _canvasGroup->alpha = 0; }
  void FirstFrame() override {
    OnClick(_backButton, [this] { LeaveOldPage(gameObject()); });
    StartTask(Load());
  }

 private:
  Task Load() {
    StartedTask dialog = StartTask(CreateDialog());
    List<String> paths{"UI/Tips/Atlas/tips_element", "UI/Tips/Atlas/tips_buildup", "UI/Tips/Atlas/tips_training",
                       "UI/Tips/Atlas/tips_initiation"};
    _tipsSprites = co_await ResourceLoading::LoadSprites(this, paths);
    co_await dialog;
    Init();
  }

  Task CreateDialog() {
    auto dialog = co_await ResourceLoading::Load<TemplateFile>("UI/Tips/Prefab/TipsDialogCanvas");
    if (!dialog) co_return;
    _tipsInstance = Templates::Create(*dialog, &gameObject());
    _tipsInstance->SetActive(false);
  }

  void Init() {
    for (int i = 0; i < _tipsSprites.Length(); ++i) {
      auto* button = _safeAreaPanel->FindDeep(Format("Button{0}", i + 1).view())->Get<Button>();
      button->gameObject().SetActive(_tipsInstance && _tipsSprites[i]);
      OnClick(button, [this, i] { return OpenTips(_tipsSprites[i]); });
    }
    _canvasGroup->alpha = 1;
  }

  Task OpenTips(Ref<Sprite> picture) {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    auto* image = _tipsInstance->Find("SafeAreaPanel/TipsImage")->Get<AtlasImage>();
    image->SetSprite(picture);
    _tipsInstance->SetActive(true);
    image->SetNativeSize();
    Ptr<Animator> animator = _tipsInstance->Get<Animator>();
    animator->SetTrigger("In");
    co_await NextFrame();
    co_await WaitAnimationEnd(animator);

    if (std::exchange(_isBackgroundBound, true)) co_return;
    OnClick(_tipsInstance->Find("Bg")->Get<Button>(), [this] {
      PlaySe(Se::SND_SYSTEM_CANCEL);
      _tipsInstance->SetActive(false);
    });
  }

  Part<CanvasGroup> _canvasGroup{this, "_canvasGroup"};
  Part<GameObject> _safeAreaPanel{this, "SafeAreaPanel"};
  Part<Button> _backButton{this, "BackButton"};
  Ptr<GameObject> _tipsInstance;
  Array<Ref<Sprite>> _tipsSprites;
  bool _isBackgroundBound = false;
};
VELDEN_COMPONENT(OldHelpScreen, "HelpController")

}  // namespace velden
