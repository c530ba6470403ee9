# Programs look for what belongs to them in ../share/larkmoor (engine/platform/ProgramFiles.h). While one works on the
# game, that leads to the sources and to what the build makes of them.
set(BESIDE ${CMAKE_BINARY_DIR}/share/larkmoor)
file(MAKE_DIRECTORY ${BESIDE} ${CMAKE_BINARY_DIR}/links)
foreach(link "written;${CMAKE_SOURCE_DIR}/content" "built;${CMAKE_BINARY_DIR}/content" "server;${CMAKE_SOURCE_DIR}/content/server"
             "bundles;${CMAKE_BINARY_DIR}/bundles" "resources;${CMAKE_BINARY_DIR}/resources")
  list(GET link 0 name)
  list(GET link 1 target)
  file(CREATE_LINK ${target} ${BESIDE}/${name} SYMBOLIC)
endforeach()

# An installed game has all bundles at hand, the same files that its server hands out.
install(TARGETS larkmoor larkmoor-server larkmoor-reports DESTINATION bin)
install(DIRECTORY ${CMAKE_BINARY_DIR}/resources content/server DESTINATION share/larkmoor)
file(READ content/bundles.json bundles)
string(JSON version GET ${bundles} RootVersion)
file(CREATE_LINK resources/android/${version} ${CMAKE_BINARY_DIR}/links/bundles SYMBOLIC)
install(FILES ${CMAKE_BINARY_DIR}/links/bundles DESTINATION share/larkmoor)

install(FILES cmake/larkmoor.desktop DESTINATION share/applications)
install(FILES content/art/svg/items/bell.svg DESTINATION share/icons/hicolor/scalable/apps RENAME larkmoor.svg)
install(FILES docs/licences.md DESTINATION share/doc/larkmoor RENAME copyright)
foreach(notice "Fredoka;${NPM}/node_modules/@fontsource/fredoka/LICENSE" "NotoSansSC;${NPM}/node_modules/@fontsource/noto-sans-sc/LICENSE"
               "DejaVuSans;/usr/share/doc/fonts-dejavu-core/copyright" "DroidSansFallback;/usr/share/doc/fonts-droid-fallback/copyright"
               "RapidJSON;/usr/share/doc/rapidjson-dev/copyright")
  list(GET notice 0 name)
  list(GET notice 1 file)
  install(FILES ${file} DESTINATION share/doc/larkmoor/licences RENAME ${name})
endforeach()

# tools/package
set(CPACK_GENERATOR DEB)
set(CPACK_PACKAGE_CONTACT "The people who make Larkmoor")
set(CPACK_PACKAGE_DESCRIPTION_SUMMARY "Run your aunt's dusty hotel: a casual game")
set(CPACK_STRIP_FILES ON)
set(CPACK_DEBIAN_FILE_NAME DEB-DEFAULT)
set(CPACK_DEBIAN_PACKAGE_SECTION games)
set(CPACK_DEBIAN_PACKAGE_SHLIBDEPS ON)
set(CPACK_DEBIAN_PACKAGE_RECOMMENDS "xdg-utils, libnotify-bin, zenity")
include(CPack)
