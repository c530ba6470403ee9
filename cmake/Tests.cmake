# CTest runs each test file by itself, side by side with others. The engine's tests run under sanitizers, which watch over
# memory and undefined behaviour. So does the whole game, in short scripted runs, if SANITIZED is on.
enable_testing()
option(SANITIZED "Play the scripts with bin/larkmoor-sanitized, too" OFF)
set(SANITIZERS -O1 -fsanitize=address,undefined -fno-sanitize=vptr,pointer-overflow -fno-sanitize-recover=undefined)

function(sanitize target)
  target_link_libraries(${target} PRIVATE settings)
  target_compile_options(${target} PRIVATE ${SANITIZERS})
  target_link_options(${target} PRIVATE ${SANITIZERS})
  precompile(${target} ${SANITIZERS})
endfunction()

function(add_tests program)
  list(FILTER ARGN INCLUDE REGEX "Test\\.cpp$")
  foreach(source ${ARGN})
    cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${CMAKE_SOURCE_DIR}/tests OUTPUT_VARIABLE name)
    string(REGEX REPLACE "\\.cpp$" "" name ${name})
    add_test(NAME ${name} COMMAND ${program} --source-file=*/${name}.cpp)
  endforeach()
endfunction()

pkg_check_modules(HTTPLIB REQUIRED IMPORTED_TARGET cpp-httplib)

file(GLOB_RECURSE ENGINE_TESTS CONFIGURE_DEPENDS tests/engine/*.cpp)
add_library(engine-sanitized OBJECT ${ENGINE_GROUPS})
sanitize(engine-sanitized)
grouped(ENGINE_TEST_GROUPS ${ENGINE_TESTS})
add_executable(engine_tests tests/Main.cpp tests/bench/BusyBoard.cpp ${ENGINE_TEST_GROUPS})
target_link_libraries(engine_tests PRIVATE engine-sanitized PkgConfig::HTTPLIB)
sanitize(engine_tests)
add_tests(engine_tests ${ENGINE_TESTS})

file(GLOB_RECURSE GAME_TESTS CONFIGURE_DEPENDS tests/game/*.cpp)
set_source_files_properties(tests/game/events/EndedEventsTest.cpp tests/game/example/FirstEventTest.cpp
  tests/game/example/FirstWindowTest.cpp tests/game/sdk/HotPatchTest.cpp tests/game/ui/AllWindowsTest.cpp
  PROPERTIES COMPILE_DEFINITIONS SOURCES="${CMAKE_SOURCE_DIR}")
grouped(GAME_TEST_GROUPS ${GAME_TESTS})
add_executable(game_tests tests/Main.cpp ${GAME_TEST_GROUPS})
target_link_libraries(game_tests PRIVATE engine game server PkgConfig::HTTPLIB)
target_link_options(game_tests PRIVATE -rdynamic)
precompile(game_tests)
add_tests(game_tests ${GAME_TESTS})
add_dependencies(game_tests larkmoor-server larkmoor-reports)

add_test(NAME peers COMMAND ${CMAKE_SOURCE_DIR}/tests/peers/fetch ${CMAKE_BINARY_DIR}/peers)
set_tests_properties(peers PROPERTIES FIXTURES_SETUP peers)
set_tests_properties(game/sdk/ProtocolTest game/sdk/PushSocketTest PROPERTIES FIXTURES_REQUIRED peers)

add_test(NAME floors COMMAND ${CMAKE_SOURCE_DIR}/tests/floors)

add_executable(larkmoor-sanitized game/app/Main.cpp tests/play/SanitizerOptions.cpp ${GAME_GROUPS} ${SERVER_GROUPS})
target_link_libraries(larkmoor-sanitized PRIVATE engine-sanitized microhttpd)
sanitize(larkmoor-sanitized)
set(GAMES larkmoor)
if(SANITIZED)
  list(APPEND GAMES larkmoor-sanitized)
else()
  set_target_properties(larkmoor-sanitized PROPERTIES EXCLUDE_FROM_ALL ON)
endif()

# Scripted runs of the whole game, each with a fresh player.
file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/play)
file(GLOB_RECURSE SCRIPTS CONFIGURE_DEPENDS tests/play/*.script)
foreach(script ${SCRIPTS})
  cmake_path(GET script STEM name)
  foreach(game ${GAMES})
    string(REPLACE larkmoor play kind ${game})
    add_test(NAME ${kind}/${name} COMMAND ${CMAKE_COMMAND} -E env DATA=${CMAKE_BINARY_DIR}/${kind}/${name}
      ${CMAKE_SOURCE_DIR}/tests/play/run $<TARGET_FILE:${game}> ${script})
  endforeach()
endforeach()

foreach(name installed returning save-safety cloud-save mail letters friends share remote-config guide-restarts wrong-date downloads purchase-safety season-safety same-seed)
  add_test(NAME play/${name} COMMAND ${CMAKE_COMMAND} -E env DATA=${CMAKE_BINARY_DIR}/play/${name}
    ${CMAKE_SOURCE_DIR}/tests/play/${name} $<TARGET_FILE:larkmoor>)
endforeach()

# Beside other tests the disk may take its time.
add_test(NAME play/kills COMMAND ${CMAKE_COMMAND} -E env DATA=${CMAKE_BINARY_DIR}/kills GAME=$<TARGET_FILE:larkmoor>
  MOST_LOST=10000 ${CMAKE_SOURCE_DIR}/tools/kill 4 new 4)
add_test(NAME play/days COMMAND ${CMAKE_COMMAND} -E env DATA=${CMAKE_BINARY_DIR}/days GAME=$<TARGET_FILE:larkmoor>
  SEED=1 ${CMAKE_SOURCE_DIR}/tools/days 5)

file(GLOB BENCH_SOURCES CONFIGURE_DEPENDS tests/bench/*.cpp)
add_executable(bench EXCLUDE_FROM_ALL ${BENCH_SOURCES})
target_link_libraries(bench PRIVATE engine game server PkgConfig::HTTPLIB)
precompile(bench)

# Alone on a quiet machine none takes a minute, but for the whole game with its three.
get_property(ALL_TESTS DIRECTORY PROPERTY TESTS)
set_tests_properties(${ALL_TESTS} PROPERTIES TIMEOUT 600)
set_tests_properties(play/whole-game PROPERTIES TIMEOUT 1800)
