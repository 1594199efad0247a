#include "tools/gallery/gallery.h"

#include "engine/objects/templates.h"
#include "engine/ui/text_element.h"
#include "master/table.h"
#include "models/dev_scene.h"
#include "storage/assets/asset_bundle_manager.h"

namespace velden {

VELDEN_COMPONENT(Gallery, "GalleryController")

namespace {
struct GalleryPage {
  const char *name, *path;
};
constexpr GalleryPage GalleryPages[] = {
    {"部品", "Kit"},        {"一覧", "Lists"},      {"頁", "Carousel"},   {"押す", "Buttons"}, {"切替", "Toggles"},
    {"絵札", "Thumbnails"}, {"報酬", "Rewards"},    {"絵", "Icons"},      {"効果", "Effects"}, {"窓", "Popups"},
    {"足", "Footer"},       {"小物", "SmallParts"}, {"加護", "Blessing"}, {"試", "Trials"}};
}  // namespace

void Gallery::Initialize() {
  _readContentBefore = std::exchange(AssetBundleManager::readsContent, true);  // nothing has been downloaded
  _pages = Array<Ptr<GameObject>>::OfLength(std::size(GalleryPages));
  for (const GalleryPage& page : GalleryPages) _tabs->AddTab(page.name);
  _tabs->onSelected.Add(Guard(this, [this](int page) { Show(page); }));
  OnClick(_backButton, [this] { _tabs->Select(0); });
  Show(0);
}

void Gallery::CleanUp() { AssetBundleManager::readsContent = _readContentBefore; }

void Gallery::Show(int page) {
  if (!_pages[page])
    _pages[page] = Templates::Create(String("UI/Developer/Gallery/") + GalleryPages[page].path, _page.get());
  for (int i = 0; i < _pages.Length(); ++i)
    if (_pages[i]) _pages[i]->SetActive(i == page);
}

Button& AddGalleryButton(GameObject& parent, const char* label) {
  Button& button = *Templates::Create<Button>("UI/Kit/Button", &parent);
  button.gameObject().name = label;
  button.label->text = label;
  return button;
}

void FillFromFile(TableBase& table) {
  if (table.Count() == 0) LoadTableFromContent(table);
}

}  // namespace velden
