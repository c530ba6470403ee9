#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/config/ConfigTable.h"

namespace larkmoor {

// One file of tables: a JSON object that holds a list of rows under each table's key. A row's keys are the columns, in
// any case; a column that it lacks keeps its default.
class ConfigModule {
 public:
  // `path` as in "Configs/MergeConfigs/merge"; see ReadConfigText. With a key, a text of the remote configuration takes
  // the place of the whole file.
  explicit ConfigModule(std::string path, std::string remoteKey = {});
  ConfigModule(const ConfigModule&) = delete;
  ~ConfigModule();

  // Reads the given text, else the remote one, else the file. The first two count only whole: with all tables that the
  // file has, and without a fault. A file that can't be read leaves the rows as they were.
  void InitConfig(std::string_view configJson = {});
  bool Use(std::string_view configJson);  // the same, unless it has these rows already; whether it has them now

  bool ConfigFromRemote = false;  // the rows come from a given or remote text

  const std::string& Path() const { return path_; }
  std::string Text() const;                                // that the rows come from
  const std::string& Refusal() const { return refusal_; }  // why the remote text doesn't serve, if there is one
  const std::vector<AnyConfigTable*>& Tables() const { return tables_; }
  static const std::vector<ConfigModule*>& All();  // that are in use
  void Retire();

 protected:
  void GuardBy(std::string rules) { rules_ = std::move(rules); }  // the CHECK_TABLES that a given text must pass

 private:
  friend AnyConfigTable;
  std::string Take(std::string_view text);
  std::string Parse(std::string_view text);

  std::string path_, remoteKey_, rules_, taken_, refusal_;
  std::vector<AnyConfigTable*> tables_;
};

// A module that everybody shares. It reads its file when it is first asked for:
//
//   class GameConfigManager : public ConfigManager<GameConfigManager> {
//    public:
//     GameConfigManager() : ConfigManager("Configs/MergeConfigs/merge") {}
//     ConfigTable<MergeItem> MergeItemList{*this, "mergeitem"};
//   };
//
//   const MergeItem* item = GameConfigManager::Instance().MergeItemList.Find(id);
template <class Self>
class ConfigManager : public ConfigModule {
 public:
  static Self& Instance() {
    static Self instance;
    static const bool read = (instance.InitConfig(), true);
    static_cast<void>(read);
    return instance;
  }

 protected:
  using ConfigModule::ConfigModule;
};

}  // namespace larkmoor
