// Where scenario writers work: ./run TalkScriptEditor. The script is `Script()`; whoever changes it has nothing to
// refresh, since the window shows in each frame what has changed.
#pragma once
#include <array>

#include "engine/motion/camera.h"
#include "engine/ui/input/dropdown.h"
#include "engine/ui/input/input_field.h"
#include "engine/ui/input/toggle.h"
#include "frame/screens/screen_controller.h"
#include "tools/editor/edited_script.h"
#include "tools/editor/editor_preference.h"
#include "tools/editor/script_files.h"
#include "tools/editor/window/tag_row_list.h"

namespace velden {

struct PaletteButton;
class EditorSettings;
class FileExplorer;
class ResourceFileExplorer;
class EditorKeyAreas;
class ToolPages;
enum class TagType : std::int32_t;

class ScriptEditor : public ScreenController {
 public:
  static Ptr<ScriptEditor> Instance();  // null: no editor is open
  bool IsActive = false;                // it takes input: nothing is being read or played

  const EditedScript& Script() const { return _script; }
  // All that is done to the script goes through here, and is one step back; while the editor isn't active nothing
  // happens.
  template <class Change>
  void Edit(Change change) {
    if (!IsActive) return;
    ScriptDocument::UndoStep undoStep(_script);
    change(_script);
  }

  void AddJumpLabelButton();
  void AddNextSpeech();  // behind the selected one

  // Choosing rows.
  void OnClickedRow(int row);     // with Control it is marked, with Shift all rows up to it
  void SelectRow(int row);        // and into view
  void SelectNextRow(int count);  // of those that are shown; below 0: upwards
  void MarkNextRow(int step);     // one more beside the marked ones, or one less
  void MarkAll();                 // that are shown
  void MarkAlike(int row);        // all tags of its kind with the same name in them
  void ShowSelected() { SelectRow(_script.selected); }
  void ShowTyping(std::uint32_t row, const String& text) { _rows->ShowTyping(row, text); }
  void EditSelectedRow();   // with the caret in its first field
  void RevealSelected();    // and what is marked with it
  void JumpToRow(int row);  // to the top of the view

  // What is done to rows.
  void MoveRow(int row, int by);  // 1 down or -1 up, among those that are shown; with all marked ones if it is one
  void OnClickedMove(int row, int by);  // by the row's buttons
  void MoveSelected(int by);            // or the marked ones
  void CopyMarked();                    // for other programs as well
  void PasteRows();                     // what was copied last, here or in another program
  void ForgetCopied();
  void DeleteMarked();
  void CutMarked();
  void PasteFromClipboard();
  void ConvertClipboard();  // a scenario's prose becomes tags
  void Undo();
  void Redo();

  // Files. Whatever would lose unsaved work asks first.
  Task OnClickedNew();
  Task OnClickedOpen();
  Task OpenScript(String path);
  Task OnClickedSaveAs();  // asks for the name
  Task Save();             // under the name that it has; a new script asks for one
  Task OnClickedExport();  // as plain text, for the game's content
  Task OnClickedQuit();
  void KeepBackup();     // of what would be lost now, also of what stands in a field
  Task SearchScripts();  // finds a tag or a text in all scripts

  // The preview, by the game's own player. The editor comes back however it ends.
  static constexpr auto UserNameFile = "user_name.txt";  // whom the scripts call [Player]; beside the preferences
  Task OnClickedPreview();
  Task OnClickedPreviewFromSelected();
  void OnClickedEndPreview();
  bool IsPreviewing() const;
  static bool TryLoadUserName();
  static void CreateUserNameFile();

  // Settings.
  EditorPreference preferences;
  void ApplyPreferences();    // to the window's size and colors
  Task ConfirmPreferences();  // and keep them
  void ApplyColors(const EditorColors& colors);
  Color ColorOf(TagType type) const { return _tagColors[int(type)]; }

  // Keys belong to what has the focus, or had it in the frame before: a field that Escape has just closed.
  bool IsTyping() const;      // in a text field
  bool AreKeysTaken() const;  // all of them, by a question, a chooser, the settings or an open list
  Ptr<ResourceFileExplorer> resourceFileExplorer();

  void Initialize() override;
  void CleanUp() override;
  void Update() override;
  void LateUpdate() override;

 private:
  void Begin();
  Task OfferBackup();
  void BuildPalette();
  void AddTagButton(const PaletteButton& button);
  void AddTag(const PaletteButton& button);
  TaskOf<bool> AskToLoseChanges(String yes, String introduction = "");
  TaskOf<bool> AskToWriteTo(String path);
  String SaveTo(const String& path);
  TaskOf<String> AskWhereTo(String question, String yes, String ending);
  Task TellSaved(String file, String problem);
  void ShowRows();
  void ShowWhetherSaved();
  void ShowNote(String text);              // for a moment, what a key has done
  void EndTyping(bool keepsFocus = true);  // what stands in the focused field is written into the script
  bool CanUndoTyping() const;
  bool HasJustWritten() const;  // into the selected row: Escape then leads out of its page, but never quits the editor
  void RunShortcuts();
  void RunWithoutShortcuts();
  void RunRowShortcuts();
  void RunCommonShortcuts();
  Task BeginPreview(String text);
  void WatchPreview();
  void EndPreview();
  void SetCamerasOn(bool on);

  Part<InputField> _talkScriptTitle{this, "_talkScriptTitle"};
  Part<Dropdown> _cameraSetting{this, "_cameraSetting"};
  Part<Toggle> _beginsBlack{this, "_fullscreen"};
  Part<TextElement> _fileNameText{this, "_fileNameText"}, _tagNameText{this, "_tagNameText"},
      _hiddenText{this, "_hiddenText"}, _noteText{this, "_noteText"};
  Part<GameObject> _note{this, "_note"}, _window{this, "_window"}, _tagList{this, "_tagList"},
      _previewPanel{this, "_previewPanel"};
  Part<Button> _newButton{this, "_newButton"}, _openButton{this, "_openButton"}, _saveButton{this, "_saveButton"},
      _exportButton{this, "_exportButton"}, _searchButton{this, "_searchButton"},
      _previewButton{this, "_previewButton"}, _previewFromSelectedButton{this, "_previewFromSelectedButton"},
      _settingButton{this, "_settingButton"}, _endButton{this, "_endButton"},
      _previewForceEndButton{this, "_previewForceEndButton"};
  Part<TagRowList> _rows{this, "_mainEditor"};
  Part<EditorSettings> _settings{this, "_screenSizeChangePanel"};
  Part<FileExplorer> _fileExplorer{this, "_fileExplorer"};
  Part<ResourceFileExplorer> _resourceFileExplorer{this, "_resourceFileExplorer"};
  Part<ToolPages> _toolManager{this, "_toolManager"};
  Part<EditorKeyAreas> _keyAreas{this, "_operation"};

  EditedScript _script;
  String _path = "";        // where it was opened or saved; empty: nowhere yet
  std::string _onDisk;      // the text of that file, as it was read or written
  String _agreedPath = "";  // what may be written to, though its name isn't a script's
  ScriptBackup _backup;     // as this run has kept it
  double _nextBackup = 0;
  std::vector<ScriptRow> _copied;
  String _copiedText = "";  // the same, as other programs get it
  String _searched = "";
  std::array<Color, 4> _tagColors;
  std::vector<Ptr<Camera>> _editorCameras;
  std::optional<std::uint32_t> _shownView;
  double _noteEnds = 0;
  struct {
    std::uint32_t row = 0;
    double time = 0;
  } _lastClick;
  String _playedFaults = "";   // what was told of the open script, and played all the same
  String _shownDocument = "";  // in the window's title
  struct {
    int place = -1, by = 0, to = 0;
    std::uint32_t version = 0;
  } _lastMove;
  bool _isPreviewing = false, _isEndAsked = false;
  std::pair<int, int> _chosenSize;  // of the window, in the settings
  Action<> _bringWindowBack;        // to its size before the preview
  StartedTask _preview;
  std::uint32_t _writtenRow = 0;  // which was selected while he typed last
  bool _wasTyping = false, _wereKeysTaken = false, _couldUndoTyping = false;
};

}  // namespace velden
