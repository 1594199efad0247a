// Checks that the content has everything that scripts name, and that speeches fit into their window.
#pragma once
#include <map>
#include <set>

#include "talk/script/script_reader.h"
#include "talk/script/talk_arguments.h"

namespace velden {

// Checks a block's items in order. A fault has the `line` of its item.
class TalkContentCheck {
 public:
  static constexpr Vector2 SpeechArea{892, 280};  // the size of the window's text

  explicit TalkContentCheck(const String& scriptName) : _scriptName(scriptName) {}
  void CheckItem(const ScriptItem& item);
  std::vector<ScriptFault> Finish();

 private:
  void CheckName(const ScriptItem& item, TalkResource resource, const String& id);
  void CheckSound(const ScriptItem& item, const std::vector<String>& arguments);
  void EndSpeech();

  struct Speech {
    float size;
    std::int32_t line = 0;
    std::string text = {};
  };
  String _scriptName;
  std::optional<Speech> _speech;
  std::vector<ScriptFault> _faults;
  std::map<String, std::set<String>> _keys;                // by table, once it was needed
  std::map<String, std::map<std::int32_t, bool>> _sounds;  // by sound table: its numbers, and whether each is heard
};

std::vector<ScriptFault> CheckTalkContent(std::string_view text, const String& scriptName);

}  // namespace velden
