// Waits for several models: WhenCompleted, BeginAdd, AddModelHandle for each, EndAdd. The wait outlives this object,
// which may be a local variable. Wrap callbacks that need their owner in Guard.
#pragma once
#include "engine/values/containers.h"
#include "models/assembly/model_handle.h"

namespace velden {

class ModelHandleGroupObserver {
 public:
  using CompletedAction = Action<const List<Ref<ModelHandle>>&>;

  void WhenCompleted(CompletedAction action) { _group->action.Add(std::move(action)); }  // adds one
  void BeginAdd() { _group->isSetAllModelHandles = false; }
  void AddModelHandle(const Ref<ModelHandle>& handle);  // replaces the handle's own callback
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
