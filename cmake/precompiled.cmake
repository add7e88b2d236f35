# Compiles engine/precompiled.h once, for every source alike, so that the compiler cache serves any clone of the
# project in any folder. CMake's own way writes absolute paths into what the cache compares.

set(precompiled ${CMAKE_BINARY_DIR}/precompiled.pch)
separate_arguments(compile UNIX_COMMAND "${CMAKE_CXX_COMPILER} ${CMAKE_CXX_FLAGS} -x c++-header")

# The cache compares the plain text in the .sum file instead of the compiled header.
add_custom_command(
    OUTPUT ${precompiled}
    DEPENDS ${CMAKE_SOURCE_DIR}/engine/precompiled.h
    DEPFILE precompiled.d
    COMMAND ${compile} -E -P -dD ${CMAKE_SOURCE_DIR}/engine/precompiled.h -o ${precompiled}.sum
    COMMAND ${compile} -Xclang -fno-pch-timestamp -fpch-instantiate-templates -MD -MF precompiled.d -MT precompiled.pch
            ${CMAKE_SOURCE_DIR}/engine/precompiled.h -o ${precompiled}
    COMMENT "Precompiling engine/precompiled.h"
    VERBATIM)

function(use_precompiled)
    set_source_files_properties(${ARGN} PROPERTIES
        COMPILE_OPTIONS "-include-pch;precompiled.pch"
        OBJECT_DEPENDS ${precompiled})
endfunction()

set(CMAKE_CXX_COMPILER_LAUNCHER
    env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_ABSSTDERR=1 CCACHE_PCH_EXTSUM=1 CCACHE_DEPEND=1
    CCACHE_SLOPPINESS=pch_defines,time_macros ccache)
