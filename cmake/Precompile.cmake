# precompile(TARGET [FLAGS...]): reads the standard headers from a precompiled file. That lies outside of the checkout and
# holds nothing of it, so ccache can serve every checkout on the machine from the same objects. FLAGS: those of the
# target that change what headers mean, such as sanitizers.
set(PRECOMPILED $ENV{HOME}/.cache/larkmoor)

function(precompile target)
  set(header ${CMAKE_SOURCE_DIR}/engine/Precompiled.h)
  file(GLOB system /usr/include/features.h /usr/include/*/c++/*/bits/c++config.h)  # upgrades renew these
  set_property(DIRECTORY APPEND PROPERTY CMAKE_CONFIGURE_DEPENDS ${header} ${system})
  set(upgraded)
  foreach(file ${system})
    file(TIMESTAMP ${file} time)
    string(APPEND upgraded ${time})
  endforeach()
  string(TOUPPER ${CMAKE_BUILD_TYPE} type)
  separate_arguments(flags NATIVE_COMMAND "${CMAKE_CXX_FLAGS} ${CMAKE_CXX_FLAGS_${type}} ${CMAKE_CXX20_STANDARD_COMPILE_OPTION}")
  list(APPEND flags -fpch-instantiate-templates ${ARGN})  # or each file does so anew
  file(SHA1 ${header} content)
  string(SHA1 key "${CMAKE_CXX_COMPILER} ${CMAKE_CXX_COMPILER_VERSION} ${flags} ${content} ${upgraded}")
  set(file ${PRECOMPILED}/${key}.pch)
  if(NOT EXISTS ${file})
    file(MAKE_DIRECTORY ${PRECOMPILED})
    file(COPY_FILE ${header} ${PRECOMPILED}/${key}.h)
    execute_process(COMMAND ${CMAKE_CXX_COMPILER} ${flags} -Xclang -fno-pch-timestamp -x c++-header ${key}.h -o ${file}.new
      WORKING_DIRECTORY ${PRECOMPILED} COMMAND_ERROR_IS_FATAL ANY)
    file(RENAME ${file}.new ${file})
  endif()
  target_compile_options(${target} PRIVATE "SHELL:-include-pch ${file}")
endfunction()
