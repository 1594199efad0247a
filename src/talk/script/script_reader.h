// Turns a talk script's text into items. It needs no world, takes any bytes, and its time grows linearly.
#pragma once
#include <map>
#include <span>
#include <vector>

#include "engine/values/string.h"
#include "talk/script/script_faults.h"

namespace velden {

constexpr int MaxAnswers = 3;  // of a choice

// A run of text, a tag, or a whole choice block. Its views point into its ScriptBlock.
struct ScriptItem {
  std::string_view text;     // as it was written
  std::string_view keyword;  // of a tag; spaces count
  std::int32_t line = 1;
  bool isTag = false;

  // Without their spaces, or only trimmed. Of a choice: label, text, label, text ...
  std::vector<String> Arguments(bool keepsInnerSpaces = false) const;
};

struct ScriptBlock {
  String text;
  std::vector<ScriptItem> items;
};

struct TalkScript {
  Ref<const ScriptBlock> header;  // all its tags, those of the resource list too
  std::vector<ScriptItem> resources, settings;
  std::map<String, Ref<const ScriptBlock>> labels;
  Ref<const ScriptBlock> body;
  std::vector<ScriptFault> faults;  // what is not closed, or stands there twice
};

// After an unclosed "<" the rest is text; the opening tag of an unclosed block is left out.
TalkScript ReadTalkScript(std::string_view text);
Ref<const ScriptBlock> ReadScriptBlock(const String& text);  // without header and labels

// What is left to play of a script.
class ScriptQueue {
 public:
  bool IsEmpty() const { return _partlyRead.empty(); }
  bool PutInFront(const Ref<const ScriptBlock>& block);  // false: too many jumps have yet to return
  void Replace(const Ref<const ScriptBlock>& block);
  Ref<const ScriptItem> Take();               // null: it is used up
  std::span<const ScriptItem> Ahead() const;  // what comes next, up to the end of its block

 private:
  struct PartlyRead {
    Ref<const ScriptBlock> block;
    std::size_t next = 0;
  };
  std::vector<PartlyRead> _partlyRead;  // the last one is read first
};

}  // namespace velden
