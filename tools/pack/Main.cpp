#include <cstdio>

#include "engine/assets/ContentFiles.h"

int main(int count, char** arguments) {
  if (count == 3) return engine::ContentFiles::WriteBundle(arguments[1], arguments[2]) ? 0 : 1;
  std::fprintf(stderr, "usage: pack FOLDER BUNDLE\nPacks all files of a folder into one bundle.\n");
  return 2;
}
