// Switches a model between the named states of its look: meshes, moving materials, bones, effects and sounds.
#pragma once
#include "engine/values/callback.h"
#include "models/character/state_change_assets.h"
#include "models/render/state_effect.h"
#include "storage/assets/model_names.h"

namespace velden {

class SkinnedMeshRenderer;

class ModelStates : public Component {
 public:
  static constexpr std::int32_t InvalidStateIndex = -1, DefaultStateIndex = 0;
  std::int32_t StateIndex = InvalidStateIndex;
  Action<ModelStates&> whenHidden;

  // Call it once: it takes the current pose as the rest pose, and enters the first state.
  void Init(const StateChangeFiles& files);

  // Also applies the current state again. Its moving bones then continue, unless `restartsBones` is set.
  void ChangeState(std::int32_t stateIndex, bool restartsBones = false);
  void ChangeState(const String& stateName, bool restartsBones = false);  // an unknown name changes nothing
  std::vector<String> StateNames() const;
  void SetEffectsEnabled(bool isEnabled) { _startsEffects = isEnabled; }  // from the next change on
  void ShowAllMeshes();

  const std::vector<Ptr<SkinnedMeshRenderer>>& Meshes() const { return _meshes; }
  bool HasBone(const String& boneName) const { return gameObject().FindDeep(boneName.view()); }

  // The time of the state's moving bones.
  void SetBonesPaused(bool isPaused);
  void SetBoneTime(float time);
  void SetBoneProgress(float ratio);
  float BoneTime() const;

  void LateUpdate() override { MoveBonesAndEffects(/*includesFixed=*/false); }
  void Disabled() override;
  void Destroyed() override { _isInitialized = false; }

 protected:
  virtual void OnChangeState() {}

 private:
  void NoteRestPose(GameObject& bone);
  void ReturnToRest();  // bones at rest, no effects, no moving materials
  void ApplyState(std::int32_t stateIndex, bool restartsBones);
  void AnimateMaterials(const String& materialAnimation);
  void StartEffects(std::size_t state);
  void StartMovingBones(const ModelStateAsset& state);
  void MoveBonesAndEffects(bool includesFixed);
  void PlaySounds(std::size_t state) const;

  StateChangeFiles _files;
  std::vector<Ptr<SkinnedMeshRenderer>> _meshes;
  Ptr<GameObject> _materialAnimObj;
  List<BonePose> _restPoses = List<BonePose>::Empty();
  std::vector<BoneMover> _boneMovers;
  std::vector<StateEffect> _effects;
  bool _startsEffects = true, _isInitialized = false, _isPaused = false;
};

class RiderModelStates : public ModelStates {};
class WeaponModelStates : public ModelStates {};

// Whatever the state says, the meshes of the monster's other variants stay hidden.
class MonsterModelStates : public ModelStates {
 public:
  MONSTER_TYPE monsterType{};

 protected:
  void OnChangeState() override;
};

}  // namespace velden
