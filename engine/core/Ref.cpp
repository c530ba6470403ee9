/*
 * Settles when the target of references dies and when its memory goes: the destructor empties the
 * handle they share, and the last Kept of a Shared object has it deleted on the main thread.
 */
#include "engine/core/Ref.h"

#include <cxxabi.h>

#include <cstdio>
#include <cstdlib>
#include <memory>

#include "engine/core/MainThread.h"

namespace engine {

std::string ReadableTypeName(const char* mangled) {
  int status = 0;
  std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(mangled, nullptr, nullptr, &status), std::free);
  return status == 0 ? name.get() : mangled;
}

static thread_local char searched[200];  // outlives all that is destroyed at the program's end

MissingObject::MissingObject(const char* type, bool destroyed)
    : std::runtime_error((destroyed ? "a destroyed " : "a missing ") + ReadableTypeName(type) + " was used" +
                         (destroyed || !*searched ? "" : std::string("; last not found: ") + searched)) {}

void MissingObject::Searched(std::string_view where, std::string_view path) {
  std::snprintf(searched, sizeof(searched), "'%.*s' in '%.*s'", int(path.size()), path.data(), int(where.size()),
                where.data());
}

Referable::~Referable() {
  handle_->alive = false;
  handle_->target = nullptr;
  // Gives up the object's own reference only. The handle stays while a Ref holds it, so that Ref
  // reads `alive` as false instead of touching freed memory.
  Drop(handle_);
}

void Referable::Unkeep(Handle* handle) {
  // fetch_sub returns the count before it, so 1 means the last Kept.
  if (!handle || !handle->shared || handle->keeps.fetch_sub(1, std::memory_order_acq_rel) != 1) return;
  if (OnMainThread()) {
    delete handle->target;
  } else {
    PostToMain([target = handle->target] { delete target; });
  }
}

}  // namespace engine
