/*
 * Reads particle effects from text. LoadAsset fetches the file, Parse makes an emitter of each
 * node, and Set writes its fields through the record's type information; the TypeShape functions
 * give spans and lists their text form. Set reports trouble by throwing: Parse turns that into a
 * log line and a null effect, while Change lets it through to its caller.
 */
#include "engine/animation/ParticleEffect.h"

#include "engine/assets/ContentFiles.h"
#include "engine/assets/TemplateText.h"
#include "engine/core/Log.h"
#include "engine/types/Values.h"

namespace engine {
namespace {

template <class F>
void EachPart(std::string_view list, F&& visit) {
  // Visits once more than there are commas, so an empty list still gives one empty part; ReadSteps
  // tests for that beforehand.
  for (size_t comma = 0; comma != list.npos; list.remove_prefix(comma == list.npos ? 0 : comma + 1))
    visit(list.substr(0, comma = list.find(',')));
}

template <class T>
std::string WriteSteps(const OverLife<T>& steps) {
  std::string text;
  for (const T& value : steps.values) text += (text.empty() ? "" : ",") + GetText(value);
  return text;
}

template <class T>
bool ReadSteps(OverLife<T>& steps, std::string_view text) {
  // Filled on the side, so steps keeps its old values if a part can't be read. An empty text is
  // fine and gives no values.
  OverLife<T> read;
  bool fine = true;
  if (!text.empty()) EachPart(text, [&](std::string_view part) { fine &= SetText(read.values.emplace_back(), part); });
  if (fine) steps = std::move(read);
  return fine;
}

void Set(Emitter& emitter, const std::string& name, const std::string& text) {
  // sprites is not declared as a FIELD, so it is read by hand; paths that give no sprite are left
  // out.
  if (name == "sprite") {
    emitter.sprites.clear();
    EachPart(text, [&](std::string_view path) {
      if (auto sprite = Assets::Get<Sprite>(path)) emitter.sprites.push_back(std::move(sprite));
    });
    return;
  }
  const Field* field = TypeOf<Emitter>().FindField(name);
  if (!field) throw std::runtime_error("particles have no '" + name + "'");
  if (!SetText({*field->type, field->In(&emitter)}, text))
    throw std::runtime_error("'" + name + "' can't be '" + text + "'");
}

}  // namespace

std::string TypeShape<Span>::Write(const Span& value) {
  return value.low == value.high ? GetText(value.low) : GetText(value.low) + ".." + GetText(value.high);
}
bool TypeShape<Span>::Read(Span& value, std::string_view text) {
  // Without dots both ends read the whole text, so "3" becomes 3 to 3. In "0.8..1.2" the dots are
  // found at 3, which leaves "0.8" and "1.2".
  const size_t dots = text.find("..");
  Span read;
  if (!SetText(read.low, text.substr(0, dots))) return false;
  if (!SetText(read.high, dots == text.npos ? text : text.substr(dots + 2))) return false;
  value = read;
  return true;
}

std::string TypeShape<OverLife<float>>::Write(const OverLife<float>& value) { return WriteSteps(value); }
bool TypeShape<OverLife<float>>::Read(OverLife<float>& value, std::string_view text) { return ReadSteps(value, text); }
std::string TypeShape<OverLife<Color>>::Write(const OverLife<Color>& value) { return WriteSteps(value); }
bool TypeShape<OverLife<Color>>::Read(OverLife<Color>& value, std::string_view text) { return ReadSteps(value, text); }

ParticleEffectPtr ParticleEffect::Parse(std::string name, std::string_view text) {
  auto effect = std::make_shared<ParticleEffect>();
  effect->name = std::move(name);
  std::string problem;
  int line = 0;
  if (const auto parsed = TemplateText::Parse(text, problem)) {
    try {
      for (const auto& node : parsed->nodes) {
        line = node.line;
        Emitter& emitter = effect->emitters.emplace_back();
        emitter.name = node.name;
        for (const auto& [field, value] : node.fields) Set(emitter, field, value);
      }
      return effect;
    } catch (const std::runtime_error& failure) {
      // One field that can't be read gives up the whole effect; the line is that of its node.
      problem = "line " + std::to_string(line) + ": " + failure.what();
    }
  }
  Log::Warning("particles " + effect->name + ", " + problem);
  return nullptr;
}

void ParticleEffect::Change(Emitter& emitter, std::string_view settings) {
  std::string problem;
  // The word in front takes the place of a node's name and isn't used further. Fields that
  // settings leaves out keep their values, and those ahead of a bad one are already changed when
  // it throws.
  const auto parsed = TemplateText::Parse("Emitter " + std::string(settings), problem);
  if (!parsed) throw std::runtime_error(problem);
  for (const auto& [field, value] : parsed->nodes.front().fields) Set(emitter, field, value);
}

template <>
ParticleEffectPtr LoadAsset<ParticleEffect>(const std::string& path) {
  if (const auto text = ContentFiles::Shared().Read("particles/" + path + ".particles"))
    return ParticleEffect::Parse(path, *text);
  Log::Warning("there are no particles '" + path + "'");
  return nullptr;
}

}  // namespace engine
