# Precompiled headers are named in <>: the generated file then holds no path, and ccache shares it between
# checkouts.
# One static library for the engine, one object library for each top folder of the game, and the
# programs, tests and benchmarks that link them. Sources are found by their place.

set(game_folders "" CACHE INTERNAL "")

function(add_engine)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS src/engine/*.cpp src/engine/*.h)
    add_library(engine STATIC ${sources})
    target_include_directories(engine PUBLIC src)
    target_link_libraries(engine PUBLIC dependencies)
    target_precompile_headers(engine PRIVATE <engine/base/standard.h>)

    set(stamp ${CMAKE_BINARY_DIR}/engine-includes.stamp)
    add_custom_command(OUTPUT ${stamp} DEPENDS ${sources} cmake/CheckEngineIncludes.cmake
        COMMAND ${CMAKE_COMMAND} -D SOURCE_DIR=${CMAKE_SOURCE_DIR} -P ${CMAKE_SOURCE_DIR}/cmake/CheckEngineIncludes.cmake
        COMMAND ${CMAKE_COMMAND} -E touch ${stamp} VERBATIM)
    add_custom_target(engine-includes DEPENDS ${stamp})
    add_dependencies(engine engine-includes)
endfunction()

function(add_game_folder name)
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS src/${name}/*.cpp)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    if(NOT sources)
        return()
    endif()
    add_library(${name} OBJECT ${sources})
    target_link_libraries(${name} PUBLIC engine)
    if(game_folders)
        list(GET game_folders 0 first)
        target_precompile_headers(${name} REUSE_FROM ${first})
    else()
        target_precompile_headers(${name} PRIVATE <core/game.h>)
    endif()
    set(game_folders ${game_folders} ${name} CACHE INTERNAL "")
endfunction()

# The whole game; its folders call each other in circles.
function(link_game target)
    target_link_libraries(${target} PRIVATE ${game_folders} engine)
endfunction()

# What the package needs and git doesn't keep. The maker is always built for speed: it draws many pictures.
function(add_package)
    file(GLOB sources CONFIGURE_DEPENDS tools/make-package/*.cpp)
    add_executable(make-package ${sources} src/engine/base/Unicode.cpp src/engine/base/Value.cpp
        src/engine/io/PropertyList.cpp)
    target_include_directories(make-package PRIVATE src)
    target_precompile_headers(make-package PRIVATE <engine/base/standard.h>)
    target_compile_definitions(make-package PRIVATE TOOL_SOURCES="${CMAKE_SOURCE_DIR}/tools/make-package")
    target_compile_options(make-package PRIVATE -O2 -fno-sanitize=all)
    target_link_options(make-package PRIVATE -fno-sanitize=all)
    target_link_libraries(make-package PRIVATE dependencies)
    add_custom_target(package ALL COMMAND make-package ${CMAKE_SOURCE_DIR}/package)
endfunction()

function(add_programs)
    file(GLOB tools CONFIGURE_DEPENDS tools/*.cpp)
    foreach(source ${tools})
        get_filename_component(name ${source} NAME_WE)
        add_executable(${name} ${source})
        link_game(${name})
    endforeach()
    file(GLOB sources CONFIGURE_DEPENDS tools/check-package/*.cpp)
    add_executable(check-package ${sources})
    target_precompile_headers(check-package PRIVATE src/engine/engine.h)
    link_game(check-package)
    add_dependencies(check-package package)
    if(EXISTS ${CMAKE_SOURCE_DIR}/src/app/main.cpp)
        add_executable(game src/app/main.cpp)
        target_precompile_headers(game PRIVATE src/core/game.h)
        link_game(game)
        add_dependencies(game package)
    endif()
    if(game_folders)
        add_library(orvanta SHARED)
        target_link_libraries(orvanta PRIVATE ${game_folders}
            -Wl,--whole-archive engine -Wl,--no-whole-archive)
    endif()
endfunction()

# tests/ mirrors src/: one test program for each top folder, with the fixtures of tests/support. The Java
# virtual machine and the sanitizers don't share a process well: tests/java belongs to the release build, all
# others to the rest.
function(add_tests)
    include(GoogleTest)
    file(GLOB support CONFIGURE_DEPENDS tests/support/*.cpp tests/*.cpp)
    add_library(test-support OBJECT ${support})
    target_include_directories(test-support PUBLIC tests)
    target_link_libraries(test-support PUBLIC engine GTest::gmock GTest::gtest_main)
    target_precompile_headers(test-support PRIVATE <engine/engine.h> <gtest/gtest.h>)
    set_source_files_properties(tests/support/SourceFolder.cpp PROPERTIES
        COMPILE_DEFINITIONS SOURCE_DIR="${CMAKE_SOURCE_DIR}" SKIP_PRECOMPILE_HEADERS ON)

    if(CMAKE_BUILD_TYPE STREQUAL "Release")
        set(folders ${CMAKE_SOURCE_DIR}/tests/java)
    else()
        file(GLOB folders CONFIGURE_DEPENDS LIST_DIRECTORIES true tests/*)
        list(FILTER folders EXCLUDE REGEX "/(java|support)$")
    endif()
    foreach(folder ${folders})
        get_filename_component(name ${folder} NAME)
        file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${folder}/*.cpp)
        if(sources)
            add_test_program(${name} ${sources})
        endif()
    endforeach()
    # The checker itself, with a package that has one fault in each file.
    add_test(NAME check-package COMMAND check-package ${CMAKE_SOURCE_DIR}/tests/broken-package)
    set_tests_properties(check-package PROPERTIES PASS_REGULAR_EXPRESSION
        "UI/window.csb:3: .*none.png.*data.json:3: .*sound.ogg: no readable sound.*3 faults")
    add_test(NAME check-examples COMMAND ${CMAKE_SOURCE_DIR}/tests/check-examples $<TARGET_FILE:check-package>)
endfunction()

function(add_test_program name)
    add_executable(${name}-tests ${ARGN})
    add_dependencies(${name}-tests package)
    target_link_libraries(${name}-tests PRIVATE test-support)
    if(name STREQUAL "engine")
        target_precompile_headers(${name}-tests PRIVATE <engine/engine.h> <gtest/gtest.h>)
        # The one thing of the game that the engine's tests need.
        target_sources(${name}-tests PRIVATE src/testing/server/LoopbackServer.cpp)
    else()
        target_precompile_headers(${name}-tests PRIVATE <core/game.h> <gtest/gtest.h>)
        if(name STREQUAL "java")
            add_java_machine()
        else()
            link_game(${name}-tests)
        endif()
    endif()
    # The leak check now and then crashes on the graphics driver's threads as a test ends. Started by hand, the
    # programs do it.
    gtest_discover_tests(${name}-tests DISCOVERY_MODE PRE_TEST DISCOVERY_TIMEOUT 60
        PROPERTIES TIMEOUT 120 ENVIRONMENT ASAN_OPTIONS=detect_leaks=0)
endfunction()

# A Java virtual machine with small classes in place of the app's own. As on a phone they load the game as a
# shared library, which the test uses, too.
function(add_java_machine)
    file(GLOB_RECURSE classes CONFIGURE_DEPENDS tests/java/*.java)
    set(folder ${CMAKE_BINARY_DIR}/java-classes)
    add_custom_command(OUTPUT ${folder}/made.stamp DEPENDS ${classes}
        COMMAND ${Java_JAVAC_EXECUTABLE} -d ${folder} ${classes}
        COMMAND ${CMAKE_COMMAND} -E touch ${folder}/made.stamp VERBATIM)
    target_sources(java-tests PRIVATE ${folder}/made.stamp)
    target_compile_definitions(java-tests PRIVATE JAVA_CLASSES="${folder}"
        GAME_LIBRARY="$<TARGET_FILE:orvanta>")
    target_link_libraries(java-tests PRIVATE orvanta JNI::JVM)
endfunction()

function(add_benchmarks)
    file(GLOB sources CONFIGURE_DEPENDS bench/*.cpp)
    if(sources)
        set(full_game ${CMAKE_BINARY_DIR}/full-game)
        add_custom_target(full-game COMMAND make-full-game ${CMAKE_SOURCE_DIR}/package ${full_game})
        add_executable(benchmarks ${sources})
        add_dependencies(benchmarks package full-game)
        target_compile_definitions(benchmarks PRIVATE SOURCE_DIR="${CMAKE_SOURCE_DIR}"
            FULL_GAME_DIR="${full_game}")
        link_game(benchmarks)
        target_link_libraries(benchmarks PRIVATE benchmark::benchmark_main)
    endif()
endfunction()
