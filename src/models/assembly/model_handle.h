// A model that is being built: it completes once, with the model's object or with none.
#pragma once
#include "engine/objects/game_object.h"
#include "engine/values/callback.h"
#include "storage/assets/model_names.h"

namespace velden {

class ModelHandle {
 public:
  explicit ModelHandle(String name) : name(std::move(name)) {}
  const String name;  // the kind of model: ModelNames::StageModelHandleName, ...

  const Ptr<GameObject>& Model() const { return _model; }
  bool IsCompleted() const { return _isCompleted; }

  // Takes one callback, and calls it at once if the model is already complete.
  void WhenCompleted(Action<Ptr<GameObject>> action);
  void Complete(Ptr<GameObject> model);           // called by whoever builds the model
  void DropCallback() { _completedAction = {}; }  // the caller doesn't wait any more; the model stays

 private:
  Ptr<GameObject> _model;
  bool _isCompleted = false;
  Action<Ptr<GameObject>> _completedAction;
};

}  // namespace velden
