#include "tools/editor/window/editor_settings.h"

#include "engine/objects/templates.h"
#include "engine/ui/input_dispatcher.h"
#include "talk/player/talk_script_manager.h"
#include "talk/script/talk_script_utility.h"
#include "tools/editor/script_editor.h"

namespace velden {

VELDEN_COMPONENT(EditorSettings)

namespace {

using ColorSetting = EditorColors;
constexpr std::pair<String ColorSetting::*, const char*> Colors[] = {
    {&ColorSetting::BackGroundColor, "背景"},
    {&ColorSetting::MainEditorColor, "タグ一覧の背景"},
    {&ColorSetting::CategoryActiveColor, "操作中のエリア"},
    {&ColorSetting::CategoryInactiveColor, "その他のエリア"},
    {&ColorSetting::TagColorWait, "待機タグ"},
    {&ColorSetting::TagColorText, "テキスト"},
    {&ColorSetting::TagColorStandard, "標準タグ"},
    {&ColorSetting::TagColorSound, "サウンドタグ"},
};

}  // namespace

void EditorSettings::Created() {
  for (auto [color, label] : Colors) {
    GameObject& row = *Templates::Create("UI/Developer/Editor/ColorSetting", &*_colors);
    row.name = label;
    row.FindDeep("Label")->Get<TextElement>()->text = label;
    _colorRows.push_back(
        {color, label, row.FindDeep("Input")->Get<InputField>(), row.FindDeep("Swatch")->Get<Image>()});
    _colorRows.back().input->onEndEdit.Add(Guard(this, [this, color](const String& text) {
      _chosenColors.*color = text;
      ShowColors();
    }));
  }
  _screenSizeX->onEndEdit.Add([this](const String&) { KeepRatio(*_screenSizeX, *_screenSizeY, 0.75f); });
  _screenSizeY->onEndEdit.Add([this](const String&) { KeepRatio(*_screenSizeY, *_screenSizeX, 4 / 3.f); });
  OnClick(_okButton, &EditorSettings::Confirm);
  OnClick(_cancelButton, &EditorSettings::Cancel);
}

// Clearing one side doesn't change the other.
void EditorSettings::KeepRatio(InputField& typed, InputField& other, float ratio) {
  int size = TalkScriptUtility::FirstInt(typed.Text().view());
  if (size > 0) other.SetText(ToText(static_cast<std::int64_t>(static_cast<float>(size) * ratio)));
}

void EditorSettings::Update() {
  auto editor = ScriptEditor::Instance();
  if (Input::ThisFrame().keyboard.IsPressed(Keyboard::ESCAPE) && !editor->IsTyping()) Cancel();
}

void EditorSettings::OpenPanel() {
  const EditorPreference& now = ScriptEditor::Instance()->preferences;
  gameObject().SetActive(true);
  _screenSizeX->SetText(ToText(now.screenSizeX));
  _screenSizeY->SetText(ToText(now.screenSizeY));
  _previewSizeX->SetText(ToText(now.previewSizeX));
  _previewSizeY->SetText(ToText(now.previewSizeY));
  _useShortCut->SetIsOn(now.useShortCut);
  _chosenColors = now.colors;
  for (ColorRow& row : _colorRows) row.input->SetText(_chosenColors.*row.color);
  ShowColors();
}

void EditorSettings::ShowColors() {
  for (ColorRow& row : _colorRows) row.swatch->color = TalkScriptUtility::ReadRgba((_chosenColors.*row.color).view());
  ScriptEditor::Instance()->ApplyColors(_chosenColors);
}

// Goes through the file's format, which limits sizes to what a window can have, and keeps the old size if none is
// given.
void EditorSettings::Confirm() {
  auto editor = ScriptEditor::Instance();
  String sizes = Format("screenX={0}\nscreenY={1}\npreviewX={2}\npreviewY={3}", _screenSizeX->Text(),
                        _screenSizeY->Text(), _previewSizeX->Text(), _previewSizeY->Text());
  editor->preferences.ReadLines(sizes.view());
  editor->preferences.useShortCut = _useShortCut->IsOn();
  editor->preferences.colors = _chosenColors;
  gameObject().SetActive(false);
  editor->StartTask(editor->ConfirmPreferences());
}

void EditorSettings::Cancel() {
  ScriptEditor::Instance()->ApplyPreferences();
  gameObject().SetActive(false);
}

}  // namespace velden
