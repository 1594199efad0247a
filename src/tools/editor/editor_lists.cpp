#include "tools/editor/editor_lists.h"

namespace velden {

constinit Global<TalkScriptEditorLists> TalkScriptEditorLists::state;

Task TalkScriptEditorLists::Load() { co_return; }

}  // namespace velden
