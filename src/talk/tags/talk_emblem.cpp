#include "talk/tags/talk_emblem.h"

#include "talk/view/talk_script_view.h"

namespace velden {

VELDEN_COMPONENT(TalkEmblem, "TalkEmblemController")
VELDEN_COMPONENT(TalkItemLayers, "TalkItemEffectManager")

namespace {

void FollowItemFrame(Animator& itemAnimator, const GameObject& leader, GameObject& follower) {
  follower.transform.scale = itemAnimator.IsIn("Wait") ? Vector3{} : leader.transform.scale;
}

}  // namespace

void TalkEmblem::Set(const String& id) { _emblemPlate->Set(id, false); }

void TalkEmblem::LateUpdate() {
  if (auto* view = gameObject().GetInParents<TalkScriptView>())
    FollowItemFrame(*_itemAnimator, view->itemImage->gameObject(), *_emblemIcon);
}

void TalkItemLayers::LateUpdate() {
  auto* view = gameObject().GetInParents<TalkScriptView>();
  if (!view) return;
  FollowItemFrame(*_itemAnimator, *view->itemBackground, *_background);
  FollowItemFrame(*_itemAnimator, view->itemImage->gameObject(), *_effect);
}

}  // namespace velden
