// Types a run of a script's text into the window.
#pragma once
#include "talk/script/tag_kinds.h"

namespace velden {

TalkTagPtr MakePutTextTag(std::string_view text);

}  // namespace velden
