#include <doctest/doctest.h>

#include <cmath>

#include "engine/assets/ContentFiles.h"
#include "engine/assets/GameContent.h"
#include "engine/audio/Sound.h"
#include "engine/platform/AtomicFile.h"
#include "game/config/RoomTables.h"
#include "game/sdk/assets/AtlasConfigController.h"
#include "game/sdk/assets/FilePathTools.h"
#include "game/sdk/assets/ResourcesManager.h"
#include "game/sdk/assets/TextAsset.h"
#include "game/sdk/assets/VersionInfo.h"
#include "game/sdk/core/EventManager.h"
#include "game/sdk/core/SDKEvents.h"
#include "game/sdk/core/TableManager.h"
#include "tests/game/config/SampleContent.h"

using namespace larkmoor;

TEST_CASE("the game's paths lead to our content") {
  const struct {
    const char *path, *name;
  } cases[] = {
      {"UI/Merge/Item1", "Merge/Item1"},
      {"Export/UI//VexloUI\\Common/Notice", "VexloUI/Common/Notice"},
      {"configs/home/room_node", "tables/home/room_node"},
      {"Audios/BGM/bg_room1/evening", "evening"},
      {"SpriteAtlas/VexloCommonAtlas/VexloCommon", "VexloCommon"},
      {"Textures/JournalPage/hotel1", "JournalPage/hotel1"},
      {"UIExtra/Thing", "UIExtra/Thing"},
  };
  for (const auto& [path, name] : cases) CHECK(AssetPath(path) == name);

  OpenGameContent();
  World world;
  ResourcesManager& assets = ResourcesManager::Instance();
  const SpritePtr coin = assets.GetSprite("VexloCommonAtlas/VexloCommon", "coin");
  REQUIRE(coin);
  CHECK(coin == Assets::Get<Sprite>("icons/coin"));
  CHECK_FALSE(assets.GetSprite("NoSuchAtlas", "coin"));
  CHECK(assets.GetSprite("ui", "panel") == Assets::Get<Sprite>("ui/panel"));
  CHECK(assets.LoadResource<Sound>("Audios/Sound/sfx_coin"));

  const AtlasPathNode* icons = AtlasConfigController::Instance().GetAtlasPath("SpriteAtlas/icons");
  REQUIRE(icons);
  CHECK((ContentFiles::Shared().Exists(icons->HdPath + ".atlas") &&
         ContentFiles::Shared().Exists(icons->SdPath + ".atlas")));
  CHECK_FALSE(AtlasConfigController::Instance().GetAtlasPath("icon"));
}

TEST_CASE("unloading lets go of all that nobody uses") {
  OpenGameContent();
  World world;
  ResourcesManager& assets = ResourcesManager::Instance();
  const SpritePtr coin = assets.GetSprite("icons", "coin");
  const std::weak_ptr atlas = assets.LoadSpriteAtlas("people");
  const std::weak_ptr picture = atlas.lock()->Sprites().begin()->second->texture;
  const std::weak_ptr music = assets.LoadResource<Sound>("Audios/BGM/bgm_home");
  REQUIRE((coin && picture.lock() && music.lock()));
  assets.UnLoadAllCache();
  CHECK((picture.expired() && music.expired()));
  CHECK(coin == assets.GetSprite("icons", "coin"));
  CHECK(coin == assets.LoadSpriteAtlas("icons")->Find("coin"));  // no second copy of what is still on the screen
}

TEST_CASE("a single asset is released only when nobody holds it") {
  OpenGameContent();
  World world;
  ResourcesManager& assets = ResourcesManager::Instance();
  const std::string path = "Audios/BGM/bgm_home";
  auto music = assets.LoadResource<Sound>(path);
  const std::weak_ptr watched = music;
  const std::weak_ptr other = assets.LoadResource<Sound>("Audios/Sound/sfx_coin");
  assets.ReleaseRes(path);
  CHECK(assets.LoadResource<Sound>(path) == music);
  music.reset();
  assets.ReleaseRes(path);
  CHECK((watched.expired() && !other.expired()));
}

TEST_CASE("the small atlases take the same place on the screen") {
  OpenGameContent();
  for (const char* name : {"ui", "icons", "people", "lobby"}) {
    CAPTURE(name);
    SpriteAtlas::PreferSmall(false);
    const auto large = LoadAsset<SpriteAtlas>(name);
    SpriteAtlas::PreferSmall(true);
    const auto small = LoadAsset<SpriteAtlas>(name);
    SpriteAtlas::PreferSmall(false);
    REQUIRE((large && small && large->Sprites().size() == small->Sprites().size()));
    for (const auto& [sprite, one] : large->Sprites()) {
      const SpritePtr other = small->Find(sprite);
      REQUIRE(other);
      const Vec2 size = one->size - other->size;
      const Border &a = one->border, &b = other->border;
      const float borders = std::abs(a.left - b.left) + std::abs(a.right - b.right) + std::abs(a.top - b.top) +
                            std::abs(a.bottom - b.bottom);
      CHECK_MESSAGE((std::abs(size.x) + std::abs(size.y) + borders < 0.01f && one->texture != other->texture), sprite);
    }
  }
}

TEST_CASE("a shipped game has in its bundles what we have in folders") {
  OpenGameContent();
  std::error_code missing;
  ContentFiles packed;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(ShippedBundles(), missing)) {
    if (entry.path().extension() == ".ab") REQUIRE(packed.AddRoot(entry.path()));
  }
  REQUIRE_MESSAGE(!missing, "build the target 'bundles' first");
  const auto files = packed.List("");
  CHECK(files.size() > 100);
  int different = 0;
  for (const std::string& file : files) different += packed.Read(file) != ContentFiles::Shared().Read(file);
  CHECK(different == 0);
  for (const char* needed :
       {"bundles.json", "ui/UILoading.ui", "atlas/ui.atlas", "atlas/sd/ui.png", "fonts/Fredoka-Bold.ttf",
        "sounds/sfx_coin.ogg", "tables/home/room.json", "texts/en/common.json"}) {
    CHECK_MESSAGE(packed.Exists(needed), needed);
  }
}

TEST_CASE("what was missing is there once its bundle has been downloaded") {
  SampleContent content({{"tables/Event/spring.json", "[1]"}});
  ContentFiles source;
  REQUIRE(source.AddRoot(content.folder));
  REQUIRE(source.WriteBundle(source.List(""), FilePathTools::DownloadFolder() / "event/spring.ab"));
  std::filesystem::remove_all(content.folder);

  World world;
  std::filesystem::rename(FilePathTools::DownloadFolder(), content.folder);
  ResourcesManager& assets = ResourcesManager::Instance();
  CHECK_FALSE(assets.LoadResource<TextAsset>("Configs/Event/spring"));
  CHECK(content.Logged().find("there is no text 'tables/Event/spring.json'") != std::string::npos);
  std::filesystem::rename(content.folder, FilePathTools::DownloadFolder());

  EventManager::Trigger(DownloadFileEvent{"../../save.ab", "finish"});
  CHECK(content.Logged().find("leads out") != std::string::npos);
  CHECK_FALSE(assets.LoadResource<TextAsset>("Configs/Event/spring"));

  EventManager::Trigger(DownloadFileEvent{"event/spring.ab", "finish"});
  const auto text = assets.LoadResource<TextAsset>("Configs/Event/spring");
  REQUIRE(text);
  CHECK(text->text == "[1]");
}

TEST_CASE("each place of a room opens once") {
  OpenGameContent();
  std::map<int, TableRoom_Node> nodes;
  for (const auto& node : TableManager::GetTable<TableRoom_Node>()) nodes[node.id] = node;
  for (const auto& room : TableManager::GetTable<TableRoom>()) {
    CAPTURE(room.id);
    if (room.IsExhibitionRoom) continue;  // its places are open from the beginning
    std::vector<int> open = {room.Start_Node};
    for (size_t i = 0; i < open.size(); ++i) {
      REQUIRE_MESSAGE(nodes.contains(open[i]), open[i]);
      CHECK(nodes[open[i]].Nod_Room_ID == room.id);
      open.insert(open.end(), nodes[open[i]].Node_Next.begin(), nodes[open[i]].Node_Next.end());
    }
    CHECK(int(open.size()) == room.SumNodeCount);
  }
}
