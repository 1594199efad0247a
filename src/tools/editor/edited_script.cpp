#include "tools/editor/edited_script.h"

#include <algorithm>

#include "talk/script/script_file.h"
#include "talk/script/talk_script_utility.h"

namespace velden {
namespace {

bool HeaderLacksSomething(std::string_view script) {
  return std::ranges::any_of(CheckTalkScript(script),
                             [](const ScriptFault& fault) { return fault.what.Contains("the header lacks"); });
}

}  // namespace

void EditedScript::Open(std::string_view script) {
  if (script.starts_with("\xEF\xBB\xBF")) script.remove_prefix(3);
  String header = TalkScriptUtility::SearchHeader(script);
  std::size_t at = header.IsNullOrEmpty() ? 0 : script.find(header.view());
  OpenBody(std::string(script.substr(0, at)).append(script.substr(at + header.view().size())));
  settings = ReadScriptSettings(header.view());
  _opened = {.text = header, .needs = ResourceEntries(rows(), fileName), .settings = settings};
  if (HeaderLacksSomething(script)) _opened.text = "";
  MarkSaved();
}

String EditedScript::ExportHeader() const {
  String needs = ResourceEntries(rows(), fileName);
  bool isTheSame = !_opened.text.IsNullOrEmpty() && needs == _opened.needs && settings == _opened.settings;
  return isTheSame ? _opened.text : WriteScriptHeader(needs, settings);
}

bool EditedScript::IsDirty() const {
  Check now{Version(), settings, fileName, _saved};
  if (_checked != now) _isDirty = ExportText() != _saved;
  _checked = std::move(now);
  return _isDirty;
}

}  // namespace velden
