/*
 * Flattens a value into bytes and fills another value of the same type from them. A type is first
 * broken down into a list of pieces, either runs of raw number bytes or holders such as strings
 * and lists, and the list is kept per thread. Writer and Reader walk the same list in the same
 * order, so the bytes carry no names or type marks, and a change to one of the two needs its
 * counterpart in the other.
 */
#include "engine/types/Snapshot.h"

namespace engine {
namespace {

// A value taken to pieces: numbers that stand side by side in a record are copied as one.
struct Piece {
  const Type* type;  // none for numbers
  uint32_t offset, size;
  const std::vector<Piece>*key, *item;  // of what it holds
};
using Pieces = std::vector<Piece>;

const Pieces& PiecesOf(const Type& type);

void AddPieces(const Type& type, uint32_t offset, Pieces& pieces) {
  switch (type.kind) {
    case Kind::Record:
      for (const Field& field : type.fields) AddPieces(*field.type, offset + field.offset, pieces);
      return;
    case Kind::Reference:
      // No piece, so applying a snapshot leaves the references directly in a record as they are.
      return;
    case Kind::String:
    case Kind::Named:
    case Kind::List:
    case Kind::Map:
    case Kind::Optional:
      pieces.push_back(
          {&type, offset, 0, type.key ? &PiecesOf(*type.key) : nullptr, type.item ? &PiecesOf(*type.item) : nullptr});
      return;
    case Kind::Bool:
    case Kind::Integer:
    case Kind::Float:
    case Kind::Enum:
      if (!pieces.empty() && !pieces.back().type) {
        Piece& last = pieces.back();
        const uint32_t end = last.offset + last.size;
        // A bool at 0 and a 4-byte number at 4: the run ends at 1, the gap of 3 is below 4, and
        // one piece of 8 bytes results. The first test keeps the unsigned subtraction from
        // wrapping.
        if (offset >= end && offset - end < type.size) {  // nothing but alignment lies between
          last.size = offset + type.size - last.offset;
          return;
        }
      }
      pieces.push_back({nullptr, offset, type.size, nullptr, nullptr});
  }
}

const Pieces& PiecesOf(const Type& type) {
  static thread_local std::unordered_map<const Type*, Pieces> known;
  // The entry goes in before its pieces are known. A type that holds a list of itself then finds
  // the unfinished entry and takes its address, where it would otherwise recurse without end.
  const auto [found, isNew] = known.try_emplace(&type);
  Pieces& pieces = found->second;  // stays there while others join
  if (isNew) AddPieces(type, 0, pieces);
  return pieces;
}

void* In(void* data, const Piece& piece) { return static_cast<char*>(data) + piece.offset; }

class Writer {
 public:
  explicit Writer(std::string& bytes) : bytes_(bytes) {}

  void Write(const Pieces& pieces, void* data) {
    for (const Piece& piece : pieces) {
      if (piece.type) {
        WriteHolder(piece, In(data, piece));
      } else {
        bytes_.append(static_cast<const char*>(In(data, piece)), piece.size);
      }
    }
  }

 private:
  void WriteHolder(const Piece& piece, void* data) {
    const Type& type = *piece.type;
    if (type.kind == Kind::String) {
      WriteText(*static_cast<const std::string*>(data));
    } else if (type.kind == Kind::Named) {
      // Goes by the text form and so has its precision: a Color comes back in steps of 1/255.
      WriteText(type.named->write(data));
    } else if (type.kind == Kind::List) {
      const size_t count = type.list->count(data);
      WriteCount(count);
      for (size_t i = 0; i < count; ++i) Write(*piece.item, type.list->at(data, i));
    } else if (type.kind == Kind::Map) {
      WriteCount(type.map->count(data));
      type.EachEntry(data, [&](const void* key, void* item) {
        Write(*piece.key, const_cast<void*>(key));
        Write(*piece.item, item);
      });
    } else {
      void* item = type.optional->get(data);
      WriteCount(item != nullptr);
      if (item) Write(*piece.item, item);
    }
  }
  void WriteText(std::string_view text) {
    WriteCount(text.size());
    bytes_.append(text);
  }
  // Takes 4 bytes, so the text "abc" fills 7 in all.
  void WriteCount(size_t count) {
    const auto number = static_cast<uint32_t>(count);
    bytes_.append(reinterpret_cast<const char*>(&number), sizeof(number));
  }

  std::string& bytes_;
};

class Reader {
 public:
  explicit Reader(std::string_view bytes) : bytes_(bytes) {}

  void Read(const Pieces& pieces, void* data) {
    for (const Piece& piece : pieces) {
      if (piece.type) {
        ReadHolder(piece, In(data, piece));
      } else {
        // Copied rather than cast, since a number may start at any byte here, aligned or not.
        std::memcpy(In(data, piece), Take(piece.size).data(), piece.size);
      }
    }
  }

 private:
  void ReadHolder(const Piece& piece, void* data) {
    const Type& type = *piece.type;
    // Holders start with a count, whatever their kind: the length of a text, the number of
    // elements, or 0 or 1 for an optional.
    const uint32_t count = ReadCount();
    if (type.kind == Kind::String) {
      *static_cast<std::string*>(data) = Take(count);
    } else if (type.kind == Kind::Named) {
      type.named->read(data, Take(count));
    } else if (type.kind == Kind::List) {
      type.list->clear(data);
      for (uint32_t i = 0; i < count; ++i) Read(*piece.item, type.list->append(data));
    } else if (type.kind == Kind::Map) {
      type.map->clear(data);
      for (uint32_t i = 0; i < count; ++i) {
        std::string text;
        int64_t number = 0;
        // The key's bytes land at the start of `number`, and the map casts that same address to
        // its own key type, so smaller numbers and enumerators fit as well.
        void* key = type.key->kind == Kind::String ? static_cast<void*>(&text) : &number;
        Read(*piece.key, key);
        Read(*piece.item, type.map->add(data, key));
      }
    } else {
      // Cleared even if a value follows: make() would keep an object that another shared pointer
      // may hold, and reading would then change it there too.
      type.optional->clear(data);
      if (count) Read(*piece.item, type.optional->make(data));
    }
  }
  std::string_view Take(size_t size) {
    const std::string_view taken = bytes_.substr(0, size);
    bytes_.remove_prefix(size);
    return taken;
  }
  uint32_t ReadCount() {
    uint32_t count;
    std::memcpy(&count, Take(sizeof(count)).data(), sizeof(count));
    return count;
  }

  std::string_view bytes_;
};

}  // namespace

void TakeSnapshot(ConstValueRef value, std::string& bytes) {
  bytes.clear();
  Writer(bytes).Write(PiecesOf(*value.type), const_cast<void*>(value.data));
}

void ApplySnapshot(ValueRef value, std::string_view bytes) { Reader(bytes).Read(PiecesOf(*value.type), value.data); }

}  // namespace engine
