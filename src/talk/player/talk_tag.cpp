#include "talk/player/talk_tag.h"

#include <algorithm>

namespace velden {

BaseTalkScriptTagAnim::BaseTalkScriptTagAnim()
    : _player(TalkScriptManager::Instance().get()), _view(_player->View.get()), _variables(&_player->Variables) {}

void BaseTalkScriptTagAnim::InterruptEnd() {
  if (CanSkipAnim) FinishTagProcess();
}

void BaseTalkScriptTagAnim::FinishTagProcess() {
  if (_variables->currentProcessingTag.get() == this)
    _variables->finishedTags.push_back(std::move(_variables->currentProcessingTag));
}

void BaseTalkScriptTagAnim::StartAnimProcess() { _variables->processingAnimList.push_back(shared_from_this()); }

void BaseTalkScriptTagAnim::FinishAnimProcess() {
  auto entry = std::ranges::find(_variables->processingAnimList, this, &TalkTagPtr::get);
  if (entry != _variables->processingAnimList.end()) _variables->finishedTags.push_back(std::move(*entry));
}

GameObject* BaseTalkScriptTagAnim::FindInAllChildren(std::string_view joint, const GameObject& Parent) {
  if (GameObject* child = Parent.Find(joint)) return child;
  for (auto& child : Parent.children())
    if (GameObject* found = FindInAllChildren(joint, *child)) return found;
  return nullptr;
}

}  // namespace velden
