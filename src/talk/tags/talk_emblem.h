// What grows and shrinks with a talk's item frame: the emblem, and the layers behind and in front of the item.
#pragma once
#include "engine/motion/animator.h"
#include "frame/menu/emblem_plate.h"

namespace velden {

class TalkEmblem : public Component {
 public:
  void Set(const String& id);  // an unknown id shows nothing
  void ShowEmblem() { _emblemIcon->SetActive(true); }
  void HideEmblem() { _emblemIcon->SetActive(false); }

  void LateUpdate() override;

 private:
  Part<Animator> _itemAnimator{this, "_itemAnimator"};
  Part<GameObject> _emblemIcon{this, "_emblemIcon"};
  Part<EmblemPlate> _emblemPlate{this, "_emblemPlate"};
};

class TalkItemLayers : public Component {
 public:
  void LateUpdate() override;

 private:
  Part<Animator> _itemAnimator{this, "_itemAnimator"};
  Part<GameObject> _background{this, "_imageBgTransform"};
  Part<GameObject> _effect{this, "_imageEffectTransform"};
};

}  // namespace velden
