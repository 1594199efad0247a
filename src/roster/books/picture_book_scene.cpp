// The scene "PictureBook": a library, and the covers of its three books.
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "frame/menu/global_menu.h"
#include "frame/menu/header.h"
#include "frame/resources/resource_loading.h"
#include "frame/scenes/fade.h"
#include "roster/books/picture_books.h"
#include "sound/se.h"

namespace velden {

class CollectionTopController : public VeldenBaseController {
  void Initialize() override {
    OnClick(_riderBookBtn, [this] { OpenBook("UI/Collection/Prefab/RiderPictureBook"); });
    OnClick(_tavrinBookBtn, [this] { OpenBook("UI/Collection/Prefab/TavrinPictureBook"); });
    OnClick(_memoryStoneBookBtn, [this] { OpenBook("UI/Collection/Prefab/MemoryStonePictureBook"); });
  }

  void OpenBook(const String& path) {
    auto* book = Templates::Create(path)->Get<PictureBookController>();
    _BlockDisplayScrVertical->SetActive(false);
    book->EndAction = Guard(this, [this] { _BlockDisplayScrVertical->SetActive(true); });
    PlaySe(Se::SND_SYSTEM_KETTEI);
  }

  Layout<Button> _riderBookBtn{this, "_riderBookBtn"}, _tavrinBookBtn{this, "_tavrinBookBtn"};
  Layout<Button> _memoryStoneBookBtn{this, "_memoryStoneBookBtn"};
  Layout<GameObject> _BlockDisplayScrVertical{this, "_BlockDisplayScrVertical"};
};
VELDEN_COMPONENT(CollectionTopController)

class PictureBookSceneController : public VeldenBaseController {
  void Setup() override {
    HeaderController::Instance()->Off();
    GlobalMenuController::Instance()->Close();
    FadeInOut::Instance()->ForceOut(0, 0, 0);
    Tasks loads(Create("UI/Collection/Prefab/CollectionBg"), Create("UI/Collection/Prefab/CollectionTop"));
    StartTask(WaitCoroutines(std::move(loads), [this] {
      FadeInOut::Instance()->FadeInStart(0, 0, 0, FadeInOut::FADE_TIME::SUPER_SHORT);
      State = CONTROLLER_STATE::IDLE;
    }));
  }
  void UpdateLoading() override {}  // the end of the loads ends it

  static Task Create(const String& path) {
    return ResourceLoading::ResourceLoadCoroutine<TemplateFile>(path, [](Ref<TemplateFile> file) {
      if (file) Templates::Create(*file);
    });
  }
};
VELDEN_COMPONENT(PictureBookSceneController)

}  // namespace velden
