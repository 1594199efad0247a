// The calls of observation teams. Each builder keeps its last answer, and hands it to the ObservationManager.
#pragma once
#include "api/observation/observation_calls.h"
#include "net/request_task.h"

namespace velden {

// The last answer to a builder's call, which may come when the builder is gone; null before the first.
template <class Output>
using LastAnswer = Ref<Ref<Output>>;

class ObservationRequest {
 public:
  // Rebuilds the manager's teams. An answer that can't be used is logged and passed over: the runs that this call is
  // part of, such as a battle's end, don't fail for it.
  Ref<RequestTask> ObservationListRequest() const;
  const Ref<OutputObservationList>& ObservationList() const { return *_last; }

 private:
  LastAnswer<OutputObservationList> _last = New<Ref<OutputObservationList>>();
};

class ObservationOfOneTeam {
 public:
  void SetObservationId(const String& observationId) { _observationId = observationId; }

 protected:
  String _observationId = "";
};

class ObservationWithTickets : public ObservationOfOneTeam {
 public:
  void SetShortcutAmount(std::uint32_t shortcutAmount) { _shortcutAmount = shortcutAmount; }

 protected:
  std::uint32_t _shortcutAmount = 0;
};

class ObservationOfTeams {
 public:
  void SetObservationIdList(const List<String>& list) { _observationIdList = list; }
  const List<String>& GetObservationIdList() const { return _observationIdList; }

 protected:
  List<String> _observationIdList = List<String>::Empty();
};

class ObservationStart : public ObservationWithTickets {
 public:
  Ref<RequestTask> ObservationStartRequest() const;  // schedules the notice of the team's return
  const Ref<OutputObservationStart>& ObservationStartInfo() const { return *_last; }

 private:
  LastAnswer<OutputObservationStart> _last = New<Ref<OutputObservationStart>>();
};

class ObservationShortcut : public ObservationWithTickets {
 public:
  Ref<RequestTask> ObservationShortcutRequest() const;  // moves that notice, or withdraws it
  const Ref<OutputObservationShortcut>& ObservationShortcutInfo() const { return *_last; }

 private:
  LastAnswer<OutputObservationShortcut> _last = New<Ref<OutputObservationShortcut>>();
};

class ObservationEnd : public ObservationOfOneTeam {
 public:
  Ref<RequestTask> ObservationEndRequest() const;  // collects the rewards
  const Ref<OutputObservationEnd>& ObservationEndInfo() const { return *_last; }

 private:
  LastAnswer<OutputObservationEnd> _last = New<Ref<OutputObservationEnd>>();
};

class ObservationRetire : public ObservationOfOneTeam {
 public:
  Ref<RequestTask> ObservationRetireRequest() const;  // calls the team back, and withdraws its notice
  const Ref<OutputObservationRetire>& ObservationRetireInfo() const { return *_last; }

 private:
  LastAnswer<OutputObservationRetire> _last = New<Ref<OutputObservationRetire>>();
};

class ObservationSetParty : public ObservationOfOneTeam {
 public:
  void ClearPartyMember() { _tagList.Clear(); }
  void AddTag(const Ref<CommonObservationTag>& tag) { _tagList.Add(tag); }
  Ref<RequestTask> ObservationSetPartyRequest() const;  // slots without a tag are sent as empty ones

 private:
  List<Ref<CommonObservationTag>> _tagList = List<Ref<CommonObservationTag>>::Empty();
};

class ObservationAllStart : public ObservationOfTeams {
 public:
  Ref<RequestTask> ObservationAllStartRequest() const;
  const Ref<OutputObservationAllStart>& ObservationAllStartInfo() const { return *_last; }

 private:
  LastAnswer<OutputObservationAllStart> _last = New<Ref<OutputObservationAllStart>>();
};

class ObservationAllEnd : public ObservationOfTeams {
 public:
  Ref<RequestTask> ObservationAllEndRequest() const;
  const Ref<OutputObservationAllEnd>& ObservationAllEndInfo() const { return *_last; }

 private:
  LastAnswer<OutputObservationAllEnd> _last = New<Ref<OutputObservationAllEnd>>();
};

}  // namespace velden
