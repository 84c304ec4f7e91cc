# Sources are found by their place. Engine and game are compiled once; programs and tests share them as one
# library, and the library for the phone is linked from the same objects.

function(find_sources result)
    list(TRANSFORM ARGN APPEND /*.cpp)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${ARGN})
    list(FILTER sources EXCLUDE REGEX "/src/app/(main|phone)\\.cpp$")
    set(${result} ${sources} PARENT_SCOPE)
endfunction()

# The header was compiled for a library; a program can use it only when it is compiled like one.
function(use_precompiled_header target owner)
    set_target_properties(${target} PROPERTIES POSITION_INDEPENDENT_CODE OFF)
    target_compile_options(${target} PRIVATE -fPIC)
    target_precompile_headers(${target} REUSE_FROM ${owner})
endfunction()

# Each room of src/ includes no more than it may.
function(add_room_check)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS src/*.cpp src/*.h)
    set(stamp ${PROJECT_BINARY_DIR}/rooms.stamp)
    add_custom_command(OUTPUT ${stamp} DEPENDS ${sources} cmake/CheckRooms.cmake cmake/Rooms.cmake
        COMMAND ${CMAKE_COMMAND} -D SOURCE_DIR=${PROJECT_SOURCE_DIR} -P ${PROJECT_SOURCE_DIR}/cmake/CheckRooms.cmake
        COMMAND ${CMAKE_COMMAND} -E touch ${stamp} VERBATIM)
    add_custom_target(rooms DEPENDS ${stamp})
endfunction()

function(add_engine)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS src/engine/*.cpp src/engine/*.h)
    add_library(engine OBJECT ${sources})
    target_include_directories(engine PUBLIC src)
    target_link_libraries(engine PUBLIC dependencies)
    target_precompile_headers(engine PRIVATE <engine/base/standard.h>)
    add_dependencies(engine rooms)
endfunction()

function(add_game)
    find_sources(sources src/core src/config src/record src/server src/player src/app src/battle src/stages src/town
        src/features src/modes src/testing/autoplay)
    add_library(game-objects OBJECT ${sources})
    target_link_libraries(game-objects PUBLIC engine)
    target_precompile_headers(game-objects PRIVATE <core/game.h>)
endfunction()

function(add_desktop_library)
    add_library(desktop SHARED)
    target_link_libraries(desktop PUBLIC game-objects engine)
    target_link_options(desktop PRIVATE LINKER:-Bsymbolic-functions)
endfunction()

# What stands in for the servers and the phone, and what checks the package. No phone gets any of it.
function(add_stand_ins)
    find_sources(sources src/testing/server src/testing/phone src/testing/package)
    add_library(stand-in-objects OBJECT ${sources})
    target_link_libraries(stand-in-objects PUBLIC engine)
    target_precompile_headers(stand-in-objects REUSE_FROM game-objects)

    add_library(stand-ins SHARED)
    target_link_libraries(stand-ins PUBLIC stand-in-objects desktop)
endfunction()

function(add_phone_library)
    set(exports ${PROJECT_SOURCE_DIR}/cmake/phone-exports.map)
    add_library(orvanta SHARED src/app/phone.cpp)
    target_link_libraries(orvanta PRIVATE game-objects engine)
    target_link_options(orvanta PRIVATE LINKER:--version-script=${exports})
    # The other builds are for tests, which don't need it.
    if(PROJECT_IS_TOP_LEVEL AND NOT CMAKE_BUILD_TYPE STREQUAL "Release")
        set_target_properties(orvanta PROPERTIES EXCLUDE_FROM_ALL ON)
    endif()
endfunction()
