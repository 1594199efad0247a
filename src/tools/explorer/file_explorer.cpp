#include "tools/explorer/file_explorer.h"

#include <algorithm>
#include <filesystem>

#include "engine/ui/theme.h"
#include "engine/ui/touches.h"
#include "frame/resources/resource_loading.h"
#include "master/system/resource_images.h"

namespace velden {
namespace fs = std::filesystem;

VELDEN_COMPONENT(ExplorerItem)
VELDEN_COMPONENT(FileExplorerController)
VELDEN_COMPONENT(TalkFileExplorerController)
VELDEN_COMPONENT(TalkResourceFileExplorerController)

namespace {

constexpr auto FolderSprite = "UI/Icon/Atlas/bag", FileSprite = "UI/Icon/Atlas/book",
               PictureSprite = "UI/Icon/Atlas/picture";

// The names of a folder's folders, or of its files, sorted. One that can't be read has none.
std::vector<std::string> NamesIn(const String& folder, bool areFolders) {
  std::vector<std::string> names;
  std::error_code error;
  for (auto& entry : fs::directory_iterator(folder.str(), error))
    if (entry.is_directory(error) == areFolders) names.push_back(entry.path().filename());
  std::ranges::sort(names);
  return names;
}

String PathIn(const String& folder, const String& name) { return (fs::path(folder.str()) / name.str()).string(); }

template <class Visit>
void VisitPictures(TalkResource type, Visit visit) {
  auto visitAll = [&](auto& table) {
    for (auto& record : table.Records()) visit(record.Id, record.Path);
  };
  if (type == TalkResource::BG) visitAll(MasterResourceImageBackground::Instance());
  if (type == TalkResource::ITEM) visitAll(MasterResourceImageItem::Instance());
  if (type == TalkResource::IMAGE_2D) visitAll(MasterResourceImage2d::Instance());
}

}  // namespace

void ExplorerBase::Created() {
  OnClick(_openButton, [this] { OnClickedOpenButton(); });
  OnClick(_cancelButton, [this] { OnClickedCancelButton(); });
}

void ExplorerBase::Update() {
  const Keyboard& keyboard = Input::Frame().keyboard;
  if (keyboard.IsPressed(Keyboard::ESCAPE)) return OnClickedCancelButton();
  if (keyboard.IsPressed(Keyboard::ENTER) && !_answer.IsNullOrEmpty()) OnClickedOpenButton();
}

void ExplorerBase::Destroyed() {
  if (_callback) std::exchange(_callback, {})(false, "");
}

void ExplorerBase::Open(const String& heading, Answer callback) {
  if (_callback) std::exchange(_callback, {})(false, "");
  _callback = std::move(callback);
  Clear(heading);
  gameObject().SetActive(true);
}

void ExplorerBase::Clear(const String& heading) {
  _answer = "";
  _selected = nullptr;
  _pathText->text = heading;
  for (int i = _items->ChildCount() - 1; i >= 0; --i) _items->Child(i)->Destroy();
  _items->transform.anchoredPosition.y = 0;
}

ExplorerItem& ExplorerBase::AddFile(const String& name, const char* icon) {
  ExplorerItem& item = AddItem(name);
  item.FileType->color = theme::Navy;
  ResourceLoading::GetSprite(&*item.FileType, icon);
  return item;
}

ExplorerItem& ExplorerBase::AddItem(const String& text) {
  ExplorerItem& item = *_itemTemplate.Create(&*_items);
  item.Text->text = text;
  item.Selected->gameObject().SetActive(false);
  return item;
}

void ExplorerBase::Select(ExplorerItem& item, const String& answer) {
  if (_selected) _selected->Selected->gameObject().SetActive(false);
  item.Selected->gameObject().SetActive(true);
  _selected = &item;
  _answer = answer;
}

void ExplorerBase::Finish(bool isOpened) {
  Answer callback = std::exchange(_callback, {});
  String answer = isOpened ? AnswerOf(_answer) : String("");
  gameObject().SetActive(false);
  if (callback) callback(isOpened && !answer.IsNullOrEmpty(), answer);
}

void FileExplorerController::Created() {
  ExplorerBase::Created();
  OnClick(_backButton, [this] { OnClickedBackButton(); });
}

void FileExplorerController::AddPlace(const String& name, const String& path) {
  auto* button = Templates::Create<Button>("UI/Developer/Explorer/Place", &*_places);
  button->label->text = name;
  OnClick(button, [this, path] { Show(path); });
}

void FileExplorerController::OpenFileExplorer(const String& path, Answer callback) {
  Open(path, std::move(callback));
  Show(path);
}

void FileExplorerController::Show(const String& path) {
  _path = path.EndsWith("/") && path.view().size() > 1 ? path.Substring(0, path.LastIndexOf("/")) : path;
  Clear(_path);
  for (const std::string& name : NamesIn(_path, true)) {
    ExplorerItem& item = AddFile(name, FolderSprite);
    OnClick(item.Get<Button>(), [this, name] { Show(PathIn(_path, name)); });
  }
  for (const std::string& name : NamesIn(_path, false)) {
    if (name.find(".meta") != name.npos) continue;
    bool isPicture = name.find(".png") != name.npos || name.find(".jpg") != name.npos;
    ExplorerItem* item = &AddFile(name, isPicture ? PictureSprite : FileSprite);
    OnClick(item->Get<Button>(), [this, item, name] { Select(*item, name); });
  }
}

String FileExplorerController::AnswerOf(const String& selected) const { return PathIn(_path, selected); }

void FileExplorerController::OnClickedBackButton() {
  int end = _path.LastIndexOf("/");
  if (end >= 0) Show(end == 0 ? String("/") : _path.Substring(0, end));
}

void TalkFileExplorerController::OpenFileExplorer(const String& path, Answer callback) {
  Open(path, std::move(callback));
  std::vector<std::string> names = NamesIn(path, false);
  for (const char* ending : {".pack", ".bytes", ".talk"})
    for (const std::string& name : names) {
      if (!name.ends_with(ending)) continue;
      ExplorerItem* item = &AddFile(name, FileSprite);
      OnClick(item->Get<Button>(), [this, item, name] { Select(*item, name); });
    }
}

void TalkResourceFileExplorerController::OpenFileExplorer(TalkResource type, Answer callback) {
  Open("画像", std::move(callback));
  VisitPictures(type, [this](const String& id, const String& path) {
    ExplorerItem* item = &AddItem(id);
    ResourceLoading::GetSprite(&*item->FileType, path);
    OnClick(item->Get<Button>(), [this, item, id] { Select(*item, id); });
  });
}

String TalkResourceFileExplorerController::PathOf(TalkResource type, const String& id) {
  String found = "";
  VisitPictures(type, [&](const String& each, const String& path) {
    if (each == id) found = path;
  });
  return found;
}

}  // namespace velden
