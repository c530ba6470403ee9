# The target `bundles`: what `larkmoor --packed` reads, and players get; and in resources/ what the server hands out.
set(BUNDLES ${CMAKE_BINARY_DIR}/bundles)
file(GLOB_RECURSE WRITTEN CONFIGURE_DEPENDS content/*.json content/*.txt content/*.ui content/*.clip content/*.figure
  content/*.particles content/*.font content/*.patch)
add_custom_command(
  OUTPUT ${BUNDLES}/Version.txt
  COMMAND pack ${BUNDLES} ${CMAKE_BINARY_DIR}/resources ${CMAKE_SOURCE_DIR}/content ${CMAKE_BINARY_DIR}/content
  DEPENDS pack ${WRITTEN} ${FONTS} ${ATLASES} ${SOUND_FILES}
  COMMENT "Packing the content"
  VERBATIM)
add_custom_target(bundles ALL DEPENDS ${BUNDLES}/Version.txt)
