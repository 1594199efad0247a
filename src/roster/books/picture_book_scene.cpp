// The scene "PictureBook": a library, and the covers of its three books.
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "frame/scenes/covered_scene.h"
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

class PictureBookSceneController : public CoveredScene {
 public:
  PictureBookSceneController() : CoveredScene({}) {}

 private:
  Task Load() override {
    return CreateScreens({"UI/Collection/Prefab/CollectionBg", "UI/Collection/Prefab/CollectionTop"});
  }
};
VELDEN_COMPONENT(PictureBookSceneController)

}  // namespace velden
