#include "talk/player/talk_tag.h"

#include <algorithm>

namespace velden {

BaseTalkTag::BaseTalkTag()
    : _scriptPlayer(TalkScriptManager::Instance().get()),
      _view(_scriptPlayer->View.get()),
      _variables(&_scriptPlayer->Variables) {}

void BaseTalkTag::JumpToEnd() {
  if (MayJumpToEnd) ReleaseScript();
}

void BaseTalkTag::ReleaseScript() {
  if (_variables->currentTag.get() == this) _variables->finishedTags.push_back(std::move(_variables->currentTag));
}

void BaseTalkTag::RunBeside() { _variables->runningTags.push_back(shared_from_this()); }

void BaseTalkTag::EndBeside() {
  auto entry = std::ranges::find(_variables->runningTags, this, &TalkTagPtr::get);
  if (entry != _variables->runningTags.end()) _variables->finishedTags.push_back(std::move(*entry));
}

GameObject* BaseTalkTag::FindJoint(std::string_view joint, const GameObject& root) {
  if (GameObject* child = root.Find(joint)) return child;
  for (auto& child : root.children())
    if (GameObject* found = FindJoint(joint, *child)) return found;
  return nullptr;
}

}  // namespace velden
