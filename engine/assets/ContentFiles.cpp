/*
 * Finds and reads content in an ordered list of roots, each a folder or a memory-mapped bundle. A
 * root's Find turns the path asked for into the spelling used there, and that spelling is what its
 * Read expects. A folder asks the disk each time; a bundle checks its index when it is opened and
 * a file's checksum when that file is read. WriteBundle produces what Bundle::ReadIndex takes in,
 * so these two and the structs Header and Entry have to change together.
 */
#include "engine/assets/ContentFiles.h"

#include <dirent.h>
#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zlib.h>

#include "engine/core/Log.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/SafePath.h"
#include "engine/types/Json.h"

namespace fs = std::filesystem;

namespace engine {
namespace {

// Changes ASCII letters only, byte for byte, so the length stays the same. NamesInAnyCase relies
// on that when it compares sizes first.
std::string Lower(std::string_view text) {
  std::string lower(text);
  for (char& c : lower) {
    if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
  }
  return lower;
}

// A bundle: the magic, the size and checksum of the index, the index, then the files' bytes in the order of the index.
// An index entry: an Entry as it lies in memory, then the path. A file is deflated if it is packed smaller than it is.
constexpr std::string_view Magic = "LARKPAK1";
// Written and read as raw memory: the order and width of the fields are the file format.
struct Header {
  char magic[8];
  uint32_t indexSize, indexChecksum;
};
struct Entry {
  uint32_t size, packedSize, checksum, pathLength;
};
static_assert(std::endian::native == std::endian::little, "bundles are little-endian");

// crc32_z takes a size_t, so long inputs need no splitting as they would with crc32.
uint32_t Checksum(std::string_view bytes) {
  return uint32_t(crc32_z(0, reinterpret_cast<const Bytef*>(bytes.data()), bytes.size()));
}

template <class T>
void Append(std::string& bytes, const T& value) {
  bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
}

// Copies with memcpy because an entry follows a path of any length and so may lie unaligned. If
// too few bytes are left, `bytes` stays as it was.
template <class T>
bool Take(std::string_view& bytes, T& value) {
  if (bytes.size() < sizeof value) return false;
  std::memcpy(&value, bytes.data(), sizeof value);
  bytes.remove_prefix(sizeof value);
  return true;
}

// Whoever hands out bundles may slip: a comma too many, or a table without rows, mustn't take away what there was.
bool CanReplace(const Json& older, const Json& newer) {
  // Compares the top value and its direct members, no deeper. An older {"rows":[1,2]} isn't
  // replaced by {"rows":[]}, but it is by {"rows":[3]}.
  const auto emptied = [](const Json& before, const Json& now) {
    return (now.Items().empty() && !before.Items().empty()) || (now.Members().empty() && !before.Members().empty());
  };
  return !emptied(older, newer) && std::ranges::none_of(older.Members(), [&](const Json::Member& member) {
    return emptied(member.value, newer[member.key]);
  });
}

// Maps a whole file for reading, for as long as this object lives; views into Bytes() end with it.
// A file that is empty, or can't be opened or mapped, shows as empty Bytes().
class MappedFile {
 public:
  explicit MappedFile(const fs::path& file) {
    const int descriptor = open(file.c_str(), O_RDONLY | O_CLOEXEC);
    if (descriptor < 0) return;
    struct stat about;
    if (fstat(descriptor, &about) == 0 && about.st_size > 0) {
      void* start = mmap(nullptr, about.st_size, PROT_READ, MAP_PRIVATE, descriptor, 0);
      if (start != MAP_FAILED) bytes_ = {static_cast<char*>(start), size_t(about.st_size)};
    }
    // The mapping outlives the descriptor.
    close(descriptor);
  }
  ~MappedFile() {
    if (!bytes_.empty()) munmap(const_cast<char*>(bytes_.data()), bytes_.size());
  }
  // A copy would unmap the same bytes a second time.
  MappedFile(const MappedFile&) = delete;
  std::string_view Bytes() const { return bytes_; }

 private:
  std::string_view bytes_;
};

}  // namespace

class ContentFiles::Root {
 public:
  explicit Root(fs::path place) : place(std::move(place)) {}
  virtual ~Root() = default;
  virtual std::optional<std::string> Find(const std::string& path) const = 0;  // how this root writes the path
  virtual std::optional<std::string> Read(const std::string& found) const = 0;
  virtual void List(const std::string& lowerPrefix, std::vector<std::string>& paths) const = 0;

  // Tells the roots apart: adding a root with an equal place replaces the old one.
  const fs::path place;
};

// Looks at the disk each time: files may come and change while the game runs.
class ContentFiles::Folder : public Root {
 public:
  using Root::Root;

  // The exact spelling costs one look at the disk; folders are listed only if that fails.
  // is_regular_file follows links, so what was found still has to pass PathInside.
  std::optional<std::string> Find(const std::string& path) const override {
    std::error_code ignored;
    auto found = fs::is_regular_file(place / path, ignored) ? path : FindInAnyCase("", Lower(path));
    if (found.empty() || !PathInside(place, found)) return {};
    return found;
  }

  std::optional<std::string> Read(const std::string& found) const override { return AtomicFile::Read(place / found); }

  void List(const std::string& lowerPrefix, std::vector<std::string>& paths) const override {
    ListFolder("", lowerPrefix, paths);
  }

 private:
  static std::vector<fs::directory_entry> Entries(const fs::path& folder) {
    std::error_code ignored;
    std::vector<fs::directory_entry> entries;
    for (const auto& entry : fs::directory_iterator(folder, ignored)) entries.push_back(entry);
    std::sort(entries.begin(), entries.end(),
              [](const auto& a, const auto& b) { return a.path().native() < b.path().native(); });
    return entries;
  }

  // Most content lies in one root of several, so missing a file has to be cheap: no entry becomes a path here.
  static std::set<std::string> NamesInAnyCase(const fs::path& folder, std::string_view lowerName) {
    // Sorted, so the choice between names that differ only in case doesn't depend on the order on
    // the disk: "Ui" is tried before "ui".
    std::set<std::string> names;
    const std::unique_ptr<DIR, int (*)(DIR*)> listing(opendir(folder.c_str()), closedir);
    while (const dirent* entry = listing ? readdir(listing.get()) : nullptr) {
      const std::string_view name = entry->d_name;
      if (name.size() == lowerName.size() && Lower(name) == lowerName) names.emplace(name);
    }
    return names;
  }

  // Takes one name off the path per call; `above` is the real spelling so far, empty or ending in
  // a slash. For "ui/common/a.ui" it may find the folder "UI" and go on with "UI/" and
  // "common/a.ui". If that folder leads nowhere, the next name that differs only in case gets its
  // turn.
  std::string FindInAnyCase(const std::string& above, std::string_view lowerPath) const {
    const size_t slash = lowerPath.find('/');
    std::error_code ignored;
    for (const std::string& name : NamesInAnyCase(place / above, lowerPath.substr(0, slash))) {
      if (slash == lowerPath.npos) {
        if (fs::is_regular_file(place / above / name, ignored)) return above + name;
      } else if (auto found = FindInAnyCase(above + name + "/", lowerPath.substr(slash + 1)); !found.empty()) {
        return found;
      }
    }
    return {};
  }

  void ListFolder(const std::string& above, const std::string& lowerPrefix, std::vector<std::string>& paths) const {
    std::error_code ignored;
    for (const auto& entry : Entries(place / above)) {
      const std::string path = above + entry.path().filename().string(), lower = Lower(path);
      // Linked folders aren't entered, so a link to a folder further up can't send this round in
      // circles. A linked file is listed if PathInside accepts it.
      const bool link = entry.is_symlink(ignored);
      if (entry.is_directory(ignored) && !link) {
        // Enters a folder if all below it matches, or if the prefix leads further down. With the
        // prefix "ui/co", "ui/" is entered since the prefix starts with it, and "ui/common/" since
        // it starts with the prefix; "clips/" is passed over.
        const std::string below = lower + "/";
        if (below.starts_with(lowerPrefix) || lowerPrefix.starts_with(below))
          ListFolder(path + "/", lowerPrefix, paths);
      } else if (entry.is_regular_file(ignored) && lower.starts_with(lowerPrefix) &&
                 (!link || PathInside(place, path))) {
        paths.push_back(path);
      }
    }
  }
};

// Bundles are only ever replaced whole, so the mapped bytes stay good while the file gets a successor.
class ContentFiles::Bundle : public Root {
 public:
  // ReadIndex runs in the body because the maps it fills are constructed after file_. Open looks
  // at `sound` and drops a bundle without it.
  explicit Bundle(const fs::path& file) : Root(file), file_(file) { sound = ReadIndex(); }

  std::optional<std::string> Find(const std::string& path) const override {
    if (files_.contains(path)) return path;
    const auto found = anyCase_.find(Lower(path));
    if (found == anyCase_.end()) return {};
    return found->second;
  }

  // `found` has to come from Find, since at() throws for an unknown path. Equal sizes mean that
  // the file is stored as it is; otherwise it has to be inflated.
  std::optional<std::string> Read(const std::string& found) const override {
    const File& file = files_.at(found);
    std::string bytes(file.packed);
    if (file.size != bytes.size()) {
      bytes.resize(file.size);
      uLongf length = file.size;
      const int state = uncompress(reinterpret_cast<Bytef*>(bytes.data()), &length,
                                   reinterpret_cast<const Bytef*>(file.packed.data()), file.packed.size());
      // A deflated file's size is above its packed size and so above zero, which makes the cleared
      // bytes fail the size test below.
      if (state != Z_OK) bytes.clear();
    }
    if (bytes.size() == file.size && Checksum(bytes) == file.checksum) return bytes;
    Log::Warning(place.string() + " is damaged at " + found);
    return {};
  }

  void List(const std::string& lowerPrefix, std::vector<std::string>& paths) const override {
    for (const auto& [path, file] : files_) {
      if (Lower(path).starts_with(lowerPrefix)) paths.push_back(path);
    }
  }

  bool sound = false;

 private:
  struct File {
    // Points into the mapping of file_, so nothing is copied until the file is read.
    std::string_view packed;
    uint32_t size, checksum;
  };

  // Walks the index and the data side by side. No offsets are stored: each entry takes its
  // packedSize bytes off the front of `rest`, so the order alone ties a path to its bytes. On
  // false, the maps may be partly filled.
  bool ReadIndex() {
    std::string_view rest = file_.Bytes();
    Header header;
    if (!Take(rest, header) || std::string_view(header.magic, 8) != Magic || header.indexSize > rest.size())
      return false;
    std::string_view index = rest.substr(0, header.indexSize);
    if (Checksum(index) != header.indexChecksum) return false;
    rest.remove_prefix(header.indexSize);
    while (!index.empty()) {
      Entry entry;
      // Lengths are held against what is left before anything is cut off. Ten packed bytes may
      // claim to hold up to 11351, as 11351 / 1032 is 10; a claim of 11352 gives 11 and is
      // refused.
      if (!Take(index, entry) || entry.pathLength > index.size() || entry.packedSize > rest.size()) return false;
      // Nothing deflates by more than this: a larger size is a trap for the memory.
      if (entry.size < entry.packedSize || entry.size / 1032 > entry.packedSize) return false;
      const std::string path(index.substr(0, entry.pathLength));
      if (!IsPlainPath(path)) {
        Log::Warning(place.string() + " holds a path that leads out of it: " + path);
        return false;
      }
      files_[path] = {rest.substr(0, entry.packedSize), entry.size, entry.checksum};
      // Of paths that differ only in case, the first in the index answers for the other spellings.
      anyCase_.emplace(Lower(path), path);
      index.remove_prefix(entry.pathLength);
      rest.remove_prefix(entry.packedSize);
    }
    // Data that no entry claims means damage too.
    return rest.empty();
  }

  MappedFile file_;
  std::map<std::string, File> files_;
  std::unordered_map<std::string, std::string> anyCase_;
};

ContentFiles::ContentFiles() = default;
ContentFiles::~ContentFiles() = default;

ContentFiles& ContentFiles::Shared() {
  static ContentFiles shared;
  return shared;
}

// What isn't a folder is tried as a bundle. A missing file maps to no bytes, so it has no header
// and ends in the same warning as a damaged one.
std::unique_ptr<ContentFiles::Root> ContentFiles::Open(const fs::path& folderOrBundle) {
  std::error_code ignored;
  if (fs::is_directory(folderOrBundle, ignored)) return std::make_unique<Folder>(folderOrBundle);
  auto bundle = std::make_unique<Bundle>(folderOrBundle);
  if (bundle->sound) return bundle;
  Log::Warning("no content in " + folderOrBundle.string() + ": it is missing or damaged");
  return nullptr;
}

// Opens the new root before it touches the list, so a failure leaves an older root of the same
// place in service.
bool ContentFiles::AddRoot(const fs::path& folderOrBundle) {
  auto root = Open(folderOrBundle);
  if (!root) return false;
  for (auto& old : roots_) {
    if (old->place != folderOrBundle) continue;
    old = std::move(root);
    return true;
  }
  roots_.push_back(std::move(root));
  return true;
}

bool ContentFiles::AddRootInFront(const fs::path& folderOrBundle) {
  auto root = Open(folderOrBundle);
  if (!root) return false;
  // Removed first, so that a root added again moves to the front instead of being there twice.
  std::erase_if(roots_, [&](const auto& old) { return old->place == folderOrBundle; });
  roots_.insert(roots_.begin(), std::move(root));
  return true;
}

// Whether `accept` takes what one of the roots has at this path, the first root first.
template <class Accept>
bool ContentFiles::Find(std::string_view path, Accept accept) const {
  if (!IsPlainPath(path)) {
    Log::Warning("refused the content path \"" + std::string(path) + "\": it is absolute or has \"..\" or empty names");
    return false;
  }
  // If `accept` returns false, the search goes on in the next root. Read uses this to get past
  // damaged files and to compare JSON.
  return std::any_of(roots_.begin(), roots_.end(), [&](const auto& root) {
    const auto found = root->Find(std::string(path));
    return found && accept(*root, *found);
  });
}

// For a path that doesn't end in .json, the first root that can read its file ends the search.
// JSON from a bundle is also held against the versions in later roots, until a folder has been
// asked. If the first bundle has {"rows":[]} and the second {"rows":[1]}, CanReplace refuses the
// first and the second is returned.
std::optional<std::string> ContentFiles::Read(std::string_view path) const {
  std::optional<std::string> bytes;
  Find(path, [&](const Root& root, const std::string& found) {
    auto older = root.Read(found);
    if (bytes && older && !CanReplace(Json::Parse(*older), Json::Parse(*bytes))) {
      Log::Warning("an older " + std::string(path) + " serves: the newer one is broken, or lacks something");
      bytes.reset();
    }
    if (!bytes) bytes = std::move(older);
    return bytes && (!path.ends_with(".json") || dynamic_cast<const Folder*>(&root));
  });
  return bytes;
}

// Finding the path is enough. No bytes are read or checked, so Read may still return none.
bool ContentFiles::Exists(std::string_view path) const {
  return Find(path, [](const Root&, const std::string&) { return true; });
}

std::vector<std::string> ContentFiles::List(std::string_view prefix) const {
  std::map<std::string, std::string> byLower;
  std::vector<std::string> paths;
  for (const auto& root : roots_) root->List(Lower(prefix), paths);
  // The roots were listed in order and emplace keeps the first entry: with "ui/A.ui" in the first
  // root and "ui/a.ui" in the second, only "ui/A.ui" remains.
  for (auto& path : paths) byLower.emplace(Lower(path), std::move(path));
  paths.clear();
  for (auto& [lower, path] : byLower) paths.push_back(std::move(path));
  return paths;
}

bool ContentFiles::WriteBundle(std::vector<std::string> paths, const fs::path& bundle) const {
  // The order of the caller's list mustn't show in the bundle.
  std::sort(paths.begin(), paths.end());
  std::string index, data;
  for (const std::string& path : paths) {
    const auto bytes = Read(path);
    // An Entry has 32 bits for a size.
    if (!bytes || bytes->size() > std::numeric_limits<uint32_t>::max()) {
      Log::Error("can't pack " + path);
      return false;
    }
    uLongf length = compressBound(bytes->size());
    std::string packed(length, '\0');
    compress2(reinterpret_cast<Bytef*>(packed.data()), &length, reinterpret_cast<const Bytef*>(bytes->data()),
              bytes->size(), Z_BEST_COMPRESSION);
    packed.resize(length);
    // Of 1000 bytes, 900 packed ones stay packed, while 901 are dropped for the original. Below
    // ten bytes the limit is 0, so the original is kept. Packed data is thus smaller or the very
    // same, which ReadIndex demands and Read uses to tell the two apart.
    if (packed.size() > bytes->size() / 10 * 9) packed = *bytes;  // pictures and sounds are packed already
    // The checksum is that of the unpacked bytes, since Read checks after inflating.
    Append(index, Entry{uint32_t(bytes->size()), uint32_t(packed.size()), Checksum(*bytes), uint32_t(path.size())});
    index += path;
    data += packed;
  }
  Header header{{}, uint32_t(index.size()), Checksum(index)};
  Magic.copy(header.magic, Magic.size());
  std::string file;
  Append(file, header);
  std::error_code failure = AtomicFile::Write(bundle, file + index + data);
  if (!failure) fs::permissions(bundle, fs::perms(0644), failure);
  if (failure) Log::Error("can't write " + bundle.string() + ": " + failure.message());
  return !failure;
}

}  // namespace engine
