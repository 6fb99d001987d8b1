# Folders are object libraries and are linked whole: classes register themselves with a line in their source file, and a linker
# would drop such a file from an ordinary library.

# A precompiled header of its own needs a target, and a target needs a source.
function(precompiled_header name header)
    file(CONFIGURE OUTPUT ${CMAKE_BINARY_DIR}/${name}.cpp CONTENT "")
    add_library(${name} OBJECT ${CMAKE_BINARY_DIR}/${name}.cpp)
    target_precompile_headers(${name} PRIVATE ${header})
endfunction()
precompiled_header(pch cmake/Precompiled.h)
precompiled_header(pch-tests cmake/PrecompiledTests.h)
# Tests spend their time in the game, and optimising their own code would double their build.
set(options-pch-tests -O0)
target_compile_options(pch-tests PRIVATE ${options-pch-tests})

# The checkout's path as file(GLOB) needs it, which would take "tallivar [old]" for a pattern.
string(REGEX REPLACE "[[*?]" "[\\0]" GLOB_ROOT ${CMAKE_SOURCE_DIR})

# Every step that bakes something into BAKED hangs on the target "content". Programs find their files beside themselves.
set(BAKED ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/baked)
add_custom_target(content ALL)
file(MAKE_DIRECTORY ${BAKED})
foreach(linked content tests)
    file(CREATE_LINK ${CMAKE_SOURCE_DIR}/${linked} ${CMAKE_RUNTIME_OUTPUT_DIRECTORY}/${linked} SYMBOLIC)
endforeach()

# Answers the named folders and libraries together with all that they lean on.
function(all_below result)
    set(found)
    foreach(name ${ARGN})
        string(REPLACE "/" "-" name ${name})
        get_property(below GLOBAL PROPERTY below-${name})
        list(APPEND found ${name} ${below})
    endforeach()
    list(REMOVE_DUPLICATES found)
    set(${result} ${found} PARENT_SCOPE)
endfunction()

# Answers one generated unit for each directory among the sources, which includes all of that directory's: most of what a source costs
# is its headers. So file-local names must be unique in their directory. The paths are relative, so that checkouts share the cache.
function(units_of result)
    set(directories)
    foreach(source ${ARGN})
        cmake_path(RELATIVE_PATH source BASE_DIRECTORY ${CMAKE_SOURCE_DIR})
        cmake_path(GET source PARENT_PATH directory)
        list(APPEND directories ${directory})
        string(APPEND text-${directory} "#include \"${source}\"\n")
    endforeach()
    list(REMOVE_DUPLICATES directories)
    set(units)
    foreach(directory ${directories})
        set(unit ${CMAKE_BINARY_DIR}/units/${directory}.cpp)
        set(text ${text-${directory}})
        file(CONFIGURE OUTPUT ${unit} CONTENT "${text}" @ONLY)
        list(APPEND units ${unit})
    endforeach()
    set(${result} ${units} PARENT_SCOPE)
endfunction()

# folder(PATH [ON FOLDER|LIBRARY...] [PCH TARGET] [WITHOUT REGEX]): all sources below PATH, as the target PATH with "-" for "/".
function(folder path)
    cmake_parse_arguments(its "" "PCH;WITHOUT" "ON" ${ARGN})
    string(REPLACE "/" "-" name ${path})
    all_below(below ${its_ON})
    set_property(GLOBAL PROPERTY below-${name} ${below})

    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${GLOB_ROOT}/${path}/*.cpp)
    if(its_WITHOUT)
        list(FILTER sources EXCLUDE REGEX ${its_WITHOUT})
    endif()
    if(NOT sources)
        add_library(${name} INTERFACE)
        return()
    endif()
    if(NOT its_PCH)
        set(its_PCH pch)
    endif()
    units_of(units ${sources})
    add_library(${name} OBJECT ${units})
    target_precompile_headers(${name} REUSE_FROM ${its_PCH})
    target_compile_options(${name} PRIVATE ${options-${its_PCH}})
    list(FILTER below INCLUDE REGEX "^lib-")
    target_link_libraries(${name} PRIVATE ${below})
endfunction()

# program(NAME FOLDER|LIBRARY...): links those and all below them. CMake would hand object files on by one level only.
function(program name)
    all_below(parts ${ARGN})
    add_executable(${name} ${CMAKE_BINARY_DIR}/pch.cpp)
    target_link_libraries(${name} PRIVATE ${parts})
endfunction()

# tests(PATH FOLDER|LIBRARY...): the files of tests/PATH become the program PATH-tests.
function(tests path)
    string(REPLACE "/" "-" name ${path})
    folder(tests/${path} ON tests/support ${ARGN} PCH pch-tests)
    get_target_property(type tests-${name} TYPE)
    if(type STREQUAL OBJECT_LIBRARY)
        program(${name}-tests tests/${path})
    endif()
endfunction()

# Lets the test programs of these folders wait for other targets: baked content, or a program that they start.
function(tests_need target)
    foreach(path ${ARGN})
        string(REPLACE "/" "-" name ${path})
        if(TARGET ${name}-tests AND TARGET ${target})
            add_dependencies(${name}-tests ${target})
        endif()
    endforeach()
endfunction()
