// Choosers that the developers' tools open over their screens: for any file, for a folder's scripts, for a picture.
// Each answers once: whether something was opened, and what.
//
//   String path = co_await AskExplorer(_fileExplorer, ScriptFiles::WritersFolder());
//   if (path.IsNullOrEmpty()) co_return;
#pragma once
#include <optional>

#include "engine/objects/templates.h"
#include "engine/ui/image.h"
#include "engine/ui/input/button.h"
#include "frame/screens/screen_controller.h"
#include "talk/script/talk_arguments.h"

namespace velden {

class ExplorerItem : public Component {
 public:
  String answer = "";
  Action<> enter;  // for a folder; null: it is a file, which is chosen
  Part<Image> fileType{this, "FileType"}, selectedMark{this, "Selected"};
  Part<TextElement> nameText{this, "Text"};
};

// What all choosers share: a hidden window with a heading, entries and its buttons.
class ChooserWindow : public Component {
 public:
  using Answer = Action<bool, const String&>;
  bool IsOpen() const { return gameObject().activeSelf(); }
  virtual void OnClickedOpen() { Finish(/*isOpened=*/true); }
  void OnClickedCancelButton() { Finish(/*isOpened=*/false); }

  void Created() override;
  void Update() override;  // the arrow keys choose, Enter opens, and Escape cancels
  void Destroyed() override;

 protected:
  void Open(const String& heading, Answer callback);
  void Clear(const String& heading);          // removes all entries and the selection
  ExplorerItem& AddItem(const String& name);  // a click chooses it, a double click opens it
  ExplorerItem& AddFile(const String& name, const char* icon);
  String Chosen() const { return _selected ? _selected->answer : String(""); }  // empty: nothing

  Part<Button> _backButton{this, "_backButton"};

 private:
  virtual String AnswerOf(const String& selected) const { return selected; }
  void Finish(bool isOpened);
  void Click(ExplorerItem& item);
  void Select(ExplorerItem& item);
  void StepSelection();

  Part<TextElement> _pathText{this, "_pathText"};
  Part<GameObject> _items{this, "_items"};
  Part<Button> _openButton{this, "_openButton"}, _cancelButton{this, "_cancelButton"};
  Template<ExplorerItem> _itemTemplate{this, "_item", "UI/Developer/Explorer/Item"};
  std::vector<Ptr<ExplorerItem>> _entries;
  Ptr<ExplorerItem> _selected;
  double _clickedAt = 0;
  Answer _callback;
};

// Browses folders. If no file is selected, it answers with the folder and a "/".
class FileExplorer : public ChooserWindow {
 public:
  void AskFor(const String& path, Answer callback);
  void OnClickedBackButton();  // to the folder above
  String CurrentFileName() const { return Chosen(); }
  void AddFolderButton(const String& name, const String& path);  // a button that leads there

  void Created() override;
  void Update() override;  // Backspace leads up

 private:
  void Show(const String& path);
  String AnswerOf(const String& selected) const override;
  Part<GameObject> _places{this, "_places"};
  String _path = "";
};

// The scripts of one folder. It answers with a name.
class ScriptFileExplorer : public ChooserWindow {
 public:
  void AskFor(const String& path, Answer callback);
};

// The pictures that scripts may name: BG, ITEM or IMAGE_2D. It answers with an id.
class ResourceFileExplorer : public ChooserWindow {
 public:
  void AskFor(TalkResource type, Answer callback);
  static String PathOf(TalkResource type, const String& id);  // of the picture; empty: there is none
};

// Null: cancelled.
template <class Explorer, class From>
TaskOf<String> AskExplorer(Ptr<Explorer> explorer, From from) {
  auto chosen = New<std::optional<String>>();
  explorer->AskFor(from, [chosen](bool isOpened, const String& what) { *chosen = isOpened ? what : String(nullptr); });
  while (!chosen->has_value()) co_await NextFrame();
  co_return **chosen;
}

}  // namespace velden
