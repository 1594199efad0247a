// A model that is being built: it completes once, with the model's object or with none.
#pragma once
#include "engine/objects/game_object.h"
#include "engine/values/callback.h"
#include "engine/values/containers.h"
#include "storage/assets/model_define.h"

namespace velden {

class ModelHandle {
 public:
  explicit ModelHandle(String name) : name(std::move(name)) {}
  const String name;  // the kind of model: ModelDefine::StageModelHandleName, ...

  const Ptr<GameObject>& ModelObj() const { return _model; }
  bool IsCompleted() const { return _isCompleted; }

  // One callback, called at once where the model is complete already.
  void SetCompletedAction(Action<Ptr<GameObject>> action);
  void SetCompleteInformation(Ptr<GameObject> model);  // by whoever builds it
  void Destroy() { _completedAction = {}; }            // nobody wants to know any more; the model stays

 private:
  Ptr<GameObject> _model;
  bool _isCompleted = false;
  Action<Ptr<GameObject>> _completedAction;
};

// Waits for several models: SetCompletedAction, BeginAdd, AddModelHandle for each, EndAdd. The wait outlives the
// observer, which may be a local; callbacks that need their owner are wrapped in Guard.
class ModelHandleGroupObserver {
 public:
  using CompletedAction = Action<const List<Ref<ModelHandle>>&>;

  void SetCompletedAction(CompletedAction action) { _group->action.Add(std::move(action)); }  // adds one
  void BeginAdd() { _group->isSetAllModelHandles = false; }
  void AddModelHandle(const Ref<ModelHandle>& handle);  // takes the place of the handle's own callback
  void EndAdd();

 private:
  struct Group {
    List<Ref<ModelHandle>> modelHandles = List<Ref<ModelHandle>>::Empty();
    Event<const List<Ref<ModelHandle>>&> action;
    bool isSetAllModelHandles = true;
    void Check() const;
  };
  Ref<Group> _group = New<Group>();
};

}  // namespace velden
