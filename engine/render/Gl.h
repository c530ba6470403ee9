#pragma once
#include <GLES3/gl3.h>

#ifndef GL_BGRA_EXT
#define GL_BGRA_EXT 0x80E1
#endif

namespace engine::gl {

// Counts the contexts made so far; 0 while there is none. What an older context held has gone with it.
unsigned Context();

}  // namespace engine::gl
