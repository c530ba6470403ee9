#include "engine/types/Json.h"

#include <rapidjson/document.h>
#include <rapidjson/error/en.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include <charconv>

#include "engine/core/Log.h"
#include "engine/types/Values.h"

namespace engine {

namespace {

using Node = rapidjson::Value;

// Reading and writing call themselves for each level, so a hostile text must not choose how deep.
constexpr int MaxDepth = 200;

std::string_view TextOf(const Node& node) { return {node.GetString(), node.GetStringLength()}; }

constexpr unsigned ParseFlags =
    rapidjson::kParseInsituFlag | rapidjson::kParseIterativeFlag | rapidjson::kParseNumbersAsStringsFlag;

std::string_view WithoutMark(std::string_view text) {
  if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
  return text;
}

// What the reader calls, and what any text must keep to. `Next` makes something of it.
template <class Next>
class Bounded : public Next {
 public:
  bool StartObject() { return ++depth_ <= MaxDepth && Next::StartObject(); }
  bool StartArray() { return ++depth_ <= MaxDepth && Next::StartArray(); }
  bool EndObject(rapidjson::SizeType count) { return --depth_, Next::EndObject(count); }
  bool EndArray(rapidjson::SizeType count) { return --depth_, Next::EndArray(count); }
  // The library's own arithmetic gets extreme numbers wrong, and crashes on some.
  bool RawNumber(const char* digits, rapidjson::SizeType length, bool) {
    const auto read = [&](auto& number) {
      const auto [end, failure] = std::from_chars(digits, digits + length, number);
      return failure == std::errc() && end == digits + length;
    };
    if (int64_t whole; read(whole)) return Next::Int64(whole);
    if (uint64_t large; read(large)) return Next::Uint64(large);
    double fraction;
    return read(fraction) && Next::Double(fraction);
  }

 protected:
  bool TooDeep() const { return depth_ > MaxDepth; }

 private:
  int depth_ = 0;
};

// A parsed text. Its strings lie in its own copy of the text.
class ParsedText : public Bounded<rapidjson::Document> {
 public:
  explicit ParsedText(std::string_view text) {
    text = WithoutMark(text);
    buffer_ = text;
    rapidjson::InsituStringStream stream(buffer_.data());
    rapidjson::Reader reader;
    auto parse = [&](rapidjson::Document&) {
      rapidjson::ParseResult result = reader.Parse<ParseFlags>(stream, *this);
      if (result.IsError()) {
        const char* reason = result.Code() != rapidjson::kParseErrorTermination ? GetParseError_En(result.Code())
                             : TooDeep()                                        ? "Nested too deeply."
                                                                                : "A number out of range.";
        Refuse(text, result.Offset(), reason);
      } else if (stream.Tell() < text.size()) {
        Refuse(text, stream.Tell(), "A zero byte.");
      }
      return !result.IsError();
    };
    Populate(parse);
  }
  const std::string& Problem() const { return problem_; }

 private:
  void Refuse(std::string_view text, size_t offset, const char* reason) {
    std::string_view before = text.substr(0, offset);
    size_t line = std::count(before.begin(), before.end(), '\n') + 1;
    size_t column = before.size() - (before.rfind('\n') + 1) + 1;
    problem_ = "line " + std::to_string(line) + ", column " + std::to_string(column) + ": " + reason;
  }

  std::string buffer_;
  std::string problem_;
};

template <class F>
std::string WriteText(bool pretty, F&& write) {
  rapidjson::StringBuffer buffer;
  if (pretty) {
    rapidjson::PrettyWriter<rapidjson::StringBuffer> writer(buffer);
    writer.SetIndent(' ', 2);
    write(writer);
  } else {
    rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
    write(writer);
  }
  return {buffer.GetString(), buffer.GetSize()};
}

template <class W>
void WriteString(W& writer, std::string_view text) {
  writer.String(text.data(), static_cast<rapidjson::SizeType>(text.size()));
}
template <class W>
void WriteKey(W& writer, std::string_view key) {
  writer.Key(key.data(), static_cast<rapidjson::SizeType>(key.size()));
}

// The library's own form of a fraction is not always the shortest.
template <class W, class N>
void WriteFraction(W& writer, N number) {
  if (!std::isfinite(number)) {
    writer.Null();
    return;
  }
  char text[32];
  auto end = std::to_chars(text, text + sizeof(text), number).ptr;
  writer.RawValue(text, end - text, rapidjson::kNumberType);
}

bool LeadsToObjects(const Type& type) {
  return type.kind == Kind::Reference || (type.item && type.item->kind == Kind::Reference);
}

bool IsZero(const Type& type, void* data) {
  switch (type.kind) {
    case Kind::Bool:
      return !*static_cast<bool*>(data);
    case Kind::Integer:
    case Kind::Enum:
      return GetInteger(ConstValueRef(type, data)) == 0;
    case Kind::String:
      return static_cast<std::string*>(data)->empty();
    case Kind::List:
      return type.list->count(data) == 0;
    case Kind::Map:
      return type.map->count(data) == 0;
    default:
      return false;
  }
}

template <class W>
class Writing {
 public:
  Writing(W& writer, const JsonOptions& options) : writer_(writer), options_(options) {}

  void Write(const Type& type, void* data) {
    if (++depth_ > MaxDepth) {
      Log::Warning("Left out of a JSON text, because it lies too deep: " + std::string(type.name));
      writer_.Null();
    } else {
      WriteAny(type, data);
    }
    --depth_;
  }

 private:
  void WriteAny(const Type& type, void* data) {
    switch (type.kind) {
      case Kind::Bool:
        writer_.Bool(*static_cast<bool*>(data));
        break;
      case Kind::Integer:
        WriteInteger(type, data);
        break;
      case Kind::Float:
        if (type.size == sizeof(float)) {
          WriteFraction(writer_, *static_cast<float*>(data));
        } else {
          WriteFraction(writer_, *static_cast<double*>(data));
        }
        break;
      case Kind::Enum:
        if (options_.writeEnumNames) {
          WriteString(writer_, GetText(ConstValueRef(type, data)));
        } else {
          WriteInteger(type, data);
        }
        break;
      case Kind::String:
        WriteString(writer_, *static_cast<std::string*>(data));
        break;
      case Kind::Named:
        WriteString(writer_, type.named->write(data));
        break;
      case Kind::Reference:
        writer_.Null();
        break;
      case Kind::Optional:
        if (void* item = type.optional->get(data)) {
          Write(*type.item, item);
        } else {
          writer_.Null();
        }
        break;
      case Kind::List:
        writer_.StartArray();
        ++elements_;
        for (size_t i = 0, count = type.list->count(data); i < count; ++i) Write(*type.item, type.list->at(data, i));
        --elements_;
        writer_.EndArray();
        break;
      case Kind::Map:
        writer_.StartObject();
        ++elements_;
        type.EachEntry(data, [&](const void* key, void* item) {
          if (type.key->kind == Kind::String) {
            WriteKey(writer_, *static_cast<const std::string*>(key));
          } else if (type.key->kind == Kind::Enum && !options_.writeEnumNames) {
            WriteKey(writer_, std::to_string(GetInteger(ConstValueRef(*type.key, key))));
          } else {
            WriteKey(writer_, GetText(ConstValueRef(*type.key, key)));
          }
          Write(*type.item, item);
        });
        --elements_;
        writer_.EndObject();
        break;
      case Kind::Record:
        writer_.StartObject();
        for (const Field& field : type.fields) {
          void* value = field.In(data);
          if (LeadsToObjects(*field.type)) continue;
          if (options_.skipZeros && elements_ > 0 && IsZero(*field.type, value)) continue;
          if (!options_.writeNulls && field.type->kind == Kind::Optional && !field.type->optional->get(value)) continue;
          WriteKey(writer_, field.name);
          Write(*field.type, value);
        }
        writer_.EndObject();
        break;
    }
  }

  void WriteInteger(const Type& type, void* data) {
    int64_t number = GetInteger(ConstValueRef(type, data));
    if (type.isSigned) {
      writer_.Int64(number);
    } else {
      writer_.Uint64(static_cast<uint64_t>(number));
    }
  }

  W& writer_;
  const JsonOptions& options_;
  int depth_ = 0, elements_ = 0;  // the latter: how many lists and maps it is in
};

class Filling {
 public:
  explicit Filling(const JsonOptions& options) : options_(options) {}
  std::string&& Problem() { return std::move(problem_); }

  // Where we are, kept on the stack, so that only a problem spells it out.
  struct Place {
    const Place* parent = nullptr;
    std::string_view name{};
    size_t index = 0;
  };

  bool Fill(const Type& type, void* data, const Node& node, const Place& place) {
    if (node.IsNull()) {
      if (!options_.ignoreNulls) Empty(type, data);
      return true;
    }
    switch (type.kind) {
      case Kind::Reference:
        return true;
      case Kind::Optional: {
        bool empty = !type.optional->get(data);
        bool fits = Fill(*type.item, type.optional->make(data), node, place);
        if (!fits && empty) type.optional->clear(data);
        return fits;
      }
      case Kind::List:
        if (!node.IsArray()) break;
        type.list->clear(data);
        for (size_t i = 0; i < node.Size(); ++i) {
          Fill(*type.item, type.list->append(data), node[static_cast<rapidjson::SizeType>(i)], {&place, {}, i});
        }
        return true;
      case Kind::Map:
        if (!node.IsObject()) break;
        type.map->clear(data);
        for (const auto& member : node.GetObject()) {
          Place here{&place, TextOf(member.name)};
          if (ValueRef item = AddEntry({type, data}, here.name)) {
            Fill(*type.item, item.data, member.value, here);
          } else {
            Report(here, "no key for this map");
          }
        }
        return true;
      case Kind::Record: {
        if (!node.IsObject()) break;
        size_t next = 0;
        for (const auto& member : node.GetObject()) {
          const Field* field = FindField(type, TextOf(member.name), next);
          if (field && !LeadsToObjects(*field->type))
            Fill(*field->type, field->In(data), member.value, {&place, field->name});
        }
        return true;
      }
      default:
        if (FillSingle({type, data}, node)) return true;
    }
    static constexpr const char* kinds[] = {"null", "false", "true", "an object", "an array", "a string", "a number"};
    Report(place, std::string(kinds[node.GetType()]) + " that is no " + std::string(type.name));
    return false;
  }

 private:
  static void Empty(const Type& type, void* data) {
    if (type.kind == Kind::Optional) type.optional->clear(data);
    if (type.kind == Kind::List) type.list->clear(data);
    if (type.kind == Kind::Map) type.map->clear(data);
    if (type.kind == Kind::String) static_cast<std::string*>(data)->clear();
  }

  static bool FillSingle(ValueRef value, const Node& node) {
    if (node.IsString()) return SetText(value, TextOf(node));
    if (node.IsObject() || node.IsArray()) return false;
    if (value.type->kind == Kind::String)
      return SetText(value, WriteText(false, [&](auto& writer) { node.Accept(writer); }));
    if (node.IsBool()) return SetNumber(value, int{node.GetBool()});
    if (node.IsInt64()) return SetNumber(value, int64_t{node.GetInt64()});
    if (node.IsUint64()) return SetNumber(value, uint64_t{node.GetUint64()});
    return SetNumber(value, node.GetDouble());
  }

  // Keys mostly come in the order of the fields, so the search begins behind the last one found.
  const Field* FindField(const Type& type, std::string_view key, size_t& next) const {
    auto search = [&](auto equal) -> const Field* {
      for (size_t i = 0, count = type.fields.size(); i < count; ++i) {
        size_t at = next + i < count ? next + i : next + i - count;
        if (!equal(type.fields[at].name)) continue;
        next = at + 1;
        return &type.fields[at];
      }
      return nullptr;
    };
    const Field* field = search([&](std::string_view name) { return name == key; });
    if (field || !options_.ignoreCase) return field;
    auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; };
    return search([&](std::string_view name) {
      return std::equal(name.begin(), name.end(), key.begin(), key.end(),
                        [&](char a, char b) { return lower(a) == lower(b); });
    });
  }

  void Report(const Place& place, std::string_view what) {
    if (!problem_.empty()) return;
    std::string path;
    for (const Place* at = &place; at->parent; at = at->parent) {
      std::string step = at->name.data() ? std::string(at->name) : "[" + std::to_string(at->index) + "]";
      path = step + (path.empty() || path[0] == '[' ? "" : ".") + path;
    }
    problem_ = (path.empty() ? "" : path + ": ") + std::string(what);
  }

  const JsonOptions& options_;
  std::string problem_;
};

Json FromNode(const Node& node) {
  if (node.IsBool()) return node.GetBool();
  if (node.IsInt64()) return int64_t{node.GetInt64()};
  if (node.IsUint64()) return uint64_t{node.GetUint64()};
  if (node.IsNumber()) return node.GetDouble();
  if (node.IsString()) return TextOf(node);
  if (node.IsArray()) {
    Json::Array items;
    items.reserve(node.Size());
    for (const Node& item : node.GetArray()) items.push_back(FromNode(item));
    return items;
  }
  if (node.IsObject()) {
    Json::Object members;
    members.reserve(node.MemberCount());
    for (const auto& member : node.GetObject())
      members.push_back({std::string(TextOf(member.name)), FromNode(member.value)});
    return members;
  }
  return {};
}

}  // namespace

std::string ToJson(ConstValueRef value, const JsonOptions& options) {
  if (!value) return "null";
  return WriteText(options.pretty, [&]<class W>(W& writer) {
    Writing<W>(writer, options).Write(*value.type, const_cast<void*>(value.data));
  });
}

JsonResult FromJson(ValueRef value, std::string_view text, const JsonOptions& options) {
  ParsedText parsed(text);
  if (!parsed.Problem().empty()) return {false, parsed.Problem()};
  if (!value) return {true, "no value to read into"};
  Filling filling(options);
  filling.Fill(*value.type, value.data, parsed, {});
  return {true, filling.Problem()};
}

bool IsJsonObject(std::string_view text) {
  std::string copy(WithoutMark(text));
  const bool begins = copy[std::min(copy.find_first_not_of(" \t\r\n"), copy.size())] == '{';
  rapidjson::InsituStringStream stream(copy.data());
  Bounded<rapidjson::BaseReaderHandler<>> nothing;
  return begins && rapidjson::Reader().Parse<ParseFlags>(stream, nothing) && stream.Tell() == copy.size();
}

Json::Json(Array items) : value_(std::move(items)) {}
Json::Json(Object members) : value_(std::move(members)) {}

Json Json::Parse(std::string_view text, std::string* problem) {
  ParsedText parsed(text);
  if (problem) *problem = parsed.Problem();
  return parsed.Problem().empty() ? FromNode(parsed) : Json();
}

std::string Json::Text(bool pretty) const {
  return WriteText(pretty, [&](auto& writer) {
    auto write = [&](const Json& json, auto& self) -> void {
      if (auto* flag = std::get_if<bool>(&json.value_)) {
        writer.Bool(*flag);
      } else if (auto* number = std::get_if<int64_t>(&json.value_)) {
        writer.Int64(*number);
      } else if (auto* large = std::get_if<uint64_t>(&json.value_)) {
        writer.Uint64(*large);
      } else if (auto* fraction = std::get_if<double>(&json.value_)) {
        WriteFraction(writer, *fraction);
      } else if (auto* text = std::get_if<std::string>(&json.value_)) {
        WriteString(writer, *text);
      } else if (json.IsArray()) {
        writer.StartArray();
        for (const Json& item : json.Items()) self(item, self);
        writer.EndArray();
      } else if (json.IsObject()) {
        writer.StartObject();
        for (const Member& member : json.Members()) {
          WriteKey(writer, member.key);
          self(member.value, self);
        }
        writer.EndObject();
      } else {
        writer.Null();
      }
    };
    write(*this, write);
  });
}

bool Json::IsNumber() const { return value_.index() >= 2 && value_.index() <= 4; }

bool Json::AsBool(bool otherwise) const {
  auto* flag = std::get_if<bool>(&value_);
  return flag ? *flag : otherwise;
}

template <class N>
static N NumberOr(const auto& value, N otherwise) {
  N number = otherwise;
  std::visit(
      [&]<class T>(const T& held) {
        if constexpr (std::is_arithmetic_v<T> && !std::is_same_v<T, bool>) SetNumber(number, held);
      },
      value);
  return number;
}
int64_t Json::AsInt(int64_t otherwise) const { return NumberOr(value_, otherwise); }
uint64_t Json::AsUnsigned(uint64_t otherwise) const { return NumberOr(value_, otherwise); }
double Json::AsDouble(double otherwise) const { return NumberOr(value_, otherwise); }

std::string Json::AsString(std::string_view otherwise) const {
  auto* text = std::get_if<std::string>(&value_);
  return text ? *text : std::string(otherwise);
}

const Json::Array& Json::Items() const {
  static const Array none;
  auto* items = std::get_if<Array>(&value_);
  return items ? *items : none;
}
const Json::Object& Json::Members() const {
  static const Object none;
  auto* members = std::get_if<Object>(&value_);
  return members ? *members : none;
}

const Json& Json::operator[](size_t index) const {
  static const Json none;
  return index < Items().size() ? Items()[index] : none;
}
const Json& Json::operator[](std::string_view key) const {
  static const Json none;
  for (const Member& member : Members()) {
    if (member.key == key) return member.value;
  }
  return none;
}
bool Json::Has(std::string_view key) const {
  return std::any_of(Members().begin(), Members().end(), [&](const Member& member) { return member.key == key; });
}

Json& Json::Set(std::string_view key, Json value) {
  if (!IsObject()) value_ = Object();
  Object& members = std::get<Object>(value_);
  auto member = std::find_if(members.begin(), members.end(), [&](const Member& m) { return m.key == key; });
  if (member != members.end()) {
    member->value = std::move(value);
  } else {
    members.push_back({std::string(key), std::move(value)});
  }
  return *this;
}
Json& Json::Add(Json item) {
  if (!IsArray()) value_ = Array();
  std::get<Array>(value_).push_back(std::move(item));
  return *this;
}

}  // namespace engine
