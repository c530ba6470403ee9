# The target `content`: what the game reads from build/content. Lettering comes from npm, `bake` draws the rest.
set(CONTENT ${CMAKE_BINARY_DIR}/content)
set(NPM ${CMAKE_BINARY_DIR}/npm)
set(NPM_LOCK ${CMAKE_SOURCE_DIR}/content/art/package.json ${CMAKE_SOURCE_DIR}/content/art/package-lock.json)
add_custom_command(
  OUTPUT ${NPM}/fetched
  COMMAND ${CMAKE_COMMAND} -E make_directory ${NPM}
  COMMAND ${CMAKE_COMMAND} -E copy ${NPM_LOCK} ${NPM}
  COMMAND npm ci --prefix ${NPM} --ignore-scripts --no-audit --no-fund > /dev/null
  COMMAND ${CMAKE_COMMAND} -E touch ${NPM}/fetched
  DEPENDS ${NPM_LOCK}
  COMMENT "Fetching lettering"
  VERBATIM)

# Each weight of Fredoka comes in two files, the second with rarer letters; then the fonts for other scripts.
set(FONTS)
foreach(font "Fredoka-Bold fredoka latin-700" "Fredoka-BoldExtra fredoka latin-ext-700"
             "Fredoka-Medium fredoka latin-500" "Fredoka-MediumExtra fredoka latin-ext-500"
             "NotoSansSC-Bold noto-sans-sc chinese-simplified-700")
  string(REPLACE " " ";" font ${font})
  list(GET font 0 name)
  list(GET font 1 family)
  list(GET font 2 source)
  add_custom_command(
    OUTPUT ${CONTENT}/fonts/${name}.ttf
    COMMAND ${CMAKE_COMMAND} -E copy ${NPM}/node_modules/@fontsource/${family}/files/${family}-${source}-normal.woff2 ${NPM}/${name}.woff2
    COMMAND woff2_decompress ${NPM}/${name}.woff2 2> /dev/null
    COMMAND ${CMAKE_COMMAND} -E rename ${NPM}/${name}.ttf ${CONTENT}/fonts/${name}.ttf
    DEPENDS ${NPM}/fetched
    COMMENT "Unpacking ${name}"
    VERBATIM)
  list(APPEND FONTS ${CONTENT}/fonts/${name}.ttf)
endforeach()
foreach(source dejavu/DejaVuSans-Bold.ttf droid/DroidSansFallbackFull.ttf)
  cmake_path(GET source FILENAME name)
  add_custom_command(
    OUTPUT ${CONTENT}/fonts/${name}
    COMMAND ${CMAKE_COMMAND} -E copy /usr/share/fonts/truetype/${source} ${CONTENT}/fonts/${name}
    COMMENT "Copying ${name}"
    VERBATIM)
  list(APPEND FONTS ${CONTENT}/fonts/${name})
endforeach()
file(MAKE_DIRECTORY ${CONTENT}/fonts ${CONTENT}/atlas)

pkg_check_modules(BAKE REQUIRED IMPORTED_TARGET librsvg-2.0 cairo libdeflate)
file(GLOB BAKE_SOURCES CONFIGURE_DEPENDS tools/bake/*.cpp)
list(REMOVE_ITEM BAKE_SOURCES ${CMAKE_SOURCE_DIR}/tools/bake/Main.cpp)
add_library(bakery OBJECT ${BAKE_SOURCES})
target_include_directories(bakery PUBLIC ${CMAKE_SOURCE_DIR})
target_compile_options(bakery PUBLIC -Wall -Wextra -Wno-missing-field-initializers)
target_link_libraries(bakery PUBLIC PkgConfig::BAKE Threads::Threads)
add_executable(bake tools/bake/Main.cpp)
target_link_libraries(bake PRIVATE bakery)
add_executable(bake_tests tests/tools/BakeTest.cpp)
target_link_libraries(bake_tests PRIVATE bakery)
add_test(NAME tools/BakeTest COMMAND bake_tests)

# Pictures may hold lettering: it must not depend on the fonts of the machine.
file(CONFIGURE OUTPUT ${NPM}/fonts.conf CONTENT
"<?xml version=\"1.0\"?>
<!DOCTYPE fontconfig SYSTEM \"fonts.dtd\">
<fontconfig><dir>@CONTENT@/fonts</dir><cachedir>@NPM@/fontcache</cachedir></fontconfig>
" @ONLY)
set(ATLASES)
file(GLOB RECIPES CONFIGURE_DEPENDS content/art/*.art)
foreach(recipe ${RECIPES})
  cmake_path(GET recipe STEM name)
  set(atlas ${CONTENT}/atlas/${name}.atlas)
  add_custom_command(
    OUTPUT ${atlas}
    BYPRODUCTS ${CONTENT}/atlas/${name}.png ${CONTENT}/atlas/sd/${name}.atlas ${CONTENT}/atlas/sd/${name}.png
    COMMAND ${CMAKE_COMMAND} -E env FONTCONFIG_FILE=${NPM}/fonts.conf $<TARGET_FILE:bake> ${recipe} ${atlas}
    DEPENDS ${recipe} bake ${FONTS}
    DEPFILE ${atlas}.d
    COMMENT "Baking ${name}"
    VERBATIM)
  list(APPEND ATLASES ${atlas})
endforeach()
add_custom_target(content ALL DEPENDS ${FONTS} ${ATLASES})
