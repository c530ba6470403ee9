# The game server: part of the game, and a program of its own that needs no screen and no sound.
file(GLOB_RECURSE SERVER_SOURCES CONFIGURE_DEPENDS server/*.cpp)
list(REMOVE_ITEM SERVER_SOURCES ${CMAKE_SOURCE_DIR}/server/Main.cpp)
grouped(SERVER_GROUPS ${SERVER_SOURCES})
add_library(server OBJECT ${SERVER_GROUPS})
target_link_libraries(server PUBLIC settings microhttpd)
precompile(server)

set(FROM_ENGINE "/engine/types/|${TAKEN_SINGLY}")
add_executable(larkmoor-server server/Main.cpp
  "$<FILTER:$<TARGET_OBJECTS:engine>,INCLUDE,${FROM_ENGINE}>"
  "$<FILTER:$<TARGET_OBJECTS:game>,INCLUDE,/game/sdk/protocol/>")
target_link_libraries(larkmoor-server PRIVATE server)
precompile(larkmoor-server)

add_executable(larkmoor-reports tools/reports/Main.cpp "$<FILTER:$<TARGET_OBJECTS:engine>,INCLUDE,${FROM_ENGINE}>"
  "$<FILTER:$<TARGET_OBJECTS:server>,INCLUDE,${TAKEN_SINGLY}>")
target_link_libraries(larkmoor-reports PRIVATE settings)
precompile(larkmoor-reports)
