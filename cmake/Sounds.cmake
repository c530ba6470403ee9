# Each recipe in content/sounds becomes build/content/sounds/NAME.ogg.
file(GLOB SOUND_TOOL_SOURCES CONFIGURE_DEPENDS tools/sounds/*.cpp)
add_executable(sounds ${SOUND_TOOL_SOURCES})
target_link_libraries(sounds PRIVATE settings)

file(GLOB SOUND_RECIPES CONFIGURE_DEPENDS content/sounds/*.sound)
file(GLOB SHARED_INSTRUMENTS CONFIGURE_DEPENDS content/sounds/shared/*.sound)
file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/content/sounds)
foreach(recipe ${SOUND_RECIPES})
  cmake_path(GET recipe STEM name)
  set(sound ${CMAKE_BINARY_DIR}/content/sounds/${name}.ogg)
  add_custom_command(OUTPUT ${sound} COMMAND sounds ${recipe} ${sound} DEPENDS sounds ${recipe} ${SHARED_INSTRUMENTS}
                     COMMENT "Sound ${name}" VERBATIM)
  list(APPEND SOUND_FILES ${sound})
endforeach()
add_custom_target(sound_files ALL DEPENDS ${SOUND_FILES})
add_dependencies(content sound_files)
