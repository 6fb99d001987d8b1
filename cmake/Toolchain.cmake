# One set of flags for game, tests and bench, and the libraries that everything stands on.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_RUNTIME_OUTPUT_DIRECTORY ${CMAKE_BINARY_DIR}/bin)

# Without contraction phones calculate as desktops do. Full -g would double the compile time.
add_compile_options(-O2 -g1 -D_GLIBCXX_ASSERTIONS -ffp-contract=off -pthread)
add_compile_options(-Wall -Wextra -Wno-unused-parameter -Wno-missing-field-initializers -Wno-subobject-linkage)
# Newer compilers raise a false alarm at the reference that Make("Lamp").Add<Lamp>() returns, as if that led into the text.
if(CMAKE_CXX_COMPILER_ID STREQUAL GNU AND CMAKE_CXX_COMPILER_VERSION VERSION_GREATER_EQUAL 13)
    add_compile_options(-Wno-dangling-reference)
endif()
find_program(MOLD mold)
if(MOLD)
    add_link_options(-fuse-ld=mold)
endif()
add_link_options(-pthread)

option(WERROR "Treat warnings as errors" OFF)
if(WERROR)
    add_compile_options(-Werror)
endif()

option(DEBUG "Build without optimisation, and with all that a debugger shows" OFF)
if(DEBUG)
    add_compile_options(-O0 -g)
endif()

option(SANITIZE "Build with the address and undefined-behaviour sanitizers" OFF)
if(SANITIZE)
    add_compile_options(-O1 -fsanitize=address,undefined -fno-sanitize-recover=undefined -fno-omit-frame-pointer -Wno-maybe-uninitialized)
    add_link_options(-fsanitize=address,undefined)
endif()

# Without the sloppiness ccache stores nothing that uses a precompiled header; without the next two, every worktree compiles anew.
find_program(CCACHE ccache)
if(CCACHE)
    set(CMAKE_CXX_COMPILER_LAUNCHER
        env CCACHE_SLOPPINESS=pch_defines,time_macros CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_INODECACHE=1 ccache)
endif()

include_directories(${CMAKE_SOURCE_DIR})

# library(NAME PACKAGE...) makes NAME something to lean on. It takes only include folders and libraries from the packages:
# their defines would keep a source from using the precompiled header.
find_package(PkgConfig REQUIRED)
function(library name)
    pkg_check_modules(${name} REQUIRED ${ARGN})
    add_library(${name} INTERFACE)
    target_include_directories(${name} SYSTEM INTERFACE ${${name}_INCLUDE_DIRS})
    target_link_libraries(${name} INTERFACE ${${name}_LINK_LIBRARIES})
endfunction()

library(lib-bullet bullet)
library(lib-crypto libcrypto)
library(lib-curl libcurl)
library(lib-gl epoxy)
library(lib-gtest gmock)
library(lib-httplib cpp-httplib)
library(lib-imgui imgui)
library(lib-letters freetype2 harfbuzz icu-uc)
library(lib-loudness libebur128)
library(lib-openal openal)
library(lib-sdl sdl2)
library(lib-secret libsecret-1)
library(lib-stb stb)
library(lib-svg librsvg-2.0 cairo libxml-2.0)
library(lib-tls libssl)
library(lib-vorbis vorbisfile vorbisenc vorbis ogg)
