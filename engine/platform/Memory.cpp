#include "engine/platform/Memory.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cstdint>
#include <cstdlib>
#include <fstream>

namespace engine {
namespace {

constexpr int Room = 256 << 20, LargestPiece = 32 << 20;

// Adds room at the heap's end, which only takes up what is written to, and that in large pages.
void Grow() {
  const auto begin = reinterpret_cast<uintptr_t>(sbrk(0));
  void* volatile piece = std::malloc(LargestPiece - 4096);  // fits into no gap
  std::free(piece);
  const auto end = reinterpret_cast<uintptr_t>(sbrk(0));
  constexpr uintptr_t page = 2 << 20;
  const uintptr_t aligned = (begin + page - 1) / page * page;
  if (aligned < end) madvise(reinterpret_cast<void*>(aligned), end - aligned, MADV_HUGEPAGE);
}

}  // namespace

void UseLargePages() {
  // One heap for all threads, without detours for all but the very largest pieces.
  mallopt(M_ARENA_MAX, 1);
  mallopt(M_MMAP_THRESHOLD, LargestPiece);
  mallopt(M_TRIM_THRESHOLD, 2 * Room);
  mallopt(M_TOP_PAD, Room);
  Grow();
}

void ReturnFreeMemory() {
  malloc_trim(0);
  Grow();  // its end is gone, too, and would come back in small pages
}

float MegabytesInUse() {
  long all = 0, present = 0;
  std::ifstream("/proc/self/statm") >> all >> present;
  return float(present) * float(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

}  // namespace engine
