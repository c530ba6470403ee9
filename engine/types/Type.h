#pragma once
#include <array>
#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <type_traits>
#include <typeinfo>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/types/Record.h"

namespace engine {

enum class Kind : uint8_t {
  Bool,
  Integer,  // of `size` bytes
  Float,    // of `size` bytes
  String,
  Enum,  // of `size` bytes
  Record,
  List,
  Map,        // keys are strings, numbers or enumerators
  Optional,   // may hold a value or none: std::optional and owning pointers
  Reference,  // Ref<T>
  Named,      // has a text form of its own, such as a colour
};

struct EnumName {
  std::string_view name;
  int64_t value;
};

// Calls back for each element without allocating; `context` is the caller's.
using VisitEntry = void (*)(void* context, const void* key, void* value);

struct ListAccess {
  size_t (*count)(const void* list);
  void* (*at)(void* list, size_t index);
  void* (*append)(void* list);  // the new element
  void (*clear)(void* list);
};
struct MapAccess {
  size_t (*count)(const void* map);
  void* (*find)(void* map, const void* key);  // none if missing
  void* (*add)(void* map, const void* key);   // the value there, a new one if missing
  void (*clear)(void* map);
  void (*each)(void* map, void* context, VisitEntry visit);
};
struct OptionalAccess {
  void* (*get)(void* optional);   // none if empty
  void* (*make)(void* optional);  // the value there, a new one if empty
  void (*clear)(void* optional);
};
struct ReferenceAccess {
  const std::type_info& (*wants)();
  bool (*assign)(void* reference, Referable* target);  // refuses what is no such object
  Referable* (*get)(const void* reference);
};
struct NamedAccess {
  std::string (*write)(const void* value);
  bool (*read)(void* value, std::string_view text);  // leaves the value alone if the text is none of its kind
  void (*copy)(void* to, const void* from);
  bool (*equal)(const void* a, const void* b);
};

// What is known of a type while the game runs. There is one of each, so they compare by address.
struct Type {
  std::string_view name;
  Kind kind;
  bool isSigned = false;
  uint32_t size = 0;
  const Type* base = nullptr;  // a record's
  void* (*toBase)(void* record) = nullptr;
  std::span<const Field> fields{};  // a record's in the order of declaration, inherited ones first
  const Type* key = nullptr;        // a map's
  const Type* item = nullptr;       // what a list, map or optional holds
  std::span<const EnumName> (*names)() = nullptr;
  const ListAccess* list = nullptr;
  const MapAccess* map = nullptr;
  const OptionalAccess* optional = nullptr;
  const ReferenceAccess* reference = nullptr;
  const NamedAccess* named = nullptr;
  const void* mark = nullptr;  // by which a program finds its own kinds of numbers or texts again, deep in a record

  const Field* FindField(std::string_view name) const;
  void* As(const Type& wanted, void* record) const;  // none unless this is the wanted type or derived from it
  template <class F>
  void EachEntry(void* map, F&& visit) const {  // visit(const void* key, void* value)
    this->map->each(map, &visit, [](void* f, const void* key, void* value) {
      (*static_cast<std::remove_reference_t<F>*>(f))(key, value);
    });
  }
};

// How the registry sees a C++ type. A new kind of wrapper, list, map or text-like value joins by one line or two:
//
//   template <class T>                                    // the registry reads and writes the value inside, silently
//   struct engine::TypeShape<Saved<T>> : engine::WrapperShape<T, offsetof(Saved<T>, value_)> {};
//
//   template <class T>                                    // replace Count, At, Append or Clear where they differ
//   struct engine::TypeShape<SaveList<T>> : engine::ListShape<SaveList<T>> {
//     static void Clear(SaveList<T>& list) { list.ClearSilently(); }
//   };
//
//   template <>
//   struct engine::TypeShape<Colour> : engine::NamedShape<Colour> {
//     static std::string Write(const Colour&);
//     static bool Read(Colour&, std::string_view);
//   };
template <class T>
struct TypeShape;

template <class T>
struct TypeInfo {
  static const Type type;
};

namespace detail {

template <class T>
concept Wrapper = requires { typename TypeShape<T>::Wrapped; };

template <class T>
struct Plain {
  using Type = T;
  static constexpr size_t offset = 0;
};
template <Wrapper T>
struct Plain<T> {
  using Type = typename Plain<typename TypeShape<T>::Wrapped>::Type;
  static constexpr size_t offset = TypeShape<T>::offset + Plain<typename TypeShape<T>::Wrapped>::offset;
};
template <class T>
using PlainType = typename Plain<std::remove_cv_t<T>>::Type;

template <class T>
void* Inside(T& value) {
  return const_cast<char*>(reinterpret_cast<const char*>(&value)) + Plain<std::remove_const_t<T>>::offset;
}

}  // namespace detail

template <class T>
const Type& TypeOf() {
  return TypeInfo<detail::PlainType<T>>::type;
}

// A value of any type: for reading, and for reading and writing. Made from a variable as it is.
struct ValueRef {
  const Type* type = nullptr;
  void* data = nullptr;

  ValueRef() = default;
  ValueRef(const Type& type, void* data) : type(&type), data(data) {}
  template <class T>
    requires(!std::is_const_v<T> && !std::is_same_v<T, ValueRef>)
  ValueRef(T& value) : type(&TypeOf<T>()), data(detail::Inside(value)) {}
  explicit operator bool() const { return data; }
  template <class T>
  T* As() const {  // none if it is something else
    return data ? static_cast<T*>(type->As(TypeOf<T>(), data)) : nullptr;
  }
};
struct ConstValueRef {
  const Type* type = nullptr;
  const void* data = nullptr;

  ConstValueRef() = default;
  ConstValueRef(const Type& type, const void* data) : type(&type), data(data) {}
  ConstValueRef(const ValueRef& value) : type(value.type), data(value.data) {}
  template <class T>
    requires(!std::is_same_v<T, ValueRef> && !std::is_same_v<T, ConstValueRef>)
  ConstValueRef(const T& value) : type(&TypeOf<T>()), data(detail::Inside(value)) {}
  explicit operator bool() const { return data; }
};

std::string_view EnumNameOf(const Type& type, int64_t value);  // empty if it has none
const EnumName* FindEnumName(const Type& type, std::string_view name);
template <class E>
std::string_view NameOf(E value) {
  return EnumNameOf(TypeOf<E>(), static_cast<int64_t>(value));
}
template <class E>
std::optional<E> FromName(std::string_view name) {
  const EnumName* found = FindEnumName(TypeOf<E>(), name);
  return found ? std::optional<E>(static_cast<E>(found->value)) : std::nullopt;
}

}  // namespace engine

#include "engine/types/Shapes.h"
