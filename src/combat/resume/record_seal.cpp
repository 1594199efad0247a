#include "combat/resume/record_seal.h"

#include <bit>
#include <codecvt>
#include <locale>
#include <span>

#include "combat/core/rounding.h"
#include "combat/resume/record_layout.h"

namespace velden {
namespace {

using layout::Check;
using layout::Fixed;
using layout::Unmasked;
using layout::Unsummed;

// Walks through records and arrays; Self handles what is in them.
template <class Self>
struct RecordWalker {
  void operator()(auto&&... fields) { (self().Take(fields), ...); }

  void SideBySide(int length, auto&... arrays) {
    for (int i = 0; i < length; ++i) (*this)(arrays[i]...);
  }
  template <class T>
  void Take(Fixed<T> array) {
    self().SideBySide(array.length, array.items);
  }
  template <class T>
  void Take(Sequence<T>& items) {
    for (T& item : std::span(items.data(), items.dataEnd())) self().Take(item);
  }

 private:
  Self& self() { return static_cast<Self&>(*this); }
};

struct RecordMaker {
  void operator()(auto&&... fields) { (Take(fields), ...); }

  void SideBySide(int length, auto&... arrays) { (Take(Fixed{arrays, length}), ...); }
  template <class T>
  void Take(Fixed<T> array) {
    array.items = Array<T>::OfLength(array.length);
    for (T& item : array.items) Take(item);
  }
  template <class T>
  void Take(Ref<T>& record) {
    record = New<T>();
    layout::Walk(*this, *record);
  }
  template <class T>
  void Take(T& field) {
    if constexpr (requires { T::Empty(); }) field = T::Empty();
  }
};

struct RecordMasker : RecordWalker<RecordMasker> {
  std::uint64_t state = 0;

  std::uint32_t NextMask() {
    state += 0x9E3779B97F4A7C15;
    return static_cast<std::uint32_t>((state ^ state >> 32) * 0xD6E8FEB86659FD93 >> 32);
  }

  using RecordWalker::Take;
  template <class T>
  void Take(Ref<T>& record) {
    layout::Walk(*this, *record);
  }
  void Take(std::uint32_t& number) { number ^= NextMask(); }
  void Take(std::int32_t& number) { number ^= static_cast<std::int32_t>(NextMask()); }
  void Take(float& number) {
    // Not masked, since that could give a NaN, which a file may not preserve bit for bit.
    constexpr std::uint32_t Exponent = 0x7F800000;
    number = std::bit_cast<float>(std::bit_cast<std::uint32_t>(number) ^ (NextMask() & ~Exponent));
  }
  void Take(Check check) { Take(check.number); }
  void Take(Unsummed field) { Take(field.number); }
  void Take(Unmasked) {}
  void Take(String&) {}
};

// Sums one record. Each record inside it has a sum of its own.
struct RecordSummer : RecordWalker<RecordSummer> {
  bool storesSums = false;
  bool isRight = true;
  std::uint32_t sum = 0;
  std::uint32_t* checkNumber = nullptr;

  template <class T>
  void Sum(T& record) {
    RecordSummer own{.storesSums = storesSums};
    layout::Walk(own, record);
    isRight &= own.isRight;
    if (!own.checkNumber)
      sum += own.sum;
    else if (storesSums)
      *own.checkNumber = own.sum;
    else
      isRight &= *own.checkNumber == own.sum;
  }

  using RecordWalker::Take;
  template <class T>
  void Take(Ref<T>& record) {
    Sum(*record);
  }
  void Take(std::uint32_t& number) { sum += number; }
  void Take(std::int32_t& number) { sum += static_cast<std::uint32_t>(number); }
  void Take(float& number) { sum += static_cast<std::uint32_t>(RoundTowardZero(number)); }
  void Take(String& text) { sum += SumOfCodeUnits(text); }
  void Take(Check check) { checkNumber = &check.number; }
  void Take(Unmasked field) { sum += field.number; }
  void Take(Unsummed) {}
};

template <class T>
Ref<T> NewWholeRecord() {
  Ref<T> record;
  RecordMaker().Take(record);
  return record;
}

// Invalid UTF-8 gives some number, but always the same one.
template <class Use>
void ForEachCodeUnit(std::string_view text, Use use) {
  for (const char *at = text.data(), *end = at + text.size(); at != end;) {
    std::uint32_t point = static_cast<unsigned char>(*at++);
    if (point >= 0xC0) {
      int following = point >= 0xF0 ? 3 : point >= 0xE0 ? 2 : 1;
      point &= 0x3F >> following;
      for (; following > 0 && at != end; --following) point = point << 6 | (*at++ & 0x3F);
    }
    if (point < 0x10000) {
      use(point);
    } else {
      use(0xD800 + ((point - 0x10000) >> 10));
      use(0xDC00 + (point & 0x3FF));
    }
  }
}

}  // namespace

Ref<BattleInterruptionData> NewInterruptionData() { return NewWholeRecord<BattleInterruptionData>(); }
Ref<BattleInterruptionUnitData> NewInterruptionUnitData() { return NewWholeRecord<BattleInterruptionUnitData>(); }

std::uint32_t SumOfCodeUnits(const String& str) {
  if (str.IsNull()) ThrowNull();
  std::uint32_t sum = 0;
  ForEachCodeUnit(str.view(), [&](std::uint32_t unit) { sum += unit; });
  return sum;
}

std::vector<std::uint32_t> CodeUnitsOf(const String& text) {
  std::vector<std::uint32_t> units;
  ForEachCodeUnit(text.view(), [&](std::uint32_t unit) { units.push_back(unit); });
  return units;
}

String TextOfCodeUnits(const Array<std::uint32_t>& units) {
  std::wstring_convert<std::codecvt_utf8_utf16<char16_t>, char16_t> converter(/*byte_err=*/"");
  return converter.to_bytes(std::u16string(units.data(), units.dataEnd()));
}

void WriteCheckNumbers(BattleInterruptionData& data) { RecordSummer{.storesSums = true}.Sum(data); }

bool HasRightCheckNumbers(BattleInterruptionData& data) {
  RecordSummer summer;
  summer.Sum(data);
  return summer.isRight;
}

// FNV-1a: files outlive the program that wrote them, so this hash must never change.
RecordMasks::RecordMasks(const String& questId, const String& questUniqueId) : _seed(2166136261) {
  for (unsigned char byte : (questId + "/" + questUniqueId).str()) _seed = (_seed ^ byte) * 16777619;
}

void RecordMasks::Apply(BattleInterruptionData& data) const {
  RecordMasker masker{.state = _seed};
  layout::Walk(masker, data);
}

}  // namespace velden
