# Targets are made from folders: adding a file touches no list.

# Libraries whose headers do not lie directly in /usr/include.
include_directories(SYSTEM /usr/include/freetype2 /usr/include/harfbuzz)
find_package(PkgConfig REQUIRED)

# The standard headers that most files need, compiled once for everybody. Nothing of this project belongs here:
# a change would rebuild everything.
set(standardHeaders <algorithm> <array> <cmath> <coroutine> <cstdint> <cstring> <functional> <map> <memory> <optional>
	<set> <span> <stdexcept> <string> <string_view> <unordered_map> <utility> <variant> <vector>)
file(CONFIGURE OUTPUT precompiled.cpp CONTENT "")
add_library(precompiled OBJECT ${CMAKE_BINARY_DIR}/precompiled.cpp)
target_precompile_headers(precompiled PRIVATE ${standardHeaders})
ShareCache(precompiled ${standardHeaders})

# A static library, or only a name to link against while its folder is empty.
function(Library name includeFolder)
	cmake_parse_arguments(PARSE_ARGV 2 library "" "" "FROM;USES")
	if(library_FROM)
		add_library(${name} STATIC ${library_FROM})
		target_precompile_headers(${name} REUSE_FROM precompiled)
		set(visibility PUBLIC)
	else()
		add_library(${name} INTERFACE)
		set(visibility INTERFACE)
	endif()
	target_include_directories(${name} ${visibility} ${includeFolder})
	target_link_libraries(${name} ${visibility} ${library_USES})
endfunction()

# Layer(name [ON lower] [USES libraries...]): the static library of src/<name>.
function(Layer name)
	cmake_parse_arguments(PARSE_ARGV 1 layer "" "ON" "USES")
	file(GLOB_RECURSE sources CONFIGURE_DEPENDS src/${name}/*.cpp)
	Library(${name} src FROM ${sources} USES ${layer_ON} ${layer_USES})
endfunction()

# Program(name FROM patterns... [USES libraries...]): a program that may use all layers.
function(Program name)
	cmake_parse_arguments(PARSE_ARGV 1 program "" "" "FROM;USES")
	file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${program_FROM})
	if(NOT sources)
		return()
	endif()
	add_executable(${name} ${sources})
	target_link_libraries(${name} PRIVATE game ${program_USES})
	if(name STREQUAL "tests")
		target_include_directories(${name} PRIVATE tests)
		target_precompile_headers(${name} PRIVATE ${standardHeaders} <gmock/gmock.h> <gtest/gtest.h>)
		ShareCache(tests ${standardHeaders} <gmock/gmock.h> <gtest/gtest.h>)
	else()
		target_precompile_headers(${name} REUSE_FROM precompiled)
	endif()
endfunction()

# Each folder in tools/ with a main.cpp is one program of that name. All other sources there are one library, so that
# tools and tests may use every part: #include "synth/Sounds.h".
function(Tools)
	file(GLOB_RECURSE sources CONFIGURE_DEPENDS tools/*.cpp)
	list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
	pkg_check_modules(rsvg REQUIRED IMPORTED_TARGET librsvg-2.0)
	Library(tools tools FROM ${sources} USES engine PkgConfig::rsvg)
	file(GLOB mains CONFIGURE_DEPENDS tools/*/main.cpp)
	foreach(main IN LISTS mains)
		cmake_path(GET main PARENT_PATH folder)
		cmake_path(GET folder FILENAME name)
		Program(${name} FROM ${main} USES tools)
	endforeach()
endfunction()
