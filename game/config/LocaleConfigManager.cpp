/*
 * Finds the text for a key in a language and fills in the other texts that it mentions.
 * GetLocalString looks the key up with Find, which loads a language through TextsOf on first use,
 * and then Expand replaces each "%{KEY}". Texts added by events lie over the remote ones, and
 * those over the shipped files. The rest of the game gets here through the two hooks of
 * LocalizationManager at the end.
 */
#include "game/config/LocaleConfigManager.h"

#include <algorithm>

#include "engine/assets/ContentFiles.h"
#include "engine/core/Log.h"
#include "engine/types/Json.h"
#include "game/config/remote/RemoteFiles.h"
#include "game/core/LocalizationManager.h"

namespace larkmoor {
using namespace engine;

namespace {

constexpr std::string_view Folder = "texts/", English = "en";

// "texts/en/shop.json" and "texts/en.json" are English.
std::string LocaleOf(const std::string& file) {
  // The code ends at the first slash or dot after the folder: in "texts/en/shop.json" that is at
  // 8, so 2 characters from 6 on give "en".
  return file.substr(Folder.size(), file.find_first_of("/.", Folder.size()) - Folder.size());
}

// One row of a remote text file, which is a list of rows and not an object of keys like the
// shipped files.
struct LocaleItemConfig {
  RECORD(LocaleItemConfig)
  FIELD(Key, std::string);
  FIELD(Value, std::string);
};

// They lie over the shipped texts, so no key can go missing. None, if any of them is no good.
std::vector<LocaleItemConfig> RemoteRows(const std::string& key) {
  const std::string text = RemoteFiles::TextOf(key);
  std::vector<LocaleItemConfig> rows;
  if (text.empty()) return rows;
  std::string fault = FromJson(rows, text, {.ignoreCase = true}).problem;
  // An empty Value would hide a good shipped text behind nothing, so one such row is enough to
  // refuse the whole file.
  if (fault.empty() && std::ranges::any_of(rows, [](const auto& row) { return row.Key.empty() || row.Value.empty(); }))
    fault = "a row lacks its Key or its Value";
  if (fault.empty()) return rows;
  Log::Warning("the remote texts '" + key + "' are refused: " + fault);
  return {};
}

}  // namespace

LocaleConfigManager& LocaleConfigManager::Instance() {
  static LocaleConfigManager instance;
  return instance;
}

std::vector<std::string> LocaleConfigManager::Locales() const {
  // English is in the list even if the folder has no file for it, since Find falls back to it.
  std::vector<std::string> codes = {std::string(English)};
  for (const std::string& file : ContentFiles::Shared().List(Folder)) {
    std::string code = LocaleOf(file);
    if (std::find(codes.begin(), codes.end(), code) == codes.end()) codes.push_back(std::move(code));
  }
  return codes;
}

const LocaleConfigManager::Texts& LocaleConfigManager::TextsOf(std::string_view locale) const {
  if (const auto known = texts_.find(locale); known != texts_.end()) return known->second;
  // The entry is made before anything is read, so a language without files is remembered as empty
  // and not looked for each time. Forget() ends the life of the reference that is returned.
  Texts& texts = texts_[std::string(locale)];
  const std::string code(locale);
  for (const std::string& file : ContentFiles::Shared().List(std::string(Folder) + code)) {
    // What is listed for "texts/zh" may include "texts/zht.json", which is another language.
    if (LocaleOf(file) != code) continue;
    Texts some;
    if (const auto read = FromJson(some, ContentFiles::Shared().Read(file).value_or("")); !read)
      Log::Error(file + ": " + read.problem);
    for (auto& [key, text] : some) {
      // The first file that has a key keeps it; a later one is only named in the log.
      if (!texts.try_emplace(key, std::move(text)).second)
        Log::Warning(file + ": '" + key + "' is in another file, too");
    }
  }
  // Assigned, not emplaced: here the later text has to win over the shipped one.
  for (LocaleItemConfig& row : RemoteRows("locale_" + code)) texts[row.Key] = std::move(row.Value);
  return texts;
}

const std::string* LocaleConfigManager::Find(std::string_view key, std::string_view locale) const {
  // All sources of the asked language come before any of English, so a shipped German text beats
  // an event's English one. The pointer leads into these maps and holds only while they keep that
  // text.
  for (std::string_view language : {locale, English}) {
    if (const auto added = added_.find(language); added != added_.end()) {
      if (const auto text = added->second.find(key); text != added->second.end()) return &text->second;
    }
    const Texts& texts = TextsOf(language);
    if (const auto text = texts.find(key); text != texts.end()) return &text->second;
  }
  return nullptr;
}

std::string LocaleConfigManager::GetLocalString(std::string_view key, std::string_view locale) const {
  const std::string* text = Find(key, locale);
  if (!text) return std::string(key);
  // The key starts the chain, so that a text that mentions itself directly is caught, too.
  std::vector<std::string_view> within = {key};
  return Expand(*text, locale, within);
}

std::string LocaleConfigManager::Expand(const std::string& text, std::string_view locale,
                                        std::vector<std::string_view>& within) const {
  std::string result;
  for (size_t at = 0;;) {
    // Without a closing brace, end is npos and the rest is copied as it stands, "%{" included.
    const size_t start = text.find("%{", at), end = start == text.npos ? start : text.find('}', start);
    if (end == text.npos) return result + text.substr(at);
    result.append(text, at, start - at);
    at = end + 1;

    // For "%{NAME}" at 5, the brace is at 11, so the key is the 4 characters from 7 on.
    const std::string_view key = std::string_view(text).substr(start + 2, end - start - 2);
    const std::string* inner = Find(key, locale);
    // Only the keys that are open right now count, so a text may use another one twice. Without
    // this, two texts that mention each other would recurse without end; now the inner key is
    // shown as it is.
    if (std::find(within.begin(), within.end(), key) != within.end()) {
      Log::Warning("the text '" + std::string(key) + "' contains itself");
      inner = nullptr;
    }
    if (inner) {
      within.push_back(key);
      result += Expand(*inner, locale, within);
      within.pop_back();
    } else {
      result += key;
    }
  }
}

void LocaleConfigManager::AddedI18nConfigs(const std::vector<AddedI18nConfig>& rows) {
  // Skips Key, which must stay the first field. Each other field is taken for a language and cast
  // to std::string below, so a field of another type can't be added to AddedI18nConfig.
  for (const Field& column : TypeOf<AddedI18nConfig>().fields.subspan(1)) {
    std::string locale(column.name);
    // The column "Zht" becomes the locale "zht".
    locale[0] = char(std::tolower(locale[0]));
    for (const AddedI18nConfig& row : rows) {
      const auto& text = *static_cast<const std::string*>(column.In(&row));
      // An empty cell adds nothing, so the lookup goes on to the other texts and then to English.
      // A later row with the same key replaces the earlier one.
      if (!text.empty()) added_[locale][row.Key] = text;
    }
  }
}

FILL_HOOK(LocalizationManager::FindText, [](std::string_view key, std::string_view locale) {
  return LocaleConfigManager::Instance().GetLocalString(key, locale);
});
FILL_HOOK(LocalizationManager::FindLocales, [] { return LocaleConfigManager::Instance().Locales(); });

}  // namespace larkmoor
