// Feeds broken bytes to what reads talk scripts:
//   scripts/build fuzz fuzz_talk && build/fuzz/fuzz_talk -max_total_time=60 $(mktemp -d) content/Talk/story/100
#include <algorithm>

#include "talk/script/script_file.h"
#include "talk/script/talk_script_utility.h"

using namespace velden;

namespace {

// Items must lie one after another in their block, and on lines that the file has.
void CheckBlock(const Ref<const ScriptBlock>& block, std::ptrdiff_t lastLine) {
  if (!block) return;
  const char* end = block->text.view().data();
  for (const ScriptItem& item : block->items) {
    if (item.text.empty() || item.text.data() < end || item.line < 1 || item.line > lastLine) __builtin_trap();
    end = item.text.data() + item.text.size();
    for (const String& argument : item.Arguments(item.line % 2)) {
      TalkScriptUtility::FirstInt(argument.view());
      TalkScriptUtility::FirstUint(argument.view());
      TalkScriptUtility::FirstFloat(argument.view());
      TalkScriptUtility::ReadColor(argument.view());
      TalkScriptUtility::RiderVoicePath(argument);
      ChapterSounds(argument.view()).MusicTablePath();
    }
  }
  if (end > block->text.view().data() + block->text.view().size()) __builtin_trap();
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const unsigned char* data, std::size_t size) {
  std::string_view text(reinterpret_cast<const char*>(data), size);
  std::ptrdiff_t lastLine = std::ranges::count(text, '\n') + 1;
  TalkScript script = ReadTalkScript(text);
  CheckBlock(script.header, lastLine);
  CheckBlock(script.body, lastLine);
  for (auto& [name, body] : script.labels) CheckBlock(body, lastLine);
  CheckTalkScript(text);

  std::string joined;
  for (const String& item : TalkScriptUtility::SplitTags(text)) joined += item.view();
  if (joined != text) __builtin_trap();
  TalkScriptUtility::ScriptOfPlainText(text);
  return 0;
}
