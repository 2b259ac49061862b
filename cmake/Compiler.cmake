if(NOT CMAKE_CXX_COMPILER_ID STREQUAL "Clang")
    message(FATAL_ERROR "Build with clang 19 (cmake --preset release): g++ 12 miscompiles coroutines.")
endif()

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_CXX_FLAGS_RELEASE "-O2 -DNDEBUG")
set(CMAKE_CXX_FLAGS_DEBUG "-O1")
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${PROJECT_BINARY_DIR})

# Money formulas are fixed to single precision: no fused multiply-add, no fast-math.
add_compile_options(-ffp-contract=off -gline-tables-only)
# Whichever checkout compiled an object first, its assertions name files from the checkout's root.
add_compile_options(-fmacro-prefix-map=${PROJECT_SOURCE_DIR}/=)
add_compile_options(-Wall -Wextra -Wno-missing-field-initializers -Wno-missing-designated-field-initializers)
add_link_options(-fuse-ld=lld-19)

option(SANITIZE "Build with the address and undefined-behaviour sanitizers" OFF)
if(SANITIZE)
    # Only where the tests are built: a newer library's warning must keep nobody from playing.
    set(CMAKE_COMPILE_WARNING_AS_ERROR ON)
    add_compile_options(-fsanitize=address,undefined -fno-sanitize-recover=all -fno-omit-frame-pointer)
    add_compile_definitions(_GLIBCXX_ASSERTIONS)
    add_link_options(-fsanitize=address,undefined)
endif()

# With paths relative to the checkout, a second clone finds the first one's objects. ccache can't shorten a path with a
# space or a dollar, though, and the second clone would then depend on the first one's headers.
find_program(CCACHE ccache)
if(CCACHE AND NOT PROJECT_SOURCE_DIR MATCHES "[ $]")
    set(CMAKE_CXX_COMPILER_LAUNCHER env CCACHE_BASEDIR=${PROJECT_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1
        CCACHE_PCH_EXTSUM=1 CCACHE_SLOPPINESS=pch_defines,time_macros ${CCACHE})
endif()
