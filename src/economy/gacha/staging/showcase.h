// A rider's model with the skill that it shows off, in the presentation of a draw and on the top screen.
#pragma once
#include "engine/objects/task.h"
#include "models/assembly/model_handle.h"

namespace velden {

class StagedAction;
enum class EnumSkillAttributeChange : std::int32_t;
struct MasterRiderRecord;
struct StagedActionAsset;

struct ShowcaseSkill {
  String path;  // the path of its timeline; null: the rider has no skill
  EnumSkillAttributeChange attribute{};

  static ShowcaseSkill Of(const MasterRiderRecord& rider);
};

// A battle model that is hidden as soon as it is built, and destroyed with this object, even if it is still loading.
class HiddenRider {
 public:
  HiddenRider() = default;
  HiddenRider(const HiddenRider&) = delete;
  ~HiddenRider() { Destroy(); }

  void Create(const Ref<MasterRiderRecord>& rider);
  bool IsCompleted() const { return !_handle || _handle->IsCompleted(); }  // with or without a model
  Ptr<GameObject> Model() const { return _handle ? _handle->Model() : nullptr; }
  void SetActive(bool isShown) const;
  void Destroy();

 private:
  Ref<ModelHandle> _handle;
};

class RiderShowcase {
 public:
  HiddenRider model;

  void Load(const Ref<MasterRiderRecord>& rider);  // logs what is missing
  bool IsCompleted() const { return !_skill->isLoading && model.IsCompleted(); }
  Ptr<StagedAction> CreateTimeline(bool isMute) const;  // returns it stopped; null: the model or the skill is missing

 private:
  struct Skill {
    Ref<StagedActionAsset> timeline;
    EnumSkillAttributeChange attribute{};
    bool isLoading = false;
  };
  Ref<Skill> _skill = New<Skill>();
};

// Loads the picture for the rider's cut-in and illustration on a worker, so that showing them doesn't have to wait for
// it.
Task PreloadPortrait(Ref<MasterRiderRecord> rider);

bool IsSkillNearItsEnd(const StagedAction& skill, double seconds);

}  // namespace velden
