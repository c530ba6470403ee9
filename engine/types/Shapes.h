/*
 * Turns C++ types into constant `Type` descriptions at compile time. TypeShape<T>::Describe fills
 * in TypeInfo<T>::type: the primary template handles numbers, enumerations and records, the
 * specializations strings, containers, optionals, references and text-like values. Containers add
 * tables of functions that take void*, cast it back and return the address of the plain value
 * inside any wrapper. A record's fields are found by probing its numbered Field_ overloads, base
 * record first. Descriptions refer to one another by address alone, so a record may hold a list of
 * its own kind.
 */
#pragma once
#include "engine/types/Type.h"

// The shapes that Type.h promises: how each kind of C++ type fills in its `Type`.

namespace engine {

// Having `Wrapped` is what makes detail::Plain look through a type. Plain adds up the offsets of
// nested wrappers: a value 8 bytes into a wrapper that itself lies 16 bytes into another is found
// at 24. There is no Describe here, as TypeOf goes to the innermost type instead.
template <class T, size_t Offset>
struct WrapperShape {
  using Wrapped = T;
  static constexpr size_t offset = Offset;
};

template <class C>
struct ListShape {
  static_assert(!std::is_same_v<C, std::vector<bool>>, "its elements have no address: use std::deque<bool>");
  using Item = typename C::value_type;
  static size_t Count(const C& list) { return list.size(); }
  static Item& At(C& list, size_t index) { return list[index]; }
  static Item& Append(C& list) { return list.emplace_back(); }
  static void Clear(C& list) { list.clear(); }

  static constexpr Type Describe() {
    return {.name = "list",
            .kind = Kind::List,
            .size = sizeof(C),
            .item = &TypeInfo<detail::PlainType<Item>>::type,
            .list = &access};
  }
  // The calls go through TypeShape<C> rather than ListShape<C>, so that a function redeclared in a
  // specialization hides the one here. Inside() moves from the element to the plain value in it,
  // which has to match `item` above.
  static constexpr ListAccess access = {
      [](const void* list) { return TypeShape<C>::Count(*static_cast<const C*>(list)); },
      [](void* list, size_t index) { return detail::Inside(TypeShape<C>::At(*static_cast<C*>(list), index)); },
      [](void* list) { return detail::Inside(TypeShape<C>::Append(*static_cast<C*>(list))); },
      [](void* list) { TypeShape<C>::Clear(*static_cast<C*>(list)); },
  };
};

template <class C>
struct MapShape {
  using Key = typename C::key_type;
  using Item = typename C::mapped_type;
  // A key is handed over as a bare address and cast straight to Key, without a step through
  // Inside(), so a wrapper can't be one. Callers that start from text or bytes build it in a
  // std::string or an int64_t.
  static_assert(std::is_arithmetic_v<Key> || std::is_enum_v<Key> || std::is_same_v<Key, std::string>);
  static size_t Count(const C& map) { return map.size(); }
  static Item* Find(C& map, const Key& key) {
    auto found = map.find(key);
    return found == map.end() ? nullptr : &found->second;
  }
  static Item& Add(C& map, const Key& key) { return map[key]; }
  static void Clear(C& map) { map.clear(); }
  template <class F>
  static void Each(C& map, F visit) {
    for (auto& [key, value] : map) visit(key, value);
  }

  static constexpr Type Describe() {
    return {.name = "map",
            .kind = Kind::Map,
            .size = sizeof(C),
            .key = &TypeInfo<Key>::type,
            .item = &TypeInfo<detail::PlainType<Item>>::type,
            .map = &access};
  }
  static constexpr MapAccess access = {
      [](const void* map) { return TypeShape<C>::Count(*static_cast<const C*>(map)); },
      [](void* map, const void* key) -> void* {
        Item* item = TypeShape<C>::Find(*static_cast<C*>(map), *static_cast<const Key*>(key));
        return item ? detail::Inside(*item) : nullptr;
      },
      [](void* map, const void* key) {
        return detail::Inside(TypeShape<C>::Add(*static_cast<C*>(map), *static_cast<const Key*>(key)));
      },
      [](void* map) { TypeShape<C>::Clear(*static_cast<C*>(map)); },
      [](void* map, void* context, VisitEntry visit) {
        TypeShape<C>::Each(*static_cast<C*>(map),
                           [&](const Key& key, Item& item) { visit(context, &key, detail::Inside(item)); });
      },
  };
};

template <class O, class T>
struct OptionalShape {
  static constexpr Type Describe() {
    return {.name = "optional",
            .kind = Kind::Optional,
            .size = sizeof(O),
            .item = &TypeInfo<detail::PlainType<T>>::type,
            .optional = &access};
  }
  // Needs a T that can be made without arguments. A pointer takes ownership of the new object and
  // lets go of what it held before.
  static void Make(O& optional) {
    if constexpr (std::is_same_v<O, std::optional<T>>) {
      optional.emplace();
    } else {
      optional = O(new T());
    }
  }
  static constexpr OptionalAccess access = {
      [](void* optional) -> void* {
        O& holder = *static_cast<O*>(optional);
        return holder ? detail::Inside(*holder) : nullptr;
      },
      [](void* optional) {
        O& holder = *static_cast<O*>(optional);
        // A value already there is kept, so a second call gives the same address.
        if (!holder) Make(holder);
        return detail::Inside(*holder);
      },
      [](void* optional) { static_cast<O*>(optional)->reset(); },
  };
};

template <class T>
struct NamedShape {
  static constexpr Type Describe() {
    return {.name = "named", .kind = Kind::Named, .size = sizeof(T), .named = &access};
  }
  static constexpr NamedAccess access = {
      [](const void* value) { return TypeShape<T>::Write(*static_cast<const T*>(value)); },
      [](void* value, std::string_view text) { return TypeShape<T>::Read(*static_cast<T*>(value), text); },
      [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); },
      [](const void* a, const void* b) { return *static_cast<const T*>(a) == *static_cast<const T*>(b); },
  };
};

template <class T>
struct TypeShape<Ref<T>> {
  static constexpr Type Describe() {
    return {.name = "reference", .kind = Kind::Reference, .size = sizeof(Ref<T>), .reference = &access};
  }
  static constexpr ReferenceAccess access = {
      []() -> const std::type_info& { return typeid(T); },
      [](void* reference, Referable* target) {
        T* fitting = dynamic_cast<T*>(target);
        // A null target passes and empties the reference. One of another class is refused before
        // the assignment, so the reference keeps what it had.
        if (target && !fitting) return false;
        *static_cast<Ref<T>*>(reference) = fitting;
        return true;
      },
      [](const void* reference) -> Referable* { return static_cast<const Ref<T>*>(reference)->Get(); },
  };
};

template <class T>
struct TypeShape<std::vector<T>> : ListShape<std::vector<T>> {};
template <class T>
struct TypeShape<std::deque<T>> : ListShape<std::deque<T>> {};
template <class K, class T>
struct TypeShape<std::map<K, T>> : MapShape<std::map<K, T>> {};
template <class K, class T, class... Hash>
struct TypeShape<std::unordered_map<K, T, Hash...>> : MapShape<std::unordered_map<K, T, Hash...>> {};
template <class T>
struct TypeShape<std::optional<T>> : OptionalShape<std::optional<T>, T> {};
template <class T>
struct TypeShape<std::unique_ptr<T>> : OptionalShape<std::unique_ptr<T>, T> {};
template <class T>
struct TypeShape<std::shared_ptr<T>> : OptionalShape<std::shared_ptr<T>, T> {};

template <>
struct TypeShape<std::string> {
  static constexpr Type Describe() { return {.name = "string", .kind = Kind::String, .size = sizeof(std::string)}; }
};
template <>
struct TypeShape<Vec2> : NamedShape<Vec2> {  // "1,2"
  static std::string Write(const Vec2& value);
  static bool Read(Vec2& value, std::string_view text);
};
template <>
struct TypeShape<Rect> : NamedShape<Rect> {  // "x,y,width,height"
  static std::string Write(const Rect& value);
  static bool Read(Rect& value, std::string_view text);
};
template <>
struct TypeShape<Color> : NamedShape<Color> {  // "#rrggbbaa"; "#rrggbb" is read, too
  static std::string Write(const Color& value);
  static bool Read(Color& value, std::string_view text);
};

// Walks the field functions that RECORD and FIELD leave behind. Places may have gaps, where another record is declared
// between the fields.
struct RecordAccess {
  // As an argument it fits any place above From, which tells whether more fields follow. It stands
  // in unevaluated calls, so the conversion needs no body.
  template <int From>
  struct Later {
    template <int N>
      requires(N > From)
    operator FieldPlace<N>() const;
  };
  template <class R, int N>
  static constexpr bool isField = std::is_same_v<decltype(R::Field_(FieldPlace<N>{}, static_cast<R*>(nullptr))), Field>;
  template <class R, int N>  // One later field fits; several are ambiguous; if none does, the catch-all answers.
  static constexpr bool isLast = requires {
    { R::Field_(Later<N>{}, static_cast<R*>(nullptr)) } -> std::same_as<NoField>;
  };

  // One past the last place taken, gaps included. With fields at places 0, 1 and 3, place 2 is no
  // field, but Later<2> still fits place 3, so the search goes on and ends at 4.
  template <class R, int N = 0>
  static consteval int Places() {
    if constexpr (isField<R, N>) {
      return Places<R, N + 1>();
    } else if constexpr (isLast<R, N>) {
      return N;
    } else {
      return Places<R, N + 1>();
    }
  }

  // `next` moves on for a field and stays for a gap, so the table has no holes. `Whole` is passed
  // even for a base's field, because readers add the offset to the address of the whole derived
  // record.
  template <class R, class Whole, int N>
  static constexpr void Add(Field*& next) {
    if constexpr (isField<R, N>) *next++ = R::Field_(FieldPlace<N>{}, static_cast<Whole*>(nullptr));
  }
  template <class R, class Whole>
  static constexpr void AddAll(Field*& next) {
    if constexpr (!std::is_void_v<typename R::RecordBase_>) AddAll<typename R::RecordBase_, Whole>(next);
    [&]<int... N>(std::integer_sequence<int, N...>) {
      (Add<R, Whole, N>(next), ...);
    }(std::make_integer_sequence<int, Places<R>()>());
  }
  template <class R>
  static consteval int Room() {
    if constexpr (std::is_void_v<typename R::RecordBase_>) {
      return Places<R>();
    } else {
      return Room<typename R::RecordBase_>() + Places<R>();
    }
  }

  template <class R>
  struct Table {
    // The extra element keeps the array from being empty for a record without fields. For places
    // 0, 1 and 3 there is room for 5, of which `count` marks 3 as used.
    std::array<Field, Room<R>() + 1> fields{};
    size_t count = 0;
    constexpr Table() {
      Field* next = fields.data();
      AddAll<R, R>(next);
      count = next - fields.data();
    }
  };
  template <class R>
  static constexpr Table<R> table{};

  template <class R>
  static constexpr Type Describe() {
    // A derived class without its own RECORD inherits Record_ and so passes isRecord, but it would
    // be described under its base's name and without its own fields.
    static_assert(std::is_same_v<typename R::Record_, R>, "a derived record needs a RECORD(Derived, Base) of its own");
    Type type{.name = R::RecordName_(),
              .kind = Kind::Record,
              .size = sizeof(R),
              .fields = {table<R>.fields.data(), table<R>.count}};
    if constexpr (!std::is_void_v<typename R::RecordBase_>) {
      type.base = &TypeInfo<typename R::RecordBase_>::type;
      // The typed casts shift the address where the base doesn't lie at the start of the derived
      // record. Type::As relies on this at each step up.
      type.toBase = [](void* record) -> void* {
        return static_cast<typename R::RecordBase_*>(static_cast<R*>(record));
      };
    }
    return type;
  }
  template <class R>
  static constexpr bool isRecord = requires { typename R::Record_; };
};

// What messages have a form for: single values, and optionals, lists and maps of those.
template <class T>
concept SingleOnWire =
    std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_base_of_v<std::string, T> || RecordAccess::isRecord<T>;
// One level deep: a vector of vectors fails, as its element is no single value. Containers without
// a line below, such as deque or unordered_map, end up here and fail too.
template <class T>
constexpr bool Sendable = SingleOnWire<T>;
template <class T>
constexpr bool Sendable<std::optional<T>> = SingleOnWire<T>;
template <class T>
constexpr bool Sendable<std::vector<T>> = SingleOnWire<T>;
template <class K, class T>
constexpr bool Sendable<std::map<K, T>> = !std::is_floating_point_v<K> && SingleOnWire<T>;

void MessagesHaveNoFormForThisField();  // not constexpr, so the compiler stops at the call and names it

template <class T>
constexpr Field MakeField(std::string_view name, size_t offset, int wire) {
  // A `wire` of 0 skips the check, so such a field may be of any type that can be described.
  if (wire && !Sendable<detail::PlainType<T>>) MessagesHaveNoFormForThisField();
  if (name.ends_with('_')) name.remove_suffix(1);
  // A wrapper at offset 16 whose value lies 8 bytes in is entered at 24 with the value's own type,
  // so readers of the field need not know of the wrapper.
  return {name, &TypeInfo<detail::PlainType<T>>::type, static_cast<uint32_t>(offset + detail::Plain<T>::offset), wire};
}

std::vector<EnumName> ListEnumNames(std::string_view (*entries)());

template <class T>
struct TypeShape {
  static constexpr Type Describe() {
    if constexpr (std::is_same_v<T, bool>) {
      return {.name = "bool", .kind = Kind::Bool, .size = sizeof(T)};
    } else if constexpr (std::is_integral_v<T>) {
      return {.name = "integer", .kind = Kind::Integer, .isSigned = std::is_signed_v<T>, .size = sizeof(T)};
    } else if constexpr (std::is_floating_point_v<T>) {
      return {.name = "float", .kind = Kind::Float, .isSigned = true, .size = sizeof(T)};
    } else if constexpr (requires { EnumTitle_(static_cast<T*>(nullptr)); }) {
      return {.name = EnumTitle_(static_cast<T*>(nullptr)),
              .kind = Kind::Enum,
              .isSigned = true,
              .size = sizeof(T),
              .names = Names};
    } else if constexpr (RecordAccess::isRecord<T>) {
      return RecordAccess::Describe<T>();
    } else {
      static_assert(sizeof(T) == 0, "not known to the registry: needs RECORD, ENUM (outside of classes) or a Shape");
    }
  }
  // Listing waits for the first call and is done once per enumeration. The vector is static
  // because the spans handed out point into it.
  static std::span<const EnumName> Names() {
    static const auto names = ListEnumNames([] { return EnumEntries_(static_cast<T*>(nullptr)); });
    return names;
  }
};

// Constant initialization puts this in place before static constructors run, so REGISTER_TYPE can
// use it at startup, whatever the order of the source files.
template <class T>
constinit const Type TypeInfo<T>::type = TypeShape<T>::Describe();

}  // namespace engine
