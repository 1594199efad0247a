// Turns a talk script's text into items. It needs no world, accepts any bytes, and takes linear time.
#pragma once
#include <map>
#include <span>
#include <vector>

#include "engine/values/string.h"
#include "talk/script/script_faults.h"

namespace velden {

constexpr int MaxAnswers = 3;  // in a choice

// A run of text, a tag, or a whole choice block. Its views point into its ScriptBlock.
struct ScriptItem {
  std::string_view text;     // as it was written
  std::string_view keyword;  // only of a tag; includes its spaces
  std::int32_t line = 1;
  bool isTag = false;

  // Without spaces, or only trimmed. For a choice: label, text, label, text ...
  std::vector<String> Arguments(bool keepsInnerSpaces = false) const;
};

struct ScriptBlock {
  String text;
  std::vector<ScriptItem> items;
};

struct TalkScript {
  Ref<const ScriptBlock> header;  // all its tags, including those of the resource list
  std::vector<ScriptItem> resources, settings;
  std::map<String, Ref<const ScriptBlock>> labels;
  Ref<const ScriptBlock> body;
  std::vector<ScriptFault> faults;  // what is unclosed or repeated
};

// After an unclosed "<" the rest is text; the opening tag of an unclosed block is left out.
TalkScript ReadTalkScript(std::string_view text);
Ref<const ScriptBlock> ReadScriptBlock(const String& text);  // for text without a header and labels

// What is left to play of a script.
class ScriptQueue {
 public:
  bool IsEmpty() const { return _partlyRead.empty(); }
  bool PutInFront(const Ref<const ScriptBlock>& block);  // false: too many jumps have yet to return
  void Replace(const Ref<const ScriptBlock>& block);
  Ref<const ScriptItem> Take();               // null: nothing is left
  std::span<const ScriptItem> Ahead() const;  // what comes next, up to the end of its block

 private:
  struct PartlyRead {
    Ref<const ScriptBlock> block;
    std::size_t next = 0;
  };
  std::vector<PartlyRead> _partlyRead;  // the last one is read first
};

}  // namespace velden
