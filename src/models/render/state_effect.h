// An effect of a model's state, moved as a bone would be.
#pragma once
#include <optional>

#include "engine/objects/templates.h"
#include "models/render/bone_mover.h"

namespace velden {

class SpaceRenderer;

class StateEffect {
 public:
  void Init(const TemplateFile& effect, GameObject* parent, const List<BonePose>& restPoses);
  void SetMove(const Ref<BoneMove>& asset);
  void Play();
  std::vector<SpaceRenderer*> Renderers() const;
  void LateUpdate();  // called by its owner
  void Stop();        // for good

 private:
  Ptr<GameObject> _effect;
  std::optional<BoneMover> _mover;
};

}  // namespace velden
