#include "tools/editor/pages/sound_tool.h"

#include <algorithm>

#include "engine/ui/input_dispatcher.h"
#include "master/tavrins/tavrins.h"
#include "talk/script/talk_script_utility.h"
#include "tools/editor/editor_lists.h"
#include "tools/editor/script_editor.h"
#include "tools/editor/window/editor_dialog.h"
#include "tools/editor/window/key_area.h"
#include "tools/editor/window/tag_sound_player.h"

namespace velden {

VELDEN_COMPONENT(SoundChoice, "TalkScriptToolSound")
VELDEN_COMPONENT(SoundToolPage, "TalkScriptToolSoundManager")

namespace {

struct SoundKind {
  const char *label, *keyword;
  bool hasCategory = false;
};
constexpr SoundKind SoundKinds[] = {{"BGM", "BGMFadeIn"},
                                    {"CommonBGM", "CommonBGMFadeIn"},
                                    {"SE", "se"},
                                    {"SPSE", "spse"},
                                    {"キャラクター", "charaVoice", true},
                                    {"モンスター", "monsterSound", true},
                                    {"信頼度", "trustVoice", true},
                                    {"環境音", "ENVFadeIn"},
                                    {"チャプター限定", "chapterLimitedSound", true},
                                    {"チャプター限定BGM", "chapterLimitedSoundFadeIn", true}};

void FillList(Dropdown& list, const std::vector<ParamChoice>& choices) {
  std::vector<String> texts;
  for (const ParamChoice& choice : choices) texts.push_back(choice.text);
  int chosen = list.Value() < static_cast<int>(texts.size()) ? list.Value() : 0;
  list.SetOptions(Array<String>(std::move(texts)));
  list.SetValueWithoutNotify(chosen);
}

// "aoi" of "aoi(a)" and "aoi[a]"
String NameIn(const String& argument) { return String(argument.view().substr(0, argument.view().find_first_of("(["))); }

}  // namespace

void SoundChoice::Created() {
  std::vector<String> labels;
  for (const SoundKind& kind : SoundKinds) labels.emplace_back(kind.label);
  _dropDownTag->SetOptions(Array<String>(std::move(labels)));
  _dropDownTag->onValueChanged.Add([this](int) { ChooseKind(); });
  _dropDownCategory->onValueChanged.Add([this](int) { ChooseCategory(); });
  _dropDownResourceID->onValueChanged.Add([this](int) { ChooseSound(); });
  OnClick(_play, &SoundChoice::PlaySound);
  OnClick(_stop, &SoundChoice::StopSound);
  OnClick(_add, &SoundChoice::AddTag);
  OnClick(_filter, &SoundChoice::ToggleFilterByStage);
  OnClick(Get<Button>(), [this] {
    if (!_isInUse) onClicked.Invoke();
  });
}

void SoundChoice::Enabled() {
  _scriptName = TalkScriptEditorLists::state->ScriptOfSounds();
  FindWhoIsOnStage();
  ChooseKind();
}

void SoundChoice::LateUpdate() {
  _isLineTyped = _rowNumberField->IsFocused();
  if (_scriptName != TalkScriptEditorLists::state->ScriptOfSounds()) Enabled();
}

bool SoundChoice::HasCategory() const { return SoundKinds[_dropDownTag->Value()].hasCategory; }

void SoundChoice::ChooseKind() {
  const TagPanel& panel = PanelOfKeyword(SoundKinds[_dropDownTag->Value()].keyword);
  StopSound();
  _tag.text = panel.NewTag();
  _categories = HasCategory() ? ChoicesOf(panel.params[0], _tag) : std::vector<ParamChoice>();
  std::string_view keyword = panel.keyword;
  if (_filtersByStage && (keyword == "charaVoice" || keyword == "trustVoice" || keyword == "monsterSound"))
    std::erase_if(_categories, [this](const ParamChoice& category) {
      return std::ranges::none_of(_onStage, [&](const String& name) { return category.text.Contains(name.view()); });
    });
  FillList(*_dropDownCategory, _categories);
  _dropDownCategory->gameObject().SetActive(HasCategory());
  ChooseCategory();
}

void SoundChoice::ChooseCategory() {
  StopSound();
  _sounds.clear();
  if (!_categories.empty()) _tag.text = _tag.With(0, _categories[_dropDownCategory->Value()].written);
  if (HasCategory() == !_categories.empty()) _sounds = ChoicesOf(PanelOf(_tag).params[HasCategory() ? 1 : 0], _tag);
  FillList(*_dropDownResourceID, _sounds);
  ChooseSound();
}

void SoundChoice::ChooseSound() {
  if (!_sounds.empty()) _tag.text = _tag.With(HasCategory() ? 1 : 0, _sounds[_dropDownResourceID->Value()].written);
}

void SoundChoice::PlaySound() {
  auto sound = PanelOf(_tag).sound(_tag);
  if (sound && !_sounds.empty()) TagSoundPlayer::Instance().Play(*sound);
}

void SoundChoice::StopSound() { TagSoundPlayer::Instance().StopStreamsOf(0); }

void SoundChoice::AddTag() {
  std::int32_t line = 0;
  if (!TryParse(_rowNumberField->Text().view(), line)) return;
  ScriptEditor& editor = *ScriptEditor::Instance();
  editor.Edit([&](EditedScript& script) {
    script.Select(line);
    script.Insert(script.selected + 1, _tag.text.view());
  });
  editor.SelectRow(editor.Script().selected);
}

void SoundChoice::ToggleFilterByStage() {
  _filtersByStage = !_filtersByStage;
  _filter->label->text = _filtersByStage ? "絞り込み ON" : "絞り込み OFF";
  _filter->label->color = _filtersByStage ? Color{0, 1, 0, 1} : Color{1, 0, 0, 1};
  HideLists();
  FindWhoIsOnStage();
  ChooseKind();
}

void SoundChoice::FindWhoIsOnStage() {
  _onStage.clear();
  for (const ScriptRow& row : ScriptEditor::Instance()->Script().rows()) {
    std::string_view keyword = row.Keyword();
    if (keyword != "charaIn" && keyword != "monsterIn" && keyword != "silhouetteIn") continue;
    String named = ValueOf(row, 0), name = NameIn(named);
    if (keyword == "monsterIn") {
      name = MasterTavrinCategory::Instance().ContainsKey(name)
                 ? MasterTavrinCategory::Instance().Get(name)->DisplayName
                 : name;
    } else if (keyword == "silhouetteIn") {
      constexpr std::string_view Riders = "SilhouetteRider/si_";
      std::size_t at = named.view().find(Riders);
      if (at == named.view().npos) continue;
      String id = named.view().substr(at + Riders.size(), 3);
      auto& owners = TalkScriptEditorLists::state->characterVoices;
      auto owner =
          std::ranges::find_if(owners, [&](const SoundOwner& each) { return each.id.view().starts_with(id.view()); });
      if (owner == owners.end()) continue;
      name = owner->name;
    }
    if (!name.IsNullOrEmpty()) _onStage.push_back(name);
  }
}

void SoundChoice::HideLists() {
  for (Dropdown* list : {_dropDownTag.get(), _dropDownCategory.get(), _dropDownResourceID.get()}) list->Hide();
}

void SoundChoice::SetInUse(bool isInUse) {
  _isInUse = isInUse;
  HideLists();
  _ioElement->interactable = _ioElement->blocksRaycasts = isInUse;
  _ioElement->alpha = isInUse ? 1 : 0.5f;
}

void SoundChoice::FocusKind() { gameObject().GetInParents<KeyArea>()->FocusOn(*_dropDownTag); }

// A list reports its choice in the frame after it has closed.
Task SoundChoice::PlayChosen() {
  HideLists();
  co_await NextFrame();
  PlaySound();
}

void SoundChoice::Update() {
  const Keyboard& keyboard = Input::ThisFrame().keyboard;
  bool isTyped = ScriptEditor::Instance()->IsTyping() && !_isLineTyped;
  if (isTyped || EditorDialog::IsOpen()) return;
  if (keyboard.IsPressed(Keyboard::F5)) ToggleFilterByStage();
  if (!_isInUse) return;
  if (keyboard.IsPressedWith(Keyboard::SHIFT, Keyboard::ENTER)) {
    HideLists();
    AddTag();
    FocusKind();
  } else if (keyboard.IsPressedWith(Keyboard::SHIFT, ' ')) {
    HideLists();
    StopSound();
  } else if (keyboard.IsPressed(' ')) {
    StartTask(PlayChosen());
  }
}

void SoundToolPage::Created() {
  for (int i = 0; i < _talkscriptToolSounds.Count(); ++i)
    _talkscriptToolSounds[i]->onClicked.Add([this, i] { Choose(i); });
  Use(0);
}

void SoundToolPage::RunKeys() {
  const Keyboard& keyboard = Input::ThisFrame().keyboard;
  int by = keyboard.IsPressed(Keyboard::RIGHT) ? 1 : keyboard.IsPressed(Keyboard::LEFT) ? -1 : 0;
  if (by && !ScriptEditor::Instance()->IsTyping())
    Choose(std::clamp(_rowInUse + by, 0, _talkscriptToolSounds.Count() - 1));
}

void SoundToolPage::Use(int index) {
  _rowInUse = index;
  for (int i = 0; i < _talkscriptToolSounds.Count(); ++i) _talkscriptToolSounds[i]->SetInUse(i == index);
}

void SoundToolPage::Choose(int index) {
  Use(index);
  _talkscriptToolSounds[index]->FocusKind();
}

}  // namespace velden
