#pragma once
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

namespace engine {

class FontFace;

// Lettering. Characters that it lacks come from its fallbacks, in their order.
class Font {
 public:
  // Without a file for bold letters, the normal ones are thickened. A missing file costs a log line.
  static std::shared_ptr<const Font> Load(const std::filesystem::path& regular, const std::filesystem::path& bold = {},
                                          std::vector<std::shared_ptr<const Font>> fallbacks = {});

  // The face that draws this character; none if no font can be read.
  const FontFace* FaceFor(char32_t character, bool bold) const;
  const FontFace* MainFace(bool bold = false) const;
  const std::string& Name() const { return name_; }  // its file's, without the extension
  bool HasBold() const { return bold_ != nullptr; }

 private:
  std::string name_;
  std::shared_ptr<FontFace> regular_, bold_;
  std::vector<std::shared_ptr<const Font>> fallbacks_;
};
using FontPtr = std::shared_ptr<const Font>;

}  // namespace engine
