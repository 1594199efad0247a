#include "tools/explorer/file_explorer.h"

#include <algorithm>
#include <filesystem>

#include "engine/objects/world.h"
#include "engine/ui/input/scroll_rect.h"
#include "engine/ui/input_dispatcher.h"
#include "engine/ui/player_text.h"
#include "engine/ui/theme.h"
#include "master/system/resource_images.h"
#include "storage/assets/resource_loading.h"
#include "tools/editor/window/key_area.h"

namespace velden {
namespace fs = std::filesystem;

VELDEN_COMPONENT(ExplorerItem)
VELDEN_COMPONENT(FileExplorer, "FileExplorerController")
VELDEN_COMPONENT(ScriptFileExplorer, "TalkFileExplorerController")
VELDEN_COMPONENT(ResourceFileExplorer, "TalkResourceFileExplorerController")

namespace {

constexpr auto FolderSprite = "UI/Icon/Atlas/folder", FileSprite = "UI/Icon/Atlas/book",
               PictureSprite = "UI/Icon/Atlas/picture";

// The names of a folder's folders, or of its files, sorted. Empty if the folder can't be read.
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

void ChooserWindow::Created() {
  OnClick(_openButton, [this] { OnClickedOpen(); });
  OnClick(_cancelButton, [this] { OnClickedCancelButton(); });
}

void ChooserWindow::Update() {
  const Keyboard& keyboard = Input::ThisFrame().keyboard;
  if (keyboard.IsPressed(Keyboard::ESCAPE)) return OnClickedCancelButton();
  if (!keyboard.IsPressed(Keyboard::ENTER)) return StepSelection();
  if (_selected && _selected->enter) return Action<>(_selected->enter)();  // this destroys the list
  if (!Chosen().IsNullOrEmpty()) OnClickedOpen();
}

void ChooserWindow::StepSelection() {
  if (_entries.empty()) return;
  float line = _entries.front()->transform().Position().y;
  int columns = static_cast<int>(
      std::ranges::count_if(_entries, [&](auto& entry) { return entry->transform().Position().y == line; }));
  int step =
      IsPressedOrRepeated(Keyboard::RIGHT, KeyCommand::RIGHT) - IsPressedOrRepeated(Keyboard::LEFT, KeyCommand::LEFT) +
      columns *
          (IsPressedOrRepeated(Keyboard::DOWN, KeyCommand::DOWN) - IsPressedOrRepeated(Keyboard::UP, KeyCommand::UP));
  if (step == 0) return;
  int last = static_cast<int>(_entries.size()) - 1;
  auto chosen = std::ranges::find(_entries, _selected);
  Select(*_entries[chosen == _entries.end() ? 0
                                            : std::clamp(static_cast<int>(chosen - _entries.begin()) + step, 0, last)]);
}

void ChooserWindow::Destroyed() {
  if (_callback) std::exchange(_callback, {})(false, "");
}

void ChooserWindow::Open(const String& heading, Answer callback) {
  if (_callback) std::exchange(_callback, {})(false, "");
  _callback = std::move(callback);
  Clear(heading);
  gameObject().SetActive(true);
}

void ChooserWindow::Clear(const String& heading) {
  _entries.clear();
  _selected = nullptr;
  _pathText->text = PlainText(heading);
  for (int i = _items->ChildCount() - 1; i >= 0; --i) _items->Child(i)->Destroy();
  if (auto* scroll = _items->GetInParents<ScrollRect>()) scroll->content->transform.anchoredPosition.y = 0;
}

ExplorerItem& ChooserWindow::AddFile(const String& name, const char* icon) {
  ExplorerItem& item = AddItem(name);
  item.fileType->color = theme::Navy;
  ResourceLoading::FetchSprite(&*item.fileType, icon);
  return item;
}

ExplorerItem& ChooserWindow::AddItem(const String& name) {
  ExplorerItem& item = *_itemTemplate.Create(&*_items);
  item.answer = name;
  item.nameText->text = PlainText(name);
  item.selectedMark->gameObject().SetActive(false);
  OnClick(item.Get<Button>(), [this, chosen = &item] { Click(*chosen); });
  _entries.push_back(&item);
  return item;
}

void ChooserWindow::Click(ExplorerItem& item) {
  constexpr double DoubleClick = 0.4;
  if (item.enter) return Action<>(item.enter)();
  double now = gameObject().world().unscaledTime;
  bool isDouble = _selected == &item && now - std::exchange(_clickedAt, now) < DoubleClick;
  _clickedAt = now;
  Select(item);
  if (isDouble) OnClickedOpen();
}

void ChooserWindow::Select(ExplorerItem& item) {
  if (_selected) _selected->selectedMark->gameObject().SetActive(false);
  item.selectedMark->gameObject().SetActive(true);
  _selected = &item;
  if (auto* scroll = _items->GetInParents<ScrollRect>()) scroll->Reveal(item.transform());
}

void ChooserWindow::Finish(bool isOpened) {
  Answer callback = std::exchange(_callback, {});
  String answer = isOpened ? AnswerOf(Chosen()) : String("");
  gameObject().SetActive(false);
  if (callback) callback(isOpened && !answer.IsNullOrEmpty(), answer);
}

void FileExplorer::Created() {
  ChooserWindow::Created();
  OnClick(_backButton, [this] { OnClickedBackButton(); });
}

void FileExplorer::Update() {
  if (Input::ThisFrame().keyboard.IsPressed(Keyboard::BACKSPACE)) return OnClickedBackButton();
  ChooserWindow::Update();
}

void FileExplorer::AddFolderButton(const String& name, const String& path) {
  auto* button = Templates::Create<Button>("UI/Developer/Explorer/Place", &*_places);
  button->label->text = name;
  OnClick(button, [this, path] { Show(path); });
}

void FileExplorer::AskFor(const String& path, Answer callback) {
  Open(path, std::move(callback));
  Show(path);
}

void FileExplorer::Show(const String& path) {
  _path = path.EndsWith("/") && path.view().size() > 1 ? path.Substring(0, path.LastIndexOf("/")) : path;
  Clear(_path);
  for (const std::string& name : NamesIn(_path, /*areFolders=*/true)) {
    ExplorerItem& folder = AddFile(name, FolderSprite);
    folder.answer = "";
    folder.enter = [this, name] { Show(PathIn(_path, name)); };
  }
  for (const std::string& name : NamesIn(_path, /*areFolders=*/false)) {
    if (name.find(".meta") != name.npos) continue;
    bool isPicture = name.find(".png") != name.npos || name.find(".jpg") != name.npos;
    AddFile(name, isPicture ? PictureSprite : FileSprite);
  }
}

String FileExplorer::AnswerOf(const String& selected) const { return PathIn(_path, selected); }

void FileExplorer::OnClickedBackButton() {
  int end = _path.LastIndexOf("/");
  if (end >= 0) Show(end == 0 ? String("/") : _path.Substring(0, end));
}

void ScriptFileExplorer::AskFor(const String& path, Answer callback) {
  Open(path, std::move(callback));
  std::vector<std::string> names = NamesIn(path, /*areFolders=*/false);
  for (const char* ending : {".pack", ".bytes", ".talk"})
    for (const std::string& name : names)
      if (name.ends_with(ending)) AddFile(name, FileSprite);
}

void ResourceFileExplorer::AskFor(TalkResource type, Answer callback) {
  Open("画像", std::move(callback));
  VisitPictures(type, [this](const String& id, const String& path) {
    ResourceLoading::FetchSprite(&*AddItem(id).fileType, path);
  });
}

String ResourceFileExplorer::PathOf(TalkResource type, const String& id) {
  String found = "";
  VisitPictures(type, [&](const String& each, const String& path) {
    if (each == id) found = path;
  });
  return found;
}

}  // namespace velden
