// The state of each observation team. A team that is away notices its own return.
#pragma once
#include <array>
#include <chrono>

#include "api/observation/observation_calls.h"
#include "basics/date_time.h"
#include "engine/values/callback.h"

namespace velden {

class ObservationTeam {
 public:
  int TeamIndex = 0;  // its place in the server's list
  EnumObservationState CurrentState{};
  Ref<CommonObservationTeam> Record;
  Event<> onReturn;

  void Setup(int teamIndex, const Ref<CommonObservationTeam>& record);
  void Update();
  std::chrono::seconds TimeLeft() const;
  void UpdateEndAt(std::uint64_t endAt);  // with time left, the team is away

  bool IsNewState(EnumObservationState state) const { return _isNewState.at(static_cast<std::size_t>(state)); }
  void MarkAsNew(EnumObservationState state) { _isNewState.at(static_cast<std::size_t>(state)) = true; }
  void MarkAsSeen(EnumObservationState state) { _isNewState.at(static_cast<std::size_t>(state)) = false; }

 private:
  DateTime _end;
  std::array<bool, static_cast<std::size_t>(EnumObservationState::MAX)> _isNewState{};
};

template <class T>
class TeamsOf {
 public:
  void Add(const Ref<T>& info) { _teams.Add(info); }
  int Count() const { return _teams.Count(); }
  Ref<T> At(int index) const {  // null: there is none
    return index >= 0 && index < Count() ? _teams[index] : nullptr;
  }
  void Clear() { _teams.Clear(); }

 private:
  List<Ref<T>> _teams = List<Ref<T>>::Empty();
};

using ObservationTeams = TeamsOf<ObservationTeam>;

}  // namespace velden
