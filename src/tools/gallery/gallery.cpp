#include "tools/gallery/gallery.h"

#include "engine/assets/content.h"
#include "engine/objects/templates.h"
#include "engine/ui/text_element.h"
#include "master/pack/table_text.h"
#include "storage/assets/asset_bundle_manager.h"

namespace velden {

VELDEN_COMPONENT(GalleryController)

namespace {
struct GalleryPage {
  const char *name, *path;
};
constexpr GalleryPage GalleryPages[] = {
    {"一覧", "UI/Developer/Gallery/Lists"},      {"めくり", "UI/Developer/Gallery/Carousel"},
    {"ボタン", "UI/Developer/Gallery/Buttons"},  {"切替", "UI/Developer/Gallery/Toggles"},
    {"絵札", "UI/Developer/Gallery/Thumbnails"}, {"効果", "UI/Developer/Gallery/Effects"},
    {"窓", "scenes/DesignCheck/PopupGallery"}};
}  // namespace

void GalleryController::Initialize() {
  _readContent = std::exchange(AssetBundleManager::readsContent, true);  // nothing has been downloaded
  _pages = Array<Ptr<GameObject>>::OfLength(std::size(GalleryPages));
  for (int i = 0; i < _pages.Length(); ++i) {
    GameObject* tab = Templates::Create("UI/Developer/Gallery/Tab", _tabs.get());
    tab->name = GalleryPages[i].name;
    tab->Find("Text")->Get<TextElement>()->text = GalleryPages[i].name;
    auto* toggle = tab->Get<Toggle>();
    toggle->group.Set(_tabs->GetOrAdd<ToggleGroup>());
    toggle->onValueChanged.Add(Guard(this, [this, i](bool isOn) {
      if (isOn) Show(i);
    }));
    if (i == 0) toggle->SetIsOn(true);
  }
}

void GalleryController::Kill() { AssetBundleManager::readsContent = _readContent; }

void GalleryController::Show(int page) {
  if (!_pages[page]) _pages[page] = Templates::Create(GalleryPages[page].path, _page.get());
  for (int i = 0; i < _pages.Length(); ++i)
    if (_pages[i]) _pages[i]->SetActive(i == page);
}

void FillFromFile(TableBase& table) {
  if (table.Count() > 0) return;
  auto text = Content::Read("master/" + std::string(table.shape().name) + ".txt");
  if (text) table.FinishedLoad(TableRows::Decode(table.shape(), PackTable(table.shape(), *text)));
}

}  // namespace velden
