/*
 * Bakes one recipe: reads it, paints its sprites on three threads, then writes the atlas at full
 * size and, in a folder below, at half size. Last comes a make rule that names the pictures used,
 * so that a change to one can start a new run. A std::exception along the way ends in a message
 * and status 1.
 */
#include <atomic>
#include <exception>
#include <fstream>
#include <iostream>
#include <set>
#include <thread>

#include "tools/bake/Atlas.h"
#include "tools/bake/Painter.h"

using namespace bake;

namespace {

std::vector<PackedSprite> PaintAll(const Painter& painter, const Recipe& recipe) {
  std::vector<PackedSprite> sprites(recipe.sprites.size());
  std::vector<std::string> errors(sprites.size());
  std::atomic<size_t> next = 0;
  auto work = [&] {
    // Each index is handed out once, so a thread touches only its own sprites[i] and errors[i] and
    // needs no lock.
    for (size_t i; (i = next++) < sprites.size();) {
      const SpriteRecipe& sprite = recipe.sprites[i];
      try {
        Image image = painter.Paint(sprite, recipe.scale);
        // Nine-slicing counts from the picture's own edges.
        Box visible = sprite.IsNineSliced() ? Box{0, 0, image.width, image.height} : VisibleBox(image);
        sprites[i] = {sprite, std::move(image), visible};
      } catch (const std::exception& error) {
        // An exception that left the thread would end the program. Kept by index, the errors come
        // out together in the recipe's order.
        errors[i] = sprite.name + ": " + error.what() + "\n";
      }
    }
  };
  {
    // The end of this block joins the threads; only then may the results be read.
    std::vector<std::jthread> helpers;
    for (int i = 0; i < 3; i++) helpers.emplace_back(work);
  }
  std::string all;
  for (auto& error : errors) all += error;
  if (!all.empty()) throw std::runtime_error(all);
  return sprites;
}

}  // namespace

int main(int count, char** arguments) {
  if (count != 3) {
    std::cerr << "usage: bake RECIPE.art OUTPUT.atlas\n";
    return 2;
  }
  std::filesystem::path file = arguments[1], output = arguments[2];
  try {
    Recipe recipe = ReadRecipe(file);
    Painter painter(file.parent_path() / "svg");
    const Atlas atlas = Pack(output.stem(), recipe.scale, PaintAll(painter, recipe));
    Write(atlas, output.parent_path());
    const auto small = output.parent_path() / "sd";  // for devices with little memory
    std::filesystem::create_directories(small);
    Write(Halved(atlas), small);

    std::set<std::string> pictures;
    for (auto& sprite : recipe.sprites) {
      for (auto& source : {sprite.source, sprite.badge}) {
        if (auto picture = painter.FileOf(source); !picture.empty()) pictures.insert(picture);
      }
    }
    std::ofstream dependencies(output.string() + ".d");
    dependencies << output.string() << ":";
    for (auto& picture : pictures) dependencies << " \\\n  " << picture;
    dependencies << "\n";
  } catch (const std::exception& error) {
    std::cerr << file.string() << ": " << error.what() << "\n";
    return 1;
  }
}
