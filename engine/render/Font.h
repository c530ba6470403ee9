#pragma once
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"

namespace engine {

class FontFace;

// Lettering. Characters that it lacks come from its fallbacks, in their order.
class Font {
 public:
  // Without a file for bold letters, the normal ones are thickened. Files are read when they are first needed:
  // most players never see a Chinese character. A missing one costs a log line.
  static std::shared_ptr<const Font> Load(const std::filesystem::path& regular, const std::filesystem::path& bold = {},
                                          std::vector<std::shared_ptr<const Font>> fallbacks = {});

  // The face that draws this character; none if no font can be read.
  const FontFace* FaceFor(char32_t character, bool bold) const;
  const FontFace* MainFace(bool bold = false) const;
  const std::string& Name() const { return name_; }  // its file's, without the extension
  bool HasBold() const { return OwnFace(true) != OwnFace(false); }

 private:
  const FontFace* OwnFace(bool bold) const;

  std::string name_;
  std::filesystem::path regularFile_, boldFile_;
  mutable std::shared_ptr<FontFace> regular_, bold_;
  mutable bool opened_ = false;
  std::vector<std::shared_ptr<const Font>> fallbacks_;
};
using FontPtr = std::shared_ptr<const Font>;
template <>
FontPtr LoadAsset<Font>(const std::string& name);

}  // namespace engine
