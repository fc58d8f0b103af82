# Each folder below src/ is a library that can include only its own headers and those of the folders that it uses. To
# enforce this, each library has its own include directory, which contains nothing but a link to its folder.

# Precompiles standard headers, which take longer than our own, in the target `owner`. All other targets reuse them.
function(share_headers target owner)
    if(target STREQUAL owner)
        target_precompile_headers(${target} PRIVATE ${ARGN})
    else()
        target_precompile_headers(${target} REUSE_FROM ${owner})
    endif()
endfunction()

# Adds the library of a folder: folder_library(engine/scene USES engine/base PACKAGES PkgConfig::SDL2)
function(folder_library folder)
    cmake_parse_arguments(PARSE_ARGV 1 ARG "" "" "USES;PACKAGES")
    string(REPLACE "/" "-" name ${folder})
    file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/src/${folder}/*.cpp)
    set(include ${CMAKE_BINARY_DIR}/include/${name})
    cmake_path(GET folder PARENT_PATH parent)
    file(MAKE_DIRECTORY ${include}/${parent})
    file(CREATE_LINK ${CMAKE_SOURCE_DIR}/src/${folder} ${include}/${folder} SYMBOLIC)

    list(TRANSFORM ARG_USES REPLACE "/" "-")
    if(sources)
        add_library(${name} STATIC ${sources})
        target_include_directories(${name} PUBLIC ${include})
        target_link_libraries(${name} PUBLIC ${ARG_USES} ${ARG_PACKAGES})
        share_headers(${name} engine-base <algorithm> <cmath> <coroutine> <filesystem> <fstream> <functional> <map>
            <memory> <optional> <ranges> <sstream> <string> <unordered_map> <variant> <vector> <glm/glm.hpp>
            <glm/gtc/quaternion.hpp>)
    else()
        add_library(${name} INTERFACE)
        target_include_directories(${name} INTERFACE ${include})
        target_link_libraries(${name} INTERFACE ${ARG_USES} ${ARG_PACKAGES})
    endif()
    set_property(GLOBAL APPEND PROPERTY FOLDER_LIBRARIES ${name})
endfunction()

# Links the libraries of folders into a program as a whole: otherwise, the linker would drop component classes whose
# names only occur in templates.
function(link_folders program)
    list(TRANSFORM ARGN REPLACE "/" "-")
    target_link_libraries(${program} PRIVATE ${ARGN})
    get_property(libraries GLOBAL PROPERTY FOLDER_LIBRARIES)
    set(compiled)
    foreach(library ${libraries})
        get_target_property(type ${library} TYPE)
        if(type STREQUAL "STATIC_LIBRARY")
            list(APPEND compiled ${library})
        endif()
    endforeach()
    list(JOIN compiled "," compiled)
    set_property(TARGET ${program} PROPERTY LINK_LIBRARY_OVERRIDE "WHOLE_ARCHIVE,${compiled}")
endfunction()
