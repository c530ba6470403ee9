/*
 * Checks the type descriptions that RECORD, FIELD and ENUM produce: field lists, enumerator names,
 * wrappers, maps, references and making a type by its name. Noticed and NoticedMap share the
 * global count of changes, which lets a test tell a write through their operators from one that
 * goes through their TypeShape. A test that relies on the count has to set it to 0 first.
 */
#include "engine/types/Type.h"

#include <doctest/doctest.h>

#include "engine/types/Json.h"
#include "engine/types/TypeRegistry.h"
#include "engine/types/Values.h"

using namespace engine;

namespace {

int changes = 0;  // what a save game would count

// A value whose assignment is noticed.
template <class T>
class Noticed {
 public:
  Noticed& operator=(const T& value) {
    value_ = value;
    ++changes;
    return *this;
  }
  operator const T&() const { return value_; }

 private:
  // The shape takes the offset of value_, which is private, so it must be a friend.
  friend struct TypeShape<Noticed>;
  // Keeps value_ away from the start of the object, so a shape that ignored the offset would read
  // the wrong member.
  int owner_ = 0;
  T value_{};
};

// A map in the order of insertion, with changes noticed.
class NoticedMap {
 public:
  using key_type = std::string;
  using mapped_type = Noticed<int>;

  // Counts a change even if the key exists, since the caller may write through the reference.
  // Assigning to the result counts once more in Noticed.
  Noticed<int>& operator[](const std::string& key) {
    ++changes;
    return Quietly(key);
  }

 private:
  friend struct TypeShape<NoticedMap>;
  Noticed<int>& Quietly(const std::string& key) {
    for (auto& [name, value] : entries_) {
      if (name == key) return value;
    }
    return entries_.emplace_back(key, Noticed<int>()).second;
  }
  // A deque leaves references to its elements valid when one is added at the end. With a vector, a
  // reference from Quietly could dangle after the next new key.
  std::deque<std::pair<std::string, Noticed<int>>> entries_;
};

}  // namespace

// A specialization can't be declared inside the unnamed namespace, so that is closed here and
// opened again below.
template <class T>
struct engine::TypeShape<Noticed<T>> : engine::WrapperShape<T, offsetof(Noticed<T>, value_)> {};

template <>
struct engine::TypeShape<NoticedMap> : engine::MapShape<NoticedMap> {
  static size_t Count(const NoticedMap& map) { return map.entries_.size(); }
  static void Clear(NoticedMap& map) { map.entries_.clear(); }
  // Goes through Quietly and not operator[], so filling the map while reading counts no change.
  static Noticed<int>& Add(NoticedMap& map, const std::string& key) { return map.Quietly(key); }
  static Noticed<int>* Find(NoticedMap& map, const std::string& key) {
    for (auto& [name, value] : map.entries_) {
      if (name == key) return &value;
    }
    return nullptr;
  }
  template <class F>
  static void Each(NoticedMap& map, F visit) {
    for (auto& [key, value] : map.entries_) visit(key, value);
  }
};

namespace {

// Angry follows Cross and is 6, Both is 5 | 8 = 13, and Usual shares the 0 of Calm.
ENUM(Mood, Calm, Cross = 5, Angry, Usual = Calm, Both = (Cross | 8))

struct Creature {
  RECORD(Creature)
  virtual ~Creature() = default;
  FIELD(Legs, int) = 4;

 private:
  FIELD(secret_, std::string) = "s";
};
struct Painted {
  virtual ~Painted() = default;
  int coats = 2;
};
struct Button : Referable {};

// Another base in front, another record between the fields, fields of its own type.
struct Dragon : Painted, Creature {
  // Only Creature is named as the base, so coats from Painted isn't listed. With Painted in front,
  // the Creature part generally doesn't start where the Dragon does, and inherited fields must be
  // found with that shift.
  RECORD(Dragon, Creature)
  FIELD(Young, std::vector<Dragon>);
  struct Hoard {
    RECORD(Hoard)
    FIELD(Gold, int) = 7;
    FIELD(Silver, int) = 8;
  };
  WIRE(3, Treasure, Hoard);
  int unlisted = 0;
  FIELD(Mood_, Mood) = Mood::Angry;
  FIELD(Heads, Noticed<int>);
};
REGISTER_TYPE(Dragon)

template <class T>
struct Pair {
  RECORD(Pair)
  FIELD(First, T);
  FIELD(Second, T);
};

struct Panel {
  RECORD(Panel)
  FIELD(close, Ref<Button>);
  FIELD(Width, int) = 1;
};

struct Account {
  RECORD(Account)
  FIELD(Coins, Noticed<int>);
  FIELD(Best, Noticed<std::vector<int>>);
  FIELD(Items, NoticedMap);
};

}  // namespace

TEST_CASE("a record lists its fields once, in order, wherever they lie") {
  const Type& type = TypeOf<Dragon>();
  std::string names;
  for (const Field& field : type.fields) names += std::string(field.name) + " ";
  // Inherited fields come first, and a trailing underscore is dropped from the name. Neither the
  // unlisted member nor the fields of the nested Hoard get into the list.
  CHECK(names == "Legs secret Young Treasure Mood Heads ");
  CHECK(type.FindField("Treasure")->wire == 3);
  CHECK(TypeOf<Dragon::Hoard>().fields.size() == 2);

  Dragon dragon;
  CHECK(GetText(FindValue(dragon, "secret")) == "s");
  CHECK(GetText(FindValue(dragon, "Treasure.Silver")) == "8");
  CHECK(GetText(FindValue(dragon, "Mood")) == "Angry");
  REQUIRE(SetText(FindValue(dragon, "Legs"), "6"));
  CHECK(dragon.Legs == 6);
  // The comparison turns &dragon into a Creature pointer, so As has to return the shifted address.
  CHECK(ValueRef(dragon).As<Creature>() == &dragon);
  CHECK(ValueRef(dragon).As<Panel>() == nullptr);

  Pair<Vec2> pair;
  REQUIRE(SetText(FindValue(pair, "Second"), "1,2"));
  CHECK(pair.Second == Vec2{1, 2});
}

TEST_CASE("enumerators keep their names and values") {
  CHECK(NameOf(Mood::Angry) == "Angry");
  CHECK(NameOf(Mood::Both) == "Both");
  // Two enumerators with one value give the name of the first, though either name can be read.
  CHECK(NameOf(Mood::Usual) == "Calm");
  CHECK(NameOf(Mood(99)).empty());
  CHECK(FromName<Mood>("Both") == Mood::Both);
  CHECK(FromName<Mood>("Usual") == Mood::Calm);
  CHECK(!FromName<Mood>("angry"));
}

TEST_CASE("reading goes past wrappers that notice changes") {
  Account account;
  changes = 0;
  const std::string text = R"({"Coins":12,"Best":[3,1],"Items":{"b":1,"a":2}})";
  REQUIRE(FromJson(account, text));
  CHECK(changes == 0);
  CHECK(account.Coins == 12);
  CHECK(ToJson(account) == text);
  account.Coins = 13;
  account.Items["c"] = 4;
  // Reading added nothing to the count. The three changes are the assignment to Coins, the lookup
  // of "c" and the assignment to what it returned.
  CHECK(changes == 3);
  CHECK(GetText(FindValue(account, "Items.c")) == "4");
}

TEST_CASE("a reference field takes only what it asks for") {
  Panel panel;
  struct Label : Referable {
  } label;
  Button button;
  const Field& field = *TypeOf<Panel>().FindField("close");
  void* place = field.In(&panel);
  CHECK(field.type->reference->wants() == typeid(Button));
  // Label is Referable too, but no Button, so assign must look at the real type of the object
  // before it stores the pointer.
  CHECK(!field.type->reference->assign(place, &label));
  CHECK(field.type->reference->assign(place, &button));
  CHECK(panel.close == &button);
  // A reference isn't written to JSON, and the null read below doesn't clear it.
  CHECK(ToJson(panel) == R"({"Width":1})");
  CHECK(FromJson(panel, R"({"close":null,"Width":2})"));
  CHECK(panel.close == &button);
}

TEST_CASE("records are made by name, as the base that the caller knows") {
  auto made = TypeRegistry::Make<Creature>("Dragon");
  REQUIRE(made);
  CHECK(made->Legs == 4);
  // The pointer is typed as Creature, but the object behind it must be a whole Dragon. Asking for
  // a type that isn't its base yields nothing.
  CHECK(dynamic_cast<Dragon*>(made.get()));
  CHECK(!TypeRegistry::Make<Panel>("Dragon"));
  CHECK(!TypeRegistry::Make<Creature>("Unicorn"));
  CHECK(TypeRegistry::Find("Dragon") == &TypeOf<Dragon>());
}
