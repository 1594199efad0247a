// A talk script's file. In content/ it is plain text, "NAME.talk"; publishing checks it and packs it as a record.
#pragma once
#include "master/system/talk_script_record.h"
#include "talk/script/script_reader.h"

namespace velden {

struct AssetSource;

void ReadAsset(const AssetSource& from, Ref<MasterTalkScriptRecord>& to);

// Finds what the player would pass over: unknown keywords, unclosed blocks, missing labels, undeclared resources.
// Sorted by line.
std::vector<ScriptFault> CheckTalkScript(std::string_view text);

// Does nothing to assets of other kinds. A script's faults are added to `problems` as "FILE:LINE: WHAT".
void PackTalkScript(AssetSource& asset, std::vector<std::string>& problems);

}  // namespace velden
