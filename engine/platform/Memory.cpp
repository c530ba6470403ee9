#include "engine/platform/Memory.h"

#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cstdint>
#include <cstdlib>
#include <fstream>

namespace engine {

void UseLargePages() {
  // One heap for all threads, without detours for all but the very largest pieces; it only takes up what is written to.
  constexpr int room = 256 << 20;
  mallopt(M_ARENA_MAX, 1);
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, 2 * room);
  mallopt(M_TOP_PAD, room);
  const auto begin = reinterpret_cast<uintptr_t>(sbrk(0));
  void* volatile first = std::malloc(1 << 20);  // makes the heap grow
  std::free(first);
  const auto end = reinterpret_cast<uintptr_t>(sbrk(0));
  constexpr uintptr_t page = 2 << 20;
  const uintptr_t aligned = (begin + page - 1) / page * page;
  if (aligned < end) madvise(reinterpret_cast<void*>(aligned), end - aligned, MADV_HUGEPAGE);
}

void ReturnFreeMemory() { malloc_trim(0); }

float MegabytesInUse() {
  long all = 0, present = 0;
  std::ifstream("/proc/self/statm") >> all >> present;
  return float(present) * float(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

}  // namespace engine
