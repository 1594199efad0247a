// Reference-counted records, and the blocks of memory that hold them.
#pragma once
#include <atomic>
#include <cstddef>
#include <cstdint>
#include <stdexcept>
#include <type_traits>
#include <utility>

namespace velden {

struct NullReference : std::logic_error {
  using std::logic_error::logic_error;
};
struct OutOfRange : std::out_of_range {
  using std::out_of_range::out_of_range;
};
struct KeyNotFound : std::out_of_range {
  using std::out_of_range::out_of_range;
};

[[noreturn]] void ThrowNull();
[[noreturn]] void ThrowIndex();
[[noreturn]] void ThrowKey();

// Shared memory that its last holder frees. Texts, rows and records are stored in blocks.
struct Block {
  std::atomic<std::uint32_t> count{1};
  std::uint32_t reserved = 0;
  void (*free)(Block*) noexcept;

  void Retain() noexcept { count.fetch_add(1, std::memory_order_relaxed); }
  void Release() noexcept {
    if (count.fetch_sub(1, std::memory_order_acq_rel) == 1) free(this);
  }
};

// T may be only forward-declared. An empty Ref counts as null, and throws when it is used.
template <class T>
class Ref {
 public:
  using Record = T;
  Ref() noexcept = default;
  Ref(std::nullptr_t) noexcept {}
  Ref(const Ref& other) noexcept : _object(other._object), _block(other._block) {
    if (_block) _block->Retain();
  }
  Ref(Ref&& other) noexcept
      : _object(std::exchange(other._object, nullptr)), _block(std::exchange(other._block, nullptr)) {}
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(const Ref<U>& other) noexcept : Ref(other.get(), other.block()) {}
  Ref(T* object, Block* block) noexcept : _object(object), _block(block) {
    if (_block) _block->Retain();
  }
  static Ref Taking(T* object, Block* block) noexcept {  // adopts the first reference of a new block
    Ref ref;
    ref._object = object;
    ref._block = block;
    return ref;
  }
  Ref& operator=(Ref other) noexcept {
    std::swap(_object, other._object);
    std::swap(_block, other._block);
    return *this;
  }
  ~Ref() {
    if (_block) _block->Release();
  }

  T* get() const noexcept { return _object; }
  Block* block() const noexcept { return _block; }
  T* operator->() const {
    if (!_object) ThrowNull();
    return _object;
  }
  std::add_lvalue_reference_t<T> operator*() const {
    if (!_object) ThrowNull();
    return *_object;
  }
  explicit operator bool() const noexcept { return _object; }
  friend bool operator==(const Ref& a, const Ref& b) noexcept { return a._object == b._object; }
  friend std::uint64_t HashOf(const Ref& ref) noexcept { return reinterpret_cast<std::uintptr_t>(ref._object); }

 private:
  T* _object = nullptr;
  Block* _block = nullptr;
};

template <class T>
struct Held : Block {
  T value;
  template <class... A>
  explicit Held(A&&... arguments) : value(std::forward<A>(arguments)...) {
    free = [](Block* block) noexcept { delete static_cast<Held*>(block); };
  }
};

template <class T, class... A>
Ref<T> New(A&&... arguments) {
  auto* held = new Held<T>(std::forward<A>(arguments)...);
  return Ref<T>::Taking(&held->value, held);
}

}  // namespace velden
