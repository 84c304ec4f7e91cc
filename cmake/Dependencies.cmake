find_package(PkgConfig REQUIRED)
find_package(Threads REQUIRED)
if(PROJECT_IS_TOP_LEVEL AND RUNS_HERE)
    find_package(GTest REQUIRED)
    find_package(benchmark REQUIRED)
    find_package(Java REQUIRED COMPONENTS Development Runtime)
    find_package(JNI REQUIRED COMPONENTS JVM)
elseif(NOT ANDROID)
    # Its header is enough, which a phone's compiler has by itself; others take that of the building machine.
    set(search ${CMAKE_FIND_ROOT_PATH_MODE_INCLUDE})
    set(CMAKE_FIND_ROOT_PATH_MODE_INCLUDE BOTH)
    find_package(JNI QUIET COMPONENTS JVM)
    set(CMAKE_FIND_ROOT_PATH_MODE_INCLUDE ${search})
endif()

pkg_check_modules(LIBRARIES REQUIRED IMPORTED_TARGET
    sdl2 egl glesv2 freetype2 libpng libjpeg openal sndfile libcurl zlib libcrypto lua5.2)

# TinyXML and rapidjson come without a pkg-config file of their own on some releases.
find_library(TINYXML tinyxml REQUIRED)
find_path(RAPIDJSON_INCLUDE rapidjson/document.h REQUIRED)

add_library(dependencies INTERFACE)
target_link_libraries(dependencies INTERFACE PkgConfig::LIBRARIES ${TINYXML} Threads::Threads)
target_include_directories(dependencies SYSTEM INTERFACE ${RAPIDJSON_INCLUDE} ${JNI_INCLUDE_DIRS})
target_compile_definitions(dependencies INTERFACE TIXML_USE_STL RAPIDJSON_HAS_STDSTRING=1)
