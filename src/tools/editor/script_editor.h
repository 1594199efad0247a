// Where scenario writers work: ./run TalkScriptEditor. The script is `Script()`; whoever changes it needn't refresh
// anything, since the window checks for changes in each frame.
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
  bool IsActive = false;                // it takes input, since nothing is being loaded or played

  const EditedScript& Script() const { return _script; }
  // All changes of the script go through here, and each call is one step of undo. Does nothing while the editor isn't
  // active.
  template <class Change>
  void Edit(Change change) {
    if (!IsActive) return;
    ScriptDocument::UndoStep undoStep(_script);
    change(_script);
  }

  void AddJumpLabelButton();
  void AddNextSpeech();  // after the selected one

  // Selecting and marking rows.
  void OnClickedRow(int row);     // Control marks it, Shift marks all rows up to it
  void SelectRow(int row);        // and scrolls to it
  void SelectNextRow(int count);  // `count` visible rows down, or up if it is negative
  void MarkNextRow(int step);     // extends the marked rows by one, or shrinks them
  void MarkAll();                 // all visible rows
  void MarkAlike(int row);        // all tags of its kind with the same first argument
  void ShowSelected() { SelectRow(_script.selected); }
  void ShowTyping(std::uint32_t row, const String& text) { _rows->ShowTyping(row, text); }
  void EditSelectedRow();   // puts the caret into its first field
  void RevealSelected();    // and the rows that are marked with it
  void JumpToRow(int row);  // scrolls it to the top

  // Changing rows.
  void MoveRow(int row, int by);        // down (1) or up (-1) among visible rows; moves all marked ones if it is one
  void OnClickedMove(int row, int by);  // from the row's buttons
  void MoveSelected(int by);            // or the marked ones
  void CopyMarked();                    // also for other programs
  void PasteRows();                     // what was copied last, here or in another program
  void ForgetCopied();
  void DeleteMarked();
  void CutMarked();
  void PasteFromClipboard();
  void ConvertClipboard();  // turns a scenario's prose into tags
  void Undo();
  void Redo();

  // Files. Whatever would lose unsaved work asks first.
  Task OnClickedNew();
  Task OnClickedOpen();
  Task OpenScript(String path);
  Task OnClickedSaveAs();  // asks for the name
  Task Save();             // under its current name; asks for one if the script is new
  Task OnClickedExport();  // as plain text, for the game's content
  Task OnClickedQuit();
  void KeepBackup();     // of all unsaved work, including text that is still in a field
  Task SearchScripts();  // finds a tag or a text in all scripts

  // The preview, with the game's own player. The editor comes back however the preview ends.
  static constexpr auto UserNameFile = "user_name.txt";  // the name for [Player] in scripts; lies with the preferences
  Task OnClickedPreview();
  Task OnClickedPreviewFromSelected();
  void OnClickedEndPreview();
  bool IsPreviewing() const;
  static bool TryLoadUserName();
  static void CreateUserNameFile();

  // Settings.
  EditorPreference preferences;
  void ApplyPreferences();    // sets the window's size and colors
  Task ConfirmPreferences();  // and saves them
  void ApplyColors(const EditorColors& colors);
  Color ColorOf(TagType type) const { return _tagColors[int(type)]; }

  // Keys belong to what has the focus, or had it in the last frame, such as a field that Escape has just closed.
  bool IsTyping() const;      // into a text field
  bool AreKeysTaken() const;  // by a question, a chooser, the settings or an open list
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
  void ShowNote(String text);              // shows for a moment what a key has done
  void EndTyping(bool keepsFocus = true);  // writes the focused field's text into the script
  bool CanUndoTyping() const;
  bool HasJustWritten() const;  // into the selected row: Escape then leaves its page, but never quits the editor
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
  std::string _onDisk;      // the text of that file, as last read or written
  String _agreedPath = "";  // a file that the writer agreed to overwrite, though its name isn't a script's
  ScriptBackup _backup;     // as last stored in this run
  double _nextBackup = 0;
  std::vector<ScriptRow> _copied;
  String _copiedText = "";  // the same, as given to other programs
  String _searched = "";
  std::array<Color, 4> _tagColors;
  std::vector<Ptr<Camera>> _editorCameras;
  std::optional<std::uint32_t> _shownView;
  double _noteEnds = 0;
  struct {
    std::uint32_t row = 0;
    double time = 0;
  } _lastClick;
  String _playedFaults = "";   // faults of the open script that the writer was told of, and played anyway
  String _shownDocument = "";  // in the window's title
  struct {
    int place = -1, by = 0, to = 0;
    std::uint32_t version = 0;
  } _lastMove;
  bool _isPreviewing = false, _isEndAsked = false;
  std::pair<int, int> _chosenSize;  // the window's size, as chosen in the settings
  Action<> _bringWindowBack;        // restores its size from before the preview
  StartedTask _preview;
  std::uint32_t _writtenRow = 0;  // the row that was selected when the writer last typed
  bool _wasTyping = false, _wereKeysTaken = false, _couldUndoTyping = false;
};

}  // namespace velden
