# What the package needs and git doesn't keep. The maker is always built for speed: it draws many pictures.
function(add_package)
    file(GLOB sources CONFIGURE_DEPENDS tools/make-package/*.cpp)
    add_executable(make-package ${sources} src/engine/base/Log.cpp src/engine/base/Missing.cpp
        src/engine/base/Numbers.cpp src/engine/base/Unicode.cpp src/engine/base/Value.cpp
        src/engine/io/PropertyList.cpp src/engine/io/parseXml.cpp src/engine/platform/PlatformLog.cpp)
    target_include_directories(make-package PRIVATE src)
    target_precompile_headers(make-package PRIVATE <engine/base/standard.h>)
    target_compile_definitions(make-package PRIVATE TOOL_SOURCES="${PROJECT_SOURCE_DIR}/tools/make-package")
    target_compile_options(make-package PRIVATE -O2 -fno-sanitize=all)
    target_link_options(make-package PRIVATE -fno-sanitize=all)
    target_link_libraries(make-package PRIVATE dependencies)
    add_custom_target(package ALL COMMAND make-package ${PROJECT_SOURCE_DIR}/package
                      COMMENT "Bringing pictures and sounds up to date")
endfunction()

function(add_program name)
    add_executable(${name} ${ARGN})
    target_link_libraries(${name} PRIVATE stand-ins)
    use_precompiled_header(${name} game-objects)
    add_dependencies(${name} package)
endfunction()

function(add_programs)
    add_program(game src/app/main.cpp)
    file(GLOB tools CONFIGURE_DEPENDS tools/*.cpp)
    foreach(source ${tools})
        get_filename_component(name ${source} NAME_WE)
        add_program(${name} ${source})
    endforeach()
endfunction()

# Built only when asked for; the figures that count are those of the release build.
function(add_benchmarks)
    set(full_game ${PROJECT_BINARY_DIR}/full-game)
    add_custom_target(full-game COMMAND make-full-game ${PROJECT_SOURCE_DIR}/package ${full_game})
    find_sources(sources bench)
    add_program(benchmarks ${sources})
    set_target_properties(benchmarks PROPERTIES EXCLUDE_FROM_ALL ON)
    add_dependencies(benchmarks full-game)
    target_compile_definitions(benchmarks PRIVATE SOURCE_DIR="${PROJECT_SOURCE_DIR}" FULL_GAME_DIR="${full_game}")
    target_link_libraries(benchmarks PRIVATE benchmark::benchmark)
endfunction()
