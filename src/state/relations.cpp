#include "state/relations.h"

#include "net/any_call.h"
#include "net/codec/kinds.h"
#include "state/velden_manager.h"

namespace velden {
namespace {

const CodecField* FieldOf(const Codec& record, std::string_view name) {
  auto found = std::ranges::find(record.Fields(), name, &CodecField::name);
  return found == record.Fields().end() ? nullptr : &*found;
}

bool TellsOfPlayers(const Codec& codec) {
  if (codec.kind == WireKind::ARRAY) return TellsOfPlayers(*codec.element);
  if (codec.kind != WireKind::RECORD) return false;
  return FieldOf(codec, "Relation") ||
         std::ranges::any_of(codec.Fields(), [](auto& field) { return TellsOfPlayers(*field.codec); });
}

template <class T>
const T& ValueOf(const Codec& codec, const CodecField& field, const Ref<void>& record) {
  return As<T>(static_cast<const char*>(record.get()) + codec.OffsetOf(field));
}

const DoorWay answers(LearnOfPlayers, Relations::LearnFrom);

}  // namespace

EnumRelation Relations::Of(const String& userId) {
  if (userId.IsNullOrEmpty()) return EnumRelation::NONE;
  if (userId == VeldenManager::state->userId) return EnumRelation::OWN;
  auto* known = VeldenManager::state->relations.Find(userId);
  return known ? *known : EnumRelation::NONE;
}

bool Relations::Has(const String& userId, EnumRelation asked) {
  EnumRelation relation = Of(userId);
  return relation == asked || relation == EnumRelation::PAIR;
}

void Relations::Learn(const String& userId, EnumRelation relation) {
  if (userId.IsNullOrEmpty() || Of(userId) == relation) return;
  VeldenManager::state->relations[userId] = relation;
  VeldenManager::state->onRelation.Invoke(userId);
}

void Relations::LearnFrom(const Codec& codec, const void* answer, const String& aboutUser) {
  if (!As<Ref<void>>(answer) || !TellsOfPlayers(codec)) return;
  if (codec.kind == WireKind::ARRAY) {
    for (auto& item : As<Array<Ref<void>>>(answer)) LearnFrom(*codec.element, &item, "");
    return;
  }
  auto& record = As<Ref<void>>(answer);
  if (auto* relation = FieldOf(codec, "Relation")) {
    auto* user = FieldOf(codec, "UserId");
    Learn(user ? ValueOf<String>(codec, *user, record) : aboutUser,
          static_cast<EnumRelation>(ValueOf<std::uint32_t>(codec, *relation, record)));
  }
  for (auto& field : codec.Fields())
    if (TellsOfPlayers(*field.codec)) LearnFrom(*field.codec, &ValueOf<Ref<void>>(codec, field, record), "");
}

}  // namespace velden
