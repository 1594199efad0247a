#include "talk/player/talk_script_runner.h"

#include "talk/player/talk_tag.h"
#include "talk/text/message_tags.h"

namespace velden {

namespace {
constexpr int MostItemsInAFrame = 500;  // because jumps may go in circles
}

TalkScriptRunner::TalkScriptRunner(TalkScriptManager& player) : _scriptPlayer(player), _variables(player.Variables) {}

void TalkScriptRunner::SetScript(std::string_view text) {
  TalkScript script = ReadTalkScript(text);
  for (const ScriptFault& fault : script.faults)
    Log::Warning(Format("{0}:{1}: {2}", _scriptPlayer.FileName, fault.line, fault.What()));
  ApplyHeader(script);
  for (auto& [name, body] : script.labels) _variables.labelBodies[name] = body;
  _variables.talkScript.Replace(script.body);
}

void TalkScriptRunner::ApplyHeader(const TalkScript& script) {
  _variables.startsCovered = true;
  if (script.header) LoadResources(script.resources);
  for (const ScriptItem& setting : script.settings) {
    if (setting.keyword == "fullscreen-blackout") _variables.startsCovered = true;
    if (setting.keyword == "fullscreen-transparence") _variables.startsCovered = false;
    std::vector<String> arguments = setting.Arguments();
    if (arguments.empty()) continue;
    if (setting.keyword == "title") _variables.title = arguments[0];
    if (setting.keyword == "camera")
      _variables.cameraType = TalkScriptVariables::CAMERA_TYPE(TalkScriptUtility::FirstInt(arguments[0].view()));
  }
}

void TalkScriptRunner::ApplyCover() {
  if (_variables.startsCovered)
    _scriptPlayer.View->CoverInBlack();
  else
    _scriptPlayer.View->fullScreenAnimator->Play("Wait");
}

bool TalkScriptRunner::ReadUntilHeld() {
  if (_variables.currentTag) return true;
  if (_variables.talkScript.IsEmpty()) return false;
  for (int count = 0; count < MostItemsInAFrame && !_variables.currentTag; ++count) {
    Ref<const ScriptItem> item = _variables.talkScript.Take();
    if (!item) break;
    try {
      _variables.currentTag = item->isTag ? MakeTag(*item) : MakePutTextTag(item->text);
    } catch (...) {
      LogCaught("a talk's tag");
    }
    _scriptPlayer.Call(_variables.currentTag, &BaseTalkTag::Start);
  }
  return true;
}

TalkTagPtr TalkScriptRunner::MakeTag(const ScriptItem& item) {
  const TagKind* kind = FindTagKind(item.keyword);
  if (kind) return kind->make(item.Arguments(kind->keepsInnerSpaces));
  Log::Warning("解析不能タグ : " + String(item.keyword));
  return nullptr;
}

}  // namespace velden
