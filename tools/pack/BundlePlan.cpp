#include "tools/pack/BundlePlan.h"

#include <algorithm>
#include <filesystem>
#include <optional>
#include <set>

#include "engine/types/Json.h"

namespace larkmoor {
namespace {

using namespace engine;

bool HasEnding(const std::string& file, const std::set<std::string>& endings) {
  return endings.contains(std::filesystem::path(file).extension());
}

// Not what the build has made something else of, and not the operator's files.
bool IsForPlayers(const std::string& file) {
  return !file.starts_with("art/") && !file.starts_with("server/") &&
         !HasEnding(file, {".art", ".svg", ".sound", ".d"});
}

// "ui/Room/Room2" takes ui/Room/Room2.ui and all of ui/Room/Room2/, but not ui/Room/Room20.ui.
bool Fits(const std::string& file, const std::string& path) {
  return file.starts_with(path) && file.size() > path.size() &&
         !std::isalnum(static_cast<unsigned char>(file[path.size()]));
}

// The number that makes the pattern fit the file.
std::optional<int> NumberIn(const std::string& file, const std::string& pattern) {
  const size_t place = pattern.find("{0}");
  if (place >= file.size()) return {};
  const int number = std::atoi(file.c_str() + place);
  return Fits(file, BundlePrototype::Fill(pattern, number)) ? std::optional(number) : std::nullopt;
}

// Finds what only one room, map or world uses.
class Owners {
 public:
  Owners(const AssetConfigController& settings, const ContentFiles& content, const std::vector<std::string>& files) {
    for (const std::string& file : files) {
      if (file.starts_with("texts/") || !HasEnding(file, {".ui", ".json", ".clip", ".figure", ".particles"})) continue;
      std::string owner;
      for (const BundleGroup& group : settings.Groups) {
        if (!group.Each) continue;
        const auto own = NumberIn(file, group.Each->Templates);
        const auto number = own ? own : NumberIn(file, group.Each->Tables);
        if (number) owner = BundlePrototype::Fill(group.Each->Bundle, *number);
        if (!own) continue;
        ofFile_[file] = owner;
        bundles[owner] = {group.GroupName, std::ranges::count(group.Each->InInitialPacket, *own) > 0};
      }
      ReadWords(content.Read(file).value_or(""), owner);
    }
    for (const BundleGroup& group : settings.Groups) {
      if (group.Each && group.Each->Music) ReadMusic(*group.Each, content);
    }
  }

  std::string Of(const std::string& file) const {  // empty: it is everybody's
    if (const auto known = ofFile_.find(file); known != ofFile_.end()) return known->second;
    if (!file.starts_with("atlas/")) return {};
    const std::string name = file.substr(file.rfind('/') + 1);
    const auto users = atlasUsers_.find(name.substr(0, name.find_first_of(".-")));  // "sea-2.png" is a page of "sea"
    return users != atlasUsers_.end() && users->second.size() == 1 ? *users->second.begin() : "";
  }

  std::map<std::string, PlannedBundle> bundles;

 private:
  // A word before a slash may be an atlas: "sea/desk0".
  void ReadWords(const std::string& text, const std::string& owner) {
    std::string word;
    for (const char letter : text) {
      if (std::isalnum(static_cast<unsigned char>(letter)) || letter == '_') {
        word += letter;
        continue;
      }
      if (letter == '/') atlasUsers_[word].insert(owner);
      ++mentions_[std::exchange(word, {})];
    }
  }

  void ReadMusic(const BundlePrototype& each, const ContentFiles& content) {
    const MusicColumn& music = *each.Music;
    const Json file = Json::Parse(content.Read(music.File).value_or(""));
    for (const Json& row : (music.Table.empty() ? file : file[music.Table]).Items()) {
      const std::string name = row[music.Column].AsString();
      if (mentions_[name] == 1)
        ofFile_["sounds/" + name + ".ogg"] = BundlePrototype::Fill(each.Bundle, int(row[music.Id].AsInt()));
    }
  }

  std::map<std::string, std::string> ofFile_;
  std::map<std::string, std::set<std::string>> atlasUsers_;
  std::map<std::string, int> mentions_;
};

std::string_view AtlasSizeOf(const std::string& file) {
  if (!file.starts_with("atlas/")) return {};
  return file.starts_with("atlas/sd/") ? AtlasBundle::Small : AtlasBundle::Large;
}

std::map<std::string, PlannedBundle> WithAtlasesApart(const std::map<std::string, PlannedBundle>& bundles) {
  std::map<std::string, PlannedBundle> apart;
  for (const auto& [name, bundle] : bundles) {
    if (bundle.files.empty()) throw std::runtime_error("bundles.json: there are no files for " + name);
    for (const std::string& file : bundle.files) {
      PlannedBundle& part = apart[name + std::string(AtlasSizeOf(file))];
      part.group = bundle.group;
      part.InInitialPacket = bundle.InInitialPacket;
      part.files.push_back(file);
    }
  }
  return apart;
}

}  // namespace

std::map<std::string, PlannedBundle> PlanBundles(const AssetConfigController& settings, const ContentFiles& content) {
  std::vector<std::string> files = content.List("");
  std::erase_if(files, std::not_fn(IsForPlayers));
  const Owners owners(settings, content, files);
  auto bundles = owners.bundles;
  for (const BundleGroup& group : settings.Groups) {
    for (const std::string& path : group.Paths) bundles[path] = {group.GroupName};
  }
  for (const std::string& file : files) {
    std::string name = owners.Of(file);
    if (!bundles.contains(name)) {
      for (const auto& [path, bundle] : bundles) {  // sorted, so a longer one comes later
        if (Fits(file, path)) name = path;
      }
    }
    if (!bundles.contains(name)) throw std::runtime_error("bundles.json names no bundle for " + file);
    bundles[name].files.push_back(file);
  }
  return WithAtlasesApart(bundles);
}

}  // namespace larkmoor
