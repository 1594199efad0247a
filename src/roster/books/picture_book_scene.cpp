// The scene "PictureBook": a library, and the covers of its three books.
#include "engine/objects/templates.h"
#include "engine/ui/input/button.h"
#include "frame/scenes/covered_scene.h"
#include "frame/screens/sub_screen.h"
#include "roster/books/picture_books.h"
#include "sound/se.h"

namespace velden {

class PictureBookMenuScreen : public ScreenController {
  void Initialize() override {
    OnClick(_riderBookButton, [this] { return OpenBook("UI/Collection/Prefab/RiderPictureBook"); });
    OnClick(_tavrinBookButton, [this] { return OpenBook("UI/Collection/Prefab/TavrinPictureBook"); });
    OnClick(_memoryStoneBookButton, [this] { return OpenBook("UI/Collection/Prefab/MemoryStonePictureBook"); });
  }

  Task OpenBook(String path) {
    PlaySe(Se::SND_SYSTEM_DECIDE);
    SubScreen<PictureBookScreen> book(path, {.opener = &gameObject()});
    co_await book.Closed();
  }

  Part<Button> _riderBookButton{this, "_riderBookBtn"}, _tavrinBookButton{this, "_tavrinBookBtn"};
  Part<Button> _memoryStoneBookButton{this, "_memoryStoneBookBtn"};
};
VELDEN_COMPONENT(PictureBookMenuScreen, "CollectionTopController")

class PictureBookScene : public CoveredScene {
 public:
  PictureBookScene() : CoveredScene({}) {}

 private:
  Task Load() override {
    return CreateScreens({"UI/Collection/Prefab/CollectionBg", "UI/Collection/Prefab/CollectionTop"});
  }
};
VELDEN_COMPONENT(PictureBookScene, "PictureBookSceneController")

}  // namespace velden
